#pragma once

// Precompiled for the engine. Not included by hand: each file names what it uses.

#include "cmake/precompiled/Standard.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"

#pragma once

// Compiled once for every target. Not included by hand: each file names what it uses.

#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"

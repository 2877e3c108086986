#pragma once

#include "engine/core/SceneObject.h"

/// The ground of the land, and the roads on it, as they are drawn and walked on.
void AddRelief(SceneObject& level);

#pragma once

#include <functional>

#include "engine/core/SceneObject.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

/// Paints the bases of two teams, the first as it stands and the other one turned by 180 degrees. A map of the arena
/// has to leave "colours" out: they depend on who looks.
SceneObject& AddSideColours(SceneObject& level, const std::function<void(SceneObject& side, const Color& team)>& paint);
/// On the arena's own floor: a frame, and the team's emblem in the middle.
void PaintBase(SceneObject& side, Vector3 middle, Vector2 size, const Color& team);

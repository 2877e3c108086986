#pragma once

#include <optional>

#include "engine/maths/Vector.h"

class SceneObject;

/// Where a figure has to stand so that it is not inside of the local player. None while it has room, and where a wall
/// is in the way. Whoever comes straight at him is led past.
std::optional<Vector3> PlaceBesidePlayer(const SceneObject& figure);

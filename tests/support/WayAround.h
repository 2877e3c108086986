#pragma once

#include <optional>
#include <vector>

#include "engine/maths/Vector.h"

/// Whether he is so near and nothing stands between, as a wall.
bool IsAt(Vector3 place, Vector3 goal, float within);

/// The corners of a way on foot to where he is `within` the goal, as somebody takes it who looks around: past walls and
/// cars, up steps, down what is not too high. Empty where there is none.
std::vector<Vector3> WayAround(Vector3 from, Vector3 goal, float within);

/// Where he comes to who goes straight on; none where he sees that something stops him.
std::optional<Vector3> GoStraight(Vector3 place, Vector3 goal, float within);

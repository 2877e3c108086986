#pragma once

#include "engine/core/SceneObject.h"

class Camera;

/// The usual angle of view in a match: wide enough that one's own back does not hide what lies ahead.
constexpr float usualView = 70;

/// The cameras of a match scene: the one that follows the local player, with all that moves it, and those of the
/// interface. Until there is a player, the view goes from `place` to `point`.
SceneObject& AddCameraRig(Vector3 place, Vector3 point);

/// Shows the world while it is the main camera: all but what the rig's other cameras draw over it.
Camera& AddWorldCamera(SceneObject& object);

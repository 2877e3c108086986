#pragma once

#include "engine/core/SceneObject.h"

/// The cameras of a match scene: the one that follows the local player, with all that moves it, and those of the
/// interface. Until there is a player, the view goes from `place` to `point`.
SceneObject& AddCameraRig(Vector3 place, Vector3 point);

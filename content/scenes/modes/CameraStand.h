#pragma once

#include "engine/core/SceneObject.h"

/// The range's stand for the cameras that no match uses, the jetpack and the second crosshair: a yard to try them in,
/// and a button "Cameras" (F1) that opens their choice.
void AddCameraStand(SceneObject& range, SceneObject& hud);

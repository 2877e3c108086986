#pragma once

#include "engine/core/SceneObject.h"

/// The ball, in the middle of a level whose walls keep it within that space. The goals are zones tagged
/// "BoostballGateBlue" and "BoostballGateRed", with "…Save" before each.
void AddBallGame(SceneObject& level, Vector3 space);

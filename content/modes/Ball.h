#pragma once

#include "engine/core/SceneObject.h"

class BoostballCotroller;

/// The ball, in the middle of a level whose walls keep it within that space. The goals are zones tagged
/// "BoostballGateBlue" and "BoostballGateRed", with "…Save" before each.
BoostballCotroller& AddBallGame(SceneObject& level, Vector3 space);

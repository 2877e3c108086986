#pragma once

#include "engine/animation/Animator.h"

enum class DeerKind { Stag, Doe, Fawn };

/// On the ground at `place`. Its "SpeedStraight" is 0 to stand and graze, this to walk, 1 to trot, and 30 to gallop.
inline constexpr float deerWalk = 0.4f;
Animator& AddDeer(SceneObject& parent, Vector3 place, DeerKind kind);

#pragma once

#include "engine/core/SceneObject.h"

/// Gives a character what he moves with: a capsule, the motor, the stances with their probes for room, and hands for
/// ladders. `body` is the part that lies down on slopes.
void AddOnFoot(SceneObject& character, SceneObject& body);

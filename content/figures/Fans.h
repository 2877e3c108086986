#pragma once

#include "engine/maths/Vector.h"

class SceneObject;

/// Somebody who looks on, and mostly cheers, each in a way of his own. He cannot be hit.
/// Those with other numbers are others.
void AddFan(SceneObject& stand, Vector3 place, float turn, int number);

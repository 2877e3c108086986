#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class Collider;
class SceneObject;

struct ContactPoint {
  Vector3 point;
  Vector3 normal;  // out of the other surface
};

/// Two solid colliders that touch, as told to one side: it names the other.
struct Collision {
  Ref<Collider> collider;
  Ref<SceneObject> object;  // the one with the collider's body; without a body, the collider's own
  std::vector<ContactPoint> contacts;
  Vector3 impulse;  // that the last step exchanged, as it pushed this side
};

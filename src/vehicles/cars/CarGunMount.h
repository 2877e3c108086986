#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

class EntityBehavior;

/// Turns a car's gun to what its driver has in the middle of his view. The car's stream tells the others.
class CarGunMount : public Component {
 public:
  float lowest = 7, highest = 35;  // degrees below and above the car's level
  Quaternion wanted;               // local

  void Wake() override;
  void Update() override;

 private:
  Vector3 AimedPoint(const SceneObject& view) const;

  Ref<EntityBehavior> _car;
};

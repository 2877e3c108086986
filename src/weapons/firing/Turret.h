#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class BaseWeapon;

/// Fires straight ahead now and then, and turns on after each shot. The master runs it.
class Turret : public Component {
 public:
  Ref<BaseWeapon> weapon;
  Ref<SceneObject> point;  // the head, which carries the weapon
  float timeShoot = 4;
  float spread = 4;
  std::vector<Vector2> rotations;  // pitch and yaw; after the last one it looks as it did at first

  void Wake() override;
  void Update() override;

 private:
  void Rotate();
  Routine Turn(Vector2 goal);
  Routine TurnHead(float pitch, float yaw);

  Vector2 startRotation;
  float timeFromShoot = 0;
  std::size_t indexRotations = 0;
  RoutineHandle _turn;
};

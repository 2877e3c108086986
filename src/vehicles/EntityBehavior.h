#pragma once

#include "combatants/Mortal.h"

class Humanoid;
class RigidBody;

/// Base of everything that people ride in.
class EntityBehavior : public Mortal {
 public:
  Ref<Humanoid> mainHuman;  // drives
  Ref<RigidBody> rigidCar;
  bool inWater = false;  // too deep to drive on

  const Ref<Humanoid>& getMainHuman() const { return mainHuman; }
  bool isFree() const { return !mainHuman; }
};

#pragma once

#include "combatants/Mortal.h"

class Humanoid;

/// Base of everything that people ride in.
class EntityBehavior : public Mortal {
 public:
  Ref<Humanoid> mainHuman;  // drives

  const Ref<Humanoid>& getMainHuman() const { return mainHuman; }
  bool isFree() const { return !mainHuman; }
};

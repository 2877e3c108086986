#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class EnemyBehavior;

/// Decides by the distance to his target whether an angry enemy shoots, chases or gives up.
class EnemyAreaBehavior : public Component {
 public:
  float aggressiveDistance = 1;  // nearer than that he shoots,
  float chasingDistance = 50;    // and nearer than that he chases
  float distance = 0;

  void Wake() override;
  void Update() override;

 private:
  Ref<EnemyBehavior> enemyBehavior;
};

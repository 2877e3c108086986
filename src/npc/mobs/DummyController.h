#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class EnemyBehavior;
class PlayerAnimatorWrapper;
class WorldText;

/// Somebody to practise on: his health stands over his head, and he gets up again after every death.
class DummyController : public Component {
 public:
  Ref<EnemyBehavior> enemyBehavior;
  Ref<WorldText> textHP;
  Ref<PlayerAnimatorWrapper> animatorWrapper;

  void Wake() override { ShowHealth(); }
  void Update() override;

 private:
  void ShowHealth();
  Routine Ressurect();

  RoutineHandle _ressurect;
};

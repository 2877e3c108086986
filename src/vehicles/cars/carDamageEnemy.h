#pragma once

#include "engine/core/Component.h"

class EntityBehavior;
class PlayerBehavior;

/// Hurts the people whom the vehicle on the same object runs into: enemies offline, other players online.
class carDamageEnemy : public Component {
 public:
  void Wake() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  void RunOver(PlayerBehavior& target, float speed);

  Ref<EntityBehavior> carScript;
};

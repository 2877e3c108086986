#pragma once

#include "engine/core/Component.h"

class PlayerBehavior;

/// Lies where a human was infected, and makes the first zombie who comes by stronger. Only zombies see it.
class ZombieBuff : public Component {
 public:
  Ref<SceneObject> _graphic;

  void Wake() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  void ChangeTeam(PlayerBehavior& player);
  void GetBonuse(int view);
  void DestroyBonuse();

  bool _isUsingBoost = false;
};

#pragma once

#include "engine/core/Component.h"

/// Whoever runs into it gets a jetpack with a full tank. Each player has his own there, which is back after a while.
class JetpackPickUp : public Component {
 public:
  Ref<SceneObject> look;
  float secondsAway = 60;

  void ComeBack();

  void OnTriggerStay(Collider& other) override;  // also who waits for it
};

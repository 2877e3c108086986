#pragma once

#include <vector>

#include "engine/core/Component.h"

/// Makes one collider of a car a ghost, and knows whether another car stands in it meanwhile.
class BlinkingTrigger : public Component {
 public:
  void SetCollider(Collider& col);
  void SetTriggerActive(bool value);
  bool NotEnteredCar() const;

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  Ref<Collider> triggerCollider;
  std::vector<Ref<Collider>> enteredCollider;
};

#pragma once

#include "engine/core/Component.h"

class TriggerEnterCollector;

/// Keeps a lying character from crawling into things, by a probe on each side.
class LieDownMoveLimiter : public Component {
 public:
  Ref<TriggerEnterCollector> _leftTrigger, _rightTrigger, _frontTrigger, _backTrigger;

  bool CanMoveLeft() const;
  bool CanMoveRight() const;
  bool CanMoveFront() const;
  bool CanMoveBack() const;
  void TurnOnColliders(bool value);
};

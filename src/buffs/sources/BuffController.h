#pragma once

#include "engine/core/Component.h"

/// Consumables while they are being used.
// STAND-IN: no consumable can be used
class BuffController : public Component {
 public:
  static thread_local Ref<BuffController> instance;

  void Wake() override { instance = this; }
  bool isActiveBuff() const { return false; }
  /// Stops the use of an item, if there is one.
  void CancelBuff() {}
};

#pragma once

#include "engine/core/Component.h"

/// Keeps all money panels at the balances that `settings` has for them.
// STAND-IN: there are no money panels
class MoneyPanelController : public Component {
 public:
  static thread_local Ref<MoneyPanelController> instance;

  void UpdateLabels() {}

  void Wake() override { instance = this; }
};

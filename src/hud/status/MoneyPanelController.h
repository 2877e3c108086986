#pragma once

#include <vector>

#include "engine/core/Component.h"

class MoneyPanel;

/// Keeps all money panels at the balances that `settings` has for them.
class MoneyPanelController : public Component {
 public:
  static thread_local Ref<MoneyPanelController> instance;

  std::vector<Ref<MoneyPanel>> moneyPanelList;  // the enabled ones

  void AddMoneyPanel(MoneyPanel& moneyPanel);
  void UpdateLabels();

  void Wake() override { instance = this; }
};

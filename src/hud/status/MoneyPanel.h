#pragma once

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Label;
class Tween;

/// The player's cash and gold. A rise is counted up, one at a time; all else is written at once.
class MoneyPanel : public Component {
 public:
  /// The one that was enabled last.
  static thread_local Ref<MoneyPanel> instance;

  Ref<Label> dollar, gold;

  void UpdateLabels();

  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine Register();
  void UpdateLabel(const Ref<Label>& label, int& previous);
  Routine CountUp(Ref<Label> label);
  int BalanceFor(const Ref<Label>& label) const;

  int _prevCashCount = -1, _prevGoldCount = -1;  // -1: none since it was enabled
  Ref<Tween> _countUp;
};

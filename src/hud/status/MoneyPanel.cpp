/*
 * A panel signs up with MoneyPanelController while it is enabled, and the controller calls its
 * UpdateLabels. That compares each balance with the one seen before and either writes it or starts
 * CountUp.
 */
#include "hud/status/MoneyPanel.h"

#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "hud/status/MoneyPanelController.h"

DESCRIBE(MoneyPanel, Component) {
  FIELD(dollar).Required();
  FIELD(gold).Required();
}

thread_local Ref<MoneyPanel> MoneyPanel::instance;

/// 1 000 400
static std::string Grouped(int amount) {
  std::string digits = ToText(amount);
  // Goes from right to left, so that a space put in does not shift the places still to come.
  for (int i = static_cast<int>(digits.size()) - 3; i > 0; i -= 3) digits.insert(i, " ");
  return digits;
}

void MoneyPanel::OnEnable() {
  instance = this;
  StartRoutine(Register());
}

Routine MoneyPanel::Register() {
  co_await Until{[] { return bool(MoneyPanelController::instance); }};
  MoneyPanelController::instance->AddMoneyPanel(*this);
}

void MoneyPanel::OnDisable() {
  // Also ends a Register that is still waiting, which would otherwise add a disabled panel.
  StopAllRoutines();
  _prevCashCount = _prevGoldCount = -1;
  if (MoneyPanelController::instance) std::erase(MoneyPanelController::instance->moneyPanelList, Ref(this));
}

int MoneyPanel::BalanceFor(const Ref<Label>& label) const {
  return label == dollar ? settings::cashCountForLabels : settings::monetBCountForLabels;
}

void MoneyPanel::UpdateLabels() {
  UpdateLabel(dollar, _prevCashCount);
  UpdateLabel(gold, _prevGoldCount);
}

void MoneyPanel::UpdateLabel(const Ref<Label>& label, int& previous) {
  const int balance = BalanceFor(label);
  if (previous == -1 || balance < previous) label->text = Grouped(balance);
  else if (balance > previous) StartRoutine(CountUp(label));
  // Holds the target even while the label is still counting, so the same balance again starts no
  // second count.
  previous = balance;
}

Routine MoneyPanel::CountUp(Ref<Label> label) {
  while (_countUp) co_await NextFrame();
  // Counts from what the label shows, without its spaces; unreadable text counts as 0.
  const auto read = [label] {
    std::string digits = label->text;
    std::erase(digits, ' ');
    return ReadInt(digits).value_or(0);
  };
  const auto write = [label](int amount) { label->text = Grouped(amount); };
  _countUp = Tweens::Value(label, read, write, BalanceFor(label), 2).RealTime().OnComplete(this, [=, this] {
    // Reads the balance again, as it may have changed during the count.
    write(BalanceFor(label));
  });
}

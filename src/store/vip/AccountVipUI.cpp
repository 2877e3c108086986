/*
 * Shows how long the VIP account lasts, sells more days and reminds the player when it has run
 * out. The window makes one button for each configured product, and a button passes its product's
 * id to the shop, whose purchase event closes the window again. AccountVipUI opens the window on
 * request, or by itself once a reminder is stored and some time has passed.
 */
#include "store/vip/AccountVipUI.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/touch/Touchables.h"
#include "foundation/languages/ScriptLocalization.h"
#include "store/bank/InAppShop.h"
#include "store/offers/LobbyOffers.h"
#include "store/vip/ManagerVip.h"

DESCRIBE(AccountVipShowTime, Component) { OPERATION(SetTime); }

DESCRIBE(AccountVipButtonBuy, Component) {
  FIELD(dayLabel).Required();
  FIELD(priceLabel).Required();
  OPERATION(OnClick);
}

DESCRIBE(AccountVipWindow, Component) {
  FIELD(descriptionLabel).Required();
  FIELD(buttonExample).Required();
  FIELD(grid).Required();
  OPERATION(HidePanelAccountVip);
}

DESCRIBE(AccountVipUI, Component) {
  FIELD(accountVipWindow).Required();
  FIELD(opener).Required();
  FIELD(waitSecondRemind);
  OPERATION(ShowAccountVipWindow);
}

namespace {

// Not 0 while a reminder is still owed; RemindAccountVipWindow sets it back.
constexpr const char* vipReminder = "expirePlayerVipRemind";

std::string Common(const char* term) { return ScriptLocalization::Get(Join("Game_Common/", term)); }

/// Days and hours that have begun count whole.
std::string VipTimeLeft(int seconds) {
  constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
  // Rounds up: 90000 seconds are a little over one day and count as 2. The limits themselves fall
  // to the smaller unit, so exactly 86400 seconds read as 24 hours, and exactly 3600 as 60 minutes
  // and 0 seconds.
  const auto begun = [&](int unit) { return (seconds + unit - 1) / unit; };
  if (seconds > day) return Join(begun(day), " ", Common("Premium_days_label"));
  if (seconds > hour) return Join(begun(hour), " ", Common("Premium_hour_label"));
  const std::string rest = Join(seconds % minute, " ", Common("Premium_sec_label"));
  return seconds < minute ? rest : Join(seconds / minute, " ", Common("Premium_min_label"), " ", rest);
}

}  // namespace

void AccountVipShowTime::Wake() {
  _label = object.Find<Label>();
  ManagerVip::changeVipTime.Add(this, &AccountVipShowTime::SetTime);
  SetTime();
  // The event covers sudden changes such as a purchase, and this repeat covers the time running
  // down.
  CallLater("SetTime", 1, 1);
}

void AccountVipShowTime::SetTime() {
  _label->text = ManagerVip::HasVip() ? VipTimeLeft(ManagerVip::GetSeconds()) : Common("Premium_btn_label1");
}

// --- The window ---

void AccountVipButtonBuy::Show(const ConfigVip& product) {
  // Kept for OnClick, so Show must come before the first tap.
  _keyIAPs = product.id;
  dayLabel->text = ToText(product.countDays);
  const std::string price = InAppShop::instance->ConverctCurrency(product.id);
  // Until the shop can give a price of its own, the configured cost stands in, in dollars.
  priceLabel->text = price.empty() ? Join(product.cost, "$") : price;
}

void AccountVipButtonBuy::OnClick() { InAppShop::instance->BuyIap(_keyIAPs); }

void AccountVipWindow::Wake() {
  InAppShop::eventBuyAccount.Add(this, &AccountVipWindow::HidePanelAccountVip);
  for (const ConfigVip& product : ManagerVip::ConfigVips()) {
    SceneObject& button = Copy(*buttonExample, {.parent = &grid->object});
    button.Find<AccountVipButtonBuy>()->Show(product);
    // Switched on only after Show has filled it in, so a copy of a hidden example appears with its
    // texts.
    button.SetActive(true);
  }
  // Once, after the last copy, so that the grid places all the buttons together.
  grid->LayOut();
}

void AccountVipWindow::SetDescription(const std::string& text) { descriptionLabel->text = text; }
void AccountVipWindow::HidePanelAccountVip() { object.SetActive(false); }

// --- Opening it ---

void AccountVipUI::ShowAccountVipWindow() {
  accountVipWindow->object.SetActive(true);
  accountVipWindow->SetDescription(ScriptLocalization::Get("Vip/Description"));
}

void AccountVipUI::RemindAccountVipWindow() {
  LobbyOffers::Show(accountVipWindow->object);
  accountVipWindow->SetDescription(ScriptLocalization::Get("Vip/Expired"));
  // Cleared as soon as the window is shown, so one expiry reminds only once, also in later runs.
  Preferences::SetInt(vipReminder, 0);
}

void AccountVipUI::Update() {
  _seconds += Clock::FrameTime();
  // _seconds is not set back, so the wait applies once for this component, and a reminder stored
  // later is not delayed again.
  if (_seconds < waitSecondRemind || Preferences::Int(vipReminder) == 0 || ManagerVip::HasVip()) return;
  // While the opener has no reachable point the reminder stays stored and is tried again in the
  // next frame.
  if (ReachablePoint(opener->object)) RemindAccountVipWindow();
}

/*
 * Decides when the lobby's offers may come up, and takes the player on to the bank. Start runs two
 * routines side by side: Delay opens _canShow after a configured wait, while Select waits for the
 * marathon, the configuration and EventX3Manager before it calls ShowNext. ShowX3 then holds back
 * until _canShow, the main menu, LobbyOffers and a free lobby all agree. CanShowMessage cuts the
 * wait short, also after a long enough pause. Nothing here sets _canShow back to false.
 */
#include "store/offers/X3AndBonusInMenu.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/touch/Touchables.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "market/shop/MarketControllerUI.h"
#include "missions/marathon/MarathonController.h"
#include "store/adverts/PromoActionManager.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/offers/EventX3Manager.h"
#include "store/offers/LobbyOffers.h"
#include "store/offers/ReplacePerelivController.h"

DESCRIBE(X3AndBonusInMenu, Component) {
  FIELD(x3Event).Required();
  FIELD(bonusEvent).Required();
  OPERATION(Close);
  OPERATION(OpenShop);
}

thread_local Ref<X3AndBonusInMenu> X3AndBonusInMenu::instance;

namespace {

void Report(const std::string& step) {
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_X3_TRANSATION, {{"x3_Banner_Transition", step}});
}

}  // namespace

// Asks whether indicatorExp can be reached, so whatever covers it makes the lobby count as taken.
bool X3AndBonusInMenu::IsLobbyFree() { return ReachablePoint(*controllerMenu::thisScript->indicatorExp).has_value(); }

void X3AndBonusInMenu::Start() {
  // Select waits for this flag without a limit, so the handler has to be in place before the
  // marathon raises the event.
  MarathonController::OnRewardUnavailable.Add(this, [this] { _marathonUnAvailable = true; });
  // The event's change can only hide the banner here; showing it is left to ShowX3, which has more
  // conditions to check.
  EventX3Manager::EventX3Updated.Add(this, [this] {
    if (!EventX3Manager::Instance->IsEventX3Active()) x3Event->SetActive(false);
  });
  _timer = StartRoutine(Delay());
  StartRoutine(Select());
}

Routine X3AndBonusInMenu::Delay() {
  // The seconds below are read only once the configuration is there, not when the routine starts.
  co_await Until{[] { return PromoActionManager::jsonReaded; }};
  co_await Seconds(PromoActionManager::videoAd.secondsToShowX3);
  _canShow = true;
}

void X3AndBonusInMenu::CanShowMessage() {
  _timer.Stop();
  _canShow = true;
}

Routine X3AndBonusInMenu::Select() {
  co_await Until{[this] { return _marathonUnAvailable && PromoActionManager::jsonReaded && EventX3Manager::Instance; }};
  EventX3Manager::Instance->ShowNext();
}

void X3AndBonusInMenu::OnPause(bool isPaused) {
  const int64_t now = EventX3Manager::CurrentUnixTime();
  // Only a longer absence counts: with a limit of 300, leaving at 1000 and returning at 1300
  // changes nothing, but returning at 1301 lets the offer come at once.
  if (isPaused) pauseUnixTime = now;
  else if (now - pauseUnixTime > PromoActionManager::videoAd.secondsAfterPauseToShowX3) CanShowMessage();
}

// --- The pop-ups ---

Routine X3AndBonusInMenu::ShowPromo() {
  co_await Seconds(PromoActionManager::videoAd.secondsToShowX3);
  co_await Until{&IsLobbyFree};
  if (ReplacePerelivController::instance) ReplacePerelivController::instance->ShowPromo(false);
}

Routine X3AndBonusInMenu::ShowX3() {
  const auto mayShow = [this] {
    return _canShow && controllerMenu::thisScript->panelMainMenu->object.IsActiveSelf() &&
           LobbyOffers::MayShow(*x3Event) && IsLobbyFree();
  };
  // Waits for the end of a frame before each look, the first one included, and asks for all
  // conditions anew each time.
  do co_await EndOfFrame();
  while (!mayShow());
  bonusEvent->SetActive(false);
  // The event may have ended during the wait. The bonus is hidden by then, but no banner is shown
  // or reported.
  if (!EventX3Manager::Instance || !EventX3Manager::Instance->IsEventX3Active()) co_return;
  LobbyOffers::Show(*x3Event);
  Report("x3BannerShow");
}

void X3AndBonusInMenu::Close() {
  LobbyOffers::CloseForToday(*x3Event);
  bonusEvent->SetActive(false);
}

void X3AndBonusInMenu::OpenShop() {
  // Put away before the bank opens, which also closes the offer for today.
  Close();
  Report("x3BannerTransition");
  MarketControllerUI::OpenBank(MoneyType::Gold);
}

/*
 * Shows the subscription through a drone that lands with or without a reward case, and lets a tap
 * take the reward. A new cycle sends the drone off and back, its landing reveals the labels, and
 * ShowTime then refreshes them each second. When a reward falls due beneath a drone without a
 * case, ShowTime sends it to fetch one. canTakeReward joins these steps: ShowTime sets it, and
 * Hide clears it whenever the drone leaves.
 */
#include "store/subscriptions/SubscriptionButton.h"

#include <cstdio>

#include "backend/config/JSONManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/LocalizationManager.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/settings.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/subscriptions/FlyingDrone.h"
#include "store/subscriptions/InAppSubscriptionsController.h"

DESCRIBE(SubscriptionButton, Component) {
  FIELD(timer).Required();
  FIELD(infoText).Required();
  FIELD(noConnection).Required();
  FIELD(takeReward).Required();
  FIELD(holder).Required();
  FIELD(flyingDrone).Required();
  OPERATION(OnClick);
  OPERATION(ShowTime);
}

void SubscriptionButton::Wake() {
  using Subscriptions = InAppSubscriptionsController;
  Subscriptions::OnStartTimer.Add(this, &SubscriptionButton::StartTimerEventHandler);
  Subscriptions::OnEndSubscription.Add(this, &SubscriptionButton::EndSubscriptionEventHandler);
  Subscriptions::OnJSONLoaded.Add(this, &SubscriptionButton::Init);
  FlyingDrone::OnDroneArrived.Add(this, &SubscriptionButton::StartAndShowTimer);
  // The method is named by text, so renaming it means changing this line and its OPERATION
  // together.
  CallLater("ShowTime", 1, 1);
}

/// Once there is a subscription, and all is known of it.
void SubscriptionButton::Init() {
  using Subscriptions = InAppSubscriptionsController;
  // Called from Start and again when the settings are loaded; the first call that finds both
  // conditions met does the work, and later ones do nothing.
  if (_inited || !Subscriptions::GetSubscriptionState() || !Subscriptions::instance->jsonReaded) return;
  _inited = true;
  StartTimerEventHandler();
}

/// The drone comes in whenever its object is switched on.
void SubscriptionButton::OnEnable() {
  Hide();
  // With no subscription the drone's object is switched off, and StartTimerEventHandler switches
  // it on when a cycle begins.
  if (!InAppSubscriptionsController::GetSubscriptionState()) flyingDrone->object.SetActive(false);
}

// --- The drone comes and goes ---

void SubscriptionButton::StartTimerEventHandler() {
  Hide();
  const bool isDue = InAppSubscriptionsController::instance->GetCycleRemaininTime() < 1;
  // A drone that is there already must leave first, and comes back with the right load.
  if (flyingDrone->object.IsActiveSelf()) return flyingDrone->FlyAwayAndReturn(isDue);
  // Must come before the object is switched on, since that starts the landing, which reads this
  // choice.
  flyingDrone->SetNeedCase(isDue);
  flyingDrone->object.SetActive(true);
}

void SubscriptionButton::EndSubscriptionEventHandler() {
  Hide();
  flyingDrone->FlyAway();
}

void SubscriptionButton::Hide() {
  holder->SetActive(false);
  canTakeReward = false;
}

// --- While it is there ---

void SubscriptionButton::StartAndShowTimer() {
  // The subscription can end while the drone is still on its way, and then nothing is shown.
  if (!InAppSubscriptionsController::GetSubscriptionState()) return;
  holder->SetActive(true);
  ShowTime();
}

/// Each return from the background makes the server's clock unknown for a while.
void SubscriptionButton::ShowTime() {
  if (!holder->IsActiveSelf()) return;
  const InAppSubscriptionsController& subscription = *InAppSubscriptionsController::instance;
  const bool isKnown = JSONManager::Instance().ServerTimeLoad();
  const int left = subscription.GetCycleRemaininTime();
  const bool isDue = isKnown && left < 1;
  // The handler hides the holder, so the following ticks stop at the first line until the drone
  // has landed. It then has its case, and this branch is not taken again.
  if (isDue && !flyingDrone->HasRewardCase()) return StartTimerEventHandler();
  canTakeReward = isDue;
  takeReward->SetActive(isDue);
  noConnection->object.SetActive(!isKnown);
  infoText->object.SetActive(isKnown);
  timer->object.SetActive(isKnown && !isDue);
  timer->text = WriteTime(left);
  const int days = subscription.GetSubscriptionRemaininDays();
  infoText->text =
      Fill(ScriptLocalization::Get("Game_Common/" + GetLocalizationForRemainingDays(days)), {ToText(days)});
}

void SubscriptionButton::OnClick() {
  InAppSubscriptionsController& subscription = *InAppSubscriptionsController::instance;
  // Spans both taking and paying, so the new cycle and the gold belong to one transaction.
  const StoreTransaction transaction;
  // TryTakeReward sends an event that leads to Hide, which clears canTakeReward, so a quick second
  // tap pays nothing.
  if (!canTakeReward || !subscription.TryTakeReward()) return;
  settings::GiveGoldWithAnimation(subscription.currentSubscription.cycleReward, flyingDrone->rewardCase->Position(),
                                  false);
  settings::SaveMoneyToStorager();
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_SPECIAL_OFFER_SALES, {{"Offer", "1"}});
}

// --- Texts ---

/// Whole days are left out.
std::string SubscriptionButton::WriteTime(int seconds) {
  // 3725 seconds give "1:02:05", 65 give "1:05" and 9 give "9". After 24 hours the count wraps:
  // 90000 seconds give "1:00:00".
  const int hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
  const auto two = [](int number) { return Join(number < 10 ? "0" : "", number); };
  if (hours > 0) return Join(hours, ":", two(minutes), ":", two(seconds % 60));
  return minutes > 0 ? Join(minutes, ":", two(seconds % 60)) : ToText(seconds % 60);
}

std::string SubscriptionButton::GetLocalizationForRemainingDays(int days) {
  // Only English has a singular of its own here; other languages besides Russian use one form for
  // every number.
  if (!LocalizationManager::IsRussian())
    return LocalizationManager::IsEnglish() && days == 1 ? "day_remained3" : "day_remained1";
  const int last = days % 10;
  // Russian goes by the last digit, except from 11 to 14: 21 takes "day_remained3", 22
  // "day_remained2", and 11 and 25 "day_remained1".
  if (last == 0 || last > 4 || (days > 10 && days < 15)) return "day_remained1";
  return last == 1 ? "day_remained3" : "day_remained2";
}

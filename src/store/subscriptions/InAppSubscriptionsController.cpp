/*
 * Runs one stored subscription through its cycles on the server's clock. StartSubscription stores
 * the id, and BeginTime sets the start and the first cycle as soon as the clock is known, at once
 * or on a later time update. TryTakeReward then either begins the next cycle or ends the
 * subscription, while the caller pays the gold. The offer and its parameters come from the stored
 * settings, read in Start.
 */
#include "store/subscriptions/InAppSubscriptionsController.h"

#include "backend/config/JSONManager.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/outside/LocalNotifications.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "store/subscriptions/StoredSubscription.h"

DESCRIBE(InAppSubscriptionsController, Component) {}

thread_local Ref<InAppSubscriptionsController> InAppSubscriptionsController::instance;
thread_local Event<> InAppSubscriptionsController::OnStartSubscription, InAppSubscriptionsController::OnEndSubscription;
thread_local Event<> InAppSubscriptionsController::OnStartTimer;
thread_local Event<> InAppSubscriptionsController::OnJSONParsed, InAppSubscriptionsController::OnJSONLoaded;

void InAppSubscriptionsController::Wake() {
  instance = this;
  JSONManager::Instance().serverTimeUpdate.Add(this, &InAppSubscriptionsController::BeginTime);
}

void InAppSubscriptionsController::Start() {
  // The clock may have been known before Wake began to listen, so a waiting subscription is tried
  // here too.
  BeginTime();
  jsonReaded = TryParseSubscriptionJson(ZAVStorage::Get<std::string>(keySettings));
  // Sent after jsonReaded is set, because SubscriptionButton checks that flag when it hears this.
  if (jsonReaded) OnJSONLoaded();
}

// --- The subscription ---

std::string InAppSubscriptionsController::CurrentId() { return StoredSubscription::id; }

// cycleHourse holds minutes here. With 30 of them and a cycle begun 600 seconds ago, 1800 - 600
// leaves 1200.
int InAppSubscriptionsController::GetCycleRemaininTime() const {
  const int now = JSONManager::Instance().GetServerTime();
  return Truncated(StoredSubscription::cycleStart.NotAfter(now) + 60.0 * currentSubscription.cycleHourse - now);
}

// Part days are cut off: of 30 days, with one and a half gone, 28.5 are left and 28 is returned.
// During the last day it is 0.
int InAppSubscriptionsController::GetSubscriptionRemaininDays() const {
  constexpr double day = 86'400;
  const int now = JSONManager::Instance().GetServerTime();
  return Truncated((StoredSubscription::startTime.NotAfter(now) + day * currentSubscription.maxDays - now) / day);
}

void InAppSubscriptionsController::StartSubscription() {
  if (GetSubscriptionState()) return Log::Warning("A subscription runs already: ", CurrentId());
  const StoreTransaction transaction;
  StoredSubscription::id = promo.subscriptionId;
  // 0 marks a time that has not begun, which is what BeginTime looks for.
  StoredSubscription::startTime = 0;
  if (promo.isSingleUse) ZAVStorage::Set<bool>(promo.UniqueKey(), true);
  // Listeners hear of the start before the first cycle's OnStartTimer, which BeginTime may send.
  OnStartSubscription();
  BeginTime();
}

void InAppSubscriptionsController::BeginTime() {
  const int now = JSONManager::Instance().GetServerTime();
  // Safe to call repeatedly: a start time that is set is kept, so later updates of the clock do
  // not restart the subscription.
  if (now == 0 || !GetSubscriptionState() || StoredSubscription::startTime != 0) return;
  const StoreTransaction transaction;
  StoredSubscription::startTime = now;
  StartTimer();
}

void InAppSubscriptionsController::StartTimer() {
  StoredSubscription::cycleStart = JSONManager::Instance().GetServerTime();
  OnStartTimer();
}

bool InAppSubscriptionsController::TryTakeReward() {
  // A length of 0 or -1 means that the parameters are not known, and without this check a reward
  // would seem due at once.
  const bool isKnown = JSONManager::Instance().ServerTimeLoad() && currentSubscription.cycleHourse > 0;
  if (!isKnown || !GetSubscriptionState() || GetCycleRemaininTime() > 0) return false;
  // With less than one whole day left this was the last reward. Either way the result is true, and
  // currentSubscription stays, so the caller can still read what to pay.
  if (GetSubscriptionRemaininDays() < 1) EndSubscription();
  else StartTimer();
  return true;
}

void InAppSubscriptionsController::EndSubscription() {
  const StoreTransaction transaction;
  StoredSubscription::id = "";
  StoredSubscription::startTime = 0;
  OnEndSubscription();
}

// --- What the server says of it ---

bool InAppSubscriptionsController::TryParseSubscriptionJson(const std::string& json) {
  const std::optional<Json> settings = ReadJson(json);
  if (!settings || !settings->is_object() || !settings->contains("promo")) return false;
  try {
    // Read into a local first, so an entry that throws leaves the earlier offer in place.
    const InAppPromo offer = InAppPromo::FromJson(settings->at("promo"));
    const auto parameters = settings->find(offer.subscriptionId);
    // An offer without parameters of its own is accepted, and currentSubscription keeps its
    // earlier values.
    if (parameters != settings->end() && parameters->is_object())
      currentSubscription = SubscriptionParameters::FromJson(*parameters);
    promo = offer;
  } catch (const std::exception& what) {
    Log::Warning("The server's subscription cannot be read: ", what.what());
    return false;
  }
  OnJSONParsed();
  return true;
}

// --- The device tells when a reward is due ---

void InAppSubscriptionsController::OnPause(bool isPaused) {
  // Cancelled on pausing and on returning alike, so at most one notice is pending and none
  // outlives the return.
  for (const int id : _andriodNotificationIds) LocalNotifications::Cancel(id);
  _andriodNotificationIds.clear();
  const bool isCounting = JSONManager::Instance().ServerTimeLoad() && GetSubscriptionState();
  if (!isPaused || !isCounting || GetCycleRemaininTime() <= 0) return;
  _andriodNotificationIds.push_back(
      LocalNotifications::Schedule({.delay = GetCycleRemaininTime(),
                                    .title = ScriptLocalization::Get("Game_Common/money_notification_headline"),
                                    .text = ScriptLocalization::Get("Game_Common/money_notification_body")}));
}

#include "store/subscriptions/InAppSubscriptionsController.h"

#include "backend/config/JSONManager.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/outside/Notifications.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE(InAppSubscriptionsController, Component) {}

thread_local Ref<InAppSubscriptionsController> InAppSubscriptionsController::instance;
thread_local Event<> InAppSubscriptionsController::OnStartSubscription, InAppSubscriptionsController::OnEndSubscription;
thread_local Event<> InAppSubscriptionsController::OnStartTimer;
thread_local Event<> InAppSubscriptionsController::OnJSONParsed, InAppSubscriptionsController::OnJSONLoaded;

namespace {

constexpr StoredValue<std::string> subscriptionId{"subscriptionId"};
constexpr StoredValue<int> subscriptionStart{"subscriptionStartTime"};  // 0 while its time has not begun
constexpr StoredValue<int> cycleStart{"REWARDStartTime"};

}  // namespace

void InAppSubscriptionsController::Wake() {
  instance = this;
  JSONManager::Instance().serverTimeUpdate.Add(this, &InAppSubscriptionsController::BeginTime);
}

void InAppSubscriptionsController::Start() {
  BeginTime();
  jsonReaded = TryParseSubscriptionJson(ZAVStorage::Get<std::string>(keySettings));
  if (jsonReaded) OnJSONLoaded();
}

// --- The subscription ---

std::string InAppSubscriptionsController::CurrentId() { return subscriptionId; }

int InAppSubscriptionsController::GetCycleRemaininTime() const {
  return Truncated(cycleStart + 60.0 * currentSubscription.cycleHourse - JSONManager::Instance().GetServerTime());
}

int InAppSubscriptionsController::GetSubscriptionRemaininDays() const {
  constexpr double day = 86'400;
  return Truncated((subscriptionStart + day * currentSubscription.maxDays - JSONManager::Instance().GetServerTime()) /
                   day);
}

void InAppSubscriptionsController::StartSubscription() {
  if (GetSubscriptionState()) return Log::Warning("A subscription runs already: ", CurrentId());
  const StoreTransaction transaction;
  subscriptionId = promo.subscriptionId;
  subscriptionStart = 0;
  if (promo.isSingleUse) ZAVStorage::Set<bool>(promo.UniqueKey(), true);
  OnStartSubscription();
  BeginTime();
}

void InAppSubscriptionsController::BeginTime() {
  const int now = JSONManager::Instance().GetServerTime();
  if (now == 0 || !GetSubscriptionState() || subscriptionStart != 0) return;
  const StoreTransaction transaction;
  subscriptionStart = now;
  StartTimer();
}

void InAppSubscriptionsController::StartTimer() {
  cycleStart = JSONManager::Instance().GetServerTime();
  OnStartTimer();
}

bool InAppSubscriptionsController::TryTakeReward() {
  const bool isKnown = JSONManager::Instance().ServerTimeLoad() && currentSubscription.cycleHourse > 0;
  if (!isKnown || !GetSubscriptionState() || GetCycleRemaininTime() > 0) return false;
  if (GetSubscriptionRemaininDays() < 1) EndSubscription();
  else StartTimer();
  return true;
}

void InAppSubscriptionsController::EndSubscription() {
  const StoreTransaction transaction;
  subscriptionId = "";
  subscriptionStart = 0;
  OnEndSubscription();
}

// --- What the server says of it ---

bool InAppSubscriptionsController::TryParseSubscriptionJson(const std::string& json) {
  const std::optional<Json> settings = ReadJson(json);
  if (!settings || !settings->is_object() || !settings->contains("promo")) return false;
  try {
    const InAppPromo offer = InAppPromo::FromJson(settings->at("promo"));
    const auto parameters = settings->find(offer.subscriptionId);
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
  for (const int id : _andriodNotificationIds) Notifications::Cancel(id);
  _andriodNotificationIds.clear();
  const bool isCounting = JSONManager::Instance().ServerTimeLoad() && GetSubscriptionState();
  if (!isPaused || !isCounting || GetCycleRemaininTime() <= 0) return;
  _andriodNotificationIds.push_back(
      Notifications::Schedule({.seconds = GetCycleRemaininTime(),
                               .title = ScriptLocalization::Get("Game_Common/money_notification_headline"),
                               .text = ScriptLocalization::Get("Game_Common/money_notification_body"),
                               .largeIcon = "large_icon",
                               .smallIcon = "small_icon"}));
}

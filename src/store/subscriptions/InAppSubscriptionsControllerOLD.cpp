/*
 * Runs the stored subscription for scenes with the older controller, and pays the gold and cash
 * itself. StartSubscription needs the server's clock, pays the starting sums and begins the first
 * cycle; TryTakeReward pays for a finished cycle and begins another or ends it all. The offer and
 * its parameters must have been parsed before, since both methods pay from them.
 */
#include "store/subscriptions/InAppSubscriptionsControllerOLD.h"

#include "backend/config/JSONManager.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/settings.h"
#include "store/subscriptions/StoredSubscription.h"

DESCRIBE(InAppSubscriptionsControllerOLD, Component) {}

using OldSubscriptions = InAppSubscriptionsControllerOLD;

thread_local Ref<OldSubscriptions> OldSubscriptions::instance;
thread_local Event<> OldSubscriptions::OnStartTimer, OldSubscriptions::OnStartSubscription,
    OldSubscriptions::OnEndSubscription;

namespace {

constexpr double secondsOfDay = 86'400;

int ServerNow() { return JSONManager::Instance().GetServerTime(); }

}  // namespace

void OldSubscriptions::Wake() {
  // A second one, as from loading the scene again, removes its own object, and the first stays
  // with its listeners and settings.
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
}

bool OldSubscriptions::GetSubscriptionState() { return !std::string(StoredSubscription::id).empty(); }

// cycleHourse counts hours here, so 4 of them make a cycle of 14400 seconds.
int OldSubscriptions::GetCycleRemaininTime() const {
  return Truncated(StoredSubscription::cycleStart.NotAfter(ServerNow()) + 3600.0 * currentSubscription.cycleHourse -
                   ServerNow());
}

// The time since the start counts as negative days: 36 hours into 7 days gives -1.5 + 7 = 5.5,
// returned as 5.
int OldSubscriptions::GetSubscriptionRemaininDays() const {
  return Truncated((StoredSubscription::startTime.NotAfter(ServerNow()) - ServerNow()) / secondsOfDay +
                   currentSubscription.maxDays);
}

void OldSubscriptions::StartSubscription() {
  if (ServerNow() == 0) return Log::Warning("No subscription begins while the server's clock is unknown");
  const StoreTransaction transaction;
  // A subscription that runs already is overwritten without a check, so its days count from now
  // again.
  StoredSubscription::id = promo.subscriptionId;
  StoredSubscription::startTime = ServerNow();
  settings::GiveGold(currentSubscription.startGold);
  settings::GiveCash(currentSubscription.startCash);
  settings::SaveMoneyToStorager();
  OnStartSubscription();
  StartTimer();
}

bool OldSubscriptions::TryTakeReward() {
  if (ServerNow() == 0 || !GetSubscriptionState() || GetCycleRemaininTime() > 0) return false;
  const StoreTransaction transaction;
  settings::GiveGold(currentSubscription.cycleReward);
  settings::SaveMoneyToStorager();
  // Compared in seconds and not in whole days: with 7 days, the first reward taken 604800 seconds
  // or more after the start is the last one.
  const double end = StoredSubscription::startTime.NotAfter(ServerNow()) + secondsOfDay * currentSubscription.maxDays;
  if (ServerNow() < end) StartTimer();
  else EndSubscription();
  return true;
}

void OldSubscriptions::StartTimer() {
  StoredSubscription::cycleStart = ServerNow();
  OnStartTimer();
}

void OldSubscriptions::EndSubscription() {
  const StoreTransaction transaction;
  StoredSubscription::id = "";
  StoredSubscription::startTime = 0;
  OnEndSubscription();
}

// The returned id lets the caller find the parameters that belong to this offer and pass them to
// ParseSubscription.
std::string OldSubscriptions::ParsePromoObject(const Json& json) {
  promo = InAppPromo::FromJson(json);
  return promo.subscriptionId;
}

void OldSubscriptions::ParseSubscription(const Json& json) {
  currentSubscription = SubscriptionParameters::FromJson(json, "cycleHourse");
}

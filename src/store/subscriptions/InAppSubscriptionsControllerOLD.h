#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "store/subscriptions/InAppPromo.h"

/// The first form of InAppSubscriptionsController, for scenes that still hold it: it pays by itself, its cycles are
/// hours, and buying it again begins it anew. Both find the same stored subscription.
class InAppSubscriptionsControllerOLD : public Component {
 public:
  static thread_local Ref<InAppSubscriptionsControllerOLD> instance;
  static thread_local Event<> OnStartTimer, OnStartSubscription, OnEndSubscription;

  InAppPromo promo;
  SubscriptionParameters currentSubscription;

  static bool GetSubscriptionState();
  int GetCycleRemaininTime() const;
  int GetSubscriptionRemaininDays() const;

  /// Not while the server's clock is unknown.
  void StartSubscription();
  bool TryTakeReward();
  void StartTimer();
  void EndSubscription();

  /// Gives the id of the offered subscription.
  std::string ParsePromoObject(const Json& json);
  void ParseSubscription(const Json& json);

  void Wake() override;
};

#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "store/subscriptions/InAppPromo.h"

/// The subscription that the player has, and the one that he is offered. It pays gold in cycles, each of which begins
/// when the reward of the last one is taken. The last reward ends it. All times are those of the server's clock.
class InAppSubscriptionsController : public Component {
 public:
  /// What the server says of the offer, in the typed store.
  static constexpr std::string_view keySettings = "keySubscriptions";

  /// For the whole run.
  static thread_local Ref<InAppSubscriptionsController> instance;

  static thread_local Event<> OnStartSubscription, OnEndSubscription;
  static thread_local Event<> OnStartTimer;                // a cycle began
  static thread_local Event<> OnJSONParsed, OnJSONLoaded;  // the settings, then all that is known of them

  InAppPromo promo;
  SubscriptionParameters currentSubscription;  // what the offered one gives
  bool jsonReaded = false;

  /// Of the subscription that runs; else empty.
  static std::string CurrentId();
  static bool GetSubscriptionState() { return !CurrentId().empty(); }
  /// Seconds until the next reward; not above 0 when it waits to be taken.
  int GetCycleRemaininTime() const;
  /// Whole ones.
  int GetSubscriptionRemaininDays() const;

  /// The offered one, while none runs. Where the server's clock is unknown its time begins later, with the clock.
  void StartSubscription();
  /// Whether a reward was due. The caller pays it.
  bool TryTakeReward();
  void EndSubscription();

  /// Changes nothing where the text is no such settings.
  bool TryParseSubscriptionJson(const std::string& json);

  void Wake() override;
  void Start() override;
  void OnPause(bool isPaused) override;

 private:
  void BeginTime();
  void StartTimer();

  std::vector<int> _andriodNotificationIds;  // those that may still come
};

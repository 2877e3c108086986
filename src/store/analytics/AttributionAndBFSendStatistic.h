#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/outside/Advertisements.h"
#include "engine/outside/Analytics.h"

struct InAppPurchaseInfo;

/// The service that tells which advertisement brought a player.
class AttributionWrapper {
 public:
  /// Starts the service at the first call.
  static void SendStatistic(const std::string& eventsName, const Analytics::Parameters& parametrs);
};

/// Tells it what the players that came are worth: the start, lessons, payments and advertisements.
class AttributionAndBFSendStatistic : public Component {
 public:
  /// Made at the first call, for the whole run.
  static AttributionAndBFSendStatistic& Instance();

  void OpenApplicationStatistick();
  void Subscribe();

  void TutorialCompliteStatistick();
  void SendPurchaseStatistick(const InAppPurchaseInfo& product);
  /// Only of the first payment ever.
  void SendFirstPurchaseStatistick(const InAppPurchaseInfo& product);
  void SeenVideoStatistick(AdFormat format);
};

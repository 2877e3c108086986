/*
 * Loads the configuration and then sets up what lasts through the game. LoadConfiguration waits
 * for the product tables before it fetches the settings files; Begin resets time scale and quality
 * on every call, but makes the possessions and subscribes the statistics only while there is no
 * ProductConfig.
 */
#include "foundation/start/GameStart.h"

#include "backend/URLs.h"
#include "backend/bundles/DownloadJsonManager.h"
#include "backend/config/JSONGameSettingsStorage.h"
#include "buffs/sources/TimedBuff.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/tables/ProductSettingsManager.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "lobby/options/QualityController.h"
#include "progression/levels/TierManager.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "store/analytics/AttributionAndBFSendStatistic.h"
#include "store/starterpacks/StarterPacksManager.h"
#include "store/subscriptions/InAppSubscriptionsController.h"

namespace {

// Each file has its own storage key and three attempts. Only the game settings are marked
// mandatory and bring a callback.
std::vector<JsonSettings> SettingsFiles() {
  return {{.url = URLs::gameSettingsPath(),
           .keySave = "keyGameSettings",
           .callback = &JSONGameSettingsStorage::HandleDownloadedJSON,
           .numberOfAttempts = 3,
           .mandatoryForDownload = true},
          {.url = URLs::subscriptionSettingsPath(),
           .keySave = std::string(InAppSubscriptionsController::keySettings),
           .numberOfAttempts = 3},
          {.url = URLs::starterPacksSettingsPath(),
           .keySave = std::string(StarterPacksManager::STARTER_PACK_NAME_FOR_PREFS),
           .numberOfAttempts = 3}};
}

}  // namespace

Routine GameStart::LoadConfiguration() {
  ProductSettingsManager::LoadSettings();
  // AppendNetVersion must not run before all tables have arrived.
  co_await Until{&ProductSettingsManager::allSettingsLoaded};
  ProductSettingsManager::AppendNetVersion();
  co_await DownloadJsonManager::DownloadJsons(SettingsFiles());
}

void GameStart::Begin() {
  Clock::SetTimeScale(1);
  QualityController::SetCurrentQuality();
  // Going on here would copy the possessions and subscribe to tier changes a second time.
  if (ProductConfig::instance) return;  // the first scene can be entered again

  SceneObject& possessions = Copy(*Resources::Load<SceneObject>("Possessions"));
  TimedBuffManager::Init();
  // The handler is bound to the copied object, so the copy has to exist first.
  TierManager::onTierChanged.Add(possessions, &AnalyticsWrapperStatistic::SendItemsBuyingByChangeTier);
  AttributionAndBFSendStatistic::Instance().OpenApplicationStatistick();
  AttributionAndBFSendStatistic::Instance().Subscribe();
}

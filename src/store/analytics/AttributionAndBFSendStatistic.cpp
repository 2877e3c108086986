/*
 * Reports launches, tutorial steps, purchases and finished advertisements to the attribution
 * service. Instance makes a persistent component, Subscribe ties its handlers to the game's
 * events, and each handler goes through AttributionWrapper::SendStatistic, which starts the
 * service before the first send. The stored FIRST_BUY mark outlives the run and limits the
 * first-purchase report to one.
 */
#include "store/analytics/AttributionAndBFSendStatistic.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/crypto/Crypto.h"
#include "engine/store/Secrets.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/bank/InAppShop.h"
#include "tutorial/quests/TutorialManager.h"

DESCRIBE(AttributionAndBFSendStatistic, Component) {}

namespace {

constexpr std::string_view FIRST_BUY = "FIRST_BUY";
// This and the flag below belong to one thread: another thread would make its own component and
// start the service again.
thread_local Ref<AttributionAndBFSendStatistic> attributionReporter;
thread_local bool isAttributionStarted = false;

}  // namespace

void AttributionWrapper::SendStatistic(const std::string& eventsName, const Analytics::Parameters& parametrs) {
  // An event without parameters is dropped before it can start the service.
  if (parametrs.empty()) return;
  // The exchange sets the flag and returns its old value, so only the first call gets to Start.
  if (!std::exchange(isAttributionStarted, true)) Attribution::Start(ToHex(Secrets::Get("attribution", 11)), "");
  Attribution::Send(eventsName, parametrs);
}

AttributionAndBFSendStatistic& AttributionAndBFSendStatistic::Instance() {
  if (!attributionReporter) {
    SceneObject& object = SceneObject::Create("AttributionAndBFSendStatistic");
    object.Persist();
    attributionReporter = object.Add<AttributionAndBFSendStatistic>();
  }
  return *attributionReporter;
}

void AttributionAndBFSendStatistic::Subscribe() {
  TutorialManager::onChangeStep.Add(this, &AttributionAndBFSendStatistic::TutorialCompliteStatistick);
  InAppShop::buyInApp.Add(this, &AttributionAndBFSendStatistic::SendPurchaseStatistick);
  // The first payment reaches both handlers and is sent as "attr_purchase" and as "FirstPurchase".
  // Once the mark is stored, later runs leave the second handler out.
  if (!ZAVStorage::Get<bool>(FIRST_BUY))
    InAppShop::buyInApp.Add(this, &AttributionAndBFSendStatistic::SendFirstPurchaseStatistick);
  VideoAdWrapper::onAdFinish.Add(this, &AttributionAndBFSendStatistic::SeenVideoStatistick);
}

// Subscribe ties this to no event, so it has to be called directly.
void AttributionAndBFSendStatistic::OpenApplicationStatistick() {
  AttributionWrapper::SendStatistic("attr_launch", {{"attr_success", "true"}});
}

void AttributionAndBFSendStatistic::TutorialCompliteStatistick() {
  AttributionWrapper::SendStatistic("attr_tutorial_completion", {{"attr_success", "true"}});
}

void AttributionAndBFSendStatistic::SendPurchaseStatistick(const InAppPurchaseInfo& product) {
  AttributionWrapper::SendStatistic("attr_purchase", {{"attr_revenue", product.price},
                                                      {"attr_content_id", product.inAppName},
                                                      {"attr_currency", product.currencyIso},
                                                      {"attr_receipt_id", product.paymentId}});
}

void AttributionAndBFSendStatistic::SendFirstPurchaseStatistick(const InAppPurchaseInfo& product) {
  // The handler stays subscribed after the first payment, so a second one in the same run is
  // stopped here.
  if (ZAVStorage::Get<bool>(FIRST_BUY)) return;
  AttributionWrapper::SendStatistic("FirstPurchase", {{"attr_revenue_first_buy", product.price},
                                                      {"attr_content_id", product.inAppName},
                                                      {"attr_currency", product.currencyIso},
                                                      {"attr_receipt_id", product.paymentId}});
  ZAVStorage::Set<bool>(FIRST_BUY, true, true);
}

void AttributionAndBFSendStatistic::SeenVideoStatistick(AdFormat format) {
  // The active scene serves as the content's id, read when the advertisement finishes.
  AttributionWrapper::SendStatistic("attr_content_view",
                                    {{"attr_contetnt_type", ToText(format)}, {"attr_contetnt_id", Scenes::Active()}});
}

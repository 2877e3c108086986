/*
 * Checks which events the attribution service receives for payments, a finished video and a
 * tutorial step.
 */
#include "engine/outside/OutsideServices.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/analytics/AttributionAndBFSendStatistic.h"
#include "store/bank/InAppShop.h"
#include "support/GameTest.h"
#include "tutorial/quests/TutorialManager.h"

GAME_TEST(Attribution, HearsOfTheFirstPaymentTwice) {
  AttributionAndBFSendStatistic::Instance().Subscribe();
  for (int i = 0; i < 2; ++i) InAppShop::buyInApp({"2.99", "gold_Pouch", "$", "A"});
  VideoAdWrapper::onAdFinish(AdFormat::REWARDED_VIDEO);
  TutorialManager::onChangeStep();

  std::string events;
  // The prefix is 13 characters long, so the event's name runs from there to the next space; calls
  // without a value are passed over.
  for (const std::string& call : OutsideServices::Calls())
    if (call.starts_with("attribution: ") && call.find('=') != call.npos)
      events += call.substr(13, call.find(' ', 13) - 13) + " ";
  EXPECT_EQ(events, "attr_purchase FirstPurchase attr_purchase attr_content_view attr_tutorial_completion ");
}

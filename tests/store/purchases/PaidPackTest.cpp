/*
 * Reports two payments for the same pack and checks what each adds: an order and a sales report
 * both times, but the mark of a new paying player just once.
 */
#include "backend/ZAVServer.h"
#include "engine/outside/OutsideServices.h"
#include "foundation/storage/SaveAndLoad.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/bank/InAppShop.h"
#include "store/purchases/PaidPack.h"
#include "support/GameTest.h"

GAME_TEST(PaidPack, OnlyTheFirstPaymentMakesAPayingPlayer) {
  Analytics::Start("key");
  SceneObject::Create("shop").Add<InAppShop>();
  const PaidPack pack{"gold_Pouch", MoneyType::Gold, 70, 2.99f, "Pouch of gold", 2.99f};
  std::vector<std::string> orders;
  InAppShop::buyInApp.Add(InAppShop::instance,
                          [&](const InAppPurchaseInfo& info) { orders.push_back(info.paymentId); });
  pack.Report("A");
  pack.Report("B");
  EXPECT_EQ(orders, (std::vector<std::string>{"A", "B"}));

  const auto reports = [](const std::string& text) {
    return std::ranges::count_if(OutsideServices::Calls(),
                                 [&](const auto& call) { return call.find(text) != call.npos; });
  };
  EXPECT_EQ(reports("Payment Distribution Total=Pouch of gold"), 2);
  EXPECT_EQ(reports("New Paying Players"), 1);
  EXPECT_TRUE(Load::LoadBool(settings::KeyFirsPurchasedGold));
  // Both payments add up, as gold in 2 * 70 = 140 and as money in 2 * 2.99 = 5.98.
  EXPECT_EQ(Load::LoadInt(settings::keyBuyingGold), 140);
  EXPECT_FLOAT_EQ(AnalyticsWrapper::GetDollarsSpent(), 5.98f);
}

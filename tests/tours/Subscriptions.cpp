/*
 * Buys things that run out and moves the clock on to see them last and end. In the first tour one
 * player gets a pack, VIP, a subscription and a further VIP day, then returns after a day and
 * again after four weeks. The helpers that deal in coins compare the sum before and after, and
 * Pay() finishes the purchases made in the store's window. Their order matters, as the VIP day is
 * added to the week bought before it. The second tour checks in which order windows open by
 * themselves.
 */
#include "engine/store/Preferences.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "store/bank/InAppProduct.h"
#include "store/bank/InAppShopUI.h"
#include "store/subscriptions/InAppSubscriptionsController.h"
#include "store/vip/ManagerVip.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"
#include "support/TourShopping.h"

namespace {

const OnScreen awardOfTheDay = OnScreen("Hud/Take").In("marathon");
const OnScreen openVip = OnScreen("VIP").In("main menu"), openPack = OnScreen("starter pack").In("main menu");

int CoinsOf(const Player& player) { return player.Ask(settings::MonetBCount); }

void Pay(Tour& tour, Player player) {
  // 0.01 hours are 36 seconds. They pass before the payment, so they do not shorten what is being
  // bought.
  tour.SkipHours(0.01);  // as behind a real store's window
  player.Tap("Store/Pay");
  tour.Wait(1);
}

void BuysStarterPack(Tour& tour, Player ada) {
  tour.Wait(1.5);
  ada.Picture("lobby with a pack");
  ada.Tap(openPack);
  tour.Wait(0.5);
  ada.Picture("pack");
  // Read after the pack's window is open and right before the purchase, so that the difference is
  // the pack's alone.
  const int before = CoinsOf(ada);
  ada.Tap("buy pack");
  Pay(tour, ada);
  EXPECT_EQ(CoinsOf(ada), before + 180);
  EXPECT_FALSE(ada.Sees("buy pack"));
  EXPECT_FALSE(ada.CanTap(openPack)) << "it is bought once";
  ada.Picture("pack bought");
}

void BuysVip(Tour& tour, Player ada) {
  ada.Tap(openVip);
  tour.Wait(0.5);
  ada.Picture("VIP");
  ada.Tap(OnScreen("buy VIP").In("VIP window"));
  Pay(tour, ada);
  EXPECT_FALSE(ada.Sees("Vip/Fair")) << "the window closes";
  // Seven days are 604,800 seconds, and the 10 allow for the time since the payment.
  EXPECT_NEAR(ada.Ask(&ManagerVip::GetSeconds), 7 * 86'400, 10);
}

/// For gold, from the shop.
void BuysVipDay(Tour& tour, Player ada) {
  ada.Tap("Market/Title");
  OpenShopFolder(ada, "Supplies", "Boosts");
  ChooseProduct(ada, "VIP_Day");
  tour.Wait(1);
  ada.Picture("VIP day");
  ada.Tap("buy");
  // The day is added to the week that is still running, which makes 691,200 seconds. The margin is
  // wider than in BuysVip() because paying for the subscription in between has skipped 36 seconds.
  EXPECT_NEAR(ada.Ask(&ManagerVip::GetSeconds), 8 * 86'400, 60);
  ada.Tap("leave shop");
}

void BuysSubscription(Tour& tour, Player ada) {
  ada.Tap(OnScreen("price").In("main menu"));
  ada.WaitFor("Bank/Title");
  tour.Wait(2);
  ada.Picture("bank");
  const int before = CoinsOf(ada);
  ada.Tap({"the subscription", [] { return InAppShopUI::instance->subscription->but; }});
  Pay(tour, ada);
  // These 150 come at once with the purchase. The 20 of TakesGold() are handed out on later days.
  EXPECT_EQ(CoinsOf(ada), before + 150);
  ada.Picture("subscribed");
  ada.Tap(OnScreen("close").In("rewards"));
  ada.Tap(closeBank);
  tour.Wait(3);
  ada.Picture("drone");
}

void TakesGold(Tour& tour, Player ada) {
  const int before = CoinsOf(ada);
  ada.Tap("Bank/TakeGold");
  EXPECT_EQ(CoinsOf(ada), before + 20);
  tour.Wait(5);
  // The button has to go after one tap, so that the same gold cannot be taken again.
  EXPECT_FALSE(ada.Sees("Bank/TakeGold"));
}

}  // namespace

/// What is bought for a while, until it ends.
TOUR(Subscriptions) {
  Player ada = tour.Veteran({.width = 1024, .height = 768, .stored = [](const std::string&) {
                               ZAVStorage::Set<int>("CerrentLevel_RAVLO", 2, true);
                               ZAVStorage::Set<int>("Market_NotForRavloShows", 4, true);  // he knows the shop's warning
                               ZAVStorage::Set<int>("DeferredExperience", 300, true);     // of a match before
                             }});
  ada.GoToLobby();
  tour.Wait(1);
  ada.Picture("start");
  BuysStarterPack(tour, ada);
  BuysVip(tour, ada);
  BuysSubscription(tour, ada);
  BuysVipDay(tour, ada);

  tour.SkipHours(21);  // she comes earlier than the day before
  tour.Wait(6);
  ada.Tap(awardOfTheDay);
  ada.Picture("gold is due");
  // Only 21 hours have passed, yet the gold must be due: a full 24 hours are not asked for.
  TakesGold(tour, ada);
  ada.Picture("next day");

  // These 660 hours and the 21 before make 28 days and 9 hours, far more than the 8 days of VIP.
  tour.SkipHours(24 * 27.5);
  tour.Wait(6);
  ada.Picture("VIP has ended");
  EXPECT_FALSE(ada.Ask(&ManagerVip::HasVip));
  // Nobody has tapped for this window, it came up because VIP ended, and it is closed before the
  // award is taken.
  ada.Tap(OnScreen("close").In("VIP window"));
  ada.Tap(awardOfTheDay);
  TakesGold(tour, ada);
  // Asked after the gold was taken: the last share is still paid out, and then the subscription is
  // over.
  EXPECT_FALSE(ada.Ask(&InAppSubscriptionsController::GetSubscriptionState));
  ada.Picture("all has ended");
}

/// A window that opens by itself waits until nothing else is open, and comes once.
TOUR(Welcome) {
  // Both values bring up a window at the start, the reminder about VIP and the one for the
  // experience, so that the two compete.
  Player ada = tour.Veteran({.stored = [](const std::string&) {
    Preferences::SetInt("expirePlayerVipRemind", 1);
    ZAVStorage::Set<int>("DeferredExperience", 300, true);
  }});
  ada.WaitFor("Profile/Great");
  tour.Wait(3);
  // The first window has been open for 3 by now, long enough for the second to show if it did not
  // wait.
  EXPECT_FALSE(ada.Sees("Vip/Expired"));
  ada.Tap("Profile/Great");
  ada.WaitFor("Vip/Expired");
  ada.Tap(OnScreen("close").In("VIP window"));
  tour.Wait(3);
  EXPECT_FALSE(ada.Sees("Vip/Expired"));
}

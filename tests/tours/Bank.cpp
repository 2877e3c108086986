/*
 * Buys gold in the bank and disturbs the purchase at many points: a cut link, a silent backend,
 * repeated and forged reports, the game killed moments after paying. Gold is read before and
 * after, so a pack has to be credited exactly once. The helpers of the first tour hand one open
 * bank on to the next, and those that restart the game open it again before they return. Two more
 * tours check the offers and the day on which packs give threefold.
 */
#include "catalogue/products/ProductConfig.h"
#include "engine/http/Http.h"
#include "engine/outside/DeviceStore.h"
#include "engine/outside/GameServices.h"
#include "engine/outside/SavedGames.h"
#include "foundation/storage/settings.h"
#include "store/bank/InAppProduct.h"
#include "store/bank/InAppShop.h"
#include "store/bank/InAppShopUI.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"
#include "support/TourShopping.h"

namespace {

const OnScreen purse = OnScreen("price").In("main menu");

OnScreen PackOf(const std::string& id) {
  return {"the pack " + id, [id] { return InAppShopUI::instance->FindTile(id)->but; }};
}

int Gold(const Player& player) { return player.Ask(settings::MonetBCount); }

void OpenBank(Player player) {
  player.Tap(purse);
  player.WaitFor("Bank/Title");
}

void IsPaidOnceWhateverHappens(Tour& tour, Player ada) {
  ada.Tap(PackOf("gold_Pouch"));
  tour.Wait(0.5);
  ada.Picture("store");
  ada.Tap("Store/Cancel");
  const int before = Gold(ada);
  ada.Tap(PackOf("gold_Pouch"));
  EXPECT_EQ(Gold(ada), before);

  tour.SkipHours(0.1);  // as behind a real store's window
  ada.Tap("Store/Pay");
  tour.Wait(1);
  EXPECT_EQ(Gold(ada), before + 210);
  ada.Picture("paid");

  // This second pouch is paid for without a link. Tapping it again must not add gold, and once the
  // link is back its 210 come on top of the first: before + 420.
  ada.Tap(PackOf("gold_Pouch"));
  ada.CutLink();
  ada.Tap("Store/Pay");
  ada.WaitFor("Bank/ComesLater");
  ada.Picture("no link");
  ada.Tap(PackOf("gold_Pouch"));  // which is his already
  tour.Wait(1);
  EXPECT_EQ(Gold(ada), before + 210);
  ada.RestoreLink();
  ada.Tap(PackOf("gold_Case"));
  ada.WaitUntil("the second pack is there", [=] { return settings::MonetBCount() == before + 420; });
  EXPECT_TRUE(ada.Ask([] { return settings::seichasPokupaemInapi; })) << "he is asked to pay for another one";
  ada.Tap("Store/Cancel");
}

/// Reports that come twice, and receipts that no store has written.
void GetsNothingForFalseReports(Tour& tour, Player ada) {
  // Nothing here removes the handler, so it shares ownership of the purchase it writes to; a
  // reference to a local would dangle after the return.
  const auto paid = std::make_shared<StorePurchase>();
  ada.Read([&] {
    DeviceStore::purchaseSucceeded.Add(InAppShop::instance, [paid](const StorePurchase& each) { *paid = each; });
    DeviceStore::FailNext(5);  // before the store takes the pack back
  });
  const int before = Gold(ada);
  ada.Tap(PackOf("gold_Case"));
  ada.Tap("Store/Pay");
  tour.Wait(2);
  EXPECT_EQ(Gold(ada), before + 600);

  ada.Read([&] {
    // A copy, because the handler writes to *paid while this report is being delivered. The
    // forgery differs twice: its token is "another", and in its receipt the old token gets an f in
    // front, as abc would become fabc. The receipt must contain the token, or insert throws.
    const StorePurchase again = *paid;
    StorePurchase forged = again;
    forged.token = "another";
    forged.receipt.insert(forged.receipt.find(again.token), "f");
    DeviceStore::purchaseSucceeded(again);
    DeviceStore::purchaseSucceeded(forged);
  });
  tour.Wait(2);
  EXPECT_EQ(Gold(ada), before + 600);
  ada.Picture("refused");
  ada.Tap("Lobby/Ok");
  EXPECT_TRUE(ada.CanTap(PackOf("gold_Case")));
}

/// So many frames after he has paid.
void IsKilled(Tour& tour, Player ada, int frames) {
  const int before = Gold(ada);
  ada.Tap(PackOf("gold_Handful"));
  ada.Tap("Store/Pay");
  // With 0 the game dies right after the tap, with 4 four frames later. Gold is compared before
  // the bank is opened, so the pack has to arrive without a visit there.
  tour.Wait(frames * tour.frameSeconds);
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  tour.Wait(3);
  EXPECT_EQ(Gold(ada), before + 60) << "killed after " << frames << " frames";
  OpenBank(ada);
}

void GoesOnWhileTheBackendIsSilent(Tour& tour, Player ada) {
  const int before = Gold(ada);
  // A carrier that does nothing leaves requests without an answer, not even a failure, so the
  // message has to come without any reply.
  ada.Read([] { Http::SetCarrier([](Transfer&) {}); });
  ada.Tap(PackOf("gold_Handful"));
  ada.Tap("Store/Pay");
  ada.WaitFor("Bank/ComesLater", 6);
  tour.Wait(1);
  ada.Picture("no answer");
  EXPECT_TRUE(ada.CanTap(PackOf("gold_Case")));
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  tour.Wait(3);
  EXPECT_EQ(Gold(ada), before + 60);
  OpenBank(ada);
}

void AsksForThePricesAgain(Tour& tour, Player ada) {
  ada.Kill();
  ada.Restart();
  ada.Read([] { DeviceStore::FailNext(1); });
  ada.GoToLobby();
  tour.Wait(3);
  // The list has to be empty here, or the wait below would pass without a second request.
  EXPECT_TRUE(ada.Ask([] { return InAppShop::instance->Products().empty(); }));
  OpenBank(ada);
  ada.WaitUntil("the packs have prices", [] { return !InAppShop::instance->Products().empty(); });
  EXPECT_TRUE(ada.CanTap(PackOf("gold_Case")));
}

void ExchangesGold(Tour& tour, Player ada) {
  // Both sums are read in one go. 20 gold bring 1200 cash, 60 for each piece.
  const auto money = [] { return std::pair(settings::CashCount(), settings::MonetBCount()); };
  const auto [cash, gold] = ada.Ask(money);
  ada.Tap("exchange");
  tour.Wait(0.3);
  ada.Picture("exchange");
  ada.Tap("Lobby/Ok");
  EXPECT_EQ(ada.Ask(money), std::pair(cash + 1200, gold - 20));
}

void GetsHisGunBack(Tour& tour, Player ada) {
  const auto hasGun = [] { return ProductConfig::IsPurchaseProduct("Weapon_Rifle02"); };
  ada.Tap("Options/Restore");
  ada.WaitFor("Common/not_restored_purchases2");
  ada.Picture("not restored");
  ada.Tap("Lobby/Ok");
  EXPECT_FALSE(ada.Ask(hasGun));
  ada.Read([] {
    GameServices::SetSignIn(true, true);
    // The second name in the saved list must not keep the first from being restored.
    SavedGames::Put("ZAV_PRODUCTS", {{.bytes = "Weapon_Rifle02,OfAnotherVersion"}});
  });
  ada.Tap("Options/Restore");
  ada.WaitFor("Common/restored_purchases");
  EXPECT_TRUE(ada.Ask(hasGun));
  tour.Wait(0.3);
  ada.Picture("restored");
  ada.Tap("Lobby/Ok");
}

}  // namespace

TOUR(Bank) {
  Player ada = tour.Veteran({.language = "ru"});
  OpenBank(ada);
  tour.Wait(2);
  ada.Picture("bank");
  IsPaidOnceWhateverHappens(tour, ada);
  GetsNothingForFalseReports(tour, ada);
  for (const int frames : {0, 1, 2, 4}) IsKilled(tour, ada, frames);
  GoesOnWhileTheBackendIsSilent(tour, ada);
  AsksForThePricesAgain(tour, ada);
  ExchangesGold(tour, ada);
  GetsHisGunBack(tour, ada);
  ada.Tap(closeBank);
}

/// One offer a visit, which is in nobody's way.
TOUR(Offers) {
  Player ada = tour.Veteran();
  tour.Pass(35);  // a newcomer may be asked how he likes the game instead
  ada.Restart();
  ada.GoToLobby();
  tour.Pass(35);
  ada.WaitFor("Bank/ToBank");
  ada.Picture("offer");
  ada.Tap("close offer");
  // Longer than the 35 that brought the first offer, so a second one would have had its time.
  tour.Pass(60);
  EXPECT_FALSE(ada.Sees("Bank/ToBank"));
  ada.Tap("Market/Title");
}

/// Money counts threefold on every second day, and for whoever began to pay on it.
TOUR(ThreefoldDay) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  OpenBank(ada);
  ada.WaitFor("Bank/Threefold");
  ada.Picture("threefold");
  const int before = Gold(ada);
  ada.Tap(PackOf("gold_Handful"));
  // The pack was chosen on the threefold day and is paid for after it. The promise holds with 3 x
  // 20 = 60, while the next pack brings the plain 20 and makes 80.
  tour.SkipHours(16);  // it is past midnight
  tour.Wait(2);
  ada.Tap("Store/Pay");
  ada.WaitUntil("he has what he was promised", [=] { return settings::MonetBCount() == before + 60; });
  EXPECT_FALSE(ada.Sees("Bank/Threefold"));
  ada.Picture("ordinary");
  ada.Tap(PackOf("gold_Handful"));
  ada.Tap("Store/Pay");
  ada.WaitUntil("the pack is there", [=] { return settings::MonetBCount() == before + 80; });
}

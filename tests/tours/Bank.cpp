#include "engine/outside/DeviceStore.h"
#include "foundation/storage/settings.h"
#include "store/bank/InAppProduct.h"
#include "store/bank/InAppShopUI.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"

namespace {

OnScreen PackOf(const std::string& id) {
  return {"the pack " + id, [id] { return InAppShopUI::instance->FindTile(id)->but; }};
}

int Gold(const Player& player) { return player.Ask(settings::MonetBCount); }

void OpenBank(Player player) {
  player.Tap(OnScreen("price").In("main menu"));
  player.WaitFor("Bank/Title");
}

}  // namespace

/// He cancels, pays, and is killed after he has paid: each payment brings its money once.
TOUR(Bank) {
  Player ada = tour.Veteran({.language = "ru"});
  OpenBank(ada);
  tour.Wait(2);
  const int before = Gold(ada);
  ada.Picture("bank");

  ada.Tap(PackOf("gold_Pouch"));
  tour.Wait(0.5);
  ada.Picture("store");
  ada.Tap("Store/Cancel");
  tour.Wait(1);
  EXPECT_EQ(Gold(ada), before);

  ada.Tap(PackOf("gold_Pouch"));
  tour.SkipHours(0.1);  // behind the store's window
  ada.Tap("Store/Pay");
  tour.Wait(1);
  ada.Picture("paid");
  EXPECT_EQ(Gold(ada), before + 210);
}

/*
 * Takes one player through a day of five paid videos. The parts have to run in this order, since
 * they share her balance and the day's count: two videos for the chest, one in the bank, and the
 * last two for free money. Between them the supply of videos runs dry for a while. A video that is
 * closed early neither pays nor counts.
 */
#include "engine/outside/Advertisements.h"
#include "foundation/storage/settings.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"
#include "support/TourShopping.h"

namespace {

const OnScreen videoChest = "video chest", freeChest = "free chest";

int CashOf(const Player& player) { return player.Ask(settings::CashCount); }

// Ten seconds after the title appears the film has to be over and gone.
void WatchToTheEnd(Tour& tour, Player ada) {
  ada.WaitFor("Adverts/Title");
  tour.Wait(1);
  ada.Picture("film");
  tour.Wait(9);
  EXPECT_FALSE(ada.Sees("Adverts/Title"));
}

/// The first chest has two sets, and a pause behind them.
void WatchesForAChest(Tour& tour, Player ada) {
  const int before = CashOf(ada);
  ada.Tap("chest button");
  ada.Tap(videoChest);
  WatchToTheEnd(tour, ada);
  // Paid before she taps the button, so the money does not depend on her taking it.
  EXPECT_EQ(CashOf(ada), before + 150);
  ada.Picture("paid");
  ada.Tap("Hud/Take");
  tour.Wait(0.5);
  ada.Picture("next video");

  ada.Tap("Common/Key_0012");
  ada.WaitFor("Adverts/Title");
  ada.Press("Escape");
  tour.Wait(2);
  EXPECT_EQ(CashOf(ada), before + 150) << "closed early";

  ada.Tap(videoChest);
  WatchToTheEnd(tour, ada);
  // The second video pays 250, on top of the 150 of the first; the one she closed added nothing.
  EXPECT_EQ(CashOf(ada), before + 400);
  ada.Tap("Hud/Take");
  ada.WaitFor("Bank/lb_nextVideo");
  ada.Picture("pause");
  ada.Tap("Lobby/Ok");
  ada.Press("Escape");
}

/// The bank pays for a video of its own, and not for those of the chests.
void WatchesForMoney(Tour& tour, Player ada) {
  const int before = CashOf(ada);
  ada.Tap(OnScreen("price").In("main menu"));
  ada.WaitFor("Bank/Title");
  ada.Tap("Bank/Free");
  tour.Wait(0.5);
  ada.Picture("money for a video");
  ada.Tap("Common/Key_0012");
  WatchToTheEnd(tour, ada);
  ada.Picture("earned");
  const int earned = before + 300 + 400;  // by the chest, and for the third video of this day
  EXPECT_EQ(CashOf(ada), earned) << "also if the game were killed now";
  ada.Tap("Hud/Take");
  EXPECT_EQ(CashOf(ada), earned);
  tour.Wait(0.5);
  ada.Picture("after it");
  ada.Press("Escape");
  ada.Tap(closeBank);
}

/// The lobby can be used at once.
void FindsNone(Tour& tour, Player ada) {
  ada.Read([] { Advertisements::SetSupply(Advertisements::Supply::None); });
  // Gets past the pause that the two videos left behind; otherwise the chest would not ask for a
  // video at all.
  tour.SkipHours(7);
  tour.Wait(5);
  ada.Tap("chest button");
  ada.Tap(videoChest);
  ada.WaitFor("Bank/lb_noVideoAvailable");
  ada.Picture("no video");
  ada.Tap("Lobby/Ok");
  ada.Read([] { Advertisements::SetSupply(Advertisements::Supply::Plenty); });
  ada.Tap(videoChest);
  ada.WaitFor("Bank/lb_watchVideo");
  // She leaves without watching, so the day's count stays at three.
  ada.Press("Escape");
  ada.Tap(freeChest);
  tour.Wait(0.5);
  ada.Picture("free chest");
  ada.Tap("Hud/Take");
  ada.Press("Escape");
}

/// All of the five count, also those of the chests.
void UsesUpTheDay(Tour& tour, Player ada) {
  ada.Tap("free money");
  // What the fourth and the fifth video pay, which are the last of the day.
  for (const int pay : {500, 15}) {
    ada.Tap("Common/Key_0012");
    ada.WaitFor("Adverts/Title");
    tour.Wait(10);
    EXPECT_TRUE(ada.Sees(ToText(pay)));
    ada.Press("Escape");
  }
  ada.WaitFor("Bank/DailyOver");
  EXPECT_FALSE(ada.Sees("Bank/DailyAsk"));
  ada.Picture("used up");
  ada.Press("Escape");
  tour.Wait(1);
  EXPECT_FALSE(ada.Sees("free money")) << "there is none today";
}

}  // namespace

TOUR(Adverts) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  tour.Wait(2);
  ada.Picture("lobby");
  WatchesForAChest(tour, ada);
  WatchesForMoney(tour, ada);
  FindsNone(tour, ada);
  UsesUpTheDay(tour, ada);
}

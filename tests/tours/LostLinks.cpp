#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "foundation/storage/settings.h"
#include "match/rounds/RoomTimer.h"
#include "modes/royale/BrawlfieldsController.h"
#include "support/Tour.h"
#include "support/TourFighting.h"

namespace {

int Cash() { return settings::CashCount(); }

}  // namespace

/// Whoever is away for so long that he cannot come back is paid for what he had done, and learns why.
TOUR(LostLinks) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "lost"}), bob = tour.Veteran({.room = "lost", .language = "ru"});
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
  Face(tour, ada, bob);
  ASSERT_TRUE(ShootAt(ada, bob));
  tour.Wait(60);
  std::vector<int> cash;
  for (Player player : {ada, bob}) {
    cash.push_back(player.Ask(Cash));
    player.CutLink();
  }
  ada.Tap("Hud/ToLobby");  // she does not wait
  for (int i = 0; Player player : {ada, bob}) {
    player.WaitUntil("he is in the lobby", [] { return Scenes::Active() == "Lobby"; }, 60);
    tour.Wait(1);
    player.Picture("the lobby of " + player.Name());
    EXPECT_GT(player.Ask(Cash), cash[i++]);
  }
}

TOUR(LostInTheRoyale) {
  tour.SetDelay(0.1);
  std::vector<Player> all;
  for (int i = 0; i < 3; ++i) {
    Player player = all.emplace_back(tour.Veteran());
    player.GoToLobby();
    player.ChooseMode(TypeGame::Brawlfields);
  }
  Player bob = all[1];
  bob.WaitFor("Royale/Jump", 120);
  tour.Wait(3);
  bob.CutLink();
  bob.WaitFor("Royale/Place", 60);
  tour.Wait(40);  // he reads them at leisure
  bob.Picture("his results");
  bob.RestoreLink();
  bob.Tap("Hud/PlayOn");
  bob.WaitUntil(
      "he looks for another match",
      [] { return Room::IsJoined() && BrawlfieldsController::instance && !BrawlfieldsController::StartOfMatch(); }, 60);
}

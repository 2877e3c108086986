/*
 * Stages fights between simulated players and checks what each game says about kills, standings,
 * rewards and the next round. In the main tour the kills are arranged so that the final order is
 * known beforehand, and the same list of players is used for kills, places and purses. Cash and
 * experience are read before the round ends, after it and in the next round, so a reward that is
 * missing and one that is paid twice both show. The smaller tours look at the free for all and at
 * the fresh start of a round.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "hud/messages/KillNotificationGrid.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "progression/levels/LevelManager.h"
#include "support/TourFighting.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// The newest line is the last of the list. Before the first kill it gives an empty text, not an
// error.
std::string NewestKill() {
  const auto& lines = KillNotificationController::instance->_topGrid->_listNotifications;
  return lines.empty() ? "" : Join(lines.back()->_killerNick->text, " > ", lines.back()->_killedNick->text);
}

/// Name, score and kills of each, the best first.
std::string Standings() {
  std::string text;
  for (const PlayerInfoPanelParams& row : GameController::instance->CurrentGameMode().GetPlayersList())
    text += Join(row.name, " ", row.state1, " ", row.state2, "; ");
  return text;
}

// Cash and experience read together, so that one comparison covers both.
struct Purse {
  int cash, experience;
  bool operator==(const Purse&) const = default;
  static Purse Mine() { return {settings::CashCount(), LevelManager::SumExpiriance()}; }
};

}  // namespace

TOUR(Deathmatch) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "fight"});
  // The rule is set while Ada is still alone in the room, before the others join her.
  PlayRule(ada, "Plain");
  Player bob = tour.Veteran({.room = "fight", .width = 2400, .height = 1080, .language = "ru"});
  Player cleo = tour.Veteran({.room = "fight", .width = 1024, .height = 768});
  // The order matters: it is also the order of their places at the end, and the loops below use
  // the index for both.
  const std::vector<Player> all{ada, bob, cleo};

  // Ada gets three kills, Bob one and Cleo none, which makes them first, second and third. Ada
  // does not die in between, so her three count as a spree in one life.
  for (const auto& [killer, victim] : {std::pair(bob, cleo), {ada, bob}, {ada, cleo}, {ada, bob}}) {
    Face(tour, killer, victim);
    ASSERT_TRUE(ShootAt(killer, victim));
    tour.Wait(0.5);
    for (const Player& player : all) EXPECT_EQ(player.Ask(NewestKill), killer.Name() + " > " + victim.Name());
  }
  ada.WaitFor("Killstreaks/Spree");
  tour.Wait(1);  // her points go out twice a second
  ada.Picture("three in one life");
  tour.Wait(4);  // kills in a row are paid after a while

  // Read only after the pay for kills in a row has come in, so that what is added later belongs to
  // the round's end.
  std::vector<Purse> before;
  for (const Player& player : all) before.push_back(player.Ask(Purse::Mine));
  const std::string standings = ada.Ask(Standings);
  // Cleo has neither score nor kills, so her row reads "Cleo 0 0; " and has to be the last.
  EXPECT_TRUE(standings.starts_with("Ada ") && standings.ends_with("Cleo 0 0; ")) << standings;
  for (const Player& player : all) EXPECT_EQ(player.Ask(Standings), standings);

  SitOutRound(tour, ada);
  std::vector<Purse> paid;
  for (int i = 0; Player player : all) {
    player.WaitFor("Hud/PlayOn");
    player.Picture("results of " + player.Name());
    // Places count from 1 and the index from 0, so Ada at index 0 must be first.
    EXPECT_EQ(player.Ask([] { return GameController::instance->CurrentGameMode().matchResultParams->place; }), i + 1);
    paid.push_back(player.Ask(Purse::Mine));
    EXPECT_GT(paid[i].cash, before[i].cash);
    EXPECT_GT(paid[i].experience, before[i].experience);
    ++i;
  }

  for (Player player : all) player.Tap("Hud/PlayOn");
  for (Player player : all) player.WaitForSpawn();
  tour.Wait(3);
  for (int i = 0; const Player& player : all) {
    // More than 200 left on the clock shows that a new round runs and not the rest of the old one.
    EXPECT_GT(player.Ask([] { return RoomTimer::instance->GetTime(); }), 200);
    // Asked in each game, so that Ada's old score is gone for the others as well as for herself.
    EXPECT_EQ(player.Ask([] { return CharacterOf("Ada").RoundScore() + CharacterOf("Ada").Points(); }), 0);
    EXPECT_TRUE(player.Ask(Purse::Mine) == paid[i++]) << "nobody is paid twice";
  }
  bob.Picture("the second round");

  ada.Tap("pause");
  ada.Tap("Hud/Leave");
  ada.GoToLobby();
  // Leaving in the middle of the second round must neither pay nor cost her anything.
  EXPECT_TRUE(ada.Ask(Purse::Mine) == paid[0]);
  EXPECT_EQ(bob.Ask(Room::PlayerCount), 2);
}

TOUR(FreeForAll) {
  Player ada = tour.Veteran({.room = "free", .mode = TypeGame::normal});
  Player bob = tour.Veteran({.room = "free"});
  Face(tour, ada, bob);
  ASSERT_TRUE(ShootAt(ada, bob));
  bob.WaitForSpawn();
  // Asked in Bob's game, so the kill has to arrive there and not just count for Ada.
  EXPECT_EQ(bob.Ask([] { return CharacterOf("Ada").Points(); }), 1);
  EXPECT_TRUE(bob.Ask([] { return CharacterOf("Ada").imLeader(); }));
}

TOUR(WhoHasWaitedBeginsARoundAsFreshAsWhoComes) {
  tour.SetDelay(0.1);
  for (const TourStart& start : {TourStart{.scene = "pvp1_island", .room = "on foot", .mode = TypeGame::TDM},
                                 {.scene = "tank1_ridge", .room = "in a tank", .mode = TypeGame::tanks}}) {
    // Rounds or a vehicle that she does not have are written as 0, so the same text serves on foot
    // and in a tank.
    const auto condition = [] {
      const PlayerBehavior& me = *PlayerBehavior::MyPlayer();
      return Join("health ", me.health(), ", rounds ", me.Weapon() ? me.Weapon()->chargerAmmoNew() : 0, ", vehicle ",
                  me.CurrentCar() ? me.CurrentCar()->health() : 0);
    };
    Player ada = tour.Veteran(start);
    tour.Wait(7);
    // Taken while she waits alone and unharmed. The shots and the damage after it would carry over
    // into the round if its start did not refill everything.
    const std::string fresh = ada.Ask(condition);
    ada.Hold("Left Mouse", 1);
    ada.Read([] {  // she has crashed
      PlayerBehavior& me = *PlayerBehavior::MyPlayer();
      me.SetHealth(30);
      if (me.CurrentCar()) me.CurrentCar()->SetHealth(300);
    });
    // The round begins once a second player has come, so Ada's damage has to be done before this.
    Player bob = tour.Veteran(start);
    ada.WaitUntil("the round begins", RoomTimer::IsRoundRunning);
    tour.Wait(0.5);
    EXPECT_EQ(ada.Ask(condition), fresh);
    ada.Quit();
    bob.Quit();
  }
}

/*
 * Plays the deeds that need a mode of their own: team battle, tanks, race, zombies and royale,
 * each with a table and a tour. A tour brings two players into the mode, waits until they can act
 * and hands them to its table as Ada and Bob. Where a row sits out the round, the opponent has
 * been beaten before it, in the same row or the one above, so the rows cannot change places.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "support/TourTanks.h"
#include "tours/deeds/Deeds.h"
#include "vehicles/EntityBehavior.h"

// What can be done in one mode only.
namespace {

// Ada always enters before Bob. That matters where a mode gives out parts by arrival, as the
// zombies do.
DeedsDay Together(Tour& tour, const TourStart& start) {
  tour.SetDelay(0.1);
  const Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  return {tour, ada, bob};
}

void Beat(DeedsDay& day, Vector3 ground) {
  Face(day.tour, day.ada, day.bob, ground);
  // He is not weakened first, unlike in the duels. A miss is recorded and the row goes on, so its
  // counts are still compared.
  EXPECT_TRUE(ShootAt(day.ada, day.bob, 25));
}

const DeedTable inTeams{
    {{"wins a team battle", "killOnlinePlayers rifle_kills team_wins rounds Quests/Defeat Quests/Play",
      [](DeedsDay& day) {
        Beat(day, {7, 0.1f, 0});
        SitOutRound(day.tour, day.ada);
      }}}};

const DeedTable inTanks{
    {{"destroys a tank", "killOnlinePlayers gunner_kills tank_wrecks setWeponeffect_Freeze Quests/Defeat",
      [](DeedsDay& day) {
        Put(day.ada, {0, 0.2f, -9});
        Put(day.bob, {0, 0.2f, 14}, 160);
        // Done in Bob's game, where MyPlayer() is Bob and the car his tank. With one point of
        // health left, a single hit is enough across the 23 metres from z -9 to 14.
        day.bob.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->SetHealth(1); });
        day.tour.Wait(2);
        EXPECT_TRUE(DestroyTank(day.tour, day.ada, day.bob));
      }},
     {"wins a tank battle", "tank_wins rounds Quests/Play", [](DeedsDay& day) { SitOutRound(day.tour, day.ada); }}}};

const DeedTable inARace{{{"wins a race", "race_wins rounds Quests/Play", [](DeedsDay& day) {
                            for (int lap = 0; lap < 3; ++lap) RushThroughLap(day.tour, {day.ada});
                            // The button shows that the race is over for her; before that, the win
                            // and the round may not have been counted.
                            day.ada.WaitFor("Hud/PlayOn");
                          }}}};

/// The first to come is the zombie: that is Bob.
const DeedTable againstZombies{
    {{"defeats a zombie", "killOnlinePlayers killMobsZombies rifle_kills Quests/Defeat",
      [](DeedsDay& day) { Beat(day, {0, 0.1f, 0}); }},
     {"holds out", "zombie_wins rounds Quests/Play", [](DeedsDay& day) { SitOutRound(day.tour, day.ada); }}}};

const DeedTable inTheRoyale{
    {{"is the last one standing",
      "killOnlinePlayers melee_kills royale_wins rounds Quests/Defeat Quests/Melee Quests/Play", [](DeedsDay& day) {
        // Fought wherever she came down, since the landing place is not known beforehand. Once Bob
        // has fallen she is the last of the two, so the kill and the win belong to one row.
        Beat(day, day.ada.Place() + Vector3::Up * 0.2f);
        day.ada.WaitFor("Hud/ToLobby", 60);
      }}}};

}  // namespace

TOUR(DeedsInTeams) {
  DeedsDay day = Together(tour, {.room = "deeds", .mode = TypeGame::TDM});
  PlayRule(day.ada, "Plain");
  inTeams.Try(day);
}

TOUR(DeedsInTanks) {
  const DeedsDay day = Together(tour, {.scene = "tank1_ridge", .room = "deeds", .mode = TypeGame::tanks});
  for (Player player : {day.ada, day.bob}) player.WaitUntil("he sits in his tank", IsInTank);
  tour.Wait(2);
  inTanks.Try(day);
}

TOUR(DeedsInARace) {
  const DeedsDay day = Together(tour, {.scene = "race1_valley", .room = "deeds", .mode = TypeGame::race});
  // Asked in the game of Bob, who came in last. The controller is tested first because it may not
  // exist while the scene is still loading.
  Player(day.bob).WaitUntil(
      "the race begins", [] { return RaceController::instance && RaceController::instance->enableMove; }, 60);
  inARace.Try(day);
}

TOUR(DeedsAgainstZombies) {
  const DeedsDay day = Together(tour, {.scene = "pvp11_Zombie", .room = "deeds", .mode = TypeGame::Zombie});
  // The parts are swapped: Ada came first and is the zombie, so the second to come is handed over
  // as the Ada of the table, and the first as its Bob.
  Player human = day.bob;
  human.WaitUntil("the round begins", RoomTimer::IsRoundRunning, 60);
  tour.Wait(5);
  againstZombies.Try({tour, human, day.ada});
}

TOUR(DeedsInTheRoyale) {
  std::vector<Player> players{tour.Veteran(), tour.Veteran()};
  // These steps stay in separate loops, so that both players have chosen the mode before either
  // waits for the jump. In a single loop the first would wait for a match that the second has not
  // yet asked to join.
  for (Player player : players) player.GoToLobby();
  for (Player player : players) player.ChooseMode(TypeGame::Brawlfields);
  for (Player player : players) {
    player.WaitFor("Royale/Jump", 120);
    player.Tap("Royale/Jump");
  }
  for (Player player : players) player.Land();
  inTheRoyale.Try({tour, players[0], players[1]});
}

/*
 * Plays a whole match of catching creatures with three players and a latecomer, and compares how
 * their games see it after each change. Standing() puts the free creatures, the carriers and both
 * teams' deliveries into one line of text, and ExpectOneStanding demands the same line from all
 * who are passed to it. Catch and Deliver move a player straight to the creature and to his own
 * dock, so a player has to catch before he can deliver. The later checks count on the one delivery
 * that was made before the master left.
 */
#include "combatants/player/PlayerBehavior.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/critterra/CritterraBehaviour.h"
#include "modes/critterra/CritterraController.h"
#include "modes/critterra/DocStantion.h"
#include "support/TourFighting.h"

namespace hunt {

CritterraController& Hunt() { return *CritterraController::instance; }
bool IsRoundRunning() { return RoomTimer::instance->TimerIsStarted(); }
bool IsCreatureFree() { return !Hunt().actualCritterras.empty(); }
bool IsCarrying() { return Hunt().hasCritterra; }
TDMResult Result() { return GameController::instance->CurrentGameMode().matchResultParams->matchResult; }
int Cash() { return settings::CashCount(); }

/// Such as "Vixie free, Zappik with Bob, 1 : 2", as this player's game has it.
std::string Standing() {
  std::string text;
  // A creature that is neither free nor carried adds nothing to the text and shows only in the
  // counts, red before blue. As the text follows the order of carriers, the games have to agree on
  // that order too.
  for (const auto& [creature, player, way] : Hunt().carriers) {
    const auto isFree = [&](const auto& c) { return c->nameCritterra == creature; };
    if (std::ranges::any_of(Hunt().actualCritterras, isFree)) text += Join(creature, " free, ");
    if (player != CritterraRound::nobody)
      text += Join(creature, " with ", GameController::instance->FindPlayer(player)->nick(), ", ");
  }
  return text + Join(Hunt()._redTeamCapturedCritterra.size(), " : ", Hunt()._blueTeamCapturedCritterra.size());
}

// Waits a second so that the last change can reach the others, then takes the first player's
// answer as the measure. The list must not be empty.
void ExpectOneStanding(Tour& tour, std::initializer_list<Player> players) {
  tour.Wait(1);
  const std::string standing = players.begin()->Ask(Standing);
  for (const Player& player : players) EXPECT_EQ(player.Ask(Standing), standing) << player.Name();
}

// The place is worked out inside the player's game at the moment of the move, so it can follow a
// creature or depend on his team.
void Put(const Player& player, const std::function<Vector3()>& place) {
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place()); });
}

// Creatures run on, so he is put next to one anew on each try, up to 20 times with 0.4 between,
// about 8 seconds in all. The wait before it matters because front() needs a creature in the list.
void Catch(Tour& tour, Player player) {
  player.WaitUntil("a creature runs free", IsCreatureFree, 60);
  for (int i = 0; i < 20 && !player.Ask(IsCarrying); ++i) {
    Put(player, [] { return Hunt().actualCritterras.front()->object.Position() + Vector3::Up * 0.1f; });
    tour.Wait(0.4);
  }
  ASSERT_TRUE(player.Ask(IsCarrying)) << player.Name();
}

// The spot is given relative to the dock, 1.5 along its negative z, so it stays right however the
// dock is turned.
void Deliver(Player player) {
  Put(player, [] {
    const bool isRed = PlayerBehavior::MyPlayer()->localTeam() == Team::One;
    return (isRed ? Hunt()._redDocStantion : Hunt()._blueDocStantion)->object.PointToWorld({0, 0.3f, -1.5f});
  });
  player.WaitUntil("it is delivered", [] { return !IsCarrying(); }, 5);
}

TOUR(Creatures) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "critter1_glade", .room = "creatures", .mode = TypeGame::Critterra};
  TourStart russian = start;
  russian.language = "ru";
  Player ada = tour.Veteran(start), bob = tour.Veteran(russian), cleo = tour.Veteran(start);
  for (Player player : {ada, bob, cleo}) player.WaitUntil("the round begins", IsRoundRunning);
  ada.WaitUntil("a creature runs free", IsCreatureFree);
  ada.Picture("the beginning");

  // She runs after it until she has it.
  Put(ada, [] { return Vector3{0, 0.2f, 10}; });
  const double begin = tour.Time();
  // The first catch is made on foot to show that it can be done at all. Her target is asked again
  // for each walk, as the creature has moved on by then.
  while (!ada.Ask(IsCarrying) && tour.Time() < begin + 60)
    ada.WalkTo(ada.Ask([] { return Hunt().actualCritterras.front()->object.Position(); }), 1.5f);
  ASSERT_TRUE(ada.Ask(IsCarrying)) << "nobody could ever catch one";
  ExpectOneStanding(tour, {ada, bob, cleo});
  ada.Picture("carrying");

  // Whoever shoots the carrier has a chance at the creature.
  const Player foe = ada.Ask(TDMManager::MyTeam) == bob.Ask(TDMManager::MyTeam) ? cleo : bob;
  // Three players in two teams leave somebody against Ada: if Bob is on her side, it is Cleo.
  Face(tour, foe, ada, {0, 0.2f, 12});
  Player(foe).Picture("a carrier in sight");
  ASSERT_TRUE(ShootAt(foe, ada, 20));
  ExpectOneStanding(tour, {ada, bob, cleo});
  // The others agreeing is not enough, as they could agree that she still has it.
  EXPECT_FALSE(ada.Ask(IsCarrying));
  Catch(tour, foe);
  Deliver(foe);
  ExpectOneStanding(tour, {ada, bob, cleo});

  // The master leaves with a creature, and somebody comes late.
  ada.WaitForSpawn();
  Catch(tour, ada);
  // She leaves while carrying, so the creature has to come free again, also for Dan, who has not
  // seen any of it.
  ada.Quit();
  Player dan = tour.Veteran(start);
  dan.WaitForSpawn();
  ExpectOneStanding(tour, {bob, cleo, dan});
  EXPECT_TRUE(dan.Ask(IsCreatureFree));
  dan.Picture("a latecomer");

  // The foe has one delivery already and makes all the others, so his team will win. Dan may be on
  // either side, which is why the results are worked out by team.
  const Team winner = foe.Ask(TDMManager::MyTeam);
  std::map<std::string, TDMResult> expected;
  for (const Player& player : {bob, cleo, dan})
    expected[player.Name()] = player.Ask(TDMManager::MyTeam) == winner ? TDMResult::Winner : TDMResult::Loser;
  // Starts at 1 because of the delivery made before. With a limit of 5, say, i would go from 1 to
  // 4, and 1 + 4 makes 5.
  for (int i = 1; i < CritterraController::maxCritterrasForWin; ++i) {
    Catch(tour, foe);
    ExpectOneStanding(tour, {bob, cleo, dan});
    if (i == 3) {
      Put(foe, [] { return Hunt()._blueDocStantion->object.PointToWorld({2, 0.2f, -9}); });
      Player(foe).TurnTo(foe.Ask([] { return Hunt()._blueDocStantion->object.PointToWorld({0, 2, 2}); }));
      Player(foe).Picture("before the dock");
    }
    Deliver(foe);
  }
  // Taken right after the last delivery, before the results are up, so that the reward shows as a
  // difference.
  const std::vector<int> before{bob.Ask(Cash), cleo.Ask(Cash), dan.Ask(Cash)};
  std::vector<int> after;
  for (Player player : {bob, cleo, dan}) {
    player.WaitFor("Hud/PlayOn");
    EXPECT_EQ(player.Ask(Result), expected[player.Name()]) << player.Name();
    player.Picture("results of " + player.Name());
    after.push_back(player.Ask(Cash));
  }
  // Vectors are compared element by element, and the first one that differs decides: {5, 8} is
  // more than {5, 7}.
  EXPECT_GT(after, before);

  for (Player player : {bob, cleo, dan}) player.Tap("Hud/PlayOn");
  for (Player player : {bob, cleo, dan}) player.WaitUntil("the next round begins", IsRoundRunning);
  tour.Wait(4);
  ExpectOneStanding(tour, {bob, cleo, dan});
  // The new round must have a free creature and no deliveries left over from the last one.
  EXPECT_TRUE(bob.Ask(Standing).ends_with(" free, 0 : 0")) << bob.Ask(Standing);
  EXPECT_EQ((std::vector{bob.Ask(Cash), cleo.Ask(Cash), dan.Ask(Cash)}), after) << "nobody is paid twice";
  bob.Picture("the second round");
}

}  // namespace hunt

/*
 * Plays the robbers' mode, in which a gate broken open moves the round on to the next stage. The
 * first tour takes three gates while players leave, join late or are cut off, then checks results,
 * pay and a fresh second round; the second tour lets the time run out. The small functions on top
 * read the game of the player who is asked. Break does the robbers' work and relies on gates
 * falling in the order of their index.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/robbers/CRGate.h"
#include "modes/robbers/CopsAndRobbersController.h"
#include "modes/robbers/CopsAndRobbersInterface.h"
#include "support/TourFighting.h"

namespace chase {

bool IsRoundRunning() { return RoomTimer::instance->TimerIsStarted(); }
bool IsRobber() { return TDMManager::MyTeam() == Team::One; }
int Cash() { return settings::CashCount(); }
int Stage() { return CopsAndRobbersController::instance->GetCurrentStage(); }
std::string Result() { return GameController::instance->CurrentGameMode().matchResultParams->ToString(); }

// Builds the expected result as text, to compare with Result: 1 goes with a winner, 2 with
// anything else.
std::string ResultOf(TDMResult result) {
  return MatchResultParams{TypeGame::CopsAndRobbers, result == TDMResult::Winner ? 1 : 2, result}.ToString();
}

/// Closed, and unharmed.
bool AreGatesWhole() {
  return std::ranges::all_of(CopsAndRobbersController::instance->gates, [](const Ref<CRGate>& gate) {
    return !gate->opend && gate->health() == gate->maxHealth();
  });
}

Vector3 PlaceOfGate(int index) { return CopsAndRobbersController::instance->gates[index]->object.Position(); }

/// From so many metres before it, for so long at most.
bool Break(Player robber, int index, double seconds = 90) {
  const Vector3 gate = robber.Ask([&] { return PlaceOfGate(index); });
  robber.WaitForSpawn();
  robber.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(gate + Vector3{1, -2.1f, -6}); });
  // Opening gate index moves the stage on, so the stage must equal index at the call; at another
  // stage this is true at once and nobody fires.
  const auto isOpen = [&] { return Stage() != index; };
  // A turn aims afresh, fires for 1 and takes 1 off. The last burst may be the one that opens the
  // gate, hence the question after the loop.
  for (; seconds > 0 && !robber.Ask(isOpen); seconds -= 1) {
    robber.TurnTo(gate + Vector3{1, -0.8f, 0});
    robber.HoldOn("fire", 1);
  }
  return robber.Ask(isOpen);
}

TOUR(Chase) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "cr_1", .room = "chase", .mode = TypeGame::CopsAndRobbers};
  TourStart russian = start;
  russian.language = "ru";
  Player ada = tour.Veteran(start);
  tour.Wait(3);
  ada.Picture("waiting");
  Player bob = tour.Veteran(russian);
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", IsRoundRunning);
  tour.Wait(4);
  EXPECT_TRUE(ada.Ask(IsRobber) && !bob.Ask(IsRobber));
  ada.Picture("a robber");
  bob.Picture("a cop");

  // The point lies ten behind his own back, so this turns him round.
  bob.TurnTo(bob.Ask([] { return PlayerBehavior::MyPlayer()->object.PointToWorld({0, 1, -10}); }));
  bob.Picture("with the gate behind him");

  const double begin = tour.Time();
  // A short try that brings her to the gate and shoots. Its result does not matter, as the next
  // call goes on with the same gate.
  Break(ada, 0, 2);
  EXPECT_LT(ada.Ask([] { return Camera::Main()->thinsOutWithin; }), 1.3f) << "before a gate she is no ghost";
  ada.Picture("before the gate");
  ASSERT_TRUE(Break(ada, 0));
  std::cout << "first gate: " << tour.Time() - begin << " s\n";
  tour.Wait(1);
  bob.Picture("the first gate is open");

  // Two come late, and the master leaves.
  Player cleo = tour.Veteran(start);
  cleo.WaitUntil("she is told what she is",
                 [] { return CopsAndRobbersInterface::instance->notification->text.starts_with("You are a robber"); });
  ada.Quit();
  Player dan = tour.Veteran(start);
  dan.WaitForSpawn();
  tour.Wait(2);
  for (const Player& player : {bob, cleo, dan}) EXPECT_EQ(player.Ask(Stage), 1);
  EXPECT_TRUE(cleo.Ask(IsRobber) && dan.Ask(IsRobber) && !bob.Ask(IsRobber));

  // A gate falls while one is cut off.
  while (cleo.Ask([] { return CopsAndRobbersController::instance->gates[1]->health(); }) > 70) Break(cleo, 1, 1);
  // The loop has worn the gate down to 70 or less in bursts of 1, so little is left to break once
  // dan is cut off.
  dan.CutLink();
  ASSERT_TRUE(Break(cleo, 1));
  cleo.Picture("before the last gate");
  dan.RestoreLink();
  dan.WaitUntil("he is back", [] { return Room::PlayerCount() == 3 && Stage() == 2; }, 60);

  std::vector<int> before;
  for (const Player& player : {bob, cleo, dan}) before.push_back(player.Ask(Cash));
  ASSERT_TRUE(Break(cleo, 2));
  for (Player player : {bob, cleo, dan}) player.WaitFor("Hud/PlayOn");
  for (int i = 0; Player player : {bob, cleo, dan}) {
    EXPECT_EQ(player.Ask(Result), ResultOf(player.Name() == "Bob" ? TDMResult::Loser : TDMResult::Winner));
    player.Picture("results of " + player.Name());
    EXPECT_GT(player.Ask(Cash), before[i]);
    // From here on the entry is the sum after pay, which the second round must leave as it is.
    before[i++] = player.Ask(Cash);
  }

  bob.Tap("Hud/PlayOn");
  tour.Wait(3);
  bob.Picture("waiting for the second round");
  for (Player player : {cleo, dan}) player.Tap("Hud/PlayOn");
  for (Player player : {bob, cleo, dan}) player.WaitUntil("the next round begins", IsRoundRunning);
  for (Player player : {bob, cleo, dan}) player.WaitForSpawn();
  tour.Wait(3);
  for (int i = 0; Player player : {bob, cleo, dan}) {
    player.Picture("the second round of " + player.Name());
    // For a robber the key becomes Game_Common/sm_CopsAndRobbers_robbJoinMatch.
    const char* side = player.Ask(IsRobber) ? "robb" : "cops";
    EXPECT_TRUE(player.Sees(Join("Game_Common/sm_CopsAndRobbers_", side, "JoinMatch"))) << "he is told his side";
    EXPECT_TRUE(player.Ask(AreGatesWhole));
    EXPECT_EQ(player.Ask(Cash), before[i++]) << "nobody is paid twice";
  }
}

/// The cops have won once the time is over.
TOUR(HoldOut) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "cr_2", .room = "mine", .mode = TypeGame::CopsAndRobbers};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", IsRoundRunning);
  tour.Wait(4);
  for (Player player : {ada, bob}) player.Picture("the round of " + player.Name());
  // With one gate opened here, whole gates at the end show that they were restored, not that
  // nobody had touched them.
  ASSERT_TRUE(Break(ada, 0));
  ada.Picture("the way up");
  SitOutRound(tour, bob);
  EXPECT_EQ(ada.Ask(Result), ResultOf(TDMResult::Loser));
  EXPECT_EQ(bob.Ask(Result), ResultOf(TDMResult::Winner));
  tour.Wait(5);
  for (const Player& player : {ada, bob}) EXPECT_TRUE(player.Ask(AreGatesWhole));
}

}  // namespace chase

/*
 * Plays a team match for three flags and compares what the different games say about it. Holders
 * turns the flags into one line of text, so that a single comparison covers all of them, and
 * GoToFlag places a player instead of letting him walk. The tour goes from taking flags to a
 * disputed one, a change of master with a late joiner, the result and its pay, and a second round
 * that must start afresh. The teams follow from the order of joining, and everything after rests
 * on them.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/flags/ZAVFlagController.h"
#include "support/TourFighting.h"

namespace {

/// Such as "A Blue, B None, C None", as this player's game has it.
std::string Holders() {
  std::string text;
  // Without a controller the text differs from any list of flags, so a comparison fails instead of
  // the game crashing.
  if (!ZAVFlagController::instance) return "no flags";
  for (const Ref<ZAVFlag>& flag : ZAVFlagController::instance->GetListFlag())
    text += Join(text.empty() ? "" : ", ", flag->_nameFlag, " ", flag->capturedFlag);
  return text;
}

void GoToFlag(Player player, int number) {
  player.WaitForSpawn();
  player.Read([&] {
    // Flags count from 0, and at() throws for a number beyond the list. The player stands 1.5
    // units to the side, not inside the flag.
    const Vector3 place = ZAVFlagController::instance->GetListFlag().at(number)->object.Position();
    PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{1.5f, 0.1f, 0});
  });
}

int PointsOfBlue() { return VictoryPointManager::Instance().GetVictoryPoint("One"); }

}  // namespace

TOUR(Flags) {
  tour.SetDelay(0.1);
  const TourStart start{.room = "flags", .mode = TypeGame::TDM};
  Player ada = tour.Veteran(start);
  PlayRule(ada, "IslandFlags");
  TourStart russian = start;
  // One player has another language, yet his game must give the same names for flags and sides.
  russian.language = "ru";
  Player bob = tour.Veteran(russian), cleo = tour.Veteran(start);
  cleo.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
  // These stop the tour if they fail, because the flags expected below make sense for just these
  // teams.
  ASSERT_EQ(ada.Ask(TDMManager::MyTeam), Team::One);
  ASSERT_EQ(bob.Ask(TDMManager::MyTeam), Team::Two);
  ASSERT_EQ(cleo.Ask(TDMManager::MyTeam), Team::One);

  // Who stands at a flag gets it; where both do, nobody.
  for (int flag = 0; const Player& player : {ada, bob, cleo}) GoToFlag(player, flag++);
  tour.Wait(3);
  bob.Picture("taking a flag");
  tour.Wait(4);
  for (const Player& player : {ada, bob, cleo}) EXPECT_EQ(player.Ask(Holders), "A Blue, B Red, C Blue");
  cleo.Picture("flags of both sides");
  // Ada leaves A and joins Bob at B. A must stay Blue with nobody there, and B must stay Red while
  // both sides stand at it.
  GoToFlag(ada, 1);
  tour.Wait(5);
  ada.Picture("a flag that both want");
  EXPECT_EQ(cleo.Ask(Holders), "A Blue, B Red, C Blue");

  // The master leaves, and somebody comes late. Then the flag changes hands.
  ada.Quit();
  Player dan = tour.Veteran(start);
  dan.WaitForSpawn();
  tour.Wait(2);
  // Dan was not there when the flags were taken, so his game has to learn their state on joining.
  EXPECT_EQ(dan.Ask(Holders), "A Blue, B Red, C Blue");
  ASSERT_EQ(dan.Ask(TDMManager::MyTeam), Team::One);
  GoToFlag(bob, 0);
  GoToFlag(dan, 1);
  tour.Wait(1);
  // Bob stops at A for one second and moves on, which is too short to take it. Dan is alone at B
  // meanwhile.
  GoToFlag(bob, 2);
  dan.WaitUntil("he has the flag", [] { return Holders() == "A Blue, B Blue, C Blue"; });

  std::vector<int> cash;
  // Kept in the order bob, cleo, dan. The loops below must use the same order, since they go by
  // index.
  for (const Player& player : {bob, cleo, dan}) cash.push_back(player.Ask(settings::CashCount));
  bob.WaitUntil("the others have won", [] { return !RoomTimer::IsRoundRunning(); }, 150);
  tour.Wait(1.2);
  const auto result = [] { return GameController::instance->CurrentGameMode().matchResultParams->ToString(); };
  for (const Player& player : {cleo, dan})
    EXPECT_EQ(player.Ask(result), (MatchResultParams{TypeGame::TDM, 1, TDMResult::Winner}.ToString()));
  EXPECT_EQ(bob.Ask(result), (MatchResultParams{TypeGame::TDM, 2, TDMResult::Loser}.ToString()));
  for (int i = 0; Player player : {bob, cleo, dan}) {
    player.WaitFor("Hud/PlayOn");
    // The loser is paid as well. The new amount is stored, for the check in the next round.
    EXPECT_GT(player.Ask(settings::CashCount), cash[i]);
    cash[i++] = player.Ask(settings::CashCount);
  }
  cleo.Picture("results");

  // The rule is set through the master, and since Ada left that need not be Bob.
  PlayRule(bob.Ask(Room::IsMaster) ? bob : cleo, "IslandFlags");
  for (Player player : {bob, cleo, dan}) player.Tap("Hud/PlayOn");
  bob.WaitUntil("the next round begins", RoomTimer::IsRoundRunning, 40);
  tour.Wait(8);
  for (int i = 0; const Player& player : {bob, cleo, dan}) {
    EXPECT_EQ(player.Ask(Holders), "A None, B None, C None");
    EXPECT_EQ(player.Ask(PointsOfBlue), 0);
    EXPECT_EQ(player.Ask(settings::CashCount), cash[i++]) << "nobody is paid twice";
  }
}

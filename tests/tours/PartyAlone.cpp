/*
 * Takes two simulated players as a party through one round of each listed mode and back to the
 * lobby. PlayAsParty gathers them once, then lets ada choose each mode, waits until both games
 * report the start by the condition HasBegun picks, and hands over to PlayRoundOf. The party is
 * never gathered again, so every later mode counts on it outlasting the round before. The tours at
 * the end differ only in the modes they pass.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"

namespace {

bool TakesPartInRound() { return RoomTimer::IsRoundRunning() && RoomTimer::instance->TimerIsStarted(); }
bool RacesBegin() { return RaceController::instance && RaceController::instance->enableMove; }

bool BoardsPlane() { return PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->inPlane; }

// Each kind of mode is ready by a different sign: cars must be free to move, the plane must carry
// the player since PlayRoundOf jumps at once, and elsewhere the round's timer must run.
Player::Condition HasBegun(TypeGame mode) {
  return mode == TypeGame::race ? &RacesBegin : mode == TypeGame::Brawlfields ? &BoardsPlane : &TakesPartInRound;
}

void PlayRoundOf(Tour& tour, TypeGame mode, Player& ada, Player& bob) {
  const std::vector both{ada, bob};
  if (mode == TypeGame::race) {
    for (int lap = 0; lap < ada.Ask([] { return RaceController::instance->circleCount; }); ++lap)
      RushThroughLap(tour, both);
  } else if (mode == TypeGame::Brawlfields) {
    for (Player player : both) player.Tap("Royale/Jump");
    for (Player player : both) player.Dive();
    for (Player player : both) player.WaitForSpawn();
    for (Player player : both) player.KeyUp("W");
    Face(tour, ada, bob, {-210, 0.3f, 100});
    EXPECT_TRUE(ShootAt(ada, bob, 60)) << "each fights for himself";
  } else {
    // With only two in the room, one team for both would leave the other side empty.
    if (ada.Ask(TDMManager::isTeamGameType)) EXPECT_NE(ada.Ask(TDMManager::MyTeam), bob.Ask(TDMManager::MyTeam));
    for (; mode == TypeGame::Zombie && ada.Ask(TakesPartInRound); tour.Pass(10))
      for (Player player : both) player.Hold("W", 0.5);  // a zombie who stands still is sent home
    SitOutRound(tour, ada);
  }
}

/// Two friends, and nobody else online: from the lobby into a round of each mode, and back.
void PlayAsParty(Tour& tour, const std::vector<TypeGame>& modes) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran({.language = "ru"});
  for (Player player : {ada, bob}) player.GoToLobby();
  GatherParty(ada, bob);
  for (const TypeGame mode : modes) {
    SCOPED_TRACE(ToText(mode));
    tour.Note(Join("--- ", mode));
    const double start = tour.Time();
    ada.ChooseMode(mode);
    for (Player player : {ada, bob}) player.WaitUntil("the round begins", HasBegun(mode), 90);
    // The clock starts before the choice, so finding the room and loading count too. A start after
    // 70 seconds fails here but the round is still played, as the wait above allows 90.
    EXPECT_LT(tour.Time(), start + 60);
    EXPECT_EQ(bob.Ask(Room::PlayerCount), 2);
    tour.Wait(3);
    bob.Picture(Join("beginning of ", mode));
    PlayRoundOf(tour, mode, ada, bob);
    for (Player player : {ada, bob}) player.WaitFor("Hud/ToLobby", 60);
    tour.Wait(2);
    bob.Picture(Join("results of ", mode));
    for (Player player : {ada, bob}) {
      player.Tap("Hud/ToLobby");
      player.GoToLobby();
    }
  }
}

}  // namespace

TOUR(PartyAloneOnFoot) {
  PlayAsParty(tour, {TypeGame::deathmath, TypeGame::TDM, TypeGame::Zombie, TypeGame::CopsAndRobbers});
}
TOUR(PartyAloneInTheWild) { PlayAsParty(tour, {TypeGame::Brawlfields, TypeGame::Critterra, TypeGame::SkyBlock}); }
TOUR(PartyAloneInMachines) {
  PlayAsParty(tour,
              {TypeGame::race, TypeGame::Boostball, TypeGame::tanks, TypeGame::MechdropV2, TypeGame::WalkingRobots});
}

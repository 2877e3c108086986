/*
 * Tries the last moments before a royale match starts. First a party of two joins just before the
 * search ends, and all four must fly together. Then one of two players quits shortly before the
 * start, and the one left must wait for others again. Both parts take their timing from moments
 * stored in the room.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "match/GameController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"

namespace {

constexpr const char* searchEnd = "StartRaceTime";
constexpr const char* start = "FinalCountDown";

/// Until so many seconds before the moment that the room names.
void WaitBefore(Player player, const char* moment, double seconds) {
  // The room may not have the moment yet, so that is asked first. Negative seconds wait until
  // after it: -5 ends 5 s past the moment.
  player.WaitUntil(
      Join("it is ", seconds, " s before ", moment),
      [=] { return Room::Has(moment) && Network::Time() > Room::Get<float>(moment) - seconds; }, 90);
}

bool RidesThePlane() { return PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->inPlane; }
// Gives 0 until the match has started, so "all four fly" cannot come true while they only wait in
// one room.
int PlayersInFlight() { return BrawlfieldsController::StartOfMatch() ? Room::PlayerCount() : 0; }

}  // namespace

/// Whoever comes before the plane flies is in it, with all his party. Whoever is left alone in it looks on.
TOUR(LateForTheRoyale) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran(), cleo = tour.Veteran(), dan = tour.Veteran();
  for (Player player : {ada, bob, cleo, dan}) player.GoToLobby();
  GatherParty(cleo, dan);
  for (Player player : {ada, bob}) player.ChooseMode(TypeGame::Brawlfields);
  WaitBefore(ada, searchEnd, 3);
  cleo.ChooseMode(TypeGame::Brawlfields);
  WaitBefore(ada, searchEnd, -5);
  ada.Picture("waits for the party");
  for (Player player : {ada, bob, cleo, dan})
    player.WaitUntil("all four fly", [] { return PlayersInFlight() == 4; }, 90);
  for (Player player : {ada, bob, cleo, dan}) player.Quit();

  for (Player player : {ada, bob}) {
    player.Restart();
    player.GoToLobby();
    player.ChooseMode(TypeGame::Brawlfields);
  }
  bob.WaitUntil("he rides the plane", RidesThePlane, 90);
  WaitBefore(ada, start, 2);
  ada.Quit();
  // Still in a room, but with no start set and no plane: the countdown has been taken back.
  bob.WaitUntil("he waits for others", [] { return Room::IsJoined() && !Room::Has(start) && !RidesThePlane(); }, 60);
  bob.WaitFor("Hud/GetReady", 60);
  tour.Wait(2);
  bob.Picture("looks on");
}

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlaneController.h"
#include "modes/royale/PlayersAliveControll.h"
#include "modes/zone/KillSphere.h"
#include "support/Tour.h"

namespace {

Player InTheWaitingRoom(Tour& tour, const char* language = "en") {
  Player player = tour.Veteran({.language = language});
  player.GoToLobby();
  player.WaitUntil("he is connected", Network::IsReady);
  player.Tap("Start/Play");
  const OnScreen join = OnScreen("join").In("Brawlfields");
  player.ScrollTo(join);
  player.Tap(join);
  player.WaitFor("Hud/GetReady", 60);
  return player;
}

}  // namespace

TOUR(Royale) {
  tour.SetDelay(0.1);
  Player ada = InTheWaitingRoom(tour);
  tour.Wait(1);
  ada.Picture("waiting");
  Player bob = InTheWaitingRoom(tour, "ru"), cleo = InTheWaitingRoom(tour);
  const std::vector<Player> all{ada, bob, cleo};
  for (Player player : all)
    player.WaitUntil("he rides the plane", [] { return PlayerBehavior::MyPlayer()->inPlane; }, 60);
  tour.Wait(8);
  ada.Picture("plane");
  for (Player player : all) player.WaitFor("Royale/Jump", 60);
  bob.Picture("jump");
  ada.Tap("Royale/Jump");
  tour.Wait(1.5);
  ada.Picture("falling");
  bob.Tap("Royale/Jump");
  for (Player player : all) player.WaitForSpawn();
  ada.Picture("landed");

  cleo.WaitUntil(
      "the zone moves",
      [] { return BrawlfieldsController::instance->killSphere->ReturnCurrentLogicStage() == LogicSphere::Start; }, 120);
  tour.Wait(1);
  cleo.Picture("zone");
  cleo.Press("M");
  tour.Wait(0.5);
  cleo.Picture("map");
  cleo.Press("Escape");
  for (Player player : all) player.WaitFor("Hud/ToLobby", 200);
  for (Player player : all) player.Picture("end of " + player.Name());
}

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "match/GameController.h"
#include "support/TourParties.h"

namespace {

bool AreTwoPlaying() { return Room::PlayerCount() == 2 && PlayerBehavior::MyPlayer(); }
bool IsInTheLobby() { return Scenes::Active() == "Lobby"; }

void LeaveMatch(Player player) {
  player.WaitForSpawn();
  player.Press("Escape");
  player.Tap("Hud/Leave");
  player.GoToLobby();
}

}  // namespace

/// Whatever she does, her friend goes with her, and neither waits for what cannot come.
TOUR(Leader) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}), bob = tour.Veteran({.language = "ru"});
  for (Player player : {ada, bob}) player.GoToLobby();

  // She plays while he has her invitation, and he comes into the match.
  BecomeFriends(ada, bob);
  InviteToParty(ada, bob);
  bob.WaitFor("join");
  ada.Press("Escape");
  ada.ChooseMode(TypeGame::deathmath);
  bob.Tap("join");
  bob.WaitUntil("he is with her", AreTwoPlaying, 60);
  LeaveMatch(ada);
  bob.WaitUntil("he has left, too", IsInTheLobby, 60);
  bob.GoToLobby();
  tour.Wait(1);
  bob.Picture("follows");
  bob.Tap("play");
  EXPECT_FALSE(bob.Sees("Lobby/ChooseMode"));

  // A search that she breaks off.
  ada.ChooseMode(TypeGame::Brawlfields);
  bob.WaitUntil("he has followed", AreTwoPlaying, 60);
  bob.WaitFor("Hud/GetReady", 60);
  tour.Wait(2);
  bob.Picture("waits with her");
  ada.Tap("Hud/ToLobby");
  ada.GoToLobby();
  bob.WaitUntil("he has left, too", IsInTheLobby, 30);
  bob.GoToLobby();

  // A random battle.
  ada.WaitUntil("she is connected", Network::IsReady);
  ada.Tap("Start/Play");
  ada.Tap("Lobby/FindGame");
  bob.WaitUntil("he is with her", AreTwoPlaying, 60);
}

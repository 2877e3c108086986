/*
 * Puts together the lobby from its screen and the missions.
 */
#include "content/Builder.h"
#include "content/lobby/LobbyScreen.h"
#include "content/missions/Story.h"

SCENE("Lobby") {
  AddLobby();
  AddMissions();
}

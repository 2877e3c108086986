#include "content/Builder.h"
#include "content/lobby/LobbyScreen.h"

SCENE("Lobby") { AddLobby(); }

/*
 * Puts two small buttons in the lobby's city row: one starts the adventure, the other connects
 * online and is preset to the normal game type.
 */
#include "content/lobby/LobbyScreen.h"
#include "engine/widgets/controls/Button.h"
#include "lobby/play/OfflineEntries.h"
#include "lobby/play/PlayButtons.h"

LOBBY_PIECE(10) {
  lobby.AddSmallButton(lobby.cityRow, "map", Term("Lobby/City"), Palette::Green).object.Add<btnStartAdventure>();
  SceneObject& online = lobby.AddSmallButton(lobby.cityRow, "people", Term("Lobby/CityOnline"), Palette::Violet).object;
  online.Add<btnConnectToSandbox>();
  online.Add<ButtonToBattle>()._typeGame = TypeGame::normal;
}

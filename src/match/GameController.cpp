#include "match/GameController.h"

#include <algorithm>

#include "combatants/PlayerBehavior.h"
#include "engine/core/Describe.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/settings.h"
#include "net/NetworkSession.h"

DESCRIBE(GameController, Component) { field("curTypeGame", &GameController::curTypeGame); }

thread_local Ref<GameController> GameController::instance;
thread_local Event<TypeGame> GameController::onSetGameMode;
thread_local Event<PlayerBehavior&> GameController::OnAddPlayer;
thread_local Event<PlayerBehavior&> GameController::OnRemovePlayer;

void GameController::Wake() {
  instance = this;
  SetGameMode();
  if (!Room::IsJoined()) return;
  Network::SetStateRate(30);
  StartRoutine(SendMyProperties());
}

void GameController::SetGameMode() {
  if (!settings::offlineMode() && Room::IsJoined())
    curTypeGame = NetworkSession::GetCustomProperties<TypeGame>(TypeCustomProperties::TypeGame);
  onSetGameMode(curTypeGame);
}

Routine GameController::SendMyProperties() {
  for (;;) {
    NetPlayer::Me().SendQueued();
    co_await Seconds(0.5);
  }
}

void GameController::addPlayerToList(PlayerBehavior& newPlayer) {
  if (std::ranges::find(listPlayers, Ref<PlayerBehavior>(newPlayer)) != listPlayers.end()) return;
  listPlayers.push_back(newPlayer);
  OnAddPlayer(newPlayer);
}

void GameController::removePlayerFromList(PlayerBehavior& player) {
  if (std::erase(listPlayers, Ref<PlayerBehavior>(player)) > 0) OnRemovePlayer(player);
}

void GameController::removePlayerWithID(int idPlayer) {
  std::erase_if(listPlayers, [](const auto& player) { return !player; });
  const auto found = std::ranges::find(listPlayers, idPlayer, [](const auto& player) { return player->ownerId(); });
  if (found == listPlayers.end()) return;
  const Ref<PlayerBehavior> player = *found;
  removePlayerFromList(*player);
  Destroy(player->object);
}

void GameController::exitAfterDisconect() { Scenes::Load("LoadingMenu"); }

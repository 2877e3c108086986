#include "match/GameController.h"

#include <algorithm>

#include "backend/loading/SceneLoadBar.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/tweens/Tween.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/storage/settings.h"
#include "match/rounds/DefaultGameMode.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(GameController, Component) {
  wakeOrder(-100);  // before everything that asks what is played
  FIELD(curTypeGame);
  FIELD(collisionGround);
  OPERATION(DeadPlayerInTrasnport);
}

thread_local Ref<GameController> GameController::instance;
thread_local Event<TypeGame> GameController::onSetGameMode;
thread_local Event<PlayerBehavior&> GameController::OnAddPlayer;
thread_local Event<PlayerBehavior&> GameController::OnRemovePlayer;
thread_local Event<> GameController::OnKillPlayer;

void GameController::Wake() {
  instance = this;
  _currentGameMode = std::make_shared<DefaultGameMode>();
  SetGameMode();
  if (!Room::IsJoined()) return;
  Network::SetStateRate(30);
  StartRoutine(SendMyProperties());
}

bool GameController::IsPlaying(TypeGame types) {
  return instance && ZAVExtensions::ContainsFlag(instance->curTypeGame, types);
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
  if (std::ranges::find(listPlayers, Ref(newPlayer)) != listPlayers.end()) return;
  listPlayers.push_back(newPlayer);
  OnAddPlayer(newPlayer);
}

void GameController::removePlayerFromList(PlayerBehavior& player) {
  if (std::erase(listPlayers, Ref(player)) > 0) OnRemovePlayer(player);
}

void GameController::removePlayerWithID(int idPlayer) {
  std::erase_if(listPlayers, [](const auto& player) { return !player; });
  const std::vector<Ref<PlayerBehavior>> players = listPlayers;
  for (const Ref<PlayerBehavior>& player : players) {
    if (player->ownerId() != idPlayer) continue;
    removePlayerFromList(*player);
    Destroy(player->object);
  }
}

Ref<PlayerBehavior> GameController::FindPlayerViewId(int viewId) const {
  for (const Ref<PlayerBehavior>& player : listPlayers)
    if (player && player->viewId() == viewId) return player;
  return nullptr;
}

Ref<NetView> GameController::GetPlayeNetViewWithID(int viewId) const {
  const Ref<PlayerBehavior> player = FindPlayerViewId(viewId);
  return player ? player->netView() : nullptr;
}

void GameController::StartTimerDeadPlayerInTrasnport(float seconds) { CallLater("DeadPlayerInTrasnport", seconds); }

void GameController::StopTimerDeadPlayerInTrasnport() {
  constexpr float surface = -1.5f;
  if (myPlayer && myPlayer->Position().y < surface) Tweens::Position(*myPlayer, Axis::Y, surface, 1);
  StopTimerWhenOutOfTheWater();
}

void GameController::StopTimerWhenOutOfTheWater() { CancelCalls("DeadPlayerInTrasnport"); }

void GameController::DeadPlayerInTrasnport() {
  if (playerScript) playerScript->Kill(playerScript->viewId(), "", Vector3::Zero, false, "Weapon_knuckles", {});
}

void GameController::showWindowGame() {
  if (SceneLoadBar::instance) SceneLoadBar::instance->object.SetActive(false);
}

void GameController::stopRecconect() {
  if (NetworkSession::instance) NetworkSession::instance->LeaveRoom(true);
}

void GameController::exitAfterDisconect() {
  if (playerScript) PlayerBehavior::ClearProps();
  Scenes::Load("LoadingMenu");
}

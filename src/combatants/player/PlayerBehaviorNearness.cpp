/*
 * A loop on the local player sorts the others by squared distance to him. SetCloseToMine moves a
 * player between actualPlayers and ignoredPlayers, and one who has come near has his network
 * properties applied.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "match/GameController.h"
#include "match/rounds/PVPManager.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"

/// The local player looks now and then which of the others are near. Those get what his properties say.

void PlayerBehavior::ToggleSearchingClosePlayers(bool isSearching) {
  if (!isSearching) _searchingClosePlayers.Stop();
  else if (!_searchingClosePlayers.IsRunning()) _searchingClosePlayers = StartRoutine(SearchClosePlayers());
}

Routine PlayerBehavior::SearchClosePlayers() {
  for (;;) {
    co_await Seconds(1.5);
    // A copy of the list, so the loop stays valid if something called from it adds or removes a
    // player.
    const std::vector<Ref<PlayerBehavior>> players = GameController::instance->listPlayers;
    for (const Ref<PlayerBehavior>& player : players)
      if (player && !player->isMine())
        player->SetCloseToMine((player->object.Position() - object.Position()).SquaredLength() < minSqrDistance());
  }
}

void PlayerBehavior::SetCloseToMine(bool isClose) {
  // While _isNearnessNew is set, even an unchanged value goes through; otherwise a player who
  // starts out far would enter neither map.
  if (isClose == _closeToMine && !_isNearnessNew) return;
  _isNearnessNew = false;
  _closeToMine = isClose;
  // The id leaves one map before it enters the other, so it does not stand in both.
  GameController& match = *GameController::instance;
  (isClose ? match.ignoredPlayers : match.actualPlayers).erase(viewId());
  (isClose ? match.actualPlayers : match.ignoredPlayers).try_emplace(viewId(), this);
  if (isClose) UpdatePlayer();
}

void PlayerBehavior::UpdatePlayer() { StartRoutine(UpdateFromProps()); }

void PlayerBehavior::ImmediateUpdate(PlayerBehavior& player) {
  const Ref<NetPlayer> owner = player.Owner();
  const bool isRiding = NetPlayerExtentions::GetValueByKey(owner, PlayerPropsKeys::isInCar, false);
  if (isRiding != (player.inCar || player.inHelic) && PVPManager::instance) PVPManager::instance->UpdatePlayer(player);
  // -1 means that nobody has killed him; RespawnHere writes it back at the start of a new life.
  if (const int killer = NetPlayerExtentions::GetValueByKey(owner, PlayerPropsKeys::killerId, -1); killer != -1)
    player.DieBy(killer);
}

/// Not for a skin: he may have none.
Routine PlayerBehavior::UpdateFromProps() {
  co_await Until{[this] { return !props->nickname.empty(); }};
  // Looked up after the wait, since the manager may have come or gone meanwhile.
  if (PVPManager::instance) PVPManager::instance->UpdatePlayer(*this);
}

#include <algorithm>
#include <utility>

#include "backend/bundles/AssetBundleCommander.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "foundation/CityScene.h"
#include "foundation/storage/settings.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/chests/ChestController.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/PVPManager.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/ManagerPVPLevels.h"
#include "social/friends/FriendsController.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/city/ParametersLevel.h"

namespace {

/// A room's map and type come from whoever made it.
bool IsPlayable(const std::string& level, TypeGame type) {
  const bool isOver = Room::Get<bool>(ToText(TypeCustomProperties::EndBrawlfield)) && !NetworkSession::IsReconnect();
  if (!Scenes::IsKnown(level) || isOver) return false;
  const Ref<ManagerPVPLevels>& maps = ManagerPVPLevels::instance;
  return Network::IsOffline() || !maps || level == cityScene || maps->GetMatchSettings(type, level);
}

}  // namespace

// --- From the room into its match ---

void NetworkSession::OnRoomJoined() {
  constexpr double longestWay = 15;
  if (!IsEnabled()) return;
  _isMoving = false;
  if (_isReconnect && _before.userId != NetPlayer::Me().UserId()) _awaitsOthersUntil = Network::Time() + longestWay;
  if (_isReconnect) OnReconnect();  // also into a match that is over: he gets his place in it
  else if (GetCustomProperties<bool>(TypeCustomProperties::EndBrawlfield) && !_isFoundBySearch) return LeaveRoom(true);
  moveToScene.Stop();  // the way into a match that was gone before its scene was there
  LoadScene();
}

void NetworkSession::LoadScene() {
  if (!moveToScene.IsRunning()) moveToScene = StartRoutine(MoveToGameScene());
}

Routine NetworkSession::MoveToGameScene() {
  co_await Until{Room::IsJoined};
  const bool isFoundBySearch = std::exchange(_isFoundBySearch, false);
  const std::string level = GetCustomProperties<std::string>(TypeCustomProperties::NameLevel);
  const bool isTooFull = Room::MaxPlayers() > 0 && Room::PlayerCount() == Room::MaxPlayers() + 1;
  if (isTooFull) SayRoomIsFull();
  if (isTooFull || !IsPlayable(level, GetCustomProperties<TypeGame>(TypeCustomProperties::TypeGame))) {
    if (isFoundBySearch) StartRoutine(CreateWantedRoomLater());  // the next search would only find it again
    co_return LeaveRoom(false);
  }

  Network::PauseRoom();  // what the others create has to appear in the scene of the match
  if (isForceLoadScene || Scenes::Active() != level)
    co_await AssetBundleCommander::LoadSceneAsync("LoadingGame");  // which loads the match
  co_await Until{[] { return bool(GameController::instance); }};

  sessionState = NetworkSessionState::Game;
  isForceLoadScene = false;
  if (FriendsController::instance) FriendsController::instance->ClearBattleInvites();
  Network::ResumeRoom();
  InstantiatePlayer();
}

// --- The beginning of the match ---

Routine NetworkSession::WaitLoadSectors() {
  const TypeGame type = GameController::instance->curTypeGame;
  const bool isRoyale = type == TypeGame::Brawlfields;
  const bool isTest =
      type == TypeGame::TestScene && !(ChestController::instance && ChestController::instance->rehearsesRoyale);

  const Ref<EquipmentWeaponManager> weapons = PlayerBehavior::MyPlayer()->object.Find<EquipmentWeaponManager>();
  if (weapons && !isRoyale && !isTest) co_await weapons->EquipeAllWeapon();
  co_await Until{[] { return ParametersLevel::instance || !PlayerBehavior::MyPlayer(); }};
  if (ManagerPreloadingSectors::thisScript) ManagerPreloadingSectors::thisScript->StartCheck();
  co_await Until{[] {
    const Ref<ManagerPreloadingSectors>& sectors = ManagerPreloadingSectors::thisScript;
    return !sectors || !sectors->isFirstLoading || !PlayerBehavior::MyPlayer();
  }};
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) co_return;  // he left meanwhile

  if (TDMManager::isTeamGameType() || type == TypeGame::race || isRoyale) FindScores(isRoyale);
  if ((isTest || isRoyale) && !BrawlfieldsController::instance) co_return LeaveRoom(true);  // no map for that
  if (isTest) co_return BrawlfieldsController::instance->StartTest();
  if (isRoyale) {
    BrawlfieldsController::instance->Restart();
    co_await Seconds(1);
    if (MessageWindow::instance) MessageWindow::instance->SetVisiblePanelLoading(false, "");
    co_return;
  }
  GameController::instance->CurrentGameMode().StartRound();
  player->FirstSpawn(0.5f);
  co_await Seconds(type == TypeGame::Tutorial ? 3 : 1);
  // Until then he hangs in the void. The camera needs a moment to come after him.
  const std::function<bool()> isInPlace = [player] { return !player || !player->IsCallWaiting("resetLocal"); };
  co_await Until{isInPlace};
  co_await Seconds(0.2f);
  if (GameController::instance) GameController::instance->showWindowGame();
}

/// The window of the scores may have been switched off in its scene, and then nobody knows it yet.
void NetworkSession::FindScores(bool isShown) {
  if (!GameInfoWindow::instance) {
    const std::vector<Ref<GameInfoWindow>> windows = Scenes::FindAll<GameInfoWindow>(Among::All);
    if (windows.empty()) return;
    GameInfoWindow::instance = windows.front();
    GameInfoWindow::instance->object.SetActive(true);
  }
  if (isShown) GameInfoWindow::instance->ShowStartGameWindow();
}

void NetworkSession::InitLevel() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player) player->DeactivateJetpack();
  if (PVPManager::instance) PVPManager::instance->Init();
  GameController::instance->SetGameMode();
  if (GameTopWindow::instance) GameTopWindow::instance->StartInit();
  if (MessageWindow::instance) MessageWindow::instance->ToggleBlockPanel(false);
  if (player) player->canMove = player->canShoot = true;
  if (!settings::offlineMode()) Network::ResumeRoom();
}

/*
 * Takes the player out of a match, saves what he earned and loads the menu, and also handles the
 * pause of the device and the restart of a level. Offline, exitToMenu calls loadSceneLoading
 * itself after a delay; online it gives up the room and disconnects, and exitAfterDisconect is the
 * way to the same loading. _isLeaving lets exitToMenu run once, and _hasLeft does the same for the
 * saving and loading.
 */
#include "backend/ZAVServer.h"
#include "backend/bundles/AssetBundleCommander.h"
#include "backend/loading/SceneLoadBar.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/network/Network.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "match/teams/SpawnPointChief.h"
#include "net/connection/NetworkSession.h"
#include "progression/levels/LevelManager.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/offers/LobbyOffers.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

void GameController::exitToMenu() {
  // The exchange tests and sets the flag in one step, so a second call returns here and reports
  // nothing twice.
  if (_hasLeft || std::exchange(_isLeaving, true)) return;
  Tweens::KillAll();
  OnExitToMenu();
  ReportTimeSpent();
  ReportLeaving();
  showLoadingMenu();
  if (SceneLoadBar::instance) SetShown(SceneLoadBar::instance->loadingTexture, false);
  // An offline pause may have left the time scale at 0.
  Clock::SetTimeScale(1);
  if (settings::offlineMode()) return CallLater("loadSceneLoading", 0.5f);
  // With results still to come, the session is told to stop coming back instead of leaving the
  // room. The disconnect follows in both cases.
  const bool isOwedPay = RoomTimer::instance && RoomTimer::instance->HasResultsToCome();
  if (NetworkSession::IsReconnect() || isOwedPay) stopRecconect();
  else NetworkSession::instance->LeaveRoom(true);
  Network::Disconnect();
}

void GameController::stopRecconect() {
  if (NetworkSession::instance) NetworkSession::instance->StopComingBack();
}

void GameController::exitAfterDisconect() {
  if (_hasLeft) return;
  if (playerScript) PlayerBehavior::ClearProps();
  showLoadingMenu();
  loadSceneLoading();
}

void GameController::loadSceneLoading() {
  // Both exits end here, and whichever comes second must not save again or start another load.
  if (std::exchange(_hasLeft, true)) return;
  LevelManager::SetAddExpirianceimmediately(true);  // what was held back for the end of a round that he leaves
  LocalRound::SaveKills();
  PVPManager::SaveCounters();
  if (curTypeGame != TypeGame::Tutorial) LobbyOffers::NoteMatch();
  ZAVStorage::SaveAll(false);
  Input::Clear();
  settings::SaveMoneyToStorager();
  // A location that was set before is kept; only None is replaced.
  if (const Ref<VideoAdWrapper>& adverts = VideoAdWrapper::instance;
      adverts && adverts->leaveLocation == ADSLocation::None)
    adverts->leaveLocation = ADSLocation::LeaveSandbox;
  StartRoutine(AssetBundleCommander::LoadSceneAsync("LoadingMenu"));
}

void GameController::OnPause(bool isPaused) {
  ReportTimeSpent();
  if (settings::offlineMode() || GamePlayTutorialManager::isActive) return;
  // Suppose _timeForLeaveToLobby were 60: away from 1000 to 1060 he may still come back to the
  // match, at 1061 he may not. Zero means that no pause has been noted yet.
  const int now = ZAVServer::GetLocalUnixTime();
  if (isPaused) _timeLastClosingDevice = now;
  else if (_timeLastClosingDevice != 0 && now - _timeLastClosingDevice > _timeForLeaveToLobby)
    stopRecconect();  // it is as if his link had been gone for as long: he is paid, and told
}

// --- Once more ---

void GameController::replay() {
  Clock::SetTimeScale(1);
  settings::SaveMoneyToStorager();
  NetworkSession::instance->isForceLoadScene = true;
  NetworkSession::instance->LoadScene();  // only the session puts a character into the fresh scene
}

void GameController::RestartLevel() {
  if (playerScript) playerScript->resetLocal();
  // The braces make an empty SpawnPoint, which picks the overload below.
  RestartLevel({});
}

void GameController::RestartLevel(const SpawnPoint&) {
  if (!playerScript) return;
  playerScript->SetPoints(0);
  if (WindowManager::instance) WindowManager::instance->ShowWindow<GameTopWindow>(true);
}

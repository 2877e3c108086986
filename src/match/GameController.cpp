/*
 * Brings a match scene up and takes it down again. Wake publishes the instance, picks the rules
 * and settles the game type, on which the pace and the kill list depend; in a room it also starts
 * the sending of the player's properties. Start follows with the windows, the hints and the
 * countdown of timed products. The static questions about what is played go through the instance,
 * so they can be asked outside of a match too.
 */
#include "match/GameController.h"

#include <algorithm>
#include <stdexcept>

#include "backend/config/JSONManager.h"
#include "catalogue/ownership/TimedProducts.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/physics/Physics.h"
#include "engine/sound/AudioClip.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/storage/settings.h"
#include "hud/markers/HitDisplayController.h"
#include "hud/results/TeamResult.h"
#include "hud/windows/WalkWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoundBasedGameModeProvider.h"
#include "modes/royale/KillList.h"
#include "net/connection/NetworkPingController.h"
#include "net/connection/NetworkSession.h"
#include "tutorial/course/TutorialButton.h"
#include "weapons/equipping/ForceChangeWeaponManager.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/city/ParametersLevel.h"
#include "world/map/MapWindow.h"

namespace {

/// Nobody's, or that of a character of the sender.
bool IsSendersZone(const CallInfo& info, Arguments arguments) {
  // -1 stands for nobody. Any other number must belong to a view that the sender owns and that has
  // a character on it.
  const auto isHis = [&](const Value& number) {
    const Ref<NetView> view = NetView::Find(number.Or(0));
    return number == Value(-1) || (view && view->Owner() == info.sender && view->object.Find<PlayerBehavior>());
  };
  // Something other than a list counts as an empty one and fails the test of the size, which has
  // to come before the two elements are read.
  const ValueList more = arguments[3].Or(ValueList());
  return isHis(arguments[2]) && more.size() == 2 && isHis(more[0]) && more[1].As<std::string>();
}

}  // namespace

DESCRIBE(GameController, Component) {
  wakeOrder(-100);  // before everything that asks what is played
  FIELD(curTypeGame);
  FIELD(typeGameWithFlag);
  FIELD(BB_TimeScale);
  FIELD(BB_Gravity);
  FIELD(timeGame);
  FIELD(collisionGround);
  FIELD(cameraGame);
  FIELD(spisokCars);
  FIELD(blockPanel);
  FIELD(defaultShaderForPlayer);
  FIELD(resaultKolStars);
  FIELD(starsAnimScript);
  FIELD(soundResaultStars);
  FIELD(_timeForLeaveToLobby);
  OPERATION(DeadPlayerInTrasnport);
  OPERATION(loadSceneLoading);
  OPERATION(pause);
  OPERATION(resume);
  OPERATION(exitToMenu);
  OPERATION(stopRecconect);
  OPERATION(replay);
  REMOTE(addMessageToList, From::Anyone.AtMost(1).UpTo(600));
  REMOTE(addMessageWinner, From::Anyone.AtMost(1));
  REMOTE(RpcKastilStartTimer, From::Owner);
  // The condition sees the raw arguments, in the order in which SetZone sends them: name,
  // position, owner, parameters.
  REMOTE(SetZoneRPC, From::Anyone.If(&IsSendersZone).AtMost(3));
}

// Each thread has its own, so on a thread without a match IsPlaying answers false.
thread_local Ref<GameController> GameController::instance;
thread_local Event<TypeGame> GameController::onSetGameMode;
thread_local Event<PlayerBehavior&> GameController::OnAddPlayer;
thread_local Event<PlayerBehavior&> GameController::OnRemovePlayer;
thread_local Event<> GameController::OnKillPlayer;
thread_local Event<> GameController::changeLevel;
thread_local Event<> GameController::OnExitToMenu;

void GameController::Wake() {
  instance = this;
  Screen::SetStaysAwake(true);
  // A scene that was opened by name has neither a session nor a room. One whose room is lost wakes all the same.
  _currentGameMode = RoundBasedGameModeProvider::GetGameModeInstance(
      Room::IsJoined() ? NetworkSession::GetCustomProperties<TypeGame>(TypeCustomProperties::TypeGame)
                       : TypeGame::Offline);
  if (!Room::IsJoined() && NetworkSession::instance) {  // it was lost while the scene was loading
    settings::isLowPing = true;
    // Ends the waking here: no mode is announced, and no routine is started for a room that is
    // gone.
    return NetworkSession::instance->LeaveRoom(true);
  }
  FindParts();
  gameStartUnixTime = Clock::DeviceTime();
  // Has to come before the pace and the kill list, as both go by curTypeGame.
  SetGameMode();
  SetPace();
  if (curTypeGame == TypeGame::Brawlfields) killList = object.Add<KillList>();
  Room::masterChanged.Add(this, &GameController::OnMasterClientSwitched);
  // What follows sends over the network and is of no use offline.
  if (!Room::IsJoined()) return;
  _networkPingController = std::make_shared<NetworkPingController>();
  Network::SetStateRate(30);
  StartRoutine(SendMyProperties());
}

void GameController::FindParts() {
  tpsCamera = Scenes::Find<TPSCamera>();
  // What was authored in the scene is kept; the tags only fill what is empty.
  if (!cameraGame) cameraGame = Scenes::FindTagged("MainCamera");
  if (!spisokCars) spisokCars = Scenes::FindTagged("Spisok_Cars");
  if (ParametersLevel::instance) currentMapType = ParametersLevel::instance->currentMapType;
}

// Clock and gravity are shared by everything, so the ordinary values are written out as well.
// Otherwise those of a Boostball match could stay on in the next one.
void GameController::SetPace() {
  const bool isBoostball = curTypeGame == TypeGame::Boostball;
  Clock::SetTimeScale(isBoostball ? BB_TimeScale : 1);
  Physics::SetGravity(isBoostball ? BB_Gravity : Vector3{0, -9.81f, 0});
}

void GameController::Start() {
  // Stays 0 offline and in every other game type.
  if (!settings::offlineMode() && curTypeGame == TypeGame::normal)
    _startTimer = JSONManager::Instance().GetServerTime();
  if (!settings::learningCompleted && ManagerPreloadingSectors::thisScript)
    ManagerPreloadingSectors::thisScript->proveritStatusLoading();
  if (WalkWindow::instance) WalkWindow::instance->HideTextureDamage();
  MapWindow::ResetBoundsMap();
  // Whoever has finished the tutorial needs none of its hints.
  if (settings::learningCompleted && WindowManager::instance)
    for (const Ref<TutorialButton>& hint : WindowManager::instance->object.FindAllBelow<TutorialButton>(Among::All))
      Destroy(*hint);
  StartRoutine(CountDownTimedProducts());
  settings::gameModeChange.Add(this, &GameController::ResetAllCar);
  SceneObject::Create("ForceChangeWeaponManager").Add<ForceChangeWeaponManager>();
}

void GameController::OnDestroy() {
  NetView::RestartOfflineNumbers();
  listPlayers.clear();
  if (HitDisplayController::instance) HitDisplayController::instance->ClearHitsInfo();
  if (playerScript) PlayerBehavior::ClearProps();
}

// Changes gather in a queue and go out together twice a second, the first time at once.
Routine GameController::SendMyProperties() {
  for (;;) {
    NetPlayer::Me().SendQueued();
    co_await Seconds(0.5);
  }
}

Routine GameController::CountDownTimedProducts() {
  constexpr int step = 30;
  for (;;) {
    // Waits first, so that only time that has passed is counted. After 95 seconds there were three
    // calls, which makes 90 seconds; the rest is not counted yet.
    co_await Seconds(step);
    TemporalProductManager::RefreshTime(step);
  }
}

// --- What is played ---

bool GameController::IsPlaying(TypeGame types) {
  // Takes several types joined by |, and is false while there is no controller.
  return instance && ZAVExtensions::ContainsFlag(instance->curTypeGame, types);
}

bool GameController::isDeathmatchGameType() {
  return IsPlaying(TypeGame::MechdropV2 | TypeGame::race | TypeGame::Brawlfields);
}

// An exact comparison with the authored list; with an empty list no type is a flag game.
bool GameController::IsFlagGameType() const { return std::ranges::count(typeGameWithFlag, curTypeGame) > 0; }

// Outside of a room the authored type stays. The event comes last, so whoever hears it already
// finds the new type in curTypeGame.
void GameController::SetGameMode() {
  if (!settings::offlineMode() && Room::IsJoined())
    curTypeGame = NetworkSession::GetCustomProperties<TypeGame>(TypeCustomProperties::TypeGame);
  ReportEntering();
  onSetGameMode(curTypeGame);
}

// The controller keeps its share in the rules; do not hold on to the reference across
// SetCurrentGameMode, which may end their life.
DefaultGameMode& GameController::CurrentGameMode() const {
  if (!_currentGameMode) throw std::logic_error("Не существует IRoundBasedGameMode для текущего режима");
  return *_currentGameMode;
}

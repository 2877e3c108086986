/*
 * Runs the local player's view after his death, until ExitKillCamera is called or the
 * SpectatorController takes over. EnterKillCamera saves the speed of the TPSCamera and starts the
 * routines: ObserveKiller, if the rules want it, turns to the killer after a wait, and beside it
 * runs either AnnounceRespawn or HandOverToSpectator, depending on whether the match uses fixed
 * cameras. Events about the watched player then move the view to a teammate or ask for a fixed
 * camera. Both ways out end in SwitchOff, which gives back what was borrowed and stops the
 * routines.
 */
#include "controls/spectating/KillCameraController.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/ZoomCamera.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraSettings.h"
#include "controls/spectating/SpectatorController.h"
#include "controls/spectating/StaticCamerasController.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Tween.h"
#include "foundation/runtime/CooldownManager.h"
#include "hud/results/DeathWindowManager.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "net/maps/MatchSettings.h"
#include "weapons/aiming/AutoAim.h"

DESCRIBE(KillCameraController, Component) {
  FIELD(easeType);
  FIELD(normalFov);
}
DESCRIBE(KillCameraUI, Component) {
  FIELD(_buttonPanoramicView).Required();
  OPERATION(ToggleUI);
}

thread_local Ref<KillCameraController> KillCameraController::instance;
thread_local Event<const Ref<PlayerBehavior>&> KillCameraController::OnSwitchOn, KillCameraController::OnSwitchOff;
thread_local Ref<KillCameraUI> KillCameraUI::instance;

namespace {
constexpr const char* respawnTimer = "killCameraId";
}

void KillCameraController::Wake() {
  instance = this;
  PlayerBehavior::OnDead.Add(this, &KillCameraController::OnPlayerDead);
  PlayerBehavior::OnDestroyPlayer.Add(this, &KillCameraController::OnPlayerGone);
  DefaultGameMode::OnStartRound.Add(this, [this] { inGame = true; });
  DefaultGameMode::OnRestartRound.Add(this, [this] { inGame = true; });
  // From here on EnterKillCamera refuses new deaths, and ExitKillCamera no longer calls Reset, so
  // a fixed camera stays on when the round ends.
  RoomTimer::preEndTimer.Add(this, [this] { inGame = false; });
  DefaultGameMode::OnRoundEnd.Add(this, &KillCameraController::ExitKillCamera);
}

// --- What the rules allow ---

Ref<MatchSettings> KillCameraController::Rules() {
  return GameController::instance ? GameController::instance->CurrentGameMode().GetMatchSettings() : nullptr;
}

bool KillCameraController::IsActiveObservationEnemyMode() const { return Rules() && Rules()->KillCameraMode(); }
bool KillCameraController::IsActiveStaticCameraMode() const { return Rules() && Rules()->StaticCameraMode(); }

// --- Beginning and end ---

void KillCameraController::EnterKillCamera(const Ref<PlayerBehavior>& killer) {
  // A second call must not get through: it would save the already changed cameraSpeed as the one
  // to return to.
  if (inKillCameraMode || !inGame) return;
  if (StaticCamerasController::instance) StaticCamerasController::instance->Shift(true, false);
  if (CooldownManager::instance)
    CooldownManager::instance->AddTimer(respawnTimer, PlayerBehavior::MyPlayer()->GetTimeForRespawn());
  _targetPlayer = killer;
  inKillCameraMode = true;
  _saveSpeedLerp = std::exchange(TPSCamera::instance->cameraSpeed, KillCameraSettings::instance()->speedLerpOnMyDeath);
  if (IsActiveObservationEnemyMode()) _observationEnemyStep = StartRoutine(ObserveKiller());
  StartRoutine(IsActiveStaticCameraMode() ? AnnounceRespawn() : HandOverToSpectator());
}

void KillCameraController::ExitKillCamera() {
  if (!inKillCameraMode) return;
  // Reset also switches the player's own cameras on again and brings the HUD back, which SwitchOff
  // leaves alone in this mode.
  if (IsActiveStaticCameraMode() && inGame && StaticCamerasController::instance)
    StaticCamerasController::instance->Reset(true);
  SwitchOff();
}

void KillCameraController::SwitchOff() {
  inKillCameraMode = false;
  if (!IsActiveStaticCameraMode() && StaticCamerasController::instance)
    StaticCamerasController::instance->Shift(false, false);
  OnSwitchOff(std::exchange(_targetPlayer, nullptr));
  TPSCamera& view = *TPSCamera::instance;
  view.cameraSpeed = _saveSpeedLerp;
  view.blockCameraDragAndResetPos = false;
  TPSCamera::cameraDragAndResetPos.RemoveAll(this);
  // A zoom still running would overwrite normalFov in the next frames.
  Tweens::Kill(_zoom);
  CameraSettings::instance->WorldCamera->fieldOfView = normalFov;
  // Comes last, because HandOverToSpectator calls this from inside one of the routines being
  // stopped.
  StopAllRoutines();
}

// --- The killer ---

Routine KillCameraController::ObserveKiller() {
  co_await Seconds(KillCameraSettings::instance()->timeObservationMyDeath);
  // The target is judged only after the wait, so a killer who died or left meanwhile is noticed
  // here. That is why OnPlayerGone keeps still while this routine runs.
  if (!_targetPlayer || _targetPlayer->isDead() || _targetPlayer->isMine()) AskForStaticCamera();
  else SwitchOnKiller();
}

void KillCameraController::SwitchOnKiller() {
  const KillCameraSettings& tuning = *KillCameraSettings::instance();
  const CameraSettings& rig = *CameraSettings::instance;
  TPSCamera::instance->cameraSpeed = _saveSpeedLerp;
  _cameraSpeed = tuning.speedLerpOnKiller;
  rig.zoomCamera->StopZoom();
  if (rig.autoAim) rig.autoAim->StopTracking();

  const float distance = Distance(PlayerBehavior::MyPlayer()->object.Position(), _targetPlayer->object.Position());
  // The farther the killer, the narrower the view. With the default settings a distance of 6 gives
  // 6 / 15 = 0.4 and so 60 - 0.4 * 25 = 50 degrees; from 15 on it stays at 35.
  const float fov = Lerp(tuning.maxFov, tuning.minFov, Clamp01(distance / tuning.maxDistanceForFov));
  _zoom = Tweens::Value(*rig.WorldCamera, &Camera::fieldOfView, fov, tuning.timeInFov).Ease(easeType);

  TPSCamera::cameraDragAndResetPos.Add(this, &KillCameraController::LookAtTarget);
  TPSCamera::instance->blockCameraDragAndResetPos = true;
  OnSwitchOn(_targetPlayer);
}

void KillCameraController::LookAtTarget() {
  constexpr float straightBelow = 25, aligned = 1;  // degrees
  if (!_targetPlayer) return;
  SceneObject& pivot = *CameraSettings::instance->pivot;
  const Vector3 way = _targetPlayer->object.Position() - pivot.Position();
  // Close to straight down, a small sideways step of the target would spin the heading round, so
  // the pivot keeps its rotation.
  if (Angle(way, -Vector3::Up) <= straightBelow) return;
  const Quaternion wanted = Quaternion::Look(way);
  // Turns by a share of the remaining angle: at speed 5 and a frame of 0.02 s, a tenth of it. The
  // clamp keeps a long frame from overshooting.
  pivot.SetRotation(Slerp(pivot.Rotation(), wanted, Clamp01(Clock::FrameTime() * _cameraSpeed)));
  // The first swing is over once less than one degree is left; from then on the target is followed
  // at the saved speed.
  if (Angle(pivot.Rotation(), wanted) < aligned) _cameraSpeed = _saveSpeedLerp;
}

void KillCameraController::OnPlayerDead(PlayerBehavior& player) {
  if (_targetPlayer.Get() != &player) return;
  if (IsActiveStaticCameraMode()) return OnPlayerGone(player);
  OnSwitchOff(_targetPlayer);
  const std::vector<Ref<PlayerBehavior>>& players = GameController::instance->listPlayers;
  // Takes the first living teammate in the list, but not the local player. With none left the
  // target becomes null, LookAtTarget does nothing and no OnSwitchOn follows.
  const auto mate = std::ranges::find_if(players, [](const Ref<PlayerBehavior>& other) {
    return other && !other->isDead() && !other->isMine() &&
           other->localTeam() == PlayerBehavior::MyPlayer()->localTeam();
  });
  _targetPlayer = mate == players.end() ? nullptr : *mate;
  if (_targetPlayer) OnSwitchOn(_targetPlayer);
}

void KillCameraController::OnPlayerGone(PlayerBehavior& player) {
  if (_targetPlayer.Get() == &player && !_observationEnemyStep.IsRunning()) AskForStaticCamera();
}

// --- Fixed cameras ---

void KillCameraController::Update() {
  if (inKillCameraMode && IsActiveStaticCameraMode() && !CanIncludeStaticCamera() && DeathWindowManager::instance)
    DeathWindowManager::instance->DisableButtonPanoramicView();
}

void KillCameraController::AskForStaticCamera() {
  if (DeathWindowManager::instance) DeathWindowManager::instance->ActivateStaticCamera();
}

bool KillCameraController::CanIncludeStaticCamera() const {
  return CooldownManager::instance &&
         CooldownManager::instance->GetCurrentTime(respawnTimer) >= minTimeForIncludeStaticCamera();
}

float KillCameraController::minTimeForIncludeStaticCamera() const {
  // Infinity makes CanIncludeStaticCamera answer no without fixed cameras. Otherwise a fade of 0.3
  // s makes Delay() 0.5, so with the default of 2 the timer must still show 2.5 s.
  if (!StaticCamerasController::instance) return Infinity;
  return KillCameraSettings::instance()->minTimeViewStaticCamera + StaticCamerasController::Delay();
}

void KillCameraController::ActivateStaticCamera() {
  // In other modes nothing would bring him back from there.
  if (IsActiveStaticCameraMode() && StaticCamerasController::instance)
    StaticCamerasController::instance->ActivateCamera(0, true);
}

Routine KillCameraController::AnnounceRespawn() {
  // The dark falls at once when the respawn is due, and Reset lifts it again. An earlier exit
  // stops this wait.
  co_await Seconds(PlayerBehavior::MyPlayer()->GetTimeForRespawn());
  if (inGame && ChangeCameraUi::instance) ChangeCameraUi::instance->Activate(0, true);
}

// --- Other players ---

Routine KillCameraController::HandOverToSpectator() {
  const Ref<MatchSettings> rules = Rules();
  const bool waitsForRespawn = rules && !rules->SpectratorMode();
  // Where the rules forbid spectating, this waits a second longer than the respawn takes, 6 s for
  // 5, which leaves ExitKillCamera time to stop it first.
  co_await Seconds(waitsForRespawn ? rules->GetTimeForRespawn(PlayerBehavior::MyPlayer()->localTeam()) + 1 : 3);
  const Ref<SpectatorController> spectator = SpectatorController::instance;
  if (!spectator) co_return;
  while (spectator->targetList.empty()) co_await NextFrame();
  // An empty list no longer ends spectating from now on. EnterSpectatorMode does nothing where the
  // rules forbid it, but SwitchOff follows either way.
  spectator->exitByEmptyTargets = false;
  spectator->EnterSpectatorMode(spectator->targetList);
  SwitchOff();
}

// --- The overlay ---

void KillCameraUI::Wake() {
  instance = this;
  _buttonPanoramicView->SetActive(false);
}

void KillCameraUI::ToggleUI(bool enable) {
  object.SetActive(enable);
  // In other modes the button is left as Wake set it, hidden.
  if (KillCameraController::instance->IsActiveStaticCameraMode()) _buttonPanoramicView->SetActive(enable);
}

/*
 * Swaps the player's own cameras for a random fixed one of the level, and back again.
 * _currentActiveCamera is set as soon as a change is asked for, so it also blocks further requests
 * during the delay, while ShowFixedCamera does the actual swap. ActivateCamera times the
 * ChangeCameraUi around that moment, so that the cut happens in the dark if the settings want it.
 * Reset may come at any point, even before the swap.
 */
#include "controls/spectating/StaticCamerasController.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/SwitchFPSCamera.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraSettings.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/picture/Camera.h"
#include "foundation/animations/UIAnimator.h"
#include "hud/markers/WorldLabels.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"

DESCRIBE_RECORD(StaticCamerasController::CameraInfo) {
  FIELD(typeCamera);
  FIELD(camera).Required();
}
DESCRIBE(StaticCamerasController, Component) { FIELD(_cameras); }

DESCRIBE(ChangeCameraUi, Component) {
  FIELD(_sprite).Required();
  FIELD(_animatorOnEnable).Required();
}

thread_local Ref<StaticCamerasController> StaticCamerasController::instance;
thread_local Ref<ChangeCameraUi> ChangeCameraUi::instance;

namespace {

void PushOutOfView(SceneObject& part, bool isOut) {
  constexpr float delta = 10000;
  // The part stays active and is only moved along z. It returns to a local z of 0, not to a
  // remembered one, so marked parts have to lie at 0; repeated calls do no harm.
  part.SetLocalPosition({part.LocalPosition().x, part.LocalPosition().y, isOut ? delta : 0});
}

void PushTeamsOutOfView(bool areOut) {
  if (GameInfoWindow::instance && GameInfoWindow::instance->tdmInfoUI)
    PushOutOfView(GameInfoWindow::instance->tdmInfoUI->object, areOut);
}

void EnableOwnCameras(bool areEnabled) {
  TPSCamera::instance->mainCamera->SetEnabled(areEnabled);
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || !player->fpsCamera) return;
  if (areEnabled) player->fpsCamera->ActivateCameras();
  else player->fpsCamera->DeactivateCameras();
}

bool CoversChange(bool isKillCam) {
  const KillCameraSettings& tuning = *KillCameraSettings::instance();
  return isKillCam ? tuning.isNeedVisibleEffect : tuning.isNeedVisibleEffectForStaticCameras;
}

}  // namespace

void StaticCamerasController::Wake() {
  instance = this;
  if (_cameras.empty())
    for (const Ref<Camera>& camera : object.FindAllBelow<Camera>()) _cameras.push_back({Team::None, camera});
  for (const CameraInfo& entry : _cameras) entry.camera->SetEnabled(false);
  PlayerBehavior::OnTeamChange.Add(this, [this](PlayerBehavior& player) {
    if (&player == PlayerBehavior::MyPlayer().Get()) _myTeam = player.localTeam();
  });
}

void StaticCamerasController::Start() {
  for (const auto& mark : Scenes::FindAll<InvisibleItemUI>(Among::All)) _listInvisibleItem.push_back(mark);
  for (const auto& mark : Scenes::FindAll<CustomInvisibleItemUI>(Among::All)) _listInvisibleItemOnPause.push_back(mark);
  isFirstChangeCamera = !GameController::IsPlaying(GameTypes::Royale | TypeGame::deathmath);
  // Catches a team chosen before the listener in Wake was there; later changes arrive through
  // that.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) _myTeam = player->localTeam();
}

float StaticCamerasController::Delay() {
  return instance && ChangeCameraUi::instance ? ChangeCameraUi::instance->GetTimeDurationVesible() : 0;
}

Ref<Camera> StaticCamerasController::GetRandomIndexCamera() const {
  std::vector<Ref<Camera>> allowed;
  // A player without a team may get any camera. One with a team gets only those marked for it, so
  // entries with Team::None are closed to him, and the result can be null.
  for (const CameraInfo& entry : _cameras)
    if (_myTeam == Team::None || entry.typeCamera == _myTeam) allowed.push_back(entry.camera);
  return allowed.empty() ? nullptr : Random::Shared().Pick(allowed);
}

void StaticCamerasController::Shift(bool isActivate, bool isCustom) {
  for (const Ref<Component>& mark : isCustom ? _listInvisibleItemOnPause : _listInvisibleItem)
    if (mark) PushOutOfView(mark->object, isActivate);
}

// --- There and back ---

void StaticCamerasController::ChangeCameraByStartRaund() {
  // Works until the first Reset of an active camera clears the flag. The swap comes at once,
  // without the dark.
  if (!isFirstChangeCamera || _currentActiveCamera) return;
  _currentActiveCamera = GetRandomIndexCamera();
  if (_currentActiveCamera) ShowFixedCamera(false);
}

void StaticCamerasController::ActivateCamera(float delay, bool isKillCam) {
  // The camera stays as it is on a second request; outside the kill camera, that request moves the
  // team scores away as well.
  if (_currentActiveCamera) {
    if (!isKillCam) PushTeamsOutOfView(true);
    return;
  }
  _currentActiveCamera = GetRandomIndexCamera();
  if (!_currentActiveCamera) return;
  // With a fade of 0.3 s, Delay() is 0.5. For a delay of 0 the dark then starts at once, is
  // complete at 0.3, the cameras change at 0.5, and with the default timeKillBlackScreen the dark
  // goes at 0.8.
  const float time = Delay() + delay;
  _switching = StartRoutine(SwitchAfter(time, isKillCam));
  if (const Ref<ChangeCameraUi>& dark = ChangeCameraUi::instance) {
    dark->Activate(time, isKillCam);
    dark->Diactivate(time, isKillCam);
  }
}

Routine StaticCamerasController::SwitchAfter(float time, bool isKillCam) {
  co_await Seconds(time);
  ShowFixedCamera(isKillCam);
}

void StaticCamerasController::ShowFixedCamera(bool isKillCam) {
  EnableOwnCameras(false);
  _currentActiveCamera->SetEnabled(true);
  if (!isKillCam) Shift(true, true);
  Shift(true, false);
}

void StaticCamerasController::Reset(bool isKillCam) {
  // A swap still waiting would otherwise switch the player's own cameras off again after the
  // return.
  _switching.Stop();
  if (ChangeCameraUi::instance) ChangeCameraUi::instance->Diactivate(Delay(), isKillCam);
  EnableOwnCameras(true);
  if (!isKillCam) {
    Shift(false, true);
    PushTeamsOutOfView(false);
  }
  // During a pause these parts stay out of view.
  if (!GameController::instance->onPause) Shift(false, false);
  if (!_currentActiveCamera) return;
  isFirstChangeCamera = false;
  std::exchange(_currentActiveCamera, nullptr)->SetEnabled(false);
}

// --- The dark ---

float ChangeCameraUi::GetTimeDurationVesible() const {
  constexpr float margin = 0.2f;
  // The first alpha tween found sets the length, and the margin lets it finish before the cameras
  // change. Without one only the margin counts.
  for (const auto& unit : _animatorOnEnable->sequence)
    for (const auto& tween : unit.tweenSettings)
      if (tween.animationType == ZAV::UI::Animation::AnimType::Alpha) return tween.time + margin;
  return margin;
}

void ChangeCameraUi::Activate(float time, bool isKillCam) {
  if (CoversChange(isKillCam)) StartRoutine(ShowAfter(time - GetTimeDurationVesible(), true));
}

void ChangeCameraUi::Diactivate(float time, bool isKillCam) {
  if (CoversChange(isKillCam))
    StartRoutine(ShowAfter(time + KillCameraSettings::instance()->timeKillBlackScreen, false));
}

Routine ChangeCameraUi::ShowAfter(float seconds, bool isShown) {
  // Activate passes a negative time when less is left than the fade needs; the dark then begins
  // immediately.
  if (seconds > 0) co_await Seconds(seconds);
  // Overlapping requests end here, so a dark that is already up does not play its fade again.
  if (_sprite->IsActiveSelf() == isShown) co_return;
  _sprite->SetActive(isShown);
  if (isShown) _animatorOnEnable->Play();
}

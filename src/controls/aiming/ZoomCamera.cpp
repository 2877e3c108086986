/*
 * Narrows the world camera's field of view on a target and widens it again once the target is
 * missed. A target change starts the Zooming routine, which after a delay takes one ZoomStep, and
 * another whenever the distance segment or the kind of weapon changes; a miss runs ZoomOut. Both
 * replace the one zoomTween, so two never work on the view together. The routine idles while
 * sniperMode is on.
 */
#include "controls/aiming/ZoomCamera.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/CustomiseSettings.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(ZoomCamera, Component) {}

namespace {

/// With empty hands the defaults, which do not zoom.
WeaponCommandSettings::WeaponZoomSettings zoomSettings() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player && player->Weapon() ? player->Weapon()->zoomSettings : WeaponCommandSettings::WeaponZoomSettings();
}

bool LooksThroughScope() { return CameraModeControl::instance && CameraModeControl::instance->sniperMode; }

bool WantsZoom() {
  return PlayerTargetDetector::targetInfo.target && CustomiseSettings::AutoZoom && zoomSettings().enableZoom &&
         zoomSettings().zoom > 0;
}

void ResetSensitivities() {
  if (CameraModeControl::instance) CameraModeControl::instance->ResetSensitivityForAllCameras();
}

/// A drag that goes on begins anew, at the new sensitivity.
void RestartDrag() {
  if (TPSCamera::instance->IsEnabled()) TPSCamera::instance->OnStartRotation();
}

Tween& TweenFov(float fov, float seconds, float delay) {
  return Tweens::Value(*CameraSettings::instance->WorldCamera, &Camera::fieldOfView, fov, seconds)
      .Ease(Ease::Linear)
      .Delay(delay);
}

}  // namespace

void ZoomCamera::OnEnable() {
  PlayerTargetDetector::OnTargetChange.Add(this, &ZoomCamera::TargetChangeEventHandler);
  PlayerTargetDetector::OnTargetMiss.Add(this, &ZoomCamera::TargetMissEventHandler);
}

void ZoomCamera::OnDisable() {
  PlayerTargetDetector::OnTargetChange.RemoveAll(this);
  PlayerTargetDetector::OnTargetMiss.RemoveAll(this);
}

// --- In ---

void ZoomCamera::TargetChangeEventHandler() { StartZoom(); }

void ZoomCamera::StartZoom() {
  if (!WantsZoom() || LooksThroughScope()) return;
  // The routine is replaced, so a change of target starts the delay over.
  _zooming.Stop();
  _zooming = StartRoutine(Zooming());
}

Routine ZoomCamera::Zooming() {
  // Rounds down and adds one, so the wait is in whole seconds: 0.4 gives 1, 1.5 gives 2, and 2
  // gives 3.
  co_await Seconds(std::floor(WeaponCommandSettings::instance().delayBeforeZooming) + 1);
  if (LooksThroughScope()) co_return;
  for (;;) {
    // Both values are taken before the step, so that the loop below compares with what the step
    // was made for.
    const int currentSegment = CalculateCurrentSegment();
    const WeaponTypeSpecific kind = zoomSettings().weaponType;
    ZoomStep();
    do co_await NextFrame();
    while (LooksThroughScope() || (CalculateCurrentSegment() == currentSegment && zoomSettings().weaponType == kind));
  }
}

void ZoomCamera::ZoomStep() {
  const auto aids = zoomSettings();
  const float distance = PlayerTargetDetector::targetInfo.targetDistance, fov = FovForTarget();
  StopZoom();
  // The time grows with the distance: at half of maxZoomDistance the tween takes half of
  // zoomInTime.
  zoomTween = TweenFov(fov, aids.zoomInTime * distance / aids.maxZoomDistance, aids.zoomInDelay);
  if (const Ref<BaseCamera> camera = CameraModeControl::instance->GetCurrentCamera()) {
    // With a multiplier of 0.8, a fov of 30 and a normalFov of 60, sensitivityX drops to 0.4 of
    // _sensitivity. Up to normalZoomDistance it keeps the full value.
    const float slower = WeaponCommandSettings::instance().sensitivityDecreaseMultiplier * fov / normalFov;
    camera->sensitivityX = camera->_sensitivity * (distance > aids.normalZoomDistance ? slower : 1);
  }
  RestartDrag();
}

float ZoomCamera::FovForTarget() const {
  if (!WantsZoom()) return normalFov;
  const float share = PlayerTargetDetector::targetInfo.targetDistance / zoomSettings().maxZoomDistance;
  // From 60 towards a zoom of 20, half the maximum distance gives 40. Past the maximum the line
  // runs on, at 1.5 times down to 0, so the result is held at 1 or more.
  return std::max(std::lerp(normalFov, zoomSettings().zoom, share), 1.0f);
}

int ZoomCamera::CalculateCurrentSegment() const {
  const auto aids = zoomSettings();
  // With 4 segments over a distance of 100, a target at 30 gives floor(1.2) + 1 = 2. At exactly
  // 100 it gives 5, which is over the count and becomes -1.
  const int segment =
      Floored(PlayerTargetDetector::targetInfo.targetDistance * aids.countSegments / aids.maxZoomDistance) + 1;
  return static_cast<float>(segment) <= aids.countSegments ? segment : -1;
}

void ZoomCamera::SetFov() { CameraSettings::instance->WorldCamera->fieldOfView = FovForTarget(); }

// --- Out ---

void ZoomCamera::TargetMissEventHandler() {
  ZoomOut();
  ResetSensitivities();
}

void ZoomCamera::ZoomOut() {
  if (!CustomiseSettings::AutoZoom) return;
  _zooming.Stop();
  StopZoom();
  // The routine and the tween are stopped even behind a scope, but the scope's view is not
  // widened.
  if (LooksThroughScope()) return;
  zoomTween = TweenFov(normalFov, zoomSettings().zoomOutTime, zoomSettings().zoomOutDelay).OnComplete(this, [] {
    RestartDrag();
    ResetSensitivities();
  });
}

void ZoomCamera::StopZoom() { Tweens::Kill(zoomTween); }

// Unlike ZoomOut, this sets normalFov at once, without a tween, and does so whatever AutoZoom
// says.
void ZoomCamera::HardStopZooming() {
  _zooming.Stop();
  StopZoom();
  CameraSettings::instance->WorldCamera->fieldOfView = normalFov;
  ResetSensitivities();
}

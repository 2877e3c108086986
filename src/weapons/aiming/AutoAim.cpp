/*
 * Turns the view onto a detected target, holds it there for a while and then gives the view back.
 * Events of the detector start Track, which only sets flags and waits; the turning itself happens
 * in AfterCameraLateUpdate, once the camera has done its own update. Two nodes share the work:
 * _pivot follows the target, and _autoAimPivot below it takes the player's drags. When the target
 * is lost, the drag is folded into _pivot, so the view stays where the player left it.
 */
#include "weapons/aiming/AutoAim.h"

#include "combatants/player/PlayerAimBounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/FPSCamera.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/WidgetRoot.h"
#include "foundation/storage/CustomiseSettings.h"
#include "weapons/aiming/AIMWatcher.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(AutoAim, Component) {}

namespace {

// In degrees of pitch. From here on the first turn counts as finished, and the hold no longer
// moves the pivot.
constexpr float steepestAim = 80;

/// Pitch and yaw within (-180, 180].
Vector3 SignedAngles(Vector3 angles) { return {BaseCamera::FixAngle(angles.x), BaseCamera::FixAngle(angles.y), 0}; }

/// The greatest for a near target.
float SpeedForTarget(float most, float least, float distanceOfLeast) {
  // At distance 0 this gives most, at distanceOfLeast it gives least, and halfway it gives their
  // mean.
  return Lerp(most, least, PlayerTargetDetector::targetInfo.targetDistance / distanceOfLeast);
}

bool IsCrosshairOnTarget() {
  // Needs a target; both callers test for one first.
  return PlayerTargetDetector::CoversScreenCenter(PlayerTargetDetector::targetInfo.target->aimBounds->aimCollider);
}

Vector3 CrosshairOnScreen() {
  // In a car the crosshair leaves the middle of the screen, so its place is taken from the
  // AIMWatcher.
  if (PlayerBehavior::MyPlayer()->CurrentCar() && AIMWatcher::instance)
    return WidgetRoot::CurrentCamera()->WorldToScreen(AIMWatcher::instance->object.Position());
  return {Screen::Width() / 2.0f, Screen::Height() / 2.0f, 0};
}

void HandDragsBack() {
  // Clears what the enabled camera has gathered, so that it goes on from the present view without
  // making up for older drags.
  const CameraModeControl& cameras = *CameraModeControl::instance;
  if (cameras.TPS->IsEnabled()) {
    cameras.TPS->OnStartRotation();
    cameras.TPS->ResetMouseDeltaLerped();
  } else if (cameras.FPS->IsEnabled()) {
    cameras.FPS->ResetMouseDelta();
    cameras.FPS->ResetMouseDeltaLerped();
  }
}

}  // namespace

void AutoAim::InitPivots(const Ref<SceneObject>& pivot, const Ref<SceneObject>& dinamicPivot,
                         const Ref<SceneObject>& autoAimPivot) {
  _pivot = pivot;
  _dinamicPivot = dinamicPivot;
  _autoAimPivot = autoAimPivot;
}

void AutoAim::OnEnable() {
  // Run after the camera's own late update, which would otherwise work over the angles set here.
  BaseCamera::AfterLateUpdate.Add(this, &AutoAim::AfterCameraLateUpdate);
  PlayerTargetDetector::OnTargetChange.Add(this, &AutoAim::TargetChangeEventHandler);
  PlayerTargetDetector::OnTargetMiss.Add(this, &AutoAim::TargetMissEventHandler);
  WeaponManager::onEndCooldownDash.Add(this, &AutoAim::RotateByDash);
}

void AutoAim::OnDisable() {
  // The events are static and can outlive this component, so each subscription made in OnEnable is
  // taken back.
  for (Event<>* event : {&BaseCamera::AfterLateUpdate, &PlayerTargetDetector::OnTargetChange,
                         &PlayerTargetDetector::OnTargetMiss, &WeaponManager::onEndCooldownDash})
    event->RemoveAll(this);
}

// --- Taking a target ---

void AutoAim::TargetChangeEventHandler() {
  const PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  // Melee weapons turn only when the dash allows it, whatever the aim helper setting says. Other
  // weapons need the setting, a weapon that supports it and a player on foot.
  if (me.Weapon()->weaponTypeSpecific == WeaponTypeSpecific::Melee) RotateByDash();
  else if (CustomiseSettings::AimHelper && me.Weapon()->zoomSettings.enableAutoAim && !me.inCar) RotateToTarget();
}

void AutoAim::RotateByDash() {
  if (PlayerBehavior::MyPlayer()->weaponManager->CanAutoRotateByDash()) RotateToTarget();
}

/// To his chest or his head: the one that is nearer to the crosshair, unless it is covered.
void AutoAim::RotateToTarget() {
  const PlayerBehavior& target = *PlayerTargetDetector::targetInfo.target;
  const auto fromCrosshair = [](const Ref<SceneObject>& part) {
    return Distance(CameraSettings::instance->WorldCamera->WorldToScreen(part->Position()), CrosshairOnScreen());
  };
  // A tie goes to the head, as the parts are swapped only when the chest is strictly nearer. Only
  // the nearer part is tested for obstacles; if it is covered, the other is taken without a test.
  Ref<SceneObject> nearer = target.headCollider, other = target.chestTransform;
  if (fromCrosshair(other) < fromCrosshair(nearer)) std::swap(nearer, other);
  currentTarget = PlayerTargetDetector::CheckObstacle(target, nearer->Position()) ? nearer : other;
  // Two routines must not overlap: the older one would clear the target at its end, in the middle
  // of the newer one's hold.
  _tracking.Stop();
  _tracking = StartRoutine(Track());
}

Routine AutoAim::Track() {
  // A copy, because the player may change weapons before the wait below is over.
  const auto aids = PlayerBehavior::MyPlayer()->Weapon()->zoomSettings;
  forcedRotation = true;
  co_await NextFrame();
  // The turn has a time limit. When it runs out the hold begins anyway, and from then on the pivot
  // looks straight at the target.
  for (float left = WeaponCommandSettings::instance().autoRotateTimeThreshold; left > 0; left -= Clock::FrameTime()) {
    // The limit is on the squared length, so arrival means within about 0.32 degrees. Signing the
    // difference makes 359.9 and 0.1 count as 0.2 apart.
    const bool hasArrived = SignedAngles(lerpedPivotRotation - newDesireRotation).SquaredLength() < 0.1f;
    // Without a previous direction TurnTowardTarget has not run yet, and the angles compared above
    // mean nothing.
    if (previousDesireRotation && (hasArrived || newDesireRotation.x >= steepestAim)) break;
    co_await NextFrame();
  }
  ResetAimParameters();
  smallMouseDeltaAim = _owedDrag = {};
  autoAim = true;
  co_await Seconds(CustomiseSettings::AutoFire ? aids.targetTrackingTimeAutoFire : aids.targetTrackingTime);
  // StopTracking would stop the very routine that is running here, so only the state is cleared.
  ResetTrackingParameters();
}

// --- Drags while it holds ---

void AutoAim::SetMouseDelta(Vector2 delta) {
  if (autoAim) smallMouseDeltaAim = delta;
}

void AutoAim::CheckAimInRect() {
  if (PlayerTargetDetector::targetInfo.target && !IsCrosshairOnTarget()) outOfRect = true;
}

void AutoAim::ResetAimParameters() {
  // The start angles and the gathered drag belong together, since TurnByDrag adds one to the
  // other. Renewing only the angles would count the same drag twice.
  const Vector3 angles = SignedAngles(_autoAimPivot->EulerAngles());
  startAimPivotAngX = angles.x;
  startAimPivotAngY = angles.y;
  bigMouseDeltaAim = {};
}

void AutoAim::AfterCameraLateUpdate() {
  if (!CameraModeControl::instance->GetCurrentCamera()) return;  // AIMCamera goes its own way
  // The drag turns the lower node first. TrackingTarget then moves the pivot above it and takes
  // the start angles again, so the next drag counts from the final view.
  if (autoAim && PlayerTargetDetector::targetInfo.target) TurnByDrag();
  TrackingTarget();
}

void AutoAim::TurnByDrag() {
  const CameraModeControl& cameras = *CameraModeControl::instance;
  float sensetivityAutoAim = cameras.GetCurrentCamera()->sensitivityX;
  const Vector2 drag =
      BaseCamera::Followed(_owedDrag, smallMouseDeltaAim, CameraSettings::instance->currentLerpHackMod);
  AddDrag(drag);
  if (IsCrosshairOnTarget()) {
    // On the target the turn is slower. The start is taken again and only this frame's drag is put
    // back, so nothing gathered before is scaled by the lower rate.
    sensetivityAutoAim *= WeaponCommandSettings::instance().sensitivityAutoAimMultiplier;
    ResetAimParameters();
    AddDrag(drag);
  }
  // A drag across the whole screen width turns by 30 times the sensitivity. With a sensitivity of
  // 5 and a width of 1500 a pixel is worth 0.1 degrees, so 100 pixels turn by 10.
  const Vector2 turn = bigMouseDeltaAim * (sensetivityAutoAim * 30 / static_cast<float>(Screen::Width()));
  // Pitch falls as the drag's y grows, hence the minus; yaw grows with x.
  _autoAimPivot->SetEulerAngles({startAimPivotAngX - turn.y, startAimPivotAngY + turn.x, 0});
  if (outOfRect && !CameraZoneEnabler::IsPointerDown()) ReturnToRest();
  // The return may have moved the node, so the start angles are read once more.
  ResetAimParameters();

  const TPSCamera& shoulder = *cameras.TPS;
  if (cameras.GetCurrentCamera()->sniperMode || !shoulder.IsEnabled()) return;
  // The shoulder offset runs along the node's own axes, which have just turned, so its place is
  // worked out again.
  _autoAimPivot->SetPosition(shoulder.pivotRelCenter + _autoAimPivot->Right() * shoulder.curShoulderLength +
                             _autoAimPivot->Up() * shoulder.curUpShoulderLength);
}

void AutoAim::AddDrag(Vector2 pixels) {
  constexpr float multiForMaxAngles = 1.1f;
  const BaseCamera& camera = *CameraModeControl::instance->GetCurrentCamera();
  const float pitch = BaseCamera::FixAngle(_autoAimPivot->EulerAngles().x);
  // The inverse of the rate in TurnByDrag, which turns the room left in degrees into pixels of
  // drag.
  const float pixelsPerDegree = static_cast<float>(Screen::Width()) / (camera.sensitivityX * 30);
  // The least y allowed. With 10 pixels a degree, a pitch of 30 and a MaxTopAngle of 50 it is (30
  // - 55) * 10 = -250, so a drag can add 25 degrees at most. With the pitch already past the limit
  // it is positive and pushes the view back.
  const float down = (pitch - camera.MaxTopAngle * multiForMaxAngles) * pixelsPerDegree;
  const float up = std::max(0.0f, (pitch - camera.MaxBottomAngle * multiForMaxAngles) * pixelsPerDegree);
  bigMouseDeltaAim += Vector2{pixels.x, pixels.y < down ? down : std::min(pixels.y, up)};
}

void AutoAim::ReturnToRest() {
  // An even speed in degrees a second. The other way, below, covers a share of what is left, so it
  // is quick at first and then slows down.
  if (moveTowards)
    return _autoAimPivot->SetLocalEulerAngles(MoveToward(SignedAngles(_autoAimPivot->LocalEulerAngles()), Vector3::Zero,
                                                         autoAimMoveSpeed * Clock::FrameTime()));
  const WeaponCommandSettings& tuning = WeaponCommandSettings::instance();
  // The nearer the target, the faster the return.
  const float rate =
      SpeedForTarget(tuning.returnAutoAimMaxSpeed, tuning.returnAutoAimMinSpeed, tuning.distanceToReturnForMaxSpeed);
  _autoAimPivot->SetLocalRotation(
      Lerp(_autoAimPivot->LocalRotation(), Quaternion::Identity, Clamp01(rate * Clock::FrameTime())));
}

// --- Following him ---

void AutoAim::TrackingTarget() {
  if (!forcedRotation) return;
  if (!currentTarget) return StopTracking();
  if (!autoAim) {
    TurnTowardTarget();
  } else if (BaseCamera::FixAngle(_pivot->EulerAngles().x) < steepestAim) {
    _pivot->SetForward(currentTarget->Position() - _dinamicPivot->Position());
    ResetAimParameters();
  }
  // At less than one unit a small step of either would swing the direction widely, so the view is
  // let go.
  if (Distance(currentTarget->Position(), _pivot->Position()) < 1) StopTracking();
}

void AutoAim::TurnTowardTarget() {
  // Computed at each use, since turning the pivot may move _dinamicPivot, and the last line needs
  // the direction after the turn.
  const auto way = [&] { return currentTarget->Position() - _dinamicPivot->Position(); };
  const WeaponCommandSettings& tuning = WeaponCommandSettings::instance();
  const float speed =
      SpeedForTarget(tuning.firstAutoAimMaxSpeed, tuning.firstAutoAimMinSpeed, tuning.distanceForMaxSpeed);
  const Vector3 now = SignedAngles(_pivot->EulerAngles());
  newDesireRotation = SignedAngles(Quaternion::Look(way()).EulerAngles());
  // The step is made along the signed difference, so from a yaw of 170 to -170 it goes 20 degrees
  // onward and not 340 back. MoveToward keeps a long frame from overshooting.
  lerpedPivotRotation =
      now + MoveToward(Vector3::Zero, SignedAngles(newDesireRotation - now), speed * Clock::FrameTime());
  // Where it does not gain on him, it goes along with his movement.
  if (previousDesireRotation && Angle(_pivot->Forward(), way()) >= previousAngleToTarget)
    lerpedPivotRotation += SignedAngles(newDesireRotation - *previousDesireRotation);

  _pivot->SetEulerAngles(lerpedPivotRotation);
  ResetAimParameters();
  // Both are kept for the next frame, which compares them to see whether the turn is gaining on
  // the target.
  previousDesireRotation = newDesireRotation;
  previousAngleToTarget = Angle(_pivot->Forward(), way());
}

// --- Letting go ---

void AutoAim::TargetMissEventHandler() {
  // Tracking ends first, so that nothing turns the pivot toward the old target once it has taken
  // over the drag.
  StopTracking();
  ResetAutoAim();
  CameraModeControl::instance->ResetSensitivityForAllCameras();
}

void AutoAim::StopTracking() {
  // Left running, Track would set autoAim again after the state is cleared.
  _tracking.Stop();
  ResetTrackingParameters();
}

void AutoAim::ResetTrackingParameters() {
  HandDragsBack();
  smallMouseDeltaAim = _owedDrag = {};
  currentTarget = nullptr;
  autoAim = forcedRotation = false;
  newDesireRotation = {};
  // Empty means that no step has been made yet, so the next turn does not measure against an old
  // target.
  previousDesireRotation.reset();
}

/// The pivot takes over what was dragged, so that the view does not jump.
void AutoAim::ResetAutoAim() {
  _pivot->SetPose(_autoAimPivot->Position(), Quaternion::Look(_autoAimPivot->Forward()));
  // Only after the pivot has read the node's world pose; done earlier, the dragged angle would be
  // lost.
  _autoAimPivot->SetLocalRotation(Quaternion::Identity);
  _autoAimPivot->SetLocalPosition({});
  ResetAimParameters();
  HandDragsBack();
}

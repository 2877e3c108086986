/*
 * Turns a view of its own by drags and recoil while the player aims. OnEnterSniperMode takes over
 * from the third-person camera, and OnExitSniperMode hands back to it. In each frame between,
 * Update turns the player to the view's heading and notes the camera's place; LateUpdate then
 * applies drag and kick, follows the target and takes the shared pivot along. ShowForTarget must
 * have set that target before the first such LateUpdate.
 */
#include "controls/aiming/AIMCamera.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "lobby/options/SensitivityChanger.h"
#include "market/shop/MarketControllerUI.h"

DESCRIBE(AIMCamera, Component) {
  FIELD(mainCamera).Required();
  FIELD(_container).Required();
  FIELD(minAng);
  FIELD(maxAng);
  FIELD(lerpMod);
}

thread_local Ref<AIMCamera> AIMCamera::instance;

void AIMCamera::Wake() {
  instance = this;
  AimSensivityChanger::OnAimSensitivityChanged.Add(this, &AIMCamera::UpdateSensitivity);
  UpdateSensitivity();
}

void AIMCamera::UpdateSensitivity() { _sensitivity = BaseCamera::StoredSensitivity("keyAimSensitivity"); }

// --- On and off ---

Routine AIMCamera::StartEnable() {
  co_await Until([] { return !MarketControllerUI::instance || !MarketControllerUI::instance->MarketActive(); });
  // The player may come later than the match scene, and his pivot is needed just below.
  co_await Until([] { return PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->animatorWrapper; });
  SetEnabled(true);
  SetPosition(*PlayerBehavior::MyPlayer()->fpsCamPivot);
  mainCamera->fieldOfView = 70;
  mainCamera->nearDistance = 0.01f;
}

void AIMCamera::OnEnterSniperMode() {
  activateCamera = true;
  _container->SetActive(true);
  TPSCamera& overShoulder = *TPSCamera::instance;
  overShoulder.cameraForShoot = mainCamera;
  overShoulder.mainCamera->SetEnabled(false);
  overShoulder.SetEnabled(false);
  // Drops what is left of an earlier kick or drag, which would otherwise turn the new view at
  // once.
  _angleForCamera = _angleForReturnRecoil = {};
  mouseDelta = _owedDrag = {};
}

void AIMCamera::OnExitSniperMode() {
  // Clearing the flag in the test makes a second exit, or one without an entry, do nothing.
  if (!std::exchange(activateCamera, false) || !TPSCamera::instance) return;
  _container->SetActive(false);
  TPSCamera& overShoulder = *TPSCamera::instance;
  overShoulder.mainCamera->SetEnabled(true);
  overShoulder.SetEnabled(true);
  overShoulder.SetAngleForCamera({});
  // Taken from this camera's aim, so that the third-person view can turn to the same point.
  overShoulder.startCameraHitPoint = GetCameraHitPoint();
  overShoulder.cameraForShoot = overShoulder.mainCamera;
}

void AIMCamera::SetPosition(const SceneObject& target) {
  object.SetPose(target.Position(), target.Rotation());
  _oldPosition = object.Position();
}

void AIMCamera::RotateCamera(const Quaternion& rotation) { object.SetRotation(rotation); }

Vector3 AIMCamera::GetCameraHitPoint() const {
  const RayHit hit = Physics::CastRay(object.Position(), object.Forward(), 800, TPSCamera::instance->defaultLayerCast);
  // With nothing hit within 800, a point 100 ahead stands for the aim.
  return hit ? hit.point : object.Position() + object.Forward() * 100;
}

// --- Turning ---

void AIMCamera::SetMouseDelta(Vector2 delta) {
  if (activateCamera) mouseDelta = delta;
}

void AIMCamera::SetAngle(Vector3 delta) {
  if (!activateCamera) return;
  _angleForCamera += delta;
  // The kick is booked twice: one copy is played into the view, the other is what ReturnRecoil
  // later takes back.
  _angleForReturnRecoil += delta;
}

void AIMCamera::Update() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!activateCamera || !player) return;
  // Turns him by the difference in heading alone: with the view at 90 and him at 70, by 20. His
  // pitch is left as it is.
  player->object.Turn({0, object.EulerAngles().y - player->object.EulerAngles().y, 0});
  _oldPosition = object.Position();
}

void AIMCamera::LateUpdate() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!activateCamera || !player) return;
  TurnByDrag();
  TurnByShare(_angleForCamera, 0.2f, 1);
  // While he fires, the debt only grows; it is paid back once he stops.
  if (!player->isShooting()) ReturnRecoil();
  object.SetPosition(_target->Position());
  // The pivot moves by as much as the camera has since Update noted its place, so it keeps its
  // distance to it.
  BaseCamera::pivot()->Move(object.Position() - _oldPosition);
  TPSCamera::instance->SetPivotRotation(object.EulerAngles());
  BaseCamera::AfterLateUpdate();  // no other camera is on, and the weapon fires from there
}

void AIMCamera::TurnByDrag() {
  const Vector2 turn =
      BaseCamera::Followed(_owedDrag, mouseDelta, lerpMod) * (_sensitivity * 30 / static_cast<float>(Screen::Width()));
  object.Turn({0, turn.x, 0});
  const Vector3 angles = object.EulerAngles();
  // Euler angles run from 0 to 360, so a look 10 degrees up reads as 350. FixAngle has to come
  // before the clamp, which would otherwise push it to maxAng. Roll is set back to 0.
  object.SetEulerAngles({std::clamp(BaseCamera::FixAngle(angles.x) - turn.y, minAng, maxAng), angles.y, 0});
}

void AIMCamera::ReturnRecoil() {
  constexpr float _speedReturnRecoil = 0.1f;
  TurnByShare(_angleForReturnRecoil, _speedReturnRecoil, -1);
}

void AIMCamera::TurnByShare(Vector3& left, float share, float direction) {
  constexpr float negligible = 0.015f;
  if (left == Vector3::Zero) return;
  // Takes a share of the rest, or all of it once what would remain after two more steps is
  // negligible; a mere share would never reach zero. A kick of 1 at a share of 0.2 goes 0.2, 0.16,
  // 0.128 and so on, and the 18th step takes the remainder.
  const Vector3 step = left.Length() * (1 - share) * (1 - share) < negligible ? left : left * share;
  left -= step;
  Vector3 angles = object.LocalEulerAngles() + step * direction;
  // Kicks obey the same pitch limits as drags.
  angles.x = std::clamp(BaseCamera::FixAngle(angles.x), minAng, maxAng);
  object.SetLocalEulerAngles(angles);
}

/*
 * Moves cameras by touch and by tweens. TouchCamera adds up finger movement into two angles and a
 * distance and places its camera from them in each update. MoveCamera swings behind a walking
 * character, or turns around him by the drag collected since the last frame. MoveJoystick hands
 * presses and drags on to a stick, and FlyCamera sways around a resting rotation until a flight to
 * a point gives it a new one.
 */
#include "controls/freecameras/TouchCameras.h"

#include "combatants/movement/ThirdPersonController.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/touch/Finger.h"
#include "foundation/GameLayers.h"
#include "hud/windows/WalkWindow.h"
#include "match/GameController.h"

// clang-format off
DESCRIBE(TouchCamera, Component) {
  FIELD(target); FIELD(cam); FIELD(maxFai); FIELD(minFai);
  FIELD(maxZoomDistance); FIELD(minZoomDistance); FIELD(zoomDistance); FIELD(deltaWeight); FIELD(damping);
  OPERATION(OnPress); OPERATION(OnHover);
}
DESCRIBE(MoveCamera, Component) {
  FIELD(camera).Required(); FIELD(target); FIELD(damping);
  OPERATION(OnPress); OPERATION(OnDrag);
}
DESCRIBE(MoveJoystick, Component) {
  FIELD(joystickObject);
  OPERATION(OnPress); OPERATION(OnDrag);
}
DESCRIBE(FlyCamera, Component) {
  FIELD(pointFlyPlayer).Required(); FIELD(pointStart).Required();
  OPERATION(FlyToStart); OPERATION(FlyToPlayer);
}
// clang-format on

thread_local Ref<FlyCamera> FlyCamera::instance;

namespace {

void SwingBehind(SceneObject& camera, const SceneObject& target, Vector3 offset, float share) {
  const float yaw = LerpAngle(camera.EulerAngles().y, target.EulerAngles().y, share);
  // The offset runs from the camera to the target, so it is subtracted. Turning it by yaw alone
  // keeps the camera's height above or below the target.
  camera.SetPosition(target.Position() - Quaternion::Euler(0, yaw, 0) * offset);
  camera.LookAt(target.Position());
}

}  // namespace

// --- Orbit and pinch ---

void TouchCamera::Start() {
  if (!cam) cam = GameController::instance->cameraGame;
  if (target) offset = target->Position() - cam->Position();
}

// The share is fixed for each call and doesn't depend on how long the frame took. It needs a
// target, from which Start has measured the offset.
void TouchCamera::translateToBack() { SwingBehind(*cam, *target, offset, Clock::LongestFrame * damping); }

void TouchCamera::Update() {
  const Vector2 drag = ReadFingers();
  theta += Radians(drag.x);
  fai = std::clamp(fai + Radians(drag.y), minFai, maxFai);
  const Vector3 center = target ? target->Position() : Vector3::Zero;
  // A direction of length 1, so zoomDistance is the true distance. Both angles and the limits of
  // fai are in radians, and a negative fai lifts the camera: at -30 degrees and a distance of 10
  // it stands 5 above the center.
  const Vector3 upVal{std::sin(theta) * std::cos(fai), -std::sin(fai), std::cos(theta) * std::cos(fai)};
  cam->SetPosition(center + upVal * zoomDistance);
  cam->LookAt(center);
}

bool TouchCamera::TouchZoneFilter(const Touch& touch) const {
  const Vector3 place = object.PointToLocal(Camera::Drawing(GameLayers::Interface)->ScreenRay(touch.position).origin);
  return activeTouch && object.Find<Widget>()->LocalRect().Contains(Vector2{place.x, place.y});
}

Vector2 TouchCamera::ReadFingers() {
  const std::vector<Touch>& touches = Input::Touches();
  const bool isWalking = WalkWindow::instance && WalkWindow::instance->joystickWalk->position != Vector2{};
  // While the walk stick is out of its middle, a single finger is taken to be the one on the stick
  // and doesn't turn the view. With two fingers, the one inside the zone turns it.
  if (touches.size() == 1) return !isWalking && TouchZoneFilter(touches[0]) ? touches[0].movement : Vector2{};
  if (touches.size() != 2) return {};
  const bool hasFirst = TouchZoneFilter(touches[0]), hasSecond = TouchZoneFilter(touches[1]);
  if (hasFirst && hasSecond) Pinch(touches[0], touches[1]);
  return hasFirst != hasSecond && isWalking ? touches[hasFirst ? 0 : 1].movement : Vector2{};
}

void TouchCamera::Pinch(const Touch& one, const Touch& other) {
  // Both fingers have to move in this frame, and not the same way, or it would be a swipe rather
  // than a pinch.
  if (one.phase != TouchPhase::Moved || other.phase != TouchPhase::Moved || Dot(one.movement, other.movement) > 0)
    return;
  const Vector2 curDist = one.position - other.position, prevDist = curDist - (one.movement - other.movement);
  // Fingers that spread from 200 to 220 apart bring the camera nearer by 20 times deltaWeight,
  // within the two limits.
  zoomDistance =
      std::clamp(zoomDistance - (curDist.Length() - prevDist.Length()) * deltaWeight, minZoomDistance, maxZoomDistance);
}

// --- Trail and drag ---

void MoveCamera::Start() {
  offset = target->Position() - camera->Position();
  controller = target->Find<ThirdPersonController>();
}

void MoveCamera::OnPress(bool isDown) {
  draggingByHand = isDown;
  if (!isDown) deltaPosition = {};
}

void MoveCamera::LateUpdate() {
  // Trails only while he walks and no finger holds the view. Otherwise the camera stays where it
  // is, apart from the drag, and keeps looking at him.
  if (!draggingByHand && controller->isMoving)
    return SwingBehind(*camera, *target, offset, Clock::FrameTime() * damping);
  const Vector2 drag = std::exchange(deltaPosition, {});
  // The right factor acts first: the turn around the vertical, then the tilt around the world's x
  // axis. Turning the arm from the target leaves its length as it was.
  const Quaternion turn = Quaternion::Euler(drag.y, 0, 0) * Quaternion::Euler(0, drag.x, 0);
  camera->SetPosition(target->Position() + turn * (camera->Position() - target->Position()));
  camera->LookAt(target->Position());
}

// --- A stick's zone ---

Ref<ParaboloidJoystickUI> MoveJoystick::jScript() const {
  return joystickObject ? joystickObject->Find<ParaboloidJoystickUI>() : nullptr;
}

void MoveJoystick::OnPress(bool isDown) {
  if (joystickObject) joystickObject->Send("OnPress", isDown);
}

void MoveJoystick::OnDrag() {
  if (jScript()) jScript()->OnDragNiple(Finger::Current().position);
}

bool MoveJoystick::isJoystickMoving() const { return jScript() && jScript()->position != Vector2{}; }

// --- Sway and fly ---

void FlyCamera::OnFlyComplete() {
  camIsFly = false;
  // Each sway is picked around this rotation and not around the last sway, so the view doesn't
  // wander off over time.
  prevRotation = object.LocalEulerAngles();
  StartShaking();
}

void FlyCamera::StartShaking() {
  const auto pick = [&] {
    return prevRotation +
           Vector3{static_cast<float>(Random::Shared().Range(-2, 3)), Random::Shared().Range(-3.0f, 4.0f), 0};
  };
  Vector3 sway = pick();
  // Picks again while the new angles are too close to the present ones, which would leave hardly a
  // movement to see. After ten tries it takes what it has, so the loop ends.
  for (int tries = 0; tries < 10 && Angle(sway, object.LocalEulerAngles()) <= 0.3f; ++tries) sway = pick();
  // Each sway starts the next when it completes, so the chain goes on until StopShaking.
  Tweens::LocalRotation(object, Quaternion::Euler(sway), 7).Ease(Ease::InOutBack).OnComplete(this, [this] {
    StartShaking();
  });
}

void FlyCamera::StopShaking() { Tweens::KillAllOf(object); }

void FlyCamera::FlyToPoint(const SceneObject& point) {
  if (point.Position() == object.Position()) return;
  // The sway has to end first, or its tween and the flight's would both drive the local rotation.
  StopShaking();
  camIsFly = true;
  Tweens::LocalRotation(object, point.LocalRotation(), 2).Ease(Ease::InOutBack);
  // Only this one of the two equally long tweens reports the end, so the sway is started once.
  Tweens::LocalPosition(object, point.Position(), 2).Ease(Ease::InOutBack).OnComplete(this, [this] {
    OnFlyComplete();
  });
}

// STAND-IN: he sinks to the ground by himself; there is neither steering nor a parachute, and the others see neither
// plane nor fall

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "modes/royale/PlaneController.h"

namespace {

Routine Sink(PlayerBehavior& player) {
  constexpr float falling = 40, underParachute = 12;                     // metres a second
  co_await Seconds(1);                                                   // until he can move
  for (float height = Infinity; player.object.Position().y < height;) {  // whatever he lands on
    height = player.object.Position().y;
    player.tController->verticalSpeed = player.inParachute ? -underParachute : -falling;
    player.tController->ResetFlyDown();  // the fall does not hurt
    co_await NextFrame();
    co_await NextFrame();
  }
  player.isFreeFalling = false;
  player.ParachuteStage(false);
}

}  // namespace

void PlayerBehavior::GetInPlane() {
  inPlane = true;
  SetVisiblePlayerBesidesControl(false);
  SetActiveComponentBesidesControl(false);
  const Ref<SceneObject> plane = PlaneController::instance->plane();
  object.SetParent(plane.Get());
  object.SetLocalPosition({});
  if (TPSCamera::instance) TPSCamera::instance->SetCamera(BaseCamera::CameraType::Plane, plane);
}

void PlayerBehavior::FreeFallStage() {
  if (!std::exchange(inPlane, false)) return;
  object.SetParent(nullptr);
  constexpr float goldenTurn = 137.5f;  // so that nobody lands on another's head
  const Vector3 beside = Quaternion::Euler(0, goldenTurn * static_cast<float>(ownerId()), 0) * Vector3::Forward * 4;
  const Vector3 below = object.Position() - Vector3::Up * 8 + beside;
  Respawn(below, Quaternion::Euler(0, object.EulerAngles().y, 0));
  RPC("Respawn", To::Others, ParkingPlace, Quaternion::Identity);  // his state stream says where
  isFreeFalling = true;
  StartRoutine(Sink(*this));
}

void PlayerBehavior::ParachuteStage(bool enable) {
  if (enable) isFreeFalling = false;
  inParachute = enable;
}

/*
 * Shows the player at the wheel where the barrel itself points, which can differ from where the
 * view points: a ray from the muzzle finds the spot, and a marker on the car window glides towards
 * it.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/physics/Physics.h"
#include "foundation/Smoothing.h"
#include "hud/windows/CarWindow.h"
#include "vehicles/cars/CarBehavior.h"

void CarBehavior::LateUpdate() {
  if (haveDriver() && getMainHuman() == PlayerBehavior::MyPlayer()) ShowAim();
}

void CarBehavior::ShowAim() {
  constexpr float reach = 100;
  const bool isAiming = carWithWeapon && Type != CarType::Boat && isMine() && objForDirectionShoot;
  // Comes before the return, or the markers would stay on once aiming ends.
  ShowAimMarkers(isAiming);
  if (!isAiming || !CarWindow::instance || !TPSCamera::instance) return;

  const Vector3 muzzle = objForDirectionShoot->Position(), forward = objForDirectionShoot->Forward();
  const RayHit hit = Physics::CastRay(muzzle, forward, reach, collisionLayer);
  // A miss counts as the full reach, and the camera's ray length caps both: a hit at 60 with a
  // rayLenght of 40 gives 40.
  const float distance = std::min(hit ? hit.distance : reach, TPSCamera::instance->rayLenght);
  const Vector3 place = CarWindow::WorldToUI(muzzle + forward * distance);
  const Vector3 whole{static_cast<float>(Rounded(place.x)), static_cast<float>(Rounded(place.y)), 0};
  SceneObject& marker = *CarWindow::instance->TankAimDynamic;
  marker.SetLocalPosition(Lerp(marker.LocalPosition(), whole, ShareInFrame(aimTime)));
}

void CarBehavior::ShowAimMarkers(bool areShown) {
  if (!CarWindow::instance) return;
  CarWindow::instance->TankAimDynamic->SetActive(areShown);
  CarWindow::instance->TankAimStatic->SetActive(areShown);
}

/*
 * Runs a helicopter as a vehicle: it switches the HeliController with the driver, lets the machine
 * hover when it is left in the air and drops it as a wreck on its death. GetIn leads to Enable,
 * while GetOut, or a frame without a driver, leads through Abandon to Disable. The ground trigger
 * decides there whether the rotors stop or go on turning. Hovering is a pair of tweens that
 * restart themselves, so StopAnimation has to end them before flight or physics takes over the
 * pose.
 */
#include "vehicles/helicopters/HelicopterBehavior.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/settings.h"
#include "hud/windows/FlyWindow.h"
#include "match/GameController.h"
#include "missions/achievements/AchievementsManager.h"
#include "vehicles/helicopters/HeliController.h"
#include "vehicles/helicopters/TriggerOnGround.h"

DESCRIBE(HelicopterBehavior, EntityBehavior) { FIELD(AimObject); }

void HelicopterBehavior::Wake() {
  heliContollerScript = object.Find<HeliController>();
  EntityBehavior::Wake();
  initialPosition = object.Position();
  initialRotation = object.Rotation();
  heliContollerScript->SetEnabled(false);
  heliContollerScript->StopRotors();
}

void HelicopterBehavior::Start() {
  EntityBehavior::Start();
  // Disable asks the ground trigger, which registers itself in its own Wake, so this call has to
  // wait until Start.
  if (!haveDriver()) Disable();
}

void HelicopterBehavior::OnEnable() {
  EntityBehavior::OnEnable();
  lastPositionForDistance = object.LocalPosition();
  UpdateAmo();
  StopAnimation();
  if (haveDriver()) StartAnimationPropeler();
}

// --- In use and parked ---

Ref<SceneObject> HelicopterBehavior::GetIn(Humanoid& player, int n) {
  const Ref<SceneObject> seat = EntityBehavior::GetIn(player, n);
  // Without a seat neither the controller nor the rotors are started.
  if (!seat) return nullptr;
  setIconMiniMap(true);
  HandOverToDriver();
  heliContollerScript->SetEnabled(true);
  Enable();
  if (player.isMine()) {
    if (FlyWindow::instance) FlyWindow::instance->SetWeaponVisible(carWithWeapon);
    UpdateAmo();
    GameController::instance->CheckInterfaceHelicopter(true);
  }
  return seat;
}

Ref<SceneObject> HelicopterBehavior::GetOut(Humanoid& player, bool withAnim) {
  cancelShoot();
  if (player.isMine()) GameController::instance->CheckInterfaceHelicopter(false);
  Abandon();
  return EntityBehavior::GetOut(player, withAnim);
}

void HelicopterBehavior::Abandon() {
  if (!triggerOnGroundSript->isOnGround()) AnimateInAir();
  heliContollerScript->SetEnabled(false);
  setIconMiniMap(false);
  Disable();
}

void HelicopterBehavior::Enable() {
  isStopDrive = false;
  EntityBehavior::Enable();
  // A sway still running would pull the helicopter back to its hovering place while the pilot
  // flies it.
  StopAnimation();
  StartAnimationPropeler();
}

void HelicopterBehavior::Disable() {
  constexpr float parkedMass = 60;
  EntityBehavior::Disable();
  isStopDrive = true;
  if (AimObject) AimObject->SetActive(false);
  // Off the ground the rotors keep turning, and on the owner's copy Abandon has already begun the
  // hovering.
  if (triggerOnGroundSript->isOnGround()) StopAnimationPropeler();
  rigidCar->mass = parkedMass;
}

void HelicopterBehavior::reset() {
  EntityBehavior::reset();
  heliContollerScript->SetEnabled(false);
  StopAnimationPropeler();
}

void HelicopterBehavior::StartAnimationPropeler() { heliContollerScript->StartRotors(); }

void HelicopterBehavior::StopAnimationPropeler() {
  StopAnimation();
  heliContollerScript->StopRotors();
}

// --- Death ---

void HelicopterBehavior::Kill(int iKillerId, const std::string& /*killerWeaponId*/, Vector3 /*hitPoint*/,
                              bool /*criticalDamage*/, const std::string& /*weaponId*/, const CallInfo& info) {
  if (isDead()) return;
  EntityBehavior::Kill(iKillerId, "", Vector3::Zero, false, NoWeapon, info);
  FallAsWreck();
}

void HelicopterBehavior::TakeAsWreck() {
  EntityBehavior::TakeAsWreck();
  FallAsWreck();
}

void HelicopterBehavior::FallAsWreck() {
  constexpr float wreckMass = 6000;
  heliContollerScript->SetEnabled(false);
  // This also kills the hover tweens, which would otherwise go on setting the pose of the falling
  // wreck.
  StopAnimationPropeler();
  rigidCar->usesGravity = true;
  rigidCar->mass = wreckMass;
  rigidCar->SetKinematic(!isMine());  // the others see it fall by its stream
}

// --- Left in the air ---

/// On its owner's copy, which the others follow.
void HelicopterBehavior::AnimateInAir() {
  if (!isMine()) return;
  lastPosition = object.LocalPosition();
  lastRotation = object.LocalEulerAngles();
  // A sway under way is kept, so a repeated call does not put a second tween on the same object.
  if (!animationPosition) AnimatePosition();
  if (!animationRotation) AnimateRotation();
}

namespace {

Vector3 RandomUpTo(Vector3 most) {
  Random& random = Random::Shared();
  return {random.Range(-most.x, most.x), random.Range(-most.y, most.y), random.Range(-most.z, most.z)};
}

// Drawn anew for each sway, so that position and rotation do not swing in step.
float TimeOfSway() { return Random::Shared().Range(2.0f, 2.3f); }

}  // namespace

void HelicopterBehavior::AnimatePosition() {
  // The target is measured from lastPosition and not from the end of the former sway, so the
  // offsets do not add up: it stays within 0.1 along x and z and 0.3 along y of that place.
  Tween& sway = Tweens::LocalPosition(object, lastPosition + RandomUpTo({0.1f, 0.3f, 0.1f}), TimeOfSway()).RealTime();
  // The end of one sway starts the next, until StopAnimation kills the tween.
  animationPosition = sway.OnComplete(this, [this] { AnimatePosition(); });
}

void HelicopterBehavior::AnimateRotation() {
  const Quaternion end = Quaternion::Euler(lastRotation + RandomUpTo({1, 0.3f, 5}));
  Tween& sway = Tweens::LocalRotation(object, end, TimeOfSway()).RealTime();
  animationRotation = sway.OnComplete(this, [this] { AnimateRotation(); });
}

void HelicopterBehavior::StopAnimation() {
  // The handles are emptied along with the kill, because AnimateInAir starts a sway only where its
  // handle is null.
  for (Ref<Tween>* sway : {&animationPosition, &animationRotation}) Tweens::Kill(std::exchange(*sway, nullptr));
}

// --- In each frame ---

void HelicopterBehavior::LateUpdate() {
  if (!haveDriver()) return Abandon();  // he has died in it, or left the match
  // The driver can be dereferenced here because the line above has returned without one. The
  // handover is repeated in each frame in which the two owners differ on a copy that is not mine.
  if (!isMine() && ownerId() != getMainHuman()->ownerId()) HandOverToDriver();
  inWater = triggerOnGroundSript->inWater();
  // Zeroed in each frame, so that the pull cannot build up while the helicopter is in water.
  if (inWater) heliContollerScript->CurEngineForce = 0;
  // Physics moves the owner's copy, and the others are kinematic and follow the stream. The two
  // flags are equal just when the body is in the opposite state, so it is set only on a change.
  if (rigidCar->IsKinematic() == isMine()) rigidCar->SetKinematic(!isMine());
  if (isMine() && haveDriver()) CountDistance();
  ShowAim();
}

void HelicopterBehavior::CountDistance() {
  const Vector3 before = std::exchange(lastPositionForDistance, object.LocalPosition());
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // A former position of exactly zero counts as unset, since measuring from it would add a jump
  // from the origin. The exchange has already stored the new place for the next frame.
  if (before == Vector3::Zero || !me) return;
  me->traveledDistanceInAir += Distance(before, lastPositionForDistance);
  AchievementsManager::CountWay(Deed::TravelInAir, me->traveledDistanceInAir);
}

void HelicopterBehavior::ShowAim() {
  constexpr float reach = 200, sizeByDistance = 0.2f, smallest = 4, offTheGround = 0.5f;
  if (!AimObject) return;
  const bool isAiming = carWithWeapon && haveDriver() && isMine();
  // No ray is cast unless the local player can aim, and the empty hit then hides the marker.
  const RayHit hit = isAiming ? Physics::CastRay(objForDirectionShoot->Position(), objForDirectionShoot->Forward(),
                                                 reach, collisionLayer)
                              : RayHit{};
  AimObject->SetActive(bool(hit));
  if (!hit) return;
  // This makes the marker's forward point into the surface, so going back along it by 0.5 lifts
  // the marker off the surface along the normal.
  AimObject->SetRotation(Quaternion::FromTo(-Vector3::Forward, hit.normal));
  AimObject->SetPosition(hit.point - AimObject->Forward() * offTheGround);
  // Grows with the distance to keep the marker visible: 4 up to a distance of 20, then a fifth of
  // it, so 40 at the full reach.
  AimObject->SetLocalScale(Vector3::One * std::max(hit.distance * sizeByDistance, smallest));
}

// --- Small things ---

bool HelicopterBehavior::setIconMiniMap(bool val) {
  if (!HasIcon()) return false;
  // The local player's own ride has its icon hidden. The result is true only when a shown icon
  // marks the helicopter as occupied.
  const bool isMyRide = val && PlayerBehavior::IsMyCurrentVehicle(this);
  ShowIcon(!isMyRide);
  if (isMyRide) return false;
  SetIconType(val ? "helicopterWithPlayer" : "helicopter");
  return val;
}

void HelicopterBehavior::UpdateAmo() {
  EntityBehavior::UpdateAmo();
  if (isMine() && FlyWindow::instance && PlayerBehavior::IsMyCurrentVehicle(this))
    FlyWindow::instance->SetCountHelicopterBullets(countBulletCar());
}

float HelicopterBehavior::GetCurrentSpeed() const { return heliContollerScript->Acceleration; }

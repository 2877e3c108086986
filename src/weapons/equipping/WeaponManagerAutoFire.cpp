/*
 * Each call of AutoFireLogic finds out what the crosshair is on, colours the crosshair by it and,
 * where auto-fire is set, holds or lets go the trigger. Two rays must agree on the same mortal:
 * one from the camera, and one from the muzzle or scope, so nothing counts that the shot itself
 * could not reach. The first ray also stores rayLength in the weapon, and the later choices about
 * range and blast read it, so it has to be cast before them. UpdateSupplementAim stands apart from
 * this: it casts its own ray from the muzzle and marks where that one ends.
 */
#include "combatants/player/PlayerAimBounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "foundation/storage/CustomiseSettings.h"
#include "match/GameController.h"
#include "modes/robbers/CRGate.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobBehavior.h"
#include "npc/street/EnemyBehavior.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/WeaponCar.h"
#include "weapons/aiming/AIMWatcher.h"
#include "weapons/aiming/AimHUD.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/explosives/ExplodingCharge.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

using Side = AimsController::AimPoint;

RayHit CastToward(Vector3 from, Vector3 point, float length) {
  return BaseCharge::CastShot(from, point - from, length, WeaponCommandSettings::instance().layerMaskForShooting);
}

// The collider may be a part deep below the mortal, so the search goes upwards. Scenery without a
// mortal above it gives null, just as a miss does.
Ref<Mortal> MortalOf(const RayHit& hit) { return hit ? hit.collider->object.FindAbove<Mortal>() : nullptr; }

/// Who does no harm, and stands there to be shot.
bool IsTarget(const Mortal& mortal) {
  // For an EnemyBehavior the answer of IsDummy is final, and the decoy test below is for the rest.
  if (const auto* enemy = dynamic_cast<const EnemyBehavior*>(&mortal)) return enemy->IsDummy();
  const auto* decoy = dynamic_cast<const FakeZombie*>(&mortal);
  return decoy && decoy->IsZombie();
}

/// In the streets only those who fight, and targets: nobody wants to fire at every passer-by that he looks at.
bool IsMob(const Mortal& mortal) {
  // For an EnemyBehavior that is no target, isAggressive alone decides. Other mortals must be a
  // MobBehavior.
  const auto* enemy = dynamic_cast<const EnemyBehavior*>(&mortal);
  return IsTarget(mortal) || (enemy ? enemy->isAggressive : dynamic_cast<const MobBehavior*>(&mortal) != nullptr);
}

/// Whether its blast would reach back from what the crosshair is on.
bool HurtsItsShooter(const BaseWeapon& weapon) {
  // Reads the rayLength that MortalUnderCrosshair stored in this frame. With an explosionRadius of
  // 7 a hit 5 away gives true, and one 9 away gives false. A charge without ExplodingCharge gives
  // false at any range.
  const Ref<SceneObject>& charge = weapon.charge.chargePrefab;
  const Ref<ExplodingCharge> blast = charge ? charge->Find<ExplodingCharge>() : nullptr;
  return blast && weapon.rayLength < blast->explosionRadius;
}

bool IsGate(const Mortal& mortal) { return dynamic_cast<const CRGate*>(&mortal); }

// The first kind that fits decides. Whoever is dead or immortal falls to Default, so that the
// crosshair does not turn hostile and auto-fire wastes no rounds on him.
Side SideOf(Mortal& mortal) {
  if (auto* player = dynamic_cast<PlayerBehavior*>(&mortal)) {
    if (PlayerBehavior::IsTeammate(player)) return Side::Team;
    return player->isDead() || player->IsImmortal() ? Side::Default : Side::Enemy;
  }
  if (IsMob(mortal)) return mortal.isDead() ? Side::Default : Side::Enemy;
  if (IsGate(mortal)) return BaseCharge::IsFriend(mortal) ? Side::Default : Side::Enemy;
  // A vehicle takes the side of its main human, and an empty one is nobody's enemy.
  const auto* vehicle = dynamic_cast<EntityBehavior*>(&mortal);
  if (!vehicle || !vehicle->getMainHuman()) return Side::Default;
  return PlayerBehavior::IsTeammate(dynamic_cast<PlayerBehavior*>(vehicle->getMainHuman().Get())) ? Side::Team
                                                                                                  : Side::Enemy;
}

}  // namespace

// --- What the crosshair is on ---

void WeaponManager::AutoFireLogic() {
  const Ref<AimsController>& crosshair = AimsController::instance;
  // Everything below uses the weapon, the camera and the GameController without asking again, so
  // this test has to come first.
  if (!CanAutofire()) {
    if (crosshair) crosshair->SetColor(Side::Default);
    if (CustomiseSettings::AutoFire) _player->SetIsShooting(false);
    return;
  }
  const Ref<Mortal> seen = MortalUnderCrosshair();
  // The second ray is cast only if the first found a mortal and he may shoot. If the muzzle sees
  // something else, such as a wall beside him, the side stays Default.
  const Side side = seen && _player->MayShoot() && MortalBeforeMuzzle() == seen ? SideOf(*seen) : Side::Default;
  if (crosshair) crosshair->SetColor(side);

  if (side == Side::Enemy) return FireAndCantReachTargetControll(*seen);
  const WeaponTypeSpecific kind = _equipWeapon->weaponTypeSpecific;
  if (AimHUD::instance && kind != WeaponTypeSpecific::Melee && kind != WeaponTypeSpecific::Grenades)
    AimHUD::instance->ShowCantReachTarget(false);
  // A shot that he began with the button is not cut off here.
  if (FiresByItself() && !_player->isShootingFromButton) StopShooting();
}

bool WeaponManager::CanAutofire() const {
  const PlayerBehavior& player = *_player;
  return GameController::instance && TPSCamera::instance && !player.isDead() && !player.inParachute &&
         !player.isFreeFalling && !player.inPlane && _equipWeapon && _equipWeapon->IsEnabled();
}

Vector3 WeaponManager::AimPoint() const {
  // In a car the aim comes from AIMWatcher if there is one, otherwise from the GameController,
  // which must exist by then.
  return _player->inCar && AIMWatcher::instance ? AIMWatcher::instance->AimTarget() : GameController::instance->aimHit;
}

/// Also tells the weapon how far that is.
Ref<Mortal> WeaponManager::MortalUnderCrosshair() {
  const TPSCamera& view = *TPSCamera::instance;
  const Vector3 muzzle = _equipWeapon->PointForShoot();
  // The camera stands apart from the muzzle, so that gap is added to the weapon's reach. With 4
  // between them and a maxDistance of 50 the ray is 54 long.
  const float length = Distance(view.object.Position(), muzzle) + _equipWeapon->maxDistance;
  const RayHit hit = CastToward(view.cameraForShoot->object.Position(), AimPoint(), length);
  // Measured from the muzzle and not from the camera, as range and blast count from there. A miss
  // stores the full length of the ray.
  _equipWeapon->rayLength = hit ? Distance(muzzle, hit.point) : length;
  return MortalOf(hit);
}

Ref<Mortal> WeaponManager::MortalBeforeMuzzle() const {
  const BaseWeapon& weapon = *_equipWeapon;
  const Vector3 aim = AimPoint();
  // On foot, an aim point beside or behind him gives nobody. The camera can see such a point, for
  // instance between itself and his back.
  if (!_player->inCar && Angle(object.Forward(), aim - object.Position()) >= 90) return nullptr;
  const bool isScoped = !_player->inCar && weapon.inOpticalAIM && weapon.positionAimCamera;
  return MortalOf(
      CastToward(isScoped ? weapon.positionAimCamera->Position() : weapon.PointForShoot(), aim, weapon.maxDistance));
}

// --- Firing by itself ---

bool WeaponManager::FiresByItself() const {
  return _equipWeapon->weaponTypeSpecific != WeaponTypeSpecific::Grenades && CustomiseSettings::AutoFire;
}

void WeaponManager::FireAndCantReachTargetControll(const Mortal& enemy) {
  if (!FiresByItself()) return;
  // Only targets are spared for the sake of his own health. A real enemy is fired at even from
  // within the blast.
  const bool isWorthIt = !IsTarget(enemy) || !HurtsItsShooter(*_equipWeapon);
  // Out of range, or with no finger on the camera zone, the trigger is let go unless the button
  // holds it. In range, mobs and gates are fired at straight away, but another enemy must also be
  // the one that PlayerTargetDetector has chosen. If he is not, the flag stays as it was.
  if (!isWorthIt || _equipWeapon->rayLength > _equipWeapon->currentShootDistance ||
      !CameraZoneEnabler::IsPointerDown()) {
    if (!_player->isShootingFromButton) SetShootingFlag(false);
  } else if (IsMob(enemy) || IsGate(enemy) || PlayerTargetDetector::targetInfo.target.Get() == &enemy)
    SetShootingFlag(true);
}

/// Not while the crosshair stays near the target.
void WeaponManager::StopShooting() {
  const Ref<PlayerBehavior>& target = PlayerTargetDetector::targetInfo.target;
  // Keeps the fire going when the ray slips past a moving target for a moment, as long as his
  // wider auto-fire collider still covers the middle of the screen.
  const bool isNear = target && _equipWeapon->zoomSettings.enableColliderForAutoFire &&
                      CameraZoneEnabler::IsPointerDown() &&
                      PlayerTargetDetector::CoversScreenCenter(target->aimBounds->aimColliderForAutoFire);
  if (!isNear) SetShootingFlag(false);
}

void WeaponManager::SetShootingFlag(bool isShooting) {
  // In a car the flag goes to the weapon of the car and not to the player. A car without one
  // ignores it.
  if (!_player->inCar) return _player->SetIsShooting(isShooting);
  const auto* car = dynamic_cast<CarBehavior*>(_player->CurrentCar().Get());
  if (car && car->weaponCar) car->weaponCar->SetIsShooting(isShooting);
}

// --- Where the shot would really land ---

void WeaponManager::UpdateSupplementAim() {
  const Ref<AimsController>& crosshair = AimsController::instance;
  if (!crosshair) return;
  using enum WeaponTypeSpecific;
  const WeaponTypeSpecific kind = _equipWeapon ? _equipWeapon->weaponTypeSpecific : Non;
  // Empty hands give the kind Non, so the first test also keeps the later ones from reaching
  // through an empty _equipWeapon.
  const bool isWanted = kind != Non && kind != Melee && kind != Grenades && !_equipWeapon->inOpticalAIM &&
                        _player->MayShoot() && _player->StartPVPInProps() &&
                        !(TPSCamera::instance && TPSCamera::instance->IsObserving());
  // Without a limit of range, so the mark also shows on what lies beyond maxDistance.
  const RayHit hit = isWanted ? CastToward(_equipWeapon->PointForShoot(), AimPoint(), Infinity) : RayHit();
  if (hit) crosshair->ActivateSupplementAim(hit.point, Distance(object.Position(), hit.point));
  else crosshair->DeactivateSupplementAim();
}

/*
 * A grenade in the local player's hand draws its arc each frame, and a held trigger starts the
 * throw. The arc is more than a picture: its points and the need for a rebound, both worked out in
 * LateUpdate, are handed to the charge at the moment of release. Shoot only starts a routine,
 * which waits for the swing, lets the grenade go and then waits for the arm to come back. Until
 * then no other throw can begin, and switching the weapon off breaks the routine off.
 */
#include "weapons/explosives/GrenadeWeapon.h"

#include "buffs/PlayerBuffManager.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ItemConsumable.h"
#include "match/GameController.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/explosives/OnChargeExplosion.h"
#include "weapons/explosives/TrajectoryUI.h"

DESCRIBE(GrenadeWeapon, BaseWeapon) {
  FIELD(_strengthOfThrow);
  FIELD(_highOfThrow);
  FIELD(_pointsCount);
  FIELD(_angleToEnableVisualise);
  FIELD(_multiLerpRotation);
}

thread_local Event<GrenadeWeapon&> GrenadeWeapon::OnUseGenade;

// --- In the hand ---

void GrenadeWeapon::Start() {
  // In the hands of others _grenadeTrajectory stays empty, and the methods that draw take that as
  // the sign to do nothing.
  if (!IsInMyHand()) return;
  _grenadeTrajectory = TrajectoryUI::instance();
  _explosionRadiusDefault = charge.chargePrefab->Find<OnChargeExplosion>()->explosionRadius;
  _grenadeColliderRadius = charge.chargePrefab->Find<SphereCollider>()->Radius();
  UseExplosionRadiusBuff();
}

void GrenadeWeapon::OnEnable() {
  BaseWeapon::OnEnable();
  if (!IsInMyHand()) return;
  // Does nothing before Start has fetched the display, which is why Start calls it too. Later it
  // picks up buffs that changed while the weapon was away.
  UseExplosionRadiusBuff();
  myPlayer->weaponManager->SmoothlyChangePointForGrenadeTrajectory(myPlayer->tController->playerState);
  if (WalkWindow::instance) WalkWindow::instance->ActivateButRecharge(false);
  StopShoot();
}

void GrenadeWeapon::OnDisable() {
  BaseWeapon::OnDisable();
  // Putting the weapon away during the swing keeps the grenade and drops nothing.
  StopWaitForThrowGrenadeAnimation(false);
  HideTrajectory();
}

void GrenadeWeapon::UseExplosionRadiusBuff() {
  if (!_grenadeTrajectory) return;
  const Ref<PlayerBuffManager> buffs = myPlayer->buffManager;
  // The buff is an addition and not a factor: a radius of 7 and a buff of 1.4 make 8.4.
  currentExplosionRadius =
      _explosionRadiusDefault + (buffs ? buffs->GetBuff(BuffType::ExplosionRadius, _explosionRadiusDefault) : 0);
  _grenadeTrajectory->SetExplosionRadius(currentExplosionRadius);
}

// --- The arc ---

void GrenadeWeapon::LateUpdate() {
  if (!_grenadeTrajectory) return;
  if (myPlayer->isDead() || isCooldownGrenade() || _grenadeWasThrown) return HideTrajectory();
  if (TPSCamera::instance) {
    SceneObject& start = _pointForStartDrawTrajectory();
    const Vector3 own = start.EulerAngles();
    // Only the pitch follows the camera. The other two angles remain those of the point itself.
    start.SetEulerAngles({TPSCamera::instance->object.EulerAngles().x, own.y, own.z});
  }
  DrawThrowTrajectory();
}

SceneObject& GrenadeWeapon::_pointForStartDrawTrajectory() const {
  return myPlayer->inCar ? CurrentPointForShoot() : *myPlayer->weaponManager->GrenadePointForTrajectory();
}

void GrenadeWeapon::HideTrajectory() const {
  if (!_grenadeTrajectory) return;
  _grenadeTrajectory->DisableExplosionVisualization(false);
  _grenadeTrajectory->DisableTrajectoryDrawing();
}

void GrenadeWeapon::DrawThrowTrajectory() {
  // The arc must be calculated first, as the landing and both drawing calls read the points that
  // it leaves behind.
  ShowLanding(CalculateTrajectory());
  _grenadeTrajectory->SetDotLine(_listTrajectoryPoints.front(), _listTrajectoryPoints.back(), false);
  _grenadeTrajectory->DrawTrajectoryLine(_listTrajectoryPoints);
}

RayHit GrenadeWeapon::CalculateTrajectory() {
  constexpr float drop = 10, beyond = 100;
  const LayerMask layers = WeaponCommandSettings::instance().layerMaskForShooting;
  const SceneObject& start = _pointForStartDrawTrajectory();
  const Vector3 way = start.Forward() * _strengthOfThrow - Vector3::Up * drop;
  std::vector<Vector3>& arc = _listTrajectoryPoints;
  arc.clear();

  RayHit hit;
  for (int i = 0; i < _pointsCount && !hit; ++i) {
    // Runs from -1 through 0 at the top towards 1, which makes the added height a parabola. With
    // 20 points, point 0 gets none of _highOfThrow, point 10 all of it and point 15 three
    // quarters.
    const float fromTop = 2.0f * (i - _pointsCount / 2) / _pointsCount;
    const Vector3 point =
        start.Position() + way * i / _pointsCount + Vector3::Up * _highOfThrow * (1 - fromTop * fromTop);
    // Each cast spans two steps, from the point before the last to the new one. On a hit the point
    // between them is dropped, as it may already lie behind the obstacle, and the arc ends where
    // the cast began.
    if (i >= 2) hit = Physics::CastSegment(arc[i - 2], point, layers);
    if (hit) arc.pop_back();
    else arc.push_back(point);
  }
  // The arc met nothing, so it goes on straight in the direction of its last step.
  if (!hit) hit = Physics::CastRay(arc.back(), arc.back() - arc[arc.size() - 2], beyond, layers);
  // Set back by the radius of the grenade, so that its middle ends in front of the surface and not
  // in it.
  if (hit) arc.push_back(hit.point + (arc.back() - hit.point).Normalized() * _grenadeColliderRadius);
  return hit;
}

void GrenadeWeapon::ShowLanding(const RayHit& landing) {
  TrajectoryUI& display = *_grenadeTrajectory;
  // On a wall, a steep slope or no ground at all the grenade will not stay, so no blast is shown
  // there. The throw reads this flag later.
  _needReboundAfterCollision = !landing || Angle(landing.normal, Vector3::Up) >= _angleToEnableVisualise;
  if (_needReboundAfterCollision) return display.DisableExplosionVisualization(true);
  display.SetExplosionPosition(_listTrajectoryPoints.back());
  // Turns towards the slope little by little, as the normal can jump from one frame to the next.
  display.SetExplosionTransformUp(
      Lerp(display.ExplosionTransformUp(), landing.normal, _multiLerpRotation * Clock::FrameTime()));
  display.TurnOnExplosionVisualization(true);
}

// --- The throw ---

void GrenadeWeapon::Update() {
  // Asks again in every frame while the trigger is held. Shoot itself refuses as long as a throw
  // is under way.
  if (IsInMyHand() && !myPlayer->isDead() && lastStart) Shoot(lastDamagePoint);
}

Vector3 GrenadeWeapon::Shoot(Vector3) {
  // The point it is given plays no part, since the direction is taken from the crosshair at
  // release.
  if (IsThrowingGrenade() || !canShoot()) return Vector3::Zero;
  _throw = StartRoutine(WaitForThrowGrenadeAnimation());
  SetChargerAmmoNew(chargerAmmoNew() - 1);
  if (object.IsActive()) ShotDelay();
  return Vector3::Zero;
}

Routine GrenadeWeapon::WaitForThrowGrenadeAnimation() {
  constexpr float swing = 0.8f;
  // Lying down doubles the time before release: 1.6 s instead of 0.8. The arm then needs another
  // 0.8 s in either case.
  co_await Seconds(myPlayer->tController->playerState == PlayerState::Liedown ? 2 * swing : swing);
  if (GameController::instance) Release();
  co_await Seconds(swing);
  _grenadeWasThrown = false;
}

void GrenadeWeapon::Release() {
  // Keeps the arc hidden while the arm comes back, and tells a later break-off that the grenade
  // has already left.
  _grenadeWasThrown = true;
  // What is passed on as the distance is the explosion radius, with the buff in it.
  SimpleShoot(PointForShoot(), AimedDirection(), currentExplosionRadius);
  substructAmmo(1);
  OnUseGenade(*this);
  StartCooldown();
  SelectLastWeaponWithDelay(0.2f);
}

Vector3 GrenadeWeapon::AimedDirection() {
  float distance = 0;
  return GetDirectionWithAccuracytyFromPoint(PointForShoot(), GameController::instance->aimHit, spreadWeapon(),
                                             distance);
}

void GrenadeWeapon::SimpleShoot(Vector3 muzzle, Vector3 direction, float distance) {
  Launch(muzzle, direction, distance, _listTrajectoryPoints, _needReboundAfterCollision);
  myPlayer->weaponManager->SetVisibleWeapon(false);
}

void GrenadeWeapon::Launch(Vector3 muzzle, Vector3 direction, float distance, const std::vector<Vector3>& path,
                           bool withRebound) {
  StartParticle();
  CalculetionDeltaShakeShoot();
  charge.ShootProjectile({Damage(), 1, maxDistance, muzzle, direction, lastShootingLayerMask, distance}, path,
                         withRebound);
}

void GrenadeWeapon::StartCooldown() const {
  if (ItemGrenade() && InventoryController::instance)
    InventoryController::instance->grenadeCooldown.UseGrenade(ItemGrenade());
}

void GrenadeWeapon::SelectLastWeaponWithDelay(float seconds) {
  // The weapon may be gone when this runs, so nothing of it is captured and all is looked up anew.
  // If he has chosen another weapon meanwhile, that choice stands.
  CoroutineRunner::Invoke(seconds, [] {
    const Ref<::PlayerInventory> inventory = InventoryController::Inventory();
    if (PlayerBehavior::MyPlayer() && inventory && ItemAs<::ItemGrenade>(inventory->SelectedWeapon()))
      inventory->SelectLastWeapon();
  });
}

// --- A throw that is broken off ---

void GrenadeWeapon::StopWaitForThrowGrenadeAnimation(bool dropGrenade) {
  // Has to be worked out before the next two lines, which wipe out both things that it depends on.
  const bool isStillHeld = IsThrowingGrenade() && !_grenadeWasThrown;
  _throw.Stop();
  _grenadeWasThrown = false;
  if (isStillHeld && dropGrenade) DropGrenadeUnderMyself();
}

void GrenadeWeapon::DropGrenadeUnderMyself() {
  // The empty path keeps it from following the arc that was drawn for the throw.
  Launch(PointForShoot(), AimedDirection(), currentExplosionRadius, {}, true);
  substructAmmo(1);
  StartCooldown();
}

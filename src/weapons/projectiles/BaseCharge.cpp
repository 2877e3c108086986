/*
 * Turns a shot into its effect, by the type of the charge: a ray for bullets, a sphere for blows,
 * and a launched object for what flies. Bullets and blows come straight to `SendDamage`, while
 * launched objects get the damage and the weapon through `InitCharge`. `SendDamage` sorts out
 * misses, friends and heads, `Hurt` adds buffs and stance, and `PassOnEffects` adds bleeding and
 * the like. The effects of a hit are applied only on the device that owns the weapon. The owner
 * must be set by `Init` before the first shot, as the rest goes through it.
 */
#include "weapons/projectiles/BaseCharge.h"

#include <algorithm>

#include "buffs/PlayerBuffManager.h"
#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "catalogue/ownership/DurabilityManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/SwitchFPSCamera.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Camera.h"
#include "foundation/ZAVDebug.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "inventory/items/ItemWeapon.h"
#include "match/GameController.h"
#include "modes/robbers/CRGate.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/aiming/EnemyWatcher.h"
#include "weapons/aiming/WeaponTargetDetector.h"
#include "weapons/effects/Impact.h"
#include "weapons/explosives/GrenadeWeapon.h"
#include "weapons/explosives/OnChargeExplosionHoming.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/projectiles/OnChargeWave.h"

DESCRIBE_RECORD(BaseCharge) {
  FIELD(type);
  FIELD(chargePrefab);
  FIELD(damageType);
  FIELD(directionModifire);
  FIELD(weight);
  FIELD(updateTime);
  FIELD(maxCountOfRemainingOnScene);
}

namespace {

bool IsHead(const Collider& collider) { return collider.object.tag == "ShootHead"; }
// Holds only for the collider on the player's own object; those of his head and limbs sit on
// objects below it.
bool IsCapsule(const Collider& collider) { return bool(collider.object.Find<PlayerBehavior>()); }
/// One of the computer's people: they are made of triggers, in which a charge that begins within them meets nobody.
bool IsOfTriggers(const Collider& collider) {
  const Ref<Mortal> mortal = collider.IsTrigger() ? collider.object.FindAbove<Mortal>() : nullptr;
  return mortal && !mortal->IsVehicle();
}
bool IsPlayedTogether() { return !settings::offlineMode() && Network::IsConnected(); }

Ref<Mortal> MortalAround(const SceneObject& part) {
  // The parents are asked first; a collider that sits above its Mortal is found by the second
  // search.
  const Ref<Mortal> above = part.FindAbove<Mortal>();
  return above ? above : part.FindBelow<Mortal>();
}

/// The one that a gun is mounted on; none for a weapon in somebody's hands.
Ref<EntityBehavior> VehicleOf(const BaseWeapon& gun) {
  return gun.weaponType == WeaponType::VehicleGun ? gun.object.FindAbove<EntityBehavior>() : nullptr;
}

/// That vehicle, or the player who has it in his hands, on foot.
Ref<Mortal> CarrierOf(const BaseWeapon& gun) {
  if (const Ref<EntityBehavior> vehicle = VehicleOf(gun)) return vehicle;
  // Who rides has no carrier here, so `Launch` makes no check between him and his muzzle.
  return gun.myPlayer && !gun.myPlayer->IsRiding() ? gun.myPlayer : nullptr;
}

RayHit CastPast(const Mortal& carrier, const Ray& ray, float length, LayerMask layers) {
  // The carrier's own parts are skipped, so he can't hit himself, and so are the capsules of all
  // players, which enclose the parts that count.
  const auto isHis = [&](const SceneObject& part) { return &part == &carrier.object || part.IsBelow(carrier.object); };
  for (const RayHit& hit : Physics::CastRayThrough(ray.origin, ray.direction, length, layers))
    if (!IsCapsule(*hit.collider) && !isHis(hit.collider->object)) return hit;
  return {};
}

/// The muzzle may reach into who stands close, or past him.
RayHit CastToMuzzle(const Mortal& carrier, Vector3 muzzle, LayerMask layers) {
  // Covers just the stretch from the carrier's middle to the muzzle, which a ray from the muzzle
  // onwards would miss.
  const Vector3 middle = carrier.GetPositionForChargeHit();
  return CastPast(carrier, {middle, muzzle - middle}, Distance(middle, muzzle), layers);
}

RayHit CastShotOf(const EntityBehavior& vehicle, const Ray& ray, float length, LayerMask layers) {
  // A hit before the muzzle wins over all that lies beyond it.
  const RayHit close = CastToMuzzle(vehicle, ray.origin, layers);
  return close ? close : CastPast(vehicle, ray, length, layers);
}

}  // namespace

void BaseCharge::Init(BaseWeapon& weapon) { owner = weapon; }

void BaseCharge::Shoot(const Shot& shot) {
  switch (type) {
    case ChargeType::Bullet:
      return ShootBullet(shot);
    case ChargeType::Mele:
      return ShootMele(shot);
    case ChargeType::Projectile:
      // An empty path and rebound are the defaults for a plain shot; `ShootProjectile` can also be
      // called directly with a path.
      return ShootProjectile(shot, {}, true);
    case ChargeType::Homing:
      return ShootHoming(shot);
    case ChargeType::Remaining:
      return ShootRemaining(shot);
    case ChargeType::Growing:
      return ShootGrowing(shot);
    case ChargeType::Area:
    case ChargeType::Continuous:
      return ZAVDebug::LogError(Join("A charge of the type ", ToText(type), " emits nothing."));
    case ChargeType::non:
      return;
  }
}

// --- Bullets ---

RayHit BaseCharge::CastShot(Vector3 origin, Vector3 direction, float length, LayerMask layers) {
  // The single ray is enough for walls and the like. Only when it meets a player's capsule is the
  // ray sent through everything, to find the part within.
  RayHit first = Physics::CastRay(origin, direction, length, layers);
  if (!first || !IsCapsule(*first.collider)) return first;
  for (RayHit& hit : Physics::CastRayThrough(origin, direction, length, layers))
    if (!IsCapsule(*hit.collider)) return hit;
  // Only capsules were on the way: the shot went past head and limbs, and counts as a miss.
  return {};
}

/// In first person his weapon is drawn by a camera of its own, and seems to be elsewhere than it is.
static Vector3 SeenMuzzle(const BaseWeapon& weapon, Vector3 muzzle) {
  const Ref<CameraModeControl>& cameras = CameraModeControl::instance;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Applies to the local player's weapon in first person; for all others the real muzzle is right.
  if (!cameras || cameras->mainCameraType != MainCameraType::FPSCamera || !me || weapon.myPlayer != me) return muzzle;
  const Ref<Camera>& own = me->fpsCamera->GetCurrentCamera();
  // The point goes to the screen by the weapon's camera and back into the world by the main one,
  // so both show it at the same spot.
  return own ? CameraSettings::instance->WorldCamera->ScreenToWorld(own->WorldToScreen(muzzle)) : muzzle;
}

// The shot is taken by value because its damage may be changed below.
void BaseCharge::ShootBullet(Shot shot) const {
  BaseWeapon& weapon = *owner;
  Ray ray{shot.startPoint, shot.direction};
  // Through a sight the ray starts at the aiming camera, and the spread is applied to the new
  // direction from there.
  if (weapon.inOpticalAIM && weapon.positionAimCamera) {
    ray.origin = weapon.positionAimCamera->Position();
    ray.direction = weapon.GetDirectionWithAccuracytyFromPoint(ray.origin, GameController::instance->aimHit,
                                                               weapon.spreadWeapon(), shot.distance);
  }
  // What is that near may lie beside or behind the muzzle.
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (shot.distance < 1 && player && player->enemyWatcher && player->Weapon() == owner)
    ray = player->enemyWatcher->FromCenterScreenToAimHUD();

  // Where the bullet ends if it meets nothing.
  Vector3 end = shot.startPoint + shot.direction * shot.distance;
  const Ref<EntityBehavior> vehicle = VehicleOf(weapon);
  // Only a mounted gun also checks the stretch before its muzzle and skips its own vehicle.
  if (const RayHit hit = vehicle ? CastShotOf(*vehicle, ray, shot.maxDistance, shot.layer)
                                 : CastShot(ray.origin, ray.direction, shot.maxDistance, shot.layer)) {
    const Ref<Mortal> mortal = MortalAround(hit.collider->object);
    end = hit.point;
    if (!weapon.isMine()) weapon.StartOnlineShoot(end);  // on his own device it would pull the trigger again
    if (shot.weakensOnItsWay) {
      // Has to be set before `DamageOfPellet()`, which is given no distance of its own.
      weapon.rayLength = hit.distance;
      shot.damage = weapon.DamageOfPellet();
    }
    SendDamage(mortal, shot.damage, *hit.collider, end);
    // Marks are left on things only, not on whoever can be hurt.
    if (!mortal) Impact::ShowAt(hit);
  }
  weapon.RiseEvent(owner, "OnlineShoot", {end});
  // The drawn bullet starts at the seen muzzle, but the ray above has already decided the hit.
  if (!weapon.inOpticalAIM) ShowCharge(SeenMuzzle(weapon, shot.startPoint), end, shot.layer);
}

void BaseCharge::ShowCharge(Vector3 startPoint, Vector3 endPoint, LayerMask layer) const {
  // A weak device draws its owner's bullets only.
  if (type != ChargeType::Bullet || !chargePrefab || (Device::isWeakDevice() && !owner->isMine())) return;
  SceneObject& bullet = Copy(
      *chargePrefab, {.name = "bullet", .position = startPoint, .rotation = Quaternion::Look(endPoint - startPoint)});
  if (const Ref<OnChargeObj> flight = bullet.Find<OnChargeObj>())
    flight->InitCharge(startPoint, endPoint, owner->Damage(), ignoreColliders, layer, owner);
}

// --- Blows ---

void BaseCharge::ShootMele(const Shot& shot) const {
  // A blow has no end point to tell, so zero is sent in its place.
  owner->RiseEvent(owner, "OnlineShoot", {Vector3::Zero});
  owner->StartRoutine(UpdateMeleDamague(owner, shot));
}

// Weapon and shot are taken by value: the routine goes on after the caller has returned, and
// references would then lead nowhere.
Routine BaseCharge::UpdateMeleDamague(Ref<BaseWeapon> weapon, Shot shot) {
  constexpr float radius = 1, farthest = 5, headMissed = 0.75f;
  // Fixed before the wait, so the blow lands where it was aimed at first. With a reach of 2 the
  // centre lies at 1.5, and the sphere covers 0.5 to 2.5.
  const Vector3 middle = shot.startPoint + shot.direction.Normalized() * (shot.maxDistance - 0.5f);
  co_await Seconds(weapon->charge.updateTime);

  const Ref<NetView> carrier = weapon->netView();
  // Read after the wait, so it follows a carrier who has moved.
  const Vector3 chest = carrier ? carrier->object.Position() + Vector3::Up : weapon->object.Position();
  // What stops bullets stops a blow as well, even if the shot's own layers leave it out.
  const LayerMask inTheWay = WeaponCommandSettings::instance().layerMaskForShooting | shot.layer;
  std::vector<Ref<Mortal>> struck;
  for (const Ref<Collider>& collider : Physics::OverlapSphere(middle, radius, shot.layer)) {
    const Ref<Mortal> mortal = collider ? collider->object.FindAbove<Mortal>() : nullptr;
    // One blow hurts each Mortal once, however many of its colliders lie in the sphere.
    if (!mortal || std::ranges::find(struck, mortal) != struck.end()) continue;
    // Three out of four head colliders are passed over. The victim isn't noted as struck then, so
    // another part can still take the blow.
    if (IsHead(*collider) && Random::Shared().Value() < headMissed) continue;
    const RayHit first = Physics::CastRay(chest, collider->WorldBounds().center - chest, farthest, inTheWay);
    // The first thing between chest and collider must belong to the same Mortal; otherwise
    // something stands in the way. Another of its colliders may still be in plain sight.
    if (!first || first.collider->object.FindAbove<Mortal>() != mortal) continue;
    struck.push_back(mortal);
    weapon->charge.SendDamage(mortal, shot.damage, *collider);
  }
}

void BaseCharge::ShootMeeleFromCharge(const Shot& shot, const Ref<PlayerBehavior>& target) {
  // With a reach of 2, a target more than 4 away gets the usual sweep. A nearer one is struck
  // directly, with no wait and no test of what lies between.
  if (!target || Distance(owner->object.Position(), target->object.Position()) > 2 * shot.maxDistance)
    return ShootMele(shot);
  owner->RiseEvent(owner, "OnlineShoot", {Vector3::Zero});
  SendDamage(target, shot.damage, *target->mainCollider);
}

// --- What flies ---

void BaseCharge::ShootProjectile(const Shot& shot, const std::vector<Vector3>& pathOfProjectile, bool withRebound) {
  // The object is launched before its kind is known; one that is no explosion flies on without the
  // throw.
  auto* grenade = dynamic_cast<OnChargeExplosion*>(&Launch(shot, true));
  if (!grenade) return;
  // It reaches as far as its marker said, buffs included.
  if (dynamic_cast<GrenadeWeapon*>(owner.Get())) grenade->explosionRadius = shot.distance;
  grenade->ThrowGrenade(pathOfProjectile, withRebound);
}

void BaseCharge::ShootHoming(const Shot& shot) const {
  // Flies without gravity, as it is steered towards its target.
  auto* missile = dynamic_cast<OnChargeExplosionHoming*>(&Launch(shot, false));
  if (!missile) return;
  const WeaponTargetDetector& detector = owner->WeaponTargetDetector();
  // Without a caught enemy it gets none to chase.
  missile->Chase(detector.enemyCatchedForHomingMissle ? detector.nearestEnemy : nullptr);
}

void BaseCharge::ShootGrowing(const Shot& shot) const {
  // The cast to a reference throws if the prefab carries no wave, whereas the pointer casts above
  // just return.
  auto& wave = dynamic_cast<OnChargeWave&>(Launch(shot, false));
  // Must follow `Launch`, which turns the trigger off on the collider that it finds.
  wave.damageTrigerOnCharge->SetTrigger(true);
  // The sum isn't normalized: forward plus 0.5 upwards has a length of about 1.12, and the force
  // grows by as much.
  wave.AddForce((wave.object.Forward() + directionModifire) * shot.streng);
  wave.IncreaseWave(shot.maxDistance);
}

void BaseCharge::ShootRemaining(const Shot& shot) {
  auto& shell = dynamic_cast<OnChargeExplosion&>(Launch(shot, true));
  shell.AddForce((shell.object.Forward() + directionModifire) * shot.streng);
  remainingOnScene.push_back(shell.object);
  // With a limit of 3, the fourth shell removes the first.
  if (std::ssize(remainingOnScene) <= maxCountOfRemainingOnScene) return;
  // The reference may be empty if the shell has gone already; such a shell still counts towards
  // the limit until it reaches the front.
  const Ref<SceneObject> oldest = remainingOnScene.front();
  remainingOnScene.pop_front();
  // What was created through the network has to be destroyed through it, so that it goes on all
  // devices.
  if (oldest && IsPlayedTogether()) Network::Destroy(*oldest);
  else Destroy(oldest);
}

// Creates the flying object, on all devices when played together, and gives it a body and a
// collider if the prefab has none. The callers then add the push or the target.
OnChargeObj& BaseCharge::Launch(const Shot& shot, bool usesGravity) const {
  owner->RiseEvent(owner, "OnlineShoot", {Vector3::Zero});
  Vector3 place = shot.startPoint, direction = shot.direction;
  const Ref<Mortal> carrier = CarrierOf(*owner);
  const bool isVehicles = carrier && carrier->IsVehicle();
  const RayHit close = carrier ? CastToMuzzle(*carrier, place, shot.layer) : RayHit{};
  // Something lies between the carrier's middle and the muzzle. For a vehicle it always matters,
  // on foot only if it is made of triggers.
  if (close && (isVehicles || IsOfTriggers(*close.collider))) {  // who stands behind a wall fires over it
    const float before = isVehicles ? 0.5f : 0.05f;
    direction = (place - carrier->GetPositionForChargeHit()).Normalized();
    // Moved back to just before the obstacle: hit at 0.6 from the middle, the object starts at
    // 0.55 on foot and at 0.1 from a vehicle. It then flies into the obstacle instead of starting
    // within or behind it.
    place = close.point - direction * before;
  }
  const Quaternion way = Quaternion::Look(direction);
  // Keeps what follows the last slash: "Shells/Rocket" gives "Rocket". Without a slash `rfind`
  // gives npos, which plus 1 is 0, and the whole name stays.
  const std::string name = chargePrefab->name.substr(chargePrefab->name.rfind('/') + 1);
  SceneObject& projectile = IsPlayedTogether()
                                ? Network::Create("Grenade/" + name, place, way)
                                : Copy(*chargePrefab, {.name = name, .position = place, .rotation = way});
  RigidBody& body = projectile.Find<RigidBody>() ? *projectile.Find<RigidBody>() : projectile.Add<RigidBody>();
  Collider& shape = projectile.Find<Collider>() ? *projectile.Find<Collider>() : projectile.Add<SphereCollider>();
  // Unlike body and collider this one isn't added, so the prefab has to carry it.
  OnChargeObj& flight = *projectile.Find<OnChargeObj>();
  // Start and end are the same, because where it ends is not known yet.
  flight.InitCharge(place, place, shot.damage, ignoreColliders, shot.layer, owner);
  body.usesGravity = usesGravity;
  body.mass = weight;
  // The prefab may come at rest and with its collider off; from here on physics moves it and it
  // collides.
  body.SetKinematic(false);
  shape.SetTrigger(false);
  shape.SetEnabled(true);
  return flight;
}

// --- A hit ---

bool BaseCharge::IsOwnRide(const Mortal& mortal) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player && player->CurrentCar().Get() == &mortal;
}

bool BaseCharge::IsFriend(Mortal& mortal) {
  // The local player is no friend of his own, so his own charges can hurt him.
  if (auto* player = dynamic_cast<PlayerBehavior*>(&mortal))
    return player != PlayerBehavior::MyPlayer().Get() && PlayerBehavior::IsTeammate(player);
  if (const auto* gate = dynamic_cast<const CRGate*>(&mortal))
    return !PlayerBehavior::MyPlayer() || !gate->IsBreakableBy(*PlayerBehavior::MyPlayer());
  auto* vehicle = dynamic_cast<EntityBehavior*>(&mortal);
  if (!vehicle) return false;
  auto* driver = dynamic_cast<PlayerBehavior*>(vehicle->getMainHuman().Get());
  // Whoever sits in it protects a vehicle, unless it belongs to this device.
  if (driver && !vehicle->isMine() && PlayerBehavior::IsTeammate(driver)) return true;
  // A teammate's private car is spared even when it is empty or driven by somebody else.
  return vehicle->privateCar && PlayerBehavior::IsTeammate(GameController::instance->FindPlayer(vehicle->ownerId()));
}

float BaseCharge::MoreByBuffs(float damage) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // This is the amount to add, not the new damage, so 0 means no change.
  return player && player->buffManager ? player->buffManager->GetBuff(BuffType::DamageChange, damage) : 0;
}

void BaseCharge::SendDamage(const Ref<Mortal>& mortal, float damage, const Collider& target,
                            std::optional<Vector3> hitPoint) const {
  constexpr float headFactor = 1.5f;
  BaseWeapon& weapon = *owner;
  // Things have nobody to hurt; the weapon is only told that it hit something.
  if (!mortal) return weapon.OnHit();
  const bool isMine = weapon.isMine();
  const bool isLocalPlayers = isMine && !weapon.isMobWeapon();
  if (isLocalPlayers) {
    // Comes before the test for friends, so a hit on a friend or on one's own car still wears the
    // weapon.
    if (weapon.ItemWeapon()) DurabilityManager::Wear(*weapon.ItemWeapon(), damage);
    if (IsFriend(*mortal) || IsOwnRide(*mortal)) return;
  }

  const bool isCritical = IsHead(target);
  if (isCritical) {
    mortal->ShowCriticalDamage();
    // A damage of 20 becomes 30, and the hit marker below shows the raised number.
    damage *= headFactor;
  }
  // The other devices go no further than showing the critical hit; otherwise the damage would be
  // dealt once by each of them.
  if (!isMine) return;
  if (mortal != PlayerBehavior::MyPlayer() && !mortal->isDead()) {
    // The second number is damage by the second: 10 with 8 pellets and 0.5 seconds between shots
    // gives 160.
    if (isLocalPlayers && AimsController::instance)
      AimsController::instance->ShowAimHit(damage, damage * weapon.bulletInOneShoot / weapon.TimeBetweenShots(),
                                           isCritical);
    if (!isCritical) mortal->ShowNormalDamage();
  }
  Hurt(*mortal, damage, hitPoint);
  // Asked again because the damage may have destroyed the victim.
  if (mortal) PassOnEffects(*mortal);
  weapon.OnDamage();
}

void BaseCharge::Hurt(Mortal& mortal, float damage, std::optional<Vector3> hitPoint) const {
  const Ref<PlayerBehavior> player = owner->isMobWeapon() ? nullptr : PlayerBehavior::MyPlayer();
  // Buffs are added before the stance multiplies: 20 and 5 more by buffs, at a factor of 1.2, give
  // 30. Mobs get no buffs, as those are the local player's.
  if (!owner->isMobWeapon()) damage += MoreByBuffs(damage);
  // 0 stands for no change and must not be multiplied in.
  if (const float byStance = owner->GetPlayerStateProperties(PropertiesType::damageFactor); byStance > 0)
    damage *= byStance;
  // Noted before `GetDamage`, so that the culprit is known if that call kills.
  if (owner->isMobWeapon()) mortal.lastDamageMob = owner->object.FindAbove<Humanoid>();
  else if (player) mortal.RememberMyHit(owner->name);
  mortal.GetDamage(damage, damageType, owner->ViewID(), owner->object.Position(), hitPoint, 1, owner->name);
}

/// What the carrier's buffs put on his hits.
void BaseCharge::PassOnEffects(Mortal& mortal) const {
  const Ref<PlayerBuffManager> buffs = owner->myPlayer ? owner->myPlayer->buffManager : nullptr;
  if (!buffs) return;
  std::vector<BleedingOrRegenerationParameters> wounds = buffs->GetParametersBleedingBuffOnItem();
  // Bleeding goes on after the hit, so each wound carries the weapon's view and name with it.
  for (BleedingOrRegenerationParameters& wound : wounds) wound.customParameters = {owner->ViewID(), owner->name};
  if (!wounds.empty()) mortal.GetBleeding(wounds, 0);
  // For blinding and stun 0 means that the carrier has no such buff.
  if (const float seconds = buffs->GetBuffValueUnApply(BuffType::Blind); seconds != 0) mortal.GetBlinding(seconds);
  if (const float seconds = buffs->GetBuffValueUnApply(BuffType::Stun); seconds != 0) mortal.GetStun(seconds);
  // Slowing needs both a share and a time; with either missing nothing is sent.
  if (const auto [percent, seconds] = buffs->GetProcentSpeedNegativeThrow(); percent != 0 && seconds > 0)
    mortal.GetSpeedNegative(percent, seconds);
}

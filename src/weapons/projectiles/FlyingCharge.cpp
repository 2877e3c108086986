/*
 * Gives a charge with a physics body its hits and its end. InitCharge keeps what it needs of the
 * weapon, Start leaves the collider on only where the charge is one's own, and PhysicsStep looks
 * ahead for trigger bodies and passes them to OnCollisionEnter like ordinary collisions.
 * SendDamage then corrects the amount for sides, buffs and vehicles before the target takes it.
 * Vanish closes the flight: the other games first learn the place, then the object is destroyed
 * through the network.
 */
#include "weapons/projectiles/FlyingCharge.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/TransformView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/Trail.h"
#include "match/GameController.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(FlyingCharge, OnChargeObj) {
  FIELD(damageType);
  FIELD(surfaceLayers);
  FIELD(rigid);
  FIELD(shareForOwnRide);
  FIELD(timesForCars);
  OPERATION(Vanish);
  REMOTE(StopAt, From::Owner);
}

// --- Its body ---

void FlyingCharge::InitCharge(Vector3 startPoint, Vector3 endPoint, float shotDamage,
                              const std::vector<Ref<Collider>>& shooter, LayerMask layers,
                              const Ref<BaseWeapon>& weapon) {
  // Set before the base call, because that one starts UpdateCharge, and the flight may already
  // need them. Without a weapon the view stays -1 and the charge counts as a player's.
  if (weapon) {
    _weaponId = weapon->name;
    _shooterView = weapon->ViewID();
    _isComputers = weapon->isMobWeapon();
  }
  OnChargeObj::InitCharge(startPoint, endPoint, shotDamage, shooter, layers, weapon);
}

void FlyingCharge::Start() {
  objCollider = object.Find<Collider>();
  if (!rigid) rigid = object.Find<RigidBody>();
  // The shooter's parts are excluded before the collider is switched on, so the charge does not
  // strike him as it leaves the weapon.
  IgnoreShooter(true);
  if (objCollider) objCollider->SetEnabled(isMine());
  if (rigid && !isMine()) rigid->SetKinematic(true);
  _lastPlace = object.Position();
}

/// The computer's people are made of triggers. It would pass through them, and a fast one without any notice.
void FlyingCharge::PhysicsStep() {
  if (!rigid || rigid->IsKinematic() || !objCollider || objCollider->IsTrigger()) return;
  // The segment covers the last step and the next one. At 100 units a second and a step of 0.02 it
  // ends 2 units ahead of the present place.
  const Vector3 from = std::exchange(_lastPlace, object.Position());
  const Vector3 to = _lastPlace + rigid->Velocity() * Clock::PhysicsStep;
  const RayHit hit = Physics::CastSegment(from, to, surfaceLayers);
  // Solid colliders are left to the physics engine, which reports those collisions itself.
  if (!hit || !hit.collider->IsTrigger() || objCollider->Ignores(*hit.collider)) return;
  if (!hit.collider->object.FindAbove<Mortal>()) return;
  // It is set 0.05 short of the surface, on the side it came from, and the next segment starts
  // there too.
  _lastPlace = MoveToward(hit.point, from, 0.05f);
  object.SetPosition(_lastPlace);
  OnCollisionEnter({hit.collider, hit.object, {{hit.point, hit.normal}}, Vector3::Zero});
}

void FlyingCharge::IgnoreShooter(bool isIgnored) const {
  for (const Ref<Collider>& part : ignoreColliders) Physics::Ignore(objCollider, part, isIgnored);
}

void FlyingCharge::Freeze() const {
  if (rigid) rigid->SetKinematic(true);
}

void FlyingCharge::HideTrail() const {
  if (const Ref<Trail> trail = object.Find<Trail>()) trail->SetEnabled(false);
}

SceneObject& FlyingCharge::NamedPart(SceneObject& part, SceneObject& whole) {
  // If two parts are called "Arm" and the search finds the first, the second is passed over for
  // its parent. At worst the climb ends at `whole`.
  SceneObject* named = &part;
  while (named->IsBelow(whole) && whole.Descendant(named->name).Get() != named) named = named->Parent();
  return *named;
}

// --- A hit ---

bool FlyingCharge::HasDamaged(const Ref<Mortal>& mortal) const {
  return std::ranges::find(damaged, mortal) != damaged.end();
}

void FlyingCharge::SendDamage(const Ref<Mortal>& obj, float amount, Vector3 hitPoint, bool isHeadshot) const {
  if (!obj || !isMine()) return;
  if (GameController::IsPlaying(TypeGame::WalkingRobots) && dynamic_cast<PlayerBehavior*>(obj.Get())) return;
  if (_isComputers && !obj->isMine()) {  // only hits of the local player find their own way to the owner
    if (const Ref<NetView> view = obj->netView())
      view->Call("GetDamage", view->Owner(), amount, damageType, _shooterView, object.Position(), isHeadshot,
                 std::optional(hitPoint), 1, _weaponId);
    return;
  }
  if (!_isComputers) {
    if (BaseCharge::IsFriend(*obj)) return;
    amount += BaseCharge::MoreByBuffs(amount);
  }
  // The two factors exclude each other: the shooter's own car takes shareForOwnRide and not
  // timesForCars. With 100 damage, 20 from buffs and a share of 0.5 it loses 60.
  if (!_isComputers && BaseCharge::IsOwnRide(*obj)) amount *= shareForOwnRide;
  else if (const auto* car = dynamic_cast<const CarBehavior*>(obj.Get()); car && car->Type != CarType::Tank)
    amount *= timesForCars;

  // The marks come before GetDamage, since a target killed by this very hit would already count as
  // dead and show nothing.
  if (!obj->isDead() && obj != PlayerBehavior::MyPlayer()) {
    if (!_isComputers && AimsController::instance) AimsController::instance->ShowAimHit(amount, damage, isHeadshot);
    if (!isHeadshot) obj->ShowNormalDamage();
    obj->isCriticalDamage = isHeadshot;
    if (!_isComputers) obj->RememberMyHit(_weaponId);
  }
  obj->GetDamage(amount, damageType, _shooterView, object.Position(), isHeadshot, hitPoint, 1, _weaponId);
}

// --- Its end ---

void FlyingCharge::Vanish() {
  // A second call while it is already being destroyed sends nothing more.
  if (object.IsDying()) return;
  RPC("StopAt", To::Others, object.Position());
  Network::Destroy(object);
}

/// A copy is some steps behind, and one that sticks is where its carrier is seen.
void FlyingCharge::StopAt(Vector3 place) {
  if (object.Parent() || !TransformView::IsSound(place)) return;
  // Otherwise the smoothing of network positions could pull the copy away from the place just set.
  if (_lerpTransformNet) _lerpTransformNet->SetEnabled(false);
  object.SetPosition(place);
}

SceneObject& FlyingCharge::InstantiateEffect() {
  SceneObject& effect = OnChargeObj::InstantiateEffect();
  // The effect takes the tilt of the ground object up to 100 units below it, and keeps the
  // charge's own rotation if there is none.
  if (const RayHit ground = Physics::CastRay(effect.Position(), -Vector3::Up, 100, surfaceLayers))
    effect.SetRotation(ground.object->Rotation());
  return effect;
}

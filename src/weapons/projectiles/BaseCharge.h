#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "combatants/health/DamageType.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/maths/Shapes.h"
#include "engine/physics/Layers.h"
#include "engine/text/Enums.h"

class BaseWeapon;
class Collider;
class Mortal;
class OnChargeObj;
class PlayerBehavior;
class SceneObject;
struct RayHit;

/// What a shot emits. Of `Remaining` projectiles only so many live at a time.
NAMED_ENUM(ChargeType, Bullet = 0, Projectile = 1, Area = 2, Mele = 3, Homing = 4, Remaining = 5, Growing = 6,
           Continuous = 7, non = 8);

/// The part of a weapon that hits: at once along a ray, within an arm's reach, or with something that flies. Every hit
/// reaches its target through SendDamage.
class BaseCharge {
 public:
  /// One pellet.
  struct Shot {
    float damage = 0;
    float streng = 1;  // how far the weapon was drawn
    float maxDistance = 0;
    Vector3 startPoint, direction;
    LayerMask layer = Layers::None;
    float distance = 0;            // to what was aimed at
    bool weakensOnItsWay = false;  // by how far it flew, and not by what is in the crosshair
  };

  ChargeType type = ChargeType::Bullet;
  Ref<SceneObject> chargePrefab;  // the bullet that is seen, or the projectile: that one stands in "Grenade/"
  DamageType damageType = DamageType::Kinetic;
  Vector3 directionModifire;  // added to the push of a `Remaining` one
  float weight = 1;
  float updateTime = 0.1f;  // from a blow to its hit
  int maxCountOfRemainingOnScene = 9;

  Ref<BaseWeapon> owner;
  std::vector<Ref<Collider>> ignoreColliders;  // the shooter's

  void Init(BaseWeapon& weapon);
  void Shoot(const Shot& shot);
  /// At the end of a dash: it does not miss a target that is near.
  void ShootMeeleFromCharge(const Shot& shot, const Ref<PlayerBehavior>& target);
  /// Thrown along a path.
  void ShootProjectile(const Shot& shot, const std::vector<Vector3>& pathOfProjectile, bool withRebound);
  /// A bullet that is only seen.
  void ShowCharge(Vector3 startPoint, Vector3 endPoint, LayerMask layer) const;
  /// Without a mortal it met something lifeless.
  void SendDamage(const Ref<Mortal>& mortal, float damage, const Collider& target,
                  std::optional<Vector3> hitPoint = std::nullopt) const;

  /// What a shot meets first. It passes the capsule in which a player walks, and hits his head, body or legs.
  static RayHit CastShot(Vector3 origin, Vector3 direction, float length, LayerMask layers);
  /// The vehicle in which the local player sits.
  static bool IsOwnRide(const Mortal& mortal);
  /// One of the local player's side, or a vehicle of theirs.
  static bool IsFriend(Mortal& mortal);
  /// What the local player's buffs add to his damage.
  static float MoreByBuffs(float damage);

 private:
  void ShootBullet(Shot shot) const;
  void ShootMele(const Shot& shot) const;
  static Routine UpdateMeleDamague(Ref<BaseWeapon> weapon, Shot shot);
  void ShootHoming(const Shot& shot) const;
  void ShootGrowing(const Shot& shot) const;
  void ShootRemaining(const Shot& shot);
  OnChargeObj& Launch(const Shot& shot, bool usesGravity) const;
  void Hurt(Mortal& mortal, float damage, std::optional<Vector3> hitPoint) const;
  void PassOnEffects(Mortal& mortal) const;

  std::deque<Ref<SceneObject>> remainingOnScene;  // the oldest first
};

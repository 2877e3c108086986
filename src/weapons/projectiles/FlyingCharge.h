#pragma once

#include <string>
#include <vector>

#include "combatants/health/DamageType.h"
#include "weapons/projectiles/OnChargeObj.h"

class Mortal;
class RigidBody;

/// A charge with a body: grenade, rocket, arrow, wave. Only the shooter's copy touches things and hurts them.
class FlyingCharge : public OnChargeObj {
 public:
  DamageType damageType = DamageType::Explosive;
  LayerMask surfaceLayers = Layers::None;  // what its own rays meet
  Ref<RigidBody> rigid;                    // found, unless the launch needs it earlier
  Ref<Collider> objCollider;
  float shareForOwnRide = 1;  // of its harm, for the vehicle in which the shooter sits
  float timesForCars = 1;     // its harm for those without armour

  void InitCharge(Vector3 startPoint, Vector3 endPoint, float shotDamage, const std::vector<Ref<Collider>>& shooter,
                  LayerMask layers, const Ref<BaseWeapon>& weapon) override;
  void Start() override;
  void PhysicsStep() override;

  /// Friends are spared, the shooter is not.
  void SendDamage(const Ref<Mortal>& obj, float amount, Vector3 hitPoint, bool isHeadshot) const;

  /// Ends it in all games, and at the same place.
  void Vanish();
  void StopAt(Vector3 place);

 protected:
  /// For hits that have no place of their own.
  static constexpr Vector3 Nowhere{0, -100, 0};

  SceneObject& InstantiateEffect() override;
  /// It stays where it is.
  void Freeze() const;
  void IgnoreShooter(bool isIgnored) const;
  void HideTrail() const;
  bool HasDamaged(const Ref<Mortal>& mortal) const;
  /// The part, or the nearest one above it that the other games find by its name below `whole`.
  static SceneObject& NamedPart(SceneObject& part, SceneObject& whole);

  std::vector<Ref<Mortal>> damaged;
  // The weapon may be gone when it hits.
  std::string _weaponId;
  int _shooterView = -1;
  bool _isComputers = false;

 private:
  Vector3 _lastPlace;  // a step ago
};

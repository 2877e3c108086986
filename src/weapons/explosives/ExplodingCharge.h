#pragma once

#include <optional>
#include <string>

#include "weapons/projectiles/FlyingCharge.h"

/// What grenades and rockets share: the collider swells into a trigger, and whoever is in it and in sight is hurt once.
class ExplodingCharge : public FlyingCharge {
 public:
  float explosionRadius = 7;
  float explosionForce = 10, explosionUpForce = 10;
  float maxCameraShakeDistance = 30;
  std::string zoneEffectName;    // the pool of what it leaves on the ground
  bool isZombieGrenade = false;  // spares zombies
  bool immidiateDestroyIfMortall = false;

 protected:
  SceneObject& InstantiateEffect() override;
  void ShakeCamera() const;
  void LeaveZone() const;
  /// Into a trigger of that size, for the shooter too.
  void Swell(float radius) const;
  /// Whether the collider's mortal was hurt now.
  bool HurtIfInSight(const Collider& collider, float amount);
  bool Spares(const Ref<Mortal>& mortal) const;
  /// Whoever sits in a vehicle is a part of it.
  static bool Belongs(const Collider& part, const Mortal& mortal);
  void ExplosionForce(LayerMask layers = Layers::All) const;
  virtual bool Pushes(const RigidBody&) const { return true; }

 private:
  std::optional<Vector3> PointInSight(const Mortal& mortal, const Collider& collider) const;
};

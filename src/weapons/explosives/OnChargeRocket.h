#pragma once

#include "weapons/explosives/ExplodingCharge.h"

/// Is pushed once and flies on. Its damage is its own, raised as far as its weapon is tuned.
class OnChargeRocket : public ExplodingCharge {
 public:
  float Damage = 10;
  bool immediateExplosionOnCollision = false;
  bool stickyBomb = false;  // it stays where it touches, until its time is up

  /// So far from the start it explodes, or begins to give way to `forceDown`. 0: never.
  float distanceDeactivate = 10;
  bool explosionAfterDeactivate = false;
  Vector3 forceDown;
  float speedLerp = 1;

  /// Only the first call counts.
  void BlowUp();

  void InitCharge(Vector3 startPoint, Vector3 endPoint, float shotDamage, const std::vector<Ref<Collider>>& shooter,
                  LayerMask layers, const Ref<BaseWeapon>& weapon) override;
  void Start() override;
  void Update() override;
  void PhysicsStep() override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;

 protected:
  Routine UpdateCharge() override;
  bool Pushes(const RigidBody& body) const override;

 private:
  bool IsSpent() const;
  Routine Explosion();

  Vector3 startPosition;
  Vector3 currentForce;
  float detonateTimer = 0;
  bool blow = false;
};

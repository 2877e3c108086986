#pragma once

#include <string>

#include "weapons/explosives/OnChargeExplosion.h"

/// Stays on the first thing that it touches, and goes along with it.
class OnChargeExplosionAdhesive : public OnChargeExplosion {
 public:
  /// To the part of that name below that view; where there is none, to the view's own object.
  void AttachToParent(int setId, const std::string& parentName, Vector3 localPosition, const Quaternion& localRotation);
  /// It goes without a blast.
  void Deactivate();

  void OnCollisionEnter(const Collision& collision) override;
  void OnDestroy() override;

 private:
  void StickTo(SceneObject& touched);

  bool needBlow = true;
};

/// Explodes when the one who laid it presses the detonator.
class OnChargeExplosionWidhDetonator : public OnChargeExplosionAdhesive {
 public:
  void Start() override;
  void OnDestroy() override;
};

/// Once it sticks, it waits for somebody to come near.
class OnChargeMine : public OnChargeExplosionAdhesive {
 public:
  float responseRadius = 2;

  void Start() override;
  void OnDestroy() override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;

 protected:
  Routine Explosion() override;
  bool Pushes(const RigidBody&) const override { return false; }

 private:
  bool IsSetOffBy(Mortal& mortal) const;

  bool isExplosion = false;
};

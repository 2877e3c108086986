#pragma once

#include "weapons/explosives/StickyCharges.h"

/// Turns along its way, and stays in what it hits, people too. Its damage is its own, not the weapon's.
class OnChargeArrow_v2 : public FlyingCharge {
 public:
  float Damage = 10;
  // It goes in the deeper the longer it has flown.
  float minDepthOfPenetration = 0.1f, maxDepthOfPenetration = 1;
  float impulseStepPerFrame = 0.001f;

  void Update() override;
  void OnCollisionEnter(const Collision& collision) override;

 protected:
  Routine UpdateCharge() override;

 private:
  void Penetrate();
  void Pierce(Mortal& victim);

  float currentImpulse = 0;
  bool flying = true;
};

/// Flies like a shell, but never explodes: it wounds somebody, a head the worse, and is gone, or it stays in a wall.
class OnChargeArrow : public OnChargeExplosionAdhesive {
 public:
  bool hideForWeakDevice = false;  // those of the other players

  void BlowUp() override {}
  void RemoveAllComponnents();

  void Wake() override;
  void OnDisable() override;
  void OnDestroy() override {}
  void OnCollisionEnter(const Collision& collision) override;

 private:
  void Wound(Mortal& victim, const Collider& touched);
  SceneObject& NearestPart(SceneObject& whole) const;

  bool _hasHit = false;
};

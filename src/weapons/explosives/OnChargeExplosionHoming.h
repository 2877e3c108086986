#pragma once

#include <vector>

#include "weapons/explosives/OnChargeExplosion.h"

/// Climbs towards its target and dives on it; without one it flies straight. Its blast is weaker at the rim.
class OnChargeExplosionHoming : public OnChargeExplosion {
 public:
  float maxHeight = 20;        // of its arc,
  float maxFlyDistance = 100;  // on flights of this length and longer
  int pointsCount = 10;

  /// From where it is; none is allowed.
  void Chase(const Ref<Mortal>& enemy);
  void InvokeBlowUp() { StartTimer(); }

  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;

 protected:
  Routine UpdateCharge() override { co_return; }

 private:
  Routine Steer();
  void UpdatePath();
  void FlyToward(Vector3 point);
  float ShareFor(const Mortal& mortal) const;

  Ref<Mortal> target;
  Vector3 initialPosition;
  std::vector<Vector3> pathPoints;  // the last one is where the target was last seen alive
};

#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class BaseWeapon;

/// Fires the weapon of a MobBehavior, for show.
// STAND-IN: flash and sound only; no shot shows as a hit on the player's screen (RaycastToTarget, ShowHit)
class MobWeapon : public Component {
 public:
  Ref<BaseWeapon> baseWeapon;

  /// False between two shots.
  bool Shoot();

 private:
  double lastShootTime = 0;
};

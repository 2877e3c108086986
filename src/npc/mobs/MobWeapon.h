#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class BaseWeapon;

/// Fires the weapon of a MobBehavior, for show: now and then the player's screen shows a hit, but he loses nothing.
class MobWeapon : public Component {
 public:
  Ref<BaseWeapon> baseWeapon;

  /// False between two shots.
  bool Shoot();
  bool RaycastToTarget() const;

 private:
  void ShowHit() const;

  double lastShootTime = 0;
};

#pragma once

#include <vector>

#include "engine/physics/Layers.h"
#include "net/sync/SynchronizedGameObject.h"

class BaseWeapon;
class Collider;

/// Base of all that flies out of weapons. Only the shooter's copy gets InitCharge and flies by itself; the others
/// follow it. Each of them leaves the effect behind when it is destroyed.
class OnChargeObj : public SynchronizedGameObject {
 public:
  float speed = 0;
  float lifeTime = 0;                // that it stays after the last thing it does
  Ref<SceneObject> explosionEffect;  // a template, or none,
  float afterHitEffectLifeTime = 0;  // and how long its copy stays

  // --- Of the shot ---
  Ref<BaseWeapon> ownerWeapon;
  float damage = 0;
  Vector3 start, end;  // the same for projectiles
  LayerMask layer = Layers::None;
  std::vector<Ref<Collider>> ignoreColliders;  // the shooter's; some may be none
  float traveledDistance = 0;

  /// Starts UpdateCharge.
  virtual void InitCharge(Vector3 startPoint, Vector3 endPoint, float shotDamage,
                          const std::vector<Ref<Collider>>& shooter, LayerMask layers, const Ref<BaseWeapon>& weapon);

  void OnEnable() override;
  void OnDestroy() override;

 protected:
  /// Its flight.
  virtual Routine UpdateCharge() { co_return; }
  virtual SceneObject& InstantiateEffect();
  /// Keeps `traveledDistance` until it is that far from where it is now.
  virtual Routine CalculateTravelDistance(float maxDistance);
};

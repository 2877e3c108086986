#pragma once

#include <vector>

#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

/// The marks of one kind of crosshair, which move apart with the spread. They also do while the game stands still.
class AimItem : public Component {
 public:
  Ref<SceneObject> up, left, right, down, leftUp, rightUp, leftDown, rightDown;  // any may be none
  float _coefSpread = 1;  // units of the interface for one of spread
  float _coefSpreadDiagonal = 0.7f;
  float _timeSpread = 0.1f;

  void Shoot(float spread);
  void LateUpdate() override;

 private:
  float _from = 0, _to = 0, _shown = 0;
  float _elapsed = 0;
};

/// Four ticks that grow around the crosshair: the harder the hit, the longer.
class AimHitItem : public Component {
 public:
  std::vector<Ref<SceneObject>> ticks;  // each grows along its own y, and has a sprite on it or below
  Color _colorDefault{1, 0.92f, 0.016f, 1}, _colorCritical{1, 0, 0, 1};
  float _coefDamage = 0.01f, _minValueDamage = 0.05f, _maxValueDamage = 0.5f;
  float _coefTime = 0.002f, _minValueTime = 0.1f, _maxValueTime = 0.7f;

  void SetDamage(float damage, float DPS, bool isCritical);
};

/// The ticks for each kind of crosshair.
class AimHitController : public Component {
 public:
  Ref<AimHitItem> _hitItemRifle, _hitItemShotgun, _hitItemPistol;

  void SetDamage(float damage, float DPS, bool isCritical, AimTypes aimTypes);

  void Wake() override { ShowOnly(nullptr); }
  void OnDisable() override { ShowOnly(nullptr); }

 private:
  void ShowOnly(const Ref<AimHitItem>& shown) const;
};

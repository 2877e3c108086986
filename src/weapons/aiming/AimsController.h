#pragma once

#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"

class AimHitController;
class AimItem;
class Sprite;

/// The crosshair; there is none outside of a match. It opens with the weapon's spread, takes the colour of whom it is
/// on, and flashes at a hit. A second mark shows where the shot would land when something stands before the muzzle.
class AimsController : public Component {
 public:
  enum class AimPoint : uint8_t { Default, Enemy, Team };

  static thread_local Ref<AimsController> instance;

  Ref<SceneObject> _allAims;
  Ref<AimItem> _pistolAim, _shotGunAim, _rifleAim;
  Ref<Sprite> _spriteCentreDefault, _spriteCentrePistol;
  Color _colorDefault, _colorEnemy{1, 0, 0, 1}, _colorTeam{0, 1, 0, 1};
  Ref<AimHitController> _aimHitController;
  Ref<SceneObject> _killMark;
  float _killMarkTime = 0.7f;

  Ref<Sprite> _supplementAim;
  Rect _rectSupplementAim;  // of the interface's world: so near the middle the second mark is not shown
  float _criticalDistance = 2.5f, _alphaForCriticalDistance = 0.3f;  // it dims on what is this near
  float _speedLerpAlpha = 12;

  bool isBlockedSupplementAim = false;

  void Wake() override;
  void OnDisable() override;

  void SetAimType(AimTypes aimType);
  void Shoot(float spread);
  void SetColor(AimPoint aimPoint);
  AimPoint CurrentAimPoint() const { return _currentAimPoint; }
  void ToggleAimsActive(bool isShown);
  /// False hides it for the view through a scope.
  void ShowOpticalAim(bool isShown);

  void ShowAimHit(float damage, float DPS, bool isCritical);
  /// Somebody died of the player's shot.
  void ShowAimDead();

  /// `distance` is from the player to that point.
  void ActivateSupplementAim(Vector3 pointHit, float distance);
  void DeactivateSupplementAim();

 private:
  Sprite& Centre() const;
  Routine ShowKillMark();
  void SetAlphaSupplementAim(float distance);

  AimTypes curentrAimType = AimTypes::Mele;
  AimPoint _currentAimPoint = AimPoint::Default;
  Ref<AimItem> _aim;  // none for blows and grenades
  RoutineHandle _killMarkTimer;
  float _currentAlpha = 0, _desiredAlpha = 0, _startAlpha = 0;
};

#pragma once

#include <vector>

#include "catalogue/products/WeaponTypes.h"
#include "engine/core/content/Resources.h"
#include "foundation/GameLayers.h"

/// The numbers that all weapons share.
class WeaponCommandSettings : public Asset {
 public:
  /// How the aids to aiming treat one kind of weapon.
  struct WeaponZoomSettings {
    WeaponTypeSpecific weaponType = WeaponTypeSpecific::Non;
    bool enableZoom = true, enableAutoAim = true;
    float zoom = 0;  // the field of view at full zoom
    float maxZoomDistance = 30, normalZoomDistance = 5;
    float countSegments = 1;
    float zoomInTime = 0.4f, zoomOutTime = 0.4f;
    float zoomOutDelay = 0.2f, zoomInDelay = 0;
    float autoZoomAngleTorso = 5, autoZoomAngleHead = 3;  // how far beside a near target the crosshair may be
    float targetTrackingTime = 0.3f, targetTrackingTimeAutoFire = 0.3f;
    float recoilInAutoFireMultiplier = 1, scatterInAutoFireMultiplier = 1;
    float coefSpreadInOptical = 0.5f;
    bool enableColliderForAutoFire = true;  // it goes on firing while the crosshair is near the target
  };

  static WeaponCommandSettings& instance();

  LayerMask layerMaskForShooting = GameLayers::ShotMask;
  LayerMask layerMaskForRagdollShooting = GameLayers::BodyMask;  // nothing reads this yet
  LayerMask layerMaskForMobShooting = GameLayers::EnemyShotMask;

  float delayBeforeZooming = 1;
  float fovForAdditionalAim = 40;
  float sensitivityAdditionalAimMultiplier = 0.7f;
  float sensitivityDecreaseMultiplier = 0.65f;  // while zoomed
  float sensitivityAutoAimMultiplier = 0.65f;   // while a target is held

  // Degrees a second by which the view turns to a target, at first and back again.
  float firstAutoAimMinSpeed = 10, firstAutoAimMaxSpeed = 70, distanceForMaxSpeed = 10;
  float returnAutoAimMinSpeed = 10, returnAutoAimMaxSpeed = 70, distanceToReturnForMaxSpeed = 10;
  float autoRotateTimeThreshold = 0.2f;
  float targetMissingThreshold = 0.15f;  // a target is held this much beyond where it is picked

  float playerSpeedInAimingMultiplyer = 0.6f;
  float playerSpeedInShootingMultiplyer = 0.6f;  // the share that each shot takes away

  std::vector<WeaponZoomSettings> zoomSettings;

  /// The defaults for a kind that has none.
  WeaponZoomSettings GetZoomSettings(WeaponTypeSpecific kind) const;
};

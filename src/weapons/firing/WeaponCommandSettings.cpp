/*
 * Lists the fields by which the shared weapon numbers are read as an asset, and gives access to
 * them. The asset is fetched at the first call of `instance()` and kept from then on. Zoom
 * settings are looked up by weapon type in the list that it carries.
 */
#include "weapons/firing/WeaponCommandSettings.h"

#include <algorithm>

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(WeaponCommandSettings::WeaponZoomSettings) {
  FIELD(weaponType);
  FIELD(enableZoom);
  FIELD(enableAutoAim);
  FIELD(zoom);
  FIELD(maxZoomDistance);
  FIELD(normalZoomDistance);
  FIELD(countSegments);
  FIELD(zoomInTime);
  FIELD(zoomOutTime);
  FIELD(zoomOutDelay);
  FIELD(zoomInDelay);
  FIELD(autoZoomAngleTorso);
  FIELD(autoZoomAngleHead);
  FIELD(targetTrackingTime);
  FIELD(targetTrackingTimeAutoFire);
  FIELD(recoilInAutoFireMultiplier);
  FIELD(scatterInAutoFireMultiplier);
  FIELD(coefSpreadInOptical);
  FIELD(enableColliderForAutoFire);
}

DESCRIBE(WeaponCommandSettings, Asset) {
  FIELD(layerMaskForShooting);
  FIELD(layerMaskForRagdollShooting);
  FIELD(layerMaskForMobShooting);
  FIELD(delayBeforeZooming);
  FIELD(fovForAdditionalAim);
  FIELD(sensitivityAdditionalAimMultiplier);
  FIELD(sensitivityDecreaseMultiplier);
  FIELD(sensitivityAutoAimMultiplier);
  FIELD(firstAutoAimMinSpeed);
  FIELD(firstAutoAimMaxSpeed);
  FIELD(distanceForMaxSpeed);
  FIELD(returnAutoAimMinSpeed);
  FIELD(returnAutoAimMaxSpeed);
  FIELD(distanceToReturnForMaxSpeed);
  FIELD(autoRotateTimeThreshold);
  FIELD(targetMissingThreshold);
  FIELD(playerSpeedInAimingMultiplyer);
  FIELD(playerSpeedInShootingMultiplyer);
  FIELD(zoomSettings);
}

WeaponCommandSettings& WeaponCommandSettings::instance() {
  // Each thread has its own reference and fills it at its own first call, so the variable needs no
  // lock.
  static thread_local Ref<WeaponCommandSettings> loaded;
  if (!loaded) loaded = Resources::Load<WeaponCommandSettings>("WeaponCommandSettings");
  // Without an asset to load, one is created, so that there is something to refer to below.
  if (!loaded) loaded = Resources::Create<WeaponCommandSettings>("WeaponCommandSettings");
  return *loaded;
}

WeaponCommandSettings::WeaponZoomSettings WeaponCommandSettings::GetZoomSettings(WeaponTypeSpecific kind) const {
  const auto found = std::ranges::find(zoomSettings, kind, &WeaponZoomSettings::weaponType);
  // The caller gets a copy, so changing it leaves the asset alone. The fallback has zoom and auto
  // aim switched on, and its `weaponType` is `Non`, not the kind that was asked for.
  return found != zoomSettings.end() ? *found : WeaponZoomSettings();
}

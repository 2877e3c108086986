/*
 * Names the fields of the weapon structures one by one for the engine's descriptions of content;
 * it holds no logic and no state. A field stands here under the very name that it has in its
 * struct, so renaming one means changing both places.
 */
#include "catalogue/products/WeaponRecords.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(UpgradeSlotConfig) {
  FIELD(upgradeType);
  FIELD(upgradeId);
}

DESCRIBE_RECORD(EffectiveDistanceSettings) {
  FIELD(distance);
  FIELD(damegePercent);
}

DESCRIBE_RECORD(ParametRecoilScatter) {
  FIELD(typeShooting);
  FIELD(curveRecoilAndScatter);
  FIELD(parametsRecoilAndScatter);
}

DESCRIBE_RECORD(Properties) {
  FIELD(type);
  FIELD(value);
}

DESCRIBE_RECORD(ParamsPlayerState) {
  FIELD(playerState);
  FIELD(properties);
}

DESCRIBE_RECORD(ShakeSettingsItem) {
  FIELD(counterZoom);
  FIELD(deltaZoom);
  FIELD(deltaZoomIn);
  FIELD(deltaZoomOut);
  FIELD(counterShake);
  FIELD(deltaShakeX);
  FIELD(deltaShakeY);
  FIELD(deltaShakeIn);
  FIELD(deltaShakeOut);
  FIELD(isActiveDeformation);
}

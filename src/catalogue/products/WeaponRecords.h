#pragma once

#include <string>
#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "catalogue/products/WeaponTypes.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vector.h"

enum class PlayerState : int;
enum class PropertiesType : int;

/// A place for an attachment, and the one that a weapon comes with.
struct UpgradeSlotConfig {
  WeaponUpgradeType upgradeType = WeaponUpgradeType::none;
  std::string upgradeId;
};

/// A band of distance, and how much of the damage is left there.
struct EffectiveDistanceSettings {
  float distance = 0;
  float damegePercent = 0;
};

/// How the view kicks as a burst goes on.
struct ParametRecoilScatter {
  TypeShooting typeShooting = TypeShooting::Normal;
  Curve curveRecoilAndScatter;  // a factor, by the rounds fired
  Vector3 parametsRecoilAndScatter;
};

/// One thing that an attachment or a stance changes about a weapon.
struct Properties {
  PropertiesType type{};
  float value = 0;
};

/// What a stance changes about one weapon.
struct ParamsPlayerState {
  PlayerState playerState{};
  std::vector<Properties> properties;
};

/// A jolt of the view: so many kicks sideways and along it, each out and back. Metres and seconds.
struct ShakeSettingsItem {
  int counterZoom = 0;
  float deltaZoom = 0;
  float deltaZoomIn = 0, deltaZoomOut = 0;
  int counterShake = 0;
  float deltaShakeX = 0, deltaShakeY = 0;
  float deltaShakeIn = 0, deltaShakeOut = 0;
  bool isActiveDeformation = false;  // the overlay of the HUD meanwhile
};

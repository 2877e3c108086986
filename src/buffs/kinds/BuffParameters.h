#pragma once

#include <string>
#include <vector>

#include "buffs/kinds/BuffTrigger.h"
#include "buffs/kinds/BuffType.h"
#include "catalogue/products/WeaponRecords.h"
#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"
#include "engine/core/content/Resources.h"

/// One change that a buff makes.
struct BuffParameters {
  BuffType buffType = BuffType::None;
  std::vector<BuffTriggerParameters> buffTriggerParametrs;  // without any it always counts
  /// Per cent of what it changes, with a sign. Seconds of `Blind` and `Stun`, points each time of `Bleeding`.
  float valueX = 0;
  float valueY = 0;  // seconds between two times, of what works again and again; or that a target is slowed
  float valueZ = 0;  // seconds of bleeding
  /// A damage reduction holds against every weapon; a slowing is for those who are hit, not for the carrier.
  bool valueBool = false;
  std::vector<WeaponTypeSpecific> weaponTypes;  // against which a damage reduction holds
  std::vector<std::string> idWeapons;
  std::vector<EffectiveDistanceSettings> listEffectiveSettings;
};

/// Something in a scene that gives buffs.
class BuffObject : public Component {
 public:
  std::vector<BuffParameters> listBuff;
};

/// Buffs that a game mode gives.
class BuffScriptableObject : public Asset {
 public:
  std::vector<BuffParameters> listBuff;
};

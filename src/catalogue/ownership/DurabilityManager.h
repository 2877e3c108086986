#pragma once

#include <map>
#include <string>

#include "engine/core/Component.h"

class ISupportDurability;
class ItemBase;

/// How far weapons and armour are worn out. Wear is stored, except for that of a battle royale: the component keeps it,
/// and it ends with the scene.
class DurabilityManager : public Component {
 public:
  static constexpr float brokenPercent = 1;

  /// In a match. What he has only found costs him no repair, also if he has one of its kind.
  static void Wear(const ItemBase& used, float damageAmount);
  static void Damage(const ISupportDurability& durableObject, float damageAmount);
  static void Fix(const ISupportDurability& durableObject);
  static float GetCurrentDurability(const ISupportDurability& durableObject);
  /// 0 as new, 1 broken.
  static float GetCurrentTakeAwayDurabilityPercent(const ISupportDurability& durableObject);
  static bool IsAnyEquippedWeaponBroken();
  static bool IsAnythingEquippedBroken();

 private:
  static void SaveTakeAwayDurabilityPercent(const ISupportDurability& durableObject, float value);
  /// None outside of a battle royale.
  static Ref<DurabilityManager> OfThisMatch();

  std::map<std::string, float> _localStorage;
};

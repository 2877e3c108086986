/*
 * Turns a product into a list of rows, each with an id, a text and, where it can be drawn as a
 * bar, a fill. MarketMiniInfoPanel::ShowRows pairs the rows of two products by id, so a figure
 * needs the same id and the same scale wherever it is listed. Many fills are the figure divided by
 * a shared maximum from MarketController. Rows that would say nothing about a product are left
 * out, so callers can't rely on positions.
 */
#include "market/stats/ProductStats.h"

#include <algorithm>
#include <cmath>

#include "buffs/kinds/BuffParameters.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ItemTypes.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "catalogue/products/WeaponRecords.h"
#include "catalogue/products/WeaponTypes.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "foundation/widgets/RAVLOColors.h"
#include "match/deathmatch/DeathMatchGrenadeCooldown.h"

// Empty both when the weapon has no sight slot and when the upgrade in that slot is not found. The
// first sight slot decides.
std::optional<float> ScopeOf(const ProductWeapon& weapon) {
  const auto slot = std::ranges::find(weapon.upgradeSlots, WeaponUpgradeType::sight, &UpgradeSlotConfig::upgradeType);
  if (slot == weapon.upgradeSlots.end()) return std::nullopt;
  const auto sight = ProductConfig::GetProduct<ProductWeaponUpgrade>(slot->upgradeId);
  return sight ? std::optional(sight->scope) : std::nullopt;
}

// Rounding up keeps a nearly worn item from reading 0: a durability of 1 still gives 1, and 4950
// gives 50.
float InHundreds(float durability) { return std::ceil(durability / 100); }

ProductStats WeaponStats(const ProductWeapon& weapon, bool inFull) {
  // A broken weapon counts with a part of its efficiency: 85 at a factor of 0.5 is 42.5, written
  // as 42, while the bar keeps the unrounded value.
  const float efficiency = weapon.efficiency * (weapon.IsBroken() ? weapon.brokenProprtisPercent : 1);
  ProductStats stats{{"Efficiency", ToText(std::floor(efficiency)), efficiency / MarketController::maxEfficiencyGun}};
  // back() is the efficiency row just as long as nothing else has been added, so this must stay
  // ahead of the next push.
  if (weapon.IsBroken()) stats.back().color = RAVLOColors::Get("BrokenRed");
  if (const float durability = InHundreds(weapon.GetMaxDurability()); durability > 0)
    stats.push_back({"Durability", ToText(durability), durability / MarketController::maxDurability});
  // Short-range weapons end here with at most two rows, even when the full list is asked for.
  if (weapon.weaponType == WeaponType::ShortRange) return stats;

  stats.push_back({"Firerate", Fixed(weapon.fireRate, 0), weapon.fireRate / MarketController::maxFireRate});
  stats.push_back({"Stability", ToText(weapon.spread), weapon.spread / MarketController::maxSpread});
  const std::optional<float> scope = ScopeOf(weapon);
  // In the short form a weapon shows its scope if it has one, else its distance. The full form has
  // both, with x1 for a missing sight, so that a rival can be matched on either.
  if (inFull || !scope)
    stats.push_back({"DistanceEffeciency", ToText(weapon.effectiveDistance),
                     weapon.effectiveDistance / MarketController::effectiveDistance});
  if (inFull || scope) stats.push_back({"Scope", Join("x", scope.value_or(1))});
  stats.push_back({"AmmoCapacity", ToText(weapon.ammo)});
  return stats;
}

ProductStats WearableStats(const ProductWearable& wearable, const char* protectionUnit) {
  ProductStats stats{{"HealthEffeciency", ToText(wearable.effectiveHealth),
                      wearable.effectiveHealth / MarketController::effectiveHealth}};
  // A wearable without durability skips the row; its bar shows the part that is left, not the part
  // taken away.
  if (wearable.GetMaxDurability() > 0)
    stats.push_back({"Durability",
                     Join(InHundreds(wearable.GetCurrentDurability()), " / ", InHundreds(wearable.GetMaxDurability())),
                     1 - wearable.GetCurrentTakeAwayDurabilityPercent()});
  // A reduction of 0.25 with the unit % reads 25%. The unit touches the text alone, so the fill
  // stays comparable between lists.
  stats.push_back({"Protection", Join(wearable.reducePercent * 100, protectionUnit), wearable.reducePercent});
  // Just the first buff is listed, under the name of its type as the row id. It has no fill and so
  // gets no bar.
  if (!wearable.listBuffs.empty())
    stats.push_back({Join(wearable.listBuffs[0].buffType), ToText(wearable.listBuffs[0].valueX)});
  return stats;
}

ProductStats GrenadeStats(const ProductComsumable& grenade) {
  // Count and cooldown have no maximum to be measured against, so they go without a fill.
  return {{"GreandeCount", ToText(grenade.Count())},
          {"Efficiency", ToText(grenade.efficiency), grenade.efficiency / MarketController::maxEfficiencyGrenade},
          {"GrenadeArea", ToText(grenade.area), grenade.area / MarketController::maxArea},
          {"GrenadeCooldown", ToText(DeathMatchGrenadeCooldown::COOLDOWN_TIME())}};
}

ProductStats MedkitStats(const ProductConsumableCooldown& medkit) {
  const BuffSettings& buff = medkit.buffSettings;
  ProductStats stats{{"MedkitCount", ToText(medkit.Count())}};
  // The percentage is its own scale: 40 fills 0.4 of the bar.
  if (buff.healthPercent > 0)
    stats.push_back({"MedkitRecovery", ToText(buff.healthPercent), buff.healthPercent / 100.0f});
  if (medkit.timeToAction > 0) stats.push_back({"ActionTime", ToText(medkit.timeToAction)});
  if (buff.timeToApplication > 0) stats.push_back({"MedkitCastTime", ToText(buff.timeToApplication)});
  stats.push_back({"MedkitCooldown", ToText(buff.cooldown)});
  return stats;
}

/// With what the player has tuned.
ProductStats VehicleStats(const ProductCar& vehicle) {
  const auto stat = [&](const char* id, float value, UpgradeType part) {
    // The tuning factor goes in before the text and the fill are made, so both show it: 60 at a
    // factor of 1.5 reads 90 and fills 0.9.
    value *= UpgradesDictionary::FactorOf(part, vehicle.id);
    return ProductStat{id, Fixed(value, 0), value / 100};
  };
  using enum UpgradeType;
  const auto* titan = dynamic_cast<const ProductTitan*>(&vehicle);
  const auto* tank = dynamic_cast<const ProductTank*>(&vehicle);
  // Four rows in any case, but the second and third depend on the class: a titan lists two
  // weapons, a tank one weapon and its control, other vehicles acceleration and control. The
  // upgrade part belongs to the place in the list, so Intake scales whatever stands second.
  return {
      stat("Speed", vehicle.speed, Engine),
      titan  ? stat("MainWeapon", titan->mainWeaponDamage, Intake)
      : tank ? stat("MainWeapon", tank->damage, Intake)
             : stat("Acceleration", vehicle.acceleration, Intake),
      titan ? stat("SecondWeapon", titan->additionalWeaponDamage, Wheels) : stat("Control", vehicle.control, Wheels),
      stat("Strength", vehicle.strength, Body)};
}

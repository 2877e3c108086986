// What the things that he wears make better or worse.

#include <algorithm>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/EquipmentItem.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Maths.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

using Special = EquipmentSpecialProperty;

// The bonus that belongs to a kind of weapon, or nothing for a kind without one. Shotguns and
// sniper rifles share SpecialDamage, so one such item improves both.
std::optional<Special> DamagePropertyOf(WeaponTypeSpecific type) {
  using enum WeaponTypeSpecific;
  static const std::map<WeaponTypeSpecific, Special> all{
      {Rifles, Special::RiflesDamage}, {Shotguns, Special::SpecialDamage}, {SniperRifles, Special::SpecialDamage},
      {Pistols, Special::GunsDamage},  {Melee, Special::MeleeDamage},      {Grenades, Special::GearDamage}};
  // The check comes first because at() throws for a missing key.
  return all.contains(type) ? std::optional(all.at(type)) : std::nullopt;
}

// The same for the way a weapon hurts: Fire gives FireDamage, while a type outside the table, such
// as Special, gives nothing.
std::optional<Special> DamagePropertyOf(DamageType type) {
  static const std::map<DamageType, Special> all{
      {DamageType::Kick, Special::KickDamage},           {DamageType::Kinetic, Special::KineticDamage},
      {DamageType::Explosive, Special::ExplosiveDamage}, {DamageType::Fire, Special::FireDamage},
      {DamageType::Electric, Special::ElectricDamage},   {DamageType::Freaze, Special::FreazeDamage},
      {DamageType::Potion, Special::PotionDamage},       {DamageType::Energy, Special::EnergyDamage}};
  return all.contains(type) ? std::optional(all.at(type)) : std::nullopt;
}

}  // namespace

void PlayerBehavior::AddSpecialProperty(const std::vector<PlayerSpecialProperty>& properties) {
  // Entries are not merged: two items with the same property both count in the totals.
  playerSpecialProperties.insert(playerSpecialProperties.end(), properties.begin(), properties.end());
  refresSpecialProperties();
  RefreshWeaponAnimationReloadSpeed();
}

void PlayerBehavior::RemoveSpecialProperty(const EquipmentItem& item) {
  // Matches the item by address, so another item that gives the same property keeps its entries.
  std::erase_if(playerSpecialProperties, [&](const PlayerSpecialProperty& p) { return p.item.Get() == &item; });
  refresSpecialProperties();
  RefreshWeaponAnimationReloadSpeed();
}

void PlayerBehavior::RefreshWeaponAnimationReloadSpeed() {
  if (const Ref<BaseWeapon> weapon = Weapon(); weapon && animatorWrapper)
    animatorWrapper->CalculateAnimationSpeed(weapon->ReloadTime(), weapon->TimeBetweenShots());
}

// Bonuses multiply: 1.2 and 1.5 make 1.8. With no entry the factor is 1, and a product of zero or
// less also counts as 1.
float PlayerBehavior::GetSpecialPropertiesMultiplier(EquipmentSpecialProperty type) const {
  float factor = 1;
  for (const PlayerSpecialProperty& entry : playerSpecialProperties)
    if (entry.property == type) factor *= entry.value;
  return factor > 0 ? factor : 1;
}

// Each value is cut to a whole number before adding, so 1.6 and 1.6 give 2, not 3.
int PlayerBehavior::GetSpecialPropertiesAdder(EquipmentSpecialProperty type) const {
  int sum = 0;
  for (const PlayerSpecialProperty& entry : playerSpecialProperties)
    if (entry.property == type) sum += Truncated(entry.value);
  return sum;
}

// Asks for presence alone; an entry counts here whatever its value.
bool PlayerBehavior::ExistsSpecialProperties(EquipmentSpecialProperty type) const {
  return std::ranges::count(playerSpecialProperties, type, &PlayerSpecialProperty::property) > 0;
}

float PlayerBehavior::GetWeaponDamageMultiplier(const BaseWeapon& weapon) const {
  float factor = GetSpecialPropertiesMultiplier(Special::AllWeaponDamage);
  for (const auto property : {DamagePropertyOf(weapon.weaponTypeSpecific), DamagePropertyOf(DamageTypeOf(weapon))})
    if (property) factor *= GetSpecialPropertiesMultiplier(*property);
  return factor;
}

DamageType PlayerBehavior::DamageTypeOf(const BaseWeapon& weapon) { return weapon.charge.damageType; }

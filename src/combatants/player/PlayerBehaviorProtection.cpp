// What armour, buffs and a raised weapon take off the damage of a player.

#include <algorithm>

#include "buffs/PlayerBuffManager.h"
#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/products/Product.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Maths.h"
#include "engine/network/Room.h"
#include "engine/text/Json.h"
#include "inventory/carrying/PlayerInventory.h"
#include "match/GameController.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

/// What the buffs of the one who is hit say about weapons, in his properties.
struct ReductionKeys {
  // If isAllWeapon is set, the lists in parameters are not read. valuePercent carries a sign: a
  // reduction is negative.
  std::string_view isAllWeapon, parameters, valuePercent;
};
constexpr ReductionKeys headKeys{PlayerPropsKeys::reductionDamageHeadIsAllWeapon,
                                 PlayerPropsKeys::reductionDamageHeadParameters,
                                 PlayerPropsKeys::reductionDamageHeadValuePercent};
constexpr ReductionKeys bodyKeys{PlayerPropsKeys::reductionDamageBodyIsAllWeapon,
                                 PlayerPropsKeys::reductionDamageBodyParameters,
                                 PlayerPropsKeys::reductionDamageBodyValuePercent};

/// {"weaponTypes": [1, 4], "idWeapons": ["Weapon_knuckles"]}
bool Names(const std::string& parameters, const BaseWeapon& weapon) {
  // Text that yields no JSON, is no object or lacks the list names no weapon, so the buff then
  // does nothing.
  const std::optional<Json> json = ReadJson(parameters);
  const auto has = [&](const char* list, const Json& value) {
    return json && json->is_object() && json->contains(list) && std::ranges::count((*json)[list], value) > 0;
  };
  // One match is enough, by type number or by name.
  return has("weaponTypes", static_cast<int>(weapon.weaponTypeSpecific)) || has("idWeapons", weapon.name);
}

std::shared_ptr<ItemWearable> WornIn(const Ref<PlayerInventory>& inventory, StorageType place) {
  return inventory ? ItemAs<ItemWearable>(inventory->GetFirstItem(place)) : nullptr;
}

/// The share of a hit that it takes away; less once it is broken.
float ProtectionOf(const std::shared_ptr<ItemWearable>& item) {
  // Nothing worn protects from nothing, so callers need no check of their own.
  if (!item) return 0;
  const Product& product = *item->Prototype;
  // A share, not a percentage: ReduceProcent 0.4 with brokenProprtisPercent 0.5 leaves 0.2 once
  // the product is broken.
  return item->ReduceProcent * (product.IsBroken() ? product.brokenProprtisPercent : 1);
}

}  // namespace

// --- Helmet and body armour, on his own device ---

float PlayerBehavior::ReduceDamageFromArmor(float damage, bool isHeadshot) {
  const StorageType place = isHeadshot ? StorageType::helmet : StorageType::armor;
  const std::shared_ptr<ItemWearable> item = WornIn(playerInventory, place);
  if (!item) return std::max(1.0f, damage);

  // Worked out before the wear is booked, so the hit that breaks the item is still dampened in
  // full. With a share of 0.4 a hit of 50 has 20 absorbed: the strength falls by 20 and 30 get
  // through.
  const float absorbed = ProtectionOf(item) * damage;
  item->CurrStrength -= Truncated(absorbed);
  DurabilityManager::Wear(*item, absorbed);
  // Only in Royale does a used-up item leave its place; elsewhere it stays on.
  if (item->CurrStrength < 1 && GameController::IsPlaying(GameTypes::Royale)) playerInventory->RemoveItem(place, item);
  // Read anew after wear and removal, because ProtectionOf may have dropped, or be 0 with the
  // place empty.
  if (isHeadshot) SetHelmetReduceProcent();
  else SetArmorReduceProcent();
  // At least 1 point gets through: a hit of 2 with a share of 0.9 leaves 0.2, which becomes 1.
  return std::max(1.0f, damage - absorbed);
}

void PlayerBehavior::SetArmorReduceProcent() {
  // Whole percents, cut and not rounded: 0.456 becomes 45. With nothing worn it is 0.
  reduceArmorProcent = Truncated(ProtectionOf(WornIn(playerInventory, StorageType::armor)) * 100);
}

void PlayerBehavior::SetHelmetReduceProcent() {
  reduceHelmetProcent = Truncated(ProtectionOf(WornIn(playerInventory, StorageType::helmet)) * 100);
}

// --- On every device ---

float PlayerBehavior::AfterProtection(float damage, DamageType damageType, int iKillerId) const {
  // Explosions skip all three steps below: armour, buff and weapon.
  if (damageType == DamageType::Explosive) return damage;
  // The owner has taken off what his armour is good for, before the damage came here.
  const int armorProcent = isCriticalDamage ? reduceHelmetProcent : reduceArmorProcent;
  // Done on copies only; on the owner's device it would count the armour twice. 40 percent turns
  // 50 into 30, and Clamp01 keeps a value above 100 from turning damage into healing.
  if (!isMine()) damage *= 1 - Clamp01(static_cast<float>(armorProcent) / 100);
  damage = UseReductionDamageBuff(damage, iKillerId);
  const Ref<BaseWeapon> weapon = Weapon();
  if (!weapon) return damage;
  // This is the weapon of the one who is hit. The factors multiply: 30 left after armour and buff,
  // with a factor of 0.25, end as 22.5.
  return damage * (1 - Clamp01(weapon->GetPlayerStateProperties(PropertiesType::incomingDamageReductionFactor)));
}

void PlayerBehavior::UseIncomingBodyDamageReductionBuff() {
  if (buffManager) buffManager->UpdatePropsBuff(BuffType::IncomingBodyDamageReduction);
}

void PlayerBehavior::UseIncomingHeadDamageReductionBuff() {
  if (buffManager) buffManager->UpdatePropsBuff(BuffType::IncomingHeadDamageReduction);
}

float PlayerBehavior::UseReductionDamageBuff(float damage, int iKillerId) const {
  // The buff depends on what the shooter holds. If he is not found or holds nothing, the damage
  // stays as it is.
  const Ref<PlayerBehavior> killer = FindPlayer(iKillerId);
  const Ref<BaseWeapon> weapon = killer ? killer->Weapon() : nullptr;
  if (!weapon) return damage;
  const Ref<NetPlayer> owner = Room::Player(ownerId());
  const ReductionKeys& keys = isCriticalDamage ? headKeys : bodyKeys;
  if (!NetPlayerExtentions::GetValueByKey(owner, keys.isAllWeapon, false) &&
      !Names(NetPlayerExtentions::GetValueByKey(owner, keys.parameters, std::string()), *weapon))
    return damage;
  const float percent = NetPlayerExtentions::GetValueByKey(owner, keys.valuePercent, 0.0f);
  // -30 gives a factor of 0.7, so 50 becomes 35. -150 would give -0.5 and is held at 0.
  return damage * std::clamp(1 + percent / 100, 0.0f, 100.0f);  // his word, within reason
}

/*
 * Keeps wear as a share of the maximum durability, from 0 to brokenPercent, and works out the
 * points that are left from it. Wear decides whether the use of an item counts and tells the
 * player when it breaks, Damage adds to the share and Fix sets it back. Reading and saving go
 * through one getter and one setter. Both ask OfThisMatch where the share lives, in the
 * component's map or in ZAVStorage, so the two have to choose alike.
 */
#include "catalogue/ownership/DurabilityManager.h"

#include <algorithm>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/messages/GameplayNotificationController.h"
#include "inventory/items/ItemBase.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"

DESCRIBE(DurabilityManager, Component) {}

namespace {

// The prefix is part of the stored key: with another one, wear that is already stored would no
// longer be found.
std::string WearKey(const ISupportDurability& durableObject) {
  return "TakeAwayDurabilityPercent_" + durableObject.GetDurabilityId();
}

/// From now on it does half of what it did, and he cannot see it. Who plays on comes to no lobby that would tell him.
void TellOfBreaking(const Product& product) {
  if (const Ref<GameplayNotificationController>& news = GameplayNotificationController::instance)
    news->AddTopNotification(Fill(ScriptLocalization::Get("Match/Broken"), {product.GetLocalizationTitle()}), 0,
                             TypeOfNotification::Default);
}

}  // namespace

void DurabilityManager::Wear(const ItemBase& used, float damageAmount) {
  if (!used.Prototype || !(OfThisMatch() || DeathMatchEquipManager::Instance().HasBrought(used))) return;
  // Taken before the damage, so that the notice comes at the step from whole to broken and not at
  // every later use.
  const bool wasBroken = used.Prototype->IsBroken();
  Damage(*used.Prototype, damageAmount);
  if (!wasBroken && used.Prototype->IsBroken()) TellOfBreaking(*used.Prototype);
}

void DurabilityManager::Damage(const ISupportDurability& durableObject, float damageAmount) {
  const float max = durableObject.GetMaxDurability();
  // The maximum is the divisor, so 0 or less means no wear. 50 damage on a maximum of 200 adds
  // 0.25 to the share.
  if (max > 0 && damageAmount > 0)
    SaveTakeAwayDurabilityPercent(durableObject,
                                  GetCurrentTakeAwayDurabilityPercent(durableObject) + damageAmount / max);
}

void DurabilityManager::Fix(const ISupportDurability& durableObject) {
  SaveTakeAwayDurabilityPercent(durableObject, 0);
}

float DurabilityManager::GetCurrentDurability(const ISupportDurability& durableObject) {
  return durableObject.GetMaxDurability() * (1 - GetCurrentTakeAwayDurabilityPercent(durableObject));
}

float DurabilityManager::GetCurrentTakeAwayDurabilityPercent(const ISupportDurability& durableObject) {
  if (const Ref<DurabilityManager> match = OfThisMatch()) return match->_localStorage[durableObject.GetDurabilityId()];
  return ZAVStorage::Get<float>(WearKey(durableObject));
}

void DurabilityManager::SaveTakeAwayDurabilityPercent(const ISupportDurability& durableObject, float value) {
  // Wear beyond broken is not kept: 0.9 and another 0.25 are saved as 1.
  value = std::clamp(value, 0.0f, brokenPercent);
  if (const Ref<DurabilityManager> match = OfThisMatch()) match->_localStorage[durableObject.GetDurabilityId()] = value;
  else ZAVStorage::Set<float>(WearKey(durableObject), value);
}

Ref<DurabilityManager> DurabilityManager::OfThisMatch() {
  thread_local Ref<DurabilityManager> instance;
  // The mode is asked at every call and before anything is made, so other modes get no component
  // and go to ZAVStorage.
  if (!GameController::instance || GameController::instance->curTypeGame != TypeGame::Brawlfields) return nullptr;
  if (!instance) instance = SceneObject::Create("DurabilityManager").Add<DurabilityManager>();
  return instance;
}

bool DurabilityManager::IsAnythingEquippedBroken() {
  // A slot can be empty, so the pointer is tested before the product is asked.
  return ProductConfig::instance && std::ranges::any_of(ProductConfig::instance->equipedProduct, [](const auto& slot) {
           return slot.second && slot.second->equiped && slot.second->IsBroken();
         });
}

bool DurabilityManager::IsAnyEquippedWeaponBroken() {
  return ProductConfig::instance &&
         std::ranges::any_of(ProductConfig::GetListEquipedAndBrokenProduct(), [](const auto& product) {
           return dynamic_cast<const ProductWeapon*>(product.Get()) && product->IsBroken();
         });
}

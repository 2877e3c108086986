/*
 * Describes what a character wears, carries and looks like, and sorts it in two ways. GetPlaceType
 * tells where on the body a thing is shown, and GetEquipedKey under which key the equipped one is
 * stored. For armour, hats, boots and skins the class fixes the key; for clothes it depends on
 * itemType.
 */
#include "catalogue/products/ProductWearable.h"

#include "catalogue/ownership/MarketController.h"
#include "combatants/looks/WearableGraphicType.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Texture.h"

DESCRIBE(ProductWearable, Product) {
  FIELD(itemType);
  FIELD(reducePercent);
  FIELD(armorStrength);
  FIELD(bonusHP);
  FIELD(effectiveHealth);
}

DESCRIBE(ProductArmor, ProductWearable) {
  FIELD(protection);
  FIELD(protectionPercent);
}

// These three add no fields; they differ from ProductWearable in their equipped key.
DESCRIBE(ProductHat, ProductWearable) {}
DESCRIBE(ProductBoot, ProductWearable) {}
DESCRIBE(ProductClothes, ProductWearable) {}

DESCRIBE(ProductBackBag, Product) {
  FIELD(backBagType);
  FIELD(maxCellCount);
}

DESCRIBE(ProductSkin, Product) {
  FIELD(femaleSkin);
  FIELD(CanGiveRandom);
}

WearableGraphicType ProductWearable::GetPlaceType() const {
  // The place follows itemType, not the class, so a ProductHat whose itemType is clothesHead is
  // shown as clothesHead.
  switch (itemType) {
    case ItemType::helmet:
      return WearableGraphicType::armorHat;
    case ItemType::armor:
      return WearableGraphicType::armorBody;
    case ItemType::boots:
      return WearableGraphicType::armorFoot;
    case ItemType::clothesLeg:
      return WearableGraphicType::clothesLeg;
    case ItemType::clothesFoot:
      return WearableGraphicType::clothesFoot;
    case ItemType::clothesHead:
      return WearableGraphicType::clothesHead;
    // Body clothes have no case of their own and arrive here, together with an itemType left at
    // none.
    default:
      return WearableGraphicType::clothesBoby;
  }
}

WearableGraphicType ProductBackBag::GetPlaceType() const { return WearableGraphicType::backBag; }

// The texture is found by the prefab id, so its file under Skins must bear that name.
Ref<Texture> ProductSkin::GetSkinTexture() const { return Resources::Load<Texture>("Skins/" + GetPrefabId()); }

std::string ProductArmor::GetEquipedKey() const { return ToText(MarketController::keyEquipedArmorBody); }
std::string ProductHat::GetEquipedKey() const { return ToText(MarketController::keyEquipedArmorHats); }
std::string ProductBoot::GetEquipedKey() const { return ToText(MarketController::keyEquipedArmorBoots); }
std::string ProductSkin::GetEquipedKey() const { return ToText(MarketController::keyEquipedSkin); }

std::string ProductClothes::GetEquipedKey() const {
  switch (itemType) {
    case ItemType::clothesBoby:
      return ToText(MarketController::keyEquipedClothesBody);
    case ItemType::clothesLeg:
      return ToText(MarketController::keyEquipedClothesLeg);
    case ItemType::clothesFoot:
      return ToText(MarketController::keyEquipedClothesFoot);
    case ItemType::clothesHead:
      return ToText(MarketController::keyEquipedClothesHead);
    // An itemType that isn't clothing has no key here, although GetPlaceType still gives it a
    // place.
    default:
      return "";
  }
}

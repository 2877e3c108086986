/*
 * Registers products with simple, known numbers in the catalogue and makes items from their ids.
 * AddTestProduct creates and registers a product of any kind, AddTestGun adds the values of a
 * weapon, and OpenTestItems uses both for the whole set. Item and Gun then make items by id, and
 * Listed puts a list of them into one line that is easy to compare.
 */
#include "support/TestItems.h"

#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWearable.h"
#include "inventory/items/ProductItemConverter.h"
#include "support/TestCatalogue.h"

namespace {

template <typename Kind>
Kind& AddTestProduct(const std::string& id, const std::string& subCategory = "Hidden",
                     RareType rare = RareType::Common) {
  // A product that already has this id makes way first, so a second call of OpenTestItems replaces
  // the set instead of adding it twice.
  if (ProductConfig::instance->allProducts.contains(id))
    ProductConfig::instance->RemoveProduct(*ProductConfig::GetProduct(id));
  Kind& product = Resources::Create<Kind>("TestItems/" + id);
  product.id = id;
  product.rare = rare;
  product.categoryName = "RAVLO";
  product.subCategoryName = subCategory;
  // At this moment the product has only its id, rarity and categories. Whatever is particular to
  // its kind is set by the callers afterwards, through the returned reference.
  ProductConfig::instance->AddProduct(product);
  return product;
}

// The name of the kind serves as the subcategory. Magazine and reserve become ammo and maxAmmo: 10
// and 60 for the pistol.
ProductWeapon& AddTestGun(const std::string& id, WeaponTypeSpecific kind, WeaponAmmoType ammo, int magazine,
                          int reserve) {
  ProductWeapon& gun = AddTestProduct<ProductWeapon>(id, ToText(kind));
  gun.weaponTypeSpecific = kind;
  gun.ammoType = ammo;
  gun.ammo = magazine;
  gun.maxAmmo = reserve;
  return gun;
}

}  // namespace

void OpenTestItems() {
  using enum RareType;
  // The catalogue has to exist before the first product, because AddTestProduct goes straight to
  // its instance.
  if (!ProductConfig::instance) OpenCatalogue();
  // The first entry spells out the pair type, and the braced ones take it over. AddTestGun
  // registers all three as Common; the rarity is set after that.
  for (const auto& [id, rare] : {std::pair("rifle", Common), {"rareRifle", Rare}, {"epicRifle", Epic}}) {
    ProductWeapon& rifle = AddTestGun(id, WeaponTypeSpecific::Rifles, WeaponAmmoType::rifle, 30, 120);
    rifle.rare = rare;
    rifle.slot1 = WeaponUpgradeType::sight;
    rifle.slot2 = WeaponUpgradeType::magazine;
    rifle.supportedShootingTypes = {ShootingType::Auto, ShootingType::Single};
  }
  AddTestGun("pistol", WeaponTypeSpecific::Pistols, WeaponAmmoType::pistol, 10, 60);
  AddTestGun("shotgun", WeaponTypeSpecific::Shotguns, WeaponAmmoType::shotgun, 6, 40);
  AddTestGun("knife", WeaponTypeSpecific::Melee, WeaponAmmoType::none, 0, 0);

  // The types of the upgrades have to match slot1 and slot2 of the rifles above. The pistol, the
  // shotgun and the knife are given no slots here.
  AddTestProduct<ProductWeaponUpgrade>("sight").weaponUpgradeType = WeaponUpgradeType::sight;
  AddTestProduct<ProductWeaponUpgrade>("epicSight", "Hidden", Epic).weaponUpgradeType = WeaponUpgradeType::sight;
  AddTestProduct<ProductWeaponUpgrade>("magazine").weaponUpgradeType = WeaponUpgradeType::magazine;
  AddTestProduct<ProductHat>("helmet", "Hats").reducePercent = 0.35f;
  AddTestProduct<ProductHat>("rareHelmet", "Hats", Rare);
  AddTestProduct<ProductBackBag>("bag").maxCellCount = 12;
  AddTestProduct<ProductBackBag>("pouch").maxCellCount = 2;
  AddTestProduct<ProductComsumable>("grenade", "Grenades");
  AddTestProduct<ProductComsumable>("smoke", "Grenades");
  AddTestProduct<ProductConsumableCooldown>("medkit").buffSettings.cooldown = 10;

  using enum WeaponAmmoType;
  // The last entry, ammoBox, is for allAmmo, while each of the others is for one kind of weapon
  // ammunition.
  for (const auto& [id, kind] : {std::pair("RAVLO_ammoPistol", pistol),
                                 {RifleRounds, rifle},
                                 {"RAVLO_ammoShotgun", shotgun},
                                 {"RAVLO_ammoSniperRifle", sniperRifle},
                                 {"ammoBox", allAmmo}}) {
    ProductAmmo& rounds = AddTestProduct<ProductAmmo>(id);
    rounds.weaponAmmoType = kind;
    rounds.countInCell = 50;
  }
}

ItemPtr Item(const std::string& id, int count) { return ProductItemConverter::Make(id, count); }

std::shared_ptr<ItemWeapon> Gun(const std::string& id) { return ItemAs<ItemWeapon>(Item(id)); }

// Spaces stand only between items, and only an ItemConsumable has its count behind a colon. An
// empty list gives an empty text.
std::string Listed(const ItemList& items) {
  std::string text;
  for (const ItemPtr& item : items)
    text += Join(text.empty() ? "" : " ", item->Id, ItemAs<ItemConsumable>(item) ? Join(":", item->Count()) : "");
  return text;
}

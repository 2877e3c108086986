/*
 * Makes items from the products of the catalogue, and lists the products that fit an item type.
 * ProductToItem picks a builder by the class of the product; the builders share NewItem for the
 * common fields and add what their kind needs. Make looks a product up by its id, passes it
 * through there and then sets the count; weapons call it again for the attachments that they come
 * with. The two list methods share ProductsOfType, and differ in the categories they ask for and
 * in what they add or leave out.
 */
#include "inventory/items/ProductItemConverter.h"

#include "buffs/kinds/BuffApplyer.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/picture/Texture.h"
#include "inventory/items/ItemWeapon.h"

namespace {

using Products = ProductItemConverter::Products;

template <typename T>
std::shared_ptr<T> NewItem(Product& product, ItemType type) {
  auto item = std::make_shared<T>();
  item->Id = product.id;
  item->Prototype = product;
  item->Type = type;
  item->RaryType = product.rare;
  item->Texture = Resources::Load<Texture>("AtlasShopGuns/" + product.texture);
  return item;
}

// For the kinds whose products bring buffs. Boots, backpacks, ammunition and attachments go
// through NewItem alone, and their listBuffs stays empty.
template <typename T>
std::shared_ptr<T> NewItemWithBuffs(Product& product, ItemType type) {
  auto item = NewItem<T>(product, type);
  ProductItemConverter::GetBuffs(*item, product);
  return item;
}

// A product that gives 0 gets 9999. A limit of 0 would also be refused when the stack is read from
// text, where at least 1 is asked for.
int StackSize(int countInCell) { return countInCell != 0 ? countInCell : 9999; }

// The names must match exactly. A weapon of any other subcategory becomes none, and WeaponItem
// then treats it like a melee weapon.
ItemType WeaponItemType(const std::string& subCategory) {
  if (subCategory == "Melee") return ItemType::melee;
  if (subCategory == "Pistols") return ItemType::pistol;
  if (subCategory == "Rifles") return ItemType::rifle;
  if (subCategory == "Shotguns") return ItemType::shotgun;
  if (subCategory == "SniperRifles") return ItemType::sniperRifle;
  return ItemType::none;
}

void AddUpgradeSlot(ItemWeapon& weapon, WeaponUpgradeType type, const std::string& upgradeId = {}) {
  // The first slot of a type wins, which keeps the rule of one slot for each type.
  if (type == WeaponUpgradeType::none || weapon.IsAvalibleUpgradeType(type)) return;
  // Without an id, or with one that makes no attachment, the slot is still added, but empty.
  const auto upgrade = upgradeId.empty() ? nullptr : ItemAs<ItemWeaponUpgrade>(ProductItemConverter::Make(upgradeId));
  if (upgrade) upgrade->Weapon = weapon;
  // Put in directly and not by AddUpgrade, which needs the slot to be there already and would fire
  // an event.
  weapon.Upgrades.push_back({type, upgrade});
}

ItemPtr WeaponItem(ProductWeapon& product) {
  auto weapon = NewItemWithBuffs<ItemWeapon>(product, WeaponItemType(product.subCategoryName));
  weapon->SupportedShootingTypes = product.supportedShootingTypes;
  // These keep their shooting types, but get no ammunition kind, magazine size or slots.
  if (weapon->Type == ItemType::melee || weapon->Type == ItemType::none) return weapon;

  weapon->WeaponAmmoType = product.ammoType;
  weapon->MaxChargerAmmo = product.ammo;
  // Slots that may come with an attachment go first. If one of the four below repeats a type, it
  // is skipped and the attachment stays.
  for (const auto& slot : product.upgradeSlots) AddUpgradeSlot(*weapon, slot.upgradeType, slot.upgradeId);
  for (const auto type : {product.slot1, product.slot2, product.slot3, product.slot4}) AddUpgradeSlot(*weapon, type);
  // The magazine is still empty: only its size was set.
  return weapon;
}

template <typename T>
ItemPtr ProtectiveItem(ProductWearable& product, ItemType type) {
  auto item = NewItemWithBuffs<T>(product, type);
  item->CurrStrength = product.armorStrength;
  item->ReduceProcent = product.reducePercent;
  return item;
}

// The count stays 0 until Make sets it, unlike the stacks from StackOfOne, which already hold one
// unit.
ItemPtr AmmoItem(ProductAmmo& product) {
  auto ammo = NewItem<ItemAmmo>(product, ItemType::ammo);
  ammo->WeaponAmmoType = product.weaponAmmoType;
  ammo->MaxCountInCell = StackSize(product.countInCell);
  return ammo;
}

template <typename T>
std::shared_ptr<T> StackOfOne(ProductComsumable& product, ItemType type) {
  auto stack = NewItemWithBuffs<T>(product, type);
  stack->SetCount(1);
  stack->MaxCountInCell = StackSize(product.countInCell);
  return stack;
}

ItemPtr CooldownItem(ProductConsumableCooldown& product) {
  auto item = StackOfOne<ItemConsumableCooldown>(product, ItemType::consumable);
  item->timeToApplication = product.timeToAction;
  item->nameIconBoost = product.nameIconBoost;
  item->BuffEnum = product.buffEnum;
  return item;
}

ItemPtr UpgradeItem(ProductWeaponUpgrade& product) {
  auto upgrade = NewItem<ItemWeaponUpgrade>(product, ItemType::weaponUpgrade);
  upgrade->WeaponUpgradeType = product.weaponUpgradeType;
  return upgrade;
}

// Needed for the hidden category, which holds products of several classes. It filters a list of
// its own, so the catalogue keeps its products.
template <typename Kind>
Products OnlyProducts(Products products) {
  std::erase_if(products, [](const auto& product) { return !dynamic_cast<Kind*>(product.Get()); });
  return products;
}

Products WithoutProduct(Products products, const std::string& id) {
  std::erase_if(products, [&](const auto& product) { return product->id == id; });
  return products;
}

/// Shop and battle royale have the same subcategories, below categories of their own.
Products ProductsOfType(ItemType type, const char* weapons, const char* worn, const char* hidden) {
  using enum ItemType;
  switch (type) {
    case melee:
      return WithoutProduct(ProductConfig::GetProducts(weapons, "Melee"), "knuckles");
    case pistol:
      return ProductConfig::GetProducts(weapons, "Pistols");
    case rifle:
      return ProductConfig::GetProducts(weapons, "Rifles");
    case sniperRifle:
      return ProductConfig::GetProducts(weapons, "SniperRifles");
    // Both types share one list, as pants and boots do below.
    case consumable:
    case grenade:
      return ProductConfig::GetProducts(weapons, "Grenades");
    case helmet:
      return ProductConfig::GetProducts(worn, "Hats");
    case armor:
      return ProductConfig::GetProducts(worn, "Body");
    case pants:
    case boots:
      return ProductConfig::GetProducts(worn, "Boots");
    case backBag:
      return OnlyProducts<ProductBackBag>(ProductConfig::GetProducts(hidden, "Hidden"));
    case ammo:
      return OnlyProducts<ProductAmmo>(ProductConfig::GetProducts(hidden, "Hidden"));
    case weaponUpgrade:
      return OnlyProducts<ProductWeaponUpgrade>(ProductConfig::GetProducts(hidden, "Hidden"));
    case consumableCooldown:
      return OnlyProducts<ProductConsumableCooldown>(ProductConfig::GetProducts(hidden, "Hidden"));
    // The clothes types end here as well; ItemTypeToListProductsRAVLO answers for them itself.
    default:
      return {};
  }
}

}  // namespace

ItemPtr ProductItemConverter::ProductToItem(const Ref<Product>& product) {
  // Without a product this is null, every cast below fails, and the result is none.
  Product* any = product.Get();
  if (auto* weapon = dynamic_cast<ProductWeapon*>(any)) return WeaponItem(*weapon);
  if (auto* armor = dynamic_cast<ProductArmor*>(any)) return ProtectiveItem<ItemArmor>(*armor, ItemType::armor);
  if (auto* boots = dynamic_cast<ProductBoot*>(any)) return NewItem<ItemOne>(*boots, ItemType::boots);
  if (auto* hat = dynamic_cast<ProductHat*>(any)) return ProtectiveItem<ItemHelmet>(*hat, ItemType::helmet);
  if (auto* bag = dynamic_cast<ProductBackBag*>(any)) return NewItem<ItemOne>(*bag, ItemType::backBag);
  if (auto* ammo = dynamic_cast<ProductAmmo*>(any)) return AmmoItem(*ammo);
  // Must come before ProductComsumable, from which this class derives: the other way round
  // medicine would become a grenade.
  if (auto* medicine = dynamic_cast<ProductConsumableCooldown*>(any)) return CooldownItem(*medicine);
  if (auto* upgrade = dynamic_cast<ProductWeaponUpgrade*>(any)) return UpgradeItem(*upgrade);
  if (auto* grenade = dynamic_cast<ProductComsumable*>(any))
    return StackOfOne<ItemGrenade>(*grenade, ItemType::grenade);
  if (auto* clothes = dynamic_cast<ProductClothes*>(any)) return NewItemWithBuffs<ItemOne>(*clothes, clothes->itemType);
  return nullptr;
}

ItemPtr ProductItemConverter::Make(const std::string& productId, int count) {
  const ItemPtr item = ProductToItem(ProductConfig::GetProduct(productId));
  // Does nothing for a single item: asked for 5 helmets it makes one, and ItemTally::ToItems calls
  // it again for the rest. A stack takes the whole count, even above its MaxCountInCell.
  if (item) item->SetCount(count);
  return item;
}

// None for the kinds without an item of their own, allAmmo among them, so callers have to check
// the result.
std::shared_ptr<ItemAmmo> ProductItemConverter::GetItemAmmo(WeaponAmmoType type, int count) {
  switch (type) {
    case WeaponAmmoType::pistol:
      return ItemAs<ItemAmmo>(Make("RAVLO_ammoPistol", count));
    case WeaponAmmoType::rifle:
      return ItemAs<ItemAmmo>(Make("RAVLO_ammoRifle", count));
    case WeaponAmmoType::shotgun:
      return ItemAs<ItemAmmo>(Make("RAVLO_ammoShotgun", count));
    case WeaponAmmoType::sniperRifle:
      return ItemAs<ItemAmmo>(Make("RAVLO_ammoSniperRifle", count));
    default:
      return nullptr;
  }
}

// The product must not be none. The item has the type none, whatever the product is, and no buffs.
std::shared_ptr<ItemOne> ProductItemConverter::GetItemOne(const Ref<Product>& product) {
  return NewItem<ItemOne>(*product, ItemType::none);
}

// The stack starts with 0 units and the default limit of 50, not with the product's countInCell.
std::shared_ptr<ItemConsumable> ProductItemConverter::GetItemConsumable(const Ref<Product>& product) {
  return NewItem<ItemConsumable>(*product, ItemType::none);
}

void ProductItemConverter::GetBuffs(ItemBase& item, const Product& product) {
  item.listBuffs = BuffCreator::GetInstances(product.listBuffs);
}

Products ProductItemConverter::ItemTypeToListProducts(ItemType type) {
  return ProductsOfType(type, "Weapons", "Armor", "Hidden");
}

Products ProductItemConverter::ItemTypeToListProductsRAVLO(ItemType type) {
  Products products = ProductsOfType(type, "RAVLO", "RAVLO", "RAVLO");
  switch (type) {
    case ItemType::melee:
      // ProductsOfType leaves out only the id "knuckles"; the ones of this mode are a product of
      // their own.
      std::erase(products, ProductConfig::knuckles["RAVLO"]);
      return products;
    case ItemType::ammo:
      // It is not listed, though GetItemAmmo can still make it.
      return WithoutProduct(products, "RAVLO_ammoSniperRifle");
    // For clothes the list from above is empty, and a category of their own takes its place.
    case ItemType::clothesBoby:
      return ProductConfig::GetProducts("Clothes", "ClothesBody");
    case ItemType::clothesLeg:
      return ProductConfig::GetProducts("Clothes", "ClothesLeg");
    case ItemType::clothesFoot:
      return ProductConfig::GetProducts("Clothes", "ClothesFoot");
    case ItemType::clothesHead:
      return ProductConfig::GetProducts("Clothes", "ClothesHead");
    default:
      return products;
  }
}

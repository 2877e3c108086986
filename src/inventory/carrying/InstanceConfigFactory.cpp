/*
 * Sets up what a player carries in a match according to the game type: the storages and the item
 * types they accept, the pick-up manager, and the things he starts with. Royale games and
 * LoadoutGames have a layout each; for the rest both makers return null, which callers have to
 * check. GetInstance comes first, because the other steps work on the inventory it made. Owned
 * products become items through ProductItemConverter on the way in.
 */
#include "inventory/carrying/InstanceConfigFactory.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "inventory/items/ProductItemConverter.h"
#include "inventory/pickup/ItemPickUpManager.h"
#include "match/deathmatch/DeathMatchEquipManager.h"

namespace {

Storage CellFor(std::vector<ItemType> accepted) { return Storage(1, std::move(accepted)); }

Storage Backpack(int cells, bool isInterminable) {
  using enum ItemType;
  // Guns, armour and clothes are not among the accepted types; they have cells of their own in
  // both layouts.
  return Storage(cells, {none, consumable, ammo, weaponUpgrade, grenade}, isInterminable);
}

// The flag reaches only the stored cells. Without it they start at DEFAULT_STORAGE_COUNT, 8, and a
// backpack can change that later.
std::unique_ptr<PlayerInventory> ConstructBrawlfield(bool isInterminable) {
  using enum StorageType;
  // The first two slots take the same long guns, so two rifles fit; a pistol or a melee weapon has
  // a single slot of its own.
  const Storage longGun = CellFor({ItemType::rifle, ItemType::shotgun, ItemType::sniperRifle});
  auto inventory = std::make_unique<PlayerInventory>(PlayerInventory::StorageList{
      {helmet, CellFor({ItemType::helmet})},
      {armor, CellFor({ItemType::armor})},
      {clothesHead, CellFor({ItemType::clothesHead})},
      {clothesBody, CellFor({ItemType::clothesBoby})},
      {pants, CellFor({ItemType::pants})},
      {clothesLeg, CellFor({ItemType::clothesLeg})},
      {boots, CellFor({ItemType::boots})},
      {clothesFoot, CellFor({ItemType::clothesFoot})},
      {firstWeapon, longGun},
      {secondWeapon, longGun},
      {thirdWeapon, CellFor({ItemType::pistol})},
      {meleeWeapon, CellFor({ItemType::melee})},
      {backBag, CellFor({ItemType::backBag})},
      {stored, Backpack(InstanceConfigFactory::DEFAULT_STORAGE_COUNT, isInterminable)},
      {environment, Storage(100, {}, true)},
  });
  // InventoryController reads this list back to listen for thrown weapons, so a new weapon slot
  // has to be added here too.
  inventory->SetStorageTypeWeapons({firstWeapon, secondWeapon, thirdWeapon, meleeWeapon});
  return inventory;
}

std::unique_ptr<PlayerInventory> ConstructDeathMatch() {
  using enum StorageType;
  // Here each of the five slots takes a weapon of any of these kinds, unlike the fixed slots of
  // the other layout.
  const Storage anyWeapon =
      CellFor({ItemType::rifle, ItemType::shotgun, ItemType::sniperRifle, ItemType::pistol, ItemType::melee});
  auto inventory = std::make_unique<PlayerInventory>(PlayerInventory::StorageList{
      {helmet, CellFor({ItemType::helmet})},
      {armor, CellFor({ItemType::armor})},
      {pants, CellFor({ItemType::pants})},
      {boots, CellFor({ItemType::boots})},
      {clothesHead, CellFor({ItemType::clothesHead})},
      {clothesBody, CellFor({ItemType::clothesBoby})},
      {clothesLeg, CellFor({ItemType::clothesLeg})},
      {clothesFoot, CellFor({ItemType::clothesFoot})},
      {firstWeapon, anyWeapon},
      {secondWeapon, anyWeapon},
      {thirdWeapon, anyWeapon},
      {fourthWeapon, anyWeapon},
      {fifthWeapon, anyWeapon},
      {stored, Backpack(100, true)},
      {environment, Storage(100)},
  });
  inventory->SetStorageTypeWeapons({firstWeapon, secondWeapon, thirdWeapon, fourthWeapon, fifthWeapon});
  return inventory;
}

/// Of its kind, for as long as that one is worn out.
Ref<Product> FreeWeaponInPlaceOf(const Product& worn) {
  const auto weapons = ProductConfig::GetProducts(MarketController::categoryWeapon, worn.subCategoryName);
  // The first weapon in the catalogue's order that costs nothing, is owned and is itself unbroken;
  // none if there is no such weapon.
  const auto free = std::ranges::find_if(weapons, [](const Ref<Product>& weapon) {
    return weapon->price == 0 && weapon->Purchased() && !weapon->IsBroken();
  });
  return free == weapons.end() ? nullptr : *free;
}

ItemList OwnedLoadout() {
  ItemList loadout;
  // Broken products come first and are replaced, not carried. One without a free weapon in its
  // subcategory adds nothing to the loadout.
  for (const Ref<Product>& worn : ProductConfig::GetListEquipedAndBrokenProduct())
    if (const Ref<Product> weapon = worn->IsBroken() ? FreeWeaponInPlaceOf(*worn) : nullptr)
      loadout.push_back(ProductItemConverter::ProductToItem(weapon));
  for (const Ref<Product>& product : ProductConfig::GetListEquipedProduct()) {
    const ItemPtr item = ProductItemConverter::ProductToItem(product);
    if (!item) continue;  // his car stands in a slot too
    // The item takes over the number held by the product, so owning 5 brings an item with a count
    // of 5.
    if (const auto* consumable = dynamic_cast<const ProductComsumable*>(product.Get()))
      item->SetCount(consumable->Count());
    loadout.push_back(item);
  }
  return loadout;
}

void HandOverLoadout(PlayerInventory& inventory, ItemList loadout) {
  // Fists are added only when nothing in the loadout is melee, and then at its end.
  if (std::ranges::count(loadout, ItemType::melee, &ItemBase::Type) == 0)
    if (const ItemPtr fists = ProductItemConverter::ProductToItem(ProductConfig::knuckles["Weapons"]))
      loadout.push_back(fists);
  // The drop has to come before the two calls below, or the inventory and the items would go to
  // the manager that is thrown away.
  DeathMatchEquipManager::DropInstance();
  DeathMatchEquipManager::Instance().SetPlayerInventory(inventory);
  DeathMatchEquipManager::Instance().equipItems = std::move(loadout);
}

}  // namespace

std::unique_ptr<PlayerInventory> InstanceConfigFactory::GetInstance(TypeGame typeGame) {
  // Royale is tested before the loadout games here and in GetPickUpInstance. Keep the two in the
  // same order, so that the layout and the pick-up rules belong together.
  if (Any(typeGame & GameTypes::Royale)) return ConstructBrawlfield(typeGame == TypeGame::TestScene);
  if (Any(typeGame & LoadoutGames)) return ConstructDeathMatch();
  return nullptr;
}

std::unique_ptr<ItemPickUpManagerBase> InstanceConfigFactory::GetPickUpInstance(TypeGame typeGame,
                                                                                PlayerInventory& inventory) {
  if (Any(typeGame & GameTypes::Royale)) return std::make_unique<RAVLOItemPickUpManager>(inventory);
  if (Any(typeGame & LoadoutGames)) return std::make_unique<DeathmatchItemPickUpManager>(inventory);
  return nullptr;
}

void InstanceConfigFactory::StartInitialisation(TypeGame typeGame, PlayerInventory& inventory) {
  // The test scene begins with 20000 rounds of each of these three kinds.
  if (typeGame == TypeGame::TestScene)
    for (const auto kind : {WeaponAmmoType::pistol, WeaponAmmoType::shotgun, WeaponAmmoType::rifle})
      inventory.AddItem(StorageType::stored, ProductItemConverter::GetItemAmmo(kind, 20000));
  if (!Any(typeGame & LoadoutGames)) return;
  const bool isTaught = typeGame == TypeGame::Tutorial;  // with weapons of its own
  // An empty loadout still passes through HandOverLoadout, so the tutorial gets the fists, having
  // no melee weapon in it.
  HandOverLoadout(inventory, isTaught ? ItemList() : OwnedLoadout());
  // Set after the hand-over, which replaces the manager; set earlier, the flag would be lost with
  // the old one.
  DeathMatchEquipManager::Instance().isHisOwn = !isTaught;
}

void ClothesEquiper::Equip(PlayerInventory& inventory) {
  for (const Ref<Product>& product : ProductConfig::GetListEquipedProducts({"Clothes"})) {
    const ItemPtr item = ProductItemConverter::ProductToItem(product);
    const std::vector<StorageType> types = inventory.GetAvailableStorageTypes(item);
    // Clothes for which this layout has no place are left out.
    if (types.empty()) continue;
    // A clothing slot is a single cell, so whatever lies there has to go before the new piece
    // comes in.
    inventory.ClearAllItems(types.front());
    inventory.AddItem(types.front(), item);
  }
}

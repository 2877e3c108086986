/*
 * Checks what a player carries at the start of a deathmatch life and what is refilled later.
 * Loadout sets up the products and consumables he owns, creates the inventory and starts a first
 * life; the tests then use things up and call NewLife or one of the refill methods. Weapons and
 * ammunition come back for free, while grenades are drawn from the stock he owns.
 */
#include "foundation/storage/settings.h"
#include "inventory/carrying/InventoryController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "support/TestItems.h"
#include "support/TestMatch.h"

namespace {

/// He owns a rifle, a pistol and 25 grenades.
struct Loadout {
  Loadout() {
    OpenMatch();
    OpenTestItems();
    ProductConfig::EquipProduct(SlotType::FirstWeapon, Item("rifle")->Prototype);
    ProductConfig::EquipProduct(SlotType::SecondWeapon, Item("pistol")->Prototype);
    settings::SetConsumableCount("grenade", 25);
    SceneObject::Create("inventory").Add<InventoryController>();
    Steps(1);
    inventory = InventoryController::Inventory();
    // A medkit is on the list though he owns none, so the tests can show that it isn't handed out.
    DeathMatchEquipManager::Instance().equipItems = {Gun("rifle"), Gun("pistol"), Item("grenade"), Item("medkit")};
    NewLife();
  }
  // ReequipItems is to treat this as a fresh life, so the flag that he is already equipped has to
  // be cleared first.
  void NewLife() {
    DeathMatchEquipManager::Instance().isEquipItems = false;
    DeathMatchEquipManager::Instance().ReequipItems();
  }
  int Carried(const char* id) { return inventory->GetCountItem(Item(id)); }

  Ref<PlayerInventory> inventory;
};

GAME_TEST(Loadout, EachLifeRefillsWeaponsButNeverGrenades) {
  Loadout he;
  // He owns 25 but carries at most 10.
  EXPECT_EQ(he.Carried("grenade"), 10);
  EXPECT_EQ(he.Carried("medkit"), 0);
  const auto rifle = ItemAs<ItemWeapon>(he.inventory->GetFirstItem(StorageType::firstWeapon));
  rifle->SetCurrAmmo(1);
  // Leaves 50 of the 120 rounds, and 1 in the magazine, so both have something to refill.
  he.inventory->TakeAmmo(rifle->WeaponAmmoType, 70);
  he.inventory->RemoveItem(StorageType::stored, Item("grenade", 3));
  he.inventory->SetSelectedWeapon(he.inventory->GetFirstItem(StorageType::secondWeapon));

  he.NewLife();
  EXPECT_EQ(rifle->CurrAmmo(), 30);
  EXPECT_EQ(he.Carried(RifleRounds), 120);
  EXPECT_EQ(he.inventory->SelectedWeapon()->Id, "pistol");
  // The 3 used grenades are gone from the hand and from the stock: 10 - 3 = 7 and 25 - 3 = 22.
  EXPECT_EQ(he.Carried("grenade"), 7);
  EXPECT_EQ(settings::GetConsumableCount("grenade"), 22);
}

GAME_TEST(Loadout, FillsUpAmmoInTheMidstOfALife) {
  Loadout he;
  const auto rifle = ItemAs<ItemWeapon>(he.inventory->GetFirstItem(StorageType::firstWeapon));
  rifle->SetCurrAmmo(1);
  he.inventory->TakeAmmo(rifle->WeaponAmmoType, 120);
  DeathMatchEquipManager::Instance().FillUpAmmo();
  EXPECT_EQ(he.Carried(RifleRounds), 120);
  // FillUpAmmo restores the reserve only. LoadWeapons then fills the magazine without taking those
  // rounds from it.
  EXPECT_EQ(rifle->CurrAmmo(), 1);
  DeathMatchEquipManager::Instance().LoadWeapons();
  EXPECT_EQ(he.Carried(RifleRounds), 120);
  EXPECT_EQ(rifle->CurrAmmo(), 30);
}

GAME_TEST(Loadout, AWeaponThatTakesASlotIsThereFromTheNextLifeOn) {
  Loadout he;
  DeathMatchEquipManager::Instance().isHisOwn = true;
  // equipItems was set with the rifle before this, so the shotgun can only come from the product
  // now equipped in FirstWeapon.
  const Ref<Product> gift = Item("shotgun")->Prototype;
  gift->Equip();
  ProductConfig::EquipProduct(SlotType::FirstWeapon, gift);
  he.NewLife();
  EXPECT_EQ(he.inventory->GetFirstItem(StorageType::firstWeapon)->Id, "shotgun");
  EXPECT_EQ(he.inventory->GetFirstItem(StorageType::secondWeapon)->Id, "pistol");
}

GAME_TEST(Loadout, AfterAGrenadeTheNextHasToWaitUnlessItWasTheLast) {
  Loadout he;
  DeathMatchGrenadeCooldown& cooldown = InventoryController::instance->grenadeCooldown;
  cooldown.UseGrenade(Item("grenade"));
  // 9.9 seconds are just short of the 10-second wait; two more steps pass it.
  Steps(99, 0.1f);
  EXPECT_FALSE(cooldown.CanUseGrenade());
  Steps(2, 0.1f);
  EXPECT_TRUE(cooldown.CanUseGrenade());
  // With none left there is nothing to wait for, so this use starts no cooldown.
  he.inventory->RemoveItem(StorageType::stored, Item("grenade", 10));
  cooldown.UseGrenade(Item("grenade"));
  EXPECT_TRUE(cooldown.CanUseGrenade());
}

}  // namespace

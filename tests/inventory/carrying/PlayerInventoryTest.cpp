/*
 * Checks the inventory without a match: storages of a few cells, the comparison of two snapshots,
 * and a whole inventory set up for one game type. Items come from a small test catalogue, so stack
 * sizes and ids are known. Results are compared as text that names each stack and its count, which
 * shows the order of the cells as well. Where the order of events matters, each handler writes its
 * name into one string.
 */
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/items/ItemUtils.h"
#include "support/GameTest.h"
#include "support/TestItems.h"

namespace {

using enum StorageType;

std::unique_ptr<PlayerInventory> RoyaleInventory() {
  OpenTestItems();
  return InstanceConfigFactory::GetInstance(TypeGame::Brawlfields);
}

/// Stacks of just these sizes.
void AddStacks(Storage& storage, std::initializer_list<int> sizes) {
  // Full stacks go in first, since each then takes a cell of its own, and they are cut down
  // afterwards. Added directly, 45 and 40 would flow together into 50 and 35.
  for (size_t i = 0; i < sizes.size(); ++i) storage.AddItem(Item(RifleRounds, 50));
  for (int i = 0; const int size : sizes) storage.Consumables()[i++]->SetCount(size);
}

GAME_TEST(Storage, TopsUpOneStackAndThenFillsCells) {
  OpenTestItems();
  Storage storage(3);
  AddStacks(storage, {45, 40});
  const ItemPtr rounds = Item(RifleRounds, 60);
  // Of 60 rounds 5 fill up the first stack and 50 go into the free cell. The second stack stays at
  // 40, though it has room for 10, because only one is topped up.
  EXPECT_EQ(storage.CheckCountAdd(rounds), 55);
  EXPECT_EQ(storage.AddItem(rounds), 55);
  // What was handed in keeps its count. The caller learns from the answer how many were taken and
  // has to see to the rest.
  EXPECT_EQ(rounds->Count(), 60);
  EXPECT_EQ(Listed(storage.GetAllItems()), "RAVLO_ammoRifle:50 RAVLO_ammoRifle:40 RAVLO_ammoRifle:50");
  EXPECT_EQ(storage.AddItem(Item("helmet")), 0);
}

GAME_TEST(Storage, GivesFromTheSmallestStacksOrNothing) {
  OpenTestItems();
  Storage storage(3);
  AddStacks(storage, {5, 20, 8});
  // There are 33 in all. One more than that is refused, and nothing may be lost by it, as the next
  // removal shows.
  EXPECT_FALSE(storage.RemoveItem(Item(RifleRounds, 34)));
  // The stack of 5 goes completely, then 5 more come from the 8 and leave 3. The 20 are not
  // touched.
  EXPECT_TRUE(storage.RemoveItem(Item(RifleRounds, 10)));
  EXPECT_EQ(Listed(storage.GetAllItems()), "RAVLO_ammoRifle:20 RAVLO_ammoRifle:3");
}

GAME_TEST(StorageController, TellsWhatLeftAndWhatCame) {
  OpenTestItems();
  StorageController snapshots;
  // True writes the state before, false the state after. Rounds fall from 30 to 20, so 10 have
  // left; grenades rise from 1 to 3, so 2 have come. Counts are compared by id, not stack by
  // stack.
  snapshots.WriteInStorage(true, {Item(RifleRounds, 30), Item("helmet"), Item("grenade", 1)});
  snapshots.WriteInStorage(false, {Item(RifleRounds, 20), Item("pistol"), Item("grenade", 3)});
  snapshots.Execute();
  EXPECT_EQ(Listed(snapshots.ListDropItems), "helmet RAVLO_ammoRifle:10");
  EXPECT_EQ(Listed(snapshots.ListAddItems), "pistol grenade:2");
}

GAME_TEST(PlayerInventory, TakesTheNextWeaponBeforeTheHeldOneIsGone) {
  const auto inventory = RoyaleInventory();
  std::string heard;
  // The name is copied into the handler, which is called long after note has returned. The item
  // can be null, as when nothing was held before, and is then written as an empty name.
  const auto note = [&](PlayerInventory::ActionItem& event, std::string name) {
    event.Add(*inventory,
              [&heard, name](const ItemPtr& item) { heard += Join(name, "(", item ? item->Id : "", ") "); });
  };
  note(inventory->onAddItemToStorage, "stored");
  note(inventory->onAddItemToInventory, "came");
  note(inventory->onUnselectWeapon, "away");
  note(inventory->onSelectWeapon, "held");
  note(inventory->onRemoveItemFromStorage, "removed");
  note(inventory->onRemoveItemFromInventory, "gone");
  note(inventory->onThrowItemFromInventory, "thrown");

  const ItemPtr rifle = Item("rifle");
  inventory->AddItem(firstWeapon, rifle);
  EXPECT_EQ(heard, "stored(rifle) came(rifle) away() held(rifle) ");
  inventory->AddItem(secondWeapon, Item("shotgun"));
  heard.clear();
  inventory->ThrowItem(firstWeapon, rifle);
  // The hands change first, then the storage is told, then the inventory, and the throw comes
  // last. Listeners to the removal thus already find the shotgun selected.
  EXPECT_EQ(heard, "away(rifle) held(shotgun) removed(rifle) gone(rifle) thrown(rifle) ");
  // The thrown rifle must not be remembered as the weapon to go back to.
  EXPECT_FALSE(inventory->lastSelectedWeapon);
  // An item that lies in none of the storages counts as being in the environment.
  EXPECT_EQ(inventory->GetStorageType(rifle), environment);
}

GAME_TEST(PlayerInventory, TheLastGrenadeGivesWayToTheNextKindAndToAWeapon) {
  const auto inventory = RoyaleInventory();
  inventory->AddItem(thirdWeapon, Item("pistol"));
  inventory->AddItem(stored, Item("grenade", 7));
  inventory->AddItem(stored, Item("smoke"));
  inventory->SetSelectedWeapon(inventory->EquippedGrenade());
  // Takes 6 of 7, so the grenade in hand is still there and stays selected.
  inventory->RemoveItem(stored, Item("grenade", 6));
  EXPECT_EQ(inventory->SelectedWeapon()->Id, "grenade");
  inventory->RemoveItem(stored, Item("grenade", 1));
  EXPECT_EQ(inventory->EquippedGrenade()->Id, "smoke");
  // With the last grenade gone the smoke takes its place as the equipped one, but the hand goes to
  // the pistol and not to the next thing to throw.
  EXPECT_EQ(inventory->SelectedWeapon()->Id, "pistol");
}

GAME_TEST(PlayerInventory, RoundsComeFromOneStackOrFromAll) {
  const auto inventory = RoyaleInventory();
  AddStacks(*inventory->GetStorage(stored), {20, 35});
  // There are 55 rounds in two stacks, but neither holds 36, so the call is refused.
  EXPECT_FALSE(inventory->RemoveAmmo(WeaponAmmoType::rifle, 36));
  EXPECT_TRUE(inventory->RemoveAmmo(WeaponAmmoType::rifle, 30));
  // The 30 come out of the 35, and the 5 left over join the other stack: 20 + 5 = 25.
  EXPECT_EQ(Listed(inventory->GetAllItems(stored)), "RAVLO_ammoRifle:25");
  inventory->AddItem(stored, Item(RifleRounds, 30));
  // Unlike RemoveAmmo, it gathers from all stacks and gives what there is: 25 + 30 = 55 of the 60
  // asked for, and then 0.
  EXPECT_EQ(inventory->TakeAmmo(WeaponAmmoType::rifle, 60), 55);
  EXPECT_EQ(inventory->TakeAmmo(WeaponAmmoType::rifle, 60), 0);
}

GAME_TEST(PlayerInventory, RefillsGiveJustWhatTheWeaponsCallFor) {
  const auto inventory = RoyaleInventory();
  inventory->AddItem(firstWeapon, Item("rifle"));
  inventory->AddItem(secondWeapon, Item("rareRifle"));
  inventory->AddItem(thirdWeapon, Item("pistol"));
  inventory->AddItem(stored, Item("RAVLO_ammoShotgun", 100));
  inventory->AddItem(stored, Item("ammoBox"));
  using enum WeaponAmmoType;
  // Both rifles use the same rounds and bring 240 together. No weapon here takes shotgun rounds,
  // so not even the 100 that were carried remain.
  for (const auto& [kind, rounds] : {std::pair(rifle, 240), {pistol, 60}, {shotgun, 0}, {allAmmo, 0}})
    EXPECT_EQ(inventory->GetCountAmmo(kind), rounds) << ToText(kind);

  ItemUtils::SetFullAmmoByWeapon(*inventory, *Gun("rifle"));
  // The amount for one rifle is 120. The count is set to it and not added, so the 240 go down.
  EXPECT_EQ(inventory->GetCountAmmo(rifle), 120);
}

}  // namespace

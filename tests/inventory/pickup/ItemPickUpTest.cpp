/*
 * Checks which items the pick-up rules accept, where they put them and what they push out, without
 * loading a scene. Each test lays items into environment through Picker and lets the rules for one
 * game mode move them. What is left in environment afterwards is what was refused or displaced, so
 * the tests read the result from there as well as from the slots.
 */
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/pickup/ItemPickUpManager.h"
#include "support/GameTest.h"
#include "support/TestItems.h"

namespace {

using enum StorageType;

struct Picker {
  explicit Picker(TypeGame type = TypeGame::Brawlfields)
      : inventory(InstanceConfigFactory::GetInstance(type)),
        rules(InstanceConfigFactory::GetPickUpInstance(type, *inventory)) {}

  // The item has to lie in environment before the rules can move it. The result is the number
  // taken, 0 when nothing fits.
  int Pick(const ItemPtr& item) {
    inventory->AddItem(environment, item);
    return rules->PickUp(item);
  }
  std::string In(StorageType type) const { return Listed(inventory->GetAllItems(type)); }

  // The rules are built on this inventory, so it has to be declared first: members are constructed
  // in this order and destroyed in reverse.
  std::unique_ptr<PlayerInventory> inventory;
  std::unique_ptr<ItemPickUpManagerBase> rules;
};

GAME_TEST(ItemPickUp, AThirdLongGunReplacesTheWeakestTheHeldOrTheFirst) {
  OpenTestItems();
  // Both long slots are full when the rareRifle comes. A plain rifle goes although the epic one is
  // held; of two equal epics the held one goes; with the pistol in hand, the first slot goes.
  const struct {
    const char *first, *second;
    StorageType held, replaced;
  } cases[] = {
      {"epicRifle", "rifle", firstWeapon, secondWeapon},
      {"epicRifle", "epicRifle", secondWeapon, secondWeapon},
      {"epicRifle", "epicRifle", thirdWeapon, firstWeapon},
  };
  for (const auto& [first, second, held, replaced] : cases) {
    Picker picker;
    for (const char* id : {first, second, "pistol"}) picker.Pick(Item(id));
    picker.inventory->SetSelectedWeapon(picker.inventory->GetFirstItem(held));
    const ItemPtr old = picker.inventory->GetFirstItem(replaced);
    EXPECT_EQ(picker.Pick(Item("rareRifle")), 1);
    EXPECT_EQ(picker.In(replaced), "rareRifle");
    EXPECT_EQ(picker.inventory->GetAllItems(environment), ItemList{old});
    // The selection stays with the slot: if the held gun was replaced, the new one is in hand.
    EXPECT_EQ(picker.inventory->SelectedWeapon(), picker.inventory->GetFirstItem(held));
  }
}

GAME_TEST(ItemPickUp, WhatDoesNotFitStaysOnTheGround) {
  OpenTestItems();
  Picker picker;
  picker.Pick(Item(RifleRounds, 360));
  // 400 rounds are the limit, so after 360 only 40 of these 60 go in and 20 stay.
  EXPECT_EQ(picker.Pick(Item(RifleRounds, 60)), 40);
  for (const char* id : {"grenade", "sight", "pouch"}) EXPECT_EQ(picker.Pick(Item(id)), 0) << id;
  EXPECT_EQ(picker.In(environment), "RAVLO_ammoRifle:20 grenade:1 sight pouch");
}

GAME_TEST(ItemPickUp, AnAttachmentGoesWhereItHelpsMost) {
  OpenTestItems();
  Picker picker;
  const auto spare = Gun("rifle"), held = Gun("rifle");
  picker.Pick(spare);
  picker.Pick(held);
  picker.inventory->SetSelectedWeapon(held);
  picker.Pick(Item("sight"));
  EXPECT_TRUE(held->ContainsUpgrade(WeaponUpgradeType::sight));
  // The two epic sights end on both guns. That displaces the plain sight from the held gun to the
  // ground, while the last plain one improves neither gun and goes to stored.
  for (const char* id : {"epicSight", "epicSight", "sight"}) picker.Pick(Item(id));
  for (const auto& weapon : {spare, held}) EXPECT_EQ(weapon->GetUpgrade(WeaponUpgradeType::sight)->Id, "epicSight");
  EXPECT_EQ(picker.In(environment), "sight") << "the one that was replaced";
  EXPECT_EQ(picker.In(stored), "sight");
}

GAME_TEST(ItemPickUp, InDeathmatchAllComesReadyForUse) {
  OpenTestItems();
  Picker picker(TypeGame::deathmath);
  const auto better = Gun("epicRifle");
  for (const ItemPtr& item : {Item("rifle"), ItemPtr(better), Item("grenade"), Item("smoke")}) picker.Pick(item);
  // The better gun has taken the place of the rifle, and the smoke that of the grenade.
  EXPECT_EQ(Listed(picker.inventory->WeaponItems()), "epicRifle smoke:1");
  EXPECT_EQ(better->CurrAmmo(), 30);
  EXPECT_EQ(picker.inventory->GetCountAmmo(WeaponAmmoType::rifle), 120);
}

}  // namespace

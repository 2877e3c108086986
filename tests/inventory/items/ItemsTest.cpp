/*
 * Checks the text in which items travel between players, then the making of items from products
 * and the behaviour of a weapon. Items are written and compared with fixed text, read back, and
 * read from records that are wrong or randomly damaged. Reading gives either a whole list or
 * nothing. Tests that look up products open the test items first; the last one builds its weapon
 * directly and needs none.
 */
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "inventory/items/ProductItemConverter.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"
#include "support/TestItems.h"

namespace {

using Codec = ItemFactoryRPCExporter;

// A record is an exporter name, a plus sign and fields ended by question marks, closed by a dollar
// sign. Attachments sit inside one field, with slots ended by slashes, their own fields split by
// commas, and null for an empty slot.
const std::string RifleAndRounds =
    "ItemWeaponRPCExporter+rifle?1?LOOT_7?30?2?2?0/1/?2?sight,1,LOOT_8,1/null/$"
    "ItemAmmoRPCExporter+RAVLO_ammoRifle?60?LOOT_9?90?60?2?$";
const std::string OneOfEach =
    "ItemWeaponRPCExporter+pistol?1?A?10?1?0??0?$ItemHelmetRPCExporter+helmet?1?B?40?0.35?$ItemOneRPCExporter+bag?1?C?$"
    "ItemWeaponUpgradeRPCExporter+magazine?1?D?2$ItemGrenadeRPCExporter+grenade?3?E?5?3?$"
    "ItemConsumableCooldownRPCExporter+medkit?2?F?5?2?$";

GAME_TEST(ItemText, IsWrittenAsOtherPlayersExpectIt) {
  OpenTestItems();
  const auto rifle = Gun("rifle");
  const auto sight = ItemAs<ItemWeaponUpgrade>(Item("sight"));
  const auto rounds = ItemAs<ItemAmmo>(Item(RifleRounds, 60));
  rifle->SetUniqueId("LOOT_7");
  sight->SetUniqueId("LOOT_8");
  rounds->SetUniqueId("LOOT_9");
  rounds->MaxCountInCell = 90;
  rifle->AddUpgrade(sight);
  // The null entry leaves no trace in the text.
  EXPECT_EQ(Codec::ConvectorListItemsToString({rifle, nullptr, rounds}), RifleAndRounds);
}

GAME_TEST(ItemText, IsReadWithoutLoss) {
  OpenTestItems();
  // Text without records must read as an empty list, not as a failure, since value() throws when
  // there is no list.
  for (const std::string& text : {RifleAndRounds, OneOfEach, std::string()})
    EXPECT_EQ(Codec::ConvectorListItemsToString(Codec::ConvectorStringToListItems(text).value()), text);
  // A decimal comma is accepted as well as a point.
  const auto helmet = ItemAs<ItemHelmet>(Codec::ConvectorStringToItem("ItemHelmetRPCExporter+helmet?1?B?40?0,25?$"));
  EXPECT_EQ(helmet->ReduceProcent, 0.25f);
}

GAME_TEST(ItemText, AnAttachmentThatWasTakenOffDoesNotGrowBack) {
  OpenTestItems();
  // New rifles now start with a sight, so the reader must follow the slots in the text and not
  // refill them from the product.
  ProductConfig::GetProduct<ProductWeapon>("rifle")->upgradeSlots = {{WeaponUpgradeType::sight, "sight"}};
  const auto rifle = Gun("rifle");
  ASSERT_TRUE(rifle->RemoveUpgrade(WeaponUpgradeType::sight));
  const auto sent = ItemAs<ItemWeapon>(Codec::ConvectorStringToItem(Codec::ConvectorItemToString(rifle)));
  EXPECT_FALSE(sent->ContainsUpgrade(WeaponUpgradeType::sight));
}

GAME_TEST(ItemText, OneBadRecordDropsAll) {
  OpenTestItems();
  // Each record is appended to six good ones, so a refusal can only come from the record itself,
  // and the good ones must not be returned without it. Many differ from a good record in one
  // field, such as a grenade with 0 in place of 5.
  for (const char* record : {
           "ItemRPCExporterBase+bag?1?C?$",
           "ItemOneRPCExporter$",
           "ItemOneRPCExporter+unheardOf?1?C?$",
           "ItemOneRPCExporter+bag?1?$",
           "ItemOneRPCExporter+bag?1?a,b?$",
           "ItemArmorRPCExporter+helmet?1?B?40?0.35?$",
           "ItemHelmetRPCExporter+helmet?1?B?40?NaN?$",
           "ItemGrenadeRPCExporter+grenade?3?E?0?3?$",
           "ItemGrenadeRPCExporter+grenade?3?E?5?-3?$",
           "ItemGrenadeRPCExporter+grenade?3?E?5?2147483647?$",
           "ItemWeaponRPCExporter+pistol?1?A?10?9?0??0?$",
           "ItemWeaponRPCExporter+rifle?1?A?30?2?3?0/1/?0?$",
           "ItemWeaponRPCExporter+rifle?1?A?30?2?0??1?bag,1,B,1/$",
       })
    EXPECT_FALSE(Codec::ConvectorStringToListItems(OneOfEach + record)) << record;
}

GAME_TEST(ItemText, WhatSurvivesDamageCanBePassedOn) {
  OpenTestItems();
  Log::Redirect([](LogLevel, const std::string&) {});
  int survivors = 0;
  Fuzz({RifleAndRounds, OneOfEach}, 3000, [&](const std::string& text) {
    const auto items = Codec::ConvectorStringToListItems(text);
    if (!items) return;
    ++survivors;
    // Compares the items and not the text, since damage may leave a spelling that is read but
    // written differently, such as 0,35 for 0.35.
    const auto again = Codec::ConvectorStringToListItems(Codec::ConvectorListItemsToString(*items));
    EXPECT_TRUE(again && Listed(*again) == Listed(*items)) << text;
  });
  // Without enough accepted texts the check above would pass while testing next to nothing.
  EXPECT_GT(survivors, 30);
}

GAME_TEST(ProductItemConverter, GivesSlotsOnceAndOnlyToGuns) {
  OpenTestItems();
  using enum WeaponUpgradeType;
  // Changes the shared products, so it has to come before the guns are made. Of the two sights the
  // first wins, and the rifle ends with a magazine slot that this list does not name.
  for (const char* id : {"rifle", "knife"})
    ProductConfig::GetProduct<ProductWeapon>(id)->upgradeSlots = {{sight, "epicSight"}, {sight, "sight"}, {barrel, ""}};
  EXPECT_TRUE(Gun("knife")->Upgrades.empty());
  const auto rifle = Gun("rifle");
  ASSERT_EQ(rifle->Upgrades.size(), 3u);
  EXPECT_EQ(rifle->Upgrades[0].upgrade->Id, "epicSight");
  EXPECT_EQ(rifle->Upgrades[1].type, barrel);
  EXPECT_EQ(rifle->Upgrades[2].type, magazine);

  const ItemPtr medkit = ProductItemConverter::ProductToItem(ProductConfig::GetProduct("medkit"));
  EXPECT_EQ(medkit->Type, ItemType::consumable);
  EXPECT_EQ(medkit->Count(), 1);
}

GAME_TEST(ItemWeapon, TellsWhenItRunsEmptyAndTurnsItsModes) {
  using enum ShootingType;
  ItemWeapon weapon;
  int emptied = 0;
  weapon.onEmptyAmmo.Add(weapon, [&](ItemWeapon&) { ++emptied; });
  // Only the drop from 5 to 0 counts; setting 0 on an empty weapon stays silent.
  for (const int rounds : {0, 5, 0, 0}) weapon.SetCurrAmmo(rounds);
  EXPECT_EQ(emptied, 1);

  weapon.SupportedShootingTypes = {Auto, Single, Default};
  // Moves the last mode to the front and keeps the order of the others.
  weapon.ChangeShootingType();
  EXPECT_EQ(weapon.SupportedShootingTypes, (std::vector{Default, Auto, Single}));
}

}  // namespace

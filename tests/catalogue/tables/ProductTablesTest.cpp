/*
 * Tests the step from table text to product fields. ParsTableText turns text into rows by id, each
 * a map from column to cell, and SetProductData copies the cells into a product, first from the
 * product table and then from the weapon table. Damage in a text may cost values but must not
 * bring impossible ones.
 */
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "catalogue/tables/GetDataFromTables.h"
#include "engine/core/Log.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"

namespace {

using Table = TableParser::Table;

Table Read(std::string_view text) { return TableParser::ParsTableText(text, ','); }

TEST(TableParser, RowsByTheirFirstCell) {
  const Table knives{{"knife", {{"Price", "100"}, {"Tier", "2"}}}};
  EXPECT_EQ(Read("id,Price,Tier\nknife,100,2"), knives);
  // Windows line ends, an empty line and a row without an id do no harm, and of two rows with one
  // id the first stays.
  EXPECT_EQ(Read("id,Price,Tier\r\n\r\nknife,100,2\r\n,7,7\r\nknife,5,5\r\n"), knives);
  EXPECT_EQ(Read("id,Price,Tier\nknife,100"), Table({{"knife", {{"Price", "100"}}}}));
  // No text, no rows, a row longer than the header and a column named twice: the last two spoil
  // the whole table, good rows included.
  for (const char* useless : {"", "id,Price", "id,Price\nknife,1\nfork,1,2", "id,Price,Price\nknife,1,2"})
    EXPECT_EQ(Read(useless), Table()) << useless;
}

GAME_TEST(ProductTables, TheWeaponTableHasTheLastWord) {
  ProductWeapon gun;
  gun.id = "gun";
  // Enumerations are read by name in any case, as epic, or by number, as the 1 that gives Gold.
  const Table products = Read(
      "id,NameForAnalytics,Rarity,PriceIn,Price,Tier,IdSorting,maxDurability,fixPriceMoneyType,maxFixPrice,ShotType,"
      "fireRate,spread,efficiency,effectiveDistance,mobility,ammo,maxAmmo\n"
      "gun,Gun,epic,1,500,3,1.5,200,Gold,50,Sniper,letters,,1.5,2,3,30,120");
  const Table weapons = Read("id,MaxAmmo,MaxChargerAmmo,BulletInOneShoot,Damage\ngun,90,25,1,9");
  Log::Redirect([](LogLevel, const std::string&) {});
  GetDataFromTables::SetProductData(gun, products, weapons);
  Log::Redirect(nullptr);
  EXPECT_EQ(gun.rare, RareType::Epic);
  EXPECT_EQ(gun.priceIn, MoneyType::Gold);
  EXPECT_EQ(gun.shotType, ShotType::Sniper);
  EXPECT_EQ(gun.fireRate, 0);
  EXPECT_EQ(gun.efficiency, 1.5f);
  // The weapon table replaces 30 and 120 by 25 and 90, while ammoNew keeps the text made from the
  // product table.
  EXPECT_EQ(gun.ammo, 25);
  EXPECT_EQ(gun.maxAmmo, 90);
  EXPECT_EQ(gun.ammoNew, "30 / 120");
  EXPECT_EQ(gun.damage, 0) << "it stands behind a column that is missing";
}

GAME_TEST(ProductTables, ADamagedCellEndsOneGroupOnly) {
  ProductWearable hat;
  hat.id = "hat";
  hat.level = 7;
  // Reading stops at the Tier that is no number: the price before it is taken, the level stays 7,
  // and the armour values of the next group are still read.
  const Table products = Read(
      "id,NameForAnalytics,Rarity,PriceIn,Price,Tier,reducePercent,armorStrength\n"
      "hat,Hat,Rare,Cash,12,dear,0.25,3");
  // For the hat the rarity 99 ends the group before the price, which stays 12. For the cap nan and
  // inf are refused and the fields stay 0.
  const Table impossible = Read(
      "id,NameForAnalytics,Rarity,PriceIn,Price,Tier,IdSorting,reducePercent\n"
      "hat,Hat,99,Cash,13,8,2,0.25\ncap,Cap,Rare,Cash,13,8,nan,inf");
  ProductWearable cap;
  cap.id = "cap";
  Log::Redirect([](LogLevel, const std::string&) {});
  GetDataFromTables::SetProductData(hat, products, {});
  GetDataFromTables::SetProductData(hat, impossible, {});
  GetDataFromTables::SetProductData(cap, impossible, {});
  Log::Redirect(nullptr);
  EXPECT_EQ(cap.level, 8);
  EXPECT_EQ(cap.sortWeight, 0);
  EXPECT_EQ(cap.reducePercent, 0);
  EXPECT_EQ(hat.price, 12);
  EXPECT_EQ(hat.level, 7);
  EXPECT_EQ(hat.reducePercent, 0.25f);
  EXPECT_EQ(hat.armorStrength, 3);
}

GAME_TEST(ProductTables, DamagedTextsBreakNothing) {
  ProductWeapon gun;
  gun.id = "gun";
  Log::Redirect([](LogLevel, const std::string&) {});
  // The same gun takes every damaged text as both tables, so leftovers of one round meet the next.
  Fuzz({"id,NameForAnalytics,Rarity,PriceIn\r\ngun,Gun,Epic,Cash\r\n",
        "id,MaxAmmo,MaxChargerAmmo,Damage\ngun,90,25,9.5"},
       10'000, [&](const std::string& text) { GetDataFromTables::SetProductData(gun, Read(text), Read(text)); });
  Log::Redirect(nullptr);
}

}  // namespace

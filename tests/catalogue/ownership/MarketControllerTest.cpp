/*
 * Buys, gives and equips products in a fresh catalogue and checks money, ownership and slots after
 * each step. A purchase first has to be possible and affordable, then charges, hands over, equips
 * and raises its events, while a gift does without the charge and the equipping. The last test
 * looks at the preferences on disk while a purchase is under way.
 */
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductComsumable.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"
#include "support/TestCatalogue.h"

namespace {

GAME_TEST(MarketController, APaidLevelBringsThoseBelowItAndAGiftIsSilent) {
  OpenCatalogue();
  std::string told;
  MarketController::onBuyProduct.Add(ProductConfig::instance, [&](Product& p) { told += " bought " + p.id; });
  MarketController::onUpgradeProduct.Add(ProductConfig::instance, [&](Product& p) { told += " raised " + p.id; });
  Product& top = TheProduct("Weapon_Rifle02_UP2");

  // One coin short: the purchase is refused and takes nothing.
  settings::SetCashCount(top.price - 1);
  EXPECT_FALSE(MarketController::BuyProduct(top));
  EXPECT_TRUE(MarketController::BuyProduct("Weapon_Smg01", true));
  EXPECT_EQ(settings::CashCount(), top.price - 1);
  EXPECT_EQ(MarketController::GetEquipedProduct("Rifles")->id, "Weapon_Rifle01");

  // Exactly the price of the three levels together, so the balance must end at 0. The events come
  // from the highest level down to the product itself.
  settings::SetCashCount(top.price + top.prevProduct->price + top.GetFirstProduct().price);
  EXPECT_TRUE(MarketController::BuyProduct(top));
  EXPECT_EQ(told, " raised Weapon_Rifle02_UP2 raised Weapon_Rifle02_UP1 bought Weapon_Rifle02");
  EXPECT_EQ(settings::CashCount(), 0);
  EXPECT_FALSE(TheProduct("Weapon_Rifle01").Equipped());
  EXPECT_FALSE(MarketController::BuyProduct(top, true)) << "it is owned";
}

GAME_TEST(MarketController, NothingIsChargedForWhatCannotBeHandedOver) {
  OpenCatalogue();
  settings::SetCashCount(1000);
  ProductInDevelopment soon;
  soon.price = 10;
  EXPECT_FALSE(MarketController::BuyProduct(soon));
  auto& grenade = TheProduct<ProductComsumable>("Weapon_Frag01");
  // A gift with a count of 0 brings the product's usual pack.
  MarketController::BuyProduct(grenade, true, 0);
  EXPECT_EQ(grenade.Count(), grenade.addCount);
  // With room for one more, a whole pack does not fit, so the purchase is refused before any money
  // goes.
  settings::SetConsumableCount(grenade.id, grenade.maxCount - 1);
  EXPECT_FALSE(MarketController::BuyProduct(grenade));
  // Gifts may pass the limit: from one below it, 6 and 3 more lead to 8 above it.
  for (const int gift : {6, 3}) MarketController::BuyProduct(grenade, true, gift);
  EXPECT_EQ(grenade.Count(), grenade.maxCount + 8) << "gifts arrive whole";
  EXPECT_EQ(settings::CashCount(), 1000);
}

GAME_TEST(MarketController, KindsThatShareASlotReplaceOnlyTheirOwn) {
  OpenCatalogue();
  const Ref<Product> car = ProductConfig::GetEquipedProductByKey("car");
  ASSERT_TRUE(car);
  settings::SetCashCount(100'000);
  // The second shablon takes the place of the first, while the car and the clothes stay on.
  for (const char* id : {"shablon_01", "Medkit_Kit", "shablon_05", "Clothes_Head01"})
    EXPECT_TRUE(MarketController::BuyProduct(id));
  EXPECT_EQ(ProductConfig::GetEquipedProductByKey("car"), car);
  EXPECT_TRUE(car->Equipped());
  EXPECT_FALSE(TheProduct("shablon_01").Equipped());
  EXPECT_TRUE(MarketController::UnEquip(TheProduct("shablon_05")));
  EXPECT_EQ(ProductConfig::GetEquipedProduct(SlotType::None)->id, "Clothes_Head01");
}

GAME_TEST(MarketController, OnlyWhatCostsMoreIsEquippedAsBetter) {
  OpenCatalogue();
  using enum MoneyType;
  // Prices in different money are compared by worth: 180 gold lies above 1400 cash and below 4600.
  // An equal price does not replace what is worn.
  const std::tuple<int, MoneyType, int, MoneyType, bool> cases[] = {{180, Gold, 1400, Cash, false},
                                                                    {180, Gold, 4600, Cash, true},
                                                                    {1400, Cash, 180, Gold, true},
                                                                    {10, Cash, 10, Cash, false}};
  Product &old = TheProduct("Weapon_Smg01"), &gift = TheProduct("Weapon_Rifle03");
  for (const auto& row : cases) {
    bool isBetter;
    std::tie(old.price, old.priceIn, gift.price, gift.priceIn, isBetter) = row;
    // The former case may have equipped the gift, so the old weapon is put back on first.
    MarketController::Equip(old);
    MarketController::EquipBetter(gift);
    EXPECT_EQ(gift.Equipped(), isBetter) << gift.price;
  }
}

GAME_TEST(MarketController, APurchaseReachesTheDiskInOneWrite) {
  const TemporaryFolder profile;
  Preferences::Open(profile.path);
  OpenCatalogue();
  settings::GiveCash(5000);
  const auto onDisk = [&] { return ReadFile(profile.path / "preferences"); };
  const auto before = onDisk();
  // It stays empty if the event never comes, so comparing it with the former content also proves
  // that the listener ran.
  std::optional<std::string> atTheLastStep;
  // During the event the file must still be the old one; the new state is written when the
  // purchase is complete.
  MarketController::onBuyProduct.Add(ProductConfig::instance, [&](Product&) { atTheLastStep = onDisk(); });
  ASSERT_TRUE(MarketController::BuyProduct("Weapon_Smg01"));
  EXPECT_TRUE(atTheLastStep == before);
  EXPECT_TRUE(onDisk() != before);
  Preferences::Open("");
}

}  // namespace

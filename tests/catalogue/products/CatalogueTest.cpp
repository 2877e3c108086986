/*
 * Tests the real catalogue together with what is stored about it. Most tests call OpenCatalogue,
 * which leaves ProductConfig::instance filled, then buy, equip or wear products and look at the
 * lists or at the stored text. Equipment is restored when the catalogue opens and written back at
 * a pause, so the stored values have to be set before opening and read after pausing.
 */
#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/core/Log.h"
#include "engine/picture/Texture.h"
#include "foundation/languages/ScriptLocalization.h"
#include "inventory/carrying/InstanceConfigFactory.h"
#include "progression/levels/LevelManager.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"
#include "support/TestMatch.h"

namespace {

// Slots are stored as number#product^ for each slot, and the order as slot numbers that each end
// in #.
constexpr StoredValue<std::string> storedSlots{"SDAWAGDAEWQRQWTQWT_SDASDWTQWRQW"};
constexpr StoredValue<std::string> storedOrder{"SDASRWQRWFRQWFASFSF__ASDAWRAWRAWR"};

GAME_TEST(Catalogue, EveryProductIsLoadedAndHasItsTextsAndItsPicture) {
  OpenCatalogue();
  EXPECT_EQ(ProductConfig::instance->products.size(), Resources::LoadAll<Product>("Product/").size());
  for (const Ref<Product>& product : ProductConfig::instance->products) {
    SCOPED_TRACE(product->id);
    // A missing text shows itself by this Russian prefix, "no localization", instead of by an
    // empty string.
    for (const std::string& text : {product->GetLocalizationTitle(), product->GetLocalizationInfo(),
                                    product->GetLocalizationCategory(), product->GetProductTypeName()})
      EXPECT_FALSE(text.starts_with("Нет локализации"));
    EXPECT_EQ(product->GetPerkDestription().empty(), product->perkDestriptionID.empty());
    const Ref<Texture> picture = ProductConfig::GetProductTexture(*product);
    ASSERT_TRUE(picture);
    EXPECT_GT(picture->width, 16);
    // An alpha of 0 in the corner means that the picture has a transparent background.
    EXPECT_EQ(picture->Pixel(0, 0).a, 0);
    if (product->categoryName == "RAVLO" || product->categoryName == "Hidden") EXPECT_FALSE(product->Purchased());
  }
  // A reward may have no product, but an id that is given must be found in the catalogue.
  for (const Reward& reward : LevelManager::GetRewards(1, LevelManager::MaxLevel()))
    EXPECT_TRUE(reward.rewerdID.empty() || ProductConfig::GetProduct(reward.rewerdID)) << reward.rewerdID;
  EXPECT_EQ(ProductConfig::knuckles.at("RAVLO")->id, "RAVLO_knuckles");
}

GAME_TEST(Catalogue, EveryBackpackHoldsMoreThanNone) {
  OpenCatalogue();
  for (const Ref<Product>& product : ProductConfig::instance->products)
    if (const auto* backpack = dynamic_cast<const ProductBackBag*>(product.Get()))
      EXPECT_GT(backpack->maxCellCount, InstanceConfigFactory::DEFAULT_STORAGE_COUNT) << product->id;
}

GAME_TEST(Catalogue, TheShopListsAChainOnceAtItsHighestLevelOwned) {
  OpenCatalogue();
  const auto listed = [] {
    std::string ids;
    // The levels of this chain share one picture. Their ids are joined, so a chain listed twice
    // would give a longer string and fail.
    for (const Ref<Product>& product : ProductConfig::GetListSortProducts("Weapons", "Rifles"))
      if (product->texture == "Weapon_Rifle02") ids += product->id;
    return ids;
  };
  EXPECT_EQ(listed(), "Weapon_Rifle02");
  MarketController::BuyProduct("Weapon_Rifle02_UP1", true);
  EXPECT_EQ(listed(), "Weapon_Rifle02_UP1");
  EXPECT_TRUE(MarketController::CanBuyProduct(TheProduct("Weapon_Rifle02_UP1")));
  EXPECT_FALSE(MarketController::CanBuyProduct(TheProduct("Weapon_Rifle02")));
}

GAME_TEST(Catalogue, TheNextLevelOfAVehicleUpgradeStopsAtTheLast) {
  std::array<ProductVehicleUpgrade, 3> levels;
  for (int i = 0; i < 3; ++i) {
    // A price of 0 would count as owned from the start.
    levels[i].price = 1;
    if (i > 0) levels[i].prevProduct = levels[i - 1];
    if (i < 2) levels[i].nextProduct = levels[i + 1];
  }
  // Asked at the last level with nothing owned, the answer is still 0, so the search goes back to
  // the start of the chain.
  std::vector<int> next = {levels[2].FirstNotBuyedOrLastUpgradeNumber()};
  for (ProductVehicleUpgrade& level : levels) {
    level.SetPurchased(true);
    // Asked at the middle level after each purchase: 1, then 2, and 2 again once nothing is left
    // to buy.
    next.push_back(levels[1].FirstNotBuyedOrLastUpgradeNumber());
  }
  EXPECT_EQ(next, std::vector({0, 1, 2, 2}));
}

GAME_TEST(Catalogue, APauseBeforeTheEquipmentIsRestoredStoresNothing) {
  MountContent();
  storedSlots = "1#Weapon_Smg01^";
  storedOrder = "4#2#3#1#5#";
  Copy(*Resources::Load<SceneObject>("Possessions"));  // no server tells the time
  Steps(5);
  // A pause normally writes slots and order. Before they are restored it would replace the
  // player's choice with an empty one.
  Frame::Pause();
  Frame::Resume();
  EXPECT_FALSE(ProductConfig::initialized);
  EXPECT_EQ(std::string(storedSlots), "1#Weapon_Smg01^");
  EXPECT_EQ(std::string(storedOrder), "4#2#3#1#5#");
}

GAME_TEST(Catalogue, DamagedSlotsAreRefilledWithOwnedWeapons) {
  ZAVStorage::Set<bool>("SHJHAKJSHDAJHD", true);
  // An unknown product, a slot that is no number, a slot out of range, an entry without a product
  // and an empty entry; only slot 4 survives, and the others get owned weapons.
  storedSlots = "1#gone^x#Weapon_Smg01^99#Weapon_Smg01^2^^4#Weapon_Pistol02^";
  storedOrder = "4#4#77#";
  Log::Redirect([](LogLevel, const std::string&) {});
  OpenCatalogue();
  Log::Redirect(nullptr);
  EXPECT_EQ(std::string(storedSlots),
            "1#Weapon_Rifle01^2#Weapon_Shotgun01^3#Weapon_Sniper01^4#Weapon_Pistol02^5#Weapon_knuckles^");
  // Exchanges the places of slots 1 and 4, which turns 1 2 3 4 5 into the 4 2 3 1 5 expected
  // below. The damaged order, with a duplicate and an unknown 77, has left no trace.
  ProductConfig::ChangeSlot(SlotType::FirstWeapon, SlotType::FourthWeapon);
  // A helmet has no place in the weapon order, so this must change nothing.
  ProductConfig::ChangeSlot(SlotType::FirstWeapon, SlotType::Helmet);
  Frame::Pause();
  EXPECT_EQ(std::string(storedOrder), "4#2#3#1#5#");
}

GAME_TEST(Catalogue, WearStopsAtBrokenAndThatOfABattleRoyaleIsNotStored) {
  OpenMatch();
  Product& gun = TheProduct("Weapon_Lmg01");
  gun.maxDurability = 200;
  gun.SetPurchased(true);
  MarketController::Equip(gun);
  DurabilityManager::Damage(gun, 50);
  EXPECT_EQ(gun.GetCurrentDurability(), 150);

  // Wear in this mode is counted apart and from a full 200: 200 - 100 is 100, where going on from
  // 150 would give 50. The former mode is kept to be set again, and with it the 150 returns.
  const TypeGame type = std::exchange(GameController::instance->curTypeGame, TypeGame::Brawlfields);
  DurabilityManager::Damage(gun, 100);
  EXPECT_EQ(gun.GetCurrentDurability(), 100);
  GameController::instance->curTypeGame = type;
  EXPECT_EQ(gun.GetCurrentDurability(), 150);

  // More than the 150 left, so the wear stops at the maximum; the share taken away is 1, a
  // fraction and not 100.
  DurabilityManager::Damage(gun, 200);
  EXPECT_EQ(gun.GetCurrentTakeAwayDurabilityPercent(), 1);
  EXPECT_FALSE(gun.Equipped());
  // A broken product is taken off but remembered as equipped, which is how Fix can put it on
  // again.
  EXPECT_EQ(ProductConfig::GetListEquipedAndBrokenProduct().size(), 1);
  DurabilityManager::Fix(gun);
  EXPECT_TRUE(gun.Equipped());
}

}  // namespace

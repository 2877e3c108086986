#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class MarketProductsHierarchy;
class Product;

/// The shop without its screens: buys, equips and rents products, and opens and closes the market.
class MarketController : public Component {
 public:
  /// Made at the first call.
  static MarketController& Instance();

  /// After a purchase that was paid for: of a first level, or of a further one.
  static thread_local Event<Product&> onBuyProduct, onUpgradeProduct;
  Event<> OnHideMarket;
  bool marketOpened = false;

  // --- Buying ---
  /// With the lower levels of its chain. What is paid for is equipped too; without the money the bank opens. False
  /// where nothing changed hands. `addCount` is for what comes in numbers: 0 and less mean one pack.
  static bool BuyProduct(Product& product, bool freeCost = false, int addCount = -1);
  static bool BuyProduct(const std::string& key, bool freeCost = false, int addCount = -1);
  /// It, or else its next level, is offered.
  static bool CanBuyProduct(const Product& product);
  static bool EnoughMoneyToBuy(const Product& product);
  static void RentProduct(Product& product, int rentTimeSeconds);
  static Ref<Product> GetRandomSkinCanGiveRandom();
  /// Once: fills ProductStorage from the flags of the single products.
  static void ResaveProductInProductStorage();

  // --- Equipping ---
  static bool Equip(const Ref<Product>& product);
  static bool UnEquip(Product& product);
  /// Only where it costs more than what it would replace.
  static void EquipBetter(Product& product);
  static Ref<Product> GetEquipedProduct(std::string_view subCategory);
  void EquipedCarChanged() { _equipedCarChanged = true; }

  // --- The market; the offline world stands still under it ---
  void ShowMarket(Ref<Product> product = nullptr);
  void ShowMarket(const std::string& id);
  void HideMarket();
  static const MarketProductsHierarchy& ProductHierarchy();

  void Wake() override;

  // --- Where the bars of the shop end ---
  static constexpr float maxDamage = 100, maxFireRate = 120, maxDurability = 1330, maxMobility = 80, maxSpread = 200,
                         effectiveDistance = 100, effectiveHealth = 800, maxAmmo = 100, maxArea = 100, maxArmor = 100,
                         maxEfficiencyGun = 1600, maxEfficiencyGrenade = 100, efficiencyParametrGun = 1,
                         efficiencyParametrGrenade = 1;

  // --- The folders of the catalogue ---
  static constexpr std::string_view productPath = "Product/";
  static constexpr std::string_view categoryArmor = "Armor", subCategoryBody = "Body", subCategoryUtils = "Hidden",
                                    subCategoryHats = "Hats", subCategoryBoots = "Boots";
  static constexpr std::string_view categoryClothes = "Clothes", subCategoryClothesHead = "ClothesHead",
                                    subCategoryClothesBody = "ClothesBody", subCategoryClothesFoot = "ClothesFoot",
                                    subCategoryClothesLeg = "ClothesLeg";
  static constexpr std::string_view categoryLooks = "Looks", subCategoryFemale = "Female", subCategoryMale = "Male";
  static constexpr std::string_view categoryRides = "Rides", subCategoryBikes = "Bikes", subCategoryCars = "Cars",
                                    subCategoryTanks = "Tanks", subCategoryTitans = "Titans";
  static constexpr std::string_view categoryWeapon = "Weapons", subCategoryGrenades = "Grenades",
                                    subCategoryMelee = "Melee", subCategoryPistols = "Pistols",
                                    subCategoryRifles = "Rifles", subCategoryShotguns = "Shotguns",
                                    subCategorySniperRifles = "SniperRifles", subCategoryMedkit = "Medkit",
                                    subCategorySupplies = "Supplies";
  static constexpr std::string_view categoryBest = "Best", subCategoryBestWeapon = "Weapons",
                                    subCategoryBestRides = "Rides", subCategoryBestLooks = "Looks",
                                    subCategoryBestArmor = "Armor";
  static constexpr std::string_view categoryHidden = "Hidden", subCategoryHidden = "Hidden",
                                    subCategoryUpgrades = "Upgrades", subCategoryVehicleSkins = "VehicleSkins",
                                    subCategoryFreeUpgrades = "FreeVehicleUpgrades";
  static constexpr std::string_view categorySupplies = "Supplies", subCategorySuppliesGrenades = "Grenades",
                                    subCategorySuppliesMedKits = "MedKits", subCategorySuppliesBoosts = "Boosts";
  static constexpr std::string_view categoryRAVLO = "RAVLO";  // what is found in a battle royale

  // --- Under which the equipped ids are stored ---
  static constexpr std::string_view keyEquipedCar = "car", keyEquipedSkin = "skin", keyEquipedArmorBody = "body",
                                    keyEquipedArmorHats = "hats", keyEquipedArmorUtils = "utils",
                                    keyEquipedArmorBoots = "boots", keyEquipedVehicleSkin = "vehicleSkin",
                                    keyEquipedClothesHead = "clothesHead", keyEquipedClothesBody = "clothesBody",
                                    keyEquipedClothesLeg = "clothesLeg", keyEquipedClothesFoot = "clothesFoot";

 private:
  static bool Pay(const Product& product);
  static void ProductPurchaseStatistic(const Product& product);
  Routine WaitForOutFromMoto();

  bool _equipedCarChanged = false;  // since the market opened
};

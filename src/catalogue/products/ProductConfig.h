#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"

class MarketProductsHierarchy;
class Product;
class Texture;

/// A place of the player's equipment. All kinds without one of their own share `None`.
NAMED_ENUM(SlotType, None = 0, FirstWeapon = 1, SecondWeapon = 2, ThirdWeapon = 3, FourthWeapon = 4, FifthWeapon = 5,
           Consumable = 6, ConsumableHealth = 7, Clothes = 8, Pants = 9, Boots = 10, Cap = 11, Armor = 12, Helmet = 13,
           ArmorBoots = 14);

/// The filters of the weapon shop.
NAMED_ENUM(WeaponSubCategory, None = 0, All = 1, Rifles = 2, Shotguns = 3, SniperRifles = 4, Pistols = 5, Melee = 6);

struct SlotSettings {
  SlotType slotType = SlotType::None;
  std::vector<WeaponTypeSpecific> allowedWeaponTypes;
};

/// The catalogue: every product that there is, and which of them the player takes into a match.
class ProductConfig : public Component {
 public:
  using Products = std::vector<Ref<Product>>;

  /// There from the start-up on.
  static thread_local Ref<ProductConfig> instance;
  /// The equipment is restored. That waits for the rentals, and so for the server's clock.
  static thread_local bool initialized;
  /// The bare hands of each category.
  static thread_local std::map<std::string, Ref<Product>, std::less<>> knuckles;

  std::vector<SlotSettings> slotSettings;
  Ref<MarketProductsHierarchy> marketFolders;
  Products products;  // folder by folder
  std::unordered_map<std::string, Ref<Product>> allProducts;
  std::map<SlotType, Ref<Product>> equipedProduct;
  Ref<Product> lastEquipedWeapon;  // that shoots; the lobby shows it

  void Wake() override;
  void Start() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override { SaveEquipProduct(); }

  // --- Products; none for what the catalogue does not know ---
  static Ref<Product> GetProduct(const std::string& id);
  /// None too where it is of another kind.
  template <typename Kind>
  static Ref<Kind> GetProduct(const std::string& id) {
    return dynamic_cast<Kind*>(GetProduct(id).Get());
  }
  static Ref<Product> GetProduct(std::string_view category, const std::string& id);
  static Ref<Product> GetProduct(std::string_view category, std::string_view subCategory, const std::string& id);
  static Products GetProducts(std::string_view category, std::string_view subCategory);
  /// What the shop shows of a folder: of each chain the highest level owned, or else the first.
  static Products GetListSortProducts(std::string_view category, std::string_view subCategory);
  static Ref<Texture> GetProductTexture(const Product& product);
  static Ref<Texture> GetProductTexture(const std::string& id);
  static Ref<Texture> GetProductTextureExactForId(std::string_view id);
  /// By its own categoryName and subCategoryName. An id that is taken stays with the first.
  void AddProduct(Product& product);
  void RemoveProduct(const Product& product);

  // --- What the player owns ---
  static bool IsPurchaseProduct(const std::string& idProduct);
  static Products GetPurchasedProducts();
  static Ref<Product> GetPurchasedWeapon(std::string_view subCategory);
  struct Supplies {
    Products grenades, consumables;
  };
  static Supplies GetPurchasedSupplies();

  // --- His equipment ---
  static Ref<Product> GetEquipedProduct(SlotType slot);
  static Ref<Product> GetEquipedProductFromMarket(std::string_view subCategory);
  /// For the kinds that share a slot: "skin", "car", "clothesHead".
  static Ref<Product> GetEquipedProductByKey(std::string_view equipedKey);
  static SlotType GetEquipedSlotByProduct(const Product& product);
  /// What is in the slots and not broken, and all supplies, whether he has any or not.
  static Products GetListEquipedProduct();
  static Products GetListEquipedProducts(const std::vector<std::string>& categories);
  static Products GetListEquipedAndBrokenProduct();
  /// Never the melee weapon.
  static Ref<Product> GetRandomEquipedWeapon();
  /// Fills or empties the slot and nothing else; MarketController::Equip does it all.
  static void EquipProduct(SlotType slot, const Ref<Product>& product);
  static void EquipProduct(std::string_view subCategory, const Ref<Product>& product);
  /// Leaves the shared slot alone while it holds something else.
  static void TakeOutOfSlot(const Product& product);
  /// What the lent copy replaced comes back.
  static void OnEndRent(Product& rentdProduct);
  static void SaveEquipProduct();
  void LoadEquipProduct();
  void EquipForTheFirstTime();

  // --- Slots ---
  /// The weapon slots in the order that the player gave them.
  static const std::vector<SlotType>& SequenceWeapons() { return instance->_sequenceWeapons; }
  static void ChangeSlot(SlotType first, SlotType second);
  static SlotType GetAllowedSlotTypeForWeapon(WeaponTypeSpecific weaponType);
  static std::vector<WeaponTypeSpecific> GetAllowedWeaponTypes(SlotType slotType);
  static bool ContainsThisTypeOfWeapon(SlotType slotType, WeaponTypeSpecific weaponType);
  static SlotType ConverctorCategoryToSlotType(std::string_view subCategory);
  static std::string_view ConverctorSlotTypeToCategory(SlotType slot);
  static SlotType ConverctorInventorySlotToSlotType(StorageType storage);

 private:
  void LoadAllProducts();
  void LoadFolder(const std::string& category, const std::string& subCategory);
  Routine RestoreAfterRentals();
  void LoadSlots();
  void LoadSequence();
  void UpdateWeapon();

  std::vector<SlotType> _sequenceWeapons = {SlotType::FirstWeapon, SlotType::SecondWeapon, SlotType::ThirdWeapon,
                                            SlotType::FourthWeapon, SlotType::FifthWeapon};
};

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "engine/core/Event.h"
#include "engine/core/content/Resources.h"
#include "foundation/storage/settings.h"

class RentedProductInfo;
struct BuffParameters;
struct MarketSale;

/// What wears out; DurabilityManager keeps how far.
class ISupportDurability {
 public:
  virtual std::string GetDurabilityId() const = 0;
  /// 0 and less: it never wears out.
  virtual float GetMaxDurability() const = 0;
  float GetCurrentDurability() const;
  /// 0 as new, 1 broken.
  float GetCurrentTakeAwayDurabilityPercent() const;
  bool IsBroken() const;

 protected:
  ~ISupportDurability() = default;
};

/// An entry of the catalogue. The levels of an upgrade are products of their own, linked in a chain. The tables of the
/// configuration server overwrite much of what is authored. To buy or equip one, ask MarketController.
class Product : public Asset, public ISupportDurability {
 public:
  /// Behind the id of a copy that is lent for a while.
  static constexpr std::string_view rentedSuffix = "_Rented";
  /// The id of what was copied; any other id stays as it is.
  static std::string OriginalId(std::string id);
  static thread_local Event<Product&, int> onProductRent;  // for so many seconds
  static thread_local Event<Product&> onEndProductRent;

  std::string id;
  std::string prefabID;  // its template, where that has another name
  std::string texture;   // its picture in "AtlasShopGuns/"
  std::string preview;   // its model in "ShopGuns/"
  std::string nameForAnalytics;
  RareType rare = RareType::Common;
  std::vector<BuffParameters> listBuffs;
  MountPoint mountPoint = MountPoint::Non;
  ChestPresetPoint chestPresetPoint = ChestPresetPoint::Non;
  bool isTemporary = false;  // it is not owned beyond this run
  std::string nextProductId, prevProductId;

  // --- In the shop ---
  MoneyType priceIn = MoneyType::Cash;
  int price = 0;
  bool availableForBuy = true;
  int level = 0;         // from which the player may buy it
  float sortWeight = 0;  // smaller ones stand first
  float salePercent = 0;
  bool bestPrice = false, newProduct = false, best = false, bestJSON = false;
  std::string perkDestriptionID, perkIconID;
  std::string ovrrideProductTypeNameID;

  // --- Wear ---
  float maxDurability = -1;           // 0 and less: it never wears out
  float brokenProprtisPercent = 0.5;  // what is left of damage or protection while it is broken
  int maxFixPrice = 500;
  MoneyType fixPriceMoneyType = MoneyType::Cash;

  // --- Set while the game runs ---
  std::string categoryName, subCategoryName;
  Ref<Product> prevProduct, nextProduct;
  std::shared_ptr<MarketSale> sale;
  bool equiped = false;  // also while it is broken
  Event<bool> OnEquippedStateChanged;

  Product();
  ~Product() override;
  virtual void Init(const std::string& category, const std::string& subCategory);

  const std::string& GetID() const { return id; }
  const std::string& GetPrefabId() const { return prefabID.empty() ? id : prefabID; }
  virtual bool IsVehicle() const { return false; }
  /// The first level of its chain.
  Product& GetFirstProduct();

  // --- What it costs, a sale taken into account ---
  int Price() const;
  MoneyType PriceIn() const;
  float SalePercent() const;
  int MarketPrice() const { return price; }
  bool Best() const { return best || bestJSON; }
  void SetBestProduct(bool isBest) { bestJSON = isBest; }
  /// Its own, or once it is owned that of its next level.
  void ApplySale();

  // --- Owning ---
  /// Bought, lent, or offered for nothing.
  virtual bool Purchased() const;
  /// For this run only.
  void SetPurchased(bool isPurchased) { _purchased = isPurchased; }
  /// Whether BuyProduct would give the player anything.
  virtual bool CanBeGranted() const { return true; }
  /// Whether all that is paid for can be kept.
  virtual bool HasRoomForPack() const { return CanBeGranted(); }
  /// Hands it over; takes no money. `count` is for what comes in numbers: 0 and less mean one pack.
  virtual void BuyProduct(int count = -1);
  void ResetProduct();

  // --- Renting ---
  void RentProduct(int rentTimeSeconds) { onProductRent(*this, rentTimeSeconds); }
  void EndRentProduct() { onEndProductRent(*this); }
  /// Of the lent copy only, not of what it was copied from.
  Ref<RentedProductInfo> rentedProductInfo() const;
  bool rented() const;

  // --- Equipping ---
  virtual bool equippable() const { return true; }
  /// What is broken keeps its slot, but does not count.
  virtual bool Equipped() const;
  bool EquipedAndBroken() const { return equiped && GetCurrentDurability() == 0; }
  virtual bool Equip();
  /// False where another one stands under its key.
  virtual bool UnEquip();
  void SetEquiped() { equiped = true; }
  /// Under which Load::LoadString finds the id of the equipped one of its kind.
  virtual std::string GetEquipedKey() const { return ""; }

  std::string GetDurabilityId() const override { return id; }
  float GetMaxDurability() const override { return maxDurability; }

  // --- In the player's language ---
  std::string GetLocalizationTitle() const { return Term("_title"); }
  std::string GetLocalizationCategory() const { return Term("_category"); }
  std::string GetLocalizationInfo() const { return Term("_info"); }
  std::string GetProductTypeName() const;
  std::string GetPerkDestription() const;

 private:
  std::string Term(std::string_view ending) const;

  bool _purchased = false;
};

/// Shown in the shop, but not to be had yet.
class ProductInDevelopment : public Product {
 public:
  bool Purchased() const override { return false; }
  bool Equipped() const override { return false; }
  bool CanBeGranted() const override { return false; }
  void BuyProduct(int = -1) override {}
  bool Equip() override { return false; }
};

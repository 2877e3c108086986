/*
 * Keeps what the player has of one product: whether it is bought, lent, equipped or broken, and
 * what it costs and is called. Ownership is a flag loaded by Init from storage under the id; the
 * equipped id lies in the saves under GetEquipedKey, which products of one kind can share.
 * Rentals, wear and sales are asked of their managers, so Init and ApplySale have to run before
 * owning and prices can be relied on.
 */
#include "catalogue/products/Product.h"

#include "backend/ZAVServer.h"
#include "buffs/kinds/BuffParameters.h"
#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/ownership/RentProductManager.h"
#include "catalogue/sales/MarketSaleController.h"
#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/SaveAndLoad.h"

DESCRIBE(Product, Asset) {
  FIELD(id).Required();
  FIELD(prefabID);
  FIELD(texture);
  FIELD(preview);
  FIELD(nameForAnalytics);
  FIELD(rare);
  FIELD(listBuffs);
  FIELD(mountPoint);
  FIELD(chestPresetPoint);
  FIELD(isTemporary);
  FIELD(nextProductId);
  FIELD(prevProductId);
  FIELD(priceIn);
  FIELD(price);
  FIELD(availableForBuy);
  FIELD(level);
  FIELD(sortWeight);
  FIELD(salePercent);
  FIELD(bestPrice);
  FIELD(newProduct);
  FIELD(best);
  FIELD(perkDestriptionID).Term();
  FIELD(perkIconID);
  FIELD(ovrrideProductTypeNameID).Term();
  FIELD(maxDurability);
  FIELD(brokenProprtisPercent);
  FIELD(maxFixPrice);
  FIELD(fixPriceMoneyType);
}

DESCRIBE(ProductInDevelopment, Product) {}

thread_local Event<Product&, int> Product::onProductRent;
thread_local Event<Product&> Product::onEndProductRent;

float ISupportDurability::GetCurrentDurability() const { return DurabilityManager::GetCurrentDurability(*this); }

float ISupportDurability::GetCurrentTakeAwayDurabilityPercent() const {
  return DurabilityManager::GetCurrentTakeAwayDurabilityPercent(*this);
}

bool ISupportDurability::IsBroken() const {
  // The first test keeps products that never wear out from counting as broken, whatever wear is
  // reported for them.
  return GetMaxDurability() > 0 && GetCurrentTakeAwayDurabilityPercent() >= DurabilityManager::brokenPercent;
}

Product::Product() = default;
Product::~Product() = default;

void Product::Init(const std::string& category, const std::string& subCategory) {
  categoryName = category;
  subCategoryName = subCategory;
  // A temporary product skips the stored flag, so a purchase from an earlier run does not come
  // back.
  if (!isTemporary) _purchased = ZAVStorage::Get<bool>(id);
}

// Walks back link by link until a level has no predecessor; the links must not form a ring, or
// this would not end.
Product& Product::GetFirstProduct() { return prevProduct ? prevProduct->GetFirstProduct() : *this; }

// --- What it costs ---

int Product::Price() const { return sale && sale->newPrice > 0 ? sale->newPrice : price; }
MoneyType Product::PriceIn() const { return sale ? sale->newCurrency : priceIn; }
float Product::SalePercent() const { return sale ? static_cast<float>(sale->discount) : salePercent; }

void Product::ApplySale() {
  // An owned product advertises the upgrade, so it takes the sale of its next level.
  sale = MarketSaleController::GetSaleForProduct(Purchased() ? nextProductId : id);
  if (sale && !sale->oldCurrency) sale->oldCurrency = priceIn;
}

// --- Owning ---

bool Product::Purchased() const { return _purchased || (price == 0 && availableForBuy) || rented(); }

void Product::BuyProduct(int) {
  _purchased = true;
  ZAVStorage::Set<bool>(id, true, true);
}

void Product::ResetProduct() {
  _purchased = false;
  ZAVStorage::Set<bool>(id, false, true);
}

std::string Product::OriginalId(std::string id) { return Without(std::move(id), rentedSuffix); }

// The suffix is tested first, so an original never reports the rental of its copy. Until the
// rental manager exists, no product counts as lent.
Ref<RentedProductInfo> Product::rentedProductInfo() const {
  if (!id.ends_with(rentedSuffix) || !RentProductManager::instance) return nullptr;
  for (const auto& rental : RentProductManager::instance->rentedProductsInfo)
    if (rental->rentedProductId() == id) return *rental;
  return nullptr;
}

bool Product::rented() const { return bool(rentedProductInfo()); }

// --- Equipping ---

bool Product::Equipped() const { return equiped && !IsBroken(); }

// Saving overwrites the id that stood under the key, but the former product's flag stays set.
// Unequip that one first: afterwards UnEquip finds a foreign id and refuses.
bool Product::Equip() {
  equiped = true;
  Save::SaveString(GetEquipedKey(), id);
  OnEquippedStateChanged(true);
  if (categoryName == MarketController::categoryLooks && ZAVServer::instance) ZAVServer::instance->UpdatePlayerData();
  return true;
}

bool Product::UnEquip() {
  // The saved id decides, not the flag, so a product that was replaced cannot wipe its successor's
  // entry.
  if (Load::LoadString(GetEquipedKey()) != id) return false;
  equiped = false;
  Save::SaveString(GetEquipedKey(), "");
  OnEquippedStateChanged(false);
  return true;
}

// --- Texts ---

std::string Product::Term(std::string_view ending) const {
  // A lent copy shares the texts of its original: "Axe_Rented" with "_title" looks up
  // "Market/Axe_title".
  const std::string text = ScriptLocalization::Get(Join("Market/", OriginalId(id), ending));
  return text.empty() ? "Нет локализации" : text;
}

// An override is a complete key; "Market/" is put before the subcategory only.
std::string Product::GetProductTypeName() const {
  const std::string text = ScriptLocalization::Get(ovrrideProductTypeNameID.empty() ? "Market/" + subCategoryName
                                                                                    : ovrrideProductTypeNameID);
  return text.empty() ? "Нет локализации!" : text;
}

std::string Product::GetPerkDestription() const { return ScriptLocalization::Get(perkDestriptionID); }

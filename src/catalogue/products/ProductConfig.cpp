/*
 * Loads the catalogue at start-up and answers questions about it. Wake publishes the instance and
 * reads the folders in their listed order; each product gets its category, then its table values,
 * and then enters both containers, with the levels linked last. `products` keeps the order for
 * lists, `allProducts` finds by id, and both must hold the same products, so adding and removing
 * go through AddProduct and RemoveProduct.
 */
#include "catalogue/products/ProductConfig.h"

#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/MarketProductsHierarchy.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/sales/MarketSaleController.h"
#include "catalogue/tables/GetDataFromTables.h"
#include "catalogue/tables/ProductSettingsManager.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Texture.h"

DESCRIBE_RECORD(SlotSettings) {
  FIELD(slotType);
  FIELD(allowedWeaponTypes);
}

DESCRIBE(ProductConfig, Component) { FIELD(slotSettings); }

// Each thread has its own copy of these, so a catalogue loaded on one thread is not seen from
// another.
thread_local Ref<ProductConfig> ProductConfig::instance;
thread_local bool ProductConfig::initialized = false;
thread_local std::map<std::string, Ref<Product>, std::less<>> ProductConfig::knuckles;

namespace {

// Needs an instance, as it does not test for one. The result keeps the order of the catalogue.
template <typename Condition>
ProductConfig::Products ProductsWhere(Condition condition) {
  ProductConfig::Products found;
  for (const Ref<Product>& product : ProductConfig::instance->products)
    if (condition(*product)) found.push_back(product);
  return found;
}

bool LiesIn(const Product& product, std::string_view category, std::string_view subCategory) {
  return product.categoryName == category && product.subCategoryName == subCategory;
}

// No id means the end of a chain and counts as success. A level that is named must lie in the same
// folder as the product, or the link stays empty and the result is false.
bool LinkLevel(const Product& product, const std::string& id, Ref<Product>& link) {
  if (id.empty()) return true;
  link = ProductConfig::GetProduct(product.categoryName, product.subCategoryName, id);
  if (!link) Log::Warning("Do not find ugrade product ", product.name);
  return bool(link);
}

// Picks one level of each chain. With A and B owned out of A, B, C, A drops out because its next
// level is owned and C because it is not owned itself, which leaves B. With none owned, the first
// level stays. What is not for sale is still listed while the player has it, and in sales mode a
// product also needs a sale.
bool IsListedInShop(const Product& product) {
  const auto* consumable = dynamic_cast<const ProductComsumable*>(&product);
  if (!product.availableForBuy && !product.Purchased() && !(consumable && consumable->Count() > 0)) return false;
  if (product.nextProduct && product.nextProduct->Purchased()) return false;
  if (product.prevProduct && !product.Purchased()) return false;
  return !MarketSaleController::EnableSalesInMarket || product.sale;
}

}  // namespace

// --- Loading ---

void ProductConfig::Wake() {
  // Has to come before loading: linking the levels uses the static GetProduct, which finds nothing
  // without an instance.
  instance = this;
  object.Persist();
  LoadAllProducts();
}

void ProductConfig::LoadAllProducts() {
  marketFolders = Resources::Load<MarketProductsHierarchy>("MarketFolders");
  if (!marketFolders) return Log::Error("Cannot load MarketFolders!");
  for (const MarketCategory& category : marketFolders->marketCategories)
    if (category.name != MarketController::categoryBest)
      for (const std::string& subCategory : category.subCategories) LoadFolder(category.name, subCategory);
}

void ProductConfig::LoadFolder(const std::string& category, const std::string& subCategory) {
  const Products folder =
      Resources::LoadAll<Product>(Join(MarketController::productPath, category, "/", subCategory, "/"));
  for (const Ref<Product>& product : folder) {
    // Init sets the category names by which AddProduct finds the place in the list.
    product->Init(category, subCategory);
    GetDataFromTables::SetProductData(*product, ProductSettingsManager::productSettingsDictionary(),
                                      ProductSettingsManager::weaponSettingsDictionary());
    AddProduct(*product);
    // The case of the id does not matter; if several products of a category match, the last one
    // loaded is kept.
    if (LowerCase(product->id).find("knuckles") != std::string::npos) knuckles[category] = product;
  }
  // A second pass, because a level may name one that comes later in the folder. If the next level
  // is named but missing, the previous one is not linked either.
  for (const Ref<Product>& product : folder)
    if (LinkLevel(*product, product->nextProductId, product->nextProduct))
      LinkLevel(*product, product->prevProductId, product->prevProduct);
}

void ProductConfig::AddProduct(Product& product) {
  if (!allProducts.try_emplace(product.id, product).second)
    return Log::Warning(product.name, " exists in allProducts dictionary!");
  // Searching from the back, base() points just behind the last product of the same folder. In A1,
  // A2, B1 a new A3 goes in before B1; a product of a new folder goes to the end.
  const auto lastOfFolder = std::find_if(products.rbegin(), products.rend(), [&](const Ref<Product>& other) {
    return LiesIn(*other, product.categoryName, product.subCategoryName);
  });
  products.insert(lastOfFolder == products.rend() ? products.end() : lastOfFolder.base(), product);
}

void ProductConfig::RemoveProduct(const Product& product) {
  // Goes by id, so another object with the same id removes the catalogue's entry as well.
  std::erase_if(products, [&](const Ref<Product>& other) { return other->id == product.id; });
  allProducts.erase(product.id);
}

// --- Products ---

Ref<Product> ProductConfig::GetProduct(const std::string& id) {
  if (!instance) return nullptr;
  const auto found = instance->allProducts.find(id);
  return found == instance->allProducts.end() ? nullptr : found->second;
}

// Ids are unique across the whole catalogue, so the category only filters what the id found.
Ref<Product> ProductConfig::GetProduct(std::string_view category, const std::string& id) {
  const Ref<Product> product = GetProduct(id);
  return product && product->categoryName == category ? product : nullptr;
}

Ref<Product> ProductConfig::GetProduct(std::string_view category, std::string_view subCategory, const std::string& id) {
  const Ref<Product> product = GetProduct(id);
  return product && LiesIn(*product, category, subCategory) ? product : nullptr;
}

ProductConfig::Products ProductConfig::GetProducts(std::string_view category, std::string_view subCategory) {
  return ProductsWhere([&](const Product& product) { return LiesIn(product, category, subCategory); });
}

ProductConfig::Products ProductConfig::GetListSortProducts(std::string_view category, std::string_view subCategory) {
  Products listed =
      ProductsWhere([&](const Product& p) { return LiesIn(p, category, subCategory) && IsListedInShop(p); });
  // An upgrade keeps the place of its chain, since the weight of the first level counts. Equal
  // weights stay in catalogue order.
  std::ranges::stable_sort(listed, {},
                           [](const Ref<Product>& product) { return product->GetFirstProduct().sortWeight; });
  return listed;
}

Ref<Texture> ProductConfig::GetProductTexture(const Product& product) {
  return GetProductTextureExactForId(product.texture);
}

Ref<Texture> ProductConfig::GetProductTexture(const std::string& id) {
  const Ref<Product> product = GetProduct(id);
  return product ? GetProductTexture(*product) : nullptr;
}

// Takes the name of a picture, not the id of a product.
Ref<Texture> ProductConfig::GetProductTextureExactForId(std::string_view id) {
  return Resources::Load<Texture>(Join(settings::shopTextureFolderPath, id));
}

// --- What the player owns ---

bool ProductConfig::IsPurchaseProduct(const std::string& idProduct) {
  const Ref<Product> product = GetProduct(idProduct);
  return product && product->Purchased();
}

ProductConfig::Products ProductConfig::GetPurchasedProducts() {
  return ProductsWhere([](const Product& product) { return product.Purchased(); });
}

// If several are owned, the first in catalogue order is returned.
Ref<Product> ProductConfig::GetPurchasedWeapon(std::string_view subCategory) {
  for (const Ref<Product>& weapon : GetProducts(MarketController::categoryWeapon, subCategory))
    if (weapon->Purchased()) return weapon;
  return nullptr;
}

ProductConfig::Supplies ProductConfig::GetPurchasedSupplies() {
  Supplies held;
  for (const Ref<Product>& product :
       GetProducts(MarketController::categoryWeapon, MarketController::subCategorySupplies)) {
    // Supplies go by their count, as their Purchased is always false. Those with a cooldown are
    // consumables; the rest count as grenades.
    const auto* supply = dynamic_cast<const ProductComsumable*>(product.Get());
    if (!supply || supply->Count() <= 0) continue;
    (dynamic_cast<const ProductConsumableCooldown*>(supply) ? held.consumables : held.grenades).push_back(product);
  }
  return held;
}

// Equipped leaves out what is broken. The result follows the catalogue, not the order of the
// categories passed in.
ProductConfig::Products ProductConfig::GetListEquipedProducts(const std::vector<std::string>& categories) {
  return ProductsWhere([&](const Product& product) {
    return product.Equipped() && std::ranges::find(categories, product.categoryName) != categories.end();
  });
}

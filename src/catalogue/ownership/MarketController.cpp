/*
 * Takes payment, hands over products, puts them into their slots and opens or closes the market
 * screen. A purchase runs from BuyProduct through Pay to the product's own BuyProduct, and what
 * was paid for goes on to Equip, which clears the rival from the slot before it enters the new
 * product. What is owned and equipped is kept by Product and ProductConfig. The component itself
 * remembers whether the market is open and whether the equipped car changed meanwhile.
 */
#include "catalogue/ownership/MarketController.h"

#include "catalogue/products/MarketProductsHierarchy.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductStorage.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "foundation/storage/StoreTransaction.h"
#include "lobby/controllerMenu.h"
#include "market/shop/MarketControllerUI.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "store/purchases/RestorePurchases.h"
#include "tutorial/quests/TutorialManager.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"

DESCRIBE(MarketController, Component) {}

thread_local Event<Product&> MarketController::onBuyProduct, MarketController::onUpgradeProduct;

namespace {

thread_local Ref<MarketController> theMarket;

SlotType SlotOf(const Product& product) { return ProductConfig::ConverctorCategoryToSlotType(product.subCategoryName); }

/// What has to make way for it. A car and a skin share a slot, but do not replace each other.
Ref<Product> RivalOf(const Product& product) {
  // A product whose subcategory belongs to no slot finds its rival by the equipped key instead.
  if (SlotOf(product) == SlotType::None) return ProductConfig::GetEquipedProductByKey(product.GetEquipedKey());
  return ProductConfig::GetEquipedProduct(SlotOf(product));
}

int64_t PriceInCash(const Product& product) {
  constexpr int64_t cashForGold = 25;
  // Brings both currencies to one scale, so that EquipBetter can compare them: 10 gold count as
  // 250 cash and beat a price of 200 in cash. The 64-bit factor makes the multiplication run in 64
  // bits.
  return product.Price() * (product.PriceIn() == MoneyType::Gold ? cashForGold : 1);
}

void DressLobbyCharacter(const Product& product) {
  if (controllerMenu::thisScript && dynamic_cast<const WearableGraphicInterface*>(&product))
    controllerMenu::thisScript->InitLobbyWearableGraphicManager();
}

/// The own vehicles that are out and about take on what was bought for them.
void FitOut(const std::string& vehicleId) {
  const Ref<PrivateCarManager>& garage = PrivateCarManager::instance;
  if (garage && garage->currentCar()) garage->currentCar()->ApplyCarUpgradesRPC(vehicleId);
}

}  // namespace

MarketController& MarketController::Instance() {
  // The new component enters itself into theMarket in Wake, and the return below relies on that.
  if (!theMarket) SceneObject::Create("MarketController").Add<MarketController>();
  return *theMarket;
}

void MarketController::Wake() {
  // The first market stays; a further one removes itself before it can replace the reference.
  if (theMarket) return Destroy(this);
  theMarket = this;
  object.Persist();
}

// --- Buying ---

bool MarketController::BuyProduct(const std::string& key, bool freeCost, int addCount) {
  const Ref<Product> product = ProductConfig::GetProduct(key);
  return product && BuyProduct(*product, freeCost, addCount);
}

bool MarketController::BuyProduct(Product& product, bool freeCost, int addCount) {
  // A gift has to pass CanBeGranted, a paid product needs room for its pack. What is already owned
  // stops here, which also ends the walk down the chain of lower levels.
  if (product.Purchased() || !(freeCost ? product.CanBeGranted() : product.HasRoomForPack())) return false;
  const StoreTransaction transaction;
  // Payment comes before any change to the product, so one that cannot be paid for is left
  // untouched.
  if (!freeCost && !Pay(product)) return false;

  product.BuyProduct(addCount);
  // Asked again after the purchase: what still does not count as purchased is neither reported
  // here nor saved for restoring below.
  if (product.Purchased()) AnalyticsWrapperStatistic::SendShopPurchases(product);
  settings::PlayMoneySound();
  if (!freeCost && product.equippable()) Equip(product);
  if (const auto* part = dynamic_cast<const ProductVehicleUpgrade*>(&product)) FitOut(part->targetId);
  if (product.Purchased()) RestorePurchases::SavePurchase(product.id);
  if (!freeCost) (product.prevProduct ? onUpgradeProduct : onBuyProduct)(product);
  if (product.prevProduct) BuyProduct(*product.prevProduct, freeCost);
  return true;
}

bool MarketController::Pay(const Product& product) {
  if (!settings::SpendMoney(product.Price(), product.PriceIn())) {
    MarketControllerUI::OpenBank(product.PriceIn());
    return false;
  }
  ProductPurchaseStatistic(product);
  return true;
}

bool MarketController::CanBuyProduct(const Product& product) {
  if (!product.Purchased()) return product.availableForBuy;
  // For an owned product the next level decides, and its own availableForBuy is not looked at. At
  // the end of a chain nothing is left to buy.
  return product.nextProduct && !product.nextProduct->Purchased();
}

bool MarketController::EnoughMoneyToBuy(const Product& product) {
  return settings::CanAfford(product.Price(), product.PriceIn());
}

void MarketController::RentProduct(Product& product, int rentTimeSeconds) { product.RentProduct(rentTimeSeconds); }

Ref<Product> MarketController::GetRandomSkinCanGiveRandom() {
  ProductConfig::Products gifts;
  for (const Ref<Product>& product : ProductConfig::instance->products)
    if (const auto* skin = dynamic_cast<const ProductSkin*>(product.Get()); skin && skin->CanGiveRandom)
      gifts.push_back(product);
  // Null if no skin is marked as a gift, so Pick does not get an empty list. Skins that are
  // already owned are not filtered out here.
  return gifts.empty() ? nullptr : Random::Shared().Pick(gifts);
}

void MarketController::ResaveProductInProductStorage() {
  if (ZAVStorage::Get<bool>(ProductStorage::KEY_USE_NEW_STORAGE)) return;
  const StoreTransaction transaction;
  ProductStorage& storage = ProductStorage::GetInstance();
  for (const Ref<Product>& product : ProductConfig::instance->products)
    if (!product->isTemporary && ZAVStorage::Get<bool>(product->id)) storage.AddProduct(product->id);
  storage.Save();
  // Set last: if the work stops before this point, the next call starts it again instead of taking
  // a half-filled storage for complete.
  ZAVStorage::Set<bool>(ProductStorage::KEY_USE_NEW_STORAGE, true);
}

// --- Equipping ---

bool MarketController::Equip(const Ref<Product>& equipped) {
  if (!equipped || !equipped->equippable()) return false;
  Product& product = *equipped;  // the caller's reference may be the very slot that is emptied here
  const StoreTransaction transaction;
  // Has to come before the slot is filled, because UnEquip also takes the rival out of its slot. A
  // product that is already equipped is its own rival: it is taken off and put on again.
  if (const Ref<Product> rival = RivalOf(product)) UnEquip(*rival);
  ProductConfig::EquipProduct(SlotOf(product), product);
  if (!product.Equip()) return false;
  if (const auto* paint = dynamic_cast<const ProductVehicleSkin*>(&product)) FitOut(paint->targetId);
  DressLobbyCharacter(product);
  return true;
}

bool MarketController::UnEquip(Product& product) {
  const StoreTransaction transaction;
  // If the product refuses, its slot is left as it is.
  if (!product.UnEquip()) return false;
  ProductConfig::TakeOutOfSlot(product);
  DressLobbyCharacter(product);
  return true;
}

void MarketController::EquipBetter(Product& product) {
  const Ref<Product> rival = RivalOf(product);
  // An empty place takes anything. At equal prices the old product stays.
  if (!rival || PriceInCash(product) > PriceInCash(*rival)) Equip(product);
}

Ref<Product> MarketController::GetEquipedProduct(std::string_view subCategory) {
  return ProductConfig::GetEquipedProductFromMarket(subCategory);
}

// --- The market ---

void MarketController::ShowMarket(const std::string& id) { ShowMarket(ProductConfig::GetProduct(id)); }

void MarketController::ShowMarket(Ref<Product> product) {
  // During the tutorial the product of the lesson goes before the one asked for. If the catalogue
  // does not know the lesson's id, the request stands.
  if (const Ref<TutorialManager> tutorial = TutorialManager::instance)
    if (const Ref<Product> lesson = ProductConfig::GetProduct(tutorial->ProductToBuy())) product = lesson;
  if (product && product->categoryName == categoryHidden) product = nullptr;  // the screen would not open
  _equipedCarChanged = false;
  if (!MarketControllerUI::instance) return;
  // Set before the routine starts, because the routine stops the time only if it finds this flag
  // set.
  marketOpened = true;
  if (settings::offlineMode()) StartRoutine(WaitForOutFromMoto());
  MarketControllerUI::instance->ShowMarket(product);
}

Routine MarketController::WaitForOutFromMoto() {
  while (PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->isGetOutCarForOffline) co_await Seconds(0.5);
  // Asked again after the wait: if the market was closed meanwhile, HideMarket has already set the
  // time going, and a stop now would have nothing to undo it.
  if (marketOpened) Clock::SetTimeScale(0);
}

void MarketController::HideMarket() {
  const Ref<MarketControllerUI> screen = MarketControllerUI::instance;
  // The screen's own state decides if there is a screen, otherwise the flag does. A market that is
  // already closed thus raises no second OnHideMarket.
  if (screen ? !screen->MarketActive() : !marketOpened) return;
  if (screen) screen->HideMarket();
  if (settings::offlineMode()) Clock::SetTimeScale(1);
  marketOpened = false;
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->UpdateWearingPropsHashtable();
  if (_equipedCarChanged && PrivateCarManager::instance) PrivateCarManager::instance->FindCurrentCar(false);
  OnHideMarket();
}

const MarketProductsHierarchy& MarketController::ProductHierarchy() { return *ProductConfig::instance->marketFolders; }

/*
 * Lends a product by putting a copy with its own id into the catalogue and taking it out again at
 * the end. The two stored lists hold just the ids of running and ended rentals, while the end time
 * lies under a key for each product and is read anew whenever it is needed. Init waits for the
 * server's time, rebuilds the copies and then begins to listen to the rent events of Product. In
 * the lobby a check every second ends what has run out, and EndRent does the clearing up.
 */
#include "catalogue/ownership/RentProductManager.h"

#include <algorithm>

#include "backend/config/JSONManager.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Json.h"
#include "foundation/storage/StoreTransaction.h"
#include "progression/rewards/Reward.h"

DESCRIBE(RentProductManager, Component) { FIELD(rewardsTest); }

thread_local Ref<RentProductManager> RentProductManager::instance;
thread_local bool RentProductManager::initialized = false;
thread_local Event<const RentProductManager::Rentals&> RentProductManager::onEndRent;
thread_local std::vector<std::string> RentProductManager::untold;

namespace {

constexpr StoredValue<std::string> storedRentals{"Rented_Product_Info_Container"};
constexpr StoredValue<std::string> storedEnded{"Ended_Rentals"};

// The text says start, but the value is the end: SetCurrentRentTime writes the clock plus the
// seconds left.
std::string RentEndKey(const std::string& id) { return "RentStartTime_" + id; }

bool IsServerTimeKnown() { return JSONManager::Instance().ServerTimeLoad(); }

/// Just after a return from the background only the time of leaving is known.
int RentalClock() {
  return IsServerTimeKnown() ? JSONManager::Instance().GetServerTime() : JSONManager::lastTimeInGameOnline();
}

std::string WriteIds(const std::vector<std::string>& ids) {
  Json list = Json::array();
  for (const std::string& id : ids) list.push_back({{"originalProductId", id}});
  return WriteJson({{"rentedProductsInfo", list}});
}

std::vector<std::string> ReadIds(const std::string& text) {
  if (text.empty()) return {};
  std::vector<std::string> ids;
  try {
    // Text that cannot be read becomes a null value, on which at() throws, so it ends in the
    // warning too. Ids read before a damaged entry are kept.
    const Json container = ReadJson(text).value_or(Json());
    for (const Json& rental : container.at("rentedProductsInfo")) ids.push_back(rental.at("originalProductId"));
  } catch (const Json::exception&) {
    Log::Warning("The stored list of rentals is damaged; it counts as far as it can be read");
  }
  return ids;
}

// Thins out a copy of the list, so callers may change rentedProductsInfo while they walk the
// result.
RentProductManager::Rentals Expired(RentProductManager::Rentals rentals) {
  std::erase_if(rentals, [](const auto& rental) { return rental->currentRentTime() > 0; });
  return rentals;
}

}  // namespace

// --- One rental ---

Ref<Product> RentedProductInfo::originalProduct() const { return ProductConfig::GetProduct(originalProductId); }
std::string RentedProductInfo::rentedProductId() const { return Join(originalProductId, Product::rentedSuffix); }
int RentedProductInfo::rentEndTime() const { return ZAVStorage::Get<int>(RentEndKey(originalProductId)); }
// With the end at 1000 and the clock at 940, 60 seconds are left. At 1010 the larger value is the
// clock itself, which gives 0 and not -10.
int RentedProductInfo::currentRentTime() const { return std::max(rentEndTime(), RentalClock()) - RentalClock(); }

void RentedProductInfo::SetCurrentRentTime(int seconds) {
  // Added up as double, because a long rental could overflow an int.
  ZAVStorage::Set<int>(RentEndKey(originalProductId), Truncated(static_cast<double>(RentalClock()) + seconds));
}

void RentedProductInfo::CreateRentedProduct(const Product& original) {
  // An earlier copy has to go first, or the catalogue would be given two products with the same
  // id.
  DestroyRentedProduct();
  Product& copy = Resources::Copy(original);
  copy.name = copy.id = rentedProductId();
  copy.prefabID = original.GetPrefabId();
  // The copy stands outside the chain of levels.
  copy.nextProductId = copy.prevProductId = "";
  copy.categoryName = original.categoryName;
  copy.subCategoryName = original.subCategoryName;
  copy.maxDurability = 0;
  copy.sortWeight += 0.00001f;
  _rentedProduct = copy;
  ProductConfig::instance->AddProduct(copy);
}

void RentedProductInfo::DestroyRentedProduct() {
  if (!_rentedProduct) return;
  ProductConfig::instance->RemoveProduct(*_rentedProduct);
  // The reference is emptied before the copy is destroyed, so a second call finds nothing to do.
  Destroy(std::exchange(_rentedProduct, nullptr));
}

// --- From run to run ---

RentProductManager::RentProductManager() = default;
// Both are defined here because the header only declares Reward, and a vector of them needs the
// whole type.
RentProductManager::~RentProductManager() = default;

void RentProductManager::Wake() {
  instance = this;
  object.Persist();
}

void RentProductManager::Start() { StartRoutine(Init()); }

Routine RentProductManager::Init() {
  co_await Until{&IsServerTimeKnown};
  InitRentedProductInfoContainer();
  // Not earlier: a rental begun before the stored ones are back would make Save overwrite them
  // with a list that lacks them.
  Product::onProductRent.Add(this, &RentProductManager::OnProductRent);
  Product::onEndProductRent.Add(this, &RentProductManager::OnEndProductRent);
  OnEnterLobby();
}

void RentProductManager::InitRentedProductInfoContainer() {
  _ended = ReadIds(storedEnded);
  std::vector<std::string> ids = ReadIds(storedRentals);
  // An ended rental whose end still lies ahead was ended by a clock that ran fast, so it is taken
  // up again.
  for (const std::string& id : _ended)
    if (RentedProductInfo(id).currentRentTime() > 0) ids.push_back(id);
  // An id that the catalogue does not know is passed over, and the next Save drops it.
  for (const std::string& id : ids)
    if (const Ref<Product> original = ProductConfig::GetProduct(id))
      rentedProductsInfo.emplace_back(std::make_shared<RentedProductInfo>(id))->CreateRentedProduct(*original);
  std::erase_if(_ended, [&](const std::string& id) { return std::ranges::count(ids, id) > 0; });
  // Called even if nothing has expired, since EndRent also saves the merged lists. Listeners of
  // onEndRent can therefore get an empty list.
  EndRent(Expired(rentedProductsInfo));
  initialized = true;
}

void RentProductManager::Save() const {
  std::vector<std::string> ids;
  for (const auto& rental : rentedProductsInfo) ids.push_back(rental->originalProductId);
  storedRentals = WriteIds(ids);
  storedEnded = WriteIds(_ended);
}

// --- Beginning ---

void RentProductManager::OnProductRent(Product& product, int rentTimeSeconds) {
  const StoreTransaction transaction;
  auto found = std::ranges::find(rentedProductsInfo, product.id, &RentedProductInfo::originalProductId);
  if (found == rentedProductsInfo.end()) {
    found = rentedProductsInfo.insert(found, std::make_shared<RentedProductInfo>(product.id));
    (*found)->CreateRentedProduct(product);
  }
  // Left among the ended, the product would stand in both stored lists, and the next start would
  // set up two rentals for it.
  std::erase(_ended, product.id);
  RentedProductInfo& rental = **found;
  // The longer time holds and the two are not added up: 600 new seconds on top of 900 left stay
  // 900.
  rental.SetCurrentRentTime(std::max(rentTimeSeconds, rental.currentRentTime()));
  MarketController::Equip(rental.rentedProduct());
  Save();
}

void RentProductManager::TestRewards() {
  for (const Reward& reward : rewardsTest) reward.GiveReward();
}

// --- Ending ---

void RentProductManager::OnSceneLoaded(const std::string& activeScene) {
  if (initialized && activeScene == "Lobby") OnEnterLobby();
  else OnExitLobby();
}

void RentProductManager::OnEnterLobby() {
  // Stopped first, so that a second visit to the lobby does not leave two checks running.
  _check.Stop();
  _check = StartRoutine(CheckExpiry());
}

Routine RentProductManager::CheckExpiry() {
  while (true) {
    // Waited for in every round, as the server's time can become unknown again after a stay in the
    // background.
    co_await Until{&IsServerTimeKnown};
    UpdateProducts();
    co_await Seconds(1);
  }
}

void RentProductManager::UpdateProducts() {
  for (const auto& rental : Expired(rentedProductsInfo))
    if (const Ref<Product> copy = rental->rentedProduct()) copy->EndRentProduct();
}

void RentProductManager::OnEndProductRent(Product& product) {
  // The event brings the copy, so the search goes by the rented id, whereas OnProductRent gets the
  // original.
  const auto found = std::ranges::find(rentedProductsInfo, product.id, &RentedProductInfo::rentedProductId);
  if (found != rentedProductsInfo.end()) EndRent({*found});
}

// Taken by value, because EndRentAllProducts passes rentedProductsInfo itself, from which the loop
// below erases.
void RentProductManager::EndRent(Rentals rentals) {
  const StoreTransaction transaction;
  for (const auto& rental : rentals) {
    if (const Ref<Product> copy = rental->rentedProduct()) ProductConfig::OnEndRent(*copy);
    // Only a rental that is cut short gets a new end. One that ran out keeps its own, by which the
    // next start can tell that the clock was ahead.
    if (rental->currentRentTime() > 0) rental->SetCurrentRentTime(0);
    _ended.push_back(rental->originalProductId);
    untold.push_back(rental->originalProductId);
  }
  onEndRent(rentals);
  for (const auto& rental : rentals) {
    rental->DestroyRentedProduct();
    std::erase(rentedProductsInfo, rental);
  }
  Save();
}

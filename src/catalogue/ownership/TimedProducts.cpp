/*
 * Runs two separate countdowns for products that are held for a time. TemporalProductManager keeps
 * no list in memory: its methods read the stored one, and those that change it write it back
 * whole, with the time lowered by what RefreshTime is given. TemporaryProductManager counts in
 * memory, one second at a time, loads its list at Start and saves it at a pause and when it is
 * destroyed.
 */
#include "catalogue/ownership/TimedProducts.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "market/rentals/TemporalProductEndTimeWindow.h"
#include "tutorial/course/TutorialManagerOld.h"

// --- By the time in matches ---

namespace {

constexpr std::string_view keyCountProduct = "TemporalProductManagerCount";
constexpr std::string_view keyProductKey = "TemporalProductManagerProductKey_";
constexpr std::string_view keyProductTime = "TemporalProductManagerProductTime_";
constexpr std::string_view keyProductKeyShop = "TemporalProductManagerProductKeyShop_";
constexpr std::string_view KeyListIdProdcuts = "List_Timing_Product";

}  // namespace

std::vector<TemporalProductManager::ProductData> TemporalProductManager::products() {
  std::vector<ProductData> stored;
  // The entries lie under numbered keys: with a count of 2, those ending in 0 and 1 are read.
  for (int i = 0; i < ZAVStorage::Get<int>(keyCountProduct); ++i)
    stored.push_back({ZAVStorage::Get<std::string>(Join(keyProductKey, i)),
                      ZAVStorage::Get<int>(Join(keyProductTime, i)),
                      ZAVStorage::Get<std::string>(Join(keyProductKeyShop, i))});
  return stored;
}

void TemporalProductManager::SaveData(const std::vector<ProductData>& products) {
  // After a shorter list, old entries with higher numbers stay in the storage, and the count keeps
  // them from being read.
  ZAVStorage::Set<int>(keyCountProduct, static_cast<int>(products.size()));
  for (std::size_t i = 0; i < products.size(); ++i) {
    ZAVStorage::Set<std::string>(Join(keyProductKey, i), products[i].key);
    ZAVStorage::Set<int>(Join(keyProductTime, i), products[i].time);
    ZAVStorage::Set<std::string>(Join(keyProductKeyShop, i), products[i].keyShop);
  }
}

void TemporalProductManager::AddProduct(const std::string& key, int time, const std::string& keyShop) {
  std::vector<ProductData> all = products();
  // A key that is already there gets a second entry with a time of its own; nothing is merged.
  all.push_back({key, time, keyShop});
  SaveData(all);
}

void TemporalProductManager::RefreshTime(int deltaTime) {
  if (TutorialManagerOld::TuturialWorking()) return;
  std::vector<ProductData> all = products();
  for (ProductData& product : all) {
    // The end is the step below 0, so the window is asked for once. From 5, a delta of 5 gives 0
    // and no window, a further 1 gives -1 and the window, and later calls find the time already
    // negative.
    const bool hasEndedBefore = product.time < 0;
    product.time -= deltaTime;
    if (product.time < 0 && !hasEndedBefore) TemporalProductEndTimeWindow::NeedShowWindow();
  }
  SaveData(all);
}

bool TemporalProductManager::IsAvailable(std::string_view keyProduct) {
  // Part of a stored key is enough for a match, and an empty keyProduct matches any entry.
  return std::ranges::any_of(products(),
                             [&](const ProductData& p) { return p.key.find(keyProduct) != std::string::npos; });
}

// --- By the time that the game runs ---

DESCRIBE(TemporaryProductManager, Component) {}

thread_local Ref<TemporaryProductManager> TemporaryProductManager::instance;
thread_local Event<const TimingProduct&> TemporaryProductManager::timeIsUp;
thread_local Event<const TimingProduct&> TemporaryProductManager::timeAlmostIsUp;

void TimingProduct::SaveTimer() const { ZAVStorage::Set<int>(KeyForSave(), TimerSec); }
void TimingProduct::LoadTimer() { TimerSec = ZAVStorage::Get<int>(KeyForSave()); }

void TemporaryProductManager::Start() {
  // Has to come before StartTimer, since SaveListProduct takes timerIsStarted as the sign that the
  // stored list has been read.
  LoadListProduct();
  StartTimer();
}

void TemporaryProductManager::StartTimer() {
  _timer = 0;
  timerIsStarted = true;
}

void TemporaryProductManager::LateUpdate() {
  if (!timerIsStarted) return;
  _timer += Clock::FrameTime();
  if (_timer < 1) return;
  // The rest is carried over: 1.02 leaves 0.02. One frame counts one second at most, so after a
  // frame of 3 seconds the following frames catch up one by one.
  _timer -= 1;
  for (TimingProduct& product : listTimingProducts) --product.TimerSec;
  for (const TimingProduct& product : std::vector(listTimingProducts)) {  // a listener may add one
    // Raised again every second while the entry stays in the list, so listeners have to bear
    // repeats. The same holds for the warning below.
    if (product.TimerSec < 1) timeIsUp(product);
    else if (product.TimerSec <= sendEventTimeLess) timeAlmostIsUp(product);
  }
}

void TemporaryProductManager::AddTimingProduct(const std::string& idProd, int timeInSec) {
  if (timeInSec < 1 || idProd.empty()) return;
  const auto found = std::ranges::find(listTimingProducts, idProd, &TimingProduct::idProd);
  // Here time adds up: 60 seconds on top of 30 left make 90.
  if (found == listTimingProducts.end()) listTimingProducts.push_back({idProd, timeInSec});
  else found->TimerSec += timeInSec;
}

void TemporaryProductManager::OnPause(bool isPaused) {
  if (isPaused) SaveListProduct();
}

// A window that is closed gives no notice of a pause.
void TemporaryProductManager::OnDestroy() { SaveListProduct(); }

void TemporaryProductManager::SaveListProduct() const {
  if (!timerIsStarted) return;  // the stored ones are not read yet
  const StoreTransaction transaction;
  std::vector<std::string> ids;
  for (const TimingProduct& product : listTimingProducts) {
    product.SaveTimer();
    ids.push_back(product.idProd);
  }
  Save::SaveStringArray(KeyListIdProdcuts, ids);
}

void TemporaryProductManager::LoadListProduct() {
  for (const std::string& id : Load::LoadStringArray(KeyListIdProdcuts).value_or(std::vector<std::string>())) {
    TimingProduct product{id};
    product.LoadTimer();
    // What has no time left is not taken up, and so drops out of the stored list at the next save.
    if (product.TimerSec > 0) listTimingProducts.push_back(product);
  }
}

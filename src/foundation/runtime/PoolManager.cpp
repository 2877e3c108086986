/*
 * Fills named pools with inactive copies and lends them out record by record. TakeFromPool looks
 * for a free record first, then takes back the oldest loan of a reusable pool, and otherwise adds
 * a copy. ReturnToPool frees the record and parks the copy under this object again. Records tell
 * what is lent, while allPoolObjects lists the copies made, so that a refill can destroy them.
 */
#include "foundation/runtime/PoolManager.h"

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"

DESCRIBE_RECORD(PoolManagerEntry) {
  FIELD(poolName);
  FIELD(weakPrefab);
  FIELD(strongPrefab);
  FIELD(count);
  FIELD(textureChanger);
  FIELD(isMob);
  FIELD(forHardDevice);
  FIELD(reusable);
}
DESCRIBE(PoolManager, Component) { FIELD(objSettings); }

thread_local Ref<PoolManager> PoolManager::instance;

namespace {

constexpr int textureChangerCount = 110;

// Gives a reference, so that Init can put a prepared template into the entry itself.
Ref<SceneObject>& PrefabForDevice(PoolManagerEntry& entry) {
  return entry.weakPrefab && Device::indexWeakDevice() != 0 ? entry.weakPrefab : entry.strongPrefab;
}

}  // namespace

void PoolManager::Wake() {
  instance = this;
  if (_pool.empty()) InitBaseOnMod();
}

// --- Filling ---

void PoolManager::InitBaseOnMod() {
  DestroyMobPool();
  for (PoolManagerEntry& entry : objSettings) Fill(entry);
}

void PoolManager::DestroyMobPool() {
  _pool.clear();
  // The list is emptied before the first copy is destroyed, so whatever runs meanwhile finds none
  // of the old ones in it.
  for (const Ref<SceneObject>& pooled : std::exchange(allPoolObjects, {})) Destroy(pooled);
}

void PoolManager::Fill(PoolManagerEntry& entry) {
  if (entry.textureChanger) entry.count = textureChangerCount;
  if (entry.isMob && !settings::offlineMode()) return;
  if (entry.forHardDevice && Device::isWeakDevice()) return;
  std::vector<PoolManagerRec> records;
  const Ref<SceneObject> prefab = PrefabForDevice(entry);
  // Without a template the pool still gets its entry, with no records.
  for (int i = 0; prefab && i < entry.count; ++i)
    records.push_back({.go = MakeCopy(entry.poolName, prefab), .prefab = prefab, .reusable = entry.reusable});
  _pool[entry.poolName] = std::move(records);
}

void PoolManager::AddNewPoolRec(const std::string& poolName, const Ref<SceneObject>& go, int count, bool reusable) {
  PoolManagerEntry entry{.poolName = poolName, .strongPrefab = go, .count = count, .reusable = reusable};
  Fill(entry);
}

Ref<SceneObject> PoolManager::MakeCopy(const std::string& poolName, const Ref<SceneObject>& prefab) {
  SceneObject& made = Copy(*prefab, {.name = poolName, .parent = &object});
  made.SetLocalPosition({});
  made.SetActive(false);
  allPoolObjects.push_back(made);
  return made;
}

PoolManagerRec* PoolManager::AddOneObjectToPool(const std::string& poolName) {
  // Only authored entries are searched. Pools from AddNewPoolRec aren't among them, which is why
  // those never grow.
  const auto entry = std::ranges::find_if(objSettings, [&](const PoolManagerEntry& candidate) {
    return candidate.strongPrefab && candidate.poolName == poolName;
  });
  if (entry == objSettings.end()) return nullptr;
  const Ref<SceneObject> prefab = PrefabForDevice(*entry);
  // The pointer holds only until the pool's vector grows again or is replaced.
  return &_pool[poolName].emplace_back(PoolManagerRec{.go = MakeCopy(poolName, prefab), .prefab = prefab});
}

Routine PoolManager::Init() {
  for (std::size_t i = 0; i < objSettings.size(); ++i) {
    if (!objSettings[i].textureChanger) continue;
    // The copy stays active for one frame, is then switched off and takes the template's place.
    // Copies made before that still come from the old template.
    const Ref<SceneObject> prepared = Copy(*PrefabForDevice(objSettings[i]));
    co_await NextFrame();
    prepared->SetParent(&object);
    prepared->SetActive(false);
    PrefabForDevice(objSettings[i]) = prepared;
  }
}

// --- Lending ---

Ref<SceneObject> PoolManager::TakeFromPool(const std::string& poolName, SceneObject* newParent) {
  std::vector<PoolManagerRec>& records = _pool[poolName];
  const auto free = std::ranges::find(records, true, &PoolManagerRec::isFree);
  PoolManagerRec* taken = free != records.end() ? &*free : nullptr;
  // With all records lent and stamps of 40, 12 and 30, the one from frame 12 is handed out again,
  // though its borrower never returned it.
  if (!taken && !records.empty() && records.back().reusable)
    taken = &*std::ranges::min_element(records, {}, &PoolManagerRec::timeStamp);
  if (taken) taken->timeStamp = Clock::FrameNumber();
  else taken = AddOneObjectToPool(poolName);
  if (!taken) return nullptr;

  taken->isFree = false;
  // It may have gone with whatever it was lent to.
  if ((!taken->go || taken->go->IsDying()) && taken->prefab) taken->go = MakeCopy(poolName, taken->prefab);
  if (taken->go) taken->go->SetParent(newParent);
  return taken->go;
}

void PoolManager::ReturnToPool(const std::string& poolName, const Ref<SceneObject>& go) {
  std::vector<PoolManagerRec>& records = _pool[poolName];
  const auto record = std::ranges::find(records, go, &PoolManagerRec::go);
  // An object that no record of this pool holds is left untouched.
  if (!go || record == records.end()) return;
  record->isFree = true;
  go->SetActive(false);
  go->SetParent(&object);
  go->SetPosition({0, -1000, 0});
  go->SetLocalScale(Vector3::One);
}

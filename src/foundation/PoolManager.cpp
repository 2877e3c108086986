/*
 * Keeps copies of prefabs in named pools and lends them out. Waking fills the pools by their
 * settings; taking picks a free copy, an old one or a new one, and returning marks it free and
 * brings it back below the manager. A copy destroyed while lent leaves an empty reference, which
 * the next request for that pool clears away.
 */
#include "foundation/PoolManager.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Content.h"
#include "engine/core/Describe.h"
#include "foundation/Device.h"
#include "foundation/settings.h"

DESCRIBE_RECORD(PoolManagerEntry) {
  field("poolName", &PoolManagerEntry::poolName);
  field("weakPrefab", &PoolManagerEntry::weakPrefab);
  field("strongPrefab", &PoolManagerEntry::strongPrefab);
  field("count", &PoolManagerEntry::count);
  field("isMob", &PoolManagerEntry::isMob);
  field("forHardDevice", &PoolManagerEntry::forHardDevice);
  field("reusable", &PoolManagerEntry::reusable);
}

DESCRIBE(PoolManager, Component) { field("objSettings", &PoolManager::objSettings); }

thread_local Ref<PoolManager> PoolManager::instance;

void PoolManager::Wake() {
  instance = this;
  for (const PoolManagerEntry& entry : objSettings) {
    // Skipping only saves the filling ahead: Choose can still make copies for such an entry on
    // demand.
    if ((entry.isMob && !settings::offlineMode()) || (entry.forHardDevice && Device::isWeakDevice())) continue;
    for (int i = 0; i < entry.count; ++i) AddOneObjectToPool(entry);
  }
}

PoolManager::PoolManagerRec& PoolManager::AddOneObjectToPool(const PoolManagerEntry& entry) {
  const bool isWeak = entry.weakPrefab && Device::isWeakDevice();
  SceneObject& go = Copy(isWeak ? *entry.weakPrefab : *entry.strongPrefab, {.name = entry.poolName, .parent = &object});
  go.SetLocalPosition(Vector3::Zero);
  go.SetActive(false);
  // The reference points into a vector, so it holds only until that pool next grows or shrinks.
  return _pool[entry.poolName].emplace_back(PoolManagerRec{.go = go});
}

Ref<SceneObject> PoolManager::TakeFromPool(const std::string& poolName, SceneObject* newParent) {
  PoolManagerRec* chosen = Choose(poolName);
  if (!chosen) return nullptr;
  chosen->isFree = false;
  chosen->timeStamp = Clock::FrameNumber();
  chosen->go->SetParent(newParent);
  return chosen->go;
}

PoolManager::PoolManagerRec* PoolManager::Choose(const std::string& poolName) {
  Pool& pool = _pool[poolName];
  std::erase_if(pool, [](const PoolManagerRec& r) { return !r.go; });  // gone with whom it was lent to
  if (const auto free = std::ranges::find(pool, true, &PoolManagerRec::isFree); free != pool.end()) return &*free;
  // Without a strong prefab an entry is passed over, since making a copy may dereference it.
  const auto entry = std::ranges::find_if(
      objSettings, [&](const PoolManagerEntry& e) { return e.strongPrefab && e.poolName == poolName; });
  if (entry == objSettings.end()) return nullptr;
  // With count 2 and both lent in frames 5 and 8, the one of frame 5 is handed out again. Count 0
  // is treated as 1, so there is always one to choose from.
  if (entry->reusable && std::ssize(pool) >= std::max(entry->count, 1))
    return &*std::ranges::min_element(pool, {}, &PoolManagerRec::timeStamp);
  return &AddOneObjectToPool(*entry);
}

void PoolManager::ReturnToPool(const std::string& poolName, SceneObject& go) {
  Pool& pool = _pool[poolName];
  const auto returned = std::ranges::find(pool, Ref<SceneObject>(go), &PoolManagerRec::go);
  if (returned == pool.end()) return;
  returned->isFree = true;
  go.SetActive(false);
  // Back below the manager, it no longer shares the fate of the parent it was lent to.
  go.SetParent(&object);
  go.SetPosition({0, -1000, 0});
  go.SetLocalScale(Vector3::One);
}

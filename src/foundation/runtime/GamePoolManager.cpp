/*
 * Lends copies of template objects from named pools and takes them back for reuse. A pool is
 * created by name, templates are added to it and get a number, and copies are then fetched by
 * number or by template. A copy comes out inactive and marked busy, and the caller activates it.
 * Its tracker leads back to the GamePoolObject that owns it, which frees it one frame after its
 * return. All pools belong to the current thread.
 */
#include "foundation/runtime/GamePoolManager.h"

#include <memory>

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "foundation/ZAVDebug.h"
#include "foundation/runtime/CoroutineRunner.h"

DESCRIBE(GamePoolSettings, Component) {
  FIELD(IsUseAverageCount);
  FIELD(AverageCount);
}
DESCRIBE(GamePoolTracker, Component) {}
DESCRIBE(GamePoolTimer, Component) {
  FIELD(TimeToReturn);
  OPERATION(OnPoolActivate);
}

namespace {

struct GamePool {
  Ref<SceneObject> holder;
  std::map<int, std::unique_ptr<GamePoolObject>> objects;  // by the template's number
  int lastId = 0;
};
thread_local std::map<std::string, GamePool> pools;
thread_local Ref<SceneObject> poolHolder;

template <typename... Parts>
void Miss(const Parts&... parts) {
  ZAVDebug::LogError(Join(parts...));
}

GamePool* FindPool(const std::string& name, const char* purpose = "") {
  const auto found = pools.find(name);
  if (found != pools.end()) return &found->second;
  Miss("Game pool ", name, " not found", purpose);
  return nullptr;
}

// Numbers start at 1, so callers take anything above zero as found.
int FindId(const GamePool& pool, const Ref<SceneObject>& prefab) {
  for (const auto& [id, object] : pool.objects)
    if (object->Prefab == prefab) return id;
  return -1;
}

}  // namespace

// --- One template ---

void GamePoolObject::AddObjects(int count) {
  for (int i = 0; i < count; ++i) AddOneObject();
}

GamePoolTracker& GamePoolObject::AddOneObject() {
  SceneObject& copy = Copy(
      *Prefab,
      {.name = Prefab->name, .parent = _poolHolder.Get(), .position = Vector3{}, .rotation = Quaternion::Identity});
  GamePoolTracker& tracker = copy.Add<GamePoolTracker>();
  // This link lets ReturnGameObjectToPool find the owner when it is given nothing but the copy.
  tracker.GamePoolObject = this;
  GamePoolTrackerList.push_back(tracker);
  copy.SetActive(false);
  return tracker;
}

Ref<SceneObject> GamePoolObject::GetFreeObject() {
  std::erase_if(GamePoolTrackerList, [](const auto& tracker) { return !tracker; });  // gone with whom they were lent to
  const int count = static_cast<int>(GamePoolTrackerList.size());
  for (int i = 1; i <= count; ++i) {
    // Goes round from the copy after the last one lent, so that use is spread over all of them.
    // With 4 copies and a last index of 2 the order is 3, 0, 1, 2. The remainder also keeps the
    // index in range after the list has shrunk.
    const int index = (_lastIndex + i) % count;
    if (GamePoolTrackerList[index]->IsBusy) continue;
    _lastIndex = index;
    GamePoolTrackerList[index]->IsBusy = true;
    return GamePoolTrackerList[index]->object;
  }
  // The new copy is appended, so the old count is its index: with 3 copies it becomes number 3,
  // and the next search starts at 0.
  _lastIndex = count;
  GamePoolTracker& tracker = AddOneObject();
  tracker.IsBusy = true;
  return tracker.object;
}

// The copy stays busy and active until TakeBack runs in the next frame, so it cannot be lent again
// in between.
void GamePoolObject::ReturnGameObject(const Ref<GamePoolTracker>& tracker) {
  if (!tracker || !_poolHolder) return;
  tracker->object.SetParent(_poolHolder.Get());
  tracker->object.SetLocalPosition({});
  tracker->object.Send("OnPoolDeactivate");
  CoroutineRunner::Instance().StartRoutine(TakeBack(tracker));
}

Routine GamePoolObject::TakeBack(Ref<GamePoolTracker> tracker) {
  // Both the copy and this GamePoolObject may be gone after the wait, so each is held by a Ref and
  // tested before use.
  const Ref<GamePoolObject> self = this;
  co_await NextFrame();
  if (!tracker) co_return;
  tracker->IsBusy = false;
  tracker->object.SetActive(false);
  // self has to be tested first, as _settings is a member and may only be read while this object
  // exists.
  if (!self || !_settings || !_settings->IsUseAverageCount) co_return;
  // Surplus copies go one at a time as they come back. With an AverageCount of 10 and 12 copies,
  // the next two returned are destroyed and the third is kept.
  if (static_cast<int>(GamePoolTrackerList.size()) <= _settings->AverageCount) co_return;
  std::erase(GamePoolTrackerList, tracker);
  Destroy(tracker->object);
}

void GamePoolObject::Clear() {
  // The list is emptied before the walk, so nothing that runs during it can change what is being
  // walked. Busy copies go through ReturnGameObject first and so still get OnPoolDeactivate.
  for (const Ref<GamePoolTracker>& tracker : std::exchange(GamePoolTrackerList, {})) {
    if (!tracker) continue;
    if (tracker->IsBusy) ReturnGameObject(tracker);
    Destroy(tracker->object);
  }
}

void GamePoolTimer::Update() {
  // Zero or less means that no countdown runs. The object is therefore returned once, in the frame
  // that uses up its time, for example with 0.01 left and a frame of 0.02.
  if (_timeToReturn <= 0) return;
  _timeToReturn -= Clock::FrameTime();
  if (_timeToReturn <= 0) GamePoolManager::ReturnGameObjectToPool(object);
}

// --- All pools ---

void GamePoolManager::CreatePool(const std::string& name) {
  if (!poolHolder) {
    pools.clear();  // the scene took them along
    poolHolder = SceneObject::Create("GamePoolHolder");
  }
  // A name that exists keeps its pool and its copies.
  if (!pools.contains(name)) pools[name].holder = SceneObject::Create(name, poolHolder.Get());
}

int GamePoolManager::AddGameObjectToPool(const std::string& poolName, const Ref<SceneObject>& prefab, int count,
                                         const Ref<GamePoolSettings>& settings) {
  GamePool* pool = FindPool(poolName);
  if (!pool || !prefab) return -1;
  // A known template answers its old number; count and settings are then ignored.
  if (const int known = FindId(*pool, prefab); known > 0) return known;
  // Numbers are not used again within a pool: after 1 and 2, removing 2 still makes the next one
  // 3.
  const int id = ++pool->lastId;
  pool->objects[id] = std::make_unique<GamePoolObject>(prefab, pool->holder, settings);
  pool->objects[id]->AddObjects(count);
  return id;
}

Ref<SceneObject> GamePoolManager::GetGameObjectFromPool(const std::string& poolName, int objectId) {
  GamePool* pool = FindPool(poolName);
  if (!pool) return nullptr;
  if (const auto found = pool->objects.find(objectId); found != pool->objects.end())
    return found->second->GetFreeObject();
  Miss("ObjectId ", objectId, " not found in pool ", poolName);
  return nullptr;
}

Ref<SceneObject> GamePoolManager::GetGameObjectFromPool(const std::string& poolName, const Ref<SceneObject>& prefab) {
  GamePool* pool = FindPool(poolName);
  if (!pool || !prefab) return nullptr;
  if (const int id = FindId(*pool, prefab); id > 0) return pool->objects[id]->GetFreeObject();
  Miss("Object ", prefab->name, " not found in pool ", poolName);
  return nullptr;
}

// Activation comes before the message, the counterpart of the OnPoolDeactivate that is sent on
// return.
void GamePoolManager::ActivateGameObject(SceneObject& object) {
  object.SetActive(true);
  object.Send("OnPoolActivate");
}

void GamePoolManager::ActivateGameObjectWithParticles(SceneObject& object) {
  ActivateGameObject(object);
  for (const Ref<Particles>& particles : object.FindAllBelow<Particles>()) {
    particles->Stop();
    particles->Play();
  }
}

void GamePoolManager::ReturnGameObjectToPool(const Ref<SceneObject>& object) {
  const Ref<GamePoolTracker> tracker = object ? object->Find<GamePoolTracker>() : nullptr;
  // Objects without a tracker, copies that are not lent and copies whose GamePoolObject is gone
  // are quietly left alone.
  if (tracker && tracker->IsBusy && tracker->GamePoolObject) tracker->GamePoolObject->ReturnGameObject(tracker);
}

void GamePoolManager::RemoveObjectFromPool(const std::string& poolName, int objectId) {
  GamePool* pool = FindPool(poolName, " for clear");
  if (!pool) return;
  const auto found = pool->objects.find(objectId);
  if (found == pool->objects.end()) return Miss("ObjectId ", objectId, " not found in pool ", poolName, " for remove");
  // Clear needs the GamePoolObject, which the erase then destroys along with its number.
  found->second->Clear();
  pool->objects.erase(found);
}

void GamePoolManager::ClearPool(const std::string& poolName) {
  GamePool* pool = FindPool(poolName, " for clear");
  if (!pool) return;
  for (const auto& [id, object] : pool->objects) object->Clear();
  // The holder goes after the copies, because clearing moves the busy ones back under it.
  Destroy(pool->holder);
  // This comes last because poolName may be the key of this very entry, as when ClearAll calls,
  // and it ends with the entry.
  pools.erase(poolName);
}

// Starts from the first pool each time, since ClearPool erases the entry and an iterator to it
// would not survive.
void GamePoolManager::ClearAll() {
  while (!pools.empty()) ClearPool(pools.begin()->first);
}

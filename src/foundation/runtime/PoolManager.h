#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

/// How a pool is filled.
struct PoolManagerEntry {
  std::string poolName;
  Ref<SceneObject> weakPrefab;  // on weaker devices, if there is one
  Ref<SceneObject> strongPrefab;
  int count = 0;
  bool textureChanger = false;  // of objects whose textures change: there are always many
  bool isMob = false;           // offline only
  bool forHardDevice = false;   // strong devices only
  bool reusable = false;        // an empty pool hands out its oldest object again, instead of growing
};

/// An object of a pool.
struct PoolManagerRec {
  Ref<SceneObject> go;
  Ref<SceneObject> prefab;
  bool isFree = true;
  bool reusable = false;
  int timeStamp = 0;  // the frame in which it was handed out last
};

/// Makes copies of what a match needs often (hit effects, ragdolls, icons) before they are needed, and lends them out
/// by the name of their pool. They come inactive: the caller places them, switches them on and later returns them.
class PoolManager : public Component {
 public:
  static thread_local Ref<PoolManager> instance;

  std::vector<PoolManagerEntry> objSettings;

  /// None where the pool is empty and cannot grow.
  Ref<SceneObject> TakeFromPool(const std::string& poolName, SceneObject* newParent = nullptr);
  template <typename T>
  Ref<T> TakeFromPool(const std::string& poolName, SceneObject* newParent = nullptr) {
    const Ref<SceneObject> taken = TakeFromPool(poolName, newParent);
    return taken ? taken->Find<T>() : nullptr;
  }
  void ReturnToPool(const std::string& poolName, const Ref<SceneObject>& go);

  /// One more pool, which never grows.
  void AddNewPoolRec(const std::string& poolName, const Ref<SceneObject>& go, int count, bool reusable);
  const std::vector<PoolManagerRec>& GetListRecords(const std::string& poolName) { return _pool[poolName]; }
  /// All pools anew.
  void InitBaseOnMod();
  void DestroyMobPool();
  /// Lets the templates of texture changers wake once, so that later copies are made of what they have loaded.
  Routine Init();

  void Wake() override;

 private:
  void Fill(PoolManagerEntry& entry);
  PoolManagerRec* AddOneObjectToPool(const std::string& poolName);
  Ref<SceneObject> MakeCopy(const std::string& poolName, const Ref<SceneObject>& prefab);

  std::map<std::string, std::vector<PoolManagerRec>> _pool;
  std::vector<Ref<SceneObject>> allPoolObjects;
};

#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

struct PoolManagerEntry {
  std::string poolName;
  Ref<SceneObject> weakPrefab;  // in the place of the other one on weaker devices, if there is one
  Ref<SceneObject> strongPrefab;
  int count = 0;
  bool isMob = false;          // filled for offline play only
  bool forHardDevice = false;  // not filled on weaker devices
  bool reusable = false;       // all taken, it gives away the one that was taken first, instead of growing
};

/// Objects that a scene needs again and again, made before it begins: effects, marks, ragdolls.
class PoolManager : public Component {
 public:
  static thread_local Ref<PoolManager> instance;

  std::vector<PoolManagerEntry> objSettings;

  /// Switched off, below the new parent or at the top of the scene. None where nothing is known of such a pool.
  Ref<SceneObject> TakeFromPool(const std::string& poolName, SceneObject* newParent);
  template <typename T>
  Ref<T> TakeFromPool(const std::string& poolName, SceneObject* newParent) {
    const Ref<SceneObject> taken = TakeFromPool(poolName, newParent);
    return taken ? taken->Find<T>() : nullptr;
  }
  /// One of another pool stays as it is.
  void ReturnToPool(const std::string& poolName, SceneObject& go);

  void Wake() override;

 private:
  struct PoolManagerRec {
    Ref<SceneObject> go;
    bool isFree = true;
    int timeStamp = 0;  // the frame in which it was last taken
  };
  using Pool = std::vector<PoolManagerRec>;

  PoolManagerRec& AddOneObjectToPool(const PoolManagerEntry& entry);
  PoolManagerRec* Choose(const std::string& poolName);

  std::map<std::string, Pool> _pool;
};

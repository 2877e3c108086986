#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

/// How many copies of a template stay when there is less to do.
class GamePoolSettings : public Component {
 public:
  static constexpr std::string_view WEAPON_POOL_NAME = "WeaponPoolName";
  static constexpr bool WEAPON_POOL_IS_USE_AVERAGE_COUNT = false;
  static constexpr int WEAPON_POOL_AVERAGE_COUNT = 2;

  bool IsUseAverageCount = false;  // more than AverageCount are destroyed when they return
  int AverageCount = 0;
};

class GamePoolObject;

/// On every copy: where it belongs, and whether it is lent out.
class GamePoolTracker : public Component {
 public:
  Ref<::GamePoolObject> GamePoolObject;
  bool IsBusy = false;
};

/// Returns its object some time after it was activated.
class GamePoolTimer : public Component {
 public:
  float TimeToReturn = 0;

  void OnPoolActivate() { _timeToReturn = TimeToReturn; }
  void Update() override;

 private:
  float _timeToReturn = 0;
};

/// The copies of one template in a pool. They take turns.
class GamePoolObject : public Object {
 public:
  GamePoolObject(const Ref<SceneObject>& prefab, const Ref<SceneObject>& holder, const Ref<GamePoolSettings>& settings)
      : Prefab(prefab), _poolHolder(holder), _settings(settings) {}

  Ref<SceneObject> Prefab;
  std::vector<Ref<GamePoolTracker>> GamePoolTrackerList;

  void AddObjects(int count);
  Ref<SceneObject> GetFreeObject();
  void ReturnGameObject(const Ref<GamePoolTracker>& tracker);
  void Clear();

 private:
  GamePoolTracker& AddOneObject();
  Routine TakeBack(Ref<GamePoolTracker> tracker);

  Ref<SceneObject> _poolHolder;
  Ref<GamePoolSettings> _settings;
  int _lastIndex = -1;  // of the copy that was lent out last
};

/// Pools of copies by the name of the pool and the template, or the number that stands for it. A copy hears
/// "OnPoolActivate" and "OnPoolDeactivate".
class GamePoolManager {
 public:
  static void CreatePool(const std::string& name);
  /// Gives the template's number, from 1 up; -1 without pool or template. What is there already stays as it is.
  static int AddGameObjectToPool(const std::string& poolName, const Ref<SceneObject>& prefab, int count,
                                 const Ref<GamePoolSettings>& settings = nullptr);

  /// Inactive, and nobody else's until it is returned.
  static Ref<SceneObject> GetGameObjectFromPool(const std::string& poolName, int objectId);
  static Ref<SceneObject> GetGameObjectFromPool(const std::string& poolName, const Ref<SceneObject>& prefab);
  static void ActivateGameObject(SceneObject& object);
  static void ActivateGameObjectWithParticles(SceneObject& object);
  /// What is not lent out stays as it is.
  static void ReturnGameObjectToPool(const Ref<SceneObject>& object);

  static void RemoveObjectFromPool(const std::string& poolName, int objectId);
  static void ClearPool(const std::string& poolName);
  static void ClearAll();
};

#pragma once

#include <string_view>
#include <vector>

#include "missions/events/FeatTests.h"
#include "npc/street/EnemyKinds.h"

class EntityBehavior;

/// Hears of all that the local player does which may earn a medal or count for his statistics. It remembers one life.
class GameplayEventsManager : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<GameplayEventsManager> instance;

  std::vector<Ref<ITimedEvent>> allTimedEvents;  // that have passed
  std::vector<KillInfo> killsList;
  std::vector<VehicleDestroyInfo> vehicleDestroyList;
  std::vector<VehicleStealInfo> vehicleStealList;
  std::vector<DrivingEventInfo> jumpList;

  // Of this match; not stored yet.
  int destroyedOnlineCars = 0, destroyedOnlineTanks = 0, destroyedOnlineHelicopters = 0;
  int destroyedOnlineBoats = 0, destroyedOnlineBikes = 0;

  /// With the victim's record of the last hit.
  void NewOnlineKill(KillInfo kill, int playerID);
  void NewOfflineKill(EnemyState currentState, BehaviorModel behaviorModel, EnemyType enemyType, KillInfo killInfo);
  void NewOnlineVehicleDestroy_WithPlayer(WeaponType carType, const KillInfo& destroyInfo, float distance,
                                          bool privateCar);
  void NewOnlineVehicleDestroy(WeaponType carType);
  void NewOfflineVehicleDestroy(WeaponType carType);
  void NewVehicleStealEvent(EntityBehavior& vehicle);
  void NewDrivingEvent(float distance, const Ref<CarBehavior>& vehicle, bool loop);

  /// A new life begins.
  void Reset();
  /// The match is over.
  void SaveAndReset();
  void SaveConters();
  static void SaveCounter(int counter, std::string_view counterId);

  void Wake() override { instance = this; }
  void OnDestroy() override { SaveConters(); }
  void Start() override { Reset(); }

 private:
  void CheckKill(const KillInfo& kill);
};

#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "vehicles/garage/PrivateCarManager.h"

class Particles;
class TitanBehavior;

/// Calls the player's mech in, once time and the damage that he took have filled its meter. Keeps the one that he has.
class TitanSpawner : public Component {
 public:
  static thread_local Ref<TitanSpawner> instance;
  /// Made at the first call in a scene.
  static TitanSpawner& Instance();

  float maxSpawnRechargeValue = 100;
  float timePoints = 10;                  // a second
  float myDamagePointsMuliplaer = 0.25f;  // of a point of damage
  LayerMask layerMask = Layers::None;     // what leaves no room for it
  Vector3 halfExtents{5, 25, 4};          // of the room that it takes
  float additinalForwardOfset = 0.5f, additinalUpOfset = 0.5f;
  Ref<Particles> spawnTitanParticles;  // where it lands

  Ref<TitanBehavior> currentTitan;

  /// The meter.
  float titanSpawnRecharge() const { return _titanSpawnRecharge; }
  /// Only in the mech battle, and while the player sits in none.
  void SetTitanSpawnRecharge(float value);
  void ResetTitanSpawnRecharge() { _titanSpawnRecharge = 0; }
  bool canSpawnTitan() const { return _titanSpawnRecharge >= maxSpawnRechargeValue; }
  /// The same, and there is room and the player is free to board it.
  bool canSpawnTitanHere() const;
  /// Whether it is free and firm ground where it would come down.
  bool HasRoom() { return titanSpawnPosition() && IsOnFirmGround(); }
  /// None where there is no room.
  std::optional<PositionCar> titanSpawnPosition();
  void SpawnTitan();
  void HideMyTitanWithDelay(float delay);

  void Wake() override;
  void Start() override;
  void Update() override;

 private:
  std::optional<PositionCar> FindRoom();
  bool IsOnFirmGround() const;

  float _titanSpawnRecharge = 0;
  bool _isRoomFree = false;  // as of the last look
};

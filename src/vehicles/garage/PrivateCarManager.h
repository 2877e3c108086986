#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"
#include "engine/physics/Layers.h"
#include "foundation/TypeGame.h"

class CarSlot;
class EntityBehavior;
struct SpawnPoint;

struct PositionCar {
  Vector3 pos;
  Quaternion rot;
};

/// Keeps the local player's own vehicle out of sight, and brings it when it is called: the one that he has equipped, or
/// a special one that a mode hands out. It stands at the origin, as the parent of that vehicle.
class PrivateCarManager : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<PrivateCarManager> instance;

  float _culldownCar = 30, _culldownMoto = 10, _culldownTank = 100;  // seconds between two calls
  TypeGame modesOnFoot{};                                            // in which nobody has one
  LayerMask collisionGround = Layers::None;
  std::vector<Ref<CarSlot>> slots;       // one; in the lobby none
  std::string equipCar, specialCarName;  // below "Cars/PrivateCars/"

  void Wake() override;
  void Start() override;

  // --- The vehicle ---
  Ref<EntityBehavior> currentCar() const;
  void SetCurrentCar(const Ref<EntityBehavior>& car);
  /// In the place of the one before. No name stands for the equipped one.
  void CarInstantiate(const std::string& name, bool specialCar);
  /// After the equipment has changed.
  void FindCurrentCar(bool unequip);
  /// A full one stays.
  void UnEquipCar();
  /// One of "Cars/PrivateCars/" in all games, parked out of sight; none if there is no such vehicle.
  static Ref<EntityBehavior> Make(const std::string& name);
  static void Remove(EntityBehavior& vehicle);
  Routine DestroyEquipedCar();

  // --- Calling it; these say whether it came ---
  /// The origin stands for a place near the player.
  bool CallCar(Vector3 spawnPosition, const Quaternion& spawnRotation, bool setPointer, bool specialCar);
  bool CallCar(const SpawnPoint& respawnPoint, bool setPointer, bool specialCar);
  bool CallCar(const Ref<SceneObject>& respawnTransform, bool setPointer, bool specialCar);
  /// Of the equipped vehicle's kind; written, of all kinds.
  float culldown() const;
  void SetCulldown(float seconds) { _culldownCar = _culldownMoto = _culldownTank = seconds; }
  /// It can be called again at once.
  void ResetCarButton();
  /// The one that leads to it.
  void RemovePointer();
  /// Tells those who join later where it stands.
  static void UpdatePrivateCarProps(Vector3 pos, const Quaternion& rot, int viewId);

  // --- Where it comes to ---
  /// Less than two metres above the ground; none where there is no room.
  std::optional<PositionCar> FindRespawnPointNearPlayer() const;
  /// Whether none is in the way.
  bool CheckForCarsNearPoint(const PositionCar& obj) const;
  static bool CheckForPlayersNearPoint(const PositionCar& obj);

 private:
  void DestroyCurrentCar();
  void ReplaceOnceLeft(const Ref<Object>&, const ValueList&);
  std::optional<PositionCar> OnTheGround(std::optional<PositionCar> point) const;
  bool HasRoom(const PositionCar& point) const;
  bool StandsFirm(const PositionCar& point, float highestStep) const;
  void Place(EntityBehavior& car, const PositionCar& target, bool setPointer);
  Routine Wait();

  RoutineHandle wait;  // the cooldown
};

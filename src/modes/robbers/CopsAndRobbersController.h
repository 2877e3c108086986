#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "foundation/Team.h"

class CRGate;
class CopsRobbersSettings;

/// What a chase remembers for one round.
struct ChaseRound {
  bool gameIsStarted = false;  // for the player here
  int gatesDestroyed = 0;
  bool pickedUpBonus = false;
};

/// Robbers break one gate after the other; cops hold them off until the time is over. Its scene object stands in the
/// levels of the chase. Every game knows the gates from their states, and the master gives the point that the result
/// goes by.
class CopsAndRobbersController : public Component, public ChaseRound {
 public:
  static thread_local Ref<CopsAndRobbersController> instance;

  std::vector<Ref<CRGate>> gates;  // in the order in which they fall
  Ref<CopsRobbersSettings> cRSettings;
  Ref<SceneObject> inventoryBonus;  // a template

  // --- The round of the player here ---
  void StartGame();
  void Restart();
  /// The last gate has fallen.
  void FinishGame();
  void EndGame();

  // --- Gates ---
  /// The index of the first one that is closed, or -1.
  int GetCurrentStage() const;
  /// None once all are open.
  Ref<CRGate> GetCurrentGate() const;
  int GetRespawnTime(Team team) const;
  void ResetLevel();
  void SetGatesMaxHealth();
  void RespawnGates();

  // --- A prize for who looks for it, once a round for each ---
  void SpawnInventoryBonus();
  void PickUpInventoryBonus();

  void Wake() override;
  void Start() override;
  void Update() override;

 private:
  bool IsHarmed() const;
  void FitGates() const;
  Routine InterfaceUpdate();
  Routine ResetRoom();
  Routine WatchRoom();
  void GivePoint(Team winner) const;
  void JudgeRound();

  Ref<SceneObject> _bonus;
  RoutineHandle _interfaceUpdate, _resetRoom;
};

/// Lies in the level until the player here walks over it.
class InventoryBonus : public Component {
 public:
  void OnTriggerEnter(Collider& other) override;
};

#pragma once

#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"

class LieDownMoveLimiter;
class PlayerLieDownEqualizer;
class TriggerEnterCollector;

/// Decides whether the local player may change his stance, and what follows from it. Every character carries one, and
/// all of them act for the local player.
class PlayerStateController : public Component {
 public:
  Ref<SceneObject> _playerStateColliders;  // holds the four below
  Ref<TriggerEnterCollector> canLieDownTriggerEnterCollector;
  Ref<PlayerLieDownEqualizer> playerLieDownEqualizer;
  Ref<LieDownMoveLimiter> lieDownMoveLimiter;
  Ref<TriggerEnterCollector> canStandUpTriggerEnterCollector;
  bool canCrouch = true;  // water here is not too deep for it
  bool canLiedown = true;
  float canCrouchHeight = 1.3f;
  float canLiedownHeight = 1.85f;

  void Start() override;

  // --- Wishes: refused in silence where they cannot be ---
  bool CanChangeState() const;
  void Stand();
  void Crouch();
  void LieDown();

  // --- What happens to the player ---
  void StartStun();
  void EndStun();
  void StartSwimming();
  void StopSwimming();
  /// Who is under water rises; below 0 there is no water.
  void MoveUp(float distanceToWater);
  void ChangeStateImidiatly(PlayerState playerState);
  void ChangeCameraState(PlayerState playerState, bool forceChange);

 private:
  bool CanChangeTo(PlayerState next) const;
};

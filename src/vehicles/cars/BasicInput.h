#pragma once

#include "engine/core/Component.h"

class CarBehavior;
class CarController;

/// Brings what the local player presses to the car that he drives: pedals and wheel, drift, boost and jump.
class BasicInput : public Component {
 public:
  // --- What the controls write ---
  static thread_local float Forward, Back;  // 0 to 1
  static thread_local float LeftRight;      // below 0 to the left
  static thread_local float HandBrake, Boost;
  static thread_local float carJump;  // cleared by the jump
  static thread_local float tankTurn;

  /// Lets go of all but the tank's turn.
  static void Reset();

  float HB = -20;             // the handbrake's input while it is held
  float maxJumpRotation = 5;  // degrees a step: in the air, and back onto the wheels
  float axisInputSteer = 0, axisInputForward = 0, axisInputBack = 0;  // unless 0, they count instead of the controls
  bool drift = false;

  void Wake() override;
  void OnDisable() override;
  void PhysicsStep() override;

 private:
  struct Aids {
    bool stability = false, traction = false, antiLock = false, steering = false;
  };

  void SetAids(const Aids& aids);
  void PullHandbrake();
  void EndDrift();
  Routine EndDriftLater();
  void Jump();
  void TurnInTheAir();
  void GetBackOnWheels();
  static bool MayDrive();
  void StandStill();
  bool IsIdle() const;

  Ref<CarBehavior> car;
  Ref<CarController> kitCarController;
  Aids _ownAids;
  RoutineHandle _endingDrift;
  float currentJumpRotationX = 0, currentJumpRotationY = 0;  // roll and pitch
  float resetTime = 0;                                       // that it has lain overturned
  bool getOnWheels = false;
};

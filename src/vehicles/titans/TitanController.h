#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

class CharacterController;
class TitanBehavior;

/// Walks, turns and lifts a mech as its pilot steers, and settles one without a pilot on the ground. Off while it is
/// hidden; on the other players' copies the stream moves it.
class TitanController : public Component {
 public:
  float moveSpeed = 1;
  float armRotateSpeed = 2.5f;  // degrees a frame
  float jumpSpeed = 10;         // of the direction, while the jetpack thrusts
  float directionLerp = 5;
  float gravity = 20;
  float topPartRotationSpeed = 15, bottomPartRotationSpeed = 5;
  float angelEpsilon = 15;  // degrees; it walks once its legs point so near to where it shall go
  Ref<TitanBehavior> titanBehavior;
  Ref<CharacterController> characterController;

  bool isGrounded = false;
  bool usingJetpack = false;  // its button is held
  float currentRotation = 0;  // degrees that the legs still have to turn

  void Update() override;
  void OnDisable() override { lerpedDirection = {}; }
  /// Burns fuel for this frame, and thrusts while there is some.
  void UseJetpack();

 private:
  void Settle();
  Vector3 WantedDirection() const;
  void TurnTop();
  void TurnLegs();
  void AimArms();
  void Walk();

  Vector3 currentDirection;  // wanted in this frame,
  Vector3 lerpedDirection;   // and made of it
};

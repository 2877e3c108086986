#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class CharacterController;
class TitanBehavior;

/// Walks, turns and lifts a mech as its pilot steers. Off while it is hidden or somebody else's.
// STAND-IN: it does not move it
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
};

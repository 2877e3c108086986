#pragma once

#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Layers.h"

class JetpackBehavior;
class ParaboloidJoystickUI;
class PlayerAnimatorWrapper;
class PlayerBehavior;

/// How a character moves just now. Each of his lives begins it anew, on the ground and standing still.
struct Motion {
  static constexpr float usualGravity = 20;

  Vector3 moveDirection;
  float moveSpeed = 0;
  float verticalSpeed = 0;
  float gravity = usualGravity;
  Vector3 inAirVelocity;
  bool jumping = false;
  bool movingBack = false;
  bool isMoving = false;
  double lastJumpButtonTime = -10;  // a request for a jump, in game time
  float lockCameraTimer = 0;        // since the stick was last pushed or let go, on the ground
  float stamina = 1;
  bool isRunning = false;         // the run button is held
  bool needStopPlayer = false;    // while a change of stance is shown
  bool needPlayAnimDrop = false;  // he falls fast enough for a hard landing
  bool isDash = false;
};

/// The motor of a player's character: it turns the move joystick into steps, jumps and falls, and holds the stance.
/// Copies of other players' characters are moved by their state stream and only sound their steps here.
///
/// Ways and heights are the same at every frame rate: speeds that change within a frame count with their mean.
class ThirdPersonController : public Component, public Motion {
 public:
  // --- Tuning ---
  float _runSpeed = 5;  // base speeds of the stances
  float _crouchSpeed = 2;
  float _liedownSpeed = 0.5f;
  float _grabbleSpeed = 1;
  float _swimmingSpeed = 2;
  float _procentOfSpeedToSprint = 0.6f;
  float _delayBeforeSprintAnim = 0.35f;
  float backwardsSpeedMulti = 1;
  float sideSpeedMulti = 1;
  float zombieBackwardsSpeedMulti = 1;
  float zombieSideSpeedMulti = 1;
  float leftXBorder = -0.8f;  // a push farther to a side counts as going sideways
  float rightXBorder = 0.8f;
  float jetpackAcceleration = 7;
  float runSpeed = 15;
  float waterWalkSpeed = 4;
  float waterRunSpeed = 8;
  float _dashSpeed = 9;
  float inAirControlAcceleration = 3;
  float jumpHeight = 0.5f;
  float speedSmoothing = 10;
  float rotateSpeed = 500;
  bool canJump = true;
  float jumpRepeatTime = 0.05f;
  float jumpTimeout = 0.15f;  // a request for a jump waits so long for the ground
  float groundedTimeout = 0.25f;
  float waitJumpDelta = 0.1f;
  float minHighForDamage = 7;
  float porogSpeedFly = 50;
  float timeForBeginFall = 0.5f;
  LayerMask collisionLayerForDamageAboutWater = Layers::None;
  float distanceToDisableTreesTop = 100;

  // --- Its neighbours on the character; those left empty are found ---
  Ref<PlayerBehavior> pBehavior;
  Ref<PlayerAnimatorWrapper> animatorWrapper;
  Ref<CharacterController> controller;
  Ref<ParaboloidJoystickUI> joyScript;  // of the owner's copy only
  Ref<JetpackBehavior> jetpack;

  // --- State that others read and write, beside his motion ---
  PlayerState playerState = PlayerState::Stand;
  bool needSprintAnimation = false;
  bool disableTreesTop = false;

  /// After every change and revival, also when the stance stays the same.
  Event<PlayerState> OnChangeState;

  void Wake() override;
  void Start() override;
  void Update() override;
  /// Where he stands now.
  void BeginLife();

  // --- Stances ---
  /// Carries the change out; PlayerStateController decides whether there may be one.
  void ChangeState(PlayerState stateNeeded);
  /// Who was downed crouches.
  void RevivePlayer();

  // --- Speeds, with all that raises or lowers them ---
  float WalkSpeed() const;
  void SetWalkSpeed(float speed) { _walkSpeed = speed; }
  float RunSpeed() const;
  float WaterWalkSpeed() const;
  float JumpHeight() const;
  /// Takes a share of the speed away for so many seconds.
  void SlowSpeed(float time, float percent);

  // --- Facing ---
  /// Toward a point; `isFPSMode`: also while standing.
  void SetTargetPoint(Vector3 point, bool isFPSMode);
  /// The way that the camera looks.
  void LookAtTarget();

  // --- Sprint ---
  bool isPlayerInSprint() const;
  /// What the owner's copy shows.
  void SprintAnimationOnline(bool needed);
  void SetSprintAnimation(bool isSprinting);

  // --- Jumps and falls ---
  void DidJump();
  /// A fall counts from here on.
  void ResetFlyDown();
  bool IsJumping() const { return jumping; }
  bool IsGrounded() const { return Has(collisionFlags, Touched::Below); }
  bool IsGroundedWithTimeout() const;
  /// He asked for a jump a moment ago.
  bool IsJumpAsked() const;

  /// The way in the world that a push of the stick means, as the player sees it.
  Vector3 DirectionOf(Vector2 stick) const;
  bool isMine() const;

 private:
  void BeCarried();
  void SoundStepsOfOthers();

  // --- Along the ground: the velocities are means over the frame ---
  Vector2 Stick() const;
  Vector3 WalkOnGround();
  Vector3 SteerInAir();
  void ChangeSpeed(float push);
  bool CanSprint(float push) const;
  bool IsSprintPushed() const;
  bool IsAiming() const;
  float UseStamina();
  float ShareOfSpeed() const;
  float ShareByDirection() const;
  void ShowSprint(bool isSprinting);

  // --- Up and down ---
  void TryJump();
  bool IsOnGround() const;
  bool IsJetpackFlying() const;
  float JumpSpeed() const;
  void Move(Vector3 alongGround);
  void TouchGround();

  // --- Falls (ThirdPersonControllerFalls.cpp) ---
  void TrackFall();
  void CountFall();
  void Land();
  void HurtByFall(float drop);
  void ShakeByMovement();
  void ShakeByFall(float drop);

  // --- Stances (ThirdPersonControllerStances.cpp) ---
  void SwitchLyingHelpers(bool isOn);
  void TakeStance(PlayerState next);
  void SoundGettingUpOrDown(PlayerState next);
  /// Without what buffs add.
  float StanceSpeed() const;

  float _walkSpeed = 6;  // base speed of the current stance
  Vector2 _stick;        // in this frame
  Touched collisionFlags = Touched::Nothing;

  /// The rest of what a life begins anew.
  struct Life {
    float slowedBy = 0;  // a share of his speed, until the time below
    double slowedUntil = 0;
    float timerForSprintAnim = 0;
    float delta = 0;  // on the ground since the last jump
    double lastJumpTime = -1;
    double lastGroundedTime = 0;

    Vector3 predPos;  // a frame ago
    bool predIsGround = true;
    bool propProv = false;  // the last fall killed
    float timeInFly = 0;
    bool poseFalling = false;
    bool isFlyDown = false;
    float posThenFlyDown = 0;  // where the way down began
  };
  Life _thisLife;
};

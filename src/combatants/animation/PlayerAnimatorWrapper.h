#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Quaternion.h"

class AnimationSet;
class Animator;
class BaseWeapon;
class PlayerBehavior;
class PlayerTransformNet;
class Renderer;
class SkinnedRenderer;
class ThirdPersonController;
enum class PlayerDeadAnimation : int;
enum class PlayerState : int;

/// The way from game code to how a character looks while it moves: what happens to him becomes parameters of his
/// animator. Players have a `curentBehavior`; enemies and figures in shops have none and use a part of this.
class PlayerAnimatorWrapper : public Component {
 public:
  // --- Authored ---
  Ref<Animator> _animator;
  Ref<Animator> FPSCameraAnimator;                    // of the arms that the player sees in first person
  std::vector<Ref<SceneObject>> playerMech;           // hidden in first person
  Ref<SceneObject> torso, head;                       // bend to where the character looks
  std::vector<Ref<SkinnedRenderer>> listMeshPlayers;  // whose bones SaveBones keeps
  bool isMob = false, shopPlayer = false;
  bool forceStartAnimations = false;
  float mobVelocity = 0;  // an enemy's full speed

  // --- What others read and write ---
  Ref<PlayerBehavior> curentBehavior;
  Ref<PlayerTransformNet> lerpScript;
  float currentVelocuty = 0;  // 1 is the full speed of the stance
  bool isMobMoving = false;
  bool inCar = false, inWater = false;
  bool inParent = false;                   // stands on something that moves, and only his own movement counts
  Ref<SceneObject> parentObjectTransform;  // that, unless he hangs below it
  bool FPSCameraEnabled = false;
  bool DeadAnimIsPlayed = false;  // until the respawn
  bool InPickUpAnimation = false;
  bool changingState = false;  // from one stance to another
  bool inJumpEndAnimation = false;
  Event<bool> eventHoldShoot, eventAimMode;

  void Wake() override;
  void Start() override;
  void LateUpdate() override;

  // --- Parameters; `forFPS` sets those of the arms in first person too ---
  void SetBoolAnim(std::string_view name, bool value, bool forFPS = false);
  void SetFloatAnim(std::string_view name, float value);
  void SetTriggerAnim(std::string_view name, bool forFPS = false);
  void ResetTriggerAnim(std::string_view name);

  // --- Moving about ---
  /// Begins to measure how the character moves and to show it, until it is switched off.
  void StartCheck(const Ref<Renderer>& skinnedMesh);
  /// Shows no change of speed for so long, unless it is taken back.
  void BlockAnimation(float maxSec);
  void UnblockAnimation();
  void SetMaxMovementSpeedForAnimations(float runSpeed, float crouchSpeed);
  void SprintAnimation(bool value);
  /// An enemy stops or goes.
  void Idle(bool value);
  /// He did something: the idle pose is at least five seconds away.
  void RefreshTransitionState();

  // --- Stances ---
  /// Plays the change to the stance that the motor has just taken, and holds the character still for the slow ones.
  void ChangeStateAnim(bool stopPlayer);
  /// Ends a change at once.
  void DelaySetPoseBools();
  void CrouchFromGrabble();
  void StandUp();

  // --- Off the ground ---
  bool isGrounded() const { return _isGrounded; }
  void SetIsGrounded(bool value);
  void Jump();
  void OnJumpEnd();
  void OnJumpEndMultiplayer();
  void FallDown(bool enable);
  void LandAfterParachute() { _needLandHeavy = true; }
  void FreeFallStage();
  void ParachuteStage();
  /// He kneels by somebody whom he helps up.
  void SwitchHelping(bool isHelping);
  void SwitchLadder(bool value);
  void SwitchRoll(bool value);

  // --- Weapons ---
  /// Another weapon's movements. While he is dead they wait for the respawn.
  void SetWeapon(const Ref<AnimationSet>& overrideController, const Ref<AnimationSet>& onlineOverrideController,
                 float timeBetweenShots);
  void SetAnimatorController(const Ref<AnimationSet>& controller);
  void SetShootingAnimationSpeed(float multiplier);
  void CalculateAnimationSpeed(float reloadTime, float timeBetweenShots);
  /// The same for any animator: shots and reloads last as long as the weapon's.
  static void FitToWeapon(Animator& animator, float reloadTime, float timeBetweenShots);
  void ShootRight();
  void ShootRightAlt();
  void ShootLeft();
  void ShootLeftAlt();
  void MeleeHitRightHand();
  void MeleeHitLeftHand();
  void JumpPunch();
  void Reload(float reloadTime);
  void CancelReload();
  void CanselReloadIfNeeded(const Ref<BaseWeapon>& weapon);
  void Empty();
  void Holster();
  void PlayDemoAnim();
  void DeactivateShootTriggers();
  void SetWeaponPullable(bool value);
  void SetWeaponPull(float value);
  void HoldShoot(bool value);
  void SwitchAim(bool value);
  bool isShootHold() const;
  bool isReloading() const;

  // --- Vehicles ---
  void GetInCar(bool left);
  void GetOutCar(bool left);
  void PrepareToSit();
  /// Around a weapon change on a seat: the body keeps the pose that it had.
  void SaveBones();
  void HardChangeBones();

  // --- Life and death ---
  void Dead();
  void Dead(PlayerDeadAnimation dead);
  void Respawn();

  // --- Hands ---
  void PickUpLoot();
  bool IsInPickUpAnimation() const;
  void ResetPickUpBool() { InPickUpAnimation = false; }
  void StartHealingAnimation(float healSpeedMulti);
  void StopHealingAnimation();
  void ResetTriggerHealingAnimation();

  void SetAnimationLobbyPose(const std::string& trigerName);
  void SetFPSMechState(bool enable);

 private:
  // --- PlayerAnimatorWrapper.cpp ---
  Ref<ThirdPersonController> Motor() const;
  bool IsIn(PlayerState stance) const;
  bool IsMine() const;
  bool IsDead() const;

  void ResetTriggers(std::initializer_list<std::string_view> names);
  bool IsPlaying(int layer, std::initializer_list<std::string_view> states) const;
  /// Something that ends his rest.
  void Act(std::string_view trigger);

  void SettleLater(float delay);
  Routine DelaySetPoseBoolsCoroutine(PlayerState playerState, float delay);
  void ShowPose(PlayerState stance);

  static Routine SetWeaponCoroutine(Ref<PlayerAnimatorWrapper> self, Ref<AnimationSet> overrideController,
                                    Ref<AnimationSet> onlineOverrideController, float timeBetweenShots);
  /// False where the local player has that kind in his hands already.
  bool TakeUpWeapon(const Ref<AnimationSet>& own, const Ref<AnimationSet>& online, float timeBetweenShots);

  void ShowGettingIn();
  /// Another weapon's movements begin anew, and other triggers may come in between: he gets in again until he sits.
  void KeepSeated();

  bool _isGrounded = false;
  bool _needLandHeavy = false;
  bool _isInFromLeft = false;
  std::string _lastPoseTrigerName;
  RoutineHandle _settling;   // in the stance that he took last
  RoutineHandle _setWeapon;  // after the respawn

  // --- PlayerAnimatorWrapperMovement.cpp ---
  Routine CheckAnimation();
  Vector3 GetPositionInCheckAnimation() const;
  void ShowMovement();
  void FollowBody(Vector3 direction, float seconds);
  /// The way of the last frame, as the body sees it: to his right, up and ahead.
  Vector3 Direction(Vector3 way);
  Vector3 DirectionInVehicle(Vector3 way);
  void Move(float straightSpeed, float sideSpeed);
  bool HoldsLongWeapon() const;
  void HandledBlendingTransition();
  void CountDownToIdle();
  float FullSpeedIn(PlayerState stance) const;

  Ref<Renderer> _mesh;
  float _runSpeed = 5, _crouchSpeed = 2;
  float _maxVelocity = 5;  // that counts as 1
  Vector3 _lastPosition;
  float _lastVelocity = 0;
  float _straightSpeed = 0, _sideSpeed = 0;
  Vector3 _lastVehicleForward;
  bool _isBlocked = false;
  double _blockedUntil = 0;
  bool _isIdle = false;
  float _untilIdle = 0;

  // --- PlayerAnimatorWrapperBends.cpp ---
  struct SavedBone {
    Ref<SceneObject> bone;
    Vector3 position;
    Quaternion rotation;
  };

  void BendToView();
  void BendAround();
  void BendUpAndDown();
  void RestoreBones();
  float CameraPitch() const;

  float _torsoYaw = 0, _headYaw = 0;
  std::vector<SavedBone> _savedBones;
  int _framesToRestore = 0;
};

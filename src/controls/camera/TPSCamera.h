#pragma once

#include <optional>
#include <string>
#include <utility>

#include "controls/camera/BaseCamera.h"
#include "engine/maths/Quaternion.h"
#include "engine/physics/Layers.h"

class Camera;
class CarBehavior;
class EntityBehavior;
class FreeFallController;
class HelicopterBehavior;
class Mortal;
class ParachuteBehavior;
class PlayerBehavior;
class TitanBehavior;
class Tween;

/// The view over the shoulder of whatever the local player is or rides. Drags turn it around its target; left alone it
/// swings behind a moving one. It keeps out of walls, and the ray through its middle is what weapons aim along.
///
/// TPSCamera.cpp chooses the target and how it is shown, TPSCameraTurning.cpp turns the view in each frame, and
/// TPSCameraPlacement.cpp then puts the rig and the camera in their places.
class TPSCamera : public BaseCamera {
 public:
  static thread_local Ref<TPSCamera> instance;

  LayerMask normalLayerCast = Layers::None;   // what it keeps out of
  LayerMask defaultLayerCast = Layers::None;  // what the pivot's ray meets
  Ref<SceneObject> audioListener;             // above the local player, or whom he watches
  float dragCameraOffTimer = 2;               // how long the view stays where it was dragged,
  float vehicleDragCameraOffTimer = 2;        // and in a vehicle

  Ref<Camera> mainCamera;
  Ref<Camera> cameraForShoot;  // another one while a scope shows its own

  void Wake() override;
  void LateUpdate() override;
  /// Disabled, the view stays where it is.
  void Enable();
  void Disable() { SetEnabled(false); }

  // --- What it shows ---
  /// Without a target, the local player. Unless the change is smooth, the camera is there at once.
  void SetCamera(CameraType cameraType, const Ref<SceneObject>& target = nullptr, bool smoothTargetChange = false,
                 bool resetRosition = false, bool permanent = false) override;
  void SetCameraTarget(const Ref<SceneObject>& target, CameraType cameraType, bool smoothChange);
  /// Whoever asks for the same again would take the view from who has turned it.
  bool Shows(const SceneObject& target, CameraType cameraType) const;
  CameraType GetCurrentCameraType() const { return _currentCameraType; }
  /// Closer over the shoulder, while aiming without a scope.
  void CameraToAdditionalAim(bool isAiming);
  void OnEnterSniperMode(float sensitivity);
  void OnExitSniperMode();
  /// At once, as the scope closes.
  void ForceChangePrivotHeight() { _pivotHeight = _settingPivotHeight; }
  void UpdateSensitivity();
  float Sensivity() const { return _sensitivity; }
  void SetPivotRotation(Vector3 eulerAngles);
  /// Places the camera at once; without numbers as the current way of showing the target says.
  void HardSetOffset(float forwardOffset, float rightOffset, float upOffset);
  void HardSetOffset();
  Tween& MoveCameraTo(const SceneObject& target);

  Ref<SceneObject> cameraTarget;
  float cameraSpeed = 2;         // of all that follows smoothly
  float currentCameraAmgle = 0;  // how far it looks down from behind the target
  bool onLoop = false;           // written by a car that enters one

  // --- Strafing: the view stays while the target turns ---
  bool streif = false;
  void SetStreifCamera();
  void SetNormalCamera();

  // --- Drags ---
  bool dragCamera = false;  // by a finger, or still held where one left it
  void OnStartRotation();
  void OnEndRotation();
  bool IsRotating() const { return _isRotating; }
  void ResetMouseDelta() { smallMouseDelta = {}; }
  void ResetMouseDeltaLerped() { _owedDrag = {}; }
  /// Looking around while the character keeps its way. Let go, the view returns.
  bool IsObserving() const { return _isObserving; }
  void SetIsObserving(bool isHeld);
  void ResetObserve(bool openInventory = false);

  /// Instead of turning by itself it raises the event: the kill camera has taken over.
  static thread_local Event<> cameraDragAndResetPos;
  bool blockCameraDragAndResetPos = false;

  // --- Where it aims, new in each frame ---
  Vector3 cameraHitPoint;
  std::string cameraHitTag;  // of what was hit last
  Ref<Mortal> mortalHit;
  float rayLenght = 0;  // from the pivot to that point
  Vector3 lastHitPoint;
  Vector3 cameraHitPointFromCamera;  // of the pivot's ray
  Vector3 startCameraHitPoint;       // the pivot turns to it once

  // --- Where the rig hangs ---
  Vector3 pivotRelCenter;         // above the middle of the target
  float curShoulderLength = 0;    // from there to the right
  float curUpShoulderLength = 0;  // and up
  /// A node of its own in the place of the pivot.
  SceneObject& titanPivot();

  /// From a to b, positive where it turns right about the normal.
  static float SignedAngle(Vector3 a, Vector3 b, Vector3 normal);

 private:
  /// A way of showing a target.
  struct Preset {
    float right, forward, up;  // from the middle of the target to the camera
    float top, bottom;         // limits of the pitch
    float height;              // of that middle above the target's feet
  };

  void ResetPivotPos();
  void ApplyPreset(CameraType type);
  void Apply(const Preset& preset);
  void ApplyToVehicle();
  void ApplyToDeath();
  void LookAsCharacter();
  void LookDownBy(float angle) { _wantedCameraAngel = currentCameraAmgle = angle; }
  void LeaveSight();
  void StartReturn() { _returnLeft = 3; }
  bool FollowsArmedCar() const;
  void LookAtScopesAim();
  Vector3 PivotPlace() const;

  // --- Turning ---
  void MeasureTarget();
  void TurnView();
  void CountDown();
  Vector2 SmoothedDrag();
  void TurnByDrag(Vector2 drag);
  float Tilted(float pitch, float change) const;
  void ReturnFromObserving();
  void FollowTarget();
  void FollowVehicle(Vector3 target);
  bool IsTumbling() const;
  void TurnTo(Vector3 eulerAngles, float speed);
  void Aim();

  // --- Placement ---
  void PlacePivots();
  void FollowMiddleOfTarget();
  Vector3 MiddleOfTarget();
  float LevelledStep();
  void PlaceShoulder();
  void PlaceCamera();
  static float SeenThrough(float distance);
  bool HidesSomebody() const;
  bool IsAtWall() const;
  float WantedDistance() const;
  void StayBelowCeiling();
  bool PassLoop();
  float LinecastAll(Vector3 start, Vector3 end) const;
  float ClosestWall();
  bool IsCloseToWall() const;
  void EaseShoulder();
  float FreeWay(Vector3 from, Vector3 way) const;
  float InSightOfTarget(float distance) const;

  // --- What the target is ---
  Ref<PlayerBehavior> _character;
  Ref<EntityBehavior> _vehicle;
  Ref<CarBehavior> _car;
  Ref<HelicopterBehavior> _helicopter;
  Ref<TitanBehavior> _titan;
  Ref<ParachuteBehavior> _parachute;
  Ref<FreeFallController> _freeFall;
  bool _isDeath = false;  // the local player's own
  float _velocity = 0;    // 0 to 1
  float _direction = 0;   // 1: away from the camera, -1: toward it
  Vector3 _movement;
  Vector3 _lastTargetPosition;

  // --- How it is shown ---
  CameraType _currentCameraType = CameraType::Top;
  CameraType _wantedCameraType = CameraType::Top;  // the last permanent one
  bool _inAdditionalAim = false;
  float _rightOffset = 0, _forwardOffset = 2, _upOffset = 0;  // of the preset
  float _defaultRightOffset = 0;                              // for after the scope
  float _normalRightOffset = 0, _normalUpOffset = 0;          // in use, where there is room
  float _maxVelocityOffset = 0;                               // farther back at full speed
  float _vehicleSpeed = 3;                                    // factor on following one
  float _wantedCameraAngel = 0;

  // --- Drags ---
  Vector2 _owedDrag;
  bool _isRotating = false;  // a finger drags
  float _dragLeft = 0;       // seconds
  float _returnLeft = 0;     // of swinging behind the target, after boarding and leaving a vehicle
  bool _needToObserve = false;
  bool _isObserving = false;

  // --- Placement ---
  float _settingPivotHeight = 1.5f;
  float _scopeHeight = 0;      // on top of it, while crouching with a scope
  bool _isTeleported = false;  // takes that height at once
  float _pivotHeight = 1.5f;
  bool _glidesToTarget = false;
  std::optional<Vector3> _glideTarget;                           // a frame ago
  float _distance = 2;                                           // of the camera behind the shoulder
  std::optional<std::pair<Vector3, Vector3>> _lastObstacle;      // the ray that met the nearest wall: start and end
  float _supportRayDistance = 0, _supportRayDistanceLerped = 0;  // to that wall
  float _lastHeight = 0;
  float _stepBehind = 0;
  bool _obstacle = false;
  float _afterLoopLeft = 0;  // seconds
  Ref<SceneObject> _titanPivot;
};

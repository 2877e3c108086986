#pragma once

#include <string>

#include "controls/BaseCamera.h"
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
/// TPSCamera.cpp chooses targets and presets, TPSCameraRotation.cpp turns the pivot in each frame, and
/// TPSCameraPlacement.cpp puts pivot and camera in their places.
class TPSCamera : public BaseCamera {
 public:
  static thread_local Ref<TPSCamera> instance;

  LayerMask normalLayerCast = Layers::None;   // what it keeps out of
  LayerMask defaultLayerCast = Layers::None;  // what the pivot's ray meets
  Ref<SceneObject> audioListener;             // carried above the local player
  float vehicleDragCameraOffTimer = 2;        // how long a vehicle's view stays where it was dragged

  Ref<Camera> mainCamera;
  Ref<Camera> cameraForShoot;  // another one while a scope shows its own

  void Wake() override;
  void LateUpdate() override;
  /// Switched off it stays where it is.
  void Enable();
  void Disable();

  // --- What it shows ---
  void SetCamera(CameraType cameraType, const Ref<SceneObject>& target = nullptr, bool smoothTargetChange = false,
                 bool resetRosition = false, bool permanent = false) override;
  void SetCameraTarget(const Ref<SceneObject>& target, CameraType cameraType, bool smoothChange);
  CameraType GetCurrentCameraType() const { return _currentCameraType; }
  /// Closer over the shoulder, while aiming without a scope.
  void CameraToAdditionalAim(bool isAiming);
  void OnEnterSniperMode(float sensitivity);
  void OnExitSniperMode();
  /// Not smoothly, as the scope closes.
  void ForceChangePrivotHeight() { _pivotHeight = _settingPivotHeight; }
  void UpdateSensitivity();
  float Sensivity() const { return _sensitivity; }
  void SetPivotRotation(Vector3 eulerAngles);
  Tween& MoveCameraTo(const SceneObject& target);

  Ref<SceneObject> cameraTarget;
  float cameraSpeed = 2;         // of all that follows smoothly
  float currentCameraAmgle = 0;  // pitch behind the target
  bool onLoop = false;           // written by a car that enters one

  // --- Strafing: the view stays while the target turns ---
  bool streif = false;
  void SetStreifCamera();
  void SetNormalCamera();

  // --- Drags ---
  bool dragCamera = false;  // also for a while after the finger has left
  void OnStartRotation();
  void OnEndRotation();
  void ResetMouseDelta();
  void ResetMouseDeltaLerped() { _smallMouseDeltaLerped = {}; }
  /// Looking around while the character keeps its way. Let go, the view returns.
  bool IsObserving() const { return _isObserving; }
  void SetIsObserving(bool isObserving);
  void ResetObserve(bool openInventory = false);

  /// Instead of turning by itself, it raises the event: another camera has taken over.
  static thread_local Event<> cameraDragAndResetPos;
  bool blockCameraDragAndResetPos = false;

  // --- Where it aims; new in each frame ---
  Vector3 cameraHitPoint;
  std::string cameraHitTag;  // of what was hit last
  Ref<Mortal> mortalHit;
  float rayLenght = 0;  // from the pivot to that point
  Vector3 lastHitPoint;
  Vector3 cameraHitPointFromCamera;  // the same from the pivot
  Vector3 startCameraHitPoint;       // the pivot turns to it once

  // --- Where the pivots hang ---
  Vector3 pivotRelCenter;
  float curShoulderLength = 0;
  float curUpShoulderLength = 0;
  /// A node of its own in the place of the pivot.
  SceneObject& titanPivot();

  /// The angle between a and b, positive where b lies clockwise about the normal.
  static float SignedAngle(Vector3 a, Vector3 b, Vector3 normal);

 private:
  CameraType _currentCameraType = CameraType::Top;
  float _pivotHeight = 1.5f;
  float _settingPivotHeight = 1.5f;
  Vector2 _smallMouseDeltaLerped;
  bool _isObserving = false;
};

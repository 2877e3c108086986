#pragma once

#include "controls/camera/BaseCamera.h"
#include "engine/animation/AnimationMachine.h"

class Camera;
class PlayerBehavior;

/// The view from the character's eyes, through a sight. Drags turn it, and the character turns with it.
class FPSCamera : public BaseCamera {
 public:
  /// None outside of a match.
  static thread_local Ref<FPSCamera> instance;

  Ref<Camera> FPSWeapon;  // draws arms and weapon
  Ref<SceneObject> audioListener;

  float sensitivity = defaultSensitivity;  // the player's option
  bool isMoveEnabled = true;
  Vector3 cameraHitPoint;  // where it aims

  void Wake() override;
  void Update() override;
  void LateUpdate() override;

  /// As soon as there is a character.
  void Enable();
  void Disable();
  using BaseCamera::SetCamera;
  /// The limits of the pitch for a stance.
  void SetCamera(CameraType cameraType);
  void SetMaxCameraAngles(float maxBottomAngle, float maxTopAngle);
  void UpdateSensitivity();
  void OnEnterSniperMode();
  void OnExitSniperMode();
  void ResetMouseDelta() { smallMouseDelta = {}; }
  void ResetMouseDeltaLerped() { _owedDrag = {}; }
  void Reset();

  void ShakeCamera(float shakeAmoun = 0.3f, float shakeTime = 1);
  void ShakeCameraExplosion(const SceneObject& explosionTransform, float maxDistance);

 private:
  Routine StartEnable();
  void TakeOverView();
  void ShowArms(bool areShown);
  void Turn();
  void Shake();

  Ref<PlayerBehavior> player;
  Vector2 _owedDrag;
  float _nearDistance = 0.1f;  // of the world camera, for afterwards
  float currentShakeAmount = 0, currentShakeTime = 0;
};

/// For the states of a character in which drags must not turn the view from his eyes. No figure has one yet: who looks
/// through a sight may always turn.
class FPSCameraMoveDisabler : public StateWatcher {
 public:
  void OnEnter(Animator& animator) override;
  void OnLeave(Animator& animator) override;
};

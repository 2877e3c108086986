#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class ParaboloidJoystickUI;
class PlayerBehavior;

/// Takes the local player's character down through the sky, from the plane until his parachute opens. He steers with
/// the stick, and dives the steeper, the farther he looks down. It moves him without his motor: up there nothing is in
/// his way. Enabled, he falls.
class FreeFallController : public Component {
 public:
  // --- Tuning: metres a second and degrees ---
  float cameraAngle = 30;  // how far the view looks down on him
  float minVerticalSpeed = 5, verticalSpeedMultiplier = 8, maxVerticalSpeed = 20;
  float maxSideSpeed = 20, maxForwardSpeed = 20;
  float maxVerticalAngle = 50;
  float upDownRotationSmooth = 2;  // shares of the way a second,
  float smoothVisualSpeed = 0.5f;
  float playerHorizontalSmooth = 0.5f, playerForwardSmooth = 0.5f, playerVerticalSmooth = 0.5f;  // and a frame

  // --- What rushes past him ---
  Ref<SceneObject> _cloudParticles, _hailsParticles;
  Ref<SceneObject> _skydiveDropsParticle;  // before the camera

  void BeginFalling();
  void StopFreeFall() { SetEnabled(false); }
  bool isMine() const;
  float GetCurrentSpeed() const { return _sideSpeed + _forwardSpeed + _verticalSpeed; }
  float VerticalSpeedForIndicator() const { return _visualVerticalSpeed * 11.5f; }

  void OnDisable() override;
  void Update() override;
  void LateUpdate() override;

 private:
  void ShowParticles(bool areShown);
  /// The pitch that he wants to dive with.
  float WantedPitch() const;
  void Lean(float pitch);
  void Move(float pitch);
  void OpenBeforeTheGround();

  Ref<PlayerBehavior> _player;
  Ref<ParaboloidJoystickUI> joyScript;
  Vector2 _stick;  // in this frame
  Vector3 _moveDirection;
  float _sideSpeed = 0, _forwardSpeed = 0, _verticalSpeed = 0;
  float _visualVerticalSpeed = 0;  // follows slowly, so that it can be read
};

#pragma once

#include <array>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class HeliSounds;
class HelicopterBehavior;
class RigidBody;

/// What the pilot holds down. Nothing is held when he gets in.
struct HeliControls {
  bool IsFlying = false, IsFlyingDown = false;  // the buttons for up and down
  /// How much it is to tilt: to the right, to the left, forward and back.
  std::array<float, 4> tilt{};
};

/// Flies a helicopter as its pilot steers, on his own game; the others follow its stream. Off while nobody flies it.
class HeliController : public Component, public HeliControls {
 public:
  Ref<HeliSounds> helisound1, helisound2;
  bool MouseControl = false;  // tilts it, instead of keys, stick and device
  float MaxHeight = 0, MaxSpeed = 0;
  float MaxAngle = 0;  // degrees of tilt
  float MaxEngineForce = 0;
  float Acceleration = 0;  // newtons forward for each degree of tilt, once it is at full swing
  float RotationSpeed = 0, TiltSpeed = 0, StabilizationForce = 0;

  float CurEngineForce = 0;
  bool HeliBladesHitting = false;

  void Wake() override;
  void Start() override;
  void OnEnable() override { static_cast<HeliControls&>(*this) = {}; }
  void Update() override;
  void PhysicsStep() override;

  void StartRotors();
  void StopRotors();
  /// The blades have struck something, and it spins.
  void RotateAround(float force);
  void EngineSlowDown(float value);
  /// The share of the full force.
  float GetEngineForceValue() const;

 private:
  bool IsManned() const;
  void TiltByMouse();
  void RunEngine(bool canLift);
  void Hover();
  void Climb(bool canLift);
  void PlacePivot();
  void Turn();
  void PushByTilt();
  void Settle();
  void KeepLow();
  /// In degrees, from -180 to 180: above 0 it looks down, and banks to the left.
  Vector3 Lean() const;

  Ref<HelicopterBehavior> helicopterBehavior;
  Ref<RigidBody> _rigidbody;
  Ref<SceneObject> _heliPivot;  // level, and turned as the helicopter is
  float _curAcceleration = 0;
  float _lastHeight = 0;
};

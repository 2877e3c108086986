#pragma once

#include "engine/core/Component.h"

class HeliSounds;

/// Flies a helicopter as its pilot steers. Off while nobody flies it.
// STAND-IN: it does not move it, and no rotor turns
class HeliController : public Component {
 public:
  Ref<HeliSounds> helisound1, helisound2;
  bool MouseControl = false;
  float MaxHeight = 0, MaxSpeed = 0;
  float MaxAngle = 0;  // degrees of tilt
  float MaxEngineForce = 0;
  float Acceleration = 0;
  float RotationSpeed = 0, TiltSpeed = 0, StabilizationForce = 0;

  bool IsFlying = false, IsFlyingDown = false;  // the buttons for up and down are held
  float CurEngineForce = 0;
  bool HeliBladesHitting = false;

  void StartRotors();
  void StopRotors();
  /// The blades have struck something, and it spins.
  void RotateAround(float force);
  void EngineSlowDown(float value);
  /// The share of the full force.
  float GetEngineForceValue() const;
};

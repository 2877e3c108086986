#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class ParaboloidJoystickUI;
class ParachuteHud;
class PlayerBehavior;

/// Flies the local player's parachute. It always glides ahead; the stick tilts it, and the tilt makes it turn, sink and
/// gather speed. It is enabled while he hangs on it.
class ParachuteController : public Component {
 public:
  // --- Speeds: metres a second ---
  float minVerticalSpeed = 1;
  float substractHorizontalSpeed = 3;  // tilted back
  float normalHorizontalSpeed = 5;
  float maxForwardHorizontalSpeed = 18, maxSideHorizontalSpeed = 5;  // on top of it
  float maxForwardVerticalSpeed = 20, maxSideVerticalSpeed = 10;
  float smoothVisualSpeed = 0.5f;

  // --- Tilt: degrees, and the seconds until it is there ---
  float maxRotateAngelSide = 80, maxRotateAngelBack = 20, maxRotateAngelForward = 40;
  float maxSideAngelTime = 4, maxForwardAngelTime = 2, maxBackAngelTime = 1;  // sideways from one limit to the other
  float _sideLerpParam = 0.1f, _forwadLerpParam = 0.1f;                       // shares of the way a frame
  float maxSpeedRotate = 10;                                                  // a second, at full tilt
  float _rotateSpeedCamera = 500;                                             // of its course towards the stick

  // --- Landing ---
  Ref<SceneObject> landingRaysOrigin;
  LayerMask landingLayerMask = Layers::None;
  float downLandingDistance = 4, forwardLandingDistance = 1;

  void SetPlayer(const Ref<PlayerBehavior>& player) { _player = player; }
  bool isMine() const;
  /// Of the stick, to the right.
  float h() const { return _stick.x; }
  float GetCurrentSpeed() const { return _moveSpeed; }
  float VerticalSpeedForIndicator() const { return _visualVerticalSpeed * 9.5f; }
  /// From now on it sinks no more.
  void StopParachute();

  void OnEnable() override;
  void OnDisable() override;
  void Start() override;
  void Update() override;

 private:
  void ReadStick();
  void Tilt();
  void ShowTilt() const;
  bool IsBoundForWater() const;
  void Move();
  bool StopAtWhatHePassed(Vector3 lastEye);
  void Landing();

  Ref<PlayerBehavior> _player;
  Ref<ParaboloidJoystickUI> joyScript;
  Vector2 _stick;  // in this frame
  Vector3 targetDirection, _moveDirection;
  float _moveSpeed = 0, _verticalSpeed = 0;
  float _visualVerticalSpeed = 0;  // follows slowly, so that it can be read

  float _currAngelTurn = 0;                                    // its heading
  float _sideTime = 0, _forwardTime = 0, _backTime = 0;        // how long it has been tilted
  float inclineForward = 0, inclineBack = 0, inclineSide = 0;  // 0 to 1, in hundredths
  Vector3 lastLandingRaysOriginPosition;
};

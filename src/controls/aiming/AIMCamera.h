#pragma once

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Quaternion.h"

class Camera;

/// The view along a weapon whose sight is part of its model. It takes the place of the third-person camera, and keeps
/// that one's pivot in step, so that the view goes on from there afterwards.
class AIMCamera : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<AIMCamera> instance;

  Ref<Camera> mainCamera;
  Ref<SceneObject> _container;  // shown while it is on
  float minAng = -60, maxAng = 60;
  float lerpMod = 32;  // how fast drags are smoothed; 0 is not at all

  bool activateCamera = false;

  /// There is one, and it is on.
  static bool IsOn() { return instance && instance->activateCamera; }

  void Enable() { StartRoutine(StartEnable()); }
  void OnEnterSniperMode();
  void OnExitSniperMode();
  void ShowForTarget(SceneObject& target) { _target = target; }
  void SetPosition(const SceneObject& target);
  void RotateCamera(const Quaternion& rotation);
  Vector3 GetCameraHitPoint() const;

  void UpdateSensitivity();
  /// This frame's drag in pixels.
  void SetMouseDelta(Vector2 delta);
  /// The kick of a shot, in degrees. It comes over the next frames, and goes again when he stops firing.
  void SetAngle(Vector3 delta);
  void ReturnRecoil();

  void Wake() override;
  void Update() override;
  void LateUpdate() override;

 private:
  Routine StartEnable();
  void TurnByDrag();
  /// By a share of what is left, which shrinks by as much.
  void TurnByShare(Vector3& left, float share, float direction);

  float _sensitivity = 12;
  Ref<SceneObject> _target;
  Vector2 mouseDelta, _owedDrag;
  Vector3 _oldPosition;
  Vector3 _angleForCamera, _angleForReturnRecoil;
};

#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// Turns the view onto the target of PlayerTargetDetector, and then holds it there for a moment. While it holds, drags
/// turn a node below the rig's pivot, more slowly where the crosshair is on the target.
class AutoAim : public Component {
 public:
  bool autoAim = false;         // holds its target
  bool forcedRotation = false;  // turns the camera itself, or holds: the camera leaves drags out
  bool outOfRect = false;       // the finger was lifted beside the target
  bool moveTowards = false;     // the drag's node returns at an even speed,
  float autoAimMoveSpeed = 5;   // of so many degrees a second

  void InitPivots(const Ref<SceneObject>& pivot, const Ref<SceneObject>& dinamicPivot,
                  const Ref<SceneObject>& autoAimPivot);
  void SetMouseDelta(Vector2 delta);
  /// The drag counts from where the view is now.
  void ResetAimParameters();
  void StopTracking();
  void CheckAimInRect();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void TargetChangeEventHandler();
  void RotateByDash();
  void RotateToTarget();
  Routine Track();

  void AfterCameraLateUpdate();
  void TurnByDrag();
  void AddDrag(Vector2 pixels);
  void ReturnToRest();
  void TrackingTarget();
  void TurnTowardTarget();

  void TargetMissEventHandler();
  void ResetTrackingParameters();
  void ResetAutoAim();

  Ref<SceneObject> _pivot, _dinamicPivot, _autoAimPivot;
  Ref<SceneObject> currentTarget;  // his chest or head
  RoutineHandle _tracking;

  // Angles of the pivot while it turns to the target.
  Vector3 newDesireRotation, lerpedPivotRotation;
  std::optional<Vector3> previousDesireRotation;
  float previousAngleToTarget = 0;

  Vector2 smallMouseDeltaAim, _owedDrag;
  Vector2 bigMouseDeltaAim;  // the drag since these angles
  float startAimPivotAngX = 0, startAimPivotAngY = 0;
};

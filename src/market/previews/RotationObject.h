#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector.h"

class Tween;

/// Turns a figure or a model about its upright axis: by itself, and under a finger that comes down within a rectangle.
class RotationObject : public Component {
 public:
  float intansive = 1;      // turns for a drag across the rectangle
  float animationTime = 2;  // of one turn by itself
  Vector3 shiftPosition{0, 360, 0};
  bool usedAnimation = false;
  bool usedDragRotation = true;
  Ref<SceneObject> rotateObject;                 // else its own; may be replaced at any time
  Ref<SceneObject> pointLeftBot, pointRightTop;  // in the interface

  /// As it stood when this was enabled.
  void ResetRotation();
  void AnimationOnStartPosition();

  void Wake() override;
  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  void AutoAnimation();
  void FollowFinger(Vector2 pixel);

  Vector3 _startAngle;
  Quaternion defaultRotation;
  std::optional<Vector3> _prevPosition;
  bool _click = false;
  bool _inArea = false;
  bool _stateAnimation = false;  // it spins, or a finger keeps it from that
  Ref<Tween> rotationTweener;
};

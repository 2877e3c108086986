#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"

class ControllablePoint;
class Label;
class Sprite;

/// Marks something in the world: an icon over it, or at the border with an arrow towards it. It goes with its target.
class PointerPanel : public Component {
 public:
  Ref<SceneObject> arrowObject;  // points up at rest
  Ref<Sprite> arrowSprite;
  float arrowSize = 40;  // at the border the icon stands so far within
  Ref<SceneObject> iconObject;
  Ref<Sprite> iconSprite;
  Ref<Label> distanceLabel;
  float maxIconPosCorrection = 60;  // over a near target the icon stands higher: a unit for each metre less than this

  float liveTime = 0;
  bool drawIconOnVisibleTarget = true;
  bool drawArrow = true;
  bool showDistance = true;
  bool drawIconByDistance = false;
  float distanceToDraw = 0;

  Ref<SceneObject> target;
  bool pointToVector = false;  // a fixed place instead
  Vector3 targetVector = Vector3::One;
  Ref<SceneObject> floatingObject;

  std::optional<Vector3> placeAtBorder;  // of its arrow, while it has one

  void SetNewTargetVector(Vector3 newTargetVector) { targetVector = newTargetVector; }
  void SetNewPointerPosition(Vector3 targetPosition);
  /// Fades out and is destroyed; not while it is switched off.
  void Remove();

  void Start() override;
  void LateUpdate() override;

 private:
  Routine RemoveInTime(float time);
  void FadeAtCrosshair(Vector3 fromMiddle);

  float _distance = 0;
  bool _removing = false;
};

/// Also shows how far a control point is captured, and by whom.
class PointerPanelControllablePoint : public PointerPanel {
 public:
  Ref<Sprite> _barSprite, _centerSprite;

  Ref<ControllablePoint> controllablePoint;

  void LateUpdate() override;
};

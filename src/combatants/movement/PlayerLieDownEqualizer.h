#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

/// Tilts a lying body to the slope that it lies on.
class PlayerLieDownEqualizer : public Component {
 public:
  Ref<SceneObject> _objectToRotate;
  LayerMask _layerForHit = Layers::All;
  Ref<SceneObject> _frontPoint, _backPoint;  // the ground is looked for along their forward directions
  float rayLength = 0.2f;

  /// Off, the body is upright again.
  void TurnOnEqualizer(bool value);

  void OnDestroy() override;

 private:
  Routine EqualizePlayer();

  Vector3 _frontNormal, _backNormal;  // of the ground last seen
  RoutineHandle _equalizePlayer;
};

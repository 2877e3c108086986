#pragma once

#include "engine/core/Component.h"

/// Trails a car at an even distance, and looks at it.
class CameraForCar : public Component {
 public:
  Ref<SceneObject> target;
  float distance = 10;
  float height = 5;
  float heightDamping = 2;
  float rotationDamping = 3;

  void LateUpdate() override;
};

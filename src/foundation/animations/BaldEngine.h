#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// Keeps its object beside another one.
class BaldEngine : public Component {
 public:
  Ref<SceneObject> target;
  Vector3 offset;

  void LateUpdate() override;
};

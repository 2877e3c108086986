#pragma once

#include <vector>

#include "engine/core/Component.h"

/// Keeps the line on its object stretched through other objects.
class TeamLineRenderer : public Component {
 public:
  std::vector<Ref<SceneObject>> pointsList;

  void Update() override;
};

#pragma once

#include <vector>

#include "engine/core/Component.h"

/// Leads back to the lobby.
class controllerLoadingMenu : public Component {
 public:
  std::vector<Ref<SceneObject>> listLoadScreens;  // in the order of SceneLoadBar's

  void Wake() override;
  void Start() override;
};

#pragma once

#include "engine/core/Component.h"

/// The scores and the state of the match.
// STAND-IN: nothing is shown
class GameInfoWindow : public Component {
 public:
  static thread_local Ref<GameInfoWindow> instance;

  Ref<SceneObject> holder;  // shown while the window is

  void ShowStartGameWindow() {}

  void Wake() override { instance = this; }
};

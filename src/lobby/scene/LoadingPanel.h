#pragma once

#include "engine/core/Component.h"

/// Keeps the player from tapping while the lobby loads something, for ten seconds at most.
class LoadingPanel : public Component {
 public:
  static thread_local Ref<LoadingPanel> instance;

  Ref<SceneObject> blockPanel;
  Ref<SceneObject> loadAnimation;

  void ShowLoadingPanel(bool isShown);
  void Hide() { ShowLoadingPanel(false); }

  void Wake() override;
};

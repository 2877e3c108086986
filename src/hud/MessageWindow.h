#pragma once

#include "engine/core/Component.h"

/// What covers the match: the notice of a lost connection, loading, blocked input.
class MessageWindow : public Component {
 public:
  static thread_local Ref<MessageWindow> instance;

  Ref<SceneObject> panelLoading;

  void showPanelReconnect() {}
  void hidePanelReconnect() {}
  void ToggleBlockPanel([[maybe_unused]] bool isShown) {}

  void Wake() override { instance = this; }
};

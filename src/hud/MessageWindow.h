#pragma once

#include "engine/core/Component.h"

/// What covers the match: the notice of a lost connection, loading, blocked input, a shaken view.
class MessageWindow : public Component {
 public:
  static thread_local Ref<MessageWindow> instance;

  Ref<SceneObject> panelLoading;
  Ref<SceneObject> deformationPanel;  // over the picture during strong jolts

  void showPanelReconnect() {}
  void hidePanelReconnect() {}
  void ToggleBlockPanel([[maybe_unused]] bool isShown) {}

  /// Shows it at once, or hides it after so many seconds.
  void ToggleDeforamationPanel(bool isActive, float timeToKill);

  void Wake() override { instance = this; }

 private:
  Routine HideDeformation(float delay);

  RoutineHandle _hidingDeformation;
};

#pragma once

#include "engine/core/Component.h"

/// What covers the match: the notice of a lost connection, loading, blocked input, a shaken view.
// STAND-IN: only the deformation panel is shown
class MessageWindow : public Component {
 public:
  static thread_local Ref<MessageWindow> instance;

  Ref<SceneObject> panelLoading;
  Ref<SceneObject> deformationPanel;  // over the picture during strong jolts

  void showPanelReconnect() {}
  void hidePanelReconnect() {}
  void ToggleBlindingPanel([[maybe_unused]] bool isShown) {}
  /// How long it is fully white; it then takes `TimeToEndBlinding` to fade.
  void SetDurationBlinding([[maybe_unused]] float seconds) {}
  float TimeToEndBlinding() const { return 0; }
  void ToggleBlockPanel([[maybe_unused]] bool isShown) {}

  /// Shows it at once, or hides it after so many seconds.
  void ToggleDeforamationPanel(bool isActive, float timeToKill);

  void Wake() override { instance = this; }

 private:
  Routine HideDeformation(float delay);

  RoutineHandle _hidingDeformation;
};

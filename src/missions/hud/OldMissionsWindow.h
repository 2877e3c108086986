#pragma once

#include "hud/windows/BaseWindow.h"

// STAND-IN: no match has a panel for it
/// How missions were once left.
class OldMissionsWindow : public BaseWindow {
 public:
  static thread_local Ref<OldMissionsWindow> instance;

  Ref<SceneObject> panelEndMission;

  /// In place of all other panels.
  void showPanelEndMission();

  void Wake() override { instance = this; }
};

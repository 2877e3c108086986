#pragma once

#include "hud/windows/BaseWindow.h"

/// How missions were once left. Now the pause leads out of them, as out of any match.
class OldMissionsWindow : public BaseWindow {
 public:
  static thread_local Ref<OldMissionsWindow> instance;

  Ref<SceneObject> panelEndMission;

  /// In place of all other panels.
  void showPanelEndMission();

  void Wake() override { instance = this; }
};

#pragma once

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "hud/windows/BaseWindow.h"

class ControlsPositionsSaver;

/// The menu of a match. Its options and the editor of the controls are the lobby's, and are loaded when first wanted.
class PauseWindow : public BaseWindow {
 public:
  static thread_local Ref<PauseWindow> instance;

  Ref<SceneObject> pause;  // the first page
  Ref<SceneObject> pauseSettings;

  void ShowPauseMenu();
  void ShowSettings();
  void LoadControllSettings();
  /// Once they are loaded.
  void ShowControlSettings();

  void Wake() override { instance = this; }
  void OnPreShow(const Value&) override { ShowPauseMenu(); }

 private:
  Routine LoadEditor();

  Ref<ControlsPositionsSaver> _controlsPositionsSaver;
  RoutineHandle _controlSettings;
};

/// Shows the parts of the first page that fit playing alone, or with others.
class ChoosePauseWindow : public Component {
 public:
  Ref<SceneObject> offline, online, quest;

  void OnEnable() override;
};

#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "foundation/animations/UIAnimator.h"

class Sprite;

/// What covers the match whichever window is shown: loading, a lost connection, blocked input, a shaken or blinded
/// view.
class MessageWindow : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<MessageWindow> instance;

  Ref<SceneObject> panelReconnect, blockPanel;
  Ref<SceneObject> hitMarks, redness;
  Ref<SceneObject> deformationPanel;  // over the picture during strong jolts
  Ref<SceneObject> blindingPanel;     // its first child fades in and out by a UIAnimator
  Ref<Sprite> noConnection, mapUnavailable;
  Ref<SceneObject> windowChangeMap;

  /// The loading screen; none in a scene that was opened by itself.
  static Ref<SceneObject> panelLoading();
  /// With the next picture; for "exit" with the last one, for "zatichka" as was chosen before.
  void SetVisiblePanelLoading(bool isShown, const std::string& scene);
  void ToggleBlockPanel(bool isShown);
  void showPanelReconnect();
  void hidePanelReconnect();

  /// Shows it at once, or hides it after so many seconds.
  void ToggleDeforamationPanel(bool isActive, float timeToKill);
  void ToggleBlindingPanel(bool isShown);
  /// How long it is fully white; it then takes `GetTimeToKillBlinding` to fade.
  void SetDurationBlinding(float seconds);
  float GetTimeToKillBlinding() const;

  void ShowMessageNoConnection() { Flash(*noConnection); }
  void ShowMapUnAvailable() { Flash(*mapUnavailable); }

  void OnEnterMapTriggerEventHandler(const std::string& nameScene);
  void OnExitMapTriggerEventHandler();

  void Wake() override;
  void OnDestroy() override;

 private:
  /// The entry that takes the blinding panel to that alpha, or none.
  ZAV::UI::Animation::TweenSettings* BlindingFade(float alpha) const;
  static void Flash(Sprite& message);

  RoutineHandle _hidingDeformation;
};

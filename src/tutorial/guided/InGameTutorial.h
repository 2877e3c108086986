#pragma once

#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "foundation/runtime/EventCommander.h"

class InGameTutorBlockPanel;
class InGameTutorialStep;
class SceneObject;

/// One course that leads the player through the ordinary screens, with one step of it at a time. It is kept under its
/// key which step that is, so that it goes on there after a restart.
///
/// Several may run at once: the steps agree on who speaks, and share one panel.
class InGameTutorial : public EventCommander {
 public:
  static thread_local Ref<InGameTutorBlockPanel> panel;

  std::string TutorialRootFolderName = "InGameTutorial";
  std::string tutorialKey;
  std::string startTutorialStepKey = "Start";
  Ref<SceneObject> panelPrefab;  // the first course that starts in a scene gives the panel for all
  int depthPanel = 0;            // 0 for the usual one

  bool _fromStart = false;  // once, whatever is stored: from `step` on, or from the first one
  std::string step;
  bool blockTutor = false;  // it counts as finished

  Ref<InGameTutorialStep> cStep;
  bool tutorialStarted = false;

  /// Begins, or goes on. Nothing happens where there is no such course, or while another kind of training goes on.
  static void StartTutorial(std::string_view name, SceneObject& parent, std::string_view startTutorialStep,
                            bool forceStart);
  static bool HasEnded(std::string_view name);
  /// Above the panel's veil, or back to its place.
  static void UnblockUIElement(SceneObject& element, bool isFree);

  /// An empty name finishes the course.
  void LoadStep(const std::string& stepName);
  /// A term of "respect_tutor"; none hides the message.
  void SetText(const std::string& term);
  void BlockUI(bool isBlocked);
  void TutorialEvent(const std::string& name);
  std::string GetStepName() const;

  void Init() override;
  void Wake() override;

 private:
  void Resume();
  void DropStep();
  void OnPrintText(const Ref<Object>&, const ValueList& args);
  void OnStartNextStep(const Ref<Object>&, const ValueList& args);
  void OnShowElement(const Ref<Object>&, const ValueList& args);

  bool inited = false;
};

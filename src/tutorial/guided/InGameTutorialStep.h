#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"
#include "foundation/runtime/EventCommander.h"

class InGameTutorBlockPanel;
class InGameTutorial;
class SceneObject;

/// Whose use ends a step.
enum class IngameTutorialType { InGametutorialObject = 0, InGameTutorial = 1, EventCommander = 2, NONE = 3 };

struct NextSteps {
  std::string endEventArg;  // once something is used under this name,
  std::string nextStep;     // this step follows; with none the course is over
};

/// A step of a course: says something, marks what the player is to use, waits until he does, and names the next step.
/// While one of higher priority speaks, it is silent.
class InGameTutorialStep : public EventCommander {
 public:
  float waitAfterStart = 0;  // real seconds, before it looks for what can be used
  std::vector<std::string> startStepMessage, endStepMessage;
  Vector3 messageShift;          // from the usual place, where the message would cover what the player needs
  float waitAfterPrintText = 0;  // how long each of them stays at least
  bool reloadTutorOnStart = false;
  bool dontBlockIfNoMsg = false;
  bool skipOnLoaded = false;  // it ends as the player leaves the match
  bool skipOnTap = true;      // in the lower half of the screen: to the next message
  bool saveStep = true;
  bool blockScreen = true;  // and it ends by itself when there is nothing to use
  int stepPriority = 0;
  std::vector<NextSteps> nextSteps;
  IngameTutorialType objectsType = IngameTutorialType::InGametutorialObject;

  Ref<SceneObject> UIroot;  // of the interface that its panel stands in
  bool started = false, ended = false;

  virtual void StartTutorialStep();
  virtual void PauseStep(bool isPaused);
  /// Whether another step speaks.
  bool ChkOtherStepBlock();
  /// What it has marked and lifted is as before again.
  void ReleaseObjects();

  void Init() override;
  void Update() override;

 protected:
  virtual Routine StartStep();
  virtual Routine EndStep(std::string nextStepName);
  virtual void Ended(const std::string& nextStepName);

 private:
  int CollectObjects();
  Routine WaitForOthers();
  Routine PrintEnding(std::string term);
  void Print(const std::string& term);
  std::string FirstNextStep() const { return nextSteps.empty() ? "" : nextSteps.front().nextStep; }
  void OnUsed(const Ref<Object>&, const ValueList& args);
  void OnShowThis(const Ref<Object>& sender, const ValueList& args);
  void OnLevelWasUnloaded();

  std::vector<Ref<EventCommander>> commanders;
  Ref<InGameTutorBlockPanel> panel;
  std::vector<Ref<InGameTutorial>> arrTutorial;
  float wateTime = 0, cWateTime = 0;  // since the message came, and until it may go
  bool lastPaused = false;
  std::string lastMsg;
  RoutineHandle startStep, endStep;
};

class InGameTutorialStepSaveKey : public InGameTutorialStep {};

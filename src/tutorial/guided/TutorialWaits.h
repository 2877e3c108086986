#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "tutorial/guided/InGameTutorialObject.h"

// Objects of a course that are used without a tap of their own. Those that watch for something `staysEnabled`.

/// Hidden while a step asks for it.
class InGameTutorialDisabler : public InGameTutorialObject {
 public:
  bool OnStepStart(const std::string& name) override;
  void OnEnd() override;
  void OnEnable() override;
};

/// Used by being seen for some time.
class InGametutorialWatetime : public InGameTutorialObject {
 public:
  float wateTime = 1;  // real seconds

  bool OnStepStart(const std::string& name) override;
  void OnEnable() override;

 protected:
  virtual Routine WateToUse();
};

/// Used by coming into view, also if that was before the step.
class InGameTutorialOnEnable : public InGameTutorialObject {
 public:
  float waitTime = 0;
  Ref<SceneObject> disable;  // goes when the step begins

  bool OnStepStart(const std::string& name) override;
  void OnEnd() override;
  void OnEnable() override;
  void OnDisable() override { MarkAll(false); }

 private:
  Routine WaitToUse();
};

/// The same in two places: "_PVP" in a step's name counts in the city alone, "_BOX" everywhere else.
class IngameTutorialLoadMap : public InGameTutorialOnEnable {
 public:
  bool OnStepStart(const std::string& name) override;
};

/// Used by going out of view, whatever closes it.
class InGameTutorialOnDisable : public InGameTutorialObject {
 public:
  void OnDisable() override { Use(false); }
};

/// A reward that lies there to be tapped. One that is still hidden joins the step as it appears.
class InGameTutorialGetMoney : public InGameTutorialObject {
 public:
  bool OnStepStart(const std::string& name) override;
  void OnClick();
  void Update() override;

 private:
  bool inited = false;  // a step waits for it to appear
  std::string name;
};

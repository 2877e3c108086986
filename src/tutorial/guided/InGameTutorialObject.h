#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"
#include "foundation/runtime/EventCommander.h"

class SceneObject;

/// What a thing does in the steps that ask for it under this name.
struct InGametutorialStepSettings {
  std::string value;
  bool enableOnThisStep = false;  // its guides are shown
  bool unlockThis = false;        // and it is lifted above the veil
  bool used = false;
  bool started = false;
};

/// Something that a course points at. It is told of each step that waits for it, and reports when the player has used
/// it: at once, unless a derived class has a condition of its own.
///
/// It is disabled once it has woken; only what content enables again gets frames.
class InGameTutorialObject : public EventCommander {
 public:
  std::vector<InGametutorialStepSettings> values;
  Ref<SceneObject> prefabForEnable;  // a guide that is made for the first step that shows it
  Vector3 prefabLocalPosition;
  bool MovingParentToTutObject = false;         // the guides are lifted, too
  std::vector<Ref<SceneObject>> enableOnStart;  // guides, such as arrows
  std::vector<Ref<SceneObject>> onObject;       // switched on once it is used
  bool staysEnabled = false;                    // for those that watch something in each frame

  virtual void Use(bool showsGuides);
  /// Whether a step that waits for that name can count on it.
  virtual bool OnStepStart(const std::string& name);
  virtual void OnStepPause([[maybe_unused]] bool isPaused) {}
  virtual void OnEnd();

  void Init() override;
  void OnDestroy() override { RemoveAllEventsListeners(); }

 protected:
  bool IsStarted() const;
  int StartedCount() const;
  void MarkAll(bool isUsed);
  void ShowGuides(bool isShown);

 private:
  void MakeGuide();

  bool prefabIsInstantinate = false;
};

/// A button. One that `waitDisable` counts only once a game really begins, which others find out.
class InGameTutorialBtn : public InGameTutorialObject {
 public:
  bool waitDisable = false;

  bool OnStepStart(const std::string& name) override;
  void OnClick();
};

class InGameTutorialBtnAdventure : public InGameTutorialBtn {
 public:
  bool isStart = false;

  void Use(bool) override { InGameTutorialBtn::Use(true); }
  bool OnStepStart(const std::string& name) override;
  void OnEnd() override;
};

/// Keeps the button that was pressed until the game begins, or does not.
class InGameTutorialStepOnDisable : public Component {
 public:
  static thread_local Ref<InGameTutorialStepOnDisable> instance;

  Ref<InGameTutorialBtn> pressButton;

  /// The game has begun.
  static void UsePressed();

  void Wake() override;
};

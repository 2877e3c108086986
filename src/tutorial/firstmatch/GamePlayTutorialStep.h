#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "tutorial/firstmatch/MultiTag.h"

/// One thing that the tutorial asks for. While it runs it hides what would distract, points at controls, and has
/// somebody explain it. Its object is switched on only meanwhile.
class GamePlayTutorialStep : public Component {
 public:
  std::string stepName;  // for the analytics
  bool showMessagesOnStart = true;
  std::string dialogPersonId;
  std::string gialogMessage;  // a term; "{0}" is the player's name
  float gialogMessageTime = 0;
  std::string taskMessage;  // a term; it follows the dialog
  float taskMessageTime = 0;
  bool hideDialogOnComplete = true;
  bool disableOnUpdate = true;  // what others switch on is hidden again
  std::vector<std::string> ojectsTagsToDisable;
  std::vector<ObjectAndTag> uiAnimations;  // a copy sits on each control of that tag until it is pressed

  bool isActive() const { return _isActive; }
  virtual void OnStart();
  /// Nothing unless it runs, and the tutorial does.
  void OnComplete();

  void Update() override;

 protected:
  /// Asked in each frame.
  virtual bool IsDone() { return false; }
  /// Takes back what its kind has done, once the next step has started.
  virtual void CleanUp() {}

  /// False without a text.
  bool ShowDialog(std::function<void()> onComplete);
  /// Marks it on the screen.
  static void PointAt(SceneObject& target, const std::string& icon);

 private:
  void ShowMessages();
  void ShowTask() const;
  void ToggleObjects(bool enabled) const;
  void SetUiAnimations();
  void OnUiPress(const std::vector<std::string>& tags, SceneObject& control, bool pressed);
  void RemoveAnimation(const std::string& tag, const SceneObject& parent);
  void RemoveAllAnimations();

  std::vector<Ref<SceneObject>> ojectsToDisable;
  std::vector<ObjectAndTag> currentUiAnimations;
  bool _isActive = false;
};

/// Ends a second after its dialog.
class GamePlayTutorialStepMessage : public GamePlayTutorialStep {
 public:
  void OnStart() override;
};

class GamePlayTutorialStepGoToPoint : public GamePlayTutorialStep {
 public:
  Ref<SceneObject> point;
  float maxDistance = 0;
  std::string pointerIcon = "Icon_Sprint";

  void OnStart() override;

 protected:
  bool IsDone() override;
  void CleanUp() override;
};

class GamePlayTutorialStepSelectWeapon : public GamePlayTutorialStep {
 public:
  std::string weaponId;

 protected:
  bool IsDone() override;
};

/// The player stands still until he has closed a window.
class GamePlayTutorialStepUIPanel : public GamePlayTutorialStep {
 public:
  Ref<SceneObject> uiPanelPrefab;

  void OnStart() override;

 protected:
  bool IsDone() override;
  void CleanUp() override;

 private:
  Ref<SceneObject> uiPanel;
};

#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "tutorial/course/TutorialButton.h"

/// A step of the course: the base of all. Its object is on while it runs.
class TutorialBase : public Component {
 public:
  std::vector<TutorialButtonId> arrActiveButton;  // shown from its start on
  bool needActiveButtonOnStart = true;            // else it shows them itself

  bool isStarted = false;

  virtual void OnStart();
  virtual void OnStop();
  /// Every frame.
  virtual void OnUpdate() {}
  /// It is done, and the next one follows.
  virtual void OnComplete();

  /// A line of the narrator or of the guide. 0 seconds: until it is hidden.
  void ShowText(const std::string& showText, float timeShow, bool isTony);
  void HideText();

 protected:
  static constexpr float forGood = 100000;  // seconds

  /// The text of a term of "Tutorial/".
  static std::string TextOf(const std::string& term);
  void Narrate(const std::string& term);
  void LetGuideSay(const std::string& term);
};

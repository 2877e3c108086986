#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Label;
class Widget;

/// An icon out of which comes a line about the mission, for some seconds. A tap shows it again.
class MissionNote : public Component {
 public:
  Ref<Label> note;
  Ref<Widget> widget;  // all of it

  void Show();
  void Hide();
  void ShowNoteText(const std::string& text);
  /// What there is to do now, or else the mission's title.
  void ShowNoteText();
  void HideNoteText();
  void OnClick();

  void Wake() override;

 private:
  Vector3 startNodePosition;
  bool showingText = false;
};

#pragma once

#include <string>

#include "engine/core/Component.h"

/// A line about the mission that a tap on its icon shows again.
// STAND-IN: it shows nothing
class MissionNote : public Component {
 public:
  void ShowNoteText(const std::string& text);
};

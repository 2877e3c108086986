#pragma once

#include "engine/core/Component.h"

/// What shows the colours of two bases that lie opposite each other. It turns, so that each player sees his own side in
/// the colour that his team has on his screen.
class SideColours : public Component {
 public:
  void Update() override;
};

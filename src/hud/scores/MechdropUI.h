#pragma once

#include "engine/core/Component.h"

class GameTimerUI;
class Label;

/// How a match stands in which each plays for himself: the time, and the local player's place and kills.
// STAND-IN: what the mech mode adds is lacking: the button that calls a titan, and its hints
class MechdropUI : public Component {
 public:
  Ref<GameTimerUI> gameTimerUI;
  Ref<Label> myPlace, kills;

  void SetMyPlace(int place);
  void SetMyKill(int count);
};

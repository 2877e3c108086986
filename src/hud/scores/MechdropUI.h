#pragma once

#include "engine/core/Component.h"

class GameTimerUI;
class Label;

/// How a match stands in which each plays for himself: the time, and the local player's place and kills.
class MechdropUI : public Component {
 public:
  Ref<GameTimerUI> gameTimerUI;
  Ref<Label> myPlace, kills;

  void SetMyPlace(int place);
  void SetKills(int count);
};

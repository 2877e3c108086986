#pragma once

#include "engine/core/Component.h"

class Label;

/// "3" and "/8".
// STAND-IN: no GameWindow holds it yet
class CountPlayers : public Component {
 public:
  Ref<Label> _labelCountPlayer, _labelMaxPlayer;

  virtual void UpdateCountPlayers(int countPlayer, int maxPlayer);
};

/// How many more have to come before the match begins.
// STAND-IN: the GameInfoWindow does not hold it yet
class LabelCountPlayerToStart : public Component {
 public:
  Ref<Label> _countPlayer;

  void SetCountPlayerToStart(int count);
};

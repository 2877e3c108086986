#pragma once

#include "engine/core/Component.h"

class Label;

/// "3" and "/8".
class CountPlayers : public Component {
 public:
  Ref<Label> _labelCountPlayer, _labelMaxPlayer;

  virtual void UpdateCountPlayers(int countPlayer, int maxPlayer);
};

/// How many more have to come before the match begins.
class LabelCountPlayerToStart : public Component {
 public:
  Ref<Label> _countPlayer;

  void SetCountPlayerToStart(int count);
};

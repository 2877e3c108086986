#pragma once

#include "lobby/widgets/SelectableButton.h"

class Label;

/// Chooses a party by its number, or leaves it.
// STAND-IN: it chooses nothing
class PartyButton : public SelectableButton {
 public:
  Ref<Label> lable;

  int number = 0;

  void Init(int partyNumber);
};

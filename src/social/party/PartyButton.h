#pragma once

#include "lobby/widgets/SelectableButton.h"

class Label;

/// Chooses a party of the match by its number, or leaves it.
class PartyButton : public SelectableButton {
 public:
  Ref<Label> lable;

  int number = 0;

  void Init(int partyNumber);

  void OnClick() override;
  void Select(bool select, bool byUser) override;
};

/// Buttons for the first ten numbers.
class ChoosePartyInterface : public SelectableButtonController {
 public:
  Ref<PartyButton> buttonExample;

  void Wake() override;
};

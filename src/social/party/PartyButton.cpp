/*
 * Ten numbered buttons, copied from one example on Wake, let the player choose a party in
 * PartyManager. A button passes its number on when it turns from unselected to selected, and a
 * click on the selected one chooses -1 and clears the selection.
 */
#include "social/party/PartyButton.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/Showing.h"
#include "social/party/PartyManager.h"

DESCRIBE(PartyButton, SelectableButton) { FIELD(lable).Required(); }
DESCRIBE(ChoosePartyInterface, SelectableButtonController) { FIELD(buttonExample).Required(); }

void PartyButton::Init(int partyNumber) {
  number = partyNumber;
  lable->text = ToText(number);
}

void PartyButton::OnClick() {
  if (!selected) return SelectableButton::OnClick();
  if (PartyManager::instance) PartyManager::instance->ChooseParty(-1);
  selectableButtonController->SelectButton(nullptr, true);
}

void PartyButton::Select(bool select, bool byUser) {
  // Needs the state from before the base call: selecting a selected button again publishes
  // nothing.
  if (select && !selected && PartyManager::instance) PartyManager::instance->ChooseParty(number);
  SelectableButton::Select(select, byUser);
}

void ChoosePartyInterface::Wake() {
  constexpr int count = 10;
  for (int number = 1; number <= count; ++number) {
    PartyButton& button = CopyBelow(*buttonExample, object);
    button.object.name = ToText(number);
    button.selectableButtonController = this;
    button.Init(number);
    button.Select(false, false);
    AddNewButton(button);
  }
  object.Find<Grid>()->SetEnabled(true);
}

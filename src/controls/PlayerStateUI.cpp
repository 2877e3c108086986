/*
 * Describes the stance widget that the crouch, lie-down and stand-up buttons call. Both room
 * checks answer yes without looking at the surroundings.
 */
#include "controls/PlayerStateUI.h"

#include "engine/core/Describe.h"

DESCRIBE(PlayerStateUI, Component) {
  field("_activeButton", &PlayerStateUI::_activeButton).Required();
  field("_inactiveButton", &PlayerStateUI::_inactiveButton).Required();
  // Unlike the two buttons above, this one may be left empty, so test it before use.
  field("_buttonStateResponsible", &PlayerStateUI::_buttonStateResponsible);
}

void PlayerStateUI::Wake() {}
void PlayerStateUI::OnEnable() {}
void PlayerStateUI::OnDestroy() {}
void PlayerStateUI::Stand() {}
void PlayerStateUI::Crouch() {}
void PlayerStateUI::LieDown() {}
void PlayerStateUI::UpdateUI(PlayerState) {}
void PlayerStateUI::OnPlayerCreated() {}
bool PlayerStateUI::CanLiewDownHere() const { return true; }
bool PlayerStateUI::CanStandUpHere() const { return true; }

/*
 * Passes the click of each stance button on to its PlayerStateUI, where the stance is changed or
 * refused; the base class decides what counts as a click.
 */
#include "controls/buttons/StanceButtons.h"

#include "controls/buttons/PlayerStateUI.h"
#include "engine/core/content/Describe.h"

DESCRIBE(StanceButton, TouchButtonDelayed) { FIELD(_playerStateUI).Required(); }
DESCRIBE(ButtonCrouch, StanceButton) {}
DESCRIBE(ButtonLieDown, StanceButton) {}
DESCRIBE(ButtonStandUp, StanceButton) {}

void ButtonCrouch::SetClicked() { _playerStateUI->Crouch(); }
void ButtonLieDown::SetClicked() { _playerStateUI->LieDown(); }
void ButtonStandUp::SetClicked() { _playerStateUI->Stand(); }

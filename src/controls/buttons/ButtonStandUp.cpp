/*
 * Makes the player stand up on a click, by way of its required PlayerStateUI.
 */
#include "controls/buttons/ButtonStandUp.h"

#include "controls/buttons/PlayerStateUI.h"
#include "engine/core/content/Describe.h"

DESCRIBE(ButtonStandUp, TouchButtonDelayed) { FIELD(_playerStateUI).Required(); }

void ButtonStandUp::SetClicked() { _playerStateUI->Stand(); }

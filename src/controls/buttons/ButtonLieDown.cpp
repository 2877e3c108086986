/*
 * Hands each click to the PlayerStateUI as a request to lie down.
 */
#include "controls/buttons/ButtonLieDown.h"

#include "controls/buttons/PlayerStateUI.h"
#include "engine/core/content/Describe.h"

DESCRIBE(ButtonLieDown, TouchButtonDelayed) { FIELD(_playerStateUI).Required(); }

void ButtonLieDown::SetClicked() { _playerStateUI->LieDown(); }

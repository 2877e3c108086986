/*
 * Hands each click to the required PlayerStateUI as a request to lie down.
 */
#include "controls/ButtonLieDown.h"

#include "controls/PlayerStateUI.h"
#include "engine/core/Describe.h"

DESCRIBE(ButtonLieDown, TouchButtonDelayed) { field("_playerStateUI", &ButtonLieDown::_playerStateUI).Required(); }

void ButtonLieDown::SetClicked() { _playerStateUI->LieDown(); }

/*
 * Hands each click to the required PlayerStateUI as a request to stand up.
 */
#include "controls/ButtonStandUp.h"

#include "controls/PlayerStateUI.h"
#include "engine/core/Describe.h"

DESCRIBE(ButtonStandUp, TouchButtonDelayed) { field("_playerStateUI", &ButtonStandUp::_playerStateUI).Required(); }

void ButtonStandUp::SetClicked() { _playerStateUI->Stand(); }

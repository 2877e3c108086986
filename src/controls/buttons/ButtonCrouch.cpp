/*
 * Hands each click to the PlayerStateUI as a request to crouch.
 */
#include "controls/buttons/ButtonCrouch.h"

#include "controls/buttons/PlayerStateUI.h"
#include "engine/core/content/Describe.h"

DESCRIBE(ButtonCrouch, TouchButtonDelayed) { FIELD(_playerStateUI).Required(); }

void ButtonCrouch::SetClicked() { _playerStateUI->Crouch(); }

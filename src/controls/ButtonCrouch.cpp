/*
 * Hands each click to the required PlayerStateUI as a request to crouch.
 */
#include "controls/ButtonCrouch.h"

#include "controls/PlayerStateUI.h"
#include "engine/core/Describe.h"

DESCRIBE(ButtonCrouch, TouchButtonDelayed) { field("_playerStateUI", &ButtonCrouch::_playerStateUI).Required(); }

void ButtonCrouch::SetClicked() { _playerStateUI->Crouch(); }

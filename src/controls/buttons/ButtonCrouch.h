/*
 * Declares a button whose click goes to its PlayerStateUI.
 */
#pragma once

#include "controls/buttons/TouchButtonDelayed.h"

class PlayerStateUI;

class ButtonCrouch : public TouchButtonDelayed {
 public:
  Ref<PlayerStateUI> _playerStateUI;

 protected:
  void SetClicked() override;
};

/*
 * Declares a delayed touch button whose click goes to a PlayerStateUI.
 */
#pragma once

#include "controls/buttons/TouchButtonDelayed.h"

class PlayerStateUI;

class ButtonStandUp : public TouchButtonDelayed {
 public:
  Ref<PlayerStateUI> _playerStateUI;

 protected:
  void SetClicked() override;
};

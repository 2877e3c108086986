/*
 * Declares the three stance buttons, which share the link to a PlayerStateUI and differ only in
 * what their click asks of it.
 */
#pragma once

#include "controls/buttons/TouchButtonDelayed.h"

class PlayerStateUI;

class StanceButton : public TouchButtonDelayed {
 public:
  Ref<PlayerStateUI> _playerStateUI;
};

class ButtonCrouch : public StanceButton {
 protected:
  void SetClicked() override;
};

class ButtonLieDown : public StanceButton {
 protected:
  void SetClicked() override;
};

class ButtonStandUp : public StanceButton {
 protected:
  void SetClicked() override;
};

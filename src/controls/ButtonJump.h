#pragma once

#include "combatants/PlayerState.h"
#include "controls/TouchButtonDelayed.h"

/// Jumps. Only who stands can, and only he sees the button.
class ButtonJump : public TouchButtonDelayed {
 public:
  void Wake() override;

 protected:
  void SetPressed(bool isDown) override;

 private:
  void OnPlayerCreated();
  void UpdateUI(PlayerState stance);
};

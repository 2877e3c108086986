#pragma once

#include "combatants/movement/PlayerState.h"
#include "controls/buttons/TouchButtonDelayed.h"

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

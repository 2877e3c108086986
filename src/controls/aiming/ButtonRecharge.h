#pragma once

#include "controls/buttons/TouchButtonDelayed.h"

/// Reloads the weapon in hand, unless its magazine is full.
// STAND-IN: no scene holds it yet
class ButtonRecharge : public TouchButtonDelayed {
 protected:
  void SetClicked() override;
};

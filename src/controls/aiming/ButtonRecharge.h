#pragma once

#include "controls/buttons/TouchButtonDelayed.h"

/// Reloads the weapon in hand, unless its magazine is full.
class ButtonRecharge : public TouchButtonDelayed {
 protected:
  void SetClicked() override;
};

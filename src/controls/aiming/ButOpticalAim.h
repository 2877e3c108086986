#pragma once

#include "controls/buttons/TouchButtonDelayed.h"

/// Opens and closes the weapon's sight; without one, the closer view over the shoulder. What was opened by pressing
/// hard is closed by letting go, not here.
class ButOpticalAim : public TouchButtonDelayed {
 public:
  /// After the options may have changed.
  void RefreshButton();

 protected:
  void SetClicked() override;
};

/// From automatic fire to single shots, and back.
class ButtonChangeShootingType : public TouchButtonDelayed {
 protected:
  void SetClicked() override;
};

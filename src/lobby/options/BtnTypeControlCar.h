#pragma once

#include "engine/text/Enums.h"

/// How a car is steered.
NAMED_ENUM(TypeControlCar, button = 0, Auto = 1, wheel = 2, accelerometer = 3);

// STAND-IN: only the conversion; there is no button
class BtnTypeControlCar {
 public:
  /// From the stored number; all but 2 and 3 mean the buttons.
  static TypeControlCar ConvertIntToTypeControl(int value);
};

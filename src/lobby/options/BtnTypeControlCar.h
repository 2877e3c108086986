#pragma once

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

class ToggleButton;

/// How a car is steered.
NAMED_ENUM(TypeControlCar, button = 0, Auto = 1, wheel = 2, accelerometer = 3);

/// The choice of that; tilting the device is not among what it shows. Tanks and titans leave none.
class BtnTypeControlCar : public Component {
 public:
  Ref<ToggleButton> btnControlButton, btnControlWheel;
  Ref<SceneObject> controlsSettingsBlocker;  // covers them then

  /// From the stored number; all but 2 and 3 mean the buttons.
  static TypeControlCar ConvertIntToTypeControl(int value);
  static int ConvertTypeControlToInt(TypeControlCar type);

  void SetTypeControl(TypeControlCar val);
  void SetControlButton() { SetTypeControl(TypeControlCar::button); }
  void SetControlAuto() { SetControlButton(); }
  void SetControlWheel() { SetTypeControl(TypeControlCar::wheel); }
  void SetControlAcceleromemter() { SetTypeControl(TypeControlCar::accelerometer); }

  void Wake() override;
  void OnEnable() override;

 private:
  static bool IsLocked();
  void UpdateTypeControl();
};

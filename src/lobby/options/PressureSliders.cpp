/*
 * Joins a slider and a box to one pressure option, which a subclass picks in GetOption. Moving the
 * slider switches the option on and stores the threshold; the box flips the option and sends the
 * slider to the threshold or to 0. GetOption needs OptionsUIController's instance, so that one has
 * to wake earlier.
 */
#include "lobby/options/PressureSliders.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/storage/CustomiseSettings.h"
#include "lobby/options/OptionsUIController.h"
#include "lobby/widgets/SimpleButtons.h"

DESCRIBE(PressureSlider, Component) {
  FIELD(slider).Required();
  FIELD(objectToTurnOff).Required();
  OPERATION(SetSensivity3dTocuh);
  OPERATION(Toggle3DtouchShoot);
}

DESCRIBE(SensitivityChangerAim3DTouch, PressureSlider) {}
DESCRIBE(SensitivityChangerJump3DTouch, PressureSlider) {}

void PressureSlider::Wake() {
  GetOption().box.SetIsActive(GetOption().isOn);
  ShowThreshold();
  if (!Input::ReportsPressure()) objectToTurnOff->SetActive(false);
}

void PressureSlider::ShowThreshold() { slider->SetValue(GetOption().isOn ? float{GetOption().threshold} : 0); }

void PressureSlider::SetSensivity3dTocuh() {
  // ShowThreshold moves the slider to 0 when the option is off. Without this return, the clamp
  // below would lift it to 0.01 and switch the option on again.
  if (slider->Value() == 0) return;
  // A full slider stores 0.99, and 0.004 becomes 0.01.
  slider->SetValue(std::clamp(slider->Value(), 0.01f, 0.99f));
  const Option option = GetOption();
  option.isOn = true;
  option.box.SetIsActive(true);
  option.threshold = slider->Value();
}

void PressureSlider::Toggle3DtouchShoot() {
  const Option option = GetOption();
  option.isOn = !option.isOn;
  ShowThreshold();
}

PressureSlider::Option SensitivityChangerAim3DTouch::GetOption() const {
  return {CustomiseSettings::Aim3DTouch, CustomiseSettings::AimSensivity3DTouch,
          *OptionsUIController::instance->aim3DCB};
}

PressureSlider::Option SensitivityChangerJump3DTouch::GetOption() const {
  return {CustomiseSettings::Jump3DTouch, CustomiseSettings::JumpSensivity3DTouch,
          *OptionsUIController::instance->jump3DCB};
}

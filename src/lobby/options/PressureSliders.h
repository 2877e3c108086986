#pragma once

#include "engine/core/Component.h"
#include "foundation/storage/ZAVStorage.h"

class CheckboxButton;
class Slider;

/// The slider for how hard a press has to be. It stands at 0 while its option is off.
class PressureSlider : public Component {
 public:
  Ref<Slider> slider;
  Ref<SceneObject> objectToTurnOff;  // on devices that feel no pressure

  void SetSensivity3dTocuh();
  void Toggle3DtouchShoot();

  void Wake() override;

 protected:
  struct Option {
    StoredValue<bool> isOn;
    StoredValue<float> threshold;
    CheckboxButton& box;
  };
  virtual Option GetOption() const = 0;

 private:
  void ShowThreshold();
};

class SensitivityChangerAim3DTouch : public PressureSlider {
  Option GetOption() const override;
};

class SensitivityChangerJump3DTouch : public PressureSlider {
  Option GetOption() const override;
};

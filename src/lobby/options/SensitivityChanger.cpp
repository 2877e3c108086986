#include "lobby/options/SensitivityChanger.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE(SensitivityChanger, Component) { OPERATION(OnValueChange); }
DESCRIBE(AimSensivityChanger, Component) { OPERATION(OnValueChange); }

thread_local Event<> SensitivityChanger::OnSensitivityChanged;
thread_local Event<> AimSensivityChanger::OnAimSensitivityChanged;

namespace {

struct SensitivityScale {
  StoredValue<float> stored;
  float factor;

  void Show(Slider& slider) const {
    const float value = stored / factor - 0.1f;
    slider.SetValue(stored == 0.0f ? 0.5f : value);
  }
  void Store(const Slider& slider) const { stored = (slider.Value() + 0.1f) * factor; }
};

constexpr SensitivityScale looking{{"keySensivity"}, 24}, aiming{{"keyAimSensitivity"}, 20};

}  // namespace

void SensitivityChanger::Wake() { looking.Show(*object.Find<Slider>()); }

void SensitivityChanger::OnValueChange() {
  looking.Store(*object.Find<Slider>());
  OnSensitivityChanged();
}

void AimSensivityChanger::Wake() { aiming.Show(*object.Find<Slider>()); }

void AimSensivityChanger::OnValueChange() {
  aiming.Store(*object.Find<Slider>());
  OnAimSensitivityChanged();
}

/*
 * Translates between slider positions and stored sensitivities, with one scale for looking and one
 * for aiming. Wake places the slider; a change stores the new value first and then raises the
 * event, so listeners can read it.
 */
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

  // A stored 12 with factor 24 stands at 12 / 24 - 0.1 = 0.4, and Store turns 0.4 back into 12.
  // The 0.1 keeps a slider at 0 from storing 0, which here means no choice yet and shows the
  // middle.
  float Position() const { return stored == 0.0f ? 0.5f : stored / factor - 0.1f; }
  void Store(const Slider& slider) const { stored = (slider.Value() + 0.1f) * factor; }
};

constexpr SensitivityScale looking{{"keySensivity"}, 24}, aiming{{"keyAimSensitivity"}, 20};

}  // namespace

float SensitivityChanger::Position() { return looking.Position(); }

void SensitivityChanger::Wake() { object.Find<Slider>()->SetValue(Position()); }

void SensitivityChanger::OnValueChange() {
  looking.Store(*object.Find<Slider>());
  OnSensitivityChanged();
}

float AimSensivityChanger::Position() { return aiming.Position(); }

void AimSensivityChanger::Wake() { object.Find<Slider>()->SetValue(Position()); }

void AimSensivityChanger::OnValueChange() {
  aiming.Store(*object.Find<Slider>());
  OnAimSensitivityChanged();
}

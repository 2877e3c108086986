/*
 * Keeps the choice of car steering and shows it on two toggles. The stored number is the source:
 * Wake copies it into the settings, SetTypeControl writes both, and UpdateTypeControl reads it
 * back for display. In a locked vehicle the wheel is shown and choices are ignored, while the
 * stored number stays as it was.
 */
#include "lobby/options/BtnTypeControlCar.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/HUDControlAvto.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(BtnTypeControlCar, Component) {
  FIELD(btnControlButton).Required();
  FIELD(btnControlWheel).Required();
  FIELD(controlsSettingsBlocker);
  OPERATION(SetControlButton);
  OPERATION(SetControlAuto);
  OPERATION(SetControlWheel);
  OPERATION(SetControlAcceleromemter);
}

TypeControlCar BtnTypeControlCar::ConvertIntToTypeControl(int value) {
  return value == 2 ? TypeControlCar::wheel : value == 3 ? TypeControlCar::accelerometer : TypeControlCar::button;
}

int BtnTypeControlCar::ConvertTypeControlToInt(TypeControlCar type) {
  // Auto is written as 0 and so comes back as button, while wheel is written as 2 and comes back
  // as wheel.
  return type == TypeControlCar::Auto ? 0 : static_cast<int>(type);
}

bool BtnTypeControlCar::IsLocked() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // On foot, or without a player as in the lobby, there is no vehicle and the choice is free.
  const Ref<EntityBehavior> vehicle = player ? player->CurrentCar() : nullptr;
  return vehicle && (vehicle->Type == CarType::Tank || vehicle->Type == CarType::Titan);
}

void BtnTypeControlCar::Wake() {
  const int stored = Load::LoadInt(settings::keyTypeControlCar);
  settings::typeControlerCar = ConvertIntToTypeControl(stored);
  // Reports a choice once, when it differs from the one last reported. Outside a normal session
  // the old number is kept, so the change is still reported later.
  if (stored == Load::LoadInt("OldCarControll") || !Load::LoadBool("NormalSession")) return;
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_CAR_CONTROL_TYPE,
                             {{"Selected_Car_Mode", ToText(settings::typeControlerCar)}});
  Save::SaveInt("OldCarControll", stored);
}

void BtnTypeControlCar::OnEnable() {
  // Asked at each opening, as the player may have changed vehicles since.
  if (controlsSettingsBlocker) controlsSettingsBlocker->SetActive(IsLocked());
  UpdateTypeControl();
}

void BtnTypeControlCar::UpdateTypeControl() {
  const TypeControlCar shown =
      IsLocked() ? TypeControlCar::wheel : ConvertIntToTypeControl(Load::LoadInt(settings::keyTypeControlCar));
  // With the accelerometer chosen, neither toggle is lit.
  btnControlButton->SetIsActive(shown == TypeControlCar::button);
  btnControlWheel->SetIsActive(shown == TypeControlCar::wheel);
}

void BtnTypeControlCar::SetTypeControl(TypeControlCar val) {
  if (IsLocked()) return;
  settings::typeControlerCar = val;
  Save::SaveInt(settings::keyTypeControlCar, ConvertTypeControlToInt(val));
  // Must follow the saving, because it reads the stored number and not the argument.
  UpdateTypeControl();
  for (const Ref<HUDControlAvto>& hud : object.Root().FindAllBelow<HUDControlAvto>(Among::All)) hud->UpdateInterface();
}

/*
 * Passes held buttons on to the vehicle and picks the loader that lays out its controls. The
 * steering buttons write one shared value of BasicInput, while the flight buttons set flags on a
 * HeliController that is looked up at each event, so without a helicopter they do nothing.
 * SwitchButtonPositionLoader chooses when it is enabled, and a tank comes before the steering
 * scheme in the settings.
 */
#include "controls/buttons/VehicleButtons.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/buttons/ButtonPositionLoader.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/helicopters/HeliController.h"
#include "vehicles/helicopters/HelicopterBehavior.h"

DESCRIBE(ButContolRotateCar, Component) {
  FIELD(butRotateLeft);
  OPERATION(OnPress);
}

DESCRIBE(butFly, Component) {
  OPERATION(OnPress);
  OPERATION(OnDragOver);
  OPERATION(OnDragOut);
  OPERATION(OnDrop);
}
DESCRIBE(butFlyDown, butFly) {}

DESCRIBE(SwitchButtonPositionLoader, Component) {
  FIELD(_joystickCar);
  FIELD(_buttonCar);
  FIELD(_gyroscopeCar);
  FIELD(_joystickTank);
}

void ButContolRotateCar::OnPress(bool isPressed) { BasicInput::LeftRight = !isPressed ? 0 : butRotateLeft ? -1 : 1; }

Ref<HeliController> butFly::controller() {
  const Ref<GameController> match = GameController::instance;
  // The cast gives null for a vehicle of another kind, as it does where there is none.
  const auto* helicopter = match ? dynamic_cast<HelicopterBehavior*>(match->carScript.Get()) : nullptr;
  return helicopter ? helicopter->heliContollerScript : nullptr;
}

void butFly::OnPress(bool isDown) {
  if (const Ref<HeliController> flight = controller()) flight->IsFlying = isDown;
}

// Slides and hiding are inherited from butFly and arrive here through the virtual call, so they
// end the sinking and not the climb.
void butFlyDown::OnPress(bool isDown) {
  if (const Ref<HeliController> flight = controller()) flight->IsFlyingDown = isDown;
}

void SwitchButtonPositionLoader::OnEnable() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player && player->CurrentCar() && player->CurrentCar()->Type == CarType::Tank) return EnableOnly(_joystickTank);
  const TypeControlCar scheme = settings::typeControlerCar;
  if (scheme == TypeControlCar::button) EnableOnly(_buttonCar);
  if (scheme == TypeControlCar::wheel) EnableOnly(_joystickCar);
  if (scheme == TypeControlCar::accelerometer) EnableOnly(_gyroscopeCar);
}

void SwitchButtonPositionLoader::EnableOnly(const Ref<ButtonPositionLoader>& chosen) const {
  // If the chosen loader is none, it equals no existing one, and all that exist are switched off.
  for (const Ref<ButtonPositionLoader>& loader : {_joystickCar, _buttonCar, _gyroscopeCar, _joystickTank})
    if (loader) loader->SetEnabled(loader == chosen);
}

/*
 * Shows three speeds of the player's own tank in text fields and writes edited ones straight into
 * its components. MyTank looks the tank up anew on each call, so nothing is kept from a tank that
 * was left meanwhile.
 */
#include "devtools/windows/TanksDev.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/widgets/controls/InputField.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/tanks/TankTower.h"

DESCRIBE(TanksDev, Component) {
  FIELD(towerRotationSpeed).Required();
  FIELD(tankRotationSpeed).Required();
  FIELD(maxTankSpeed).Required();
  OPERATION(ShowTanksDev);
  OPERATION(HideTanksDev);
  OPERATION(SetTankSettings);
}

namespace {

struct Tank {
  Ref<TankTower> tower;
  Ref<CarController> hull;

  // Counts as a tank only with both parts, so callers may use either one after this single test.
  explicit operator bool() const { return tower && hull; }
};

/// None for who is on foot or drives something else.
Tank MyTank() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const Ref<EntityBehavior> ride = me ? me->CurrentCar() : nullptr;
  if (!ride) return {};
  return {ride->object.FindBelow<TankTower>(), ride->object.Find<CarController>()};
}

// Text that is no number leaves the figure as it was.
void Take(const InputField& field, float& figure) { figure = ReadFloat(field.Value()).value_or(figure); }

}  // namespace

void TanksDev::ShowTanksDev() {
  object.SetActive(true);
  GetTankSettings();
}

void TanksDev::HideTanksDev() { object.SetActive(false); }

void TanksDev::GetTankSettings() {
  const Tank tank = MyTank();
  // Without a tank the fields are emptied.
  towerRotationSpeed->SetValue(tank ? ToText(tank.tower->towerRotationSpeed) : "");
  tankRotationSpeed->SetValue(tank ? ToText(tank.hull->tankRotationSpeed) : "");
  maxTankSpeed->SetValue(tank ? ToText(tank.hull->maxSpeed) : "");
}

void TanksDev::SetTankSettings() {
  if (const Tank tank = MyTank()) {
    Take(*towerRotationSpeed, tank.tower->towerRotationSpeed);
    Take(*tankRotationSpeed, tank.hull->tankRotationSpeed);
    Take(*maxTankSpeed, tank.hull->maxSpeed);
  }
  // Shows what really holds now: a field whose text could not be read goes back to the tank's
  // figure.
  GetTankSettings();
}

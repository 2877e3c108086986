/*
 * Shows one of five steering layouts: all are switched off first, then the one picked from the
 * player's car, seat and setting is switched on. This happens when the object is enabled, so a
 * later change of car, seat or setting shows only after another UpdateInterface.
 */
#include "controls/sticks/HUDControlAvto.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(HUDControlAvto, Component) {
  FIELD(hudButton).Required();
  FIELD(hudAuto).Required();
  FIELD(hudJoystic).Required();
  FIELD(hudGyroscope).Required();
  FIELD(hudPassenger).Required();
}

void HUDControlAvto::UpdateInterface() {
  for (const Ref<SceneObject>& variant : {hudButton, hudAuto, hudJoystic, hudGyroscope, hudPassenger})
    variant->SetActive(false);
  if (const Ref<SceneObject> chosen = Chosen()) chosen->SetActive(true);
}

Ref<SceneObject> HUDControlAvto::Chosen() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !me->CurrentCar()) return hudPassenger;
  // This comes before the driver check, so in a tank or titan a passenger gets the stick too,
  // whatever the setting.
  if (const CarType kind = me->CurrentCar()->Type; kind == CarType::Tank || kind == CarType::Titan) return hudJoystic;
  if (!me->IsDriver()) return hudPassenger;
  switch (settings::typeControlerCar) {
    case TypeControlCar::button:
      return hudButton;
    case TypeControlCar::Auto:
      return hudAuto;
    case TypeControlCar::wheel:
      return hudJoystic;
    case TypeControlCar::accelerometer:
      return hudGyroscope;
  }
  // A setting outside the four cases leaves all layouts hidden.
  return nullptr;
}

/*
 * Passes presses of the developers' buttons on to the snow and to the zone of a battle royale;
 * where there is none of these, a press does nothing.
 */
#include "devtools/windows/WorldDev.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"
#include "world/atmosphere/Snow.h"

DESCRIBE(SnowDev, Component) {
  FIELD(onButton).Required();
  FIELD(offButton).Required();
  OPERATION(EnableSnow);
  OPERATION(DisableSnow);
}

DESCRIBE(ButtonStopDamageKillSphere, Component) { OPERATION(OnClick); }
DESCRIBE(ButtonStopKillSphere, Component) { OPERATION(OnClick); }

namespace {

/// None outside of a battle royale.
Ref<KillSphere> ZoneOfRoyale() {
  return BrawlfieldsController::instance ? BrawlfieldsController::instance->killSphere : nullptr;
}

}  // namespace

void SnowDev::Snow(bool isOn) {
  if (!SnowEnabler::instance) return;  // it never snows here
  SnowEnabler::instance->Snow(isOn);
  // Leaves just the button for the opposite to be seen. Where it never snows, the early return
  // keeps both as they were.
  onButton->SetActive(!isOn);
  offButton->SetActive(isOn);
}

void ButtonStopDamageKillSphere::OnClick() {
  if (const Ref<KillSphere> zone = ZoneOfRoyale()) zone->DisableDamageKillSphere();
}

void ButtonStopKillSphere::OnClick() {
  if (const Ref<KillSphere> zone = ZoneOfRoyale()) zone->StateFinish();
}

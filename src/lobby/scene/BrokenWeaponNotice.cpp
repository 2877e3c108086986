/*
 * Checks once a second whether an equipped weapon is broken, and shows or hides the notice
 * accordingly.
 */
#include "lobby/scene/BrokenWeaponNotice.h"

#include "catalogue/ownership/DurabilityManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(BrokenWeaponNotice, Component) { FIELD(notice).Required(); }

Routine BrokenWeaponNotice::Watch() {
  for (;;) {
    notice->SetActive(DurabilityManager::IsAnyEquippedWeaponBroken());
    co_await Seconds(1);
  }
}

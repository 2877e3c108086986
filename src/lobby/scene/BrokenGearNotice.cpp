/*
 * Checks once a second whether anything equipped is broken and switches the notice to match, so a
 * change shows within about a second.
 */
#include "lobby/scene/BrokenGearNotice.h"

#include "catalogue/ownership/DurabilityManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(BrokenGearNotice, Component) { FIELD(notice).Required(); }

Routine BrokenGearNotice::Watch() {
  for (;;) {
    notice->SetActive(DurabilityManager::IsAnythingEquippedBroken());
    co_await Seconds(1);
  }
}

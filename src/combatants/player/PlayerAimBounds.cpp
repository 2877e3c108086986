/*
 * Picks the boxes by which a character is measured for aiming, one for ordinary aim and one for
 * auto fire, whenever his movement state changes. The state comes from the ThirdPersonController
 * above this object, which has to exist when Wake runs.
 */
#include "combatants/player/PlayerAimBounds.h"

#include <algorithm>

#include "combatants/movement/ThirdPersonController.h"
#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(PlayerAimBounds::ColliderSetting) {
  FIELD(state);
  FIELD(boxCollider);
}
DESCRIBE(PlayerAimBounds, Component) {
  FIELD(coliderStateSettings);
  FIELD(_coliderStateSettingsForAutoFire);
}

void PlayerAimBounds::Wake() {
  ThirdPersonController& motor = *object.FindAbove<ThirdPersonController>();
  // The event reports only later changes, so the present state is applied by hand first.
  ChangeStateEventHandler(motor.playerState);
  motor.OnChangeState.Add(this, &PlayerAimBounds::ChangeStateEventHandler);
}

void PlayerAimBounds::ChangeStateEventHandler(PlayerState state) {
  const auto choose = [state](const std::vector<ColliderSetting>& settings, Ref<BoxCollider>& box) {
    const auto setting = std::ranges::find(settings, state, &ColliderSetting::state);
    if (setting != settings.end() && setting->boxCollider) box = setting->boxCollider;
  };
  choose(coliderStateSettings, aimCollider);
  choose(_coliderStateSettingsForAutoFire, aimColliderForAutoFire);
}

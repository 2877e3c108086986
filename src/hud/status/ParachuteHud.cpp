/*
 * Sets five animations and the water warning to match the Flight given to Show.
 */
#include "hud/status/ParachuteHud.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/animations/UIAnimator.h"

DESCRIBE(ParachuteHud, Component) {
  FIELD(clamAnimation).Required();
  FIELD(forwardAnimation).Required();
  FIELD(backAnimation).Required();
  FIELD(leftAnimation).Required();
  FIELD(rightAnimation).Required();
  FIELD(waterWarning).Required();
}

thread_local Ref<ParachuteHud> ParachuteHud::instance;

void ParachuteHud::Show(const Flight& flight) const {
  // Flags that are false are written too, so a part left on by an earlier call goes off without a
  // reset.
  clamAnimation->SetEnabled(flight.calm);
  forwardAnimation->SetEnabled(flight.forward);
  backAnimation->SetEnabled(flight.back);
  leftAnimation->SetEnabled(flight.left);
  rightAnimation->SetEnabled(flight.right);
  waterWarning->SetActive(flight.towardsWater);
}

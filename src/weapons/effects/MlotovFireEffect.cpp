/*
 * Adds a burning overlay on the local player's screen to the fire effect that the base class
 * handles.
 */
#include "weapons/effects/MlotovFireEffect.h"

#include "combatants/health/EffectDisplayer.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "hud/windows/GameTopWindow.h"

DESCRIBE(MlotovFireEffect, Effect) {}

void MlotovFireEffect::Set(EffectDisplayer& displayer, SceneObject& point, float duration) {
  Effect::Set(displayer, point, duration);
  ShowOverlay(true);
}

void MlotovFireEffect::Remove() {
  // ShowOverlay learns from currentEffectDisplayer who burns, so it runs before the base takes the
  // effect away, just as Set calls it after the base.
  ShowOverlay(false);
  Effect::Remove();
}

void MlotovFireEffect::ShowOverlay(bool isShown) const {
  const Ref<Mortal> burning = currentEffectDisplayer ? currentEffectDisplayer->owner : nullptr;
  const Ref<SceneObject> overlay = GameTopWindow::instance ? GameTopWindow::instance->fireParticles : nullptr;
  if (overlay && burning && burning->isMine()) overlay->SetActive(isShown);
}

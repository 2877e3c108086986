/*
 * Keeps one effect for each id: AddEffect restarts the one shown or takes another from the pool,
 * and Effect::Remove erases the entry.
 */
#include "combatants/health/EffectDisplayer.h"

#include "combatants/health/Effect.h"
#include "combatants/health/Mortal.h"
#include "engine/core/content/Describe.h"
#include "foundation/runtime/PoolManager.h"

DESCRIBE(EffectDisplayer, Component) { FIELD(owner); }

void EffectDisplayer::AddEffect(const std::string& id, SceneObject& point, float duration) {
  // Makes an empty entry for a new id, which is erased below if the pool gives nothing.
  Ref<Effect>& effect = currentEffects[id];
  if (!effect && PoolManager::instance) effect = PoolManager::instance->TakeFromPool<Effect>(id, &point);
  if (effect) effect->Set(*this, point, duration);
  else currentEffects.erase(id);
}

void EffectDisplayer::RemoveEffect(const std::string& id) {
  const auto found = currentEffects.find(id);
  // The copy outlives the map entry that Remove erases.
  if (found != currentEffects.end() && found->second) Ref<Effect>(found->second)->Remove();
}

void EffectDisplayer::RemoveAllEffects() {
  // Remove erases from currentEffects, which would break a loop over the map itself.
  const auto shown = currentEffects;
  for (const auto& [id, effect] : shown)
    if (effect) effect->Remove();
}

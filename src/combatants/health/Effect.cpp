/*
 * Shows a pooled effect at a point until its time is up. Set attaches and starts it, Update counts
 * down, and Remove stops it, takes it out of its displayer's map and gives it back to the pool.
 */
#include "combatants/health/Effect.h"

#include "combatants/health/EffectDisplayer.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "foundation/runtime/PoolManager.h"

DESCRIBE(Effect, Component) {
  FIELD(id);
  FIELD(particles);
}

void Effect::Set(EffectDisplayer& displayer, SceneObject& point, float duration) {
  currentEffectDisplayer = displayer;
  timeLeft = duration;
  // The parent comes first, since the local values below are relative to it.
  object.SetParent(&point);
  object.SetLocalPosition(Vector3::Zero);
  object.SetLocalRotation(Quaternion::Identity);
  object.SetLocalScale(Vector3::One);
  object.SetActive(true);
  if (particles) particles->Play();
}

void Effect::Update() {
  if (timeLeft > 0) timeLeft -= Clock::FrameTime();
  else Remove();
}

void Effect::Remove() {
  if (particles) particles->Stop();
  object.SetActive(false);
  // This drops the map's reference, so callers that came through the map hold their own.
  if (currentEffectDisplayer) currentEffectDisplayer->currentEffects.erase(id);
  currentEffectDisplayer = nullptr;
  if (PoolManager::instance) PoolManager::instance->ReturnToPool(id, object);
}

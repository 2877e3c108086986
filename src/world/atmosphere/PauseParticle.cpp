/*
 * Has Pause called by its name after the set delay, or after 0.016 seconds on weak devices, which
 * halts the object's particles if it has any.
 */
#include "world/atmosphere/PauseParticle.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "foundation/start/Device.h"

DESCRIBE(PauseParticle, Component) {
  FIELD(pauseAfterTime);
  OPERATION(Pause);
}

void PauseParticle::Start() { CallLater("Pause", Device::isWeakDevice() ? 0.016f : pauseAfterTime); }

void PauseParticle::Pause() {
  if (const Ref<Particles> particles = object.Find<Particles>()) particles->Pause();
}

/*
 * Copies sizes, radius and numbers to the particles in every update, so that changes take effect
 * while they run, and advances a list of other particles by hand until its component is disabled.
 */
#include "world/atmosphere/WeatherParticles.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"

DESCRIBE(Particle_Hails, Component) {
  FIELD(size);
  FIELD(amount);
}

DESCRIBE(Particle_SkydiveDrops, Component) {
  FIELD(radius);
  FIELD(size);
  FIELD(amount);
}

DESCRIBE(PartickleMagick, Component) {
  FIELD(listParticle);
  OPERATION(Init);
}

DESCRIBE(ParticleLinks, Component) { FIELD(particles); }

void Particle_Hails::Update() {
  if (!ps) ps = object.Find<Particles>();
  if (!ps) return;
  ps->size = {size, size};
  ps->rate = amount;
}

void Particle_SkydiveDrops::Update() {
  constexpr float shares[] = {0.25f, 0.35f, 0.4f};
  if (!ps) ps = object.Find<Particles>();
  if (!ps) return;
  ps->size = {size, size};
  ps->radius = radius;
  // The shares add up to 1, but each count is cut to a whole number: 21 gives 5, 7 and 8. Bursts
  // beyond the third keep their own counts.
  for (std::size_t i = 0; i < std::min(ps->bursts.size(), std::size(shares)); ++i)
    ps->bursts[i].count = static_cast<int>(amount * shares[i]);
}

void PartickleMagick::Advance(bool restarts) {
  for (const Ref<Particles>& particles : listParticle)
    if (particles) particles->Advance(Clock::RealFrameTime(), false, restarts);
}

void PartickleMagick::OnDisable() {
  for (const Ref<Particles>& particles : listParticle)
    if (particles) particles->Stop();
}

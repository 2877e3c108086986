/*
 * Makes particle emitters with a few settings ready, for the caller to go on with.
 */
#include "content/picture/Emitters.h"

#include "content/Builder.h"

Particles& AddParticles(SceneObject& parent, const char* name, const char* material) {
  Particles& particles = SceneObject::Create(name, &parent).Add<Particles>();
  particles.materials = {Resources::Load<Material>(Join("Materials/", material))};
  particles.castsShadow = false;
  return particles;
}

Particles& AddRising(SceneObject& parent, const char* name, const char* material) {
  Particles& rising = AddParticles(parent, name, material);
  // A quarter turn about x points the object's forward axis upwards.
  rising.object.SetLocalEulerAngles({-90, 0, 0});
  return rising;
}

Particles& AllAtOnce(Particles& particles, int count) {
  particles.loops = false;
  particles.duration = 0.01f;
  // Without a steady rate the burst at time 0 is the only source, and without a loop it comes
  // once.
  particles.rate = 0;
  particles.bursts = {{0, count}};
  return particles;
}

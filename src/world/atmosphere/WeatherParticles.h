#pragma once

#include <vector>

#include "engine/core/Component.h"

class Particles;

/// Keeps size and number of the hailstones of its object as they are set here, where an animation can change them.
class Particle_Hails : public Component {
 public:
  float size = 0.2f;
  float amount = 20;  // in a second

  void Update() override;

 private:
  Ref<Particles> ps;
};

/// The same for what flies at somebody who falls: three bursts share the amount.
class Particle_SkydiveDrops : public Component {
 public:
  float radius = 2.2f;
  float size = 1.6f;
  float amount = 21;

  void Update() override;

 private:
  Ref<Particles> ps;
};

// For makers of scenery. So far the gallery alone has the next two, at its stand "Tints".

/// Its particles go on while the game's time stands still.
class PartickleMagick : public Component {
 public:
  std::vector<Ref<Particles>> listParticle;

  void Init() { Advance(true); }

  void OnEnable() override { Init(); }
  void Update() override { Advance(false); }
  void OnDisable() override;

 private:
  void Advance(bool restarts);
};

/// A list for whoever wants to switch them together.
class ParticleLinks : public Component {
 public:
  std::vector<Ref<Particles>> particles;
};

#include <cmath>

#include "content/sounds/Wave.h"

/// What people and zombies let out, and the noises of their clothes and moves.

namespace {

/// A voice without words: a buzzing throat through the two resonances of an open mouth.
Wave Voice(float hertz, float toHertz, float seconds, float rough, float mouth = 700) {
  Wave throat = Buzz(hertz, seconds, toHertz);
  throat.Add(Noise(seconds, 31), 0, rough);
  Wave voice =
      Wave(throat).Ring(mouth, 0.004f) + Wave(throat).Ring(mouth * 1.7f, 0.003f) * 0.6f + throat.LowPass(300) * 0.3f;
  return voice.Rise(0.02f).Fade(seconds * 0.45f);
}

Wave Cloth(float seconds, uint64_t seed) {
  return Noise(seconds, seed).HighPass(900).LowPass(3200).Rise(seconds * 0.3f).Fade(seconds * 0.3f);
}

Wave Growl(float hertz, float seconds, uint64_t seed) {
  Wave growl = Voice(hertz, hertz * 0.7f, seconds, 0.5f, 430);
  for (std::size_t i = 0; i < growl.samples.size(); ++i)  // a rattle in it
    growl.samples[i] *=
        0.6f + 0.4f * std::sin(static_cast<float>(i) * (170.0f + static_cast<float>(seed)) / Wave::rate);
  return growl;
}

}  // namespace

CONTENT_GROUP() {
  AddSound(content, "People/Jump", [] { return Voice(150, 190, 0.16f, 0.2f) * 0.5f + Cloth(0.2f, 41); }, -26);
  AddSound(
      content, "People/LieDown",
      [] { return Cloth(0.45f, 42) + Wave().Add(Tone(80, 0.15f, 45).Fade(0.04f), 0.22f, 0.9f); }, -24);
  AddSound(content, "People/Hurt1", [] { return Voice(190, 140, 0.22f, 0.3f); }, -20);
  AddSound(content, "People/Hurt2", [] { return Voice(170, 150, 0.28f, 0.35f, 620); }, -19);
  AddSound(
      content, "People/Die",
      [] {
        return Voice(210, 90, 0.8f, 0.35f) +
               Wave().Add(Tone(70, 0.25f, 40).Fade(0.06f) + Cloth(0.3f, 43) * 0.6f, 0.6f, 0.8f);
      },
      -15);
  AddSound(
      content, "People/Swim", [] { return Noise(0.7f, 44).LowPass(1100).HighPass(200).Rise(0.2f).Fade(0.18f); }, -19);
  AddSound(
      content, "People/OpenParachute",
      [] { return Cloth(0.5f, 46) + Wave().Add(Noise(0.5f, 47).LowPass(420).Fade(0.1f) * 2, 0.35f); }, -17);
  AddSound(content, "People/LeaveParachute", [] { return Cloth(0.9f, 48) + Cloth(0.5f, 49) * 0.6f; }, -17);
  AddLoop(content, "People/Wind", [] { return Noise(2.5f, 45).LowPass(600).HighPass(90).Wrap(2); }, -16);

  AddSound(content, "Zombies/Idle1", [] { return Growl(85, 1.4f, 1); }, -22);
  AddSound(content, "Zombies/Idle2", [] { return Growl(70, 1.8f, 9); }, -22);
  AddSound(content, "Zombies/Hurt", [] { return Growl(130, 0.4f, 5); }, -21);
  AddSound(content, "Zombies/Die", [] { return Growl(120, 1.5f, 3); }, -16);
  AddSound(content, "Zombies/Rage", [] { return Growl(160, 1.1f, 7).Drive(2).HighPass(60); }, -15);
}

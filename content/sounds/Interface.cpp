#define CONTENT_PACK START_PACK
#include <cmath>

#include "content/sounds/Wave.h"

/// Buttons, rewards and notices.

namespace {

/// A struck bar, some steps of the scale above the middle A.
Wave Bell(float steps, float seconds = 0.5f) {
  const float hertz = 440 * std::exp2(steps / 12);
  return Tone(hertz, seconds).Fade(seconds * 0.3f) + Tone(hertz * 2.76f, seconds).Fade(seconds * 0.08f) * 0.35f;
}

Wave Bells(std::initializer_list<float> steps, float apart, float seconds = 0.5f) {
  Wave all;
  float at = 0;
  for (const float step : steps) all.Add(Bell(step, seconds), at), at += apart;
  return all;
}

Wave Tick(float hertz) {
  return Tone(hertz, 0.06f, hertz * 0.7f).Fade(0.012f) + Noise(0.02f, 51).HighPass(3000).Fade(0.003f) * 0.3f;
}

}  // namespace

CONTENT_GROUP() {
  AddSound(content, "Interface/Press", [] { return Tick(760); }, -31);
  AddSound(content, "World/SleighRide", [] { return Bells({19, 19, 24, 19, 19, 24, 22, 19}, 0.16f, 0.18f); }, -19);
  AddSound(content, "World/SleighStop", [] { return Bells({12, 7}, 0.7f, 1.6f); }, -18);
  AddSound(content, "Interface/Open", [] { return Bells({0, 7}, 0.05f, 0.2f); }, -26);
  AddSound(content, "Interface/Close", [] { return Bells({7, 0}, 0.05f, 0.2f); }, -26);
  AddSound(content, "Interface/Refuse", [] { return Bells({3, 2}, 0.1f, 0.25f); }, -22);
  AddSound(content, "Interface/Money", [] { return Bells({19, 24, 26, 31}, 0.045f, 0.3f); }, -19);
  AddSound(content, "Interface/Reward", [] { return Bells({3, 7, 10, 15, 19}, 0.08f, 0.9f).Echo(0.19f, 0.3f); }, -16);
  AddSound(
      content, "Interface/LevelUp", [] { return Bells({-5, 0, 4, 7, 12, 16, 19}, 0.09f, 1.2f).Echo(0.21f, 0.35f); },
      -16);
  AddSound(content, "Interface/SpinBlink", [] { return Bell(12, 0.12f); }, -27);
  AddSound(
      content, "Interface/SpinFinal", [] { return Bells({0, 4, 7, 12, 12.05f}, 0.11f, 1.4f).Echo(0.17f, 0.35f); }, -15);
  AddSound(content, "Interface/Hit", [] { return Tick(1900); }, -30);
  AddSound(content, "Interface/Kill", [] { return Bells({12, 19}, 0.06f, 0.35f); }, -20);
  AddSound(content, "Interface/Notice", [] { return Bells({7, 12}, 0.09f, 0.4f); }, -27);
  AddSound(content, "Interface/Gate", [] { return Bells({14, 19, 26}, 0.05f, 0.35f); }, -22);
  AddSound(content, "Interface/Clock", [] { return Tick(1250); }, -30);
}

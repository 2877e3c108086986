#include "content/sounds/Wave.h"

namespace {

Wave Autocannon() {
  return (Noise(0.5f, 61).LowPass(2600).Fade(0.03f) * 1.4f + Tone(120, 0.3f, 45).Fade(0.07f) * 1.6f +
          Noise(0.2f, 62).Fade(0.003f).Ring(900, 0.03f) * 0.5f)
      .Drive(1.8f);
}

Wave RotaryGun() {
  return (Noise(0.25f, 63).LowPass(4200).Fade(0.018f) + Tone(190, 0.12f, 90).Fade(0.03f)).Drive(1.6f);
}

Wave Howitzer() {
  return (Noise(1.8f, 64).LowPass(1500).Fade(0.12f) * 1.5f + Tone(80, 0.9f, 28).Fade(0.22f) * 2)
      .Drive(2.5f)
      .Echo(0.19f, 0.3f);
}

Wave Missile() {
  return Noise(1.1f, 65).HighPass(500).LowPass(3400).Rise(0.03f).Fade(0.3f) + Tone(90, 0.3f, 60).Fade(0.08f);
}

}  // namespace

CONTENT_GROUP() {
  AddSound(content, "Mechs/Autocannon", Autocannon, 0.8f);
  AddSound(content, "Mechs/RotaryGun", RotaryGun, 0.6f);
  AddSound(content, "Mechs/Howitzer", Howitzer, 0.9f);
  AddSound(content, "Mechs/Missile", Missile, 0.6f);
}

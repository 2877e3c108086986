/*
 * Adds the weapons of the mechs: guns as rows in the order of `Shot`'s members, which `Fire` turns
 * into sound, and a missile mixed by hand.
 */
#include "content/sounds/Families.h"

namespace {

Wave Missile() {
  return Noise(1.1f, 65).HighPass(500).LowPass(3400).Rise(0.03f).Fade(0.3f) + Tone(90, 0.3f, 60).Fade(0.08f);
}

}  // namespace

CONTENT_GROUP() {
  AddGun(content, "Mechs/Autocannon", {1, 3200, 0.05f, 85, 1.1f, 0.3f, 0.2f, 0.08f, -13});
  // The 0 is `slap`: no wall answers this gun.
  AddGun(content, "Mechs/RotaryGun", {1.2f, 4800, 0.022f, 150, 0.5f, 0.12f, 0.07f, 0, -19});
  AddGun(content, "Mechs/Howitzer", {0.8f, 2000, 0.11f, 55, 1.6f, 0.5f, 0.5f, 0.19f, -9});
  AddSound(content, "Mechs/Missile", Missile, -17);
}

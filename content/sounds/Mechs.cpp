/*
 * Makes the sounds of walking machines: steps, drives, jetpack, falls, hits and the end.
 * `MechStep` is the base that `Landing` and `Collapse` build on, so a change to it is heard there
 * too. What runs on is added as a loop and made so that its end meets its start; the rest plays
 * once.
 */
#include "content/sounds/Wave.h"
#include "engine/maths/Maths.h"

namespace {

/// Iron on the ground, and what the ground answers.
Wave MechStep(float hertz, float seconds) {
  // The ring lies eleven times above the step, at 1012 hertz for the light step of 92 and at 605
  // for the heavy one of 55.
  return Tone(hertz, seconds, hertz * 0.45f).Fade(seconds / 4) * 0.5f +
         Noise(seconds, 61).HighPass(300).LowPass(2500).Fade(seconds / 8) * 1.8f +
         Noise(0.4f, 62).Fade(0.008f).Ring(hertz * 11, 0.06f) * 4;
}

/// The drives of the joints: they strain twice in a round, once for each leg.
Wave Motors(float hertz, float seconds) {
  // Two rounds long, like `run`; the first is thrown away at the end.
  const Wave hiss = Noise(2 * seconds, 63).HighPass(1800);
  Wave run(2 * seconds, [&](float time) {
    const float strain = 0.55f + 0.45f * std::sin(4 * Pi * time / seconds);
    // Rounded to whole swings in a round, or the loop would click at its seam: 210 hertz for 0.82
    // seconds is 172.2 swings, so 172 are played, at 209.8 hertz.
    const float whole = std::round(hertz * seconds) / seconds;
    const float drive = std::sin(2 * Pi * whole * time + 2 * std::sin(4 * Pi * time / seconds));
    // The index starts over with each round, so the hiss repeats along with the drive.
    return strain * (0.5f * drive + 0.4f * std::sin(4 * Pi * whole * time) + 0.5f * std::sin(10 * Pi * whole * time)) +
           0.3f * strain * hiss.samples[static_cast<int>(time * Wave::rate) % static_cast<int>(seconds * Wave::rate)];
  });
  return run.LowPass(1600).Drive(1.6f).Skip(seconds);
}

Wave JetpackRoar() {
  // Skipping one second of three leaves two, more than the 1.6 of the loop.
  return (Noise(3, 64).LowPass(700).Drive(2) + Noise(3, 65).HighPass(1500).LowPass(4000) * 0.35f).Skip(1).Wrap(1.6f);
}

Wave BrokenDrive() {
  // 50 hertz makes 100 whole swings in the two seconds, so the hum joins at the seam.
  Wave sparks(2, [](float time) { return 0.12f * std::sin(2 * Pi * 50 * time); });
  // The moment of a spark is its seed too, which makes the sparks differ. The last one ends at
  // 1.82 seconds, inside the loop.
  for (const float at : {0.1f, 0.34f, 0.4f, 0.95f, 1.3f, 1.38f, 1.7f})
    sparks.Add(Noise(0.12f, static_cast<uint64_t>(at * 100)).HighPass(2200).Fade(0.02f), at);
  return sparks.Add(Tone(380, 0.5f, 300).LowPass(900).Rise(0.1f).Fade(0.2f), 1, 0.5f).Wrap(2);
}

// The pitch drops while the wind swells; neither part fades.
Wave Fall() { return Tone(1500, 1, 420).Rise(0.3f) * 0.5f + Noise(1, 66).LowPass(1800).Rise(0.5f); }

Wave Landing() { return MechStep(48, 1.2f) + Noise(1.2f, 67).LowPass(900).Fade(0.3f) * 0.8f; }

Wave Collapse() {
  // The motors run down.
  Wave end = Buzz(320, 1.1f, 40).LowPass(2500).Drive(1.5f).Fade(0.5f) * 0.7f +
             Noise(1.6f, 68).HighPass(300).LowPass(1800).Fade(0.4f);
  // The last step begins at 0.95 and ends at 1.55 seconds, just within the noise of 1.6.
  for (const float at : {0.25f, 0.6f, 0.95f}) end.Add(MechStep(60, 0.6f), at, 0.8f);
  return end;
}

Wave Impact(int number) {
  // 390, 480 and 570 hertz for the numbers 1 to 3, which also pick the noises.
  const float pitch = 300.0f + 90 * static_cast<float>(number);
  const Wave hit = Noise(0.5f, 80 + number).Fade(0.01f);
  return Noise(0.5f, 70 + number).HighPass(400).LowPass(2500).Fade(0.04f) + Wave(hit).Ring(pitch, 0.12f) * 3 +
         Wave(hit).Ring(pitch * 2.76f, 0.09f) * 3 + Tone(80, 0.3f, 45).Fade(0.08f) * 0.3f;
}

}  // namespace

CONTENT_GROUP() {
  AddSound(content, "Mechs/LightStep", [] { return MechStep(92, 0.4f); }, -20);
  AddSound(content, "Mechs/HeavyStep", [] { return MechStep(55, 0.8f); }, -16);
  AddLoop(content, "Mechs/LightMotors", [] { return Motors(210, 0.82f); }, -19);
  AddLoop(content, "Mechs/HeavyMotors", [] { return Motors(110, 1.15f); }, -16);
  AddLoop(content, "Mechs/Jetpack", JetpackRoar, -15);
  AddLoop(content, "Mechs/Broken", BrokenDrive, -22);
  AddSound(content, "Mechs/Fall", Fall, -12);
  AddSound(content, "Mechs/Landing", Landing, -14);
  AddSound(content, "Mechs/Death", Collapse, -11);
  // `i` is captured by value, as the loop goes on to change it.
  for (int i = 1; i <= 3; ++i) AddSound(content, Join("Mechs/Impact", i), [i] { return Impact(i); }, -21);
}

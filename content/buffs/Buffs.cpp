/*
 * Sets up what medkits and boosts need in a match, defines the beginner's buff, and makes the
 * sounds of bandaging and drinking out of filtered noise and tones.
 */
#include "buffs/sources/BuffController.h"
#include "buffs/sources/TimedBuff.h"
#include "content/match/Match.h"
#include "content/sounds/Wave.h"
#include "engine/sound/AudioSource.h"

/// Lets the player of a match use medkits and boosts.
MATCH_PIECE(40) {
  SceneObject& object = SceneObject::Create("consumables");
  object.Add<AudioSource>().isPlaced = false;
  object.Add<BuffController>()._audioMixerGroup = Resources::Load<MixerGroup>("Mixers/Sound/World");
}

/// For having finished the tutorial.
ASSET(TimedBuff, "TimedBuffs/Rookie") {
  asset.iconName = "shield";
  asset.roundsCount = 3;
  // The texts of the buff bars call this 25 "a quarter more", so number and words must change
  // together.
  asset.listBuffs = {{.buffType = BuffType::HealthChange, .valueX = 25}};
}

namespace {

Wave WindBandage() {
  Wave cloth;
  // Turns of 0.45 s start every half second, the last at 3.5 s. Odd ones are cut at 3200 and sound
  // duller than the even ones.
  for (int turn = 0; turn < 8; ++turn)
    cloth.Add(Noise(0.45f, turn + 1).HighPass(1200).LowPass(turn % 2 ? 3200 : 4400).Rise(0.2f).Fade(0.14f),
              turn * 0.5f);
  return cloth;
}

Wave DrinkUp() {
  Wave can = Noise(0.3f).HighPass(3500).Fade(0.07f) * 0.5f;
  // The gulps follow the hiss of 0.3 s, at 0.3, 0.52 and 0.74 s, and climb from 270 to 310 and
  // 350.
  for (int gulp = 0; gulp < 3; ++gulp)
    can.Add(Tone(270.0f + gulp * 40, 0.14f, 850).Rise(0.02f).Fade(0.06f), 0.3f + gulp * 0.22f);
  return can;
}

}  // namespace

CONTENT_GROUP() {
  AddSound(content, "Buffs/Bandage", &WindBandage, -19);
  AddSound(content, "Buffs/Drink", &DrinkUp, -19);
}

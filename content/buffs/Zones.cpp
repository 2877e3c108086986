/*
 * Builds the zones of fire and gas and the flames on a burning player, registers their pools, and
 * makes their sounds. FitOutZone gives both zones what they share, then each template adds its own
 * numbers and particles. Names hold it together: a zone's pool id must match its entry in the
 * pools, and the sound it loads must be one that the content group adds.
 */
#include "buffs/sources/ZoneEffect.h"
#include "content/Palette.h"
#include "content/match/Pools.h"
#include "content/picture/Emitters.h"
#include "content/sounds/Wave.h"
#include "content/world/Audio.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "weapons/effects/MlotovFireEffect.h"
#include "world/objects/NimbrelPlayerTrigger.h"

/// Fire and gas on the ground, and the flames on who has caught fire.

namespace {

/// Little blocks, and a soft light among them.
Particles& AddFlames(SceneObject& parent, float radius, float size) {
  Particles& flames = AddRising(parent, "flames", "Bright");
  flames.mesh = Resources::Load<Mesh>("Shapes/Box");
  // Neither the flames nor the glow starts by itself, so whoever holds the returned particles has
  // to play them.
  flames.playsByItself = false;
  flames.isDisc = true;
  flames.turn = {-120, 120};
  flames.rate = 34;
  flames.radius = radius;
  flames.spread = 10;
  flames.lifetime = {0.45f, 0.85f};
  flames.size = {size * 0.55f, size};
  flames.sizeAtEnd = 0;
  flames.speed = {0.6f, 1.5f};
  flames.gravity = {0, 2, 0};
  flames.colorOverLife = {Color::Hex(0xfff2b0), Palette::Yellow, Palette::Orange, Palette::Red};

  // The glow hangs below the flames and goes where they go. Its numbers follow theirs: a fifth of
  // the rate, and for blocks of size 0.2 spots between 0.5 and 0.8.
  Particles& glow = AddParticles(flames.object, "glow", "Glow");
  glow.playsByItself = false;
  glow.isDisc = true;
  glow.rate = flames.rate / 5;
  glow.radius = radius;
  glow.lifetime = {0.4f, 0.8f};
  glow.size = {2.5f * size, 4 * size};
  glow.sizeAtEnd = 0.2f;
  glow.speed = {0.5f, 1.2f};
  glow.colorOverLife = {Palette::Yellow, Palette::Orange, Palette::Red.WithAlpha(0)};
  return flames;
}

NimbrelPlayerTrigger& AddReach(SceneObject& zone, float radius) {
  // Each radius gets an object of its own below the zone, so the triggers move along with it.
  NimbrelPlayerTrigger& trigger = SceneObject::Create("reach", &zone).Add<NimbrelPlayerTrigger>();
  trigger.radius = radius;
  trigger.refreshTimeStap = 0.2f;
  return trigger;
}

/// The radii count up to the chest.
void FitOutZone(ZoneEffecParticles& zone, const char* pool, const char* sound, float big, float small) {
  zone.poolId = pool;
  // Empty at first. The fire fills it with directions afterwards, the gas leaves it as it is.
  zone.pointsPresetHolder = SceneObject::Create("directions", &zone.object);
  zone.particleRaysLayerMask = GameLayers::CameraMask;
  zone.damagePlayerLayerMask = GameLayers::EnemyMask;
  zone.bigTrigger = AddReach(zone.object, big);
  zone.smallTrigger = AddReach(zone.object, small);
  zone.audioSource = AddWorldSound(zone.object, 30);
  zone.audioSource->clip = Resources::Load<AudioClip>(Join("Sounds/Buffs/", sound));
  zone.audioSource->isLooping = true;
  zone.audioSource->nearDistance = big;
  zone.soundOnStart = Resources::Load<AudioClip>("Sounds/Buffs/Whoosh");
}

Wave Crackle() {
  Wave fire = Noise(2.2f).LowPass(420);
  // The remainder of i * i * 0.137 scatters the 23 sparks without a visible pattern yet the same
  // way each time: number 4 gives 2.192 and so starts at 0.192. Every start lies below 2 s, so a
  // spark of 0.03 s still ends within the 2.2 s of noise. The last argument goes round 0.2, 0.35
  // and 0.5.
  for (int i = 0; i < 23; ++i)
    fire.Add(Noise(0.03f, i + 2).HighPass(1800).Fade(0.004f), std::fmod(i * i * 0.137f, 2.0f), 0.2f + 0.15f * (i % 3));
  return fire.Wrap(2);
}

}  // namespace

TEMPLATE("Effects/Zone_Fire") {
  ZoneEffecMolotov& fire = root.Add<ZoneEffecMolotov>();
  FitOutZone(fire, "Zone_Fire", "Fire", 3.8f, 3);
  fire.duration = 10;
  fire.damagPercent = 3;
  fire.buffsTimer = 3;
  fire.listBuff = {{.buffType = BuffType::Bleeding, .valueX = 3, .valueY = 0.5f, .valueZ = 3}};
  fire.particles = AddFlames(root, 0.7f, 0.2f);
  fire.particlesRayDistance = 3.8f;
  fire.moveParticlesTime = 0.5f;
  fire.moveParticlesEase = Ease::OutQuad;
  // One direction in the middle, 6 on a ring of 1.4 and 11 on a ring of 2.7, 18 in all. Both rings
  // have their points about 1.5 apart, so the ground is covered evenly. This must come after
  // FitOutZone, which creates the holder.
  for (const auto& [radius, count] : {std::pair{0.0f, 1}, {1.4f, 6}, {2.7f, 11}})
    for (int i = 0; i < count; ++i)
      SceneObject::Create("direction", fire.pointsPresetHolder.Get())
          .SetLocalPosition(Quaternion::Euler(0, 360.0f * i / count, 0) *
                            Vector3{0, -fire.particlesBackOffset, radius});
}

TEMPLATE("Effects/Zone_Gas") {
  ZoneEffecZombie& gas = root.Add<ZoneEffecZombie>();
  FitOutZone(gas, "Zone_Gas", "Gas", 4, 4);
  gas.duration = 10;
  gas.humanDamagPercent = 2;
  Particles& cloud = AddRising(root, "cloud", "Smoke");
  cloud.playsByItself = false;
  cloud.isDisc = true;
  cloud.rate = 24;
  // The burst gives the cloud a body at once, before the steady rate has had time to fill it.
  cloud.bursts = {{0, 16}};
  // Taken from the zone, so gas.duration has to be set before this line.
  cloud.duration = gas.duration;
  cloud.radius = 3;
  cloud.turn = {-30, 30};
  cloud.lifetime = {1.5f, 2};
  cloud.size = {1.2f, 1.9f};
  cloud.sizeAtEnd = 1.5f;
  cloud.speed = {0.5f, 1};
  // Clear at both ends, so that puffs neither pop up nor vanish suddenly.
  cloud.colorOverLife = {Palette::Grass.WithAlpha(0), Palette::Yellow.WithAlpha(0.55f), Palette::Green.WithAlpha(0.45f),
                         Palette::Leaf.WithAlpha(0)};
  gas.particles = cloud;
}

TEMPLATE("Effects/Player_Fire") {
  Effect& burning = root.Add<MlotovFireEffect>();
  burning.id = "Player_Fire";
  burning.particles = AddFlames(root, 0.35f, 0.16f);
}

POOLS() {
  // The pool's name is also the name of its template: "Zone_Gas" stands for "Effects/Zone_Gas".
  for (const char* pool : {"Zone_Fire", "Zone_Gas"}) pools.Add(pool, Join("Effects/", pool), 6, true);
  pools.Add("Player_Fire", "Effects/Player_Fire", 1);
}

CONTENT_GROUP() {
  AddLoop(content, "Buffs/Fire", &Crackle, -19);
  AddLoop(content, "Buffs/Gas", [] { return Noise(1.5f).HighPass(2500).LowPass(6000); }, -19);
  AddSound(content, "Buffs/Whoosh", [] { return Noise(1).LowPass(900).Rise(0.08f).Fade(0.25f); }, -13);
}

/*
 * Supplies the parts that explosive charges have in common: flight with its network view, a streak
 * and exhaust behind them, and the blast at the end. Blasts are templates built from a table of
 * looks, each with flash, fire, smoke, splinters and sound scaled by one size. A charge gets its
 * blast through GiveBlast, which loads the template by name, so the names from BlastFor and those
 * in the table must agree.
 */
#include "content/weapons/Charges.h"

#include "content/Builder.h"
#include "content/picture/Emitters.h"
#include "content/sounds/Wave.h"
#include "content/world/Audio.h"
#include "engine/network/NetView.h"
#include "engine/network/TransformView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/Trail.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "weapons/effects/ExplosionEffects.h"
#include "weapons/explosives/ExplodingCharge.h"

// --- In the air ---

void AddFlight(FlyingCharge& charge) {
  // The physics may not turn the charge, and its pose is what the network view streams. This form
  // adds no collider; the one below adds a ball and returns it for further settings.
  SceneObject& root = charge.object;
  root.SetLayer(GameLayers::IgnoreRay);
  root.Add<RigidBody>().isRotationFrozen = true;
  charge.surfaceLayers = GameLayers::ShotMask | GameLayers::Of(GameLayers::OwnPlayer);

  TransformView& pose = root.Add<TransformView>();
  pose.position.teleportDistance = 12;
  pose.rotation.speed = 1000;
  root.Add<NetView>().streamed = {pose};
}

SphereCollider& AddFlight(FlyingCharge& charge, float radius) {
  AddFlight(charge);
  SphereCollider& ball = charge.object.Add<SphereCollider>();
  ball.SetRadius(radius);
  return ball;
}

// The tail lasts 0.35 seconds, so a charge at 20 units a second draws about 7 units of it. The end
// colour is the same one at zero alpha, so it fades without changing its hue.
void AddStreak(SceneObject& charge, const Color& color, float width) {
  Trail& streak = charge.Add<Trail>();
  streak.materials = {Resources::Load<Material>("Materials/Line")};
  streak.castsShadow = false;
  streak.duration = 0.35f;
  streak.step = 0.4f;
  streak.width = width;
  streak.color = color.WithAlpha(0.7f);
  streak.endColor = color.WithAlpha(0);
}

// `behind` is counted against the direction of flight, hence the minus. With 240 puffs a second
// that live 0.8 seconds at most, up to 192 are in the air for each charge.
Particles& AddExhaust(SceneObject& charge, float behind, float size) {
  Particles& puffs = AddParticles(charge, "exhaust", "Bright");
  puffs.object.SetLocalPosition({0, 0, -behind});
  puffs.mesh = Resources::Load<Mesh>("Shapes/Box");
  puffs.rate = 240;
  puffs.radius = 0.9f * size;  // at this speed they would else lie like beads on a string
  puffs.lifetime = {0.15f, 0.8f};
  puffs.size = {0.15f * size, 0.5f * size};
  puffs.sizeAtEnd = 0;
  puffs.speed = {0, 0.6f};
  puffs.spread = 180;
  puffs.turn = {-200, 200};
  puffs.colorOverLife = {Palette::Yellow, Palette::Orange, Palette::Plaster, Palette::Concrete, Palette::Concrete};
  return puffs;
}

// --- Blasts ---

namespace {

// An entry that names no colours burns yellow, orange and red; the gas replaces the last two with
// greens.
struct BlastLook {
  const char* name;
  float size;  // of the ball of fire
  const char* sound;
  Color core = Palette::Yellow, rim = Palette::Orange, ember = Palette::Red;
};
constexpr BlastLook blastLooks[] = {{"Small", 2.2f, "Explosion"},
                                    {"Middle", 2.8f, "Explosion"},
                                    {"Large", 3.5f, "Explosion"},
                                    {"Fire", 1.1f, "Shatter"},
                                    {"Gas", 1.1f, "Shatter", Palette::Yellow, Palette::Grass, Palette::Leaf}};

/// All at once, upwards and to the sides.
Particles& AddBurst(SceneObject& blast, const char* name, const char* material, int count, bool isBlocks) {
  // Blocks are drawn with the box mesh, the rest keep what the material shows. The callers may
  // narrow the spread afterwards, as the flash does with 0.
  Particles& burst = AllAtOnce(AddRising(blast, name, material), count);
  if (isBlocks) burst.mesh = Resources::Load<Mesh>("Shapes/Box");
  burst.spread = 90;
  return burst;
}

// Two single particles: a white core for 0.08 seconds, and a coloured flash that outlives it. For
// a size of 2.8 the flash starts 5.04 across, grows 1.6 times to about 8.1, and rises 5.6 * 0.25 =
// 1.4 on the way.
void AddFlash(SceneObject& blast, const BlastLook& look) {
  Particles& core = AddBurst(blast, "core", "Glow", 1, false);
  core.object.SetLocalPosition({0, 0.3f * look.size, 0});
  core.lifetime = {0.08f, 0.08f};
  core.size = {1.4f * look.size, 1.4f * look.size};
  core.color = Palette::White;
  Particles& flash = AddBurst(blast, "flash", "Glow", 1, false);
  flash.object.SetLocalPosition({0, 0.3f * look.size, 0});  // the ground would cut it off
  flash.lifetime = {0.25f, 0.25f};
  flash.size = {1.8f * look.size, 1.8f * look.size};
  flash.sizeAtEnd = 1.6f;
  flash.speed = {2 * look.size, 2 * look.size};
  flash.spread = 0;
  flash.colorOverLife = {look.core, look.rim.WithAlpha(0.6f), look.rim.WithAlpha(0)};
}

/// Three swarms, so that it is hottest within and for longest.
void AddBallOfFire(SceneObject& blast, const BlastLook& look) {
  constexpr Color hot = Color::Hex(0xfff2b0);
  // `block` and `speed` are shares of the look's size. In the first swarm of a 2.8 blast the
  // blocks measure 0.59 to 1.18 and fly at 2.24 to 5.6. Later swarms have smaller and faster
  // blocks, so they form the outer part. Gravity points up here, so the fire climbs.
  const auto addSwarm = [&](int count, float block, Particles::Range speed, std::vector<Color> colors) {
    Particles& fire = AddBurst(blast, "fire", "Bright", count, true);
    fire.radius = 0.15f * look.size;
    fire.lifetime = {0.3f, 0.65f};
    fire.size = {0.5f * block * look.size, block * look.size};
    fire.sizeAtEnd = 0.1f;
    fire.speed = {speed.from * look.size, speed.to * look.size};
    fire.turn = {-300, 300};
    fire.gravity = {0, 4, 0};
    fire.colorOverLife = std::move(colors);
  };
  addSwarm(12, 0.42f, {0.8f, 2}, {hot, look.core, look.rim, look.ember});
  addSwarm(20, 0.24f, {2, 3.4f}, {look.rim, look.core, look.ember, look.ember});
  addSwarm(20, 0.15f, {3.2f, 4.6f}, {look.rim, look.ember, Palette::DarkStone});
}

/// Lumps that shrink as they rise, in a thin haze. Sooner they would dull the fire.
void AddSmoke(SceneObject& blast, const BlastLook& look) {
  Particles& smoke = AddBurst(blast, "smoke", "Bright", 26, true);
  smoke.lifetime = {0.8f, 1.8f};
  smoke.size = {0.1f * look.size, 0.3f * look.size};
  smoke.sizeAtEnd = 0;
  smoke.turn = {-90, 90};
  smoke.colorOverLife = {look.ember, Palette::DarkWood, Palette::Concrete, Palette::Concrete};
  Particles& haze = AddBurst(blast, "haze", "Smoke", 6, false);
  haze.lifetime = {1, 1.9f};
  haze.size = {0.7f * look.size, look.size};
  haze.sizeAtEnd = 1.8f;
  haze.colorOverLife = {look.rim.WithAlpha(0), Palette::Wood.WithAlpha(0.4f), Palette::Concrete.WithAlpha(0.25f),
                        Palette::Concrete.WithAlpha(0)};
  for (Particles* cloud : {&smoke, &haze}) {
    // The burst waits 0.14 seconds, and the duration is long enough to contain that moment. The
    // last haze is gone after 0.14 + 1.9 = 2.04 seconds, within the 2.7 that GiveBlast allows the
    // effect.
    cloud->duration = 0.25f;
    cloud->bursts[0].time = 0.14f;
    cloud->radius = 0.4f * look.size;
    cloud->speed = {0.3f * look.size, look.size};
    cloud->gravity = {0, 1.5f, 0};
  }
}

// Only the speed grows with the blast; the pieces stay 0.08 to 0.18 in size. Unlike fire and smoke
// they are pulled down.
void AddSplinters(SceneObject& blast, const BlastLook& look) {
  Particles& splinters = AddBurst(blast, "splinters", "Bright", 14, true);
  splinters.lifetime = {0.6f, 1};
  splinters.size = {0.08f, 0.18f};
  splinters.sizeAtEnd = 0.4f;
  splinters.speed = {3 * look.size, 5 * look.size};
  splinters.spread = 70;
  splinters.turn = {-700, 700};
  splinters.gravity = {0, -18, 0};
  splinters.colorOverLife = {look.core, look.ember, Palette::Ink};
}

void BuildBlast(SceneObject& root, const BlastLook& look) {
  AddFlash(root, look);
  AddBallOfFire(root, look);
  AddSmoke(root, look);
  AddSplinters(root, look);
  // A larger blast carries further: 110 for size 2.2, 175 for 3.5, at full nearness within 8.8 and
  // 14.
  AudioSource& source = AddWorldSound(root, 50 * look.size);
  source.nearDistance = 4 * look.size;
  source.output = Resources::Load<MixerGroup>("Mixers/Sound/Shots");
  ExplosionAudio& blast = root.Add<ExplosionAudio>();
  blast.explosionAudioClip = Resources::Load<AudioClip>(Join("Sounds/Weapons/", look.sound));
  blast._volume = 1;
  root.Add<ChargeDestroyObject>();
}

Wave ShatteringGlass() {
  Wave glass = Noise(0.6f, 31).HighPass(3000).Fade(0.05f);
  // Since 5 and 6 share no factor, i * 5 % 6 takes each value from 0 to 5 once: 0, 5, 4, 3, 2, 1.
  // The pitch thus jumps from 2600 to 6150 and falls back to 3310. The last tone starts at 0.225
  // and ends at 0.425, within the 0.6 of noise.
  for (int i = 0; i < 6; ++i) glass.Add(Tone(2600 + 710.0f * (i * 5 % 6), 0.2f).Fade(0.03f), 0.045f * i, 0.3f);
  return glass;
}

}  // namespace

// The limits belong to the larger look: 5 gives Middle and 6.5 gives Large.
std::string BlastFor(float radius) { return radius < 5 ? "Small" : radius < 6.5f ? "Middle" : "Large"; }

// `look` must be a name from the table, as it completes the template's path. It is chosen apart
// from `radius`, so a charge can have a wide reach and a small fire. A radius of 6 shakes cameras
// up to 30 away.
void GiveBlast(ExplodingCharge& charge, float radius, const std::string& look) {
  charge.explosionRadius = radius;
  charge.explosionForce = 3.5f;
  charge.explosionUpForce = 3.5f;
  charge.maxCameraShakeDistance = 5 * radius;
  charge.shareForOwnRide = 0.1f;  // a shell that meets the edge of a hill before the muzzle is felt, no more
  charge.explosionEffect = Resources::Load<SceneObject>("Effects/Blast" + look);
  charge.afterHitEffectLifeTime = 2.7f;  // as long as it is heard
}

// The looks live as long as the program, so the templates may hold them by reference. The sound
// made here is the one that Fire and Gas name.
CONTENT_GROUP() {
  for (const BlastLook& look : blastLooks)
    content.AddTemplate(Join("Effects/Blast", look.name), [&look](SceneObject& root) { BuildBlast(root, look); });
  AddSound(content, "Weapons/Shatter", &ShatteringGlass, -18);
}

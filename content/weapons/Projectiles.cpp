/*
 * Makes the templates of shells, rockets, missiles, bolts, darts and sound waves, and gives them
 * to the weapons that fire them. One table ties a kind of charge to its way of launching and its
 * build function. CONTENT_GROUP uses it to register a template under the id of each matching
 * weapon, and WEAPON_EXTRAS uses it again to load that template into the weapon. The build
 * functions share the helpers for shafts and fins and those of Charges.h.
 */
#include "content/Builder.h"
#include "content/sounds/Wave.h"
#include "content/weapons/Charges.h"
#include "content/weapons/Templates.h"
#include "content/world/Audio.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "weapons/aiming/WeaponTargetDetector.h"
#include "weapons/explosives/OnChargeExplosionHoming.h"
#include "weapons/explosives/OnChargeRocket.h"
#include "weapons/projectiles/Arrows.h"
#include "weapons/projectiles/OnChargeWave.h"

/// What flies out of the guns of the catalogue that fire no bullets. The tip of each is at its origin.
namespace {

// A cylinder stands along y, so it is turned by 90 degrees to lie along the flight. From -0.16 to
// 0.04 gives a middle of -0.06 and a length of 0.2.
void AddShaft(SceneObject& root, float from, float to, float width, const Color& color) {
  Add(root, {{0, 0, (from + to) / 2}, {width, to - from, width}, color, "Cylinder", "Plain", {90, 0, 0}}).object.tag =
      "Weapon";
}

// Two plates crossed at right angles look like four fins. Each is 0.6 of its span long: a span of
// 0.26 gives about 0.16.
void AddFins(SceneObject& root, float at, float span, const Color& color) {
  for (const float roll : {45, 135})
    Add(root, {{0, 0, at}, {span, 0.012f, span * 0.6f}, color, "Box", "Plain", {0, 0, roll}}).object.tag = "Weapon";
}

void AddMissileBody(SceneObject& root, const Color& head, const Color& body) {
  // The three shafts join end to end, from 0.1 ahead of the origin to 0.5 behind it. A change to
  // one end needs the same change to its neighbour. The exhaust starts 0.6 behind, just past the
  // tail.
  AddShaft(root, 0.04f, 0.1f, 0.08f, Palette::Snow);
  AddShaft(root, -0.16f, 0.04f, 0.17f, head);
  AddShaft(root, -0.5f, -0.16f, 0.09f, body);
  AddFins(root, -0.46f, 0.26f, head);
  AddExhaust(root, 0.6f, 0.4f);
  AddStreak(root, Palette::Yellow, 0.14f);
}

void BuildShell(SceneObject& root, const WeaponRow&) {
  OnChargeExplosion& shell = root.Add<OnChargeExplosion>();
  AddFlight(shell, 0.08f);
  GiveBlast(shell, 4, "Small");
  shell.speed = 26;
  // At 26 units a second this allows for 130 units at most, if nothing slows it.
  shell.lifeTime = 5;
  shell.immediatelyExplosionOnCollision = true;
  Add(root, {{}, {0.16f, 0.16f, 0.2f}, Palette::Yellow, "Ball"});
  AddStreak(root, Palette::Plaster, 0.1f);
  AddExhaust(root, 0.1f, 0.2f).rate = 80;
}

void BuildRocket(SceneObject& root, const WeaponRow& row) {
  OnChargeRocket& rocket = root.Add<OnChargeRocket>();
  AddFlight(rocket, 0.12f);
  GiveBlast(rocket, 5.5f, "Middle");
  // Needs the body that AddFlight has set up, so it cannot move above that call.
  rocket.rigid = root.Find<RigidBody>();
  rocket.Damage = row.figures.damage;
  rocket.timesForCars = 9;  // one stops any of them
  rocket.speed = 38;
  rocket.lifeTime = 6;
  rocket.immediateExplosionOnCollision = true;
  rocket.distanceDeactivate = row.figures.range / 2;
  rocket.forceDown = {0, -12, 0};
  AddMissileBody(root, Palette::Red, Palette::DarkStone);
}

void BuildHomingMissile(SceneObject& root, const WeaponRow& row) {
  OnChargeExplosionHoming& missile = root.Add<OnChargeExplosionHoming>();
  AddFlight(missile, 0.15f);
  GiveBlast(missile, 4.5f, "Small");
  missile.speed = 24;
  // The time to fly the full range and two seconds more for the detours of homing: a range of 120
  // gives 120 / 24 + 2 = 7. The speed has to be set before, as it is read here.
  missile.lifeTime = row.figures.range / missile.speed + 2;
  missile.maxHeight = 12;
  missile.maxFlyDistance = 50;
  missile.immediatelyExplosionOnCollision = true;
  AddMissileBody(root, Palette::Cyan, Palette::Snow);
}

void BuildBolt(SceneObject& root, const WeaponRow& row) {
  OnChargeArrow_v2& bolt = root.Add<OnChargeArrow_v2>();
  // The collider comes back from AddFlight, so its friction can be changed on the spot.
  AddFlight(bolt, 0.03f).friction = 0;
  bolt.rigid = root.Find<RigidBody>();
  bolt.damageType = DamageType::Kinetic;
  bolt.Damage = row.figures.damage;
  bolt.speed = 75;
  bolt.lifeTime = 12;
  bolt.minDepthOfPenetration = 0.25f;
  bolt.maxDepthOfPenetration = 0.35f;
  bolt.impulseStepPerFrame = 0.01f;
  AddShaft(root, -0.08f, 0, 0.04f, Palette::Metal);
  AddShaft(root, -0.75f, -0.08f, 0.028f, Palette::Wood);
  AddFins(root, -0.68f, 0.14f, Palette::Red);
  AddStreak(root, Palette::White, 0.05f);
}

void BuildDart(SceneObject& root, const WeaponRow&) {
  OnChargeArrow& dart = root.Add<OnChargeArrow>();
  AddFlight(dart, 0.03f);
  dart.damageType = DamageType::Kinetic;
  dart.speed = 55;
  dart.lifeTime = 8;
  // At 55 units a second the dart gets there after about 0.8 seconds, well within its lifetime of
  // 8.
  dart.distanceForEnableGravity = 45;  // and there it drops
  AddShaft(root, -0.26f, 0.06f, 0.025f, Palette::Metal);
  AddFins(root, -0.22f, 0.11f, Palette::Pink);
  AddStreak(root, Palette::Pink, 0.04f);
}

/// It lies flat in its parent.
void AddWaveRing(SceneObject& parent, float radius, float along, const Color& color) {
  constexpr int corners = 48;
  Line& ring = AddLine(SceneObject::Create("ring", &parent), 0.03f, color);
  // The points below are worked out around the ring's own origin, so they must not be read as
  // places in the world, or the ring would stay behind.
  ring.castsShadow = ring.isInWorld = false;
  // Runs up to and including 48: the 49th point falls on the first one and closes the ring.
  // Neighbours are 360 / 48 = 7.5 degrees apart.
  for (int i = 0; i <= corners; ++i)
    ring.points.push_back(Quaternion::Euler(0, 360.0f * i / corners, 0) * Vector3{radius, along, 0});
}

// The length of this list decides both how many clips are registered and how many the wave loads.
constexpr float waveNotes[] = {55, 65.4f, 73.4f};

void BuildSoundWave(SceneObject& root, const WeaponRow& row) {
  constexpr float heardFor = 0.7f;
  OnChargeWave& wave = root.Add<OnChargeWave>();
  // Without a radius there is no ball to touch things with; the boxes below do that work as
  // triggers.
  AddFlight(wave);
  wave.damageType = DamageType::Energy;
  // Crosses its range in 0.7 seconds, so a range of 35 gives a speed of 50. The tones of its sound
  // are made with the same 0.7.
  wave.speed = row.figures.range / heardFor;
  wave.distanceForEnableGravity = 1000;
  wave.colliderGrowFactor = 13;
  wave.particleGrowFactor = 0.2f;
  for (int i = 0; i < std::ssize(waveNotes); ++i)
    wave.dubstepSamples.push_back(Resources::Load<AudioClip>(Join("Sounds/Weapons/Wobble", i)));
  AddWorldSound(root, 50).nearDistance = 8;

  const auto addTrigger = [](SceneObject& object, Vector3 size) {
    BoxCollider& box = object.Add<BoxCollider>();
    box.SetSize(size);
    box.SetTrigger(true);
  };
  addTrigger(root, {0.5f, 0.5f, 0.6f});
  wave.waveDestroyTrigger = SceneObject::Create("front", &root).Add<WaveTriggerController>();
  wave.waveDestroyTrigger->onChargeWave = wave;
  // Half the length of its box, so that the thin trigger starts at the origin and reaches 0.6
  // ahead, while the wide one on the root ends at 0.3. The thin one thus meets what lies straight
  // ahead first.
  wave.waveDestroyTrigger->object.SetLocalPosition({0, 0, 0.3f});
  addTrigger(wave.waveDestroyTrigger->object, {0.01f, 0.01f, 0.6f});

  wave.particleToScale = SceneObject::Create("rings", &root);
  wave.meshForWeakDevice = SceneObject::Create("one ring", &root);
  // Both looks get the first ring. Turned by 90 degrees, a ring faces along the flight, and its
  // `along` becomes a distance on that line.
  for (const Ref<SceneObject>& look : {wave.particleToScale, wave.meshForWeakDevice}) {
    look->SetLocalEulerAngles({90, 0, 0});
    AddWaveRing(*look, 0.23f, 0, Palette::Cyan.WithAlpha(0.9f));
  }
  // The two smaller, fainter rings trail 0.7 and 1.4 behind the first, and only in the full look.
  AddWaveRing(*wave.particleToScale, 0.17f, -0.7f, Palette::Violet.WithAlpha(0.7f));
  AddWaveRing(*wave.particleToScale, 0.11f, -1.4f, Palette::Pink.WithAlpha(0.5f));
}

// One row serves both steps: `build` fills the template, and `launch` becomes the charge type of
// the weapon. All builders share one signature, which is why some leave the weapon row unnamed.
struct ProjectileRow {
  ChargeKind kind;
  ChargeType launch;
  void (*build)(SceneObject& root, const WeaponRow& row);
};
constexpr ProjectileRow projectileRows[] = {
    {ChargeKind::Shell, ChargeType::Remaining, BuildShell},
    {ChargeKind::Rocket, ChargeType::Homing, BuildRocket},  // which is to say: without gravity
    {ChargeKind::Homing, ChargeType::Homing, BuildHomingMissile},
    {ChargeKind::Arrow, ChargeType::Projectile, BuildBolt},
    {ChargeKind::Dart, ChargeType::Remaining, BuildDart},
    {ChargeKind::Wave, ChargeType::Growing, BuildSoundWave}};

}  // namespace

CONTENT_GROUP() {
  // A weapon whose charge is not in the table gets no template here. Each kind stands in the table
  // once, so no id is registered twice.
  for (const WeaponRow& row : WeaponRows())
    for (const ProjectileRow& projectile : projectileRows)
      if (projectile.kind == row.charge)
        content.AddTemplate("Grenade/" + row.offer.id,
                            [&row, &projectile](SceneObject& root) { projectile.build(root, row); });
  for (int i = 0; i < std::ssize(waveNotes); ++i)
    AddSound(
        content, Join("Weapons/Wobble", i),
        [note = waveNotes[i]] {
          // The second tone is 1.12 times as high, 61.6 beside 55 for the first note, and the
          // difference of 6.6 makes the sound throb. The note is captured by value, since the loop
          // variable is gone when this runs.
          return (Buzz(note, 0.7f) + Buzz(note * 1.12f, 0.7f))
              .HighPass(400)
              .LowPass(2200)
              .Rise(0.005f)
              .Fade(0.4f)
              .Drive(3);
        },
        -14);
}

WEAPON_EXTRAS() {
  BaseWeapon& weapon = made.weapon;
  for (const ProjectileRow& projectile : projectileRows)
    if (projectile.kind == made.row.charge) {
      // Weapons that match no row keep the charge they already have.
      weapon.charge.type = projectile.launch;
      weapon.charge.chargePrefab = Resources::Load<SceneObject>("Grenade/" + made.row.offer.id);
    }
  if (made.row.charge == ChargeKind::Shell) weapon.charge.directionModifire = {0, 0.13f, 0};  // true at 18 metres
  if (made.row.charge == ChargeKind::Homing) weapon.WeaponTargetDetector().minAimZoneWidth = 140;
}

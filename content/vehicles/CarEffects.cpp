/*
 * Defines what burns, sparks and splashes on vehicles. AddSmoke and AddFlames make the basic
 * emitters; the templates combine and adjust them, and POOLS registers these templates under the
 * short names by which other code asks for them. AddBoostFlames and AddCarGun instead work on a
 * vehicle that is being assembled, and store what they make in its fields or read their settings
 * from there.
 */
#include "content/vehicles/CarEffects.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/match/Pools.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "content/world/Audio.h"
#include "engine/picture/renderers/Trail.h"
#include "engine/sound/AudioSource.h"
#include "foundation/runtime/FXPlayer.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

constexpr Color soot = Color::Hex(0x2a2a30);

// Changes an emitter that has its looks already, so it comes after the colours and sizes.
void Burst(Particles& particles, int count, Particles::Range speed, float spread) {
  AllAtOnce(particles, count).speed = speed;
  particles.spread = spread;
}

}  // namespace

// `size` is the largest at birth: 0.9 gives puffs between 0.63 and 0.9. The colour starts nearly
// clear, thickens to 0.6 and fades to nothing, so puffs neither pop up nor vanish at once.
Particles& AddSmoke(SceneObject& parent, const Color& color, float rate, float size) {
  Particles& smoke = AddRising(parent, "smoke", "Smoke");
  smoke.rate = rate;
  smoke.lifetime = {1.4f, 2.2f};
  smoke.speed = {1.2f, 2.2f};
  smoke.size = {size * 0.7f, size};
  smoke.sizeAtEnd = 2.6f;
  smoke.radius = 0.3f;
  smoke.spread = 14;
  smoke.colorOverLife = {color.WithAlpha(0.1f), color.WithAlpha(0.6f), color.WithAlpha(0.3f), color.WithAlpha(0)};
  return smoke;
}

// The width of the fire grows with `size`. The emitter is returned so that callers can override
// these values, as AddBoostFlames does.
Particles& AddFlames(SceneObject& parent, float rate, float size) {
  Particles& flames = AddRising(parent, "flames", "Glow");
  flames.rate = rate;
  flames.lifetime = {0.4f, 0.8f};
  flames.speed = {1.4f, 2.6f};
  flames.size = {size * 0.6f, size};
  flames.sizeAtEnd = 0.2f;
  flames.radius = size * 0.5f;
  flames.spread = 12;
  flames.colorOverLife = {Palette::Yellow, Palette::Orange, Palette::Red.WithAlpha(0)};
  return flames;
}

TEMPLATE("Cars/Effects/Smoke_light") { AddSmoke(root, Palette::Concrete, 8, 0.6f); }

TEMPLATE("Cars/Effects/Smoke_hard") {
  AddSmoke(root, soot, 16, 0.9f);
  AddFlames(root, 12, 0.5f);
}

TEMPLATE("Cars/Effects/Smoke_fire") {
  AddSmoke(root, soot, 14, 1.1f);
  AddFlames(root, 36, 1.1f);
}

/// The blast, and the fire in the wreck.
TEMPLATE("Cars/Effects/explosion_car_Destroy") {
  // The rate of 0 leaves no steady fire in this emitter: it gives just the one burst of 40. The
  // fire that burns on is a separate emitter below.
  Burst(AddFlames(root, 0, 3.2f), 40, {3, 9}, 100);
  Particles& debris = AddRising(root, "debris", "Plain");
  debris.mesh = Resources::Load<Mesh>("Shapes/Box");
  debris.color = soot;
  debris.size = {0.12f, 0.35f};
  debris.lifetime = {1.2f, 1.8f};
  debris.turn = {-500, 500};
  debris.gravity = {0, -14, 0};
  Burst(debris, 24, {6, 13}, 55);
  AddSmoke(root, soot, 10, 1.3f);
  AddFlames(root, 26, 1.3f);

  AudioSource& sound = AddWorldSound(root, 150);
  sound.clip = Resources::Load<AudioClip>("Sounds/Weapons/Explosion");
  sound.nearDistance = 15;
  // Switching the effect on is enough to sound it.
  sound.playsOnEnable = true;
}

TEMPLATE("Cars/Effects/CrashSparks") {
  Particles& sparks = AddRising(root, "sparks", "Glow");
  sparks.color = Palette::Yellow;
  sparks.size = {0.08f, 0.2f};
  sparks.lifetime = {0.3f, 0.7f};
  sparks.gravity = {0, -12, 0};
  Burst(sparks, 26, {4, 10}, 80);
}

TEMPLATE("Cars/Effects/BulletOnMetal") {
  Particles& sparks = AddRising(root, "sparks", "Glow");
  // It is left to the FXPlayer below, which is given both the particles and the sound.
  sparks.playsByItself = false;
  sparks.color = Palette::Yellow;
  sparks.size = {0.04f, 0.1f};
  sparks.lifetime = {0.15f, 0.35f};
  sparks.gravity = {0, -12, 0};
  Burst(sparks, 6, {2, 6}, 180);

  FXPlayer& effect = root.Add<FXPlayer>();
  // Must be the name under which POOLS adds this template.
  effect.poolID = "BulletOnMetal";
  effect.FXSettings.particleSystem = sparks;
  effect.FXSettings.audioClips = {Resources::Load<AudioClip>("Sounds/Impacts/Bodywork")};
  effect.FXSettings.duration = 0.5f;
  effect.audioSource = AddWorldSound(root, 50);
  effect.audioSource->nearDistance = 5;
}

TEMPLATE("Cars/Effects/Spray") {
  Particles& drops = AddRising(root, "drops", "Glow");
  drops.color = Palette::White;
  drops.size = {0.08f, 0.25f};
  drops.lifetime = {0.6f, 1.1f};
  drops.gravity = {0, -12, 0};
  Burst(drops, 70, {5, 11}, 40);
}

// The first name is what users ask for, the second the template. CrashEffects in Cars.cpp is given
// "CrashSparks" and "CarSpray", so renaming them here means renaming them there.
POOLS() {
  pools.Add("CarSpray", "Cars/Effects/Spray", 2);
  pools.Add("CrashSparks", "Cars/Effects/CrashSparks", 2);
  pools.Add("BulletOnMetal", "Cars/Effects/BulletOnMetal", 6, true);
  // For these the pool has the last part of the template's path as its name.
  for (const char* name : {"Smoke_light", "Smoke_hard", "Smoke_fire", "explosion_car_Destroy"})
    pools.Add(name, Join("Cars/Effects/", name), 1);
}

TEMPLATE("BBCrown") {
  Add(root, {{}, {0.9f, 0.25f, 0.9f}, Palette::Yellow, "Cylinder"});
  // Five points, 72 degrees apart, make the full circle. The same turn places each one and makes
  // it face outwards.
  for (int i = 0; i < 5; ++i) {
    const Vector3 turn{0, i * 72.0f, 0};
    Add(root, {Quaternion::Euler(turn) * Vector3{0, 0.25f, 0.36f},
               {0.2f, 0.3f, 0.14f},
               Palette::Yellow,
               "Box",
               "Plain",
               turn});
  }
}

void AddBoostFlames(CarBehavior& car, SceneObject& exhaust, float side) {
  // The left pipe comes first in both lists, so flames and trails with the same index belong to
  // the same pipe.
  for (const float x : {-side, side}) {
    Particles& flames = AddFlames(exhaust, 70, 0.5f);
    flames.object.SetLocalPosition({x, 0, -0.2f});
    flames.object.SetLocalEulerAngles({0, 180, 0});
    // The car holds these emitters in boostParticles and has to start them itself.
    flames.playsByItself = false;
    flames.movesAlong = true;
    flames.radius = 0.03f;
    flames.lifetime = {0.15f, 0.3f};
    flames.speed = {4, 6};
    car.boostParticles.push_back(flames);

    Trail& trail = SceneObject::Create("trail", &exhaust).Add<Trail>();
    trail.object.SetLocalPosition({x, 0, 0});
    trail.materials = {Resources::Load<Material>("Materials/Line")};
    // The trail has no length to begin with; the car reaches it through boostTrails.
    trail.duration = 0;
    trail.step = 0.5f;
    trail.color = Palette::Cyan.WithAlpha(0.7f);
    trail.castsShadow = false;
    car.boostTrails.push_back(trail);
  }
  exhaust.SetActive(false);  // until the first boost
}

// `objForDirectionShoot` must be set before the call, since it is dereferenced at once. The weapon
// is added to that object, so it points where the muzzle points.
void AddCarGun(EntityBehavior& car) {
  SceneObject& muzzle = *car.objForDirectionShoot;
  BaseWeapon& gun = muzzle.Add<BaseWeapon>();
  gun.weaponType = WeaponType::VehicleGun;
  gun.damageSource = 45;
  gun.maxDistance = 150;
  // Equal limits keep the spread constant. It is copied here, so a later change of the car's
  // weaponSpread does not reach the gun.
  gun.minSpreadWeapon = gun.maxSpreadWeapon = car.weaponSpread;
  gun.particleTransform = gun.pointForShoot = SceneObject::Create("shots", &muzzle);
  gun.charge.chargePrefab = Resources::Load<SceneObject>("Effects/Tracer");
  AddShots(muzzle, "Vehicles/Gun");
}

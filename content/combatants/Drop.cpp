/*
 * Fits a player with two sets of parts: the sky effects of his free fall, and the place and sparks
 * of his revival. Both functions build objects beneath the player, leave them switched off or not
 * playing, and store them in fields through which other code can start them.
 */
#include "content/combatants/Drop.h"

#include "combatants/movement/FreeFallController.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "world/atmosphere/WeatherParticles.h"

namespace {

/// They hang in the air ahead of whoever falls.
Particles& AddPassing(SceneObject& parent, const char* name, const char* material, Vector3 middle, float radius) {
  // No speed of their own: the sense of movement has to come from the one who falls. The object
  // stays inactive until its controller shows it.
  Particles& passing = AddParticles(parent, name, material);
  passing.object.SetLocalPosition(middle);
  passing.speed = {0, 0};
  passing.radius = radius;
  passing.object.SetActive(false);
  return passing;
}

}  // namespace

void AddFreeFall(PlayerBehavior& player) {
  FreeFallController& fall = SceneObject::Create("free fall", &player.object).Add<FreeFallController>();
  // The controller must not run while the player is on the ground, so it starts disabled.
  fall.SetEnabled(false);
  player.freeFallController = fall;

  Particles& clouds = AddPassing(fall.object, "clouds", "Smoke", {0, -30, 0}, 45);
  // Four a second that live 4 to 6 seconds make some 16 to 24 clouds at a time. Their opacity goes
  // from 0 to 0.35 and back to 0, so none pops in or out.
  clouds.rate = 4;
  clouds.lifetime = {4, 6};
  clouds.size = {8, 16};
  clouds.colorOverLife = {Palette::White.WithAlpha(0), Palette::White.WithAlpha(0.35f), Palette::White.WithAlpha(0)};
  fall._cloudParticles = clouds.object;

  Particles& hail = AddPassing(fall.object, "hail", "Bright", {0, -10, 0}, 12);
  hail.mesh = Resources::Load<Mesh>("Shapes/Box");
  hail.lifetime = {1, 2};
  hail.turn = {-300, 300};
  hail.color = Palette::Snow;
  // Size and amount are given to this component rather than to the particles themselves.
  Particle_Hails& hailstones = hail.object.Add<Particle_Hails>();
  hailstones.size = 0.04f;
  hailstones.amount = 25;
  fall._hailsParticles = hail.object;

  // The drops stay active inside an inactive parent, and the controller receives the parent, so
  // one switch shows them.
  SceneObject& view = SceneObject::Create("before the camera", &fall.object);
  view.SetActive(false);
  Particles& drops = AddParticles(view, "drops", "Bright");
  drops.object.SetLocalPosition({0, 0, 5});
  drops.object.SetLocalEulerAngles({-90, 0, 0});
  drops.mesh = Resources::Load<Mesh>("Shapes/Box");
  drops.movesAlong = true;
  drops.rate = 0;
  drops.duration = 1;
  // Three bursts within the one second, 0.35 apart, in place of a steady rate.
  drops.bursts = {{0}, {0.35f}, {0.7f}};
  drops.lifetime = {0.3f, 0.5f};
  drops.speed = {12, 18};
  drops.spread = 4;
  drops.color = Palette::White;
  Particle_SkydiveDrops& passing = drops.object.Add<Particle_SkydiveDrops>();
  passing.size = 0.016f;
  passing.radius = 4;
  fall._skydiveDropsParticle = view;
}

void AddRevival(PlayerBehavior& player) {
  constexpr float reach = 2;
  SceneObject& place = SceneObject::Create("place of help", &player.object);
  place.tag = "ResurrectionTrigger";
  place.SetLayer(GameLayers::DontUseAim);
  SphereCollider& trigger = place.Add<SphereCollider>();
  trigger.SetCenter({0, 0.5f, 0});
  trigger.SetRadius(reach);
  trigger.SetTrigger(true);
  // Inactive from the start, so that a healthy player offers nothing to help with.
  place.SetActive(false);
  player.resurrectionTrigger = trigger;
  player.resurrectionHPSettings = {100, 75, 50, 25};

  // The sparks hang on the player and not on the place of help, so they can still be seen once
  // that place is switched off.
  Particles& sparks = AllAtOnce(AddRising(player.object, "back on his feet", "Bright"), 24);
  sparks.playsByItself = false;
  sparks.mesh = Resources::Load<Mesh>("Shapes/Box");
  sparks.radius = 0.6f;
  sparks.isDisc = true;
  sparks.lifetime = {0.6f, 1.2f};
  sparks.size = {0.06f, 0.12f};
  sparks.sizeAtEnd = 0;
  sparks.speed = {1.5f, 3};
  sparks.spread = 10;
  sparks.color = Palette::Green;
  player._resurrectionParticles = sparks;
}

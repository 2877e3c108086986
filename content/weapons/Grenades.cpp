/*
 * Makes the templates of thrown grenades and the display that shows where one will land. Each row
 * of the catalogue gives a template with a component for its kind, a body, sounds, a model and a
 * blast; fire grenades then have part of that blast replaced by a burning zone. The display is a
 * dashed line for the path and, at its end, a fan for the reach of the blast.
 */
#include "content/Builder.h"
#include "content/catalogue/Supplies.h"
#include "content/sounds/Wave.h"
#include "content/weapons/Charges.h"
#include "content/world/Audio.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Texture.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "weapons/effects/ExplosionEffects.h"
#include "weapons/explosives/FieldOfView.h"
#include "weapons/explosives/StickyCharges.h"
#include "weapons/explosives/TrajectoryUI.h"

/// Grenades once they are thrown, and the arc that shows their way. In the hand they are HeldGrenades.cpp.
namespace {

// Kinds without a component of their own, such as Fuse and Fire, get the plain one. The caller
// sets the shared fields through the base reference.
OnChargeExplosion& AddGrenadeOfKind(SceneObject& root, GrenadeKind kind) {
  if (kind == GrenadeKind::Sticky) return root.Add<OnChargeExplosionAdhesive>();
  if (kind == GrenadeKind::Remote) return root.Add<OnChargeExplosionWidhDetonator>();
  if (kind == GrenadeKind::Mine) return root.Add<OnChargeMine>();
  return root.Add<OnChargeExplosion>();
}

// Grenades that go off by time tick in a loop. Mines and remote ones pass false, so their clip
// does not repeat.
void AddTicking(SceneObject& root, bool goesOn) {
  AudioSource& sound = AddWorldSound(root, 16);
  sound.clip = Resources::Load<AudioClip>("Sounds/Weapons/Fuse");
  sound.isLooping = goesOn;
  root.Add<GrenadeSoundController>();
}

void BuildThrownGrenade(SceneObject& root, const GrenadeRow& row) {
  const bool waits = row.kind == GrenadeKind::Mine || row.kind == GrenadeKind::Remote;
  OnChargeExplosion& grenade = AddGrenadeOfKind(root, row.kind);
  grenade.strengthOfThrow = 20;
  grenade.distanceForEnableGravity = 1000;  // it falls when it leaves its path
  // A path ends just before the surface: what has to touch it flies on.
  if (row.kind != GrenadeKind::Fuse) grenade._reboundSpeed = -0.4f;
  // Mines and remote grenades lie for 180 seconds, fire has 8, and the rest, fuse and sticky, have
  // 2.6.
  grenade.lifeTime = waits ? 180 : row.kind == GrenadeKind::Fire ? 8 : 2.6f;
  if (!waits) grenade.layerForEnableIcon = GameLayers::ShotMask;
  // AddFlight comes before the two lines below, because they use the RigidBody without checking
  // that it was found.
  AddFlight(grenade, 0.1f).bounce = 0.3f;
  root.Find<RigidBody>()->isRotationFrozen = false;
  root.Find<RigidBody>()->angularDrag = 12;
  AddStreak(root, Palette::White, 0.08f);
  AddTicking(root, !waits);

  // Larger than in the hand, to be seen from afar. What sticks looks away from the surface.
  SceneObject& model =
      Copy(*Resources::Load<SceneObject>("ShopGuns/" + row.offer.Model()), {.name = "model", .parent = &root});
  model.SetLocalScale(Vector3::One * 1.6f);
  // The model alone is turned; the root, with its body and collider, keeps its direction.
  if (row.kind == GrenadeKind::Mine) model.SetLocalEulerAngles({90, 0, 0});

  // Ends the work for every kind but Fire, so all that follows is for fire grenades only.
  if (row.kind != GrenadeKind::Fire) return GiveBlast(grenade, row.radius, BlastFor(row.radius));
  grenade.isZombieGrenade = row.offer.id == "Weapon_ZombieGrenade";
  const std::string look = grenade.isZombieGrenade ? "Gas" : "Fire";
  GiveBlast(grenade, row.radius, look);
  // Written after GiveBlast, so that these values stand whatever it sets: the fire does not push
  // anybody.
  grenade.explosionForce = grenade.explosionUpForce = 0;
  grenade.damageType = DamageType::Fire;
  // "Zone_Gas" for the zombie grenade and "Zone_Fire" for the others, in step with the look of the
  // blast.
  grenade.zoneEffectName = "Zone_" + look;
  grenade.immediatelyExplosionFlatSurface = grenade.immidiateDestroyIfMortall = true;
}

}  // namespace

CONTENT_GROUP() {
  // Twins are left out here, yet HeldGrenades.cpp builds a held grenade for them too and finds the
  // thrown one by its model. The path therefore has to be made of the model and not of the id. The
  // builder refers to the row, which must outlive it.
  for (const GrenadeRow& row : GrenadeRows())
    if (!row.offer.IsTwin())
      content.AddTemplate("Grenade/" + row.offer.Model(), [&row](SceneObject& root) { BuildThrownGrenade(root, row); });
  AddSound(content, "Weapons/Fuse", [] { return Tone(1750, 0.3f).Rise(0.003f).Fade(0.02f); }, -29);
}

// --- The arc ---

ASSET(Texture, "Effects/Dash") {
  // Ten of the sixteen columns stay opaque and the last six are made faint, which gives one dash
  // and one gap. Repeating the texture along the line makes the row of dashes.
  asset.Resize(16, 2, Palette::White);
  asset.repeats = true;
  for (int x = 10; x < 16; ++x)
    for (int y = 0; y < 2; ++y) asset.SetPixel(x, y, Palette::White.WithAlpha(0.15f));
}

ASSET(Material, "Materials/Dashes") {
  asset.shader = "Line";
  asset.textures["_MainTex"] = Resources::Load<Texture>("Effects/Dash");
}

ASSET(Material, "Materials/BlastReach") {
  asset.shader = "Line";
  asset.colors["_Color"] = Palette::Red.WithAlpha(0.5f);
}

TEMPLATE("GrenadeTrajectoryUI") {
  TrajectoryUI& display = root.Add<TrajectoryUI>();
  display.defaulTrajectoryColor = Palette::Red;
  display.defaulAreaColor = Palette::Red.WithAlpha(0.5f);

  // The dots run along the arc itself.
  Line& arc = SceneObject::Create("arc", &root).Add<Line>();
  arc.materials = {Resources::Load<Material>("Materials/Dashes")};
  arc.castsShadow = false;
  arc.width = 0.04f;
  arc.endWidth = 0.16f;
  display._trajectoryLine = arc;
  GrenadeDotLine& dots = arc.object.Add<GrenadeDotLine>();
  dots.lineRnderer = arc;
  dots.maxDistance = dots.maxTiling = 1;
  dots.scrollSpeed = 2;
  display._grenadeDotLine = dots;

  constexpr float eyeHeight = 0.5f, kerb = 0.15f;  // what is as low as that neither hides nor ends it
  // The landing point is made first because the reach hangs from it and so moves along with it.
  display._explosionPoint = SceneObject::Create("landing", &root);
  FieldOfView& reach = SceneObject::Create("reach", display._explosionPoint.Get()).Add<FieldOfView>();
  reach.object.SetLocalPosition({0, eyeHeight, 0});
  reach.obstacleMask = GameLayers::CameraMask;
  reach.viewMeshFilter = SceneObject::Create("fan", &reach.object).Add<MeshRenderer>();
  // The fan hangs from the raised eye, so its own height is 0.15 - 0.5 = -0.35, which puts it 0.15
  // above the landing point.
  reach.viewMeshFilter->object.SetLocalPosition({0, kerb - eyeHeight, 0});
  reach.viewMeshFilter->mesh = Resources::Load<Mesh>("Shapes/Square");  // until it has made its own
  reach.viewMeshFilter->materials = {Resources::Load<Material>("Materials/BlastReach")};
  reach.viewMeshFilter->castsShadow = false;
  // The reach is hidden to begin with; the display holds a reference to it all the same.
  reach.object.SetActive(false);
  display._explosionVisualise = reach;
}

/*
 * Equips a player with a jetpack, cameras for the weapon in first person and a sensor for dashes.
 * AddGear builds the three and links the first two to the player's components. The group at the
 * end makes the jetpack's mesh, which AddJetpack finds by its path, so the path must be the same
 * in both places.
 */
#include "content/combatants/Gear.h"

#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/Palette.h"
#include "content/picture/Emitters.h"
#include "content/weapons/Shapes.h"
#include "controls/aiming/SwitchFPSCamera.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "weapons/effects/WeaponParts.h"

namespace {

// Shared by the mesh and the flames, so that each jet stays under its tank when the distance
// changes.
constexpr float tankAside = 0.115f;

// The side is -1 or 1, which puts the jet at -0.115 or 0.115. Its height of -0.3 lies just below
// the nozzle, which is centred at -0.24, is 0.1 high and so ends at -0.29.
Particles& AddJet(SceneObject& fire, float side) {
  Particles& jet = AddParticles(fire, "jet", "Bright");
  jet.object.SetLocalPosition({side * tankAside, -0.3f, 0});
  jet.object.SetLocalEulerAngles({100, 0, 0});
  jet.mesh = Resources::Load<Mesh>("Shapes/Box");
  jet.movesAlong = true;
  jet.rate = 35;
  jet.spread = 6;
  jet.lifetime = {0.3f, 0.5f};
  jet.size = {0.09f, 0.14f};
  jet.sizeAtEnd = 0.2f;
  jet.speed = {1.5f, 2.2f};
  jet.colorOverLife = {Palette::White, Palette::Yellow, Palette::Orange, Palette::Red};
  return jet;
}

JetpackBehavior& AddJetpack(SceneObject& chest) {
  SceneObject& pack = AddWeaponPart(chest, "JetPack", "Figures/Meshes/Jetpack").object;
  pack.SetLocalPosition({0, 0.2f, -0.25f});
  pack.SetActive(false);
  // The fire has a switch of its own inside the pack: a worn pack can be without flames, and
  // hiding the pack hides them as well.
  SceneObject& fire = SceneObject::Create("fire", &pack);
  fire.SetActive(false);
  auto& jets = fire.Add<jetpackPartickleMagick>();
  jets.leftParticle = AddJet(fire, -1);
  jets.rightParticle = AddJet(fire, 1);
  JetpackBehavior& jetpack = pack.Add<JetpackBehavior>();
  jetpack.reactiveFire = fire;
  return jetpack;
}

SwitchFPSCamera& AddWeaponCameras(SceneObject& eyes) {
  using enum WeaponTypeSpecific;
  SceneObject& mount = SceneObject::Create("weapon cameras", &eyes);
  SwitchFPSCameraPosition& stances = mount.Add<SwitchFPSCameraPosition>();
  // The stances act on the mount, which carries the whole set, so every camera in it shifts alike.
  stances._currentCamera = mount;
  stances._listFPSPosition = {{PlayerState::Stand, {}, 0.2f},
                              {PlayerState::Crouch, {}, 0.2f},
                              {PlayerState::Liedown, {0, 0.05f, -0.08f}, 0.4f}};

  SwitchFPSCamera& set = SceneObject::Create("set", &mount).Add<SwitchFPSCamera>();
  set.object.SetActive(false);
  // The first pair is spelled out because it fixes the type of the list; the second can then do
  // with braces.
  for (const auto& [kind, fieldOfView] : {std::pair(Rifles, 55.0f), {SniperRifles, 45.0f}}) {
    Camera& camera = SceneObject::Create(ToText(kind), &set.object).Add<Camera>();
    // These cameras draw the first-person layer alone and do not clear the colour, so the weapon
    // appears over the picture that is already there. The near distance of 0.02 keeps parts close
    // to the eye from being cut off.
    camera.layers = GameLayers::Of(GameLayers::FirstPerson);
    camera.order = 0.5f;
    camera.clearsColor = false;
    camera.fieldOfView = fieldOfView;
    camera.nearDistance = 0.02f;
    camera.farDistance = 3;
    set._listFPSCamera.push_back({kind, camera});
  }
  return set;
}

/// It begins above what he can step on.
void AddDashSensor(SceneObject& character) {
  SceneObject& sensor = SceneObject::Create("dash sensor", &character);
  sensor.SetLayer(GameLayers::IgnoreRay);
  // Centred at 1.2 and 0.6 high, the box reaches from 0.9 to 1.5 above his feet, and from 0.25 to
  // 0.55 ahead of him.
  AddBox(sensor, {0, 1.2f, 0.4f}, {0.3f, 0.6f, 0.3f}).SetTrigger(true);
  sensor.Add<DashCollider>();
}

}  // namespace

// The movement controller, the chest and the camera pivot must be there before this call, since
// all three are dereferenced without a check.
void AddGear(PlayerBehavior& player) {
  player.object.Find<ThirdPersonController>()->jetpack = AddJetpack(*player.chestTransform);
  player.fpsCamera = AddWeaponCameras(*player.fpsCamPivot);
  AddDashSensor(player.object);
}

CONTENT_GROUP() {
  // The back plate comes first, then a tank, a cap and a nozzle for either side.
  std::vector<Block> blocks{{{0, 0.02f, 0.07f}, {0.34f, 0.34f, 0.1f}, Palette::DarkStone}};
  for (const float x : {-tankAside, tankAside}) {
    blocks.push_back({{x, 0.02f, 0}, {0.19f, 0.42f, 0.19f}, Palette::Metal, "Cylinder"});
    blocks.push_back({{x, 0.25f, 0}, {0.14f, 0.06f, 0.14f}, Palette::Red, "Cylinder"});
    blocks.push_back({{x, -0.24f, 0}, {0.12f, 0.1f, 0.12f}, Palette::Ink, "Cylinder"});
  }
  AddMergedMesh(content, "Figures/Meshes/Jetpack", blocks);
}

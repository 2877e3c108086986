/*
 * Builds the lobby's scenery, gold, sparks, sun and main camera, and describes the prefab of the
 * player who stands there. AddLobbyStage puts the scene together from the helpers above it and
 * hands back the camera. The figure is not added there; it comes from the template at the end. The
 * two fit through their numbers alone: planks and figure lie at the origin, which the camera
 * faces, so moving one means moving the others.
 */
#include "content/lobby/Stage.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/combatants/Wardrobe.h"
#include "content/figures/human/Human.h"
#include "content/picture/Build.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Quaternion.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioListener.h"
#include "foundation/GameLayers.h"
#include "lobby/scene/LobbyCharacter.h"
#include "lobby/scene/LobbyDecorations.h"

namespace {

// Blocks are given by middle and size, so the sand, with its middle at -0.5 and a height of 1, has
// its top at 0. The grass rises to 0.08 and the water stays at -0.7. The planks end at 0.06, the
// height at which the player template puts its figure, so change the two together.
void AddBeach(SceneObject& beach) {
  AddStatic(beach, {{0, -0.5f, 6}, {30, 1, 20}, Palette::Sand});
  AddStatic(beach, {{-2, -0.42f, 11.5f}, {22, 1, 9}, Palette::Grass});
  AddStatic(beach, {{0, -1.2f, 60}, {400, 1, 300}, Palette::Water}).castsShadow = false;
  for (int i = 0; i < 7; ++i) AddStatic(beach, {{0, 0.02f, -2.2f + i * 0.62f}, {2.6f, 0.08f, 0.56f}, Palette::Wood});

  AddHouse(beach, {-7, 0.05f, 13}, {{6, 3.2f, 5}, Palette::Plaster, Palette::Red}, 20);
  AddHouse(beach, {6.4f, 0.05f, 14.5f}, {{5.5f, 3, 4.6f}, Palette::Cyan, Palette::DarkWood}, -25);
  AddPalm(beach, {-5.2f, 0, 5.5f}, 4.4f, 250);
  AddPalm(beach, {6.4f, 0, 7.5f}, 4.6f, 30);
  AddTree(beach, {-2.6f, 0.05f, 15.5f}, 1.1f);
  AddBush(beach, {-3.2f, 0.05f, 9.5f}, 1.2f);
  AddBush(beach, {3.1f, 0.05f, 9.2f});
  AddFlowers(beach, {1.9f, 0.05f, 8.4f}, Palette::Pink);
  AddFlowers(beach, {-1.7f, 0.05f, 8}, Palette::Yellow);
  AddCrate(beach, {-2.5f, 0, 3}, 0.9f, 14);
  AddBarrel(beach, {-3.6f, 0, 3.4f}, Palette::Orange);
  AddRock(beach, {4.6f, -0.1f, 5.5f}, 0.8f, 40);
  for (const Vector3 islet : {Vector3{-70, -1, 110}, Vector3{55, -1, 140}}) AddHill(beach, islet, {38, 16, 24});
}

// Builds the same six bars twice, see-through under one object and solid under the other, so that
// LobbyGold can switch a whole version with one object.
void AddGoldPile(Vector3 place) {
  SceneObject& pile = SceneObject::Create("gold");
  pile.SetPose(place, Quaternion::Euler(0, 25, 0));
  LobbyGold& gold = pile.Add<LobbyGold>();
  gold.firstOn = SceneObject::Create("fading in", &pile);
  gold.secondOn = SceneObject::Create("bars", &pile);
  for (const Vector3 bar :
       {Vector3{-0.2f, 0, 0}, {0, 0, 0}, {0.2f, 0, 0}, {-0.1f, 0.1f, 0}, {0.1f, 0.1f, 0}, {0, 0.2f, 0}}) {
    const Vector3 middle = bar + Vector3::Up * 0.05f, size{0.17f, 0.1f, 0.4f};
    // Slightly smaller, so that its faces lie inside those of the solid bar and do not flicker
    // against them when both are shown.
    Add(*gold.firstOn, {middle, size * 0.98f, Palette::Yellow}).materials = {
        Resources::Load<Material>("Lobby/FadingGold")};
    Add(*gold.secondOn, {middle, size, Palette::Yellow});
  }
  gold.firstOn->SetActive(false);
  gold.secondOn->SetActive(false);
}

void AddSparks() {
  SceneObject& air = SceneObject::Create("sparks");
  air.SetPose({0, 1, 3}, Quaternion::Look(Vector3::Up, Vector3::Forward));
  Particles& particles = air.Add<Particles>();
  particles.materials = {Resources::Load<Material>("Materials/Glow")};
  particles.radius = 4;
  auto& sparks = air.Add<Partikle_Lobby_Volume_Sparks>();
  sparks.speed = 0.15f;
  sparks.amount = 5;
  sparks.lifetime = 6;
  // Clear at both ends, so that a spark fades in and out instead of popping up.
  sparks.colorOverLifetime = {Palette::Yellow.WithAlpha(0), Palette::White, Palette::Yellow.WithAlpha(0)};
}

}  // namespace

Camera& AddLobbyStage() {
  AddBeach(SceneObject::Create("beach"));
  AddGoldPile({1.45f, 0, 2.4f});
  AddSparks();
  AddSun(42, 28);

  Camera& camera = SceneObject::Create("view").Add<Camera>();
  camera.isMain = true;
  // The mask is turned round: the camera draws whatever is not on these four layers.
  camera.layers = ~GameLayers::Of(GameLayers::Interface, GameLayers::ShopCar, GameLayers::Loading, GameLayers::Tools);
  camera.fieldOfView = 33;
  camera.object.SetPosition({0, 1.4f, -5});
  camera.object.LookAt({0, 1.15f, 0});
  camera.object.Add<AudioListener>();
  return camera;
}

ASSET(Material, "Lobby/FadingGold") { asset.shader = "Glass"; }

/// Every weapon is held as those of its kind are.
ASSET(LobbyWeaponSettings, "LobbyWeaponSettings") {}

TEMPLATE("Prefabs/Lobby/LobbyPlayerControllerNew") {
  SceneObject& figure = human::AddPerson(root, "figure", "Lobby");
  figure.SetPose({0, 0.06f, 0}, Quaternion::Euler(0, 196, 0));
  figure.Add<LobbyPlayerAnimationController>();
  AddWardrobe(figure);

  LobbyPlayerGunManager& guns = root.Add<LobbyPlayerGunManager>();
  guns._weaponHolder = figure.Descendant("Weapon");
  guns.animatorWrapper = figure.Add<PlayerAnimatorWrapper>();
  guns.animatorWrapper->_animator = figure.Find<Animator>();
  guns.animatorWrapper->shopPlayer = true;

  GameObjectForRotation& parts = root.Add<GameObjectForRotation>();
  parts.playerRotation = figure;
  // The name hangs on the root and not on the figure, so it keeps its place while playerRotation
  // turns.
  parts.floatingName = SceneObject::Create("name", &root);
  parts.floatingName->SetLocalPosition({0, 2.12f, 0});
}

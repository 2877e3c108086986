/*
 * Makes loot chests and trays out of simple boxes, registers them as templates and pools, and sets
 * up the objects that run chests in a match. The tables boxRows and trayRows drive most of it: a
 * row's name is both the end of the template path and the key of the pool, and the names of the
 * trays also go to the ChestController. Templates and pools are registered in separate blocks, so
 * a chest outside the tables has to be entered in both. The match piece creates the
 * ChestController and, below it, the PVPChestManager.
 */
#include "content/Palette.h"
#include "content/match/Match.h"
#include "content/match/Pools.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/sound/AudioClip.h"
#include "foundation/GameLayers.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/ChestItemsPreset.h"
#include "inventory/chests/PVPChestBehavior.h"
#include "inventory/chests/PVPChestManager.h"
#include "inventory/generation/ChestPointController.h"
#include "inventory/generation/SettingsChest.h"

namespace {

/// Nobody runs into a chest or shoots at it: its collider only tells whether it is in sight.
ChestItemsPreset& MakeChest(SceneObject& root) {
  // The layer must agree with the masks set in the match piece below, which add DontUseAim to the
  // camera's layers. On a layer outside those masks a chest would be missed.
  root.tag = "star";
  root.SetLayer(GameLayers::DontUseAim);
  AddBox(root, {0, 0.15f, 0}, {1, 0.4f, 1}).SetTrigger(true);
  return root.Add<ChestItemsPreset>();
}

/// Items float above it: two large ones at the back, four small ones in front.
void BuildTray(SceneObject& root, const Color& color) {
  ChestItemsPreset& tray = MakeChest(root);
  // The runners reach from the floor up to 0.08, where the boards begin. The boards are 0.28 wide
  // at steps of 0.34, which leaves gaps of 0.06.
  for (const float x : {-0.85f, 0.0f, 0.85f}) Add(root, {{x, 0.04f, 0}, {0.14f, 0.08f, 1.3f}, Palette::DarkWood});
  for (const float z : {-0.51f, -0.17f, 0.17f, 0.51f}) Add(root, {{0, 0.11f, z}, {1.9f, 0.06f, 0.28f}, color});
  for (const Vector3 place : {Vector3{0, 0.6f, 0.15f}, {0, 1.05f, 0.5f}})
    tray.bigItemPoints.push_back(AddPlace(root, "point", place));
  // The list keeps this order, which is not left to right; sorting it would give each index
  // another place.
  for (const float x : {-0.24f, 0.7f, -0.7f, 0.24f})
    tray.smallItemPoints.push_back(AddPlace(root, "point", {x, 0.42f, -0.4f}));
}

// Heights are fractions of size.y: the body ends at 0.76 and the lid runs from 0.74 to 1, so they
// overlap and no seam opens. For the airdrop, 1.2 high, that is 0.912 and 0.888. Unlike a tray, a
// box gets no item points.
void BuildBox(SceneObject& root, Vector3 size, const Color& color, const Color& trim) {
  MakeChest(root);
  Add(root, {{0, size.y * 0.38f, 0}, {size.x, size.y * 0.76f, size.z}, color});
  Add(root,
      {{0, size.y * 0.87f, 0}, {size.x + 0.06f, size.y * 0.26f, size.z + 0.06f}, color * Color{0.8f, 0.8f, 0.8f, 1}});
  for (const float side : {-1.0f, 1.0f}) {
    // The straps stand 0.05 out from the body at front and back, the lid only 0.03, and they end
    // at 1.02 of the height, so they show all around the lid.
    Add(root, {{side * size.x * 0.32f, size.y * 0.51f, 0}, {0.11f, size.y * 1.02f, size.z + 0.1f}, trim});
    Add(root, {{0, size.y * 0.68f, side * (size.z / 2 + 0.04f)}, {0.16f, 0.18f, 0.05f}, trim, "Box", "Bright"});
  }
}

/// Red, and so high that it shows the way over the woods.
void AddSmokeColumn(SceneObject& parent) {
  // At 9 puffs a second, each living 5 to 7 seconds, some 45 to 63 are in the air at once, and at
  // speeds of 4 to 6 they climb about 20 to 42. The smoke does not loop: after 120 seconds no new
  // puffs come and the last ones fade.
  Particles& smoke = AddRising(parent, "smoke", "Smoke");
  smoke.loops = false;
  smoke.duration = 120;
  smoke.rate = 9;
  smoke.lifetime = {5, 7};
  smoke.size = {1.2f, 2};
  smoke.sizeAtEnd = 3.5f;
  smoke.speed = {4, 6};
  smoke.spread = 6;
  smoke.turn = {-20, 20};
  smoke.colorOverLife = {Palette::Red.WithAlpha(0.7f), Palette::Red.WithAlpha(0.45f), Palette::Red.WithAlpha(0)};
}

// `pool` is also part of the template path, so renaming a row changes both.
struct BoxRow {
  const char* pool;
  Vector3 size;
  Color color, trim;
};
constexpr BoxRow boxRows[] = {
    {"RAVLOChest_LOOTBOX", {0.8f, 0.5f, 0.55f}, Palette::DarkStone, Palette::Orange},
    {"RAVLOChest_AIRDROP", {1.4f, 1.2f, 1.4f}, Palette::Red, Palette::White},
    {"PVPChest_Common", {1.1f, 0.6f, 0.7f}, Palette::Pine, Palette::White},
    {"PVPChest_Clothes", {1.1f, 0.6f, 0.7f}, Palette::Blue, Palette::Metal},
    {"PVPChest_Legendary", {1.3f, 0.6f, 0.7f}, Palette::Violet, Palette::Yellow},
};
constexpr std::pair<const char*, Color> trayRows[] = {{"LootPallet", Palette::Wood}, {"LootRack", Palette::Metal}};

WorldText& AddSign(SceneObject& root, float height, float size) {
  return AddWorldText(AddPlace(root, "text", {0, height, 0}), size);
}

}  // namespace

CONTENT_GROUP() {
  // The builders hold `row` by reference. This works because it refers to an element of a table at
  // namespace scope; with a local table they could not run later.
  for (const BoxRow& row : boxRows)
    content.AddTemplate(Join("Chests/", row.pool), [&](SceneObject& root) {
      BuildBox(root, row.size, row.color, row.trim);
      // The string_view makes this compare letters, where two plain pointers would be compared by
      // address. The name must be spelled as in boxRows, or the airdrop loses its smoke.
      if (std::string_view(row.pool) == "RAVLOChest_AIRDROP") AddSmokeColumn(root);
    });
  for (const auto& row : trayRows)
    content.AddTemplate(Join("Chests/", row.first), [&](SceneObject& root) { BuildTray(root, row.second); });
}

TEMPLATE("Chests/PreviewBetterWeaponChest") {
  ChestItemsPreset& chest = MakeChest(root);
  chest.bigItemPoints = {AddPlace(root, "point", {0, 0.8f, 0})};
  // Large and small items share the single place, so an item of either size floats at the middle,
  // 0.8 up.
  chest.smallItemPoints = chest.bigItemPoints;
  Particles& light = SceneObject::Create("light", &root).Add<Particles>();
  light.object.SetLocalPosition({0, 0.3f, 0});
  light.object.SetLocalEulerAngles({-90, 0, 0});
  light.materials = {Resources::Load<Material>("Materials/Glow")};
  light.lifetime = {2, 2};
  light.spread = 0;
  // Invisible at both ends of its fixed life of 2, so the light neither pops up nor breaks off.
  light.colorOverLife = {Palette::White.WithAlpha(0), Palette::White.WithAlpha(0.11f), Palette::White.WithAlpha(0)};
  chest.particlesForBetterWeapon = light.object.Add<BarrelField_FX_Settings>();
  chest.particlesForBetterWeapon->ps = light;
  chest.particlesForBetterWeapon->heigth = 1.6f;
}

TEMPLATE("Chests/PVPChestBehavior") { root.Add<PVPChestBehavior>(); }

TEMPLATE("Chests/PVPChestIcon") {
  using enum PVPChestIcon;
  PVPChestIconUI& sign = root.Add<PVPChestIconUI>();
  sign.icon = Add(root, {{0, 0.25f, 0}, {0.8f, 0.8f, 1}, Palette::White, "Square", "Line"});
  sign.icon->castsShadow = false;
  sign.timer = AddSign(root, 0.8f, 0.25f);
  // Only the first pair spells out its type. The list takes its element type from it, and the bare
  // braces that follow rely on that, so whichever entry stands first must keep the std::pair.
  for (const auto& [type, model] : {std::pair(Armor, "Armor_Body02"),
                                    {Pistols, "Weapon_Pistol04"},
                                    {Rifles, "Weapon_Lmg01"},
                                    {Supplies, "Medkit_Kit"},
                                    {Shotguns, "Weapon_Shotgun03"},
                                    {SniperRifles, "Weapon_Rocket01"}})
    sign._textureList.push_back({type, Resources::Load<Texture>(Join("AtlasShopGuns/", model))});
}

POOLS() {
  for (const BoxRow& row : boxRows) pools.Add(row.pool, Join("Chests/", row.pool), 1);
  for (const auto& [name, color] : trayRows) pools.Add(name, Join("Chests/", name), 2);
  // These templates stand outside the tables, so their names are repeated here and must match the
  // paths above.
  for (const char* name : {"PreviewBetterWeaponChest", "PVPChestBehavior", "PVPChestIcon"})
    pools.Add(name, Join("Chests/", name), 1);
}

/// For whoever authors the places of loot by hand.
TEMPLATE("ChestSystem/BoxChest") {
  Add(root, {{0, 0.25f, 0}, {1, 0.5f, 1}, Palette::Yellow});
  root.Add<SettingsChestPoint>();
  root.Add<ChestPointInfo>().text = AddSign(root, 1, 0.5f);
}
TEMPLATE("ChestSystem/Points") {
  root.Add<SettingsChestPointController>();
  root.Add<ChestPointController>();
}

MATCH_PIECE(70) {
  SceneObject& object = SceneObject::Create("chests");
  object.Add<NetView>().number = 14;
  ChestController& chests = object.Add<ChestController>();
  // True exactly when the set-up brings rehearsed loot. _settings takes the same reference, so the
  // flag and the settings cannot disagree.
  chests.rehearsesRoyale = bool(match.setUp.rehearsedLoot);
  chests.isRehearsalEndless = match.setUp.isLootEndless;
  chests._settings = match.setUp.rehearsedLoot;
  // Both chests and loot previews are put on DontUseAim, so the two masks need that layer besides
  // the camera's own.
  chests.layersMaskChest = chests.layersMaskItemPreview =
      GameLayers::CameraMask | GameLayers::Of(GameLayers::DontUseAim);
  for (const auto& [name, color] : trayRows) chests.chestItemsPresetNames.push_back(name);
  // One texture for each rarity, in the order in which All() lists them; the number is not used,
  // so the position in the list is all that ties a texture to its rarity. The names are those
  // under which Gloss.cpp makes the textures.
  for (const auto& [rarity, number] : MembersOf(RareType{}).All())
    chests.itemGloss.push_back(Resources::Load<Texture>("Chests/Gloss/" + rarity));
  chests.soundPickUpItem = Resources::Load<AudioClip>("Sounds/Interface/Open");

  Line& line = SceneObject::Create("pick-up line", &object).Add<Line>();
  line.materials = {Resources::Load<Material>("Materials/Line")};
  // The line widens fivefold towards its end, from 0.003 to 0.015.
  line.width = 0.003f;
  line.endWidth = 0.015f;
  line.castsShadow = false;
  chests.arrowLineForPickUpUI = line;

  SceneObject::Create("refilling chests", &object).Add<PVPChestManager>();
}

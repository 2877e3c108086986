/*
 * Lays out a fenced yard and the chest settings that go with it: two chests with named contents
 * and three rows of drawn ones, the low grade nearest the spawn places and the high grade
 * farthest. The scene loads the settings by their path when it adds the match, so the path must
 * read the same in both places. The chests are placed by hand, so keep them clear of the walls and
 * inside the fence.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/inventory/LootTables.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/world/Props.h"

/// A fenced yard to try the loot of the battle royale in: `./play --scene Loot --room NAME`.
namespace {

void AddDrawnChests(SettingsChest& loot, TypeChest grade, float z) {
  // The number is taken before the template is pushed: with two templates already listed the row
  // gets 2, and the push at the end puts its template at that index.
  ListGroupChest row{.listChest = {}, .templateNumber = static_cast<int>(loot.listSettingGroupChest.size())};
  for (const float x : {-13.0f, -6.5f, 6.5f, 13.0f}) row.listChest.push_back({grade, {x, 0, z}, {}, 2, 3});
  loot.listGroupChest.push_back(row);
  loot.listSettingGroupChest.push_back(LootTemplate(grade));
}

void BuildLootYard(SceneObject& yard) {
  constexpr float reach = 20;
  AddSolid(yard, {{0, -1, 0}, {300, 2, 300}, Palette::Grass});
  AddStatic(yard, {{0, 0.005f, 2}, {4, 0.02f, 30}, Palette::Sand});
  for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f}) {
    SceneObject& side = AddPlace(yard, "side", {}, turn);
    AddFence(side, {-reach, 0, reach}, {reach, 0, reach});
    // i * i % 3 is 0 for -3, 0 and 3 and 1 for the rest, so the trees stand 24 or 26.5 out, behind
    // the fence at 20.
    for (int i = -3; i <= 3; ++i) AddTree(side, {i * 7.5f, 0, reach + 4 + (i * i % 3) * 2.5f}, 1.2f);
  }
  for (const float side : {-1.0f, 1.0f}) {
    AddWall(yard, {side * 10, 0, 6.5f}, 5, 1.4f);
    AddCrate(yard, {side * 17, 0, -4}, 1.2f, 20);
    AddBarrel(yard, {side * 16, 0, -6}, Palette::Blue);
  }
}

}  // namespace

ASSET(SettingsChest, "Inventory/LootYard") {
  AddFixedChest(asset, {0, 0, 0}, {"RAVLO_Armor_Hat03"});
  AddFixedChest(asset, {0, 0, 12},
                {"RAVLO_Weapon_Rifle01", "RAVLO_Upgrade_Sight01", "RAVLO_Weapon_Frag01", "RAVLO_Medkit_Kit"});
  AddDrawnChests(asset, TypeChest::LOW, -3);
  AddDrawnChests(asset, TypeChest::MID, 4);
  AddDrawnChests(asset, TypeChest::HIGH, 16);
}

SCENE("Loot") {
  AddSun();
  AddCameraRig({-12, 9, -20}, {0, 0, 3});
  ShareSpawns(AddMatch({TypeGame::TestScene, Resources::Load<SettingsChest>("Inventory/LootYard")}),
              SpawnsAt({{-3, 0, -11}, {-1, 0, -11}, {1, 0, -11}, {3, 0, -11}}));
  BuildLootYard(SceneObject::Create("yard"));
  AddMatchHud();
}

ARENA("Loot") {
  arena.title = {"Loot", "Добыча"};
  arena.map = {{-60, -60, 120, 120}, 256};
}

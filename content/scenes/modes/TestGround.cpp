// Sets up a small fenced ground with two houses, the test controllers and a battle royale. The
// ground object carries the controllers as components, while their fences and chest places hang
// from those. The match and its hud come last, since AddRoyale needs the hud to work on.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/Royale.h"
#include "content/world/Props.h"
#include "devtools/testing/TestSceneController.h"
#include "inventory/generation/ChestPointController.h"

/// Where a battle royale is tried out without waiting for anybody: the developer's tools lead there from the lobby.
namespace {

// Half the width of the fenced square; houses, trees, crates, chests and spawn places are all
// written to lie within it.
constexpr float reach = 30;

void AddBorders(SceneObject& ground) {
  ZoneLimitationForTestMode& limits = ground.Add<ZoneLimitationForTestMode>();
  // The four sides are built below this one object, so whoever holds the limits reaches the whole
  // fence through it.
  limits._borders = AddPlace(ground, "borders");
  for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f})
    AddFence(AddPlace(*limits._borders, "side", {}, turn), {-reach, 0, reach}, {reach, 0, reach});
}

void AddTestChests(SceneObject& ground) {
  TestSceneController& test = ground.Add<TestSceneController>();
  // The test controller refers to a ChestPointController on the same object, which must be added
  // before the list can be filled.
  test._testController = ground.Add<ChestPointController>();
  for (const float x : {-9.0f, -3.0f, 3.0f, 9.0f})
    test._testController->listChestInfo.push_back({.type = TypeChest::LOOTBOX, .chestPosition = {x, 0, 4}});
}

void BuildGround(SceneObject& ground) {
  AddSolid(ground, {{0, -1, 0}, {300, 2, 300}, Palette::Grass});
  AddHouse(ground, {-16, 0, 14}, {.wall = Palette::Plaster, .roof = Palette::Red}, 180);
  AddHouse(ground, {16, 0, 14}, {.wall = Palette::Plaster, .roof = Palette::Blue}, 180);
  AddWall(ground, {0, 0, 14}, 6, 1.4f);
  for (const float x : {-24.0f, -12.0f, 12.0f, 24.0f}) {
    AddTree(ground, {x, 0, 24}, 1.3f);
    // x serves again as the last argument, so each of the four crates gets a different one.
    AddCrate(ground, {x, 0, -14}, 1.3f, x);
  }
}

}  // namespace

SCENE("TestGround") {
  SceneObject& ground = AddLevel("ground");
  BuildGround(ground);
  AddBorders(ground);
  AddTestChests(ground);
  AddCameraRig({-12, 9, -20}, {0, 0, 3});
  ShareSpawns(AddMatch({TypeGame::TestScene}), SpawnsAt({{-6, 0, -8}, {-2, 0, -8}, {2, 0, -8}, {6, 0, -8}}));
  // The one flight crosses the middle from x -80 to x 80 at a height of 180, inside the width of
  // 200.
  AddRoyale(AddMatchHud(), {.width = 200, .flights = {{{-80, 180, 0}, {80, 180, 0}}}, .lastPlaces = {{}}});
}

ARENA("TestGround") {
  arena.title = {"Test ground", "Испытательная площадка"};
  arena.map = {{-60, -60, 120, 120}, 256};
  arena.isForTraining = false;
}

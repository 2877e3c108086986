#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/world/Air.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"

/// The first arena: a small island with a watchtower in its middle. It looks the same from two opposite sides, so that
/// both teams find the same cover. Twelve spots stay free for spawn points: the corners, the middles of the sides and
/// four places around the tower.
namespace {

constexpr float waterLevel = -1.3f;

/// Everything that the two halves have in common is built twice, turned by half a turn.
void BuildHalf(SceneObject& half) {
  AddHouse(half, {-11.6f, 0, 11.4f}, {{6, 3.2f, 5}, Palette::Plaster, Palette::Red}, 180);
  AddStairs(half, {-15.75f, 0, 7}, 1.4f, 3.92f);  // up to the roof, over its edge
  AddSolid(half, {{-15.75f, 1.96f, 13.46f}, {1.4f, 3.92f, 1.4f}, Palette::Stone});
  AddSolid(half, {{-14.3f, 3.62f, 12.9f}, {1, 0.25f, 1.6f}, Palette::Wood}, Surface::Wood);  // and back over it
  AddHouse(half, {11.5f, 0, 11.6f}, {{5.5f, 3, 4.6f}, Palette::Cyan, Palette::DarkWood}, 90);

  AddWall(half, {0, 0, 10.5f}, 6.4f, 2.2f);  // no base is seen from the other
  AddWall(half, {-4.2f, 0, 13.6f}, 3, 2.2f, 90);
  AddWall(half, {4.2f, 0, 13.6f}, 3, 2.2f, 90);
  AddWall(half, {11.5f, 0, 3.6f}, 4, 1.3f, 25);

  AddCrate(half, {-11, 0, 4}, 1.5f, 12);
  AddCrate(half, {-9.6f, 0, 4.4f}, 1.1f, -20);
  AddCrate(half, {-10.9f, 1.5f, 4}, 0.9f, 30);
  AddCrate(half, {5.6f, 0, 17.4f}, 1.4f, 5);
  AddCrate(half, {15.6f, 0, 5.6f}, 1.2f, 40);
  AddBarrel(half, {-12.4f, 0, 3.4f}, Palette::Orange);
  AddBarrel(half, {14.4f, 0, 7}, Palette::Blue);
  AddBarrel(half, {13.4f, 0, 7.5f}, Palette::Red);

  AddTree(half, {-19, 0, 5}, 1.2f);
  AddTree(half, {-5.5f, 0, 19.2f}, 1.3f);
  AddTree(half, {8.6f, 0, 19}, 1.1f);
  AddTree(half, {18.6f, 0, 10.4f}, 1.25f);
  AddTree(half, {-19.4f, 0, 12.5f}, 1);
  AddBush(half, {-7.4f, 0, 15.4f}, 1.2f);
  AddBush(half, {15.9f, 0, 11.8f});
  AddBush(half, {2.8f, 0, 19.3f}, 1.3f);
  AddFlowers(half, {-8, 0, 8.9f}, Palette::Yellow);
  AddFlowers(half, {8.1f, 0, 10.2f}, Palette::Pink);
  AddFlowers(half, {-15.2f, 0, 14.6f}, Palette::White);
  AddFence(half, {-21.2f, 0, 7}, {-21.2f, 0, 14});
  AddFence(half, {11, 0, 20.9f}, {16, 0, 20.9f});

  AddPalm(half, {-23.4f, -0.5f, 1.5f}, 4.6f, 250);
  AddPalm(half, {-17.5f, -0.5f, 22.6f}, 4, 320);
  AddPalm(half, {19.6f, -0.5f, 20.6f}, 4.8f, 40);
  AddPalm(half, {1.5f, -0.5f, 24}, 4.2f, 10);
  AddRock(half, {-22.5f, -0.9f, 18.8f}, 1.4f, 30);
  AddRock(half, {23.8f, -0.7f, 13}, 1.2f, 70);
  AddRock(half, {11.5f, -1.2f, 27}, 1.7f, 15);
}

/// Ways out of the water, and one up to the grass.
void BuildBeach(SceneObject& beach) {
  const auto slope = [&](float width, Vector3 top, Vector3 bottom) {
    AddSlope(beach, width, top, bottom, Palette::Sand, 3);  // nobody gets under it
  };
  slope(10, {0, 0, 21.95f}, {0, -0.99f, 28});
  slope(43.4f, {0, -1, 28}, {0, -3, 34});
  for (const float x : {-23.6f, 23.6f}) slope(3.8f, {x, -1, 25.48f}, {x, -3, 31.5f});
}

/// Grass on sand on a sea bed, each a few blocks wide so that the shore is not straight.
void BuildGround(SceneObject& ground) {
  const auto layer = [&](float top, float reach, const Color& color) {
    constexpr float thickness = 3;
    const Vector2 sizes[] = {{2, 1.55f}, {1.55f, 2}, {1.82f, 1.82f}};
    float step = 0;  // a hair apart, so that equal tops do not flicker
    for (const Vector2 size : sizes) {
      AddSolid(ground, {{0, top - thickness / 2 - step, 0}, {size.x * reach, thickness, size.y * reach}, color});
      step += 0.004f;
    }
  };
  layer(0, 22, Palette::Grass);
  layer(-0.5f, 25, Palette::Sand);
  layer(-1, 28, Palette::Sand);
  for (const float side : {0.0f, 90.0f, 180.0f, 270.0f}) BuildBeach(AddPlace(ground, "beach", {}, side));

  // Paths from the tower to the four shores.
  for (int i = 0; i < 9; ++i)
    for (const float side : {-1.0f, 1.0f}) {
      const float way = side * (5 + i * 2.0f), bend = i % 2 * 0.3f;
      AddStatic(ground, {{bend, 0.01f, way}, {1.9f, 0.04f, 1.5f}, Palette::Sand});
      AddStatic(ground, {{way, 0.01f, bend}, {1.5f, 0.04f, 1.9f}, Palette::Sand});
    }
  AddSolid(ground, {{0, 0.02f, 0}, {8, 0.08f, 8}, Palette::Concrete});
}

void BuildTower(SceneObject& tower) {
  constexpr float height = 6;
  for (const float x : {-1.7f, 1.7f})
    for (const float z : {-1.7f, 1.7f})
      AddSolid(tower, {{x, height / 2, z}, {0.5f, height, 0.5f}, Palette::DarkWood}, Surface::Wood);
  for (const float y : {2.0f, 4.2f})
    for (const float side : {-1.7f, 1.7f}) {
      AddStatic(tower, {{0, y, side}, {3.6f, 0.24f, 0.2f}, Palette::Wood});
      AddStatic(tower, {{side, y, 0}, {0.2f, 0.24f, 3.6f}, Palette::Wood});
    }
  AddSolid(tower, {{0, height + 0.15f, 0}, {5, 0.3f, 5}, Palette::Wood}, Surface::Wood);
  for (const float side : {-2.4f, 2.4f}) {  // a rail with a gap for the ladder on each side
    AddSolid(tower, {{side, height + 0.8f, 0}, {0.2f, 1, 5}, Palette::DarkWood}, Surface::Wood);
    for (const float x : {-1.65f, 1.65f})
      AddSolid(tower, {{x, height + 0.8f, side}, {1.7f, 1, 0.2f}, Palette::DarkWood}, Surface::Wood);
  }
  for (const float x : {-2.1f, 2.1f})
    for (const float z : {-2.1f, 2.1f})
      AddStatic(tower, {{x, height + 1.7f, z}, {0.25f, 2.8f, 0.25f}, Palette::DarkWood});
  for (int i = 0; i < 3; ++i)
    AddStatic(tower, {{0, height + 3.2f + i * 0.5f, 0}, {6.0f - i * 1.8f, 0.5f, 6.0f - i * 1.8f}, Palette::Red});
  AddStatic(tower, {{0, height + 5.6f, 0}, {0.14f, 2.4f, 0.14f}, Palette::White});
  AddStatic(tower, {{0.75f, height + 6.3f, 0}, {1.4f, 0.9f, 0.08f}, Palette::Yellow});
  AddLadder(tower, {0, 0, -2.65f}, height + 0.3f);
  AddLadder(tower, {0, 0, 2.65f}, height + 0.3f, 180);
}

void BuildPier(SceneObject& pier) {
  for (int i = 0; i < 12; ++i)
    AddSolid(pier, {{0, -0.47f, i * 0.8f}, {2.4f, 0.16f, 0.7f}, Palette::Wood}, Surface::Wood);
  for (int i = 0; i < 4; ++i)
    for (const float x : {-1.1f, 1.1f})
      AddStatic(pier, {{x, -1.6f, i * 2.8f}, {0.24f, 3.4f, 0.24f}, Palette::DarkWood});
  SceneObject& boat = AddPlace(pier, "boat", {3.1f, waterLevel, 6}, 8);
  AddSolid(boat, {{0, 0.1f, 0}, {1.7f, 0.5f, 3.6f}, Palette::White}, Surface::Wood);
  AddStatic(boat, {{0, 0.1f, 2.1f}, {1.1f, 0.5f, 0.8f}, Palette::White});
  AddStatic(boat, {{0, 0.42f, 0}, {1.9f, 0.14f, 3.8f}, Palette::Blue});
  for (const float z : {-0.9f, 0.5f}) AddStatic(boat, {{0, 0.5f, z}, {1.5f, 0.12f, 0.5f}, Palette::Wood});
}

SpawnCollection NorthernSpawns() {
  return {SpawnsAt({{-1, 0, 16}, {1, 0, 16}, {0, 0, 18}}), SpawnsAt({{16, 0, 16}, {13.5f, 0, 17}}, {0, 0, 15}),
          SpawnsAt({{-16, 0, 16}, {-13.5f, 0, 17}}, {0, 0, 15})};
}

void AddSpawnPoints(SpawnPointChief& chief) {
  const auto around = [](Vector3 place, Vector3 view = {}) {  // the same place as each of the four sides sees it
    SpawnPointGroup group;
    for (int quarter = 0; quarter < 4; ++quarter) {
      const Quaternion side = Quaternion::Euler(0, quarter * 90.0f, 0);
      group.listPoints.push_back(SpawnAt(side * place, side * view));
    }
    return group;
  };
  // From the corners a house hides the middle: they look along the shore.
  chief.deathMatchSpawnPoints = {around({0, 0.1f, 16}), around({5.5f, 0.1f, 5.5f}), around({16, 0.1f, 16}, {0, 0, 15})};
  chief.blueTeamSpawnPoints = NorthernSpawns();
  chief.redTeamSpawnPoints = Opposite(NorthernSpawns());
}

void BuildIsland() {
  SceneObject& island = AddLevel("island");
  AddCameraRig({-25, 15, -35}, {0, 1.5f, 0});

  AddSurroundings("Sea");
  AddSpawnPoints(AddMatch());

  BuildGround(AddPlace(island, "ground", {}));
  AddSea(island, waterLevel);
  AddUnseenWalls(island, {60, 60});
  BuildTower(AddPlace(island, "tower", {}));
  BuildHalf(AddPlace(island, "north", {}));
  BuildHalf(AddPlace(island, "south", {}, 180));
  BuildPier(AddPlace(island, "pier", {-7, 0, -24.5f}, 180));
  AddHorizon(island);
  AddSunShafts();

  AddFixedCameras(AddMatchHud(), {{{20, 13, 27}}, {{-22, 9, 17}}});
}

}  // namespace

SCENE("pvp1_island") { BuildIsland(); }

ARENA("pvp1_island") {
  arena.name = "Island";
  arena.title = {"Island", "Остров"};
  arena.map.ground = {-60, -60, 120, 120};
  const SpawnCollection flanks{SpawnsAt({{-17, 0, -1}, {-17, 0, 1}}), SpawnsAt({{17, 0, -1}, {17, 0, 1}})};
  arena.sites = ArenaSites{.hill = {{0, 0, 0}, 3.6f},
                           .points = {{{-14, 0, 0}, 2.8f}, {{0, 0, 0}, 3.6f}, {{14, 0, 0}, 2.8f}},
                           .fort = {{0, 0, 7}, 2.8f},
                           .defenders = {NorthernSpawns(), NorthernSpawns()},
                           .attackers = {Opposite(NorthernSpawns()), flanks}};
  arena.chests.Weapons({0, 6.3f, 0});
  for (const float side : {-1.0f, 1.0f}) {
    arena.chests.Supplies({side * 19, 0, side * 4}, 90);
    arena.chests.Armor({side * 2.5f, 0, side * 13.5f});
  }
}

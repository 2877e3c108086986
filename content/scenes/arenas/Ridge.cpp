#include "content/Builder.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Meshes.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"

/// The arena for two teams of tanks: a ridge with three passes lies between them. Hills to shoot from and ruins to hide
/// behind stand so that no line of sight is long.
namespace ridge {

using namespace City;

constexpr float halfWidth = 64, halfLength = 88;
constexpr Color stones[] = {Palette::Stone, Color::Hex(0xa9a89a), Color::Hex(0x98a18a)};

/// Too steep for tracks. Narrower from layer to layer, with grass on top.
void Crag(const Lot& lot, Vector2 size, int layers) {
  for (int i = 0; i < layers; ++i) {
    const float shrink = 1 - 0.12f * static_cast<float>(i);
    lot.Mass({0, 2.6f * static_cast<float>(i), 0}, {size.x * shrink, 2.6f, size.y * shrink}, stones[i % 3], "Grained");
  }
  const float shrink = 1 - 0.12f * static_cast<float>(layers - 1);
  lot.Mass({0, 2.6f * static_cast<float>(layers), 0}, {size.x * shrink, 0.3f, size.y * shrink}, Palette::Leaf);
}

/// A flat top that a way leads up to from the front and from behind. A wall on it covers a hull.
void Hill(const Lot& lot) {
  constexpr float height = 2.4f, width = 15, depth = 12, run = 12;
  lot.Mass({}, {width, height, depth}, Palette::Grass);
  for (const int side : {0, 2})
    lot.At({}, side).Fit([](SceneObject& place) {
      AddSlope(place, width, {0, 0, -depth / 2 - run}, {0, height, -depth / 2}, Palette::Leaf, 1);
    });
  for (const float x : {-5.0f, 5.0f}) lot.Mass({x, height, 0}, {4, 1.2f, 0.8f}, Palette::Sand, "Bricks");
}

/// What is left of a house: three walls, one of them broken.
void Ruin(const Lot& lot) {
  const Color wall = lot.Pick(pastels);
  lot.Mass({-5, 0, 0}, {0.7f, 4.2f, 9}, wall, "Bricks");
  lot.Mass({0, 0, 4.4f}, {10, 3, 0.7f}, wall, "Bricks");
  lot.Mass({-3, 3, 4.4f}, {4, 1.6f, 0.7f}, wall, "Bricks");
  lot.Mass({5, 0, 2.4f}, {0.7f, 2.2f, 4.6f}, wall, "Bricks");
  lot.Cover({0, 0, 0}, {10, 9}, Palette::Plaster, 1, "Slabs");
  Rocks(lot.At({3, 0, -3}));
}

/// What both teams find alike.
void Half(const Lot& half) {
  Hall(half.At({0, 0, -81}, 2), {44, 7, 10}, olive, "TANKS");
  half.Cover({0, 0, -66}, {84, 18}, Palette::Concrete, 1, "Slabs");
  for (const float x : {-50.0f, 50.0f}) Drum(half.At({x, 0, -80}), 7, 6, Palette::Metal);
  Hill(half.At({-22, 0, -34}));
  Hill(half.At({34, 0, -24}));
  Crag(half.At({6, 0, -40}), {12, 9}, 2);
  Crag(half.At({-48, 0, -46}), {14, 12}, 3);
  Crag(half.At({52, 0, -48}), {12, 14}, 2);
  Ruin(half.At({26, 0, -52}, 2));
  Ruin(half.At({-4, 0, -22}, 1));
  Ruin(half.At({-46, 0, -18}, 2));
  for (const Lot& container : half.At({10, 0, -57}).Row(2, 60)) Container(container, container.Pick(gaudy));
  for (const Vector3 place : {Vector3{-58, 0, -34}, {18, 0, -34}, {58, 0, -32}, {-8, 0, -42}, {58, 0, -12}})
    Fir(half.At(place));
  for (const Lot& flag : half.At({0, 0, -74}).Row(2, 50)) Flag(flag, 9, Palette::Orange);

  // Half of the ridge; the middle pass is the widest.
  Crag(half.At({18, 0, 0}), {18, 10}, 2);
  Crag(half.At({50, 0, 0}), {22, 12}, 3);
}

void Rim(const Lot& ground) {
  for (int side = 0; side < 4; ++side) {
    const float depth = side % 2 ? halfWidth : halfLength, length = side % 2 ? halfLength : halfWidth;
    for (float x = -length - 8; x < length + 8; x += 18)
      Crag(ground.At({}, side).At({x + 9, 0, -depth - 9}), {18.2f, 18}, ground.At({x, 0, depth}).Pick({4, 5, 6}, side));
  }
}

const Masonry& Ridge() {
  static const Masonry all = Whole([](const Lot& ground) {
    ground.Mass({0, -1, 0}, {2 * halfWidth + 8, 1, 2 * halfLength + 8}, Palette::Grass);
    Rim(ground);
    Half(ground);
    Half(ground.At({}, 2));
  });
  return all;
}

CONTENT_GROUP() { AddMeshes(content, "Ridge", Ridge()); }

/// As far apart as tanks are long.
SpawnCollection BaseSpawns() {
  return {SpawnsAt({{-9, 0, -66}, {0, 0, -66}, {9, 0, -66}, {18, 0, -66}, {-18, 0, -66}}),
          SpawnsAt({{-38, 0, -66}, {-29, 0, -66}, {-38, 0, -72}, {-29, 0, -72}, {-47, 0, -66}}),
          SpawnsAt({{38, 0, -66}, {29, 0, -66}, {38, 0, -72}, {29, 0, -72}, {47, 0, -66}})};
}

SCENE("tank1_ridge") {
  SceneObject& level = AddLevel("ridge", 50);
  SetMood(Mood::Overcast);
  AddMasonry(level, "Ridge", Ridge());
  AddUnseenWalls(level, {halfWidth, halfLength});
  AddCameraRig({-40, 30, -80}, {0, 2, 0});
  AddSurroundings("Wind");
  SpawnPointChief& spawns = AddMatch({TypeGame::tanks});
  spawns.blueTeamSpawnPoints = BaseSpawns();
  spawns.redTeamSpawnPoints = Opposite(BaseSpawns());
  spawns.deathMatchSpawnPoints = BaseSpawns();
  AddFixedCameras(AddMatchHud(), {{{34, 26, 50}}, {{-40, 18, 30}}});
}

ARENA("tank1_ridge") {
  arena.name = "Ridge";
  arena.title = {"Ridge", "Гряда"};
  arena.isForTraining = false;  // its mode has no opponents for one alone
  arena.map.ground = {-105, -105, 210, 210};
  arena.view = {{-56, 46, -96}, {0, 0, -10}};
}

}  // namespace ridge

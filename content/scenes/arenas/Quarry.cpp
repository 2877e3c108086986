/*
 * Builds the quarry as one set of masonry, then a scene that shows it and the arena entry for its
 * modes. The shapes are described on lots, whose second argument counts quarter turns; one half is
 * described towards -z and laid a second time after two of them. The finished masonry is made once
 * and shared by the content group, which registers its meshes, and by the scene, which places it
 * under the same name. The flag positions serve both the paving and the sites of the modes.
 */
#include "content/Builder.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Meshes.h"
#include "content/scenes/city/Signs.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"

/// The arena for two teams of mechs: a quarry with a flag on each of its three floors. Rocks and walls as high as a
/// mech part them.
namespace quarry {

using namespace City;

constexpr float halfWidth = 66, halfLength = 90;
// Symmetric under a half turn, so both teams have equally far to go.
constexpr Vector3 flags[] = {{-40, 0, -12}, {0, 0, 0}, {40, 0, 12}};
constexpr Color rocks[] = {Palette::Sand, Color::Hex(0xdfbf8c), Color::Hex(0xcf9f6c)};

/// Narrower from layer to layer.
void Mesa(const Lot& lot, Vector2 size, int layers) {
  for (int i = 0; i < layers; ++i) {
    // Each layer loses a tenth of the full size, not of the one below. Ten layers are the limit:
    // the tenth is left with 0.1 of the size, and an eleventh would have none.
    const float shrink = 1 - 0.1f * static_cast<float>(i);
    lot.Mass({0, 3.0f * static_cast<float>(i), 0}, {size.x * shrink, 3, size.y * shrink}, rocks[i % 3], "Grained");
  }
}

void Rim(const Lot& ground) {
  for (int side = 0; side < 4; ++side) {
    // Even sides close the short ends, odd ones the long sides, so depth and length change places.
    const float depth = side % 2 ? halfWidth : halfLength, length = side % 2 ? halfLength : halfWidth;
    // Steps of 18 with rocks 18.2 wide leave no slit between neighbours. Each is 18 deep and
    // centred 9 beyond the edge, so its foot begins exactly where the unseen walls stand.
    for (float x = -length - 8; x < length + 8; x += 18)
      Mesa(ground.At({}, side).At({x + 9, 0, -depth - 9}), {18.2f, 18},
           ground.At({x, 0, depth}, 0).Pick({7, 8, 9, 10}, side));
  }
}

void AddWheel(SceneObject& place) {
  // The height of the hub is also the radius, so the wheel rests on the ground. The turn lays the
  // cylinder's axis along x.
  constexpr Vector3 hub{0, 1.2f, 0}, turn{0, 0, 90};
  AddSolid(place, {hub, {2 * hub.y, 1.4f, 2 * hub.y}, Palette::Ink, "Cylinder", "Plain", turn});
  AddStatic(place, {hub, {1, 1.5f, 1}, Palette::Metal, "Cylinder", "Plain", turn});
}

void DumpTruck(const Lot& lot) {
  lot.Mass({0, 1.4f, 0}, {5.6f, 1.4f, 10}, Palette::Yellow);
  lot.Mass({0, 2.8f, 1.6f}, {6.4f, 2.2f, 7}, Palette::Orange);
  // The cab is at the -z end, which makes that the front; the window lies on its face at -4.8.
  lot.Mass({-1.2f, 2.8f, -3.8f}, {2.6f, 2.2f, 2}, Palette::White);
  lot.Trim({-1.2f, 3.4f, -4.85f}, {2.2f, 1.2f, 0.1f}, Palette::WindowGlass);
  for (const Lot& wheel : lot.Grid(2, 3, {4.8f, 3.3f})) wheel.Fit(AddWheel);
}

/// What both teams find alike.
void Half(const Lot& half) {
  Hall(half.At({0, 0, -78}, 2), {36, 12, 14}, Palette::Metal, "MECHS");
  for (const float x : {-44.0f, 44.0f}) Drum(half.At({x, 0, -76}), 9, 12, Palette::Orange);
  Mesa(half.At({-22, 0, -34}), {16, 12}, 4);
  Mesa(half.At({20, 0, -42}), {12, 18}, 3);
  Mesa(half.At({48, 0, -30}), {14, 14}, 5);
  Mesa(half.At({-52, 0, -44}), {12, 12}, 3);
  Mesa(half.At({20, 0, -10}), {7, 14}, 3);
  DumpTruck(half.At({-6, 0, -24}, 1));
  for (const Lot& container : half.At({6, 0, -56}).Row(3, 10.4f)) Container(container, container.Pick(gaudy));
  for (const Lot& lamp : half.At({0, 0, -62}).Row(4, 26)) Lamp(lamp);
}

const Masonry& Quarry() {
  // Built on the first call and kept; later calls return the same object.
  static const Masonry all = Whole([](const Lot& ground) {
    ground.Mass({0, -1, 0}, {2 * halfWidth + 8, 1, 2 * halfLength + 8}, rocks[0], "Sand");
    Rim(ground);
    Half(ground);
    Half(ground.At({}, 2));
    // Laid here and not in Half, since the list already holds both sides and the turned copy would
    // lay each a second time.
    for (const Vector3 flag : flags) ground.Cover(flag, {16, 16}, Palette::Concrete, 1, "Slabs");
  });
  return all;
}

CONTENT_GROUP() { AddMeshes(content, "Quarry", Quarry()); }

/// A mech is six metres wide, and each player of a team reserves three places.
SpawnCollection BaseSpawns() {
  // Places are 9 apart, which leaves 3 between mechs. Eighteen places at three each are enough for
  // six players. The middle group has just one place at z -56, as containers stand on that line.
  return {SpawnsAt({{-45, 0, -66}, {-36, 0, -66}, {-27, 0, -66}, {-45, 0, -56}, {-36, 0, -56}, {-27, 0, -56}}),
          SpawnsAt({{-18, 0, -66}, {-9, 0, -66}, {0, 0, -66}, {9, 0, -66}, {18, 0, -66}, {-18, 0, -56}}),
          SpawnsAt({{27, 0, -66}, {36, 0, -66}, {45, 0, -66}, {27, 0, -56}, {36, 0, -56}, {45, 0, -56}})};
}

SCENE("mech2_quarry") {
  SceneObject& level = AddLevel("quarry", 60);
  SetMood(Mood::Heat);
  AddMasonry(level, "Quarry", Quarry());
  AddUnseenWalls(level, {halfWidth, halfLength});
  AddCameraRig({-40, 30, -80}, {0, 2, 0});
  AddSurroundings("Wind");
  SpawnPointChief& spawns = AddMatch({TypeGame::WalkingRobots});
  spawns.blueTeamSpawnPoints = BaseSpawns();
  spawns.redTeamSpawnPoints = Opposite(BaseSpawns());
  spawns.deathMatchSpawnPoints = BaseSpawns();
  AddFixedCameras(AddMatchHud(), {{{34, 26, 50}}, {{-40, 18, 30}}});
}

ARENA("mech2_quarry") {
  arena.name = "Quarry";
  arena.title = {"Quarry", "Карьер"};
  arena.isForTraining = false;  // its mode has no opponents for one alone
  arena.map.ground = {-110, -110, 220, 220};
  arena.view = {{-60, 50, -100}, {0, 0, -4}};
  // The paving reaches 8 from the flag, so the circle goes slightly past its straight edges but
  // not into its corners.
  constexpr float reach = 9;
  arena.sites = ArenaSites{.hill = {flags[1], reach},
                           .points = {{flags[0], reach}, {flags[1], reach}, {flags[2], reach}},
                           .fort = {flags[1], reach},
                           .defenders = {BaseSpawns(), BaseSpawns()},
                           .attackers = {Opposite(BaseSpawns()), Opposite(BaseSpawns())}};
}

}  // namespace quarry

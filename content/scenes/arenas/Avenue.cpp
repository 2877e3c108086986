/*
 * Builds a city arena out of lots, each placed and turned relative to another, so one description
 * of a side serves for all four. Avenue() gathers roads, houses, bridges and the skyline into one
 * piece of masonry, which the content group stores as meshes and the scene then places under the
 * same name. The scene adds camera, spawns and unseen walls, and the arena entry adds the map and
 * the chests. All of them rely on the measures at the top, so places written as plain numbers must
 * be checked when those change.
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
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"

/// The arena for mechs: a chequerboard of three by three blocks, with streets as wide as two mechs. Whoever is on foot
/// climbs to the roofs, which bridges join above the mechs' heads.
namespace avenue {

using namespace City;

// Between two houses lie 48 - 24 = 24, and between two pavements 48 - 30 = 18, which is the width
// of a street.
constexpr float pitch = 48, house = 24, pavement = 30;  // from block to block, and of each
// 48 + 12 + 24 = 84 from the middle. The fronts of the skyline and the unseen walls both stand
// here.
constexpr float edge = pitch + house / 2 + 24;          // behind the outer streets
constexpr float kerb = 0.1f;
constexpr int storeys = 3;
// Ladders, bridges and the chests on the roofs all use this height, so it has to agree with what
// Storeys builds.
constexpr float roof = storeys * storey + 0.4f;

void Road(const Lot& ground) {
  ground.Mass({0, -1, 0}, {2 * edge, 1, 2 * edge}, Palette::Asphalt);
  // The second quarter turn repeats the streets at -72, -24, 24 and 72 in the other direction.
  // Around each block the dashes reach 12 + 2 = 14 from its middle, and the crossings begin only
  // at 15.
  for (const int quarter : {0, 1})
    for (const float street : {-1.5f, -0.5f, 0.5f, 1.5f})
      for (const float block : {-pitch, 0.0f, pitch})  // none on the crossings
        for (const float dash : {-12.0f, -4.0f, 4.0f, 12.0f})
          ground.At({}, quarter).Marking({street * pitch, 0.01f, block + dash}, {0.3f, 4});
}

/// Its ladders stand on opposite sides.
void Block(const Lot& lot) {
  lot.Mass({}, {pavement, kerb, pavement}, Palette::Concrete, "Slabs");
  const Lot ground = lot.At({0, kerb, 0});
  const Lot top = Storeys(ground, {{house, house}, storeys, lot.Pick(pastels), lot.Pick({"Windows", "Glazing"}, 1)});
  for (const int side : {0, 2}) Ladder(Wall(ground, {house, house}, side).At({9.5f, 0, 0}), roof);
  lot.Chance(2) % 2 ? Vents(top.At({-4, 0, 4})) : RoofGarden(top.At({-5, 0, 4}));
  Crates(top.At({6, 0, -5}));
  // The lamps stand on a square of 28 within the pavement of 30, so one unit inside its rim.
  for (const Lot& corner : ground.Corners({pavement - 2, pavement - 2})) Lamp(corner);
}

void Square(const Lot& lot) {
  lot.Mass({}, {pavement, kerb, pavement}, Palette::Plaster, "Slabs");
  const Lot ground = lot.At({0, kerb, 0});
  Fountain(ground);
  for (const Lot& corner : ground.Corners({20, 20})) {
    FlowerBed(corner, {5, 5});
    Tree(corner, corner.Pick({Palette::Leaf, Palette::Pink}));
  }
}

/// High enough for a mech, and between rails.
void Bridge(const Lot& middle) {
  // Exactly the gap between two houses: with the bridge's middle at 24, it runs from the wall at
  // 12 to the next one at 36.
  constexpr float length = pitch - house;
  const Lot deck = middle.At({0, roof, 0});
  deck.Mass({0, -0.4f, 0}, {length, 0.4f, 2.8f}, Palette::Orange);
  for (const float side : {-1.3f, 1.3f}) Fence(deck.At({0, 0, side}), length);
}

/// Tall houses close the view, and the way.
void Skyline(const Lot& ground) {
  for (int side = 0; side < 4; ++side)
    for (int i = 0; i < 8; ++i) {
      // The eight towers have their middles from -72 to 96, so the last one reaches past the edge
      // at 84 and fills the corner. Each turn closes one corner that way.
      const Lot tower = ground.At({}, side).At({i * house - edge + house / 2, 0, -edge - house / 2});
      const float height = storey * static_cast<float>(tower.Pick({7, 8, 10, 12}));
      tower.Mass({}, {house, height, house}, tower.Pick(pastels, 1), tower.Pick({"Windows", "Glazing"}, 2));
    }
}

const Masonry& Avenue() {
  // Built at the first call and kept, so the meshes and the scene share the same masonry.
  static const Masonry all = Whole([](const Lot& ground) {
    Road(ground);
    Skyline(ground);
    Square(ground);
    // Each turn adds the house in the middle of a side, the one at its corner and the bridge
    // between them. This gives eight houses in four joined pairs.
    for (int side = 0; side < 4; ++side) {
      const Lot row = ground.At({}, side).At({0, 0, -pitch});
      Block(row);
      Block(row.At({pitch, 0, 0}));
      Bridge(row.At({pitch / 2, 0, 0}));
    }
  });
  return all;
}

CONTENT_GROUP() { AddMeshes(content, "Avenue", Avenue()); }

/// On each of the four sides.
SpawnPointGroup Around(Vector3 place) {
  // Turns the place about the middle of the arena, so {24, 0.1, 24} yields the four inner
  // crossings and {0, 0.1, 72} the middles of the outer streets.
  SpawnPointGroup group;
  for (int quarter = 0; quarter < 4; ++quarter)
    group.listPoints.push_back(SpawnAt(Quaternion::Euler(0, quarter * 90.0f, 0) * place));
  return group;
}

SCENE("mech1_avenue") {
  SceneObject& level = AddLevel("avenue", 40);
  SetMood(Mood::Evening);
  AddMasonry(level, "Avenue", Avenue());
  AddUnseenWalls(level, {edge, edge});
  AddCameraRig({-30, 26, -70}, {0, 2, 0});
  AddSurroundings("Town");
  SpawnPointChief& spawns = AddMatch({TypeGame::MechdropV2});
  spawns.deathMatchSpawnPoints = {Around({24, 0.1f, 24}), Around({0, 0.1f, 72}), Around({72, 0.1f, 72})};
  spawns.blueTeamSpawnPoints = {SpawnsAt({{-4, 0, 72}, {0, 0, 72}, {4, 0, 72}}), SpawnsAt({{24, 0, 70}, {28, 0, 70}}),
                                SpawnsAt({{-24, 0, 70}, {-28, 0, 70}})};
  spawns.redTeamSpawnPoints = Opposite(spawns.blueTeamSpawnPoints);
  AddFixedCameras(AddMatchHud(), {{{26, 24, 34}}, {{-22, 16, 30}}});
}

ARENA("mech1_avenue") {
  arena.name = "Avenue";
  arena.title = {"Avenue", "Проспект"};
  arena.isForTraining = false;  // its mode has no opponents for one alone
  arena.map.ground = {-100, -100, 200, 200};
  arena.view = {{-46, 44, -70}, {0, 0, 6}};
  arena.chests.Weapons({6, kerb, 6});
  // The four houses in the middle of the sides get one chest each: armor on those at x = -48 and
  // 48, supplies on those at z = -48 and 48.
  for (const float side : {-1.0f, 1.0f}) {
    arena.chests.Armor({side * pitch, roof, side * 8}, 90);
    arena.chests.Supplies({side * 8, roof, side * -pitch});
  }
}

}  // namespace avenue

/*
 * Builds the mine scene and registers its arena under the same key, "cr_2". The table of fronts
 * ties the layout together: terraces, ramps, gate walls and gates all take their positions from
 * it. Each Build function furnishes one terrace, most of them through a place raised to that
 * terrace's floor, while spawn points are given in the level's own coordinates. The scene lays the
 * ground and cliffs first, then sets up the match and its spawns, and last hands the finished list
 * of gates to the chase.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/robbers/Gates.h"
#include "content/modes/robbers/Walls.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "modes/robbers/CRGate.h"

/// A gold mine on a mountainside: robbers fight their way up from terrace to terrace, and the gates do not stand in one
/// line.
namespace mine {

// The cliffs depend on these: their blocks are 8 wide, so 13 of them cover the length of 104 and 5
// the width of 40.
constexpr float halfWidth = 20, halfLength = 52;
constexpr float rise = 1.5f;  // from one terrace to the next
constexpr Color ochre = Color::Hex(0xd99a5b), clay = Color::Hex(0xb8704a);

struct Front {
  // The z is also the edge between two terraces, and the gate's x is where the ramp below it ends.
  float z, gate;  // where its wall runs, and how far to the right its gate stands
};
// Ordered from the robbers' end to the mine. Another entry would also need an edge, a floor colour
// and a longer loop in BuildTerraces, and a new height for what stands on the terraces above.
constexpr Front fronts[] = {{-20, -9}, {4, 9}, {28, 0}};

void AddPalisade(SceneObject& parent, Vector3 place, float length, float turn) {
  SceneObject& fence = AddPlace(parent, "palisade", place, turn);
  AddSolid(fence, {{0, 0.6f, 0}, {length, 1.2f, 0.5f}, Palette::Wood}, Surface::Wood);
  // Posts stand 0.6 apart, starting half a step in from the end: a length of 4 gives seven, from
  // -1.7 to 1.9.
  for (float x = 0.3f - length / 2; x < length / 2; x += 0.6f)
    AddStatic(fence, {{x, 0.68f, 0}, {0.34f, 1.36f, 0.6f}, Palette::DarkWood, "Cylinder"});
}

void AddCart(SceneObject& parent, Vector3 place, float turn) {
  SceneObject& cart = AddPlace(parent, "cart", place, turn);
  AddSolid(cart, {{0, 0.85f, 0}, {1.6f, 1, 2.4f}, Palette::DarkStone, "Box", "Ribs"}, Surface::Metal);
  AddStatic(cart, {{0, 1.4f, 0}, {1.3f, 0.3f, 2.1f}, Palette::Yellow, "Box", "Bright"});
  for (const float z : {-0.8f, 0.8f}) {
    AddStatic(cart, {{0, 0.3f, z}, {1.3f, 0.1f, 0.1f}, Palette::Ink});
    for (const float x : {-0.62f, 0.62f}) {
      AddStatic(cart, {{x, 0.3f, z}, {0.56f, 0.14f, 0.56f}, Palette::Ink, "Cylinder", "Plain", {0, 0, 90}});
      // The hub sits a little further out than its wheel, 0.67 against 0.62, so that it shows on
      // the outer side.
      AddStatic(cart, {{x * 1.08f, 0.3f, z}, {0.24f, 0.1f, 0.24f}, Palette::Metal, "Cylinder", "Plain", {0, 0, 90}});
    }
  }
  // Rails and sleepers belong to the cart's place and turn with it; they reach 4.5 to both sides
  // of its middle, far beyond the body.
  for (const float x : {-0.6f, 0.6f}) AddStatic(cart, {{x, 0.04f, 0}, {0.12f, 0.08f, 9}, Palette::Metal});
  for (float z = -4; z <= 4; z += 1) AddStatic(cart, {{0, 0.02f, z}, {1.8f, 0.05f, 0.3f}, Palette::DarkWood});
}

void AddHut(SceneObject& parent, Vector3 place, float turn) {
  AddHouse(parent, place, {{6, 3.2f, 5}, Palette::Wood, Palette::DarkWood}, turn);
}

/// Blocks of rock, no two of one height.
void AddCliff(SceneObject& level, Vector3 from, Vector3 along, int count, Vector3 outwards) {
  constexpr float width = 8;
  for (int i = 0; i < count; ++i) {
    // The remainders vary the blocks without chance, so the cliff is the same on each run: heights
    // go 10, 15, 13, 11, 16, 14, 12 and then repeat, depths 7, 10, 9, 8.
    const float height = 10 + static_cast<float>(i * 5 % 7), depth = 7 + static_cast<float>(i * 3 % 4);
    // Moving the middle out by half the depth keeps the inner faces in one line; a deeper block
    // only grows away from the arena.
    const Vector3 middle = from + along * (width * (static_cast<float>(i) + 0.5f)) + outwards * (depth / 2);
    const bool isAlongX = along.x != 0;
    // The box reaches from -2 up to its height, as deep down as the terraces. The extra 0.1 of
    // width makes neighbours overlap, so that no slit opens between them.
    AddSolid(level,
             {middle + Vector3::Up * (height / 2 - 1),
              {isAlongX ? width + 0.1f : depth, height + 2, isAlongX ? depth : width + 0.1f},
              i % 2 ? ochre : clay},
             Surface::Ground, GameLayers::Walls);
    // A tilted boulder centred 0.3 behind the inner face, so that part of it juts into the arena.
    // Each one is turned 20 degrees further than the last.
    AddSolid(level, {middle - outwards * (depth / 2 - 0.3f) + Vector3::Up * (height * 0.3f),
                     {2.2f, 2, 2.6f},
                     clay,
                     "Box",
                     "Plain",
                     {0, 30.0f + 20 * i, 12}});
  }
}

void BuildTerraces(SceneObject& level) {
  // Five edges bound four terraces: the two ends of the arena with the fronts between them.
  const float edges[] = {-halfLength, fronts[0].z, fronts[1].z, fronts[2].z, halfLength};
  const Color floors[] = {Palette::Sand, ochre, Palette::Sand, Palette::Earth};
  for (int i = 0; i < 4; ++i) {
    const float top = rise * static_cast<float>(i), length = edges[i + 1] - edges[i];
    // Every slab has its underside at -2 and only its top rises. The third has a top of 3, so it
    // is 5 high with its centre at 0.5.
    AddSolid(level, {{0, top / 2 - 1, (edges[i] + edges[i + 1]) / 2}, {2 * halfWidth, top + 2, length}, floors[i]});
    // The last terrace ends at the mountain: there is no front after it, and fronts[3] would be
    // past the end of the table.
    if (i == 3) break;
    const Front& front = fronts[i];
    // The ramp is as wide as the gate and climbs one rise over 6 units. The first goes from height
    // 0 at z -26 to 1.5 at z -20, right at its gate.
    AddSlope(level, gateSize.x, {front.gate, top, front.z - 6}, {front.gate, top + rise, front.z}, Palette::Wood);
  }
}

void BuildCamp(SceneObject& level) {
  AddHut(level, {13.5f, 0, -36}, 90);
  AddRock(level, {-3, 0, -35}, 2, 20);
  AddRock(level, {4.5f, 0, -28}, 1.6f, 70);
  AddPalisade(level, {-13.5f, 0, -32}, 4, 8);
  AddPalisade(level, {-2.5f, 0, -27}, 3.4f, -14);
  AddPalisade(level, {12.5f, 0, -27}, 4, 10);
  AddCrate(level, {-17.5f, 0, -38}, 1.6f, 14);
  AddCart(level, {0, 0, -37.5f}, 90);
  // Here x is the middle of a screen and y its width. The three leave two gaps of 4.5, from 3.25
  // to 7.75 on either side, in front of the robbers' spawns.
  for (const Vector2 screen : {Vector2{-12.5f, 9.5f}, {0, 6.5f}, {12.5f, 9.5f}}) {  // from the cops on the first wall
    AddSolid(level, {{screen.x, 1.6f, -41.5f}, {screen.y, 3.2f, 0.4f}, Palette::Wood}, Surface::Wood);
    for (const float to : {-0.5f, 0.5f})
      AddSolid(level, {{screen.x + to * screen.y, 1.8f, -41.5f}, {0.5f, 3.6f, 0.6f}, Palette::DarkWood}, Surface::Wood);
  }
}

void BuildYard(SceneObject& level) {
  // Only the height is shifted, so x and z below are still those of the level, and z has to stay
  // between the fronts at -20 and 4.
  SceneObject& yard = AddPlace(level, "yard", {0, rise, 0});
  AddCart(yard, {-3.5f, 0, -9}, 24);
  AddHut(yard, {-13, 0, -4}, 270);
  AddPalisade(yard, {4, 0, -7}, 4, -10);
  AddPalisade(yard, {14.5f, 0, -8}, 3.6f, 12);
  AddRock(yard, {-3, 0, -2}, 1.7f, 35);
  AddPalisade(yard, {2.5f, 0, -0.5f}, 3, 20);
}

void BuildWorks(SceneObject& level) {
  SceneObject& works = AddPlace(level, "works", {0, 2 * rise, 0});
  for (const float x : {-11.0f, 10.5f}) {  // sieves
    AddSolid(works, {{x, 1.5f, 17}, {3.4f, 3, 3.4f}, Palette::DarkWood}, Surface::Wood);
    AddStatic(works, {{x, 3.2f, 17}, {4, 0.4f, 4}, Palette::Wood});
    AddStatic(works, {{x, 3.5f, 17}, {2.6f, 0.4f, 2.6f}, Palette::Yellow, "Box", "Bright"});
  }
  AddPalisade(works, {-3.5f, 0, 20}, 4, 12);
  AddPalisade(works, {4, 0, 15}, 4, -8);
  AddPalisade(works, {14.5f, 0, 22}, 3.6f, 6);
  AddRock(works, {-14.5f, 0, 23}, 1.6f, 50);
  AddCart(works, {0.5f, 0, 12}, 78);
}

/// The mouth of the mine, and the huts of those who guard it.
void BuildMouth(SceneObject& level) {
  SceneObject& mouth = AddPlace(level, "mouth", {0, 3 * rise, 0});
  AddSolid(mouth, {{0, 3, 51}, {9, 6, 2.4f}, clay});
  // The dark panel stands slightly proud of the rock, whose face is at z 49.8; further back it
  // would be hidden inside.
  AddStatic(mouth, {{0, 1.9f, 49.76f}, {4.4f, 3.8f, 0.1f}, Palette::Ink});
  for (const float x : {-2.5f, 2.5f}) AddSolid(mouth, {{x, 2.1f, 49.5f}, {0.6f, 4.2f, 0.6f}, Palette::DarkWood});
  AddStatic(mouth, {{0, 4.3f, 49.5f}, {6.4f, 0.6f, 0.7f}, Palette::DarkWood});
  AddCart(mouth, {0, 0, 45}, 0);
  for (const float side : {-1.0f, 1.0f}) {
    // With the wall across it, this closes off a room of 12 by 14 on each side. Turned by 90
    // degrees the wall runs backwards, so the opening at -4 lies at z 49, towards the back.
    AddWallWithOpenings(mouth, {side * 8, 0, 45}, 14, 4, Palette::Wood, {{-4, 2.4f, 0, 3}}, 90);
    // The offset changes sign with the side to keep the rooms mirrored: the openings are at x -16
    // and 16.
    AddWallWithOpenings(mouth, {side * 14, 0, 38}, 12, 4, Palette::Wood, {{side * 2, 2.4f, 0, 3}});
    AddPalisade(mouth, {side * 13.5f, 0, 41.4f}, 2.6f, 0);
  }
}

SpawnCollection Robbers() {
  return {SpawnsAt({{-13, 0, -46}, {-11, 0, -48}, {-15, 0, -48}}, {-10, 0, 0}),
          SpawnsAt({{12, 0, -46}, {10, 0, -48}, {14, 0, -48}}, {10, 0, 0}), SpawnsAt({{-2, 0, -48}, {2, 0, -48}})};
}

SpawnCollection Cops() {
  // Spawns do not hang under the raised place of the mouth, so they need the height of the top
  // terrace themselves.
  constexpr float y = 3 * rise;
  return {SpawnsAt({{-14, y, 45}, {-12, y, 47}, {-16, y, 47}}, {-13, 0, 0}),
          SpawnsAt({{14, y, 45}, {12, y, 47}, {16, y, 47}}, {13, 0, 0}), SpawnsAt({{-17, y, 49.5f}, {17, y, 49.5f}})};
}

SCENE("cr_2") {
  SceneObject& level = AddLevel("mine", 150);
  SetMood(Mood::Embers);
  // Its top is at -2.1, just below the undersides of the terraces and cliffs, so the faces do not
  // coincide.
  AddSolid(level, {{0, -2.6f, 0}, {320, 1, 320}, ochre});
  BuildTerraces(level);
  BuildCamp(level);
  BuildYard(level);
  BuildWorks(level);
  BuildMouth(level);
  for (const float side : {-1.0f, 1.0f}) {
    // Each pass adds one long side and one end. Both start at a corner, and the last argument
    // points away from the arena.
    AddCliff(level, {side * halfWidth, 0, -halfLength}, Vector3::Forward, 13, Vector3::Right * side);
    AddCliff(level, {-halfWidth, 0, side * halfLength}, Vector3::Right, 5, Vector3::Forward * side);
  }
  AddUnseenWalls(level, {halfWidth, halfLength});
  AddHorizon(level);

  AddCameraRig({-14, 18, -44}, {0, 2, 0});
  AddSurroundings("Cave");
  SpawnPointChief& spawns = AddMatch();
  spawns.blueTeamSpawnPoints = Robbers();
  spawns.redTeamSpawnPoints = Cops();
  spawns.deathMatchSpawnPoints = Robbers();
  AddFixedCameras(AddMatchHud(), {{{-12, 15, -44}}, {{12, 17, 40}}});

  std::vector<Ref<CRGate>> gates;
  for (const Front& front : fronts) {
    // Counted before the gate is added, so it runs 0, 1, 2 and matches the index in the list.
    const int number = static_cast<int>(gates.size());
    // The height is that of the terrace behind the front, where the ramp ends: 1.5, 3 and 4.5.
    const Vector3 place{0, rise * static_cast<float>(number + 1), front.z};
    AddGateWall(AddPlace(level, "front", place), 2 * halfWidth, front.gate, number % 2 ? clay : Palette::Wood);
    // The gate goes under an object of its own and not under the level, so its offset along the
    // wall is added here; the wall gets the same offset as an argument.
    gates.emplace_back(AddGate(AddPlace(SceneObject::Create("gate"), "place", place + Vector3::Right * front.gate),
                               number, Palette::DarkWood));
  }
  // Runs after the loop because it needs the whole list, in the order in which the robbers meet
  // the gates.
  AddChase(gates);
}

ARENA("cr_2") {
  arena.name = "Mine";
  arena.title = {"The gold mine", "Золотой рудник"};
  arena.isForTraining = false;
  arena.map.ground = {-56, -56, 112, 112};
  arena.view = {{-14, 19, -42}, {0, 1, -4}};
}

}  // namespace mine

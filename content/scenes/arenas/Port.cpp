/*
 * Builds the port scene and registers its arena entry. Each builder adds its parts to the parent
 * it is given, in that parent's own coordinates, with the warehouse towards +z; the scene runs the
 * same builders under two parents, one turned by 180 degrees, so both teams get equal ground.
 * Crane, ship and ground are added once, outside the halves. The spawn lists describe the +z end
 * too, and Opposite supplies the other team's. The banners are collected while the sides are
 * coloured and handed over after the match exists.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Bases.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/world/Audio.h"
#include "content/world/Fittings.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "match/rounds/ActivateObjectForCurrentGameType.h"

/// The long arena: a quay with a team's warehouse at each end. Containers part it into three lanes, with a control
/// point in each.
namespace port {

// Both count from the middle: the ground slab is twice as large, 44 by 116, and a warehouse that
// ends at z 57 just fits on it.
constexpr float halfWidth = 22, halfLength = 58;
constexpr float waterLevel = -1.3f;
// Width, height, length. The height also serves as the level of whatever stands on a container, so
// a new height moves those along.
constexpr Vector3 container{2.8f, 2.8f, 7};

void AddContainer(SceneObject& parent, Vector3 place, const Color& color, float turn = 0) {
  SceneObject& box = AddPlace(parent, "container", place, turn);
  AddSolid(box, {{0, container.y / 2, 0}, container, color, "Box", "Ribs"}, Surface::Metal);
  // The corner posts stand out by 0.04: 1.34 + 0.1 is 1.44, against a half width of 1.4. These
  // numbers are not derived from the container's size and have to be changed along with it.
  for (const float x : {-1.34f, 1.34f})
    for (const float z : {-3.44f, 3.44f})
      AddStatic(box, {{x, container.y / 2, z}, {0.2f, container.y + 0.04f, 0.2f}, Palette::DarkStone});
}

void AddBlocks(SceneObject& parent, Vector3 place, float turn) {
  SceneObject& barrier = AddPlace(parent, "barrier", place, turn);
  AddSolid(barrier, {{0, 0.6f, 0}, {3.6f, 1.2f, 0.6f}, Palette::Concrete});
  // The stripes are 0.64 deep on a block of 0.6, so they show by 0.02 on either side and don't
  // flicker in its surface.
  for (const float x : {-1.2f, 0.0f, 1.2f}) AddStatic(barrier, {{x, 0.85f, 0}, {0.6f, 0.3f, 0.64f}, Palette::Orange});
}

namespace warehouse {
// Front and back are distances from the middle of the arena, side is half the width. Some places
// below use 51, halfway between front and back, as a plain number.
constexpr float height = 6, front = 45, back = 57, side = 13;
}

void BuildWarehouse(SceneObject& half) {
  using namespace warehouse;
  constexpr WallOpening gate{0, 4, 0, 4};
  // Takes the opening by value, so the constant gate stays as it is and each call returns a copy
  // moved to its own center.
  const auto at = [](WallOpening opening, float center) { return opening.center = center, opening; };
  AddWallWithOpenings(half, {0, 0, front}, 2 * side, height, Palette::Brick,
                      {at(gate, -8), {0, 5, 3.4f, 5}, at(gate, 8)});
  AddWallWithOpenings(half, {0, 0, back}, 2 * side, height, Palette::Brick,
                      {{-7, 4, 3, 5}, {0, 4, 3, 5}, {7, 4, 3, 5}});
  for (const float x : {-side, side})
    AddWallWithOpenings(half, {x, 0, (front + back) / 2}, back - front, height, Palette::Brick, {gate}, 90);
  // Two strips of roof, each 4.4 deep, centred on 46.6 and 55.4. They cover 44.4 to 48.8 and 53.2
  // to 57.6, which leaves a gap of 4.4 along the middle.
  for (const float z : {front + 1.6f, back - 1.6f})  // the sun falls in between
    AddSolid(half, {{0, height + 0.2f, z}, {2 * side + 1, 0.4f, 4.4f}, Palette::DarkStone, "Box", "Ribs"},
             Surface::Metal);
  // The beams run the whole depth, 45 to 57, and their tops at 5.8 + 0.2 = 6 touch the underside
  // of the roof. They also bridge the gap in it.
  for (const float x : {-12.6f, -4.0f, 4.0f, 12.6f})
    AddStatic(half, {{x, height - 0.2f, 51}, {0.4f, 0.4f, 12}, Palette::DarkStone});
  AddCrate(half, {-11.4f, 0, 55.4f}, 1.8f, 6);
  AddCrate(half, {11.4f, 0, 55.4f}, 1.8f, -10);
  AddCrate(half, {0, 0, 46.4f}, 1.5f);
}

// Works with the same numbers as BuildWarehouse, so the colours only fit if the parent is placed
// and turned like the half they belong to.
void PaintWarehouse(SceneObject& half, const Color& team) {
  using namespace warehouse;
  PaintBase(half, {0, 0.01f, 51}, {16, 7}, team);
  // The roof ends at 44.4 and 57.6. A strip 0.1 thick at 44.38 reaches from 44.33 to 44.43, so it
  // covers the edge without sharing a face with it.
  for (const float z : {front - 0.62f, back + 0.62f})  // the edge of the roof
    Add(half, {{0, height + 0.2f, z}, {2 * side + 1.1f, 0.6f, 0.1f}, team});
}

/// On the front of a warehouse, while it is a team's base.
SceneObject& AddBanners(SceneObject& half, const Color& team) {
  // One parent for all parts, so that the scene can switch both banners together. It hangs 0.4 in
  // front of the wall at 45.
  SceneObject& banners = AddPlace(half, "banners", {0, 0, 44.6f});
  for (const float x : {-4.2f, 4.2f}) {
    Add(banners, {{x, 3.9f, 0}, {1.8f, 3.2f, 0.1f}, team});
    // Turned by 45 degrees into a diamond, and thicker than the cloth, so that it shows on both
    // faces.
    Add(banners, {{x, 4.1f, 0}, {0.8f, 0.8f, 0.16f}, Palette::White, "Box", "Plain", {0, 0, 45}});
    Add(banners, {{x, 5.55f, 0.1f}, {2.2f, 0.14f, 0.4f}, Palette::DarkStone});
  }
  return banners;
}

void BuildLanes(SceneObject& half) {
  // Only one half of the lanes. The turned copy puts (7.5, 20) at (-7.5, -20), so each outer lane
  // has this side's layout at one end and the other side's at the other.
  AddContainer(half, {-7.5f, 0, 9}, Palette::Orange);
  AddContainer(half, {-7.5f, 0, 21}, Palette::Cyan);
  AddContainer(half, {-7.5f, container.y, 21.8f}, Palette::Yellow);
  AddContainer(half, {-7.5f, 0, 33}, Palette::Green);
  AddContainer(half, {7.5f, 0, 13}, Palette::Violet);
  // It touches the one before: that ends at 13 + 3.5 = 16.5, where this one begins. Together they
  // give an unbroken roof from 9.5 to 23.5, with the jetpack near its far end.
  AddContainer(half, {7.5f, 0, 20}, Palette::Yellow);
  AddContainer(half, {7.5f, 0, 33}, Palette::Orange);
  AddContainer(half, {7.5f, container.y, 32.4f}, Palette::Cyan);
  AddStairs(half, {9.8f, 0, 28}, 1.7f, container.y, 180);  // to the one place that overlooks the middle
  AddJetpackPickUp(AddPlace(half, "at the end of the containers", {7.5f, container.y, 11.5f}));
  // A landing as high as the roof. Its side at 9.8 - 0.9 = 8.9 meets the container's at 7.5 + 1.4,
  // so there is no gap to fall into.
  AddSolid(half, {{9.8f, container.y / 2, 22.6f}, {1.8f, container.y, 2.16f}, Palette::Stone});

  AddContainer(half, {-1.5f, 0, 26}, Palette::Plaster, 78);  // no base is seen from the other
  // Narrows what the turned container leaves open, which ends at about x 2.2.
  AddCrate(half, {4.1f, 0, 26.5f}, 1.9f, 10);
  AddBlocks(half, {2.6f, 0, 7}, 8);
  AddBlocks(half, {-2.6f, 0, 15}, -6);
  AddBlocks(half, {1.5f, 0, 38}, 0);
  AddContainer(half, {-17.5f, 0, 25}, Palette::Pink, 90);
  AddBlocks(half, {-14, 0, 14}, 0);
  AddBlocks(half, {-13, 0, 38}, 15);
  AddHouse(half, {17.5f, 0, 14}, {{5.5f, 3, 4.6f}, Palette::Plaster, Palette::DarkStone}, 90);
  AddCrate(half, {16, 0, 30}, 1.8f, 20);
  AddCrate(half, {17.8f, 0, 30.6f}, 1.3f, -12);
  AddCrate(half, {16, 1.8f, 30}, 1.1f, 40);
  AddCrate(half, {-18.5f, 0, 2.4f}, 1.6f, 10);
  for (const Vector3 place : {Vector3{13.4f, 0, 39}, {14.3f, 0, 39.5f}, {-11, 0, 3}})
    AddBarrel(half, place, Palette::Red);
}

/// Its edges, and the ways back out of the water.
void BuildQuay(SceneObject& half) {
  for (const float x : {-halfWidth, halfWidth}) {
    // Scaling x moves the strip inwards on both sides alike, to 21.67. It runs from z 0 to the
    // end, so the strips of the two halves meet in the middle.
    AddStatic(half, {{x * 0.985f, 0.02f, halfLength / 2}, {0.6f, 0.06f, halfLength}, Palette::Yellow});
    for (float z = 6; z < halfLength; z += 12)
      AddSolid(half, {{x * 0.96f, 0.35f, z}, {0.5f, 0.7f, 0.5f}, Palette::Ink, "Cylinder"}, Surface::Metal);
  }
  // With the turned half, each long edge gets four ways out, at different distances on the two
  // sides: 12 and 48 here face 24 and 48 there.
  for (const Vector3 top : {Vector3{-halfWidth, 0, 12}, {-halfWidth, 0, 48}, {halfWidth, 0, 24}, {halfWidth, 0, 48}})
    AddBeach(AddPlace(half, "slipway", top, top.x < 0 ? 270 : 90), 5, 3.2f, 9, Palette::Stone);
  for (float z = 6; z < 44; z += 5) AddStatic(half, {{0, 0.01f, z}, {0.25f, 0.03f, 2.4f}, Palette::White});
}

void BuildShip(SceneObject& ship) {
  AddSolid(ship, {{0, -1, 0}, {10, 7, 38}, Palette::Card}, Surface::Metal);
  // The bow is a square box turned by 45 degrees. Its diagonal, 7.07 times the root of 2, is 10
  // and equals the width of the hull, so the sides run into it without a step.
  AddSolid(ship, {{0, -1, 19}, {7.07f, 7, 7.07f}, Palette::Card, "Box", "Plain", {0, 45, 0}}, Surface::Metal);
  AddStatic(ship, {{0, -1, 0}, {10.1f, 1.4f, 38.1f}, Palette::Red});
  AddSolid(ship, {{0, 6, -14}, {8, 7, 6}, Palette::White}, Surface::Metal);
  AddStatic(ship, {{0, 8, -14}, {8.1f, 1.1f, 6.1f}, Palette::WindowGlass});
  AddSolid(ship, {{0, 10.8f, -15}, {2, 2.6f, 2}, Palette::Orange, "Cylinder"}, Surface::Metal);
  const Color load[] = {Palette::Green, Palette::Red, Palette::Yellow, Palette::Blue, Palette::Orange};
  // Three rows of three on the deck, at -1 + 3.5 = 2.5. The division i / 3 is a whole number: i =
  // 7 gives x 0 and z 2 * 7.4 - 6 = 8.8.
  for (int i = 0; i < 9; ++i) AddContainer(ship, {(i % 3 - 1) * 3.0f, 2.5f, i / 3 * 7.4f - 6}, load[i % 5]);
}

void BuildCrane(SceneObject& crane) {
  constexpr float height = 14;
  for (const float x : {-7.5f, 7.5f}) {
    AddSolid(crane, {{x, height / 2, 0}, {1, height, 1}, Palette::Yellow}, Surface::Metal);
    AddSolid(crane, {{x, 0.6f, 0}, {1.6f, 1.2f, 3}, Palette::DarkStone}, Surface::Metal);
    AddUnseenAbove(crane, {x, height, 0}, {1, 1});  // where the beam would hide somebody
  }
  AddStatic(crane, {{0, height + 0.6f, 0}, {46, 1.2f, 1.4f}, Palette::Yellow});
  AddStatic(crane, {{4, height - 1, 0}, {2.4f, 2, 2.2f}, Palette::White});
  AddStatic(crane, {{4, height - 0.8f, 0}, {2.46f, 0.8f, 2.26f}, Palette::WindowGlass});
  AddStatic(crane, {{-15, height - 2, 0}, {0.12f, 4, 0.12f}, Palette::Ink});
  // The cable ends at 14 - 4 = 10, and the container's foot lies its own height below that, at
  // 7.2, so its top meets the cable.
  AddContainer(crane, {-15, height - 4 - container.y, 0}, Palette::Blue, 20);
  AddCreaking(crane);
}

// The pairs at x 8 and 5 start inside the hall, near its front gates; the last group starts
// outside, beyond the side walls at 13.
SpawnCollection BaseSpawns() {
  return {SpawnsAt({{-8, 0, 51}, {-5, 0, 53}}, {-8, 0, 0}), SpawnsAt({{8, 0, 51}, {5, 0, 53}}, {8, 0, 0}),
          SpawnsAt({{-17, 0, 50}, {17, 0, 50}})};
}

// One group for each lane, in front of the warehouse and with containers or crates between it and
// the middle.
SpawnCollection ForwardSpawns() {
  return {SpawnsAt({{-17, 0, 30}, {-15, 0, 30}}), SpawnsAt({{-2, 0, 32}, {1, 0, 33}}),
          SpawnsAt({{15, 0, 35}, {18, 0, 35}})};
}

SCENE("pvp6_port") {
  SceneObject& level = AddLevel("port", 292);
  AddSolid(level, {{0, -2.75f, 0}, {2 * halfWidth, 5.5f, 2 * halfLength}, Palette::Stone, "Box", "Slabs"});
  AddSea(level, waterLevel);
  // Wider than the quay, so that its edges stay open to the water.
  AddUnseenWalls(level, {70, 70});
  BuildCrane(AddPlace(level, "crane", {}));
  // The callback below fills this by reference. It is copied into the component later, so a banner
  // added after that copy would not be switched.
  ObjectForTypeGame forTeams{{}, TypeGame::TDM};
  AddSideColours(level, [&](SceneObject& side, const Color& team) {
    PaintWarehouse(side, team);
    forTeams.arrayActivateObject.emplace_back(AddBanners(side, team));
  });
  for (const float turn : {0.0f, 180.0f}) {
    SceneObject& half = AddPlace(level, turn == 0 ? "north" : "south", {}, turn);
    BuildWarehouse(half);
    BuildLanes(half);
    BuildQuay(half);
  }
  BuildShip(AddPlace(level, "ship", {41, 0, 6}));
  AddHorizon(level);

  AddCameraRig({-34, 20, -46}, {0, 2, 0});
  AddSurroundings("Sea");
  SpawnPointChief& spawns = AddMatch();
  // After the match, which it asks for the game type.
  SceneObject::Create("parts of modes").Add<ActivateObjectForCurrentGameType>()._listActivateObject = {forTeams};
  spawns.blueTeamSpawnPoints = BaseSpawns();
  spawns.redTeamSpawnPoints = Opposite(BaseSpawns());
  spawns.deathMatchSpawnPoints = ForwardSpawns();
  // A deathmatch uses both ends, so the three groups of this end are joined by their three
  // counterparts.
  for (const SpawnPointGroup& group : Opposite(ForwardSpawns())) spawns.deathMatchSpawnPoints.push_back(group);
  AddFixedCameras(AddMatchHud(), {{{22, 16, 30}}, {{-26, 12, 16}}});
}

ARENA("pvp6_port") {
  arena.name = "Port";
  arena.title = {"Port", "Порт"};
  arena.map = {.ground = {-60, -60, 120, 120}, .without = "colours"};
  // Hill and points keep their places under a half turn, (-15, 8) against (15, -8), so neither
  // team is nearer. The fort lies on the defenders' half, and the second list of attackers starts
  // closer to it.
  arena.sites = ArenaSites{.hill = {{0, 0, 0}, 4},
                           .points = {{{-15, 0, 8}, 3.2f}, {{0, 0, 0}, 4}, {{15, 0, -8}, 3.2f}},
                           .fort = {{0, 0, 20}, 3.2f},
                           .defenders = {BaseSpawns(), BaseSpawns()},
                           .attackers = {Opposite(BaseSpawns()), Opposite(ForwardSpawns())}};
  arena.chests.Weapons({0, 0, 0});
  for (const float side : {-1.0f, 1.0f}) {
    // The same places as the two outer control points.
    arena.chests.Supplies({side * -15, 0, side * 8}, 90);
    arena.chests.Armor({0, 0, side * 18});
  }
}

}  // namespace port

/*
 * Builds a square hospital out of halves: the north one is put together and then repeated with a
 * turn of 180 degrees, so both wings are alike. The wings close the yard in the north and south,
 * each half adds the rooms on one of the other sides, and the roofs of all of them join to a
 * terrace that runs around the yard. The outer wall is one side placed four times. Floors, roofs,
 * stairs and spawns depend on the shared heights, so a change to these must be followed through
 * all the builders.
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
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "content/world/StreetVehicles.h"

/// The close arena: rooms around a yard, and a terrace on top of them. Each team has a wing, and both look alike.
namespace hospital {

constexpr float reach = 19;  // from the middle to the outer walls
constexpr float storey = 4;  // the height of the rooms
// The top of the roof slabs, which are 0.3 thick and lie on the walls.
constexpr float terrace = storey + 0.3f;
constexpr Color mint = Color::Hex(0x9fe0cc), tiles = Color::Hex(0xc6d3da);

// An opening is given by its middle along the wall, its width, and the heights where it begins and
// ends. Doors therefore start at 0 and panes at 1.1.
constexpr WallOpening Door(float center, float width = 2.2f) { return {center, width, 0, 2.9f}; }
constexpr WallOpening Pane(float center) { return {center, 2.4f, 1.1f, 2.7f}; }

void AddBed(SceneObject& parent, Vector3 place, const Color& blanket) {
  SceneObject& bed = AddPlace(parent, "bed", place);
  AddSolid(bed, {{0, 0.3f, 0}, {1.1f, 0.6f, 2.2f}, Palette::Metal}, Surface::Metal);
  AddStatic(bed, {{0, 0.68f, -0.25f}, {1.16f, 0.2f, 1.6f}, blanket});
  AddStatic(bed, {{0, 0.7f, 0.8f}, {0.8f, 0.2f, 0.45f}, Palette::White});
  AddStatic(bed, {{0, 0.6f, 1.12f}, {1.2f, 1.2f, 0.1f}, Palette::White});
}

void AddCupboard(SceneObject& parent, Vector3 place, float turn) {
  SceneObject& cupboard = AddPlace(parent, "cupboard", place, turn);
  AddSolid(cupboard, {{0, 1.1f, 0}, {2, 2.2f, 0.7f}, Palette::White}, Surface::Metal);
  // The glass is 0.74 deep and the cupboard 0.7, so it stands out by 0.02 at the front and the
  // back.
  for (const float x : {-0.48f, 0.48f})
    AddStatic(cupboard, {{x, 1.45f, 0}, {0.75f, 1.1f, 0.74f}, Palette::WindowGlass});
}

void AddPlanter(SceneObject& parent, Vector3 place, Vector2 size) {
  AddSolid(parent, {place + Vector3{0, 0.45f, 0}, {size.x, 0.9f, size.y}, Palette::Brick});
  AddStatic(parent, {place + Vector3{0, 1, 0}, {size.x - 0.3f, 0.4f, size.y - 0.3f}, Palette::Leaf});
}

void AddSign(SceneObject& parent, Vector3 place, float size) {
  AddStatic(parent, {place, {1.3f * size, 1.3f * size, 0.36f}, Palette::Green, "Box", "Bright"});
  // Two crossed bars make the cross. They are a little deeper than the plate, so it can be read
  // from both sides.
  for (const Vector2 bar : {Vector2{1, 0.32f}, Vector2{0.32f, 1}})
    AddStatic(parent, {place, {bar.x * size, bar.y * size, 0.4f}, Palette::White, "Box", "Bright"});
}

void AddAmbulance(SceneObject& parent, Vector3 place, float turn) {
  const Van van{{2.1f, 2.4f, 4.7f}, Palette::White, Palette::Orange, Palette::Blue};
  SceneObject& box = AddVan(parent, place, turn, van);
  for (const float side : {-90.0f, 0.0f, 90.0f}) {
    SceneObject& face = AddPlace(box, "sign", {}, side);
    // The flanks are half the van's width of 2.1 away, so 1.06 lies just outside them. The face
    // without a turn is farther from the origin of the box and needs its own distance.
    const float out = side == 0 ? -1.56f : -1.06f;
    for (const Vector2 bar : {Vector2{0.7f, 0.22f}, Vector2{0.22f, 0.7f}})
      AddStatic(face, {{0, 1.4f, out}, {bar.x, bar.y, 0.05f}, Palette::Green, "Box", "Bright"});
  }
}

/// A ward, a hall and a store along the north.
void BuildWing(SceneObject& half) {
  // The top is at 0.02, slightly above the yard, whose top is at 0.
  AddSolid(half, {{0, -0.48f, 14.5f}, {2 * reach, 1, 9}, tiles, "Box", "Slabs"});
  // The openings follow the rooms behind: two doors for the ward west of -7, a pane and the wide
  // door for the hall, and one door for the store east of 7.
  AddWallWithOpenings(half, {0, 0, 10}, 2 * reach, storey, Palette::Plaster,
                      {Door(-15.5f), Door(-9.5f), Pane(-5), Door(0, 3.2f), Door(15.5f)});
  AddWallWithOpenings(half, {-7, 0, 14.5f}, 9, storey, mint, {Door(1.8f)}, 90);
  // Its door is on the other side of the wall's middle than the one across the hall: 1.8 there,
  // -2.2 here. With doors 2.2 wide they do not overlap, so nobody looks straight across from ward
  // to store.
  AddWallWithOpenings(half, {7, 0, 14.5f}, 9, storey, mint, {Door(-2.2f)}, 90);
  AddSign(half, {0, 3.55f, 9.94f}, 0.7f);

  for (const float x : {-17.0f, -14.5f, -12.0f, -9.5f})
    AddBed(half, {x, 0, 17.6f}, x < -13 ? Palette::Cyan : Palette::Pink);
  AddSolid(half, {{0, 0.55f, 14.2f}, {4.4f, 1.1f, 0.9f}, Palette::Wood}, Surface::Wood);  // the desk hides who appears
  AddStatic(half, {{0, 1.14f, 14.2f}, {4.7f, 0.08f, 1.2f}, Palette::Concrete});
  AddPlanter(half, {5.8f, 0, 11.2f}, {1.2f, 1.2f});
  AddCupboard(half, {12, 0, 13.8f}, 0);
  AddCupboard(half, {10, 0, 13.8f}, 0);
  AddCupboard(half, {18.3f, 0, 13}, 90);
  AddCrate(half, {8.3f, 0, 11.2f}, 1.3f, 8);
  AddBarrel(half, {18, 0, 18}, Palette::Green);
}

/// Two rooms along the east, with a corner between them.
void BuildSide(SceneObject& half) {
  AddSolid(half, {{15.5f, -0.48f, 0}, {7, 1, 20}, tiles, "Box", "Slabs"});
  AddWallWithOpenings(half, {12, 0, 0}, 20, storey, Palette::Plaster, {Pane(-4.5f), Door(1.8f), Pane(6.5f)}, 90);
  // Parts the two rooms, and its door at x = 17.4 is close to the outer wall, so the way from one
  // to the other leads around a corner.
  AddWallWithOpenings(half, {15.5f, 0, 1}, 7, storey, mint, {Door(1.9f)});
  AddCupboard(half, {13.5f, 0, 1.6f}, 0);
  AddBed(half, {18.1f, 0, 6.5f}, Palette::Yellow);
}

void BuildTerrace(SceneObject& half) {
  const auto roof = [&](Vector3 place, Vector2 size) {
    AddSolid(half, {place + Vector3{0, storey + 0.15f, 0}, {size.x, 0.3f, size.y}, Palette::Concrete, "Box", "Slabs"});
  };
  roof({0, 0, 14.4f}, {2 * reach, 9.2f});
  // Begins and ends at z = 9.8, exactly where the roofs of the two wings end, so the terrace has
  // neither gaps nor overlaps.
  roof({15.4f, 0, 0}, {7.2f, 19.6f});
  for (const Vector3 lamp : {Vector3{-13, 0, 14}, {0, 0, 14}, {13, 0, 16}, {15.5f, 0, 5}, {15.5f, 0, -5}})
    AddStatic(half, {lamp + Vector3{0, storey - 0.04f, 0}, {2, 0.08f, 0.6f}, Palette::White, "Box", "Bright"});
  AddStairs(half, {3.2f, 0, 8.7f}, 2.2f, terrace, 90);
  // The landing of the stairs, as high as the terrace. It spans x from 9.68 to 11.8 and z up to
  // 9.8, so it touches the side roof as well as the roof of the wing.
  AddSolid(half, {{10.74f, terrace / 2, 8.7f}, {2.12f, terrace, 2.2f}, Palette::Stone});

  // This wall and the next give cover towards the yard and leave an opening between x = -3.5 and
  // 1.
  AddWall(half, {-7, terrace, 10.2f}, 7, 1.1f);
  AddWall(half, {4, terrace, 10.2f}, 6, 1.1f);
  AddWall(half, {12.2f, terrace, 1}, 7, 1.1f, 90);
  AddHouse(half, {-12, terrace, 15.6f}, {{6, 2.9f, 4.4f}, mint, Palette::DarkStone});
  AddSolid(half, {{10, terrace + 0.8f, 15.5f}, {3, 1.6f, 1.8f}, Palette::Metal, "Box", "Ribs"}, Surface::Metal);
  AddPlanter(half, {16, terrace, -5}, {3.4f, 1.2f});
  AddSign(half, {0, terrace + 2.6f, reach - 0.05f}, 2);
}

/// The floor of the hall, and the house on the terrace.
void PaintWing(SceneObject& half, const Color& team) {
  // At 0.04 the paint lies just above the floor of the hall.
  PaintBase(half, {0, 0.04f, 12}, {5, 3.2f}, team);
  Add(half, {{-12, terrace + 3.5f, 13}, {6.9f, 0.3f, 0.1f}, team});
}

/// Higher than anybody jumps, and nobody flies over it either.
void BuildOuterWall(SceneObject& side) {
  constexpr float height = 8.6f;
  // The wall is built in two parts, mint up to the height of the rooms and brick above. With 2 *
  // 19 + 1.2 = 39.2 it is long enough to cover the corners when the four sides meet.
  AddSolid(side, {{0, storey / 2, reach + 0.3f}, {2 * reach + 1.2f, storey, 0.6f}, mint}, Surface::Ground,
           GameLayers::Walls);
  AddSolid(side, {{0, (storey + height) / 2, reach + 0.3f}, {2 * reach + 1.2f, height - storey, 0.6f}, Palette::Brick},
           Surface::Ground, GameLayers::Walls);
  AddStatic(side, {{0, height + 0.15f, reach + 0.3f}, {2 * reach + 1.6f, 0.3f, 1}, Palette::White});
  for (const float x : {-15.0f, -9.0f, -3.5f, 3.5f, 9.0f, 15.0f})
    for (const float y : {2.3f, 6.6f}) {
      // Frame and glass are deeper than the wall, which is 0.6 thick, so they go through it and
      // show on both faces, the glass 0.02 farther out than its frame.
      AddStatic(side, {{x, y, reach + 0.3f}, {2.2f, 1.7f, 0.68f}, Palette::White});
      AddStatic(side, {{x, y, reach + 0.3f}, {1.9f, 1.4f, 0.72f}, Palette::WindowGlass, "Box", "Bright"});
    }
  AddUnseenAbove(side, {0, height, reach + 0.3f}, {2 * reach + 1.2f, 0.6f});
  for (const float x : {-16.0f, -5.0f, 9.0f}) AddTree(side, {x, 0, reach + 6}, 3.2f);
}

void BuildYard(SceneObject& half) {
  AddAmbulance(half, {-7.2f, 0, 4.2f}, 68);
  AddPlanter(half, {5.5f, 0, 3.6f}, {4, 1.2f});
  AddTree(half, {9.6f, 0, 3.6f}, 1.3f);
  AddStatic(half, {{9.6f, 0.02f, 3.6f}, {2.4f, 0.06f, 2.4f}, Palette::Grass});
  AddFlowers(half, {9, 0, 3}, Palette::Yellow);
}

SpawnCollection WingSpawns() {
  // One group for each room: hall, ward and store. The places are tied to the furniture of
  // BuildWing, above all to the desk in front of the hall's group.
  return {SpawnsAt({{-3, 0.1f, 16.2f}, {3, 0.1f, 16.2f}}, {0, 0, 10}),
          SpawnsAt({{-15.5f, 0.1f, 14.6f}, {-10.5f, 0.1f, 14.6f}}, {-13, 0, 0}),
          SpawnsAt({{15.5f, 0.1f, 16}, {11, 0.1f, 16.5f}}, {15.5f, 0, 0})};
}

SCENE("pvp8_hospital") {
  SceneObject& level = AddLevel("hospital", 58);
  AddSolid(level, {{0, -0.55f, 0}, {300, 1, 300}, Palette::Grass});
  // Fills the yard exactly, from wing to wing and from side to side. It lies 0.05 above the grass,
  // which continues below the whole building.
  AddSolid(level, {{0, -0.5f, 0}, {24, 1, 20}, Palette::Concrete, "Box", "Slabs"});
  AddSideColours(level, PaintWing);
  // Whatever the builders place in the north-east appears in the south-west too, so each of them
  // must describe only its own half.
  for (const float turn : {0.0f, 180.0f}) {
    SceneObject& half = AddPlace(level, turn == 0 ? "north" : "south", {}, turn);
    BuildWing(half);
    BuildSide(half);
    BuildTerrace(half);
    BuildYard(half);
  }
  for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f}) BuildOuterWall(AddPlace(level, "outer wall", {}, turn));
  AddHorizon(level);

  AddCameraRig({-15, 12, -16}, {0, 1, 0});
  AddSurroundings("Rooms");
  SpawnPointChief& spawns = AddMatch();
  spawns.blueTeamSpawnPoints = WingSpawns();
  spawns.redTeamSpawnPoints = Opposite(WingSpawns());
  // In every group each place has a partner across the middle, so no part of the building is
  // favoured. The third group appears on the terrace.
  spawns.deathMatchSpawnPoints = {
      SpawnsAt({{-13, 0.1f, 14.6f}, {15.5f, 0.1f, 16}, {13, 0.1f, -14.6f}, {-15.5f, 0.1f, -16}}),
      SpawnsAt({{3, 0.1f, 16.2f}, {15.5f, 0.1f, -6.5f}, {-3, 0.1f, -16.2f}, {-15.5f, 0.1f, 6.5f}}),
      SpawnsAt({{0, terrace, 14}, {15.5f, terrace, 14}, {0, terrace, -14}, {-15.5f, terrace, -14}})};
  AddFixedCameras(AddMatchHud(), {{{13, 14, 17}}, {{-12, 15, 12}}});
}

ARENA("pvp8_hospital") {
  arena.name = "Hospital";
  arena.title = {"Hospital", "Больница"};
  arena.map = {.ground = {-60, -60, 120, 120}, .without = "colours"};
  // Starts in the rooms along the east and the west, closer to the fort than the far wing is.
  const SpawnCollection sides{SpawnsAt({{15.5f, 0.1f, -6.5f}, {15.5f, 0.1f, -4}}, {15.5f, 0, 10}),
                              SpawnsAt({{-15.5f, 0.1f, -6.5f}, {-15.5f, 0.1f, -4}}, {-15.5f, 0, 10})};
  // The outer points are each other's half turn, at 5 and -5, so both teams have one equally far
  // from their wing. The fort lies in front of the hall door of the defenders' wing.
  arena.sites = ArenaSites{.hill = {{0, 0, 0}, 3.2f},
                           .points = {{{-15.5f, 0.02f, 5}, 2.6f}, {{0, 0, 0}, 3.2f}, {{15.5f, 0.02f, -5}, 2.6f}},
                           .fort = {{0, 0, 6.5f}, 2.6f},
                           .defenders = {WingSpawns(), WingSpawns()},
                           .attackers = {Opposite(WingSpawns()), sides}};
  arena.chests.Weapons({0, 0, 0});
  // Both kinds are placed by a half turn as well: supplies in the side rooms, at the height of
  // their floor, and armor on the terrace above the wings.
  for (const float side : {-1.0f, 1.0f}) {
    arena.chests.Supplies({side * -15.5f, 0.02f, side * 2}, 90);
    arena.chests.Armor({side * 8, terrace, side * 14});
  }
}

}  // namespace hospital

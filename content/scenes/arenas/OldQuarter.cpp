/*
 * Builds the street scene and registers its arena under the same key, "pvp11_Zombie". One half of
 * the quarter is described at positive z and built twice, the second time turned by 180 degrees
 * with other colours. Within a half, BuildRow makes each house, and BuildHalf joins the houses
 * with ways up and planks and puts obstacles in the street. The outer walls close the houses at
 * the back, since the rows have no wall there. Spawn points are written in level coordinates, so
 * they have to be moved by hand when a house or a roof moves.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/world/Audio.h"
#include "content/world/Fittings.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "content/world/StreetVehicles.h"
#include "engine/network/NetView.h"
#include "match/objectives/ControllablePointForm.h"
#include "modes/zombies/PoisonZone.h"
#include "modes/zombies/ZombieController.h"

/// The arena of the infection: one narrow street between houses whose doors can be shut. Zombies climb out of the
/// crypts at its ends; humans begin on the roofs, which stairs, ladders and two planks lead to.
namespace old_quarter {

constexpr float street = 4.5f;  // from its middle to the houses
constexpr float halfWidth = 14.5f, halfLength = 38;
constexpr float storey = 3.6f;
// The height one stands at: the roof slab is 0.3 thick and lies on the walls. Stairs, ladder,
// planks, chimneys and roof spawns all rely on it.
constexpr float roof = storey + 0.3f;
constexpr Color plum = Color::Hex(0x7d6a9c), rust = Color::Hex(0xb86a4b), moss = Color::Hex(0x8aa07a);

constexpr WallOpening DoorAt(float center) { return {center, doorSize.x, 0, doorSize.y}; }
// Unlike a door, it begins 1.1 above the floor.
constexpr WallOpening Pane(float center) { return {center, 1.8f, 1.1f, 2.5f}; }

/// From one house to the next a wall that can be looked through, with a door to shut.
void AddFront(SceneObject& half, float x, float from, float to, const Color& color, float door) {
  const float middle = (from + to) / 2;
  // For a house from 2.2 to 13 the middle is 7.6, so a door at z 6 gets the local place 1.6, and
  // the pane near the far end, at 10.6, gets -3.
  const auto local = [&](float z) { return middle - z; };  // turned by 90 degrees, it runs backwards
  AddWallWithOpenings(half, {x, 0, middle}, to - from, storey, color,
                      {Pane(local(to - 2.4f)), DoorAt(local(door)), Pane(local(from + 2.4f))}, 90);
  // The door is a child of the half and not of the wall, so it takes the plain z without the
  // reversal.
  AddDoor(AddPlace(half, "entrance", {x, 0, door}, 90), Palette::Wood, DoorKind::Open);
}

// One house, in the coordinates of its half. The door is a z between from and to, not an offset
// from the middle.
struct Row {
  float side;  // -1 in the west, 1 in the east
  // From is the smaller one: the length is their difference, and the back door goes into the wall
  // at from.
  float from, to;
  Color wall;
  float door;
};

/// A room with a roof to stand on.
void BuildRow(SceneObject& half, const Row& row) {
  const float middle = (row.from + row.to) / 2, length = row.to - row.from;
  // The sign of side mirrors the house across the street: its middle is at x 9.5 in the east and
  // -9.5 in the west. Sizes use depth instead, which stays positive.
  const float inner = row.side * street, outer = row.side * halfWidth, center = (inner + outer) / 2;
  const float depth = halfWidth - street;
  AddFront(half, inner, row.from, row.to, row.wall, row.door);
  AddWallWithOpenings(half, {center, 0, row.from}, depth, storey, row.wall, {DoorAt(0)});
  AddDoor(AddPlace(half, "back door", {center, 0, row.from}), Palette::Wood);
  // No wall follows for the outer side: the quarter's outer wall has its face exactly at halfWidth
  // and closes the room.
  AddWallWithOpenings(half, {center, 0, row.to}, depth, storey, row.wall, {Pane(-2), Pane(2)});
  AddSolid(half, {{center, 0.02f, middle}, {depth, 0.04f, length}, Palette::Wood}, Surface::Wood);
  AddSolid(half,
           {{center, storey + 0.15f, middle}, {depth + 0.3f, 0.3f, length + 0.3f}, Palette::Concrete, "Box", "Slabs"});
  // Its upper face touches the underside of the roof at 3.6.
  AddStatic(half, {{center, storey - 0.04f, middle}, {1.6f, 0.08f, 0.5f}, Palette::Yellow, "Box", "Bright"});

  // A parapet to shoot over, with a gap where the plank lies.
  for (const float z : {row.from + length * 0.2f, row.to - length * 0.2f})
    AddSolid(half, {{inner + row.side * 0.2f, roof + 0.45f, z}, {0.4f, 0.9f, length * 0.3f}, row.wall});
  AddCrate(half, {center + row.side * 3.5f, 0, row.to - 1.4f}, 1.4f, 12);
  // It stands on the crate before it, so its height has to equal that crate's size.
  AddCrate(half, {center + row.side * 3.6f, 1.4f, row.to - 1.4f}, 0.9f, -20);
  AddSolid(half, {{center - row.side, 0.5f, middle + 1.5f}, {2.6f, 1, 1.1f}, Palette::DarkWood}, Surface::Wood);
}

void AddChimney(SceneObject& parent, Vector3 place, float height) {
  AddSolid(parent, {place + Vector3{0, height / 2, 0}, {1.2f, height, 1.2f}, Palette::Brick});
  AddStatic(parent, {place + Vector3{0, height + 0.1f, 0}, {1.5f, 0.2f, 1.5f}, Palette::DarkStone});
}

/// Boards nailed across a gap: cover for who stands behind, and a way through for who finds it.
void AddBarricade(SceneObject& parent, Vector3 place, float turn) {
  SceneObject& barricade = AddPlace(parent, "barricade", place, turn);
  AddSolid(barricade, {{0, 0.55f, 0}, {3.2f, 1.1f, 0.5f}, Palette::DarkWood}, Surface::Wood);
  // Only the first entry names its type, and the type of the list is deduced from it; the bare
  // braces after it would not compile alone.
  for (const auto& [y, lean] : {std::pair(0.35f, 4.0f), {0.75f, -5.0f}, {1.15f, 3.0f}})
    AddStatic(barricade, {{0, y, -0.3f}, {3.5f, 0.26f, 0.1f}, Palette::Wood, "Box", "Plain", {0, 0, lean}});
}

/// Left behind in the flight.
void AddWreck(SceneObject& parent, Vector3 place, float turn, const Color& color) {
  // The dark patches are children of the car and so follow its place and turn.
  SceneObject& car = AddSaloon(parent, place, turn, color);
  AddStatic(car, {{0.15f, 1.08f, 1.6f}, {1.5f, 0.04f, 1}, Palette::Ink});
  AddStatic(car, {{-0.2f, 1.79f, -0.5f}, {1.3f, 0.03f, 0.9f}, Palette::Ink});
}

/// A pool that does zombies good.
void AddPoison(SceneObject& parent, Vector3 place, Vector2 size) {
  SceneObject& pool = AddPlace(parent, "poison", place);
  // It lies just above the street's paving, whose top is at 0.015, and needs no shadow of its own.
  AddStatic(pool, {{0, 0.03f, 0}, {size.x, 0.05f, size.y}, Palette::Green, "Box", "Bright"}).castsShadow = false;
  for (const float side : {-1.0f, 1.0f})
    AddStatic(pool, {{side * size.x / 2, 0.06f, 0}, {0.25f, 0.12f, size.y + 0.2f}, Palette::DarkStone});
  AddFumes(pool, size.x / 2);
  SceneObject& zone = AddPlace(pool, "zone", {0, 1, 0});
  // The cube and the pool take the same x and z size, so what is seen and what takes effect stay
  // together.
  auto& cube = zone.Add<ControllablePointFromCube>();
  cube._widthX = size.x;
  cube._widthY = 2.4f;
  cube._widthZ = size.y;
  PoisonZone& poison = zone.Add<PoisonZone>();
  // The zone finds its bounds through this link, so the cube has to exist before it is set.
  poison.cubeZone = cube;
  poison._damagePlayer = 8;
  poison._healZombie = 15;
}

/// Where zombies come from.
void BuildCrypt(SceneObject& half) {
  AddSolid(half, {{0, 2.2f, halfLength - 1}, {9, 4.4f, 1.4f}, Palette::DarkStone});
  // The doorway is only a dark panel on the face of a solid block, at z 36.3. Zombies therefore
  // start in front of it, at about z 34, and not inside.
  AddStatic(half, {{0, 1.5f, halfLength - 1.75f}, {3.4f, 3, 0.1f}, Palette::Ink});
  AddStatic(half, {{0, 3.4f, halfLength - 1.8f}, {1.4f, 0.9f, 0.1f}, Palette::Green, "Box", "Bright"});
  for (const Vector3 grave :
       {Vector3{-11, 0, 34}, {-8.5f, 0, 35}, {8, 0, 34.5f}, {11.5f, 0, 35.2f}, {9.6f, 0, 31.6f}}) {
    AddSolid(half, {grave + Vector3{0, 0.6f, 0}, {1, 1.2f, 0.3f}, Palette::Stone});
    // The earth lies on the side towards the middle of the map, as the half's turn carries it
    // along.
    AddStatic(half, {grave + Vector3{0, 0.06f, -1}, {1.1f, 0.12f, 1.8f}, Palette::Earth});
  }
  AddTree(half, {-12.6f, 0, 31.4f}, 1.5f);
}

void BuildHalf(SceneObject& half, const Color& first, const Color& second) {
  // Doors across the street are staggered, 6 against 9.5 here and 21 against 24.5 in the far pair,
  // so no two face each other. The two colours also swap sides between the pairs.
  const Row east{1, 2.2f, 13, first, 6}, west{-1, 2.2f, 13, second, 9.5f};
  const Row farEast{1, 17, 28.5f, second, 21}, farWest{-1, 17, 28.5f, first, 24.5f};
  for (const Row& row : {east, west, farEast, farWest}) BuildRow(half, row);

  // The alley between the rows has the ways up.
  AddStairs(half, {5.2f, 0, 14}, 2, roof, 90);
  // A block that fills the alley from x 10.9 to the outer wall, with its top level with the roofs:
  // the landing that leads from the stairs to both eastern houses.
  AddSolid(half, {{12.7f, roof / 2, 15}, {3.6f, roof, 4}, Palette::Stone});
  AddSolid(half, {{-9.5f, storey + 0.15f, 15}, {2, 0.3f, 4.2f}, Palette::Wood}, Surface::Wood);  // from roof to roof
  AddLadder(half, {-13.2f, 0, 16.6f}, roof);
  // These are the middles of the near and the far rows, where the parapets leave the middle 30
  // percent of their length open. The planks reach 0.3 over each house front, and their tops are
  // level with the roofs.
  for (const float z : {7.6f, 22.75f})
    AddSolid(half, {{0, storey + 0.2f, z}, {2 * street + 0.6f, 0.2f, 1.3f}, Palette::Wood}, Surface::Wood);

  // Whatever stands on a roof starts from its height; with the ground's zero it would end up in
  // the room below.
  AddChimney(half, {11.5f, roof, 5}, 3.2f);
  AddChimney(half, {-11, roof, 20}, 4.4f);
  AddSolid(half, {{9, roof + 1.4f, 25.6f}, {5, 2.8f, 3.6f}, plum});  // an attic
  AddSolid(half, {{-8.8f, roof + 0.6f, 9.5f}, {3, 1.2f, 0.5f}, Palette::DarkWood}, Surface::Wood);

  AddWreck(half, {1.6f, 0, 11.6f}, 68, Palette::Orange);
  AddBarricade(half, {-2.6f, 0, 4}, 6);
  AddBarricade(half, {2.7f, 0, 19}, -8);
  AddBarrel(half, {-3.6f, 0, 18}, Palette::Green);
  // The pool spans x -3.6 to 0.4, so about 4 units of street stay free beside it. In the other
  // half the turn puts it on the opposite side.
  AddPoison(half, {-1.6f, 0, 26.2f}, {4, 4.4f});
  BuildCrypt(half);
}

void BuildOuterWall(SceneObject& level, Vector3 place, float length, float turn) {
  constexpr float height = 10;
  SceneObject& wall = AddPlace(level, "outer wall", place, turn);
  // The inner face is at local z 0 and the thickness goes outwards, so a place given on the border
  // takes nothing from the arena. The windows are on the side of negative z, which therefore has
  // to face inwards.
  AddSolid(wall, {{0, height / 2, 0.4f}, {length, height, 0.8f}, plum}, Surface::Ground, GameLayers::Walls);
  // Columns stand 5 apart and stop 2 before the end: six on a wall of 30.6, fifteen on one of 76.
  // The lower row begins at 4.8, above the roofs of the houses.
  for (float x = 3 - length / 2; x < length / 2 - 2; x += 5)
    for (const float y : {5.6f, 8.2f}) {
      AddStatic(wall, {{x, y, 0}, {1.7f, 1.6f, 0.1f}, Palette::DarkWood});
      AddStatic(wall, {{x, y, -0.02f}, {1.4f, 1.3f, 0.1f}, Palette::WindowGlass});
    }
  // Continues the wall upwards from its top with the same footprint.
  AddUnseenAbove(wall, {0, height, 0.4f}, {length, 0.8f});
}

SpawnCollection Crypts() {
  // One group for each crypt and a third at two opposite corners of the street's ends, all in the
  // open beyond the last houses.
  return {SpawnsAt({{-2.5f, 0, 34}, {0, 0, 33.5f}, {2.5f, 0, 34}}),
          SpawnsAt({{-2.5f, 0, -34}, {0, 0, -33.5f}, {2.5f, 0, -34}}),
          SpawnsAt({{-6.5f, 0, 32.5f}, {6.5f, 0, -32.5f}})};
}

SpawnCollection Roofs() {
  // The second group is the first turned by 180 degrees, as the southern half is. The last group
  // starts on the ground floors of two houses, slightly above the boards.
  return {SpawnsAt({{8, roof, 8}, {8, roof, 11}, {-8, roof, 5}}),
          SpawnsAt({{-8, roof, -8}, {-8, roof, -11}, {8, roof, -5}}), SpawnsAt({{9, 0.1f, 4}, {-9, 0.1f, -4}})};
}

SCENE("pvp11_Zombie") {
  SceneObject& level = AddLevel("old quarter", 215);
  SetMood(Mood::Dusk);
  SetFog(30, 170);
  AddSolid(level, {{0, -0.5f, 0}, {300, 1, 300}, Palette::Asphalt});
  AddStatic(level, {{0, 0.005f, 0}, {2 * street - 1, 0.02f, 2 * halfLength}, Palette::DarkStone, "Box", "Slabs"});
  BuildHalf(AddPlace(level, "north", {}), rust, moss);
  BuildHalf(AddPlace(level, "south", {}, 180), Palette::Plaster, plum);
  // Each pass adds one end wall and one long wall, and the half turn supplies the other two.
  for (const float turn : {0.0f, 180.0f}) {
    SceneObject& side = AddPlace(level, "side", {}, turn);
    // The extra 1.6 is twice the wall's thickness: the end walls cover the ends of the long ones
    // and leave no open corner.
    BuildOuterWall(side, {0, 0, halfLength}, 2 * halfWidth + 1.6f, 0);
    BuildOuterWall(side, {halfWidth, 0, 0}, 2 * halfLength, 90);
  }
  AddHorizon(level);
  AddFittingKeepers();

  AddCameraRig({-3, 9, -30}, {0, 2, 0});
  AddSurroundings("Night");
  SpawnPointChief& spawns = AddMatch();
  // Blue are the zombies and red the humans; swapping the two would put the humans at the crypts.
  spawns.blueTeamSpawnPoints = Crypts();
  spawns.redTeamSpawnPoints = Roofs();
  spawns.deathMatchSpawnPoints = Roofs();
  AddFixedCameras(AddMatchHud(), {{{-3, 9, -30}}, {{3, 11, 26}}});

  SceneObject& infection = SceneObject::Create("infection");
  // The network view is added and numbered before the controller that shares its object.
  infection.Add<NetView>().number = 20;
  infection.Add<ZombieController>();
}

ARENA("pvp11_Zombie") {
  arena.name = "OldQuarter";
  arena.title = {"Old quarter", "Старый квартал"};
  arena.isForTraining = false;  // its mode has no opponents for one alone
  // A square of 80 around the middle, 2 more than the street's half length on each end.
  arena.map.ground = {-40, -40, 80, 80};
  arena.view = {{-3, 11, -34}, {0, 1, 0}};
}

}  // namespace old_quarter

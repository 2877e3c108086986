/*
 * Builds a bank as four sections in a row from south to north, each with a floor of its own, and
 * closes them in with walls. The three gate positions are also the borders of the floors, so
 * neither can move without the other. The scene builds the sections first, then sets spawns and
 * cameras, and at last puts a wall and a gate on each border. The gates are collected in that
 * order and handed to AddChase together.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Bases.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/robbers/Gates.h"
#include "content/modes/robbers/Walls.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "content/world/StreetVehicles.h"
#include "modes/robbers/CRGate.h"

/// The way into a bank: from the street into the forecourt, through the counter hall to the vault. Each gate lies
/// between two of them. Robbers come from the south, cops have their guardrooms beside the gold.
namespace bank {

constexpr float halfWidth = 20, south = -48, north = 56;
// The floors below repeat these borders in plain numbers: the street covers -48 to -16, the
// forecourt -16 to 8, the hall 8 to 32 and the vault 32 to 56.
constexpr float gatesAt[] = {-16, 8, 32};

void BuildStreet(SceneObject& level) {
  AddSolid(level, {{0, -0.5f, -32}, {2 * halfWidth, 1, 32}, Palette::Asphalt});
  for (float x = -17; x < 18; x += 5) AddStatic(level, {{x, 0.01f, -31}, {2.6f, 0.03f, 0.3f}, Palette::White});
  for (const float x : {-13.0f, 13.0f})  // they hide who appears behind them from the cops on the first wall
    AddBus(level, {x, 0, -38.5f}, 90, Palette::Orange);
  // Does for the third group of robbers, at z = -45, what the buses do for the other two.
  AddVan(level, {0.3f, 0, -39}, 90, {.paint = Palette::Ink, .stripe = Palette::Orange, .lamp = Palette::Orange});
  AddPatrolCar(level, {-9.5f, 0, -25}, 78);
  AddPatrolCar(level, {5.5f, 0, -23.5f}, -68);
  AddCover(level, {-1.5f, 0, -28.5f}, 3.4f, 6, Palette::Concrete);
  AddCover(level, {13.5f, 0, -29}, 4, -12, Palette::Concrete);
  AddCover(level, {-15.5f, 0, -32}, 3.4f, 8, Palette::Concrete);
  for (const float x : {-18.6f, 18.6f}) AddTree(level, {x, 0, -20.5f}, 1.2f);
}

void BuildForecourt(SceneObject& level) {
  AddSolid(level, {{0, -0.5f, -4}, {2 * halfWidth, 1, 24}, Palette::Stone, "Box", "Slabs"});
  AddSolid(level, {{0, 0.35f, -4}, {6.4f, 0.7f, 6.4f}, Palette::Plaster});
  // The water reaches up to 0.75 and the basin only to 0.7, so the two surfaces do not coincide
  // and flicker.
  AddStatic(level, {{0, 0.72f, -4}, {5.6f, 0.06f, 5.6f}, Palette::Water});
  AddSolid(level, {{0, 1.6f, -4}, {1.6f, 3.2f, 1.6f}, Palette::Concrete});
  AddStatic(level, {{0, 3.9f, -4}, {1.5f, 1.5f, 0.4f}, Palette::Yellow, "Cylinder", "Bright", {90, 0, 0}});
  // Places and turns are both multiplied by the side, which makes the east a mirror image of the
  // west.
  for (const float side : {-1.0f, 1.0f}) {
    AddCover(level, {side * 9.5f, 0, -7.5f}, 4.4f, side * 10, Palette::Plaster);
    AddCover(level, {side * 8, 0, 0.5f}, 3.4f, side * -16, Palette::Plaster);
    AddTree(level, {side * 14.5f, 0, -3}, 1.1f);
    AddBush(level, {side * 13, 0, -4.5f}, 1.2f);
  }
  AddCrate(level, {16.5f, 0, -8.4f}, 1.6f, 12);
}

void BuildHall(SceneObject& level) {
  AddSolid(level, {{0, -0.5f, 20}, {2 * halfWidth, 1, 24}, Palette::Plaster, "Box", "Slabs"});
  AddStatic(level, {{0, 0.01f, 20}, {4, 0.03f, 23}, Palette::Red});
  for (const float x : {-12.5f, -5.5f, 5.5f, 12.5f})
    for (const float z : {15.0f, 24.5f}) {
      AddSolid(level, {{x, 3, z}, {1.3f, 6, 1.3f}, Palette::White});
      AddStatic(level, {{x, 6.2f, z}, {1.9f, 0.4f, 1.9f}, Palette::Yellow});
    }
  for (const float side : {-1.0f, 1.0f}) {
    AddSolid(level, {{side * 9, 0.6f, 20}, {5, 1.2f, 1}, Palette::DarkWood}, Surface::Wood);
    AddStatic(level, {{side * 9, 1.24f, 20}, {5.2f, 0.1f, 1.2f}, Palette::Green});
    AddSolid(level, {{side * 16.5f, 0.6f, 19}, {1, 1.2f, 4}, Palette::DarkWood}, Surface::Wood);
  }
  // Stands on the carpet in the straight line between the two gates of the hall, so whoever
  // crosses it has to go around.
  AddSolid(level, {{0, 0.6f, 21.5f}, {3, 1.2f, 1}, Palette::DarkWood}, Surface::Wood);
}

void AddGold(SceneObject& level, Vector3 place) {
  // The turn comes from the place, so the pallets do not all lie alike: x = 2.8 gives 25.2
  // degrees, and x = 0 none.
  SceneObject& pallet = AddPlace(level, "gold", place, place.x * 9);
  AddSolid(pallet, {{0, 0.12f, 0}, {2.2f, 0.24f, 1.6f}, Palette::DarkWood}, Surface::Wood);
  // Each layer is 0.4 narrower and 0.3 less deep than the one below: 1.9, 1.5 and 1.1 wide. They
  // rise by 0.36 but are 0.34 high, which leaves a thin gap between them.
  for (int layer = 0; layer < 3; ++layer)
    AddSolid(pallet,
             {{0, 0.42f + 0.36f * layer, 0}, {1.9f - 0.4f * layer, 0.34f, 1.3f - 0.3f * layer}, Palette::Yellow},
             Surface::Metal);
}

void BuildVault(SceneObject& level) {
  AddSolid(level, {{0, -0.5f, 44}, {2 * halfWidth, 1, 24}, Palette::DarkStone, "Box", "Slabs"});
  for (const Vector3 place : {Vector3{-4.4f, 0, 50}, {0, 0, 51.5f}, {4.4f, 0, 50}, {-2.4f, 0, 44}, {2.8f, 0, 43}})
    AddGold(level, place);
  for (const float side : {-1.0f, 1.0f}) {  // the guardrooms, each with two ways out
    // This wall runs from south to north, so its opening needs no mirroring to be at the same
    // depth in both rooms.
    AddWallWithOpenings(level, {side * 8.5f, 0, 49}, 14, 4, Palette::Concrete, {{-4, 2.4f, 0, 3}}, 90);
    // The front wall spans x from 8.5 to 20, from the inner wall to the outer one. Its opening is
    // mirrored by the side and lies at 14.25 + 2 = 16.25 in either direction.
    AddWallWithOpenings(level, {side * 14.25f, 0, 42}, 11.5f, 4, Palette::Concrete, {{side * 2, 2.4f, 0, 3}});
    AddSolid(level, {{side * 13.8f, 0.6f, 45.4f}, {2.6f, 1.2f, 0.7f}, Palette::Blue}, Surface::Metal);
    // Covers x from 11 to 19 and z from 46 to 54, so all the places of Cops() lie on the paint.
    PaintBase(level, {side * 15, 0.01f, 50}, {8, 8}, Palette::Blue);
  }
}

SpawnCollection Robbers() {
  // The groups start behind the west bus, behind the east bus and behind the van, so they depend
  // on where BuildStreet parks these.
  return {SpawnsAt({{-13, 0, -44}, {-11, 0, -45.5f}, {-15, 0, -45.5f}}, {-12, 0, 0}),
          SpawnsAt({{13, 0, -44}, {11, 0, -45.5f}, {15, 0, -45.5f}}, {12, 0, 0}),
          SpawnsAt({{-1, 0, -45}, {1.5f, 0, -45}})};
}

SpawnCollection Cops() {
  // The first two groups have a guardroom each, while the third puts one place in either room.
  return {SpawnsAt({{-14, 0, 49}, {-12, 0, 51}, {-16, 0, 51}}, {-13, 0, 0}),
          SpawnsAt({{14, 0, 49}, {12, 0, 51}, {16, 0, 51}}, {13, 0, 0}),
          SpawnsAt({{-17.5f, 0, 53.5f}, {17.5f, 0, 53.5f}})};
}

SCENE("cr_1") {
  SceneObject& level = AddLevel("bank", 236);
  // Its top is at -0.6, below the floors of the sections, whose tops are at 0.
  AddSolid(level, {{0, -1.1f, 0}, {320, 1, 320}, Palette::Asphalt});
  BuildStreet(level);
  BuildForecourt(level);
  BuildHall(level);
  BuildVault(level);
  // Gives 4 and 104, so the side walls reach from the south end to the north end in one piece.
  constexpr float middle = (south + north) / 2, length = north - south;
  AddSideWall(level, {-halfWidth, 0, middle}, length, 270, Palette::Brick);
  AddSideWall(level, {halfWidth, 0, middle}, length, 90, Palette::Brick);
  AddSideWall(level, {0, 0, north}, 2 * halfWidth, 0, Palette::Concrete);
  AddSideWall(level, {0, 0, south}, 2 * halfWidth, 180, Palette::Brick);
  AddHorizon(level);

  AddCameraRig({-12, 17, -34}, {0, 2, 0});
  AddSurroundings("Rooms");
  SpawnPointChief& spawns = AddMatch();
  spawns.blueTeamSpawnPoints = Robbers();
  spawns.redTeamSpawnPoints = Cops();
  // In a deathmatch the places of the robbers serve for everyone.
  spawns.deathMatchSpawnPoints = Robbers();
  AddFixedCameras(AddMatchHud(), {{{-12, 15, -40}}, {{12, 13, 50}}});

  std::vector<Ref<CRGate>> gates;
  const Color colors[] = {Palette::Key, Palette::DarkWood, Palette::Metal},
              walls[] = {Palette::Concrete, Palette::Plaster, Palette::Stone};
  // The index picks the border, the look and the number given to AddGate, so all three lists need
  // an entry for each gate. The wall belongs to the level, but the gate hangs under a new object
  // outside it.
  for (int i = 0; i < 3; ++i) {
    SceneObject& place = AddPlace(level, "wall", {0, 0, gatesAt[i]});
    AddGateWall(place, 2 * halfWidth, 0, walls[i]);
    gates.emplace_back(AddGate(AddPlace(SceneObject::Create("gate"), "place", {0, 0, gatesAt[i]}), i, colors[i]));
  }
  AddChase(gates);
}

ARENA("cr_1") {
  arena.name = "Bank";
  arena.title = {"The bank", "Банк"};
  arena.isForTraining = false;
  // Reaches from -54 to 62 in z, so the middle is at 4 like that of the building, with 6 to spare
  // at either end.
  arena.map.ground = {-58, -54, 116, 116};
  arena.view = {{-12, 17, -38}, {0, 1, -2}};
}

}  // namespace bank

/*
 * Builds a driving ground out of plain blocks, with flat painted layers for its roads. The scene
 * adds the match first, because the paddock later fills the spawn places that AddMatch returns.
 * Each part is then built around its own place below one ground object, so most numbers are local
 * to that part, and moving its place moves the whole of it. The parts don't know of one another:
 * whether they overlap depends on the places chosen in the scene.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/Cars.h"
#include "content/vehicles/Helicopters.h"
#include "content/vehicles/Mechs.h"
#include "content/world/Audio.h"
#include "content/world/FittingParts.h"
#include "content/world/Fittings.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "missions/events/LoopDetector.h"

/// A driving ground: an oval around a paddock, ramps and a loop, with a lake to the east.
namespace {

// The bends are centred at z 60 and -60, so with the kerbs the road reaches about 53.6 to the
// sides and 113.6 lengthwise. That must stay within west, shore and halfLength.
constexpr float bendRadius = 45, halfStraight = 60, roadWidth = 16;
constexpr float west = -80, shore = 75, farShore = 135, halfLength = 130;
constexpr float lakeLevel = -0.7f, lakeBed = -5.5f;

void BuildLand(SceneObject& land) {
  AddSolid(land, {{(west + shore) / 2, -2, 0}, {shore - west, 4, 2 * halfLength}, Palette::Grass});
  AddStatic(land, {{west - 150, -0.6f, 0}, {300, 1, 900}, Palette::Leaf});
  for (const float side : {-1.0f, 1.0f}) {
    AddStatic(land, {{70, -3.1f, side * (halfLength + 160)}, {300, 6, 320}, Palette::Leaf});
    // From -5.5 up to 2.5: the wall starts at the lake bed, so it also closes the lake's ends
    // under water.
    AddSolid(land, {{(west + farShore) / 2, -1.5f, side * halfLength}, {farShore - west, 8, 2}, Palette::Concrete});
  }
  for (const float x : {west, farShore})
    AddSolid(land, {{x, -1.5f, 0}, {2, 8.02f, 2 * halfLength + 2.02f}, Palette::Concrete});
  AddStatic(land, {{farShore + 100, -0.6f, 0}, {200, 1, 2 * halfLength}, Palette::Leaf});
  for (int i = 0; i < 14; ++i) {
    const float z = -117 + i * 18.0f;
    AddTree(land, {west + 7 + i % 3 * 4.0f, 0, z}, 1.6f + i % 2 * 0.5f);
    if (i % 2 == 0) AddPalm(land, {shore - 3, 0, z}, 6, i * 50.0f);
    for (const float side : {-1.0f, 1.0f}) AddTree(land, {-72 + i * 10.5f, 0, side * (halfLength - 6 - i % 2 * 3)}, 2);
  }
  for (const Vector3 hill :
       {Vector3{-170, 0, -90}, {-190, 0, 70}, {-40, 0, 230}, {110, 0, 240}, {220, 0, 20}, {20, 0, -230}})
    AddHill(land, hill, {94, 30, 84});
}

void BuildLake(SceneObject& lake) {
  const Vector3 size{farShore - shore, 0, 2 * halfLength}, middle{(shore + farShore) / 2, 0, 0};
  // The shore falls 5.5 over 22, one in four, from the edge of the land to the bed.
  AddSlope(lake, size.z, {shore, 0, 0}, {shore + 22, lakeBed, 0}, Palette::Sand, 0.6f);
  // Its middle lies 0.5 under lakeBed and it is 1 thick, so lakeBed is the height of its upper
  // face.
  AddSolid(lake, {middle + Vector3::Up * (lakeBed - 0.5f), size + Vector3::Up, Palette::Sand}, "Dno",
           GameLayers::SeaBed);
  AddWater(lake, middle + Vector3::Up * lakeLevel, {size.x, size.z}, Palette::Water.WithAlpha(0.55f), "Water");
}

/// Painted on the ground; higher coats cover lower ones.
void Paint(SceneObject& parent, Vector3 place, Vector2 size, const Color& color, int coat) {
  // A coat is 0.01 thick and the step is 0.012, so coats never touch: the first ends at 0.017 and
  // the second begins at 0.019.
  AddStatic(parent, {place + Vector3::Up * (0.012f * coat), {size.x, 0.01f, size.y}, color}).castsShadow = false;
}

/// A straight and the bend that follows it.
void BuildHalfOval(SceneObject& half) {
  // Pieces overlap because in a bend the outer edge is longer than the middle: 53 to 45, or about
  // 1.18, the factor the kerbs use. Odd kerbs are red and lie one coat higher, so overlapping
  // neighbours don't share a height.
  const auto addRoad = [](SceneObject& piece, float length, int number) {
    Paint(piece, {}, {roadWidth, length * 1.2f}, Palette::Asphalt, 1);
    Paint(piece, {}, {0.3f, length / 2}, Palette::White, 2);
    for (const float side : {-1.0f, 1.0f})
      Paint(piece, {side * roadWidth / 2, 0, 0}, {1.2f, length * 1.18f}, number % 2 ? Palette::Red : Palette::White,
            2 + number % 2);
  };
  constexpr int pieces = 24;
  for (int i = 0; i < pieces; ++i) {
    const float share = (i + 0.5f) / pieces;
    addRoad(AddPlace(half, "road", {bendRadius, 0, halfStraight * (2 * share - 1)}), 2 * halfStraight / pieces, i);
    // The turn runs from x 45 over the far end to x -45, where the other half, turned by 180
    // degrees, begins its straight. The piece gets the same angle, so it stays along the curve.
    const Vector3 inBend = Quaternion::Euler(0, -180 * share, 0) * Vector3::Right * bendRadius;
    addRoad(AddPlace(half, "road", inBend + Vector3::Forward * halfStraight, -180 * share), Pi * bendRadius / pieces,
            i);
  }
}

void BuildStart(SceneObject& start) {
  // Fourteen squares cover x -7 to 7, between the kerbs. Coat 4 puts them above the asphalt and
  // the centre line.
  for (int x = 0; x < 14; ++x)
    for (int z = 0; z < 2; ++z)
      Paint(start, {x - 6.5f, 0, z - 0.5f}, {1, 1}, (x + z) % 2 ? Palette::Ink : Palette::White, 4);
  for (const float x : {-10.0f, 10.0f}) AddSolid(start, {{x, 4, 0}, {0.8f, 8, 0.8f}, Palette::Red});
  // The lower row is centred at 8.5 and so rests on the posts, which end at 8.
  for (int x = 0; x < 21; ++x)
    for (int y = 0; y < 2; ++y)
      AddStatic(start, {{x - 10.0f, 8.5f + y, 0}, {1, 1, 0.6f}, (x + y) % 2 ? Palette::Ink : Palette::White});
}

void BuildRamps(SceneObject& lane) {
  Paint(lane, {}, {9, 150}, Palette::Asphalt, 1);
  AddSlope(lane, 7, {0, 0, -30}, {0, 1.2f, -23}, Palette::Yellow, 1.3f);
  // The jump leaves at height 3 and z 22, crosses the barrels at 28 and lands at z 34, on a ramp
  // 0.4 lower and 1 wider.
  AddSlope(lane, 7, {0, 0, 10}, {0, 3, 22}, Palette::Orange, 3);
  AddSlope(lane, 8, {0, 2.6f, 34}, {0, 0, 56}, Palette::Orange, 2.7f);
  for (int i = 0; i < 5; ++i) AddBarrel(lane, {i * 1.3f - 2.6f, 0, 28}, i % 2 ? Palette::Red : Palette::Blue);
}

/// It is entered and left along z. The way out lies beside the way in, so the ring stands askew.
namespace loop {

constexpr float radius = 8.5f, width = 9;
// It must exceed width, or the way out would run into the way in; here 1.5 is left between them.
constexpr float shift = 10.5f;  // to the right, past its own beginning

/// From its axis outwards, after that share of the way around.
Vector3 PlaceAt(float share, float distance) {
  // Share 0 at distance radius is the origin, a quarter is ahead at axis height, and a half is the
  // top, at x 5.25 and y 17. A smaller distance lies inside the ring, a larger one behind the
  // road.
  return Vector3{shift * share, radius, 0} - Quaternion::Euler(-360 * share, 0, 0) * Vector3::Up * distance;
}

void AddRoad(SceneObject& ring) {
  constexpr float thickness = 0.5f;
  constexpr int slats = 72;
  // The last index is included, so there are 73 slats and the final one lies flat at the way out.
  // The factor 2.15 in place of 2 makes them overlap, which closes the joints.
  for (int i = 0; i <= slats; ++i) {
    const float share = static_cast<float>(i) / slats;
    AddSolid(ring, {PlaceAt(share, radius + thickness / 2),
                    {width, thickness, 2.15f * Pi * radius / slats},
                    i / 3 % 2 ? Palette::White : Palette::Blue,
                    "Box",
                    "Plain",
                    {-360 * share, 0, 0}});
  }
}

/// They lead back whoever comes in askew.
void AddRails(SceneObject& ring) {
  constexpr int pieces = 36;
  for (int i = 0; i < pieces; ++i) {
    const Vector3 from = PlaceAt(static_cast<float>(i) / pieces, radius - 0.45f),
                  to = PlaceAt((i + 1.0f) / pieces, radius - 0.45f), middle = (from + to) / 2;
    // Up points to the axis, so the rail stands square on the road all the way round, while
    // looking from one end to the other also takes in the sideways drift. Without friction a car
    // slides along it.
    const Vector3 turn = Quaternion::Look(to - from, Vector3{middle.x, radius, 0} - middle).EulerAngles();
    const Vector3 size{0.6f, 1.5f, Distance(from, to) * 1.1f};
    for (const float side : {-width / 2, width / 2})
      AddSolid(ring, {middle + Vector3::Right * side, size, Palette::Yellow, "Box", "Plain", turn})
          .Find<Collider>()
          ->friction = 0;
  }
}

/// All the way around.
void AddDetector(SceneObject& ring) {
  LoopDetector& detector = ring.Add<LoopDetector>();
  // The shares are in driving order, and the list keeps it. The places aren't turned with the
  // road, so the zones are as high as they are long.
  for (const float share : {0.1f, 0.3f, 0.5f, 0.7f, 0.9f}) {
    SceneObject& place = AddPlace(ring, "in the loop", PlaceAt(share, radius - 1.5f));
    LoopTrigger& trigger = AddZone(place, "zone", {width, 3, 3}).Add<LoopTrigger>();
    trigger.loopDetector = detector;
    detector.triggers.push_back(trigger);
  }
}

/// From here on the camera turns with the car.
void AddEntrance(SceneObject& lane) {
  SceneObject& entrance = AddPlace(lane, "into the loop", {0, 1.5f, 1});
  entrance.tag = "Loop";
  entrance.SetLayer(GameLayers::DontUseAim);
  AddBox(entrance, {}, {width, 3, 2}).SetTrigger(true);
}

void Build(SceneObject& lane) {
  Paint(lane, {0, 0, -45}, {width, 90}, Palette::Asphalt, 1);
  Paint(lane, {shift, 0, 30}, {width, 64}, Palette::Asphalt, 1);
  for (int i = 0; i < 16; ++i) Paint(lane, {0, 0, -3 - i * 5.0f}, {0.4f, 2.5f}, Palette::Yellow, 2);
  // The road drifts 10.5 sideways over 53.4 around, about 11 degrees. Turning the ring back by as
  // much makes its beginning run straight along z, in line with the painted way in.
  SceneObject& ring = AddPlace(lane, "loop", {}, -Degrees(std::atan2(shift, 2 * Pi * radius)));
  AddRoad(ring);
  AddRails(ring);
  AddDetector(ring);
  AddEntrance(lane);
}

}  // namespace loop

/// One of each vehicle in a row, with room for the players behind them.
void BuildPaddock(SceneObject& ground, SpawnPointChief& spawns) {
  constexpr float x = 28, gap = 7;
  Paint(ground, {x - 1, 0, -21}, {20, 58}, Palette::Concrete, 1);
  SpawnPointGroup players;
  float z = -42;
  // A line and a spawn place lie half a gap past each car: the first car is at z -42, its line at
  // -38.5. The concrete ends at z 8, so from the eighth model on the row outgrows it, and soon
  // after meets the respawn place at 12.
  for (const CarModel& model : CarModels()) {
    AddParkedCar(model.id, {x, 0, z}, 90);
    Paint(ground, {x, 0, z + gap / 2}, {7, 0.2f}, Palette::White, 2);
    players.listPoints.push_back(SpawnAt({x - 8, 0.1f, z + gap / 2}, {x, 0, z + gap / 2}));
    z += gap;
  }
  ShareSpawns(spawns, players);
  AddMapEntrance(AddPlace(ground, "to the city", {x - 16, 0, -56}), "Level1");
  for (const float place : {12.0f, 22.0f, -56.0f}) AddCarRespawnPoint({x, 0, place}, 90);
}

/// Between the ramps and the loop.
void BuildHelicopters(SceneObject& ground) {
  // The pads span x -8 to 2, which just fits between the loop's way out, ending at -9, and the
  // ramps' asphalt, beginning at 3.5.
  constexpr float x = -3, gap = 16;
  float z = -34;
  for (const HelicopterModel& model : HelicopterModels()) {
    Paint(ground, {x, 0, z}, {10, 10}, Palette::Concrete, 1);
    Paint(ground, {x, 0, z}, {5, 5}, Palette::Yellow, 2);
    // Covering the yellow square with a smaller one leaves a frame 0.3 wide.
    Paint(ground, {x, 0, z}, {4.4f, 4.4f}, Palette::Concrete, 3);
    AddParkedHelicopter(model.id, {x, 0, z});
    z += gap;
  }
}

/// A field of their own, beside the respawn places.
void BuildMechs(SceneObject& ground) {
  constexpr float x = 26, gap = 9;
  Paint(ground, {x, 0, 39}, {14, 22}, Palette::Concrete, 1);
  // Half a gap before the middle of the field, so that two mechs stand evenly on it, at 34.5 and
  // 43.5; a third would be off the concrete.
  float z = 39 - gap / 2;
  for (const MechModel& model : MechModels()) {
    AddParkedMech(model.id, {x, 0, z}, -90);
    z += gap;
  }
}

}  // namespace

SCENE("Track") {
  AddSun();
  AddCameraRig({70, 30, -80}, {10, 0, -10});
  SpawnPointChief& spawns = AddMatch({TypeGame::normal});  // no rounds, also alone

  SceneObject& ground = SceneObject::Create("driving ground");
  BuildLand(AddPlace(ground, "land", {}));
  BuildLake(AddPlace(ground, "lake", {}));
  for (const float turn : {0.0f, 180.0f}) BuildHalfOval(AddPlace(ground, "oval", {}, turn));
  BuildStart(AddPlace(ground, "start", {bendRadius, 0, 20}));
  BuildRamps(AddPlace(ground, "ramps", {8, 0, 0}));
  loop::Build(AddPlace(ground, "loop lane", {-24, 0, 15}));
  BuildPaddock(ground, spawns);
  BuildMechs(ground);
  BuildHelicopters(ground);
  AddSurroundings("Park");
  AddMatchHud();
}

ARENA("Track") {
  arena.title = {"Race track", "Трасса"};
  arena.map = {{-220, -220, 440, 440}, 512};
}

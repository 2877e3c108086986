/*
 * Builds the islands in the sky and connects them to the mode that lets roads grow between them.
 * Each team's home, road and way around are built in the half's own coordinates, with the home
 * towards +z, and the second half is turned by 180 degrees. The helpers return just the parts that
 * the mode controls, and the scene hands these to the controller by team. The road blocks start
 * inactive, so until the mode turns them on, the planks by the side islands are the way across.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/match/Rules.h"
#include "content/modes/Arena.h"
#include "content/world/Air.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "foundation/animations/ObjectRotate.h"
#include "modes/flags/ZAVFlagManager.h"
#include "modes/skyblock/SkyBlockController.h"
#include "modes/skyblock/SkyFlag.h"

/// The arena of the sky blocks: a home island for each team, and the crown on the one in the middle, to which their
/// roads grow. At first narrow planks lead around it.
namespace skyIslands {

// These have to agree with the islands: a home is 26 deep around z 46, so its near edge lies at
// 33.
constexpr float shore = 33;  // from the middle to a home island,
constexpr float center = 8;  // and to the edge of the one in the middle
constexpr int roadBlocks = 5;
// Both in the coordinates of a half, on the home island between z 33 and 59: the block far back,
// the drop zone near the road.
constexpr Vector3 ownBlock{0, 0, 54}, dropZone{0, 0, 39};

/// Grass on top, and rock that narrows below it.
void AddIsland(SceneObject& parent, Vector3 top, Vector2 size) {
  SceneObject& island = AddPlace(parent, "island", top);
  AddSolid(island, {{0, -0.6f, 0}, {size.x, 1.2f, size.y}, Palette::Grass});
  // Starts at the thickness of the grass and grows by each layer, so that the next hangs right
  // below it. The rock ends 10.6 below the top.
  float depth = 1.2f;
  for (const auto& [share, height, color] : {std::tuple(0.92f, 1.6f, Palette::Earth),
                                             {0.74f, 2.2f, Palette::DarkStone},
                                             {0.5f, 2.6f, Palette::Stone},
                                             {0.24f, 3, Palette::DarkStone}}) {
    AddSolid(island, {{0, -depth - height / 2, 0}, {size.x * share, height, size.y * share}, color});
    depth += height;
  }
}

void AddPlank(SceneObject& parent, Vector3 from, Vector3 to) { AddSlope(parent, 2.6f, from, to, Palette::Wood, 0.4f); }

/// Whose it is. The mode paints it.
SceneObject& AddBanner(SceneObject& parent, Vector3 place) {
  SceneObject& banner = AddPlace(parent, "banner", place);
  AddStatic(banner, {{0, 3, 0}, {0.2f, 6, 0.2f}, Palette::DarkWood});
  SceneObject& cloth = AddPlace(banner, "cloth", {0, 4.6f, 0});
  // Hangs to one side of the pole, from 0.1 to 1.7. That is why the scene puts the poles at -4.6
  // and 3: both banners then keep 2.9 away from the middle of the road.
  Add(cloth, {{0.9f, 0, 0}, {1.6f, 2.4f, 0.1f}, Palette::White});
  // Only the cloth is handed out, so painting it leaves the pole as it is.
  return cloth;
}

SkyFlag& AddOwnBlock(SceneObject& home, NetTeam team) {
  SceneObject& stand = AddPlace(home, "block", ownBlock);
  stand.SetLayer(GameLayers::IgnoreRay);
  // The trigger belongs to the stand and not to the look, so it neither turns nor depends on what
  // happens to the look.
  AddBox(stand, {0, 1.5f, 0}, {4, 3, 4}).SetTrigger(true);
  SkyFlag& block = stand.Add<SkyFlag>();
  block.team = team;
  // It floats and turns like all that can be taken: a block that stands there would look like cover.
  SceneObject& look = AddPlace(stand, "look", {0, 1.45f, 0});
  look.Add<ObjectRotate>().time = 3;
  Add(look, {{}, Vector3::One * 0.75f, Palette::White, "Box", "Bright", {45, 0, 35}});
  // A child of the look, so it goes wherever the block goes. At 1.45 - 1.15 = 0.3 it lies on top
  // of the slab below.
  AddCaptureRing(AddPlace(look, "ring", {0, -1.15f, 0}), 1.1f);
  block.flagObject = look;
  // Belongs to the home and not to the stand, so it stays a solid floor apart from the trigger;
  // hence the position is added by hand.
  AddSolid(home, {ownBlock + Vector3{0, 0.15f, 0}, {3, 0.3f, 3}, Palette::DarkStone});
  return block;
}

SceneObject& AddDropZone(SceneObject& home, NetTeam team) {
  SceneObject& zone = AddPlace(home, "drop zone", dropZone);
  zone.SetLayer(GameLayers::IgnoreRay);
  AddBox(zone, {0, 1.5f, 0}, {5, 3, 5}).SetTrigger(true);
  zone.Add<SkyFlagDropZone>().team = team;
  // A separate object, since the mode gets the ring while the trigger stays with the zone. Its
  // radius of 2.5 touches the sides of the box.
  SceneObject& ring = AddPlace(zone, "ring");
  AddCaptureRing(ring, 2.5f);
  return ring;
}

std::vector<Ref<SceneObject>> AddRoad(SceneObject& half) {
  // The gap from 33 to 8 shared among five blocks makes each 5 long.
  constexpr float length = (shore - center) / roadBlocks;
  std::vector<Ref<SceneObject>> road;
  for (int i = 0; i < roadBlocks; ++i) {
    // From the home towards the middle: the first is centred on 33 - 2.5 = 30.5, the last on 10.5.
    // The list keeps this order.
    SceneObject& block = AddPlace(half, "road", {0, 0, shore - length * (static_cast<float>(i) + 0.5f)});
    Add(block, {{0, -0.5f, 0}, {4, 1, length - 0.1f}, Palette::White, "Box", "Slabs"});
    // The visible block is 0.1 shorter to show a seam, but the collider has the full length, so
    // there is no crack to catch on.
    AddBox(block, {0, -0.5f, 0}, {4, 1, length});
    block.SetActive(false);
    road.emplace_back(block);
  }
  return road;
}

void BuildHome(SceneObject& half) {
  AddIsland(half, {0, 0, 46}, {32, 26});
  AddHouse(half, {-10, 0, 45}, {{6, 3.2f, 5}, Palette::Plaster, Palette::Wood}, 180);
  for (const float side : {-1.0f, 1.0f}) {
    AddWall(half, {side * 12, 0, 51.5f}, 5, 2.4f);  // nobody sees who appears behind it
    // Low cover on both sides, with 5.4 left open between them on the line from the block to the
    // road.
    AddWall(half, {side * 4.4f, 0, 49.5f}, 3.4f, 1.3f);
  }
  AddTree(half, {13.5f, 0, 44}, 1.2f);
  AddTree(half, {-14, 0, 38}, 0.9f);
  AddRock(half, {9, 0, 40}, 1.6f, 30);
  AddCrate(half, {6.5f, 0, 44.5f}, 1.7f, 12);
  AddFlowers(half, {-5, 0, 57}, Palette::Yellow);
  AddFlowers(half, {12, 0, 36}, Palette::Pink);
}

/// From the one home to the other.
void BuildWayAround(SceneObject& half) {
  // Each half builds one side of the arena only, at positive x; the turned half supplies the
  // other.
  AddIsland(half, {21, 0, 0}, {10, 16});
  // Planks overlap the islands by about 0.2 at each end: from 16.2, where the island begins at 16,
  // to 8.8, where the middle one ends at 9.
  AddPlank(half, {16.2f, 0, 0}, {8.8f, 0, 0});
  // Both ends belong to the same half, because this way runs the full length, from one home to the
  // other.
  for (const float end : {1.0f, -1.0f}) {
    AddIsland(half, {20, 0, end * 22}, {8, 8});
    AddPlank(half, {20, 0, end * 7.8f}, {20, 0, end * 18.2f});
    AddPlank(half, {17.6f, 0, end * 25.6f}, {13.5f, 0, end * 33.4f});
  }
  AddRock(half, {21, 0, 22.5f}, 1.5f, 70);
  AddWall(half, {22.5f, 0, 3.5f}, 4, 1.3f, 20);
  AddCrate(half, {18.2f, 0, -4.6f}, 1.6f, 40);
  AddBush(half, {24.5f, 0, -5.5f}, 1.2f);
}

void BuildCrown(SceneObject& level) {
  AddIsland(level, {}, {18, 2 * center});
  AddSolid(level, {{0, 0.4f, 0}, {5, 0.8f, 5}, Palette::Stone});
  // The steps rise by 0.8 each, to 0.8 and then 1.6. The crown begins at 2, so it floats above
  // them.
  AddSolid(level, {{0, 1.2f, 0}, {3.2f, 0.8f, 3.2f}, Palette::Plaster});
  AddStatic(level, {{0, 2.3f, 0}, {2, 0.6f, 2}, Palette::Yellow, "Box", "Bright"});
  for (const Vector3 tip : {Vector3{-0.8f, 0, -0.8f}, {0.8f, 0, -0.8f}, {-0.8f, 0, 0.8f}, {0.8f, 0, 0.8f}})
    AddStatic(level, {tip + Vector3{0, 2.9f, 0}, {0.4f, 0.9f, 0.4f}, Palette::Yellow, "Box", "Bright"});
  for (const float side : {-1.0f, 1.0f}) AddWall(level, {side * 6, 0, side * 4.5f}, 3.4f, 1.3f, side * 15);
}

void BuildSky(SceneObject& level) {
  constexpr Color depth = Color::Hex(0xd9b2dc), lit = Color::Hex(0xffe3e6), shaded = Color::Hex(0xf0cddc);
  AddStatic(level, {{0, -34, 0}, {700, 1, 700}, depth, "Box", "Bright"}).castsShadow = false;
  for (int i = 0; i < 18; ++i) {
    // Turning by the golden angle spreads the clouds evenly without rows, while each lies 12
    // farther out than the last, from 30 to 234.
    const float turn = static_cast<float>(i) * 137.5f, away = 30 + 12 * static_cast<float>(i);
    // Four heights in turn, -22 to -16. The highest cloud reaches -16 + 5 = -11, just under the
    // lowest rock of the islands at -10.6; raise them and they cut into it.
    const Vector3 place = Quaternion::Euler(0, turn, 0) * Vector3{0, -22 + static_cast<float>(i % 4) * 2, away};
    SceneObject& cloud = AddPlace(level, "cloud", place, turn);
    AddStatic(cloud, {{}, {26, 4, 13}, shaded, "Box", "Bright"}).castsShadow = false;
    AddStatic(cloud, {{4, 3, 1}, {14, 4, 8}, lit, "Box", "Bright"}).castsShadow = false;
  }
}

SpawnCollection HomeSpawns() {
  // Where the road leaves the island, given to each group along with its places. The places
  // themselves lie behind the high walls.
  constexpr Vector3 road{0, 0, shore};
  return {SpawnsAt({{-13.5f, 0, 55}, {-10, 0, 56}}, road), SpawnsAt({{13.5f, 0, 55}, {10, 0, 56}}, road),
          SpawnsAt({{-12, 0, 57}, {12, 0, 57}}, road)};
}

SCENE("sky1_islands") {
  SceneObject& level = AddLevel("sky islands", 40);
  SetMood(Mood::Sunrise);
  SetFog(60, 320);
  BuildSky(level);
  AddSunShafts();
  BuildCrown(level);

  AddCameraRig({-30, 24, -64}, {0, 2, 0});
  AddSurroundings("Wind");
  SpawnPointChief& spawns = AddMatch({TypeGame::SkyBlock});
  spawns.blueTeamSpawnPoints = HomeSpawns();
  spawns.redTeamSpawnPoints = Opposite(HomeSpawns());
  spawns.deathMatchSpawnPoints = HomeSpawns();

  SceneObject& mode = SceneObject::Create("sky blocks");
  mode.Add<NetView>().number = 20;
  mode.Add<ZAVFlagManager>();
  SkyBlockController& islands = mode.Add<SkyBlockController>();
  islands.blueColor = Palette::Blue;
  islands.redColor = Palette::Red;
  for (const NetTeam team : {NetTeam::blue, NetTeam::red}) {
    const bool isBlue = team == NetTeam::blue;
    // Blue has to keep the half that isn't turned, as its spawns are the ones that HomeSpawns
    // gives for +z.
    SceneObject& half = AddPlace(level, isBlue ? "north" : "south", {}, isBlue ? 0 : 180);
    BuildHome(half);
    BuildWayAround(half);
    (isBlue ? islands.roadBlue : islands.roadRed) = AddRoad(half);
    (isBlue ? islands.blueThings : islands.redThings) = {AddOwnBlock(half, team).flagObject, AddDropZone(half, team),
                                                         AddBanner(half, {-4.6f, 0, 35}), AddBanner(half, {3, 0, 35})};
  }
  AddFixedCameras(AddMatchHud(), {{{-30, 24, -64}}, {{26, 16, 40}}});
}

ARENA("sky1_islands") {
  arena.name = "SkyIslands";
  arena.title = {"Sky islands", "Небесные острова"};
  arena.isForTraining = false;  // its mode has no opponents for one alone
  arena.map.ground = {-70, -70, 140, 140};
  arena.view = {{-34, 26, -66}, {0, 0, -6}};
}

}  // namespace skyIslands

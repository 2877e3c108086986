/*
 * Builds a ball field for two teams from one half laid twice, once as it is, with its goal at
 * positive z, and once turned by 180 degrees. The scene puts down the ground, both halves, stands
 * and lamps, then adds the match, and near the end hands the ball game the object that holds both
 * teams' colours. What turns the ball back is made apart from most of what is seen, so a change of
 * size has to reach both. Flat paint lies in numbered coats, and sheets of different colours that
 * overlap need different numbers.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/figures/Fans.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/Ball.h"
#include "content/scenes/city/Lot.h"
#include "content/world/Audio.h"
#include "content/world/FittingParts.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "match/GameController.h"
#include "modes/boostball/BoostballCotroller.h"

/// The field of the ball game, within walls that send the ball back. Its corners are cut off, so that it never rests.
namespace stadium {

// Half the width and half the length: the field runs from x -38 to 38 and from z -60 to 60, around
// the origin.
constexpr Vector2 half{38, 60};
constexpr float wallHeight = 7, roof = 26, corner = 12;
// Width, height and depth. The depth lies behind the end of the field, from z 60 to 68.
constexpr Vector3 goal{22, 8, 8};

/// What the ball flies off. Below it is seen, above it is air.
void AddBoard(SceneObject& parent, Vector3 foot, float length, float turn) {
  SceneObject& board = AddPlace(parent, "board", foot, turn);
  AddStatic(board, {{0, 0.7f, 0.4f}, {length, 1.4f, 0.8f}, Palette::White});
  AddStatic(board, {{0, wallHeight / 2 + 0.7f, 0.4f},
                    {length, wallHeight - 1.4f, 0.2f},
                    Palette::WindowGlass.WithAlpha(0.35f),
                    "Box",
                    "Glass"})
      .castsShadow = false;
  // The box begins at the board's face, at local z 0, and goes 4 outward and up to the roof. So
  // the ball also turns back above the glass, which ends at 7.
  BoxCollider& solid = AddBox(board, {0, roof / 2, 2}, {length, roof, 4});
  solid.bounce = 0.9f;
  solid.friction = 0.1f;
}

void AddStands(SceneObject& side, float length, float turn, float away) {
  SceneObject& stand = AddPlace(side, "stand", {}, turn);
  for (int row = 0; row < 6; ++row) {
    // Every row is a block from the ground up: row 0 ends at height 2, row 5 at 10.
    const float z = away + 2.5f + row * 2.2f, height = 2 + row * 1.6f;
    AddStatic(stand, {{0, height / 2, z}, {length, height, 2.2f}, row % 2 ? Palette::Concrete : Palette::Stone});
    for (int seat = 0; seat * 2.2f < length - 3; ++seat) {
      // A sum instead of a random number keeps the same seats empty at every build. It comes
      // before the test for fans, so front seat 20 stays empty although 20 % 8 is 4.
      if ((seat * 7 + row * 11) % 5 == 0) continue;
      const Vector3 place{seat * 2.2f - length / 2 + 2, height, z};
      if (row == 0 && seat % 8 == 4) {  // in front some are seen to live
        // The turns -90, 0, 90 and 180 add 0, 1, 2 and 3, so the four stands start from different
        // numbers.
        AddFan(stand, place, 180, seat / 8 + static_cast<int>(turn + 90) / 90);
        continue;
      }
      const Color& shirt = (seat + row) % 3 == 0 ? City::gaudy[(seat * 5 + row) % std::size(City::gaudy)]
                           : place.x < 0         ? Palette::Blue
                                                 : Palette::Red;
      AddStatic(stand, {place + Vector3{0, 0.5f, 0}, {0.9f, 1, 0.6f}, shirt}).castsShadow = false;
      AddStatic(stand, {place + Vector3{0, 1.3f, 0}, {0.6f, 0.6f, 0.6f}, Palette::LightSkin}).castsShadow = false;
    }
  }
}

// A coat lifts the sheet by 0.012, more than its thickness of 0.01, so that overlapping coats do
// not flicker. Coat 0 is half sunk in the ground.
void Paint(SceneObject& parent, Vector3 place, Vector2 size, const Color& color, int coat = 1) {
  AddStatic(parent, {place + Vector3::Up * (0.012f * coat), {size.x, 0.01f, size.y}, color}).castsShadow = false;
}

/// A goal in its team's colour. It is not merged into the level, for it changes places with the other one.
void ShowGoal(SceneObject& side, const Color& team) {
  const auto floor = [&](Vector3 place, Vector2 size, const Color& color, int coat) {
    Add(side, {place + Vector3::Up * (0.012f * coat), {size.x, 0.01f, size.y}, color}).castsShadow = false;
  };
  floor({0, 0, half.y - 7}, {goal.x + 12, 14}, team, 2);
  floor({0, 0, half.y - 7}, {goal.x + 11, 13.2f}, Palette::Grass, 3);
  floor({0, 0, half.y + goal.z / 2}, {goal.x, goal.z}, team, 1);
  for (const float x : {-1.0f, 1.0f}) {
    Add(side, {{x * (goal.x / 2 + 0.4f), goal.y / 2, half.y + 0.2f}, {0.9f, goal.y, 0.9f}, team});
    Add(side, {{x * (goal.x / 2 + 0.5f), goal.y / 2, half.y + goal.z / 2}, {0.4f, goal.y, goal.z}, team});
  }
  Add(side, {{0, goal.y + 0.4f, half.y + 0.2f}, {goal.x + 1.7f, 0.9f, 0.9f}, team});
  Add(side, {{0, goal.y / 2, half.y + goal.z + 0.3f}, {goal.x + 1.5f, goal.y, 0.4f}, team});
  Add(side, {{0, goal.y, half.y + goal.z / 2}, {goal.x + 1, 0.2f, goal.z}, team.WithAlpha(0.5f), "Box", "Glass"});
}

/// A team's side of the field, with its goal ahead.
void BuildHalf(SceneObject& side, const char* gate) {
  for (int i = 0; i < 6; ++i)
    if (i % 2) Paint(side, {0, 0, 5 + i * 10.0f}, {2 * half.x, 10}, Palette::Leaf);

  // What remains of the end wall on either side of the goal: 38 - 12 - 11 = 15, from x 11 to 26.
  const float between = half.x - corner - goal.x / 2;
  for (const float x : {-1.0f, 1.0f}) {
    AddBoard(side, {x * (goal.x + between) / 2, 0, half.y}, between, 0);
    // The slant across a corner of 12 by 12 is nearly 17 long. With 18 the board overlaps its
    // neighbours and leaves no gap.
    AddBoard(side, {x * (half.x - corner / 2), 0, half.y - corner / 2}, corner * 1.5f, x * 45);
    // The extra 0.5 makes the boards of the two halves overlap at the middle line.
    AddBoard(side, {x * half.x, 0, (half.y - corner) / 2}, half.y - corner + 0.5f, x * 90);
    AddBox(AddPlace(side, "post"), {x * (goal.x / 2 + 0.6f), goal.y / 2, half.y + goal.z / 2}, {1, goal.y, goal.z});
  }
  // Closes the end wall between the goal's top at 8 and the roof at 26, as lively as the boards.
  AddBox(AddPlace(side, "over the goal"), {0, (roof + goal.y) / 2, half.y + 2}, {goal.x, roof - goal.y, 4}).bounce =
      0.9f;
  AddBox(AddPlace(side, "net"), {0, goal.y / 2, half.y + goal.z + 0.6f}, {goal.x + 2, goal.y, 1});
  AddBox(AddPlace(side, "net"), {0, goal.y + 0.5f, half.y + goal.z / 2}, {goal.x + 2, 1, goal.z});

  // Begins 4.6 behind the goal line, at z 64.6, and ends inside the net.
  SceneObject& mouth =
      AddZone(AddPlace(side, "goal", {0, goal.y / 2, half.y + goal.z / 2 + 2.6f}), gate, {goal.x, goal.y, goal.z - 4});
  mouth.tag = gate;
  // Covers the last 10 of the field before the goal line, 2 wider than the mouth on each side.
  SceneObject& save =
      AddZone(AddPlace(side, "before the goal", {0, goal.y / 2, half.y - 5}), "save", {goal.x + 4, goal.y + 2, 10});
  save.tag = Join(gate, "Save");
}

SpawnCollection TeamSpawns() {
  SpawnCollection spawns;
  for (const float z : {-46.0f, -37.0f, -28.0f})
    spawns.push_back(SpawnsAt({{-21, 0, z}, {-7, 0, z}, {7, 0, z}, {21, 0, z}}));
  return spawns;
}

SCENE("ball1_stadium") {
  SceneObject& level = AddLevel("stadium", 20);
  SetMood(Mood::Night);
  AddSolid(level, {{0, -1, 0}, {2 * half.x + 60, 2, 2 * half.y + 60}, Palette::Grass});
  // Its lower face lies at the roof's height, where the boxes of the boards end, so the field is
  // closed above too.
  AddBox(AddPlace(level, "ceiling"), {0, roof + 1, 0}, {2 * half.x + 8, 2, 2 * half.y + 8}).bounce = 0.5f;
  // The blue team defends what lies behind it.
  BuildHalf(AddPlace(level, "blue half", {}, 180), "BoostballGateBlue");
  BuildHalf(AddPlace(level, "red half"), "BoostballGateRed");
  SceneObject& colours = AddPlace(level, "colours");
  ShowGoal(AddPlace(colours, "own side", {}, 180), Palette::Blue);
  ShowGoal(AddPlace(colours, "other side"), Palette::Red);
  Paint(level, {}, {2 * half.x, 0.6f}, Palette::White, 4);
  // Below their colours; the map shows them so.
  for (const float side : {-1.0f, 1.0f})
    Paint(level, {0, 0, side * (half.y + goal.z / 2)}, {goal.x, goal.z}, Palette::White, 0);
  for (int i = 0; i < 24; ++i) {
    // A circle of radius 10 needs dashes of 62.8 / 24 = 2.6; at 2.8 they overlap into a closed
    // ring.
    SceneObject& arc = AddPlace(level, "circle", {}, i * 15.0f);
    Paint(arc, {0, 0, 10}, {2.8f, 0.5f}, Palette::White, 4);
  }
  for (const float turn : {90.0f, -90.0f}) AddStands(level, 2 * half.y - 10, turn, half.x + 4);
  for (const float turn : {0.0f, 180.0f}) AddStands(level, 2 * half.x - 8, turn, half.y + goal.z + 2);
  for (const float x : {-1.0f, 1.0f})
    for (const float z : {-1.0f, 1.0f}) {
      AddStatic(level, {{x * 52, 14, z * 74}, {1.2f, 28, 1.2f}, Palette::Metal});
      // The sign of x * z turns the broad face of each lamp roughly towards the middle.
      AddStatic(level, {{x * 52, 28, z * 74}, {8, 4, 1}, Palette::White, "Box", "Bright", {0, x * z * 40, 0}});
    }
  AddHorizon(level);

  AddCameraRig({-34, 22, -66}, {0, 2, 0});
  AddSurroundings("Crowd");
  SpawnPointChief& spawns = AddMatch({TypeGame::Boostball});
  // Has to follow AddMatch, for at(0) throws when there is no controller.
  Scenes::FindAll<GameController>(Among::All).at(0)->BB_Gravity = {0, -16, 0};  // the ball comes down sooner
  spawns.blueTeamSpawnPoints = spawns.deathMatchSpawnPoints = TeamSpawns();
  spawns.redTeamSpawnPoints = Opposite(TeamSpawns());
  AddBallGame(level, {2 * half.x + 8, 2 * roof, 2 * (half.y + goal.z + 2)}).boostballStadium = colours;
  AddFixedCameras(AddMatchHud(), {{{30, 20, 44}}, {{-30, 12, -30}}});
}

ARENA("ball1_stadium") {
  arena.name = "Stadium";
  arena.title = {"Bumper stadium", "Стадион «Бампер»"};
  arena.isForTraining = false;  // its mode has no opponents for one alone
  // The name has to match the place that the scene makes for the goals' colours.
  arena.map = {.ground = {-80, -80, 160, 160}, .without = "colours"};
  arena.view = {{-40, 34, -78}, {0, 0, -4}};
}

}  // namespace stadium

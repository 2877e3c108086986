/*
 * Builds a valley for hunting creatures from one half that is placed twice, the second time turned
 * by 180 degrees, so neither team has better ground. The brook and the cliffs are laid once for
 * both halves. Spawns, burrows and docks follow the same half turn, which keeps them in step with
 * the scenery. After the level and the match, the scene sets up a CritterraController and gives it
 * the creatures, their burrows, both docks and the sound of a catch.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/critterra/Creatures.h"
#include "content/world/Air.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/network/NetView.h"
#include "engine/sound/AudioSource.h"
#include "modes/critterra/CritterraController.h"
#include "modes/critterra/DocStantion.h"

/// Where creatures are hunted: a wooded valley with a shallow brook through its middle and a dock at each end. There is
/// much to hide behind and hardly a dead end, so that a creature has to be cornered by two, or tired out.
namespace glade {

// The inner faces of the cliffs and the unseen walls both stand at these distances, while most of
// the scenery is placed by plain numbers within them.
constexpr float halfWidth = 36, halfLength = 48;
constexpr float brook = 3.5f;  // from its middle to its banks
constexpr float hill = 1.8f;

void AddHedge(SceneObject& parent, Vector3 place, float length, float turn = 0) {
  SceneObject& hedge = AddPlace(parent, "hedge", place, turn);
  AddSolid(hedge, {{0, 0.8f, 0}, {length, 1.6f, 1.1f}, Palette::Pine});
  // Tufts along the top, one every 1.5 units beginning 0.7 from the end: a hedge of 16 gets eleven
  // and one of 5 gets three. They stick out 0.17 above the hedge.
  for (float x = 0.7f - length / 2; x < length / 2; x += 1.5f)
    AddStatic(hedge, {{x, 1.62f, 0}, {1.1f, 0.3f, 1.2f}, Palette::Leaf});
}

void AddMushroom(SceneObject& parent, Vector3 place, float height, const Color& color) {
  SceneObject& mushroom = AddPlace(parent, "mushroom", place, place.z * 31);
  // Every size comes from the height, so a mushroom of 4.6 has a cap 3.68 wide on a stem about 1
  // thick, and a small one keeps the same shape.
  const float cap = height * 0.8f;
  AddSolid(mushroom, {{0, height / 2, 0}, {height * 0.22f, height, height * 0.22f}, Palette::Plaster}, Surface::Wood);
  AddSolid(mushroom, {{0, height, 0}, {cap, height * 0.22f, cap}, color}, Surface::Wood);
  AddStatic(mushroom, {{0, height * 1.16f, 0}, {cap * 0.62f, height * 0.14f, cap * 0.62f}, color});
  // The offsets are parts of the cap's width in x and z, but of the height in y. At 1.12 times the
  // height the dots just break through the top of the cap, which is at 1.11.
  for (const Vector3 dot :
       {Vector3{0.3f, 0.12f, 0.25f}, {-0.28f, 0.12f, 0.3f}, {0.22f, 0.12f, -0.33f}, {-0.35f, 0.12f, -0.2f}})
    AddStatic(
        mushroom,
        {{dot.x * cap, height + dot.y * height, dot.z * cap}, Vector3{0.14f, 0.03f, 0.14f} * cap, Palette::White});
}

/// A way through for who is not too tall to bow.
void AddHollowTrunk(SceneObject& parent, Vector3 place, float turn) {
  SceneObject& trunk = AddPlace(parent, "trunk", place, turn);
  // Leaves a passage 2.3 wide between the sides and 2.35 high under the top, open at both ends.
  for (const float side : {-1.4f, 1.4f})
    AddSolid(trunk, {{side, 1.2f, 0}, {0.5f, 2.4f, 8}, Palette::DarkWood}, Surface::Wood);
  AddSolid(trunk, {{0, 2.6f, 0}, {3.3f, 0.5f, 8}, Palette::DarkWood}, Surface::Wood);
  AddStatic(trunk, {{0.3f, 2.9f, 0.6f}, {2.4f, 0.12f, 5}, Palette::Grass});
}

void AddHill(SceneObject& parent, Vector3 place) {
  SceneObject& top = AddPlace(parent, "hill", place);
  AddSolid(top, {{0, hill / 2, 0}, {12, hill, 10}, Palette::Grass});
  // Both slopes begin 0.1 inside the edge of the hill and end 0.02 below the ground, so there is
  // no gap at the top and no step at the foot. They fall 1.82 over almost 5 units, about 21
  // degrees.
  AddSlope(top, 5, {-1, hill, -4.9f}, {-1, -0.02f, -9.6f}, Palette::Grass);
  AddSlope(top, 5, {5.9f, hill, 1}, {10.8f, -0.02f, 1}, Palette::Grass);
  AddTree(top, {-4, hill, 3}, 1.5f);
  AddRock(top, {3.6f, hill, -3.2f}, 0.8f, 20);
  AddBush(top, {-4, hill, -2.8f}, 1.3f);
}

void BuildHalf(SceneObject& half) {
  // Everything here lies at positive z, beyond the brook, because the turned copy fills the other
  // side. Whatever was put at negative z would end up among the things of the other half.
  for (const float x : {-21.0f, 21.0f}) AddHedge(half, {x, 0, 33}, 16);
  AddHedge(half, {-10, 0, 37}, 5, 90);
  AddHedge(half, {10, 0, 37}, 5, 90);
  AddHill(half, {-21, 0, 20});
  AddHollowTrunk(half, {3, 0, 19}, 62);
  // The first entry spells out its type, and the shorter ones after it are converted to that.
  for (const auto& [place, height, color] : {std::tuple(Vector3{20, 0, 22}, 4.6f, Palette::Red),
                                             {{25, 0, 17}, 3, Palette::Orange},
                                             {{16, 0, 15}, 2.4f, Palette::Violet},
                                             {{28, 0, 25}, 3.6f, Palette::Pink},
                                             {{14.5f, 0, 26}, 2, Palette::Red}})
    AddMushroom(half, place, height, color);

  for (const auto& [place, size] : {std::pair(Vector3{-31, 0, 9}, 1.8f),
                                    {{-7, 0, 13}, 1.6f},
                                    {{-33, 0, 28}, 1.7f},
                                    {{32, 0, 9.5f}, 1.6f},
                                    {{9, 0, 9}, 1.5f},
                                    {{-9, 0, 26}, 1.4f},
                                    {{33, 0, 33}, 1.8f},
                                    {{-32, 0, 42}, 1.6f},
                                    {{31, 0, 43}, 1.5f}})
    AddTree(half, place, size);
  for (const auto& [place, size, turn] : {std::tuple(Vector3{-17, 0, 6}, 1.5f, 20.0f),
                                          {{20, 0, 7}, 1.7f, 80},
                                          {{2, 0, 26.5f}, 1.2f, 140},
                                          {{-27, 0, 36}, 1.1f, 10}})
    AddRock(half, place, size, turn);
  for (const Vector3 place : {Vector3{-12, 0, 9}, {13, 0, 21}, {-14, 0, 28}, {27, 0, 30}, {-26, 0, 10}, {5, 0, 13}})
    AddBush(half, place, 1.4f);
  const Color petals[] = {Palette::Yellow, Palette::Pink, Palette::White, Palette::Violet};
  // The remainder is 0 for even i and 3 for odd i, so the flowers alternate between two rows at z
  // = 7 and 22 while x runs from -32 to 31.7.
  for (int i = 0; i < 14; ++i) AddFlowers(half, {-32 + 4.9f * i, 0, 7 + 5.0f * (i * 3 % 6)}, petals[i % 4]);
}

/// The cliffs around the valley, with firs on them.
void BuildRim(SceneObject& level) {
  for (int side = 0; side < 4; ++side) {
    // The even sides close the ends of the valley and the odd ones its long flanks, so distance
    // and length change places.
    const float away = side % 2 ? halfWidth : halfLength, length = side % 2 ? halfLength : halfWidth;
    SceneObject& rim = AddPlace(level, "rim", {}, side * 90.0f);
    int i = side;
    // The row starts and ends beyond the corners, where it meets the cliffs of the next side.
    // Counting i from the side shifts the pattern of heights, so the four sides do not begin
    // alike.
    for (float x = -length - 6; x < length + 10; x += 12, ++i) {
      // Runs through 5, 6.5, 8 and 9.5 and then starts again.
      const float height = 5.0f + 1.5f * (i * 5 % 4);
      // A block is 12.1 wide at steps of 12, so neighbours overlap and no seam shows. Its inner
      // face lies exactly at the edge of the valley, and it goes down to 1 below the ground.
      AddSolid(rim, {{x, height / 2 - 0.5f, away + 7}, {12.1f, height + 1, 14}, Palette::Stone});
      AddStatic(rim, {{x, height + 0.2f, away + 7.2f}, {12.3f, 0.5f, 13.8f}, Palette::Grass});
      for (const Vector3 fir : {Vector3{x - 3, height, away + 4}, {x + 2.5f, height, away + 8}}) {
        AddStatic(rim, {fir + Vector3{0, 1, 0}, {0.6f, 2, 0.6f}, Palette::DarkWood});
        // The rings shrink from 3.8 to 2.8 and 1.8 on their way up, which makes the shape of a
        // fir.
        for (int ring = 0; ring < 3; ++ring)
          AddStatic(rim, {fir + Vector3{0, 2.4f + 1.5f * ring, 0}, {3.8f - ring, 1.5f, 3.8f - ring}, Palette::Pine});
      }
    }
  }
}

/// A brook that hardly wets the feet, and a circle of standing stones in its middle.
void BuildBrook(SceneObject& level) {
  // The layers are 0.02 thick and each lies 0.015 higher than the last, so sand, water and slabs
  // cover one another in this order without flickering. As thin sheets they cast no shadows.
  const auto lay = [&](float height, Vector2 size, const Color& color, const char* material) {
    AddStatic(level, {{0, height, 0}, {size.x, 0.02f, size.y}, color, "Box", material}).castsShadow = false;
  };
  // The sand shows 0.7 beyond the water on both banks, and both layers run 4 units under the
  // cliffs, so their ends are not seen.
  lay(0.005f, {2 * halfWidth + 8, 2 * brook + 1.4f}, Palette::Sand, "Plain");
  lay(0.02f, {2 * halfWidth + 8, 2 * brook}, Palette::Water.WithAlpha(0.7f), "Water");
  lay(0.035f, {15, 15}, Palette::Concrete, "Slabs");
  for (int i = 0; i < 6; ++i) {
    // Six stones at a distance of 6 from the middle also stand 6 apart. Each is turned along with
    // its place, so the broad side faces the middle.
    const float turn = 30 + i * 60.0f;
    SceneObject& stone = AddPlace(level, "stone", Quaternion::Euler(0, turn, 0) * Vector3{0, 0, 6}, turn);
    AddSolid(stone, {{0, 1.6f, 0}, {1.5f, 3.2f, 0.8f}, Palette::Stone});
  }
}

SpawnCollection BaseSpawns() {
  // Two groups wait behind the hedges to the left and right of the dock, and the third has one
  // place on either side.
  return {SpawnsAt({{-14, 0, 43}, {-17, 0, 41}}), SpawnsAt({{14, 0, 43}, {17, 0, 41}}),
          SpawnsAt({{-21, 0, 43}, {21, 0, 43}})};
}

/// So many as there are creatures, and some more: high enough above the ground to find it.
std::vector<SpawnPoint> Burrows() {
  std::vector<SpawnPoint> all;
  for (const Vector3 place : {Vector3{-21, 3, 21}, {22, 1, 19.5f}, {-12, 1, 14}, {6, 1, 24}, {28, 1, 7}, {-29, 1, 13}})
    for (const float side : {-1.0f, 1.0f}) all.push_back(SpawnAt({side * place.x, place.y, side * place.z}));
  return all;
}

SCENE("critter1_glade") {
  SceneObject& level = AddLevel("glade", 38);
  SetMood(Mood::Enchanted);
  SetFog(60, 220);
  AddSolid(level, {{0, -1, 0}, {2 * halfWidth + 8, 2, 2 * halfLength + 8}, Palette::Grass});
  BuildHalf(AddPlace(level, "north", {}));
  BuildHalf(AddPlace(level, "south", {}, 180));
  BuildBrook(level);
  BuildRim(level);
  AddUnseenWalls(level, {halfWidth, halfLength});
  AddHorizon(level);
  AddSunShafts();

  AddCameraRig({-20, 16, -44}, {0, 2, 0});
  AddSurroundings("Park");
  SpawnPointChief& spawns = AddMatch({TypeGame::Critterra});
  spawns.blueTeamSpawnPoints = BaseSpawns();
  spawns.redTeamSpawnPoints = Opposite(BaseSpawns());
  spawns.deathMatchSpawnPoints = BaseSpawns();
  AddFixedCameras(AddMatchHud(), {{{-18, 12, 32}}, {{20, 9, 12}}});

  SceneObject& hunt = SceneObject::Create("hunt");
  hunt.Add<NetView>().number = 20;
  CritterraController& controller = hunt.Add<CritterraController>();
  // The name serves both as the entry's name and as part of the path, so each creature needs a
  // resource under "Creatures/" that is called the same.
  for (const std::string& name : CreatureNames())
    controller._listCritterras.push_back({name, Resources::Load<SceneObject>("Creatures/" + name)});
  controller.pointSpawnCritterra = Burrows();
  // The spawns stored as those of the blue team are at this end, around z = 43, and so the red
  // dock stands beside them. The names of the colours do not match here, so ends must not be
  // swapped by name alone.
  controller._redDocStantion = AddDock(level, NetTeam::red, {0, 0, 42});  // of team One, which appears beside it
  controller._blueDocStantion = AddDock(level, NetTeam::blue, {0, 0, -42}, 180);
  controller._ourTeamColor = Palette::Blue;
  controller._enemyTeamColor = Palette::Red;
  controller._audioCaughtCritterra = SceneObject::Create("caught").Add<AudioSource>();
  controller._audioCaughtCritterra->clip = Resources::Load<AudioClip>("Sounds/Creatures/Caught");
  controller._audioCaughtCritterra->output = Resources::Load<MixerGroup>("Mixers/Sound/World");
}

ARENA("critter1_glade") {
  arena.name = "Glade";
  arena.title = {"Glade", "Поляна"};
  arena.isForTraining = false;  // its mode has no opponents for one alone
  // Reaches 56 in each direction, which leaves 8 beyond the ends of the valley and 20 beyond its
  // flanks, so the cliffs are partly on the map.
  arena.map.ground = {-56, -56, 112, 112};
  arena.view = {{-24, 16, -46}, {0, 1, 0}};
}

}  // namespace glade

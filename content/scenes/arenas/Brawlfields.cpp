/*
 * Lays out a battle royale map around one table of hamlets. Houses, crate zones, the clearings in
 * the woods and the chest settings are all derived from that table, so a hamlet that is moved
 * takes them along. The chest settings are an asset of their own, filled apart from the scene, and
 * match it only because both ask HousesOf for the places. Nothing is random: the woods come out
 * the same each time.
 */
#include <cmath>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/inventory/LootTables.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/Royale.h"
#include "content/world/Air.h"
#include "content/world/Grass.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"

/// A small wooded plain with three hamlets, for battle royales.
// STAND-IN: the land of 1 x 1 km takes its place
namespace brawlfields {

// The side of the playable square. The arena's map at the end repeats it in plain numbers, from
// -200 over 400.
constexpr float width = 400;

// One row of the table: the middle of its green, the kind of chests in its houses, and the colour
// of its roofs and its barrel.
struct Hamlet {
  Vector3 middle;
  TypeChest loot;
  Color roof;
};
constexpr Hamlet hamlets[] = {{{-90, 0, -50}, TypeChest::LOW, Palette::Red},
                              {{95, 0, -70}, TypeChest::LOW, Palette::Blue},
                              {{10, 0, 85}, TypeChest::MID, Palette::Orange}};

/// Around the green of a hamlet, with their doors to it.
std::vector<std::pair<Vector3, float>> HousesOf(const Hamlet& hamlet) {
  std::vector<std::pair<Vector3, float>> houses;
  // Turns a point 16 away from the middle, so the houses stand north, east, south and west of it,
  // and returns the turn with each place for whatever is put there.
  for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f})
    houses.emplace_back(hamlet.middle + Quaternion::Euler(0, turn, 0) * Vector3{0, 0, 16}, turn);
  return houses;
}

void AddHamlet(SceneObject& level, const Hamlet& hamlet) {
  AddStatic(level, {hamlet.middle + Vector3::Up * 0.01f, {22, 0.04f, 22}, Palette::Sand});
  for (const auto& [place, turn] : HousesOf(hamlet))
    AddHouse(level, place, {.wall = Palette::Plaster, .roof = hamlet.roof}, turn);
  AddWall(level, hamlet.middle + Vector3{4, 0, 2}, 5, 1.3f, 30);
  AddCrate(level, hamlet.middle + Vector3{-5, 0, -3}, 1.3f, 20);
  AddBarrel(level, hamlet.middle + Vector3{-6.5f, 0, -2}, hamlet.roof);
}

/// On the greens.
std::vector<MapZone> CrateZones() {
  constexpr float reach = 12;
  std::vector<MapZone> zones;
  for (const Hamlet& hamlet : hamlets) {
    const Vector3 m = hamlet.middle;
    // The rectangle is given by its lowest and highest x and z, and two places within it follow.
    // The hamlet at (-90, -50) gets -102 to -78 by -62 to -38, with places at z = -56 and -44.
    zones.push_back(
        {{m.x - reach, m.z - reach, m.x + reach, m.z + reach}, {m + Vector3{0, 0, -6}, m + Vector3{0, 0, 6}}});
  }
  return zones;
}

bool IsFree(Vector3 place) {
  // The houses stand 16 from the middle, so 28 leaves room for their walls and some open ground
  // behind them.
  return std::ranges::none_of(hamlets, [&](const Hamlet& hamlet) { return Distance(place, hamlet.middle) < 28; });
}

/// Denser in the middle; never in rows.
void AddWoods(SceneObject& level) {
  constexpr float goldenTurn = 137.508f;
  // Each plant is turned by the golden angle from the one before, and its distance grows with the
  // root of i, which spreads them without visible rows. Starting at 4 keeps the first 12.5 * 2 =
  // 25 units around the middle open, where the players' spawns are; the last plant is about 201
  // away.
  for (int i = 4; i < 260; ++i) {
    const float far = 12.5f * std::sqrt(static_cast<float>(i));
    const Vector3 place = Quaternion::Euler(0, goldenTurn * static_cast<float>(i), 0) * Vector3{0, 0, far};
    if (!IsFree(place)) continue;
    // Of six numbers in a row one gives a rock, one a bush and four give trees. The kind follows
    // from i and not from the count of plants placed, so skipped places do not shift it.
    if (i % 6 == 0) AddRock(level, place, 1.6f + static_cast<float>(i % 3) * 0.5f, place.x);
    else if (i % 6 == 3) AddBush(level, place, 1.5f);
    else AddTree(level, place, 1.2f + static_cast<float>(i % 4) * 0.2f);
  }
}

}  // namespace brawlfields

ASSET(SettingsChest, "SettingsChest") {
  for (const brawlfields::Hamlet& hamlet : brawlfields::hamlets) {
    // The number is read before this hamlet's template is added below, so it is the index that
    // template will get. Adding the template first would make it point one too far.
    ListGroupChest group{.listChest = {}, .templateNumber = static_cast<int>(asset.listSettingGroupChest.size())};
    for (const auto& [place, turn] : brawlfields::HousesOf(hamlet))
      group.listChest.push_back({hamlet.loot, place + Vector3::Up * 0.05f, Quaternion::Euler(0, turn, 0), 2, 3});
    asset.listGroupChest.push_back(group);
    asset.listSettingGroupChest.push_back(LootTemplate(hamlet.loot));
  }
}

SCENE("Brawlfields1") {
  using namespace brawlfields;
  SceneObject& level = AddLevel("land", 32, 110);
  SetFog(200, 900);
  AddSunShafts();
  // Reaches 800 from the middle, four times as far as the map, so the land goes on beyond the edge
  // of play.
  AddSolid(level, {{0, -1, 0}, {4 * width, 2, 4 * width}, Palette::Grass});
  for (const Hamlet& hamlet : hamlets) AddHamlet(level, hamlet);
  AddWoods(level);
  AddGrass(level, {.ground = {width / -2, width / -2, width, width}});

  AddCameraRig({-40, 22, -70}, {0, 0, 0});
  ShareSpawns(AddMatch({TypeGame::Brawlfields}), SpawnsAt({{-6, 0, 0}, {-2, 0, 4}, {2, 0, -4}, {6, 0, 0}}));
  AddRoyale(AddMatchHud(), {.width = width,
                            .flights = {{{-130, 300, -80}, {130, 300, 60}}, {{120, 300, -120}, {-60, 300, 130}}},
                            .lastPlaces = {{-60, 0, 0}, {40, 0, 20}, {10, 0, -60}},
                            .crateZones = CrateZones()});
}

ARENA("Brawlfields1") {
  arena.title = {"The fields", "Поля"};
  arena.map = {{-200, -200, 400, 400}, 512};
  arena.isForTraining = false;
}

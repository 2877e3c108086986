/*
 * Lays the land out once as a list of regions, and everything else reads that list: the content
 * group makes meshes of it, the chest settings take their places from its floors, and the scene
 * adds a sector for each region. Places, wilds and bridges each fill blocks of masonry, which are
 * then rid of buried faces and thinned of short lists. Cars, crates and spawns don't come from the
 * regions but ask LandPlan for the ground directly.
 */
#include "backend/loading/ZAVResourceManager.h"
#include "content/Builder.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/inventory/LootTables.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/Royale.h"
#include "content/scenes/city/Sectors.h"
#include "content/scenes/land/Places.h"
#include "content/scenes/land/Relief.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/Cars.h"
#include "content/world/Air.h"
#include "content/world/Audio.h"
#include "content/world/Fittings.h"
#include "content/world/Grass.h"
#include "content/world/Landscape.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Maths.h"
#include "vehicles/cars/CarBehavior.h"
#include "world/city/ParametersLevel.h"

/// The land of the battle royale. Plan.h says where everything lies.
namespace Land {
namespace {

// The grade goes to the chests on all floors of the region. Wilds, bridges and the gathered small
// things don't set it and stay at LOW.
struct Region : Sector {
  TypeChest loot = TypeChest::LOW;
};

// Has to be even, as LayOutWilds halves it as an integer to centre the squares.
constexpr int wildsASide = 4;

Region LayOutPlace(const LandPlan::Place& place, std::size_t number) {
  Region region{{Join("Land/site ", number), place.middle, place.radius, {}}, place.loot};
  const float height = std::max(0.0f, LandPlan::HeightAt(place.middle)) + LandPlan::turf;  // some lie around water
  const Vector3 middle{place.middle.x, height, place.middle.y};
  // Each part gets a block of its own. The reference to it is used only until BuildPlace returns,
  // so it doesn't matter that the list may move its blocks when it grows.
  for (int part = 0; part < PartsOf(place.site); ++part)
    BuildPlace({region.blocks.emplace_back(), middle}, place.site, part);
  return region;
}

Region LayOutWilds(int column, int row) {
  // The squares together reach 20 beyond the shore on every side: column 0 starts at -2 * side,
  // which is -(shore + 20), and column 3 ends at 2 * side.
  constexpr float side = 2 * (LandPlan::shore + 20) / wildsASide;
  const Rect ground{(static_cast<float>(column) - wildsASide / 2) * side,
                    (static_cast<float>(row) - wildsASide / 2) * side, side, side};
  // A radius of 0.7 sides nearly reaches the corners, as half the diagonal is about 0.707 sides.
  Region region{{Join("Land/wilds ", column, row), {ground.x + side / 2, ground.y + side / 2}, side * 0.7f, {}}};
  BuildWilds(region.blocks.emplace_back(), ground);
  return region;
}

/// Each list is a draw call wherever it is in view, so short ones are shown together.
void GatherShortLists(std::vector<Region>& regions) {
  // Compared with the list of a whole region, not of a block: 59 boxes of a material move, 60
  // stay. Only the coarse lists move, so the floors, and with them the chests, remain with their
  // region and its grade.
  constexpr std::size_t isShort = 60;
  Region all{{"Land/small things", {}, LandPlan::shore, {}}};
  Masonry& gathered = all.blocks.emplace_back();
  for (Region& region : regions)
    for (const auto& [material, whole] : region.Coarse())
      if (whole.boxes.size() < isShort)
        for (Masonry& block : region.blocks)
          if (const auto list = block.coarse.extract(material)) gathered.coarse[material].Append(list.mapped());
  // Added after the loop, since growing the list would break the references that the loop goes by.
  regions.push_back(std::move(all));
}

std::vector<Region> LayOut() {
  std::vector<Region> regions;
  for (std::size_t i = 0; i < std::size(LandPlan::places); ++i) regions.push_back(LayOutPlace(LandPlan::places[i], i));
  for (int row = 0; row < wildsASide; ++row)
    for (int column = 0; column < wildsASide; ++column) regions.push_back(LayOutWilds(column, row));
  // This reference holds only until the list grows again, which GatherShortLists does below.
  Region& bridges = regions.emplace_back(Region{{"Land/bridges", {}, LandPlan::shore, {}}});
  for (const LandPlan::Bridge& bridge : LandPlan::bridges)
    BuildBridge({bridges.blocks.emplace_back(), {bridge.middle.x, LandPlan::turf, bridge.middle.y}}, bridge);

  for (Region& region : regions)
    for (Masonry& block : region.blocks) block.HideBuriedFaces();
  // Comes after the buried faces are hidden: that works block by block, and a gathered box is no
  // longer in the block of its neighbours.
  GatherShortLists(regions);
  return regions;
}

const std::vector<Region>& Regions() {
  // Laid out at the first call and kept, so that meshes, chests and sectors come from the same
  // list.
  static const std::vector<Region> regions = LayOut();
  return regions;
}

// --- What is found and driven ---

/// In the corners of its free floor, one after the other; a spot in the open has one.
void AddChests(SettingsChest& loot, const Masonry::Floor& floor, TypeChest grade) {
  // Opposite corners follow each other. On an unturned floor of 6 by 4 the first chest stands at
  // (-3, 2) from the middle, the second at (3, -2).
  constexpr Vector2 corners[] = {{-1, 1}, {1, -1}, {1, 1}, {-1, -1}};
  const bool isSpot = floor.size.SquaredLength() == 0;
  // The number is an index into the templates of SettingsChest, counted from LOW.
  ListGroupChest group{.listChest = {}, .templateNumber = static_cast<int>(grade) - static_cast<int>(TypeChest::LOW)};
  for (const Vector2 corner : std::span(corners).first(isSpot ? 1 : 4)) {
    const Quaternion turn = Quaternion::Euler(0, floor.turn, 0);
    Vector3 place = floor.middle + turn * Vector3{corner.x * floor.size.x / 2, 0, corner.y * floor.size.y / 2};
    if (isSpot) place.y = LandPlan::HeightAt({place.x, place.z}) + LandPlan::turf;  // it may lie on a slope
    group.listChest.push_back({grade, place, turn, 2, 3});
  }
  loot.listGroupChest.push_back(group);
}

/// Beside the roads, one every so many metres.
void ParkCars() {
  int count = 0;
  for (const LandPlan::Road& road : LandPlan::Roads())
    for (std::size_t i = 0; i + 1 < road.corners.size(); ++i) {
      const Vector2 way = (road.corners[i + 1] - road.corners[i]).Normalized();
      // The middle of the stretch between two corners, moved to the right of the way by half the
      // road and 0.5 more. A way of (0, 1) moves it towards +x.
      const Vector2 place =
          Lerp(road.corners[i], road.corners[i + 1], 0.5f) + Vector2{way.y, -way.x} * (road.Width() / 2 + 0.5f);
      if (!road.isPaved || !LandPlan::IsDry(place) || LandPlan::HeightAt(place) > 0.5f) continue;
      // Counts only cars that are really parked, so skipped stretches leave no gap in the sequence
      // of models.
      const int model = count++ % static_cast<int>(CarModels().size());
      AddParkedCar(CarModels()[model].id, LandPlan::GroundAt(place) + Vector3::Up * 0.1f,
                   Degrees(std::atan2(way.x, way.y)), model);
    }
}

/// Squares of the map, with open ground in them.
std::vector<MapZone> CrateZones() {
  constexpr float side = 160, gap = 20;
  std::vector<MapZone> zones;
  for (float z = -400; z < 400; z += side)
    for (float x = -400; x < 400; x += side) {
      // The bounds are two corners, not a corner and a size. Five by five such squares cover -400
      // to 400, each probed at 8 by 8 points that start 10 from its edge.
      MapZone zone{{x, z, x + side, z + side}, {}};
      for (float row = z + gap / 2; row < z + side; row += gap)
        for (float column = x + gap / 2; column < x + side; column += gap) {
          const Vector2 place{column, row};
          const float toRoad = LandPlan::WayToRoad(place);
          if (toRoad > -1 && toRoad < 2 && LandPlan::IsDry(place)) zone.value.push_back(LandPlan::GroundAt(place));
        }
      // A square without a fitting point is left out, so no zone has an empty list.
      if (!zone.value.empty()) zones.push_back(zone);
    }
  return zones;
}

Vector3 At(float x, float z) { return LandPlan::GroundAt({x, z}); }

}  // namespace
}  // namespace Land

CONTENT_GROUP() {
  for (const Land::Region& region : Land::Regions()) AddSectorMeshes(content, region);
}

ASSET(SettingsChest, "SettingsChest") {
  // This order has to match the numbers that AddChests gives its groups.
  for (const TypeChest grade : {TypeChest::LOW, TypeChest::MID, TypeChest::HIGH})
    asset.listSettingGroupChest.push_back(LootTemplate(grade));
  for (const Land::Region& region : Land::Regions())
    for (const Masonry& block : region.blocks)
      for (const Masonry::Floor& floor : block.floors) Land::AddChests(asset, floor, region.loot);
}

SCENE("Brawlfields1") {
  using namespace Land;
  SceneObject& level = AddLevel("land", 40, 300);  // clouds above the planes
  SetFog(320, 1500);
  AddSunShafts();
  AddRelief(level);
  AddFittingKeepers();
  for (const Region& region : Regions()) AddSector(level, region);
  AddGrass(level, {.ground = {-360, -200, 380, 400}, .share = 0.45f});  // the meadows around the village
  AddSea(level, LandPlan::waterLevel, 3000);
  AddBoatSheet(level, LandPlan::waterLevel, 1400);

  AddCameraRig({-290, 40, -60}, {-210, 0, 60});
  AddSurroundings("Park");
  ShareSpawns(AddMatch({TypeGame::Brawlfields}),
              SpawnsAt({At(-204, 52), At(-200, 56), At(-204, 64), At(-200, 68)}, At(-210, 60)));
  // Needs a ParametersLevel that is already in the scene; at(0) throws if there is none.
  ParametersLevel& parameters = *Scenes::FindAll<ParametersLevel>(Among::All).at(0);
  parameters._havePreloadSectors = true;
  parameters.object.Add<ZAVResourceManager>();
  ParkCars();
  AddMotorBoat({300, LandPlan::waterLevel, -478}, 180);
  AddMotorBoat({-20, LandPlan::waterLevel, 352}, 0);
  // Each flight is a pair of ends at a height of 240, and the planes cross the land from one side
  // to the other.
  AddRoyale(AddMatchHud(),
            {.width = 2 * LandPlan::shore,
             .flights = {{{-420, 240, -330}, {420, 240, 300}},
                         {{-400, 240, 330}, {380, 240, -360}},
                         {{430, 240, 0}, {-430, 240, 60}},
                         {{60, 240, 430}, {-120, 240, -430}}},
             .lastPlaces = {At(-150, 0), At(-20, -130), At(150, 60), At(-90, 220), At(120, -240), At(-200, -180)},
             .crateZones = CrateZones()});
}

ARENA("Brawlfields1") {
  arena.title = {"The wide land", "Вольный край"};
  arena.map = {{-520, -520, 1040, 1040}, 1024};
  arena.view = {{-330, 70, -100}, {-190, 0, 60}};
  arena.isForTraining = false;
}

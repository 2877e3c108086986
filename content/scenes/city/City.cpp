/*
 * Lays out the whole city once as sectors of masonry, then makes the scene, its meshes, its entry
 * among the arenas and the list of districts. The layout is built when `CitySectors` is first
 * called and kept from then on, so the mesh content and the scene read the same sectors. Within it
 * the order counts: blocks are filled, the shore comes last, buried faces are hidden, and then
 * small lists are merged. The scene begins with the level and its match, since later steps look up
 * objects that have to be there by then.
 */
#include "backend/loading/ZAVResourceManager.h"
#include "content/Builder.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/missions/Story.h"
#include "content/modes/Arena.h"
#include "content/npc/CityPeople.h"
#include "content/npc/CityTraffic.h"
#include "content/progression/HiddenPackages.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Meshes.h"
#include "content/scenes/city/Sectors.h"
#include "content/scenes/city/Snow.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/Cars.h"
#include "content/world/Audio.h"
#include "content/world/FarScenery.h"
#include "content/world/FittingParts.h"
#include "content/world/Fittings.h"
#include "content/world/Grass.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "hud/markers/WorldLabels.h"
#include "vehicles/cars/CarBehavior.h"
#include "world/atmosphere/Lights.h"
#include "world/audio/SceneMusicManager.h"
#include "world/city/CityDistricSettings.h"
#include "world/city/DistrictDetector.h"
#include "world/city/ParametersLevel.h"
#include "world/objects/Obstacles.h"

/// The open city. Its coarse form and all that is solid are always there; a sector of four blocks adds road markings,
/// trim and furniture while the player is near.
namespace {

// A sector is two blocks a side, so the number of blocks has to be even: with 7, column 6 would
// count to a fourth sector where only three stand in a row.
constexpr int sectorsASide = CityPlan::blocks / 2;

// Chooses both which blocks are covered with snow and, through the first district of this look,
// where it snows.
constexpr CityPlan::Look snowyLook = CityPlan::Look::Suburb;
// `AddDistance` gives its place this name and the arena's map is told the same one, so both have
// to go on using the constant.
constexpr const char* beyondTheMap = "distance";

/// Each is a draw call wherever it is in view.
void MergeSmallMeshes(std::vector<Sector>& sectors) {
  // The shore has to be the last sector, as its first block takes in these lists from all the
  // others; `take` below leaves the shore itself out.
  Masonry& shownWhole = sectors.back().blocks.front();
  for (Sector& sector : sectors | std::views::take(sectors.size() - 1))
    for (Masonry& block : sector.blocks) {
      // `extract` takes the list out of its block, so nothing is drawn twice, and yields nothing
      // where the block lacks that material. Materials not named here stay with their block.
      for (const char* material : {"Bricks", "Bright", "Glazing", "Planks", "Sand", "Slabs", "Windows"})
        if (const auto list = block.coarse.extract(material)) shownWhole.coarse[material].Append(list.mapped());
      if (&block == &sector.blocks.front()) continue;
      // Fine lists only move within their sector, to its first block, so they still come and go
      // with the player.
      for (const TypeOfSector type : {TypeOfSector::Ground, TypeOfSector::LargeObjects})
        if (const auto list = block.fine.extract(type)) sector.blocks.front().fine[type].Append(list.mapped());
    }
}

// Sectors are pushed with x running fastest, which makes the index of one z * sectorsASide + x.
// The middle of each is the crossing between its four blocks, and its radius is half the diagonal
// of a square of two pitches a side, that is pitch times the root of 2.
std::vector<Sector> LayOutCity() {
  std::vector<Sector> sectors;
  for (int z = 0; z < sectorsASide; ++z)
    for (int x = 0; x < sectorsASide; ++x)
      sectors.push_back({Join("City/quarter ", x, z),
                         {CityPlan::Street(2 * x + 1), CityPlan::Street(2 * z + 1)},
                         CityPlan::pitch * std::numbers::sqrt2_v<float>,
                         {}});
  for (const CityPlan::District& district : CityPlan::districts)
    for (const auto& [column, row] : district.Blocks()) {
      // Whole-number division finds the sector: the block in column 5, row 2 goes to index 1 *
      // sectorsASide + 2. The lot writes into the block just added, and is done with before the
      // next one is.
      const Lot lot(sectors[row / 2 * sectorsASide + column / 2].blocks.emplace_back(),
                    CityPlan::BlockMiddle(column, row));
      City::BuildStreets(lot, district, column, row);
      City::BuildLot(lot, district.look, column - district.column, row - district.row);
      // Snow comes after both builders, so that the block it gets is already filled.
      if (district.look == snowyLook) City::CoverWithSnow(sectors[row / 2 * sectorsASide + column / 2].blocks.back());
    }

  // The shore lies around them all, and is shown whole.
  Masonry& shore = sectors.emplace_back(Sector{"City/shore", {}, CityPlan::shore, {}}).blocks.emplace_back();
  City::BuildShore({shore, {0, CityPlan::kerb, 0}});
  // Whatever their type, the fine lists of the shore end up in one coarse list, and `fine` is left
  // empty, so no part of the shore waits for the player to come near.
  for (const auto& [type, list] : std::exchange(shore.fine, {})) shore.coarse["Grained"].Append(list);

  // Has to run before the merge, while each block still holds all of its own lists.
  for (Sector& sector : sectors)
    for (Masonry& block : sector.blocks) block.HideBuriedFaces();
  MergeSmallMeshes(sectors);
  return sectors;
}

// The layout is made on the first call, whether that comes from the scene or from the mesh
// content. It is handed out as const, since both rely on finding the same sectors.
const std::vector<Sector>& CitySectors() {
  static const std::vector<Sector> sectors = LayOutCity();
  return sectors;
}

/// Who walks among them sees which one is nearest.
void AddCarMarker(Vector3 middle, Vector3 size, const std::vector<Ref<SceneObject>>& cars) {
  SceneObject& place = SceneObject::Create("parked cars");
  place.SetPosition(middle);
  StaticCarGroupIndicator& marker = AddZone(place, "among the cars", size).Add<StaticCarGroupIndicator>();
  marker.staticObj = cars;
  marker.distanceForShow = 6;
  marker.offset = Vector3::Up * 3;
  marker._indicatorPrefab = Resources::Load<SceneObject>("Hud/ParkedCarMarker");
}

/// A row at the plaza, and one in every second street.
void ParkCars() {
  constexpr float aside = CityPlan::roadWidth / 2 - 1.5f;
  int count = 0;
  // The count runs on through all calls, so models take turns across the plaza and the streets
  // alike, beginning anew after the last model.
  const auto park = [&](Vector3 place, float turn) -> SceneObject& {
    const int model = count++ % static_cast<int>(CarModels().size());
    // Those of a model look alike, and are drawn together.
    return AddParkedCar(CarModels()[model].id, place, turn, model).object;
  };
  std::vector<Ref<SceneObject>> atPlaza;
  for (const float z : {-52.0f, -42.0f, -24.0f}) atPlaza.emplace_back(park({CityPlan::Street(5) - aside, 0, z}, 180));
  // The zone is 40 long around z -38, from -58 to -18, and so takes in the cars at -52, -42 and
  // -24. Moving one of them may mean moving this too.
  AddCarMarker({CityPlan::Street(5) - aside, 0, -38}, {14, 3, 40}, atPlaza);
  // Rows are staggered: row 0 has cars in streets 1, 3, 5 and so on, row 1 in streets 0, 2, 4. The
  // outermost street, number `blocks`, gets none here, though it does get respawn points below.
  for (int row = 0; row < CityPlan::blocks; ++row)
    for (int street = 1 - row % 2; street < CityPlan::blocks; street += 2)
      park({CityPlan::Street(street) + aside, 0, CityPlan::Street(row) + 26}, 0);
  AddDeerCart({CityPlan::Street(4) + aside, 0, CityPlan::Street(6) + 30}, 0);
  for (int row = 0; row < CityPlan::blocks; ++row)
    for (int street = 0; street <= CityPlan::blocks; ++street)
      AddCarRespawnPoint({CityPlan::Street(street) + 2, 0, CityPlan::Street(row) + 46});
}

/// What is built in it is there only while the player is near, and so stands again when he comes back.
SceneObject& AddRenewed(SceneObject& place) {
  // The centre is read from the place right now, as x and z, so the place must already stand where
  // it belongs.
  PreloadSector& loader = place.Add<PreloadSector>();
  loader.typeOfSector = TypeOfSector::LowPriority;
  loader.centerPoint = {place.Position().x, place.Position().z};
  loader.radiusSector = 150;
  // Callers have to build in the child that is returned. What they put into `place` itself would
  // not be part of what is renewed.
  return AddPlace(place, "renewed", {}).Add<SectorCreate>().object;
}

/// The outer streets are for speeding.
void AddStunts(SceneObject& city) {
  // Each side is the same layout turned about the middle of the city, so one set of coordinates
  // along `Street(0)` serves three outer streets. The side without a turn gets nothing.
  for (const float turn : {90.0f, 180.0f, 270.0f}) {
    SceneObject& side = AddPlace(city, "outer street", {}, turn);
    AddSpringboard(AddPlace(side, "springboard", {-110, 0, CityPlan::Street(0) - 3}, 90));
    // What follows counts from here: the barriers at 38 stand 108 along the side, the posts at -56
    // stand at 14. The springboard is not in the renewed place, and stays.
    SceneObject& frail = AddRenewed(AddPlace(side, "in the way", {70, 0, CityPlan::Street(0)}));
    for (const float z : {-4.0f, -1.0f}) AddBarrier(AddPlace(frail, "barrier", {38, 0, z}, 90));
    AddWiredPosts(AddPlace(frail, "posts", {-56, CityPlan::kerb, -7}, 90), 3);
  }
}

/// On roofs to which the lift beside the plaza and ladders lead.
void AddJetpacks(SceneObject& city) {
  // These are plain numbers, not taken from the buildings, so whoever moves a building or changes
  // its height has to change its roof here as well.
  for (const Vector3 roof : {Vector3{53.5f, 32.5f, -25.5f},
                             {-255, 12.5f, -160.5f},
                             {-39, 20.5f, -165.5f},
                             {115, 8.6f, -174},
                             {-192, 24.5f, 50}})
    AddJetpackPickUp(AddPlace(city, "jetpack on a roof", roof));
}

/// In parks and gardens; the stadium's pitch is mown.
void AddCityGrass(SceneObject& city) {
  constexpr float width = CityPlan::blocks * CityPlan::pitch;
  // The result is used without a check, so the plan must have a district with this look.
  const auto* stadium = std::ranges::find(CityPlan::districts, CityPlan::Look::Stadium, &CityPlan::District::look);
  AddGrass(city, {.ground = {width / -2, width / -2, width, width}, .mown = {stadium->Ground()}});
}

/// Boats and helicopters get there, so it is there for everybody.
void AddDistance(SceneObject& city) {
  SceneObject& distance = AddPlace(city, beyondTheMap);
  SceneObject& horizon = AddPlace(distance, "horizon");
  AddHorizon(horizon);
  // Only the hills of the horizon exist at this point; the islets are added later beside it, and
  // get neither these colliders nor its scale.
  for (const Ref<MeshRenderer>& hill : horizon.FindAllBelow<MeshRenderer>(Among::All)) hill->object.Add<BoxCollider>();
  horizon.SetLocalScale({3.4f, 2.4f, 3.4f});
  AddFarIslets(distance, 440, {352, 125, 208, 282});
}

void AddDistricts() {
  DistrictDetector& detector = SceneObject::Create("districts").Add<DistrictDetector>();
  for (const CityPlan::District& district : CityPlan::districts) {
    // The plan's rectangles lie flat: their y is z in the world. The detector takes the bounds as
    // least and greatest x, then least and greatest z.
    const Rect ground = district.Ground();
    detector.districts.push_back(
        {district.name, ground.x, ground.x + ground.width, ground.y, ground.y + ground.height});
  }
}

/// Seas all around, and what one hears in its districts.
void AddCitySounds(SceneObject& city) {
  constexpr float width = 300, from = CityPlan::shore + 4;
  for (const float side : {-1.0f, 1.0f}) {
    // The seas before and behind run the full width, corners included, while those at the sides
    // are only 2 * from long. So the four meet around the city without lying over each other.
    const float middle = side * (from + width / 2);
    AddAreaSound(city, "Sea", {0, CityPlan::waterLevel, middle}, {2 * (from + width), 0, width}, 60);
    AddAreaSound(city, "Sea", {middle, CityPlan::waterLevel, 0}, {width, 0, 2 * from}, 60);
  }
  for (const CityPlan::District& district : CityPlan::districts) {
    using enum CityPlan::Look;
    const Rect ground = district.Ground();
    const bool isGreen = district.look == Park || district.look == Suburb || district.look == Beach;
    const bool isLively = district.look == OldTown || district.look == Lanterns || district.look == Stadium;
    // Green is asked first, then lively; the rest, such as the harbour and the works, sound like a
    // town. Taking 30 off each length keeps the sound 15 m inside the edges of the district.
    AddAreaSound(city,
                 isGreen    ? "Park"
                 : isLively ? "Crowd"
                            : "Town",
                 {ground.Center().x, 5, ground.Center().y}, {ground.width - 30, 4, ground.height - 30}, 45);
  }
}

void AddCityMatch() {
  SpawnPointChief& spawns = AddMatch({TypeGame::normal});
  spawns.isOpenCity = true;
  // Who arrives has the first mission before his eyes, and beside the way there the lift.
  SpawnPointGroup plaza;
  // Three rows of four make twelve places, all of them turned to the first giver, so there has to
  // be at least one.
  for (const float z : {-4.0f, -7.0f, -10.0f})
    for (const float x : {-2.5f, -0.5f, 1.5f, 3.5f})
      plaza.listPoints.push_back(SpawnAt(CityPlan::plaza + Vector3{x, 0.1f, z}, Givers().front().place));
  spawns.deathMatchSpawnPoints = {plaza};
  for (const CityPlan::District& district : CityPlan::districts) {
    if (district.look == CityPlan::Look::Works) continue;  // its gangs would be upon him
    // Starts at the first corner of the walk around the block in the district's second column and
    // first row. The three places lie 1, 3 and 5 m on along z, and look at a point 40 m along.
    const Vector3 corner = CityPlan::WalkAround(district.column + 1, district.row)[0];
    SpawnPointGroup street = SpawnsAt({corner + Vector3{0, 0, 1}, corner + Vector3{0, 0, 3}, corner + Vector3{0, 0, 5}},
                                      corner + Vector3{0, 0, 40});
    street.name = district.arena;
    spawns.deathMatchSpawnPoints.push_back(street);
  }
  // Stands after the loop, so that both teams get the full list, with the plaza first.
  spawns.redTeamSpawnPoints = spawns.blueTeamSpawnPoints = spawns.deathMatchSpawnPoints;

  // `at(0)` needs the level's parameters to exist, which is why the match is added after
  // `AddLevel`. The same goes for the music manager below, which is switched off in favour of the
  // city's own music.
  ParametersLevel& level = *Scenes::FindAll<ParametersLevel>(Among::All).at(0);
  level.currentMapType = mapType::Global;
  level._havePreloadSectors = true;
  level.object.Add<ZAVResourceManager>();
  Scenes::FindAll<SceneMusicManager>(Among::All).at(0)->SetEnabled(false);
  Copy(*Resources::Load<SceneObject>("Audio/CityMusic"));
}

}  // namespace

SCENE("Level1") {
  SceneObject& city = AddLevel("city", 32, 190);
  SetFog(110, 760);
  city.Add<PassLightsToShaders>();
  AddCameraRig(CityPlan::plaza + Vector3{-20, 14, -40}, CityPlan::plaza);
  AddCityMatch();

  AddFittingKeepers();
  for (const Sector& sector : CitySectors()) AddSector(city, sector);
  AddSea(city, CityPlan::waterLevel, 2400);
  AddBoatSheet(city, CityPlan::waterLevel, 1200);
  AddMotorBoat({CityPlan::Street(5) + 5.3f, CityPlan::waterLevel, -CityPlan::shore - 8}, 180);  // at the ferry's pier
  AddDistance(city);
  AddCityGrass(city);
  AddStunts(city);
  AddJetpacks(city);
  ParkCars();
  AddDistricts();
  AddCitySounds(city);
  // Takes the name of the first district with the snowy look, so one has to be in the plan.
  AddSnowfall(std::ranges::find(CityPlan::districts, snowyLook, &CityPlan::District::look)->name);
  for (const auto& [arena, place] : CityPlan::entrances) AddMapEntrance(AddPlace(city, arena, place), arena);
  AddCityPeople(city);
  AddHiddenPackages("Level1");
  AddMissions();
  AddMissionBeacons();
  AddCityTraffic();
  AddMatchHud();
}

ARENA("Level1") {
  arena.name = "City";
  arena.title = {"City", "Город"};
  arena.map = {CityPlan::mapped, 1024, beyondTheMap};
  arena.view = {{-90, 70, -190}, {40, 10, -20}};
  arena.isForTraining = false;  // buttons of its own lead there
}

/// Come to whoever plays alone, in any level, and to strong devices. The levels have all that they find.
SCENE("Level1_OfflineAdditive") {}
SCENE("Lods_Level_1") {}

CONTENT_GROUP() {
  // Goes through the same sectors that the scene hands to `AddSector`, so a change to the layout
  // reaches both.
  for (const Sector& sector : CitySectors()) AddSectorMeshes(content, sector);
  for (const FrailModel& model : City::FrailModels()) AddBoxMesh(content, model.name, model.boxes);
}

/// In the order of the served figures: the sixth is the tutorial's.
ASSET(CityDistricSettings, "Districts/CityDistricSettings") {
  for (const std::string_view name : {"Barracks", "Towers", "Stadium", "Lanterns", "Harbour", "Park", "Hospital",
                                      "Works", "OldTown", "Beach", "Suburb"}) {
    // Each name has to be spelt as in the plan, since the district found is used at once.
    const auto* district = std::ranges::find(CityPlan::districts, name, &CityPlan::District::name);
    asset.list.push_back({.name = district->name, .sceneName = district->arena});
  }
  // Counts from 0, so this is the park. Putting a name in before it would give the mark to another
  // district.
  asset.list[5].learning = true;
}

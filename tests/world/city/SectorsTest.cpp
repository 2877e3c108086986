/*
 * Checks how sectors of the city come and go around the player, and how districts are found and
 * written. AddStreaming builds the manager, and AddSector a sector whose one block has no mesh
 * until the sector is loaded, which is what IsShown looks for. Tests in a single game advance it
 * with Steps, while those with a TestMatch run code inside a numbered game with In and let time
 * pass with Seconds. The manager is mostly driven by setting its public state, such as
 * isFirstLoading or posPlayerV2, between steps.
 */
#include "backend/loading/TextureChanger.h"
#include "backend/loading/ZAVResourceManager.h"
#include "engine/core/Destroy.h"
#include "engine/device/DeviceFacts.h"
#include "engine/physics/CharacterController.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "net/connection/NetworkSession.h"
#include "support/GameTest.h"
#include "support/TestMatch.h"
#include "world/city/CityDistricSettings.h"
#include "world/city/DistrictDetector.h"
#include "world/city/LoadSector.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/city/ParametersLevel.h"

namespace {

ManagerPreloadingSectors& AddStreaming(bool hasSectors) {
  // The mesh is made when it is first asked for, so no content has to be mounted for these tests.
  Resources::Register("MeshDB/House", [] { Resources::Create<Mesh>("MeshDB/House"); });
  SceneObject& managers = SceneObject::Create("managers");
  managers.Add<ZAVResourceManager>();
  managers.Add<ParametersLevel>()._havePreloadSectors = hasSectors;
  return managers.Add<ManagerPreloadingSectors>();
}

/// Around the origin, with one block.
PreloadSector& AddSector(TypeOfSector type = TypeOfSector::Ground) {
  PreloadSector& sector = SceneObject::Create("sector").Add<PreloadSector>();
  sector.typeOfSector = type;
  SectorCreate& content = SceneObject::Create("sector", &sector.object).Add<SectorCreate>();
  TextureChanger& block =
      SceneObject::Create("block", &content.object).Add<MeshRenderer>().object.Add<TextureChanger>();
  block.meshNameFromDB = "House";
  // The empty first entry makes sure that loading copes with a gap in the list.
  content.arrTextureChanger = {nullptr, block};
  return sector;
}

bool IsShown(const PreloadSector& sector) {
  const Ref<MeshRenderer> block = sector.object.FindBelow<MeshRenderer>();
  return block && block->mesh;
}

GAME_TEST(Sectors, ComeWhenTheViewIsNearAndGoSomeTimeAfterIt) {
  AddStreaming(true).isFirstLoading = false;
  PreloadSector& sector = AddSector();
  Steps(1);
  struct Stay {
    float distance, seconds;
    bool isShown;
  };
  // Loading needs less than 110 m, and the wait for unloading starts beyond 120 m. The 4 s at 121
  // m are forgotten on the return to 0, or the next 4.5 s there would be too many. After those 4.5
  // s the wait goes on at 115 m, though that is below 120, and ends within the next second.
  for (const Stay stay : {Stay{110, 1, false},
                          {109, 1, true},
                          {120, 6, true},
                          {121, 4, true},
                          {0, 0.5f, true},
                          {121, 4.5f, true},
                          {115, 1, false},
                          {0, 1, true}}) {
    // The loop counts in the same tenths of a second that it steps the game by, so the stays are
    // in game time.
    for (float time = 0; time < stay.seconds; time += 0.1f) {
      EXPECT_EQ(sector.UpdateState({stay.distance, 0}), stay.distance < 110);
      Steps(1, 0.1f);
    }
    EXPECT_EQ(IsShown(sector), stay.isShown) << stay.distance << " m for " << stay.seconds << " s";
  }
}

GAME_TEST(Sectors, HaveSmallerMarginsOnWeakDevices) {
  // The device is described before the manager and the sectors exist, so that they find a weak one
  // from the start.
  DeviceFacts::Mine().platform = Platform::Android;
  DeviceFacts::Mine().memoryMegabytes = 1000;
  AddStreaming(true);
  PreloadSector &sector = AddSector(), &luxury = AddSector();
  luxury.disableForWeakDevices = true;
  Steps(1);
  EXPECT_EQ(std::pair(sector.radiusForLoad, sector.radiusForUnload), std::pair(7, 14));
  // Even at its own centre a sector that is disabled for weak devices refuses to load.
  EXPECT_FALSE(luxury.UpdateState({}));
}

GAME_TEST(Sectors, FirstLoadingEndsAlsoIfOneNeverComes) {
  OpenMatch(TypeGame::normal);
  ManagerPreloadingSectors& manager = AddStreaming(true);
  PreloadSector &sound = AddSector(TypeOfSector::LowPriority), &stuck = AddSector(TypeOfSector::LargeObjects);
  stuck.active = true;  // so that nobody loads it
  GameController::instance->myPlayer = SceneObject::Create("player");
  manager.StartCheck();
  // These are 10 s, just short of the 10.5 s that the message below adds up; the ten steps after
  // them pass that mark. The stuck sector has left the list by now, so what is still awaited is
  // time and not a sector.
  Steps(100, 0.1f);
  EXPECT_TRUE(IsShown(sound) && manager.listFirstLoadingSectors.empty());
  EXPECT_TRUE(manager.isFirstLoading) << "1 s, 7 s and 2.5 s";
  Steps(10, 0.1f);
  EXPECT_FALSE(manager.isFirstLoading);
}

GAME_TEST(Sectors, TakeTurnsButForTheGround) {
  OpenMatch(TypeGame::normal);
  ManagerPreloadingSectors& manager = AddStreaming(true);
  std::vector<Ref<PreloadSector>> ground, large;
  // Ground and large sectors are made by turns, so neither kind has a head start by its age.
  for (int i = 0; i < 7; ++i) ground.push_back(AddSector()), large.push_back(AddSector(TypeOfSector::LargeObjects));
  Steps(1);
  Destroy(large[1]->object);  // its turn still counts
  Steps(1);
  manager.isFirstLoading = false;
  GameController::instance->myPlayer = SceneObject::Create("player");
  const auto switchedOn = [](const auto& sectors) {
    // A reference to a destroyed sector tests as false, so large[1] is left out of the count.
    return std::ranges::count_if(sectors, [](const auto& sector) { return sector && sector->active; });
  };
  Steps(1);
  EXPECT_EQ(switchedOn(ground), 7);
  // Four and then six fit five turns a step: turns 0 to 4 hold four living sectors and the
  // destroyed one, turns 5 and 6 the last two.
  EXPECT_EQ(switchedOn(large), 4);
  Steps(1);
  EXPECT_EQ(switchedOn(large), 6);
}

GAME_TEST(Sectors, TheGroundOfAPlaceCanBeWaitedFor) {
  ManagerPreloadingSectors& manager = AddStreaming(true);
  manager.isFirstLoading = false;
  PreloadSector &ground = AddSector(), &furniture = AddSector(TypeOfSector::LowPriority), &far = AddSector();
  far.centerPoint = {500, 0};
  Steps(1);
  // The routine is to end once the ground near the point is there. Furniture at the same place and
  // ground 500 m away must neither hold it up nor be loaded by it.
  const RoutineHandle waiting = manager.StartRoutine(manager.LoadGroundNearPoint({}));
  EXPECT_TRUE(waiting.IsRunning());
  Steps(10);
  EXPECT_FALSE(waiting.IsRunning());
  EXPECT_TRUE(IsShown(ground) && !IsShown(furniture) && !IsShown(far));
}

GAME_TEST(Sectors, AScenesCircleBringsItOnce) {
  int loads = 0;
  Scenes::Register("Annex", [&] { ++loads; });
  ManagerPreloadingSectors& manager = AddStreaming(true);
  manager.scenesList = {{"Annex", {0, 0}, 30}};
  manager.StartCheck();
  // The scene comes from 50 m outside its circle, 30 + 50 = 80, with the limit itself included. A
  // position of exactly zero brings nothing, although it is the centre. Going away to 200 and back
  // to 10 must not load it a second time.
  for (const auto& [x, expected] : {std::pair(0.0f, 0), {81, 0}, {80, 1}, {200, 1}, {10, 1}}) {
    manager.posPlayerV2 = {x, 0};
    Steps(3);
    EXPECT_EQ(loads, expected) << x;
  }
}

TEST(Sectors, WithoutAnyARoomThatWasHiddenMeanwhileStaysSo) {
  TestMatch match(1);
  match.In(0, [] {
    SceneObject::Create("session").Add<NetworkSession>();
    AddStreaming(false).StartCheck();
    // With no sectors to wait for, the first loading is over as soon as the check starts.
    EXPECT_FALSE(ManagerPreloadingSectors::thisScript->isFirstLoading);
  });
  match.Seconds(0.5);
  match.In(0, [] {
    EXPECT_TRUE(Room::IsListed());
    // The room has been listed by itself before this, so the 4 s that follow would show if it were
    // listed again behind the player's back.
    Room::SetListed(false);
  });
  match.Seconds(4);
  match.In(0, [] { EXPECT_FALSE(Room::IsListed()); });
}

TEST(Sectors, OfTriggersHeedOnlyTheOwnCharacter) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, [&] {
    SceneObject::Create("sectors").Add<sectorManager>();
    LoadSector& garden = SceneObject::Create("West garden").Add<LoadSector>();
    garden.Start();
    // Counted after the manager and the trigger are made, so that the difference is just what the
    // trigger brings.
    const std::size_t before = Scenes::Roots().size();
    // In game 0 the character of player 1 is a stranger and brings nothing. The own one brings one
    // root, and entering again adds none, as the numbers are totals and not gains per entry.
    for (const auto& [player, made] : {std::pair(1, 0u), {0, 1u}, {0, 1u}}) {
      garden.OnTriggerEnter(*match.Player(player).cController);
      EXPECT_EQ(Scenes::Roots().size() - before, made);
    }
  });
}

GAME_TEST(Districts, TheFirstThatHoldsAPlaceCounts) {
  DistrictDetector& detector = SceneObject::Create("districts").Add<DistrictDetector>();
  // Limits come in pairs for x and z, and the two of a pair may stand in either order, as in 10, 0
  // and 0, 10. The districts share x from 5 to 10, where the first in the list wins.
  detector.districts = {{"first", 10, 0, 0, 10}, {"second", 5, 20, 10, 0}};
  // Edges belong to a district, as x 10 and z 10 show, and the height of 99 plays no part. Outside
  // them all the name is empty.
  for (const auto& [x, name] : {std::pair(0.0f, "first"), {10, "first"}, {10.1f, "second"}, {20.1f, ""}})
    EXPECT_EQ(detector.GetCurrentDistrictName({x, 99, 10}), name);
}

GAME_TEST(Districts, AreElevenAndWrittenByTheirKind) {
  MountContent();
  CityDistricSettings& settings = Resources::Create<CityDistricSettings>();
  settings.LoadFromResource();
  ASSERT_EQ(settings.list.size(), 11u);
  // This flag decides which fields are written at the end: LA and CC without it, LC, N and CCL
  // with it. The texts are compared whole, so the order of the fields counts too.
  settings.list[1].elite = true;
  const Json all = settings.ToDictionaryList();
  EXPECT_EQ(WriteJson(all[0]), R"({"E":false,"L":false,"TD":0.0,"R":0,"TSC":0.0,"LA":0,"CC":0})");
  EXPECT_EQ(WriteJson(all[1]), R"({"E":true,"L":false,"TD":0.0,"R":0,"TSC":0.0,"LC":0,"N":[],"CCL":[]})");
}

}  // namespace

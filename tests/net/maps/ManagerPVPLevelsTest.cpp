/*
 * Checks how downloaded settings, the maps' authored values and the state of a match combine.
 * MakeMap and MakeMaps build the authored side; a downloaded string overrides it where it names a
 * map, type or band, and the rest keeps its own values. The string is handed over before the maps'
 * first step, after which the merged values are read.
 */
#include "backend/config/JSONGameSettingsStorage.h"
#include "engine/maths/Random.h"
#include "foundation/Team.h"
#include "foundation/storage/ZAVStorage.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"
#include "net/maps/BoilerManager.h"
#include "net/maps/ManagerPVPLevels.h"
#include "support/GameTest.h"

namespace {

MatchSettings& MakeMap(const std::string& scene, int band = 0) {
  MatchSettings& map = Resources::Create<MatchSettings>();
  map.nameScene = scene;
  map.neededBoilerToPlay = band;
  return map;
}

ManagerPVPLevels& MakeMaps(std::vector<SceneInfo> types) {
  ManagerPVPLevels& maps = SceneObject::Create("maps").Add<ManagerPVPLevels>();
  maps.listSceneName = std::move(types);
  return maps;
}

GAME_TEST(ManagerPVPLevels, TheServersSettingsTakeThePlaceOfTheAuthored) {
  // The type record ends in 7, which replaces deathmath's weight of 1; race has no record and
  // keeps 2. In the record of Known, 12 and 3 become the most and fewest players, 4 the band, and
  // 9 the level for deathmath alone, so the map's general level stays 0.
  JSONGameSettingsStorage::HandleDownloadedJSON(true, "1$2/1/10/5/7/$1$Known/12/3/5/4/9/$8000$50$5$2$0$0$0$0$");
  MatchSettings &known = MakeMap("Known"), &unknown = MakeMap("Unknown", 1);
  ManagerPVPLevels& maps = MakeMaps({{TypeGame::deathmath, 1, {known, unknown}}, {TypeGame::race, 2, {known}}});
  Steps(1);
  EXPECT_EQ(maps.listSceneName[0].weight, 7);
  EXPECT_EQ(maps.listSceneName[1].weight, 2);
  EXPECT_EQ(std::vector({known.maxPlayer, known.minPlayer, known.neededBoilerToPlay, known.neededLevelToPlay}),
            std::vector({12, 3, 4, 0}));
  EXPECT_EQ(known.GetNeededLevelToPlayFromJSON(TypeGame::deathmath), 9);
  EXPECT_EQ(std::vector({unknown.maxPlayer, unknown.minPlayer, unknown.neededBoilerToPlay}), std::vector({10, 10, 1}));

  EXPECT_EQ(maps.GetMatchSettings(TypeGame::race, "Known"), Ref<MatchSettings>(known));
  EXPECT_FALSE(maps.GetMatchSettings(TypeGame::race, "Unknown"));
  EXPECT_FALSE(maps.GetNameScenes(TypeGame::TDM));
  EXPECT_EQ(maps.GetRandomScene(TypeGame::deathmath), "Unknown") << "the player has level 1";
  EXPECT_EQ(maps.GetRandomScene(TypeGame::TDM), "Level1");
}

GAME_TEST(ManagerPVPLevels, ChoosesTypesByWeight) {
  MatchSettings& map = MakeMap("Map");
  // For band 1 three entries are in the draw. Tutorial is left out in spite of its weight of 100,
  // and TDM because its one map needs band 2. The rest weigh 1 + 2 + 1 = 4.
  const ManagerPVPLevels& maps = MakeMaps({{TypeGame::Tutorial, 100, {map}},
                                           {TypeGame::deathmath, 1, {map}},
                                           {TypeGame::race, 2, {map}},
                                           {TypeGame::TDM, 100, {MakeMap("Hard", 2)}},
                                           {TypeGame::tanks, 1, {map}}});
  for (uint64_t seed = 1; seed < 40; ++seed) {
    // Equal seeds give equal draws, so the result can be foretold: 2.5 is past deathmath's 1 but
    // within 1 + 2 = 3, which is race. This holds while GetRandomMode draws once over the same
    // range.
    const float chosen = Random(seed).Range(0.0f, 4.0f);
    Random::Shared().Seed(seed);
    EXPECT_EQ(maps.GetRandomMode(1), chosen <= 1   ? TypeGame::deathmath
                                     : chosen <= 3 ? TypeGame::race
                                                   : TypeGame::tanks);
  }
  EXPECT_EQ(maps.GetRandomMode(-1), TypeGame::none);
}

GAME_TEST(MatchSettings, TheRuleInForceSpeaksBeforeTheMap) {
  MatchSettings& map = MakeMap("Map");
  // Each pair is a bound on the seconds left and a respawn time. With 100 s left {60, 10} applies,
  // with 30 s {0, 5}; a team without a list gets -1.
  map._listTimeRespawnByTeam = {{{{0, 5}, {60, 10}}, Team::One}};
  GameController& match = SceneObject::Create("match").Add<GameController>();
  RoomTimer& timer = SceneObject::Create("timer").Add<RoomTimer>();
  const auto timeLeft = [&](float seconds) {
    timer.countdown.StopTimer();
    timer.countdown.StartTimer(seconds, nullptr);
  };
  match.curTypeGame = TypeGame::TDM;
  timeLeft(100);
  EXPECT_EQ(map.GetTimeForRespawn(Team::One), 10);
  EXPECT_EQ(map.GetTimeForRespawn(Team::Two), -1);
  timeLeft(30);
  EXPECT_EQ(map.GetTimeForRespawn(Team::One), 5);
  timeLeft(100);
  match.curTypeGame = TypeGame::race;
  EXPECT_EQ(map.GetTimeForRespawn(Team::One), 5) << "a race has no such clock";

  EXPECT_EQ(map.VictoryPointForKill(), 1);
  EXPECT_TRUE(map.KillCameraMode());
  // A field set here wins even when it is 0, as with the kill camera. One left out does not count
  // as 0: the static camera is on.
  map.ruleSettings = {.victoryPointForKill = 3, .killCameraMode = 0, .listTimeRespawnByTeam = {{{{0, 7}}, Team::Two}}};
  EXPECT_EQ(map.VictoryPointForKill(), 3);
  EXPECT_EQ(map.VictoryPointForEarlyEndGame(), 0);
  EXPECT_FALSE(map.KillCameraMode());
  EXPECT_TRUE(map.StaticCameraMode());
  EXPECT_EQ(map.GetTimeForRespawn(Team::Two), 7);
}

GAME_TEST(BoilerManager, TheServersBandsComeFirst) {
  ZAVStorage::Set<int>("CerrentLevel_RAVLO", 7);
  EXPECT_EQ(BoilerManager::CurrentBoiler(), 0);
  BoilerManager& bands = SceneObject::Create("bands").Add<BoilerManager>();
  // Level 7 lies in both {6, 15} and {7, 99}; the first that fits wins, and its index, 1, is the
  // band.
  bands.boilerConfig = {{1, 5}, {6, 15}, {7, 99}};
  EXPECT_EQ(BoilerManager::CurrentBoiler(), 1);
  JSONGameSettingsStorage::HandleDownloadedJSON(true, "0$8000$50$5$2$0$0$2$20/30/$40/50/$0$");
  EXPECT_EQ(BoilerManager::CurrentBoiler(), 1) << "the server names no band for this level";
  JSONGameSettingsStorage::HandleDownloadedJSON(true, "0$8000$50$5$2$0$0$3$20/30/$1/2/$3/9/$0$");
  EXPECT_EQ(BoilerManager::CurrentBoiler(), 2);
}

}  // namespace

/*
 * Plays ad chests through lobby visits and measures what they pay and how long they rest. The
 * cases that need a time first give the game a server clock, then build a manager in a lobby scene
 * and feed it settings as JSON. A watched video is reported through the static VideoAdWrapper, and
 * the change in the cash counter shows which reward came of it. A pause outlives its manager, so a
 * test can destroy one and enter the lobby again.
 */
#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/settings.h"
#include "lobby/profile/PlayerProfile.h"
#include "progression/adverts/AdChestManager.h"
#include "progression/levels/LevelManager.h"
#include "store/adverts/VideoAdWrapper.h"
#include "support/ServerClock.h"
#include "support/TestCatalogue.h"

namespace {

// The amounts are powers of ten, so the cash from one video tells which set was paid: 1 and 10
// belong to A, 100 and 1000 to B.
constexpr const char* twoChests = R"({"totalRefreshSeconds": 3600, "chestList": [
  {"name": "A", "coolDownSeconds": 300, "viewRewards": [
    {"rewards": [{"rewardGroup": 1, "rewardAmount": 1}]}, {"rewards": [{"rewardGroup": 1, "rewardAmount": 10}]}]},
  {"name": "B", "coolDownSeconds": 300, "viewRewards": [
    {"rewards": [{"rewardGroup": 1, "rewardAmount": 100}]}, {"rewards": [{"rewardGroup": 1, "rewardAmount": 1000}]}]}]})";

void KnowTheTime() {
  Http::SetCarrier([](Transfer& transfer) {
    transfer.status = 200;
    // Start plus elapsed real time, so a later request is answered with a later time.
    transfer.answer = ToText(1'700'000'000 + static_cast<int>(Clock::RealTime()));
    transfer.isFinished = true;
  });
  JSONManager::Instance();
  Steps(5);
}

AdChestManager& EnterLobby(const char* chests = twoChests) {
  AdChestManager& manager = SceneObject::Create("lobby").Add<AdChestManager>();
  manager.ApplySettingsJson(chests);
  Steps(2);
  return manager;
}

/// The cash that it brings.
int Watch() {
  const int before = settings::CashCount();
  VideoAdWrapper::successVideoWatch();
  return settings::CashCount() - before;
}

GAME_TEST(AdChest, PaysSetBySetAndRestsAfterEachChest) {
  KnowTheTime();
  AdChestManager& chests = EnterLobby();
  EXPECT_EQ(Watch(), 1);
  EXPECT_EQ(chests.currentCoolDown(), 0);
  EXPECT_EQ(Watch(), 10);
  EXPECT_EQ(chests.currentCoolDown(), 300);
  Pass(400, 0.25f);
  EXPECT_EQ(chests.currentCoolDown(), 0);
  EXPECT_EQ(Watch(), 100);

  // Behind a video that lies over the game, the server's time is lost for a moment.
  Frame::Pause();
  Frame::Resume();
  EXPECT_EQ(Watch(), 1000);
  // After the last chest the long wait of 3600 counts, not B's own 300; when it is over, the round
  // begins again with A's first set.
  EXPECT_LE(chests.currentCoolDown(), 3600);
  EXPECT_GT(chests.currentCoolDown(), 3000);
  Pass(3700, 0.25f);
  EXPECT_EQ(chests.currentCoolDown(), 0);
  EXPECT_EQ(Watch(), 1);
}

/// In the pause after the first chest, back from a match.
int SecondsLeftAfterMatch(int level, int wins) {
  KnowTheTime();
  OpenCatalogue();
  // Indices up to 5 have to exist, as the callers go up to level 5.
  LevelManager::instance()->playerLevelList.resize(6);
  LevelManager::SetCurrentLevel(3);
  EnterLobby().ResetCoolDownIfNeeded();
  Watch();
  Watch();
  // The first manager must be gone before the level and the wins change, so that the second one
  // has to decide from what was kept whether the 300 seconds go on.
  DestroyNow(AdChestManager::instance->object);
  LevelManager::SetCurrentLevel(level);
  PlayerProfile::SetStat(PlayerProfile::RoundsWinInRow_AdChest, TypeGame::none, wins);
  return EnterLobby().currentCoolDown();
}

GAME_TEST(AdChest, AnOddLevelAndFewWinsLeaveThePause) { EXPECT_EQ(SecondsLeftAfterMatch(5, 2), 300); }
GAME_TEST(AdChest, AnEvenLevelEndsThePause) { EXPECT_EQ(SecondsLeftAfterMatch(4, 0), 0); }
// The level stays at 3, so the wins alone end the pause, and the row is then set back to 0.
GAME_TEST(AdChest, ARowOfWinsEndsThePauseOnce) {
  EXPECT_EQ(SecondsLeftAfterMatch(3, 3), 0);
  EXPECT_EQ(PlayerProfile::GetStat(PlayerProfile::RoundsWinInRow_AdChest, TypeGame::none), 0);
}

GAME_TEST(AdChest, NeedsNeitherSettingsNorChests) {
  KnowTheTime();
  AdChestManager& chests = EnterLobby();
  // Text that is no JSON object leaves the two earlier chests in place.
  for (const char* damaged : {"", "no settings", "[]", "7"}) chests.ApplySettingsJson(damaged);
  EXPECT_EQ(chests.settings.chestList.size(), 2);

  chests.ApplySettingsJson(R"({"chestList": [{"name": "empty"}], "freeChestList": [{"name": 5, "viewRewards": 1}]})");
  EXPECT_EQ(Watch(), 0);
  chests.OpenFreeChest();
  // The text gave no coolDownSeconds, so 30 is the built-in value.
  EXPECT_EQ(AdChestManager::freeChestCoolDown(), 30);
  chests.ApplySettingsJson("{}");
  EXPECT_EQ(Watch(), 0);
  chests.OpenFreeChest();
}

GAME_TEST(AdChest, ItsPauseEndsAlsoWhenTheServersClockIsSetBack) {
  constexpr int start = 1'906'070'400;
  ServerClock server;
  EnterLobby(R"({"freeChestList": [{"coolDownSeconds": 300}]})").OpenFreeChest();
  // A day ahead the wait is 300 seconds, and back at the start it is 300 again, not a day more;
  // 301 seconds later it is over.
  for (const int time : {start + secondsOfDay, start}) {
    server.ComeBackAt(time);
    EXPECT_NEAR(AdChestManager::freeChestCoolDown(), 300, 1);
  }
  server.ComeBackAt(start + 301);
  EXPECT_EQ(AdChestManager::freeChestCoolDown(), 0);
}

TEST(AdChest, IsDrawnByWeight) {
  const std::vector<AdChest> chests{{.name = "common", .probability = 70}, {.name = "rare", .probability = 30}};
  // The weights add up to 100: 0.69 falls within the first 70 and 0.71 beyond them. Exactly 1
  // gives the first chest.
  for (const auto& [number, name] : {std::pair(0.0f, "common"), {0.69f, "common"}, {0.71f, "rare"}, {1.0f, "common"}})
    EXPECT_EQ(AdChestManager::Draw(chests, number).name, name) << number;
}

}  // namespace

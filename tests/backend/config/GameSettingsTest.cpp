/*
 * Checks the settings text, whose fields are separated by '$', from writing to use. The generator
 * turns its fields into the text and back, and the storage takes a downloaded text and answers
 * questions about it. The storage is shared and keeps earlier values where a new text brings none,
 * so the order of HandleDownloadedJSON calls decides what a check sees.
 */
#include "backend/config/JSONGameSettingsGenerator.h"
#include "backend/config/JSONGameSettingsStorage.h"
#include "engine/core/Log.h"
#include "lobby/play/GameModeSettings.h"
#include "net/maps/GameTypeRulesSettings.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"

namespace {

using Store = JSONGameSettingsStorage;

JSONGameSettingsGenerator Example() {
  JSONGameSettingsGenerator example;
  // The text has another order than these braces: {3, 5, 10.25, 2} is written as 3/10.25/2/5 after
  // the type, with the level first and the weight last.
  GameTypeAndSettings deathmatch{TypeGame::deathmath, {3, 5, 10.25f, 2}}, race{TypeGame::race, {-1, 0, 1, 1}};
  deathmatch.gameModeSettings.mapSettingsList = {{"Arena", 10, 2, 5.5f, 0, 3}, {"Road", 8, 1, 0.125f, 1, 4}};
  example.gameTypeSettings = {deathmatch, race};
  example.startPlayerCash = 1;
  example.startPlayerGold = 2;
  example.playerMaxRunSpeed = 3.5f;
  example.playerMaxCrouchSpeed = 4.25f;
  example.inAppHardInfoList = {{"gold.1", 5, 6}};
  example.inAppSoftInfoList = {{"cash.1", 7, 8}, {"cash.2", 9, 10}};
  example.boilersSettings = {{1, 5}, {6, 99}};
  example.tiersSettings = {{1, 99}};
  example.timeDeltaDistributive = 11.5;
  example.timeToChangeBoiler = 12;
  example.timeToClearDumb = 13;
  example.maxPlayerInDumb = 14;
  example.downBoilerToZero = true;
  example.weeklyQuestSettings = {15, 16, 17};
  example.activateSkipTutorialButton = true;
  example.timeForCloseRoom = 18.5f;
  // The default is true, so only false shows that the value was carried over.
  example.activateFirstWinLogic = false;
  return example;
}

// A list is its count followed by its entries, as in "2$cash.1/7/8$cash.2/9/10". An empty field
// follows the modes; reading also works without it, as the damaged texts further down show.
const std::string exampleText =
    "2$2/3/10.25/2/5/$2$Arena/10/2/5.5/0/3$Road/8/1/0.125/1/4$4/-1/1/1/0/$0$$1$2$3.5$4.25$1$gold.1/5/6$"
    "2$cash.1/7/8$cash.2/9/10$2$1/5/$6/99/$1$1/99/$11.5$12$13$14$True$15$16$17$True$18.5$False$";

TEST(GameSettings, AreWrittenInTheFormThatGamesRead) {
  EXPECT_EQ(JSONGameSettingsGenerator().GenerateJSON(), "0$$8000$50$5$2$0$0$0$0$15$15$15$50$False$0$0$0$False$0$True$");
  EXPECT_EQ(Example().GenerateJSON(), exampleText);

  JSONGameSettingsGenerator copy;
  // Writing the copy again compares all written fields at once.
  copy.GetSettingsFromJSON(Store::ParseStringToArray(exampleText, '$'));
  EXPECT_EQ(copy.GenerateJSON(), exampleText);
}

GAME_TEST(GameSettings, HoldOnceTheyAreDownloaded) {
  // A failed download leaves the defaults in place.
  Store::HandleDownloadedJSON(false, "");
  EXPECT_EQ(Store::GetStartCash(), 8000);
  EXPECT_EQ(Store::TimeToClearDumb(), 60);
  Store::HandleDownloadedJSON(true, exampleText);
  EXPECT_EQ(Store::GetStartGold(), 2);
  EXPECT_EQ(Store::GetNeededLevelToPlayGameMode(TypeGame::deathmath), 3);
  EXPECT_EQ(Store::GetWeightGameMode(TypeGame::deathmath), 5);
  EXPECT_EQ(Store::GetMapSettings(TypeGame::deathmath, "Road")->playerRespawnTime, 0.125f);
  // Map names are compared with their case, and a mode finds only its own maps.
  EXPECT_EQ(Store::GetMapSettings(TypeGame::deathmath, "road"), nullptr);
  EXPECT_EQ(Store::GetMapSettings(TypeGame::race, "Road"), nullptr);
  EXPECT_EQ(Store::GetMapSettings(TypeGame::TDM, "Road"), nullptr);
  // A mode that the text does not name has level -1 and weight 0.
  EXPECT_EQ(Store::GetNeededLevelToPlayGameMode(TypeGame::TDM), -1);
  EXPECT_EQ(Store::GetWeightGameMode(TypeGame::TDM), 0);
  EXPECT_EQ(Store::GetInAppInfo("gold.1")->amount, 5);
  EXPECT_EQ(Store::GetInAppInfo("cash.1"), nullptr);
  EXPECT_EQ(Store::WeeklyQuestSettings().notificationMinutesOffset, 17);
  EXPECT_FALSE(Store::ActivateFirstWinLogic());

  // A count of -1 reads as no entries, and the empty pieces in "//7//9//" are skipped, which
  // leaves 7 and 9. The list of tiers with count 0 does not replace the earlier one, so its single
  // entry stays, as does the 13 that lies beyond the end.
  Store::HandleDownloadedJSON(true, "0$$9000$50$5$2$-1$0$1$//7//9//$0$");
  EXPECT_EQ(Store::GetStartCash(), 9000) << "an older text ends here";
  EXPECT_EQ(Store::GetBoilersSettings().at(0).maxLevel, 9);
  EXPECT_EQ(Store::GetTiersSettings().size(), 1);
  EXPECT_EQ(Store::TimeToClearDumb(), 13);
}

GAME_TEST(GameSettings, ModesAndRulesKeepTheirOwnValuesForTheRest) {
  Store::HandleDownloadedJSON(true, exampleText);
  // The race is in the text, but with level -1, so it falls back on its own 7 just like TDM, which
  // is missing there.
  const std::pair<TypeGame, int> levels[] = {{TypeGame::deathmath, 3}, {TypeGame::race, 7}, {TypeGame::TDM, 7}};
  for (const auto& [type, level] : levels) EXPECT_EQ(GameModeSettings(type, 7).GetNeededLevelToPlayFromJSON(), level);
  const GameTypeRulesSettings::TimeRespawnByTimeRoudn rule{.timeRespawn = 9};
  EXPECT_EQ(rule.GetTimeRespawnFromJSON(TypeGame::deathmath, "Arena"), 5.5f);
  EXPECT_EQ(rule.GetTimeRespawnFromJSON(TypeGame::TDM, "Arena"), 9);
}

GAME_TEST(GameSettings, ADamagedTextCountsUpToTheDamage) {
  Log::Redirect([](LogLevel, const std::string&) {});
  // Loads the example first, so that whatever the damaged text does not reach has a known value.
  const auto read = [](const std::string& text) {
    Store::HandleDownloadedJSON(true, exampleText);
    Store::HandleDownloadedJSON(true, text);
  };
  // Reading stops at the x in place of the gold. The cash before it counts, but the valid 9 after
  // it does not, so the speed stays at 3.5.
  read("0$100$x$9$9$0$0$0$0");
  EXPECT_EQ(Store::GetStartCash(), 100);
  EXPECT_EQ(Store::GetStartGold(), 2);
  EXPECT_EQ(Store::GetPlayerMaxRunSpeed(), 3.5f);

  // The weight 0.5 spoils the mode, so its level 9 is not taken over.
  read("1$2/9/1/1/0.5/$0$100$50$5$2$0$0$0$0");
  EXPECT_EQ(Store::GetNeededLevelToPlayGameMode(TypeGame::deathmath), 3) << "weights are whole";

  // Type 16 comes twice and the second one ends the reading. The first remains with level 9, the
  // modes of the example are gone, and the cash of 100 is not reached.
  read("3$16/9/1/1/5/$0$16/8/1/1/5/$0$2/8/1/1/5/$0$100$50$5$2$0$0$0$0");
  EXPECT_EQ(Store::GetNeededLevelToPlayGameMode(TypeGame::TDM), 9);
  EXPECT_EQ(Store::GetNeededLevelToPlayGameMode(TypeGame::deathmath), -1);
  EXPECT_EQ(Store::GetStartCash(), 1);

  // No values are checked here; each text only has to be got through.
  Fuzz({exampleText}, 5'000, [](const std::string& text) { Store::HandleDownloadedJSON(true, text); });
  Log::Redirect(nullptr);
}

}  // namespace

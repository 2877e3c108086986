/*
 * Checks how typed names are cleaned and how the results of rounds add up in the profile.
 * CleanName is a plain text function tried on a table of inputs. The statistics test feeds four
 * rounds into SetEndRoundStats and reads the totals both through GetStat and straight from
 * storage.
 */
#include "foundation/TypeGame.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/profile/PlayerProfile.h"
#include "support/GameTest.h"
#include "support/TestMatch.h"

GAME_TEST(PlayerProfile, AnyNameEndsAsOneCleanShortLine) {
  MountContent();  // for the font
  // Removing a tag can form a new one: without the inner [-] and [00ff00] the third name begins
  // with [ff0000], which has to go too. The same happens when an emoji is taken out of the middle
  // of a tag.
  const std::pair<std::string, std::string> cases[] = {{"  Ada ", "Ada"},
                                                       {"[ff0000]Red[-]", "Red"},
                                                       {"[ff[-]00[00ff00]00]Nested", "Nested"},
                                                       {"two\nlines\t", "two lines"},
                                                       {std::string(500, 'x'), std::string(19, 'x')},
                                                       {"Храбрый Путешественник", "Храбрый Путешествен"},
                                                       {"Ada 😀 \xff Love", "Ada Love"},
                                                       {"Қуат Ελλη", "Қуат Ελλη"},
                                                       {"[ff😀0000]😀", ""},
                                                       {"B\u00ADob", "Bob"},
                                                       {"\u00AD", ""},
                                                       {"\r\n", ""}};
  // Length counts characters, not bytes, so Cyrillic keeps 19 letters as Latin does. Emoji, soft
  // hyphens and invalid bytes vanish, and the spaces left around them shrink to one.
  for (const auto& [typed, clean] : cases) EXPECT_EQ(PlayerProfile::CleanName(typed), clean);
}

GAME_TEST(PlayerProfile, CountsPlacesAndTheRunOfWins) {
  OpenMatch(TypeGame::deathmath);
  const auto stat = [](std::string_view id) { return PlayerProfile::GetStat(id, TypeGame::deathmath); };
  const auto run = [] { return ZAVStorage::Get<int>("Player_Profile_Rounds_Win_In_Row_AdChest_none"); };
  PlayerProfile::SetEndRoundStats(1, 7, 1, 2);
  PlayerProfile::SetEndRoundStats(1, 3, 1, 0);
  // Two first places in a row make 2; the fifth place that follows sets the run back to 0.
  EXPECT_EQ(run(), 2);
  PlayerProfile::SetEndRoundStats(5, 0, 4, 0);
  PlayerProfile::SetEndRoundStats(6, 0, 4, 0);
  EXPECT_EQ(run(), 0);
  EXPECT_EQ(stat(PlayerProfile::RoundsPlayedKey), 4);
  EXPECT_EQ(stat(PlayerProfile::RoundsWinKey), 2);
  // Only the fifth place counts here: wins are not included and the sixth is too low.
  EXPECT_EQ(stat(PlayerProfile::Top5ResultsKey), 1);
  // The best round had 7 kills, while PVPKills below adds up 7 + 3 = 10. Deaths are 1 + 1 + 4 + 4.
  EXPECT_EQ(stat(PlayerProfile::MaxRoundKillsKey), 7);
  EXPECT_EQ(stat(PlayerProfile::DeathsKey), 10);
  EXPECT_EQ(ZAVStorage::Get<int>("PVPKills"), 10);
  EXPECT_EQ(ZAVStorage::Get<int>("PVPWins"), 2);
}

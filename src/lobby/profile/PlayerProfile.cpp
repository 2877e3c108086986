/*
 * Keeps the player's counters for each game type and his name in storage, and makes names fit to
 * show. SetEndRoundStats adds one finished round to the counters and sends its stars. Names pass
 * through CleanName, whether the player's own on the way to storage or one received from
 * elsewhere.
 */
#include "lobby/profile/PlayerProfile.h"

#include "backend/ZAVServer.h"
#include "backend/leaderboards/LeaderBoardServer.h"
#include "engine/picture/Font.h"
#include "engine/text/Text.h"
#include "foundation/TypeGame.h"
#include "foundation/languages/FilterBadWorld.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "missions/events/GameplayEventsManager.h"

thread_local Event<> PlayerProfile::onPlayerNameChenged;

namespace {

// Stored counts are found by this text, such as "Player_Profile_Deaths_" and the game type.
// Changing its form would lose them.
std::string StatKey(std::string_view statID, TypeGame gameType) {
  return Join("Player_Profile_", statID, "_", gameType);
}

/// Blanks, control characters and line breaks become single blanks; what nobody would see is left out.
std::string InOneLine(std::string_view text) {
  constexpr char16_t softHyphen = 0xad;
  const Ref<Font> font = Font::Main();
  std::u16string line;
  for (const char16_t unit : ToUnits(text)) {
    const bool isBlank = unit <= u' ' || (unit >= 0x7f && unit <= 0xa0) || unit == 0x2028 || unit == 0x2029;
    // Two tabs between a and b give one blank, because at the second the line already ends in one.
    if (isBlank && !line.ends_with(u' ')) line += u' ';
    if (!isBlank && unit != softHyphen && (!font || font->glyphs.contains(unit))) line += unit;
  }
  return FromUnits(line);
}

}  // namespace

// --- Statistics ---

int PlayerProfile::GetStat(std::string_view statID, TypeGame gameType) {
  return ZAVStorage::Get<int>(StatKey(statID, gameType));
}

void PlayerProfile::SetStat(std::string_view statID, TypeGame gameType, int value) {
  ZAVStorage::Set<int>(StatKey(statID, gameType), value);
}

void PlayerProfile::IncrementStat(std::string_view statID, TypeGame gameType, int count) {
  SetStat(statID, gameType, GetStat(statID, gameType) + count);
}

void PlayerProfile::SetEndRoundStats(int place, int kills, int deaths, int headshots) {
  const TypeGame type = GameController::instance->curTypeGame;
  IncrementStat(PlayersKilldKey, type, kills);
  IncrementStat(HeadshotsKey, type, headshots);
  IncrementStat(DeathsKey, type, deaths);
  IncrementStat(RoundsPlayedKey, type, 1);
  // A win is not counted among the top five as well: place 1 raises the wins, 2 to 5 the top
  // results, 6 neither.
  if (place <= 5) IncrementStat(place == 1 ? RoundsWinKey : Top5ResultsKey, type, 1);
  if (kills > GetStat(MaxRoundKillsKey, type)) SetStat(MaxRoundKillsKey, type, kills);
  // Any place but the first ends the row: three wins make 3, a second place then makes 0.
  SetStat(RoundsWinInRow_AdChest, TypeGame::none, place == 1 ? GetStat(RoundsWinInRow_AdChest, TypeGame::none) + 1 : 0);
  GameplayEventsManager::SaveCounter(kills, settings::keyPVPKills);  // the profile's charts show these two
  if (place == 1) GameplayEventsManager::SaveCounter(1, settings::keyPVPWins);

  // A win with 7 kills brings 1 + 7 + 5 = 13 stars, the same round lost 8. Offline none are sent,
  // though the counters above have already grown.
  constexpr int starsForRound = 1, starsForWin = 5;
  if (LeaderBoardServer::instance && !settings::offlineMode())
    LeaderBoardServer::instance->SendStars(starsForRound + kills + (place == 1 ? starsForWin : 0), type);
}

// --- The name ---

std::string PlayerProfile::PlayerName() { return ZAVStorage::Get<std::string>(settings::keyCryptoName); }

void PlayerProfile::SetPlayerName(const std::string& value) {
  const std::string name = CleanName(value);
  if (name.empty()) return;
  // Set even if the stored name is equal, since tekName may still hold another.
  settings::tekName = name;
  if (name == PlayerName()) return;
  ZAVStorage::Set<std::string>(settings::keyCryptoName, name, true);
  // Comes after storing, so listeners that ask for the name get the new one.
  onPlayerNameChenged();
}

std::string PlayerProfile::CleanName(std::string_view name) {
  // Bounds the work on a very long text, as the loop below may go over it several times.
  constexpr int mostRead = 200;
  std::string text = InOneLine(Cut(name, 0, mostRead));
  // Taking one mark out can join the halves of another.
  for (std::string before; text != before;) text = settings::RemoveBbcode(before = text);
  // Cutting comes after the marks and bad words are dealt with, so that marks do not use up the 19
  // places. The inner Trim keeps leading blanks from doing so, and the outer one removes a blank
  // on which the cut may end.
  return Trim(Cut(Trim(FilterBadWorld::FilterString(text)), 0, LongestName));
}

std::string PlayerProfile::ReceivedName(std::string_view name) {
  const std::string clean = CleanName(name);
  return clean.empty() ? "Player" : clean;
}

const std::string& PlayerProfile::PlayerID() { return ZAVServer::idPlayer; }

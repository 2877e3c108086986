/*
 * Turns the game settings into one text and takes them back from its split parts. A value is
 * closed by "$", the parts of a record by "/", and a list is led by its count.
 * JSONGameSettingsStorage::Read finds values by position alone, so GenerateJSON must write them in
 * exactly the order in which they are read there.
 */
#include "backend/config/JSONGameSettingsGenerator.h"

#include "backend/config/JSONGameSettingsStorage.h"

namespace {

/// Each value with the separator behind it.
template <typename... Values>
std::string Row(const char* separator, const Values&... values) {
  return Join(Join(values, separator)...);
}

// The count goes first because the reader has no other mark for the end of a list. The levels 1 to
// 5 and 6 to 10 become "2$1/5/$6/10/$".
template <typename T>
std::string List(const std::vector<T>& list, std::string (*write)(const T&)) {
  std::string text = Row("$", list.size());
  for (const T& item : list) text += write(item);
  return text;
}

std::string WriteMap(const MapSettings& map) {
  return Row("/", map.mapName, map.maxPlayersCount, map.minPlayersCount, map.playerRespawnTime, map.availableAtBoiler) +
         Row("$", map.availableAtLevel);
}
std::string WriteMode(const GameTypeAndSettings& mode) {
  const GameModeParameters& settings = mode.gameModeSettings;
  return Row("/", static_cast<int>(mode.gameType), settings.availableAtLevel, settings.cashBaseReward,
             settings.cashRewardForKill, settings.weight) +
         "$" + List(settings.mapSettingsList, &WriteMap);
}
std::string WritePack(const InAppJSONInfo& pack) {
  return Row("/", pack.inAppID, pack.amount) + Row("$", pack.alternativePrice);
}
std::string WriteInterval(const LevelInterval& levels) { return Row("/", levels.minLevel, levels.maxLevel) + "$"; }

}  // namespace

std::string JSONGameSettingsGenerator::GenerateJSON() const {
  const WeeklyQuestJsonSettings& quests = weeklyQuestSettings;
  // The extra "$" behind the modes makes an empty part, which splitting drops. An empty name would
  // be dropped in the same way, and the values behind it would move up one place.
  return List(gameTypeSettings, &WriteMode) + "$" +
         Row("$", startPlayerCash, startPlayerGold, playerMaxRunSpeed, playerMaxCrouchSpeed) +
         List(inAppHardInfoList, &WritePack) + List(inAppSoftInfoList, &WritePack) +
         List(boilersSettings, &WriteInterval) + List(tiersSettings, &WriteInterval) +
         Row("$", timeDeltaDistributive, timeToChangeBoiler, timeToClearDumb, maxPlayerInDumb, downBoilerToZero,
             quests.hourForReset, quests.minuteForReset, quests.notificationMinutesOffset, activateSkipTutorialButton,
             timeForCloseRoom, activateFirstWinLogic);
}

// With Any a weight is read as a float, so a fraction is accepted here. An empty list in the text
// leaves the present one in place.
void JSONGameSettingsGenerator::GetSettingsFromJSON(const std::vector<std::string>& arrayParams) {
  JSONGameSettingsStorage::Read(arrayParams, *this, JSONGameSettingsStorage::Weights::Any);
}

/*
 * Holds the settings in force and fills them from a downloaded text. The text is split at "$", and
 * Read walks through the parts with a cursor, splitting records once more at "/". Nothing in the
 * text names a value, so position decides what it means. Damage ends the reading by an exception,
 * which GetSettingsFromJSON turns into a warning; what was stored before it stays. The look-ups
 * then search the same settings, which exist once per thread.
 */
#include "backend/config/JSONGameSettingsStorage.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/text/Split.h"

namespace {

/// Gives one value after the other.
class Values {
 public:
  explicit Values(std::vector<std::string> texts) : _texts(std::move(texts)) {}

  bool HasMore() const { return _next < _texts.size(); }
  const std::string& Text() {
    // Guards the access below, so a text that is cut short ends in an exception and not in a read
    // past the end.
    if (!HasMore()) throw std::invalid_argument("the text ends too early");
    return _texts[_next++];
  }
  int Int() { return Checked(ReadInt(Text())); }
  bool Bool() { return Checked(ReadBool(Text())); }
  float Float() { return Checked(Finite(ReadFloat(Text()))); }
  double Double() { return Checked(Finite(ReadDouble(Text()))); }
  // Uses up one part of the outer text, whatever number of fields it has. Fields beyond those that
  // the caller reads are ignored.
  Values Record() { return Values(JSONGameSettingsStorage::ParseStringToArray(Text(), '/')); }

 private:
  template <typename T>
  static std::optional<T> Finite(std::optional<T> value) {
    // Infinity and NaN count as damage, so neither can get into the settings.
    return value && std::isfinite(*value) ? value : std::nullopt;
  }
  template <typename T>
  T Checked(std::optional<T> value) {
    // Text() has already moved the cursor on, so the value that failed is the one before it.
    if (!value) throw std::invalid_argument(Join("\"", _texts[_next - 1], "\" stands where another value is due"));
    return *value;
  }

  std::vector<std::string> _texts;
  std::size_t _next = 0;
};

/// The count, then so many records. A list of none leaves the old one.
template <typename T>
void ReadList(Values& values, std::vector<T>& list, T (*readOne)(Values record)) {
  // Collected apart, so that a damaged record leaves the old list whole. A count of 0 or below
  // reads no record.
  std::vector<T> items;
  for (int left = values.Int(); left > 0; --left) items.push_back(readOne(values.Record()));
  if (!items.empty()) list = std::move(items);
}

// Initializers in braces run from left to right, so the order of the fields here is their order in
// the text: name, most players, fewest players, respawn time, band, level. The same holds for the
// two readers below.
MapSettings ReadMap(Values record) {
  return {.mapName = record.Text(),
          .maxPlayersCount = record.Int(),
          .minPlayersCount = record.Int(),
          .playerRespawnTime = record.Float(),
          .availableAtBoiler = record.Int(),
          .availableAtLevel = record.Int()};
}

InAppJSONInfo ReadPack(Values record) {
  return {.inAppID = record.Text(), .amount = record.Int(), .alternativePrice = record.Int()};
}

LevelInterval ReadInterval(Values record) { return {.minLevel = record.Int(), .maxLevel = record.Int()}; }

/// The first record with that key, or none.
template <typename Record, typename Key, typename Value>
const Record* Find(const std::vector<Record>& records, Key Record::* key, const Value& value) {
  // The result points into the vector and is valid only until that list is changed or replaced.
  const auto found = std::ranges::find(records, value, key);
  return found == records.end() ? nullptr : &*found;
}

}  // namespace

GameSettings& JSONGameSettingsStorage::Current() {
  // Each thread has its own settings, which start with the default values. A text taken over on
  // one thread does not show on another.
  thread_local GameSettings settings;
  return settings;
}

// --- Reading ---

void JSONGameSettingsStorage::HandleDownloadedJSON(bool, const std::string& json) {
  // The flag is ignored on purpose of the text: a failed download may still bring a stored copy,
  // and that counts like a fresh one. An empty text changes nothing.
  if (!json.empty()) GetSettingsFromJSON(ParseStringToArray(json, '$'));
}

std::vector<std::string> JSONGameSettingsStorage::ParseStringToArray(std::string_view json, char separator) {
  return SplitFilled(json, separator);
}

void JSONGameSettingsStorage::GetSettingsFromJSON(const std::vector<std::string>& arrayParams) {
  try {
    // Read writes straight into the settings in force. If the fifth value is damaged, the first
    // four are already new and the rest keep what they had.
    Read(arrayParams, Current(), Weights::Whole);
  } catch (const std::invalid_argument& damage) {
    Log::Warning("The game settings of the server are damaged, and only their beginning counts: ", damage.what());
  }
}

void JSONGameSettingsStorage::Read(const std::vector<std::string>& texts, GameSettings& settings, Weights weights) {
  Values values(texts);

  // The modes are gathered first, so damage among them leaves the old modes untouched.
  std::vector<GameTypeAndSettings> modes;
  for (int left = values.Int(); left > 0; --left) {
    Values record = values.Record();
    GameTypeAndSettings& mode = modes.emplace_back();
    GameModeParameters& parameters = mode.gameModeSettings;
    mode.gameType = static_cast<TypeGame>(record.Int());
    parameters.availableAtLevel = record.Int();
    parameters.cashBaseReward = record.Float();
    parameters.cashRewardForKill = record.Float();
    // This is the only difference between the two ways of reading: Whole takes the weight as an
    // integer, Any also as a fraction.
    parameters.weight = weights == Weights::Whole ? static_cast<float>(record.Int()) : record.Float();
    // The maps are not part of the mode's record. They follow it as a list of their own, before
    // the next mode.
    ReadList(values, parameters.mapSettingsList, &ReadMap);
  }
  if (!modes.empty()) settings.gameTypeSettings.clear();
  for (GameTypeAndSettings& mode : modes) {
    // Look-ups take the first match, so a second entry for a type could never be found. With the
    // types 1, 2, 1 the list ends up with 1 and 2, and nothing behind the modes is read.
    if (Find(settings.gameTypeSettings, &GameTypeAndSettings::gameType, mode.gameType))
      throw std::invalid_argument(Join(ToText(mode.gameType), " stands there twice"));
    settings.gameTypeSettings.push_back(std::move(mode));
  }

  settings.startPlayerCash = values.Int();
  settings.startPlayerGold = values.Int();
  settings.playerMaxRunSpeed = values.Float();
  settings.playerMaxCrouchSpeed = values.Float();
  ReadList(values, settings.inAppHardInfoList, &ReadPack);
  ReadList(values, settings.inAppSoftInfoList, &ReadPack);
  ReadList(values, settings.boilersSettings, &ReadInterval);
  ReadList(values, settings.tiersSettings, &ReadInterval);

  // Later releases have added these one by one, so an older text ends before any of them.
  if (values.HasMore()) {
    // These three belong together. They are read in full before the first is stored, so a text
    // that ends after one or two of them changes none.
    const double distribution = values.Double();
    const int change = values.Int(), clear = values.Int();
    settings.timeDeltaDistributive = distribution;
    settings.timeToChangeBoiler = change;
    settings.timeToClearDumb = clear;
  }
  WeeklyQuestJsonSettings& quests = settings.weeklyQuestSettings;
  // From here on a text may end before any value, which then keeps its present setting. A new
  // value can only be added at the end, since one put in between would shift those behind it.
  if (values.HasMore()) settings.maxPlayerInDumb = values.Int();
  if (values.HasMore()) settings.downBoilerToZero = values.Bool();
  if (values.HasMore()) quests.hourForReset = values.Int();
  if (values.HasMore()) quests.minuteForReset = values.Int();
  if (values.HasMore()) quests.notificationMinutesOffset = values.Int();
  if (values.HasMore()) settings.activateSkipTutorialButton = values.Bool();
  if (values.HasMore()) settings.timeForCloseRoom = values.Float();
  if (values.HasMore()) settings.activateFirstWinLogic = values.Bool();
}

// --- Look-ups ---

const GameModeParameters* JSONGameSettingsStorage::GetGameModeParameters(TypeGame gameType) {
  const auto* mode = Find(Current().gameTypeSettings, &GameTypeAndSettings::gameType, gameType);
  return mode ? &mode->gameModeSettings : nullptr;
}

int JSONGameSettingsStorage::GetNeededLevelToPlayGameMode(TypeGame gameType) {
  const GameModeParameters* mode = GetGameModeParameters(gameType);
  return mode ? mode->availableAtLevel : -1;
}

float JSONGameSettingsStorage::GetWeightGameMode(TypeGame gameType) {
  const GameModeParameters* mode = GetGameModeParameters(gameType);
  return mode ? mode->weight : 0;
}

// The search stays within one mode, so the same map can have other limits in another mode. An
// unknown mode and an unknown map both give null.
const MapSettings* JSONGameSettingsStorage::GetMapSettings(TypeGame gameType, std::string_view mapName) {
  const GameModeParameters* mode = GetGameModeParameters(gameType);
  return mode ? Find(mode->mapSettingsList, &MapSettings::mapName, mapName) : nullptr;
}

const InAppJSONInfo* JSONGameSettingsStorage::GetInAppInfo(std::string_view inAppID) {
  return Find(Current().inAppHardInfoList, &InAppJSONInfo::inAppID, inAppID);
}

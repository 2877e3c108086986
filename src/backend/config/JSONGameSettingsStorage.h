#pragma once

#include <string_view>

#include "backend/config/GameSettings.h"

/// The game settings that are in force. The configuration server sends them as a text of values with "$" after each;
/// the parts of a record stand between "/". Users of a value keep one of their own for what is not in the text.
class JSONGameSettingsStorage {
 public:
  /// Takes over a downloaded text, if there is one. A damaged text counts as far as it can be read.
  static void HandleDownloadedJSON(bool hasSucceeded, const std::string& json);
  static void GetSettingsFromJSON(const std::vector<std::string>& arrayParams);
  /// Without empty parts.
  static std::vector<std::string> ParseStringToArray(std::string_view json, char separator);

  // --- None, -1 or 0 for what the text does not have ---
  static int GetNeededLevelToPlayGameMode(TypeGame gameType);
  static float GetWeightGameMode(TypeGame gameType);
  static const GameModeParameters* GetGameModeParameters(TypeGame gameType);
  static const MapSettings* GetMapSettings(TypeGame gameType, std::string_view mapName);
  /// Of the packs of gold.
  static const InAppJSONInfo* GetInAppInfo(std::string_view inAppID);

  static const std::vector<LevelInterval>& GetBoilersSettings() { return Current().boilersSettings; }
  static const std::vector<LevelInterval>& GetTiersSettings() { return Current().tiersSettings; }
  static int GetStartCash() { return Current().startPlayerCash; }
  static int GetStartGold() { return Current().startPlayerGold; }
  static float GetPlayerMaxRunSpeed() { return Current().playerMaxRunSpeed; }
  static float GetPlayerMaxCrouchSpeed() { return Current().playerMaxCrouchSpeed; }
  static double TimeDeltaDistributive() { return Current().timeDeltaDistributive; }
  static int TimeToChangeBoiler() { return Current().timeToChangeBoiler; }
  static int TimeToClearDumb() { return Current().timeToClearDumb; }
  static int MaxPlayerInDumb() { return Current().maxPlayerInDumb; }
  static bool DownBoilerToZero() { return Current().downBoilerToZero; }
  static const WeeklyQuestJsonSettings& WeeklyQuestSettings() { return Current().weeklyQuestSettings; }
  static bool ActivateSkipTutorialButton() { return Current().activateSkipTutorialButton; }
  static bool ActivateFirstWinLogic() { return Current().activateFirstWinLogic; }
  static float TimeForCloseRoom() { return Current().timeForCloseRoom; }

 private:
  friend class JSONGameSettingsGenerator;

  static GameSettings& Current();
  enum class Weights : uint8_t { Whole, Any };
  /// Throws std::invalid_argument at the first value that is missing or damaged; those before it are taken over.
  static void Read(const std::vector<std::string>& texts, GameSettings& settings, Weights weights);
};

#pragma once

#include <string>
#include <vector>

#include "foundation/TypeGame.h"

/// A map that a mode is played on.
struct MapSettings {
  std::string mapName;  // that of its scene
  int maxPlayersCount = 0;
  int minPlayersCount = 0;
  float playerRespawnTime = 0;  // seconds
  int availableAtBoiler = 0;    // the lowest band of levels that gets it
  int availableAtLevel = 0;
};

struct GameModeParameters {
  int availableAtLevel = 0;
  float weight = 1;  // among the modes that the game may choose
  float cashBaseReward = 1;
  float cashRewardForKill = 1;
  std::vector<MapSettings> mapSettingsList;
};

struct GameTypeAndSettings {
  TypeGame gameType = TypeGame::none;
  GameModeParameters gameModeSettings;
};

/// What a pack that is bought for real money brings.
struct InAppJSONInfo {
  std::string inAppID;
  int amount = 0;
  int alternativePrice = 0;
};

/// Both levels belong to it.
struct LevelInterval {
  int minLevel = 0;
  int maxLevel = 0;
};

struct WeeklyQuestJsonSettings {
  int hourForReset = 0;
  int minuteForReset = 0;
  int notificationMinutesOffset = 0;
};

/// What the release decides without a new build. These values hold until the configuration server says otherwise.
struct GameSettings {
  std::vector<GameTypeAndSettings> gameTypeSettings;
  int startPlayerCash = 8000;
  int startPlayerGold = 50;
  float playerMaxRunSpeed = 5;
  float playerMaxCrouchSpeed = 2;
  std::vector<InAppJSONInfo> inAppHardInfoList;  // gold
  std::vector<InAppJSONInfo> inAppSoftInfoList;  // cash
  std::vector<LevelInterval> boilersSettings;    // bands of levels that play together
  std::vector<LevelInterval> tiersSettings;

  // --- The waiting room; seconds ---
  double timeDeltaDistributive = 15;  // between two distributions of the players
  int timeToChangeBoiler = 15;        // of waiting, after which a player may go to a lower band
  int timeToClearDumb = 60;           // without anybody new, after which the players leave it
  int maxPlayerInDumb = 50;
  bool downBoilerToZero = false;  // else band 1 is the lowest to go to

  WeeklyQuestJsonSettings weeklyQuestSettings;
  bool activateSkipTutorialButton = false;
  float timeForCloseRoom = 0;  // a round with less time left takes nobody in
  bool activateFirstWinLogic = true;
};

#pragma once

#include <span>
#include <string>

#include "engine/text/Enums.h"

class Product;

/// How the search for a match ended.
NAMED_ENUM(TypeEndSeartchMatch, Find = 0, Exit = 1, Disconnect = 2);

/// Ready-made reports to the analytics. A `typeGame` is the name of a TypeGame.
class AnalyticsWrapperStatistic {
 public:
  using Text = const std::string&;

  /// "0.5 - 1"; a bound belongs to the range below it.
  static std::string FloatToStringValue(float value, std::span<const float> config);
  /// "2 - 3"; the last bound only gives the top range its name.
  static std::string IntToStringValue(int value, std::span<const int> config);

  // --- Matches ---
  static void SendTimeForMatchmaking(float time, TypeEndSeartchMatch typeEndSeartch);
  static void SendAverageTypeGameKillRate(Text typeGame, float averageKillRate);
  static void SendAverageWeaponIdKillRate(Text gunId, float averageKillRate);
  static void SendAverageWeaponCategoryKillRate(Text category, float averageKillRate);
  static void SendAllPlayersFrags(Text typeGame, float frags);
  static void SendKillStreakComplete(Text killStreakType, Text id);
  static void SendCashCollectedOnEndMatch(Text typeGame, int cash);
  static void SendMultiplayerModeRatingOnEndMaych(Text typeGame);
  static void SendSettingsOnEndRound();
  static void SendZombiModeMatchResult(Text mapName, bool zombieWin);
  static void SendTimeByMatch(Text typeGame, int seconds);

  // --- Purchases ---
  static void SendShopPurchases(const Product& product);
  /// How much he bought of the tier that he has just left.
  static void SendItemsBuyingByChangeTier();
  static void SendCountDayAfterRegistration(Text inAppId, int countDays);
  static void SendPaiyngUserInDay(Text date);

  // --- The download ---
  static void SendBundleDownloadTime(int minutes);
  static void SendBundleDownloadCompleted(bool completed);

  // --- The tutorial ---
  static void StartTutorial();
  static void SkipTutorial();
  static void ShootingType(bool autoFire);
  static void SendCompleteStepTutorial(Text step);
  static void SendResumeTutorial(Text step);
  static void SendEndTutorial(Text step, bool successful);
  static void FirstActionAfterTutorial(Text action);
};

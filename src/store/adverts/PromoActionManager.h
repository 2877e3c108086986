#pragma once

#include "engine/core/Component.h"

/// The served settings of advertisements and offers, and whom they are for.
// STAND-IN: the file of settings is not downloaded; these of its values stand
class PromoActionManager : public Component {
 public:
  /// The banner for other games.
  struct BannerInfo {
    bool enabled = false;
  };
  struct VideoAdInfo {
    int secondsToShowX3 = 30;
    int secondsAfterPauseToShowX3 = 30;
    int newUserStatusHours = 1, newUserStatusDays = 0;
  };

  static thread_local BannerInfo ReplacePereliv;
  static thread_local VideoAdInfo videoAd;
  static thread_local bool jsonReaded;

  // --- Time by the device; 0 stands for now ---
  static int CurrentUnixTimeSecond();
  static int CurrentUnixTimeDay(int seconds);
  static int CurrentUnixTimeHour(int seconds);

  // --- Whom an offer is for ---
  static bool PayingUser();
  /// Since the first time that somebody asked.
  static bool NewUser(int hours);
  static bool PlayedHours(int hours);
};

#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/text/Json.h"

/// The served settings of advertisements and offers, and whom they are for. Until the file is read, and without it, the
/// defaults stand.
class PromoActionManager : public Component {
 public:
  /// The banner for other games. What belongs to one of them has the same place in each list.
  struct BannerInfo {
    bool enabled = false;
    std::vector<std::string> imageUrls, adUrls;
    std::vector<int> countCash, countGold;  // for whoever follows it; these may be shorter
    std::vector<bool> showAgainList;
    int showAgainIndex = 0;  // a higher one shows them again to those who followed one; -1: never
    int newUserStatusDays = 0;
    int showFrequency = 0;  // seconds
    int ShowTimesTotal = 0;
    bool ShowToPaying = false, ShowToNew = false;

    int Count() const { return static_cast<int>(std::min(imageUrls.size(), adUrls.size())); }
  };

  struct VideoAdInfo {
    // Videos for a reward: the first of a day pays the first amount
    std::vector<int> reward{10, 300, 400, 500, 15};
    std::vector<std::string> rewardType{"gold", "cash", "cash", "cash", "gold"};
    bool rewardedVideoLaunchRequest = false, rewardedVideoOpenTabRequest = false;

    // Those that come by themselves: whether at all, for whom, and where
    bool enabled = true;
    int ShowTimesTotal = 3;  // in one run
    bool ShowToPaying = false, ShowToNew = false;
    bool lobby = true, pvpMaps = false, loadAdventure = false, loadSandbox = false, pvpMatchEnd = false,
         leavePvp = false, leaveSandbox = true, leaveAdventure = false, transilitionToThePost = true;

    // When: seconds
    int timeDelay = 60;
    int showFrequency = 1800;  // for newcomers
    int interstitialPreRequestTime = 15;
    int interstitialRequestCount = 3;
    int interstitialDelayBetweenRequests = 30;
    // Minutes between two of them for the others, and the hours of play that lead from one to the other
    int maxTimeShowInterstitial = 30, minTimeShowInterstitial = 20;
    int timeForShowMaxTimeInterstitial = 30;

    // Who is a newcomer, here and for the lobby's offers
    int newUserStatusHours = 1, newUserStatusDays = 0;

    // The lobby's offers
    int secondsToShowX3 = 30;
    int secondsAfterPauseToShowX3 = 30;

    int VideosADay() const { return static_cast<int>(std::min(reward.size(), rewardType.size())); }
  };

  static thread_local BannerInfo ReplacePereliv;
  static thread_local VideoAdInfo videoAd;
  static thread_local bool jsonReaded;

  /// Downloads the file. Nothing asks again after a failure.
  void GetAdvertInfo();

  // --- Time by the device; 0 stands for now ---
  static int CurrentUnixTimeSecond();
  static int CurrentUnixTimeDay(int seconds);
  static int CurrentUnixTimeHour(int seconds);

  // --- Whom an offer is for ---
  static bool PayingUser();
  /// Since the first time that somebody asked.
  static bool NewUser(int hours);
  static bool PlayedHours(int hours);

 private:
  Routine Download();

  bool _isGetAdvertInfoRunning = false;
};

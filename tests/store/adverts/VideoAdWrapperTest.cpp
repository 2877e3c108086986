/*
 * Checks the rewarded videos, the adverts that come by themselves, and the reading of the file
 * that sets both up. The rewarded videos are followed through the wrapper's events, which gather
 * in one string, while a ServerClock sets the day that their count depends on. The other adverts
 * are limited by waiting time and by number. The settings tests feed files through an HTTP carrier
 * and look at the static settings of PromoActionManager.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/adverts/PromoActionManager.h"
#include "store/adverts/VideoAdWrapper.h"
#include "support/GameTest.h"
#include "support/ServerClock.h"

namespace {

VideoAdWrapper& AddWrapper() {
  VideoAdWrapper& adverts = SceneObject::Create("adverts").Add<VideoAdWrapper>();
  Steps(2);
  return adverts;
}

GAME_TEST(VideoAdWrapper, CountsWhatWasSeenToTheEnd) {
  // The first number is a midnight in UTC, 22061 * 86400, and half a day is added, so that small
  // shifts of time do not cross into another day.
  constexpr int noon = 1'906'070'400 + secondsOfDay / 2;
  ServerClock server;
  server.ComeBackAt(noon);
  std::string news;
  SceneObject& listener = SceneObject::Create("listener");
  VideoAdWrapper::successVideoWatch.Add(listener, [&] { news += "seen "; });
  VideoAdWrapper::canceledVideoWatch.Add(listener, [&] { news += "closed "; });
  VideoAdWrapper::videoAvailability.Add(listener, [&](bool isThere) { news += isThere ? "there " : "none "; });
  VideoAdWrapper::nextVideo.Add(listener, [&](int amount, const std::string&) { news += ToText(amount) + " "; });
  VideoAdWrapper::dailyCoinsUnavailable.Add(listener, [&] { news += "over "; });
  // Hands out what was heard and empties the string, so every call reports on its own video only.
  const auto watch = [&](bool isSeenToEnd) {
    VideoAdWrapper::instance->CheckRewardedVideo();
    Steps(3);
    VideoAdWrapper::instance->ShowRewardedVideo();
    Advertisements::End(isSeenToEnd);
    return std::exchange(news, "");
  };
  AddWrapper();
  // A video closed early brings no next amount and does not use up one of the day's videos.
  EXPECT_EQ(watch(false), "there closed ");
  EXPECT_EQ(watch(true), "there seen 300 ");
  for (const auto supply : {Advertisements::Supply::None, Advertisements::Supply::Broken}) {
    Advertisements::SetSupply(supply);
    EXPECT_EQ(watch(true), "none ");
  }
  Advertisements::SetSupply(Advertisements::Supply::Plenty);
  // With the one seen above these make four. The restarted game has to remember them, so its first
  // video is the fifth, and the day is over.
  for (int i = 0; i < 3; ++i) watch(true);

  // A game that was killed and started again goes on, until the next day.
  DestroyNow(VideoAdWrapper::instance->object);
  AddWrapper();
  EXPECT_EQ(watch(true), "there seen over ");
  // A new day by the server starts the row again: 10 for the first video, then 300, then 400.
  server.ComeBackAt(noon + secondsOfDay);
  Steps(1);
  EXPECT_EQ(std::exchange(news, ""), "10 ") << "also while the game stays open";
  EXPECT_EQ(watch(true), "there seen 300 ");
  // The device is put 30 days ahead and the server is gone. The day must not change, so after the
  // second video the third amount, 400, is next and not 10.
  Clock::SetDeviceTime(Clock::DeviceTime() + 30 * secondsOfDay);
  server.Lose();
  EXPECT_EQ(watch(true), "there seen 400 ") << "the device's clock brings no new ones";

  constexpr int farAhead = 99'999;  // as the device's clock could have it
  // A stored day ahead of the server's must not block the videos. Back on the same day the two
  // already seen still count, so 400 is next; a day later the row starts at 10.
  ZAVStorage::Set<int>("LastVideoViewDay", farAhead);
  for (const auto& [days, next] : {std::pair(1, "400 "), {2, "10 "}}) {
    server.ComeBackAt(noon + days * secondsOfDay);
    Steps(1);
    EXPECT_EQ(std::exchange(news, ""), next);
  }
}

GAME_TEST(VideoAdWrapper, LetsTimePassBetweenThoseThatComeByThemselves) {
  PromoActionManager::NewUser(0);  // the first question makes a newcomer
  VideoAdWrapper& adverts = AddWrapper();
  adverts.CheckAds();
  Steps(3);
  // Ends each advert at once, so that a refusal never comes from one that is still open.
  const auto show = [&](ADSLocation location, bool force = false) {
    const bool isShown = adverts.ShowAds(location, force);
    Advertisements::End(true);
    return isShown;
  };
  EXPECT_FALSE(show(ADSLocation::None));
  EXPECT_FALSE(show(ADSLocation::LeavePvp)) << "not allowed there";
  // The wait lies between 1790 and 1810 seconds, and force does not shorten it. After the fourth
  // round the wait is over, so the refusal below comes from the number shown; force does get past
  // that.
  for (int i = 0; i < 4; ++i) {
    EXPECT_TRUE(show(ADSLocation::Lobby)) << i;
    Pass(1790, 0.3f);
    EXPECT_FALSE(show(ADSLocation::Lobby, true)) << "too early";
    Pass(20, 0.3f);
  }
  EXPECT_FALSE(show(ADSLocation::Lobby)) << "enough for one run";
  EXPECT_TRUE(show(ADSLocation::LeaveTutorial, true));
}

GAME_TEST(PromoActionManager, ReadsItsFileAsFarAsItIsSound) {
  // The settings are static and outlive the manager, so they are reset first; otherwise a damaged
  // file would seem to have been read.
  const auto read = [](const std::string& file) {
    Http::SetCarrier([file](Transfer& transfer) {
      transfer.status = 200;
      transfer.answer = file;
      transfer.isFinished = true;
    });
    PromoActionManager::ReplacePereliv = {};
    PromoActionManager::videoAd = {};
    PromoActionManager::jsonReaded = false;
    SceneObject::Create("settings").Add<PromoActionManager>().GetAdvertInfo();
    Steps(3);
    return PromoActionManager::jsonReaded;
  };
  const auto& banner = PromoActionManager::ReplacePereliv;
  const auto& videos = PromoActionManager::videoAd;
  for (const char* damaged : {"", "no", "[]"}) EXPECT_FALSE(read(damaged)) << damaged;

  // Amounts must be texts. The bare numbers end the reading before the part on videos, which keeps
  // its five default rewards.
  EXPECT_FALSE(read(R"({"replace_ads_pereliv": {"countCash": [10, 20]}, "videoAd": {"reward": ["1"]}})"));
  EXPECT_EQ(videos.reward.size(), 5) << "not read any more";

  // Within a list a bad entry costs only itself: "x" becomes 0 and " 20 " is trimmed to 20. Of the
  // flags only "1" is true, and numbers below their range are raised, -5 to -1 for the index and
  // to 0 for the total.
  EXPECT_TRUE(read(R"({"replace_ads_pereliv": {"countCash": ["10", "x", " 20 "], "countGold": ["0"],
      "showAgain": ["1", "0", "true"], "imageUrls": ["a", "b"], "adUrls": ["c"], "enabled": 2, "showAgainIndex": -5,
      "showTimesTotal": -5, "showToPaying": true, "showToNew": 1}})"));
  EXPECT_EQ(banner.countCash, (std::vector{10, 0, 20}));
  EXPECT_EQ(banner.showAgainList, (std::vector{true, false, false}));
  EXPECT_EQ(banner.Count(), 1);
  EXPECT_FALSE(banner.enabled);
  EXPECT_EQ(banner.showAgainIndex, -1);
  EXPECT_EQ(banner.ShowTimesTotal, 0);
  EXPECT_FALSE(banner.ShowToNew) << "stands behind a value of another kind";

  EXPECT_TRUE(
      read(R"({"videoAd": {"reward": ["7", "8"], "rewardType": ["gold"], "enabled": 0, "showTimesTotal": 9}})"));
  // The shorter list decides: two rewards but one reward type make one video a day.
  EXPECT_EQ(videos.VideosADay(), 1);
  EXPECT_FALSE(videos.enabled);
  EXPECT_EQ(videos.ShowTimesTotal, 9);
}

}  // namespace

/*
 * Joins the game to the advertisement service: Start subscribes to its events and opens it, and
 * its answers come back through the handlers at the end. Interstitials go round in a loop of
 * pause, request, readiness and show, and a show, its end or a failed request begins the pause
 * anew. Rewarded videos are requested when asked for, one request at a time, and pay by a stored
 * count that holds for one day.
 */
#include "store/adverts/VideoAdWrapper.h"

#include <algorithm>
#include <utility>

#include "backend/config/JSONManager.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/crypto/Crypto.h"
#include "engine/sound/AudioListener.h"
#include "engine/store/Secrets.h"
#include "foundation/runtime/UnixTime.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/settings.h"
#include "missions/weekly/WeeklyQuestController.h"
#include "store/adverts/PromoActionManager.h"

DESCRIBE(VideoAdWrapper, Component) {
  FIELD(application);
  FIELD(requestParameter);
}

thread_local Ref<VideoAdWrapper> VideoAdWrapper::instance;

namespace {

// Of the videos that were watched to the end.
constexpr StoredValue<int> storedCount{"countVideoWathes"};
// The day that the count belongs to, in GetNumDay's numbers. WatchedToday reads the two together
// and EndRewardedVideo writes them together.
constexpr StoredMoment storedDay{"LastVideoViewDay"};

const PromoActionManager::VideoAdInfo& Settings() { return PromoActionManager::videoAd; }

/// It changes at the player's own midnight, but by the services' clock: setting the device brings no new videos. 0
/// while that is unknown.
int Today() { return JSONManager::Instance().ServerTimeLoad() ? WeeklyQuestController::CurrentTime().GetNumDay() : 0; }
// A count from an earlier day reads as 0: with 3 stored for day 10, day 11 begins at the first
// video again.
int WatchedToday() { return storedDay.NotAfter(Today()) < Today() ? 0 : storedCount; }

}  // namespace

void VideoAdWrapper::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  if (PromoActionManager* settings = object.Find<PromoActionManager>().Get()) settings->GetAdvertInfo();
  // If the services' clock is still unknown this is 0, and Update announces the day once the clock
  // arrives. Otherwise Update stays quiet until the next midnight.
  _day = Today();
}

void VideoAdWrapper::Start() {
  // The listeners are added before the service starts, so that an answer given during the start is
  // not missed.
  Advertisements::available.Add(this, &VideoAdWrapper::OnAvailable);
  Advertisements::notAvailable.Add(this, &VideoAdWrapper::OnNotAvailable);
  Advertisements::requestFailed.Add(this, &VideoAdWrapper::OnRequestFailed);
  Advertisements::nativeError.Add(this, &VideoAdWrapper::OnNativeError);
  Advertisements::started.Add(Ref(this), [](const Advertisement&) { AudioListener::SetVolume(0); });
  Advertisements::finished.Add(this, &VideoAdWrapper::OnFinished);
  Advertisements::Start(application, ToHex(Secrets::Get("advertisements", 16)));
}

/// Also who has left the game open is told of the new day's videos.
void VideoAdWrapper::Update() {
  const int today = Today();
  if (std::exchange(_day, today) != today && today != 0) CheckRVAvailability();
}

// --- Those that come by themselves ---

bool VideoAdWrapper::IsAllowed(ADSLocation location) {
  switch (location) {
    case ADSLocation::None:
    case ADSLocation::LeaveTutorial:
      return false;
    case ADSLocation::Start:
      return true;
    case ADSLocation::Lobby:
      return Settings().lobby;
    case ADSLocation::PvP:
      return Settings().pvpMaps;
    case ADSLocation::LoadAdventure:
      return Settings().loadAdventure;
    case ADSLocation::LoadSandbox:
      return Settings().loadSandbox;
    case ADSLocation::PvpMatchEnd:
      return Settings().pvpMatchEnd;
    case ADSLocation::LeavePvp:
      return Settings().leavePvp;
    case ADSLocation::LeaveSandbox:
      return Settings().leaveSandbox;
    case ADSLocation::LeaveAdventure:
      return Settings().leaveAdventure;
    case ADSLocation::TransilitionToThePost:
      return Settings().transilitionToThePost;
  }
  return true;
}

bool VideoAdWrapper::ShowAds(ADSLocation location, bool force) {
  const bool isAllowed = IsAllowed(location) && _showTotal <= Settings().ShowTimesTotal;
  if (!isAllowed && !force) return false;
  if (!_interstitialAd || !_interstititalReadyToShow) return false;

  using enum ADSLocation;
  if (location == LeavePvp || location == LeaveSandbox || location == LeaveAdventure) Resources::ReleaseUnused();
  adsInProgress(true);
  // The slot is emptied before the service gets the advertisement, so the same one is not shown
  // twice and the next CheckAds can request another.
  Advertisements::Show(*std::exchange(_interstitialAd, std::nullopt));
  ++_showTotal;
  // The pause begins here in case no end is ever reported; OnFinished begins it again, so that it
  // then counts from the end.
  ShowInterstialAfterDelay();
  return true;
}

void VideoAdWrapper::CheckAds() {
  const auto& settings = Settings();
  // This bears on forced shows too: they skip the settings in ShowAds, but still need an
  // advertisement that was requested here.
  const bool isWanted = settings.enabled && settings.ShowTimesTotal != 0 &&
                        (settings.ShowToNew || !PromoActionManager::NewUser(settings.newUserStatusHours)) &&
                        (settings.ShowToPaying || !PromoActionManager::PayingUser());
  if (!isWanted) _interstitialAd = std::nullopt;
  else if (!_interstitialAd) Advertisements::Request(AdFormat::INTERSTITIAL);
}

void VideoAdWrapper::ShowInterstialAfterDelay() {
  _waitForNewInterstitialShow.Stop();
  _interstitialCurrentRequestCount = 0;
  _interstititalReadyToShow = false;
  _waitForNewInterstitialShow = StartRoutine(WaitForNextInterstitial());
}

Routine VideoAdWrapper::WaitForNextInterstitial() {
  // The request goes out ahead of the moment of readiness, to give it time to load. A pause of
  // 1785 seconds and a lead of 15 make 1800 together.
  co_await Seconds(PauseBetween());
  CheckAds();
  co_await Seconds(std::max(Settings().interstitialPreRequestTime, 0));
  _interstititalReadyToShow = true;
}

/// Newcomers have a pause of their own; for the others it changes with the time that they have played.
double VideoAdWrapper::PauseBetween() {
  const auto& info = Settings();
  if (PromoActionManager::NewUser(info.newUserStatusHours)) return std::max(info.showFrequency, 0);

  constexpr double hour = 3600;
  const double played = settings::thisScript ? settings::thisScript->PlayedTime() : 0;
  const double begin = info.newUserStatusHours * hour;
  const double length = info.timeForShowMaxTimeInterstitial * hour - begin;
  // Equal bounds would mean a division by zero, so they count as full progress.
  const double progress = length == 0 ? 1 : (played - begin) / length;
  double minutes = (1 - progress) * info.minTimeShowInterstitial;
  if (minutes < info.maxTimeShowInterstitial) minutes = info.maxTimeShowInterstitial;
  else if (minutes > info.minTimeShowInterstitial) minutes = info.minTimeShowInterstitial;
  // The lead is taken off because WaitForNextInterstitial adds it again: 30 minutes give 1800 - 15
  // = 1785 seconds.
  return std::max(minutes * 60 - info.interstitialPreRequestTime, 0.0);
}

Routine VideoAdWrapper::RequestAgain() {
  co_await Seconds(std::max(Settings().interstitialDelayBetweenRequests, 0));
  ++_interstitialCurrentRequestCount;
  CheckAds();
}

Routine VideoAdWrapper::FirstShowDelay() {
  co_await Until{[] { return PromoActionManager::jsonReaded; }};
  CheckRewardedVideo();
  // Kept in a local so that both waits use the same lead: by default 45 seconds, the request, then
  // 15 more, which is timeDelay's 60. A timeDelay below the lead still waits the whole lead.
  const int lead = std::max(Settings().interstitialPreRequestTime, 0);
  co_await Seconds(std::max(Settings().timeDelay - lead, 0));
  CheckAds();
  co_await Seconds(lead);
  firstShowDelay = false;
}

// --- Videos for a reward ---

void VideoAdWrapper::CheckRewardedVideo() {
  if (rewardedVideoAvailable) return videoAvailability(true);
  // The flag lets one request out at a time; a second caller gets the same answer through the
  // event. Each handler that ends a request must clear it, or no further video is requested.
  if (!std::exchange(checkRewardedVideoInProgress, true))
    Advertisements::Request(AdFormat::REWARDED_VIDEO, requestParameter);
}

void VideoAdWrapper::ShowRewardedVideo() {
  const std::optional<Advertisement> video = std::exchange(_rewardedVideoAd, std::nullopt);
  if (!video) return;
  rewardedVideoAvailable = false;
  adsInProgress(true);
  Advertisements::Show(*video);
}

bool VideoAdWrapper::CheckRVAvailability() const {
  const auto& settings = Settings();
  const int watched = WatchedToday();
  // The count doubles as the index of the next reward, and VideosADay is the shorter list's
  // length, so both lookups stay in range. By default 0 watched offers 10 gold, 1 offers 300 cash,
  // and 5 ends the day.
  if (watched >= settings.VideosADay()) {
    dailyCoinsUnavailable();
    return false;
  }
  nextVideo(settings.reward[watched], settings.rewardType[watched]);
  return true;
}

void VideoAdWrapper::EndRewardedVideo(bool isSeenToEnd) {
  if (!isSeenToEnd) return canceledVideoWatch();
  const StoreTransaction transaction;  // what it pays, and that it counts
  storedCount = WatchedToday() + 1;    // with its day: an older day's count would be taken for today's
  // Written after the count, since WatchedToday compares with the old day. The larger day is kept,
  // so an unknown today, which is 0, does not wipe the stored one.
  ZAVStorage::Set<int>(storedDay.key, std::max<int>(Today(), storedDay), true);
  successVideoWatch();
  CheckRVAvailability();
}

// --- What the service tells ---

void VideoAdWrapper::OnAvailable(const Advertisement& advertisement) {
  if (advertisement.format == AdFormat::INTERSTITIAL) _interstitialAd = advertisement;
  if (advertisement.format != AdFormat::REWARDED_VIDEO) return;
  _rewardedVideoAd = advertisement;
  rewardedVideoAvailable = true;
  checkRewardedVideoInProgress = false;
  videoAvailability(true);
}

void VideoAdWrapper::OnNotAvailable(AdFormat format) {
  if (format == AdFormat::REWARDED_VIDEO) {
    _rewardedVideoAd = std::nullopt;
    rewardedVideoAvailable = checkRewardedVideoInProgress = false;
    videoAvailability(false);
  }
  if (format != AdFormat::INTERSTITIAL) return;
  _interstitialAd = std::nullopt;
  // With a limit of 3, the first miss and the next two each lead to a repeat, which raises the
  // count to 1, 2 and 3; the fourth miss starts the long pause, which sets it back to 0.
  if (_interstitialCurrentRequestCount >= Settings().interstitialRequestCount) ShowInterstialAfterDelay();
  else if (!_waitSuccessInterstitialRequest.IsRunning()) _waitSuccessInterstitialRequest = StartRoutine(RequestAgain());
}

/// Nobody says which one it was.
void VideoAdWrapper::OnRequestFailed(const std::string&) {
  // As either format may have failed, both are treated as lost, but the rewarded side is told only
  // if a video was loaded or awaited.
  _interstitialAd = std::nullopt;
  ShowInterstialAfterDelay();
  if (rewardedVideoAvailable || checkRewardedVideoInProgress) OnNotAvailable(AdFormat::REWARDED_VIDEO);
}

void VideoAdWrapper::OnNativeError(const std::string&) {
  AudioListener::SetVolume(1);
  adsInProgress(false);
  ShowInterstialAfterDelay();
  // Loaded advertisements are kept here; just a rewarded request that is still waiting gets its
  // answer, so that its caller does not wait on.
  if (std::exchange(checkRewardedVideoInProgress, false)) videoAvailability(false);
}

void VideoAdWrapper::OnFinished(AdFormat format, const std::string& message) {
  AudioListener::SetVolume(1);
  adsInProgress(false);
  onAdFinish(format);
  // Only the exact message for a full view pays; any other text counts as cancelled. Listeners of
  // onAdFinish have already been called by then.
  if (format == AdFormat::REWARDED_VIDEO) EndRewardedVideo(message == Advertisements::seenToEnd);
  if (format == AdFormat::INTERSTITIAL) ShowInterstialAfterDelay();
}

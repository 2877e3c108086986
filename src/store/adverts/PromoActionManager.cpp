/*
 * Downloads the file that steers advertisements, keeps its values in static records, and tells
 * whether a player counts as new, paying or experienced. GetAdvertInfo starts Download, which
 * reads the banner part and then the video part; jsonReaded becomes true when both have passed.
 * The values go straight into the records, so a key that is not read leaves what was there before.
 * NewUser takes its limit of days from the video record.
 */
#include "store/adverts/PromoActionManager.h"

#include "backend/URLs.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/http/Http.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/settings.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE(PromoActionManager, Component) {}

// Each thread has its own records, so the values are seen on the thread where Download ran.
thread_local PromoActionManager::BannerInfo PromoActionManager::ReplacePereliv;
thread_local PromoActionManager::VideoAdInfo PromoActionManager::videoAd;
thread_local bool PromoActionManager::jsonReaded = false;

// --- The file ---
// An object is read in the order in which it was always written, up to the first value that is missing or of another
// kind. All lists hold texts. Without the lists of rewards the whole file counts as unread.

namespace {

/// A whole number, and at least the lowest one.
bool Read(const Json& object, const char* name, int& number, int lowest = -1) {
  const auto found = object.find(name);
  // A number with a decimal point, such as 3.0, is no integer for the parser and is refused like a
  // missing key.
  if (found == object.end() || !found->is_number_integer()) return false;
  // The low 32 bits are kept and read as signed: 4294967295 becomes -1, and 4294967303 becomes 7.
  // The lower limit comes after that, so -5 ends as -1, or as 0 where the lowest is 0.
  const uint64_t bits = found->is_number_unsigned() ? found->get<uint64_t>() : uint64_t(found->get<int64_t>());
  number = std::max(static_cast<int>(static_cast<uint32_t>(bits)), lowest);
  return true;
}

bool Read(const Json& object, const char* name, bool& flag) {
  const auto found = object.find(name);
  // Flags are written as numbers: 1 is true and 2 is false, while a JSON true is refused and
  // leaves the flag unchanged.
  if (found == object.end() || !found->is_number_integer()) return false;
  flag = *found == 1;
  return true;
}

void Take(const std::string& text, std::string& entry) { entry = text; }
// A text that is no number still makes an entry, namely 0, so the places of the others do not
// shift.
void Take(const std::string& text, int& entry) { entry = ReadInt(text).value_or(0); }
void Take(const std::string& text, bool& entry) { entry = text == "1"; }

template <typename T>
bool Read(const Json& object, const char* name, std::vector<T>& list) {
  const auto found = object.find(name);
  if (found == object.end() || !found->is_array()) return false;
  // Cleared once an array has been found, so a missing list keeps its former entries.
  list.clear();
  for (const Json& element : *found) {
    // An element that is not a text leaves no gap: "5", 7, "9" read as numbers give the two
    // entries 5 and 9.
    if (!element.is_string()) continue;
    T entry{};
    Take(element.get<std::string>(), entry);
    list.push_back(std::move(entry));
  }
  return true;
}

bool ReadBanner(const Json& file, PromoActionManager::BannerInfo& banner) {
  const auto found = file.find("replace_ads_pereliv");
  // A file without this part is accepted, and the banner keeps its values.
  if (found == file.end() || !found->is_object()) return true;
  const Json& from = *found;
  // The two lists of counts must have entries, whereas showAgain below may be empty.
  if (!Read(from, "countCash", banner.countCash) || banner.countCash.empty()) return false;
  if (!Read(from, "countGold", banner.countGold) || banner.countGold.empty()) return false;
  if (!Read(from, "showAgain", banner.showAgainList)) return false;
  // The chain stops at the first key that cannot be read, and its result is dropped because these
  // values are optional. If enabled is missing, showAgainIndex and whatever follows stay as they
  // were, even if the file has them. A new key therefore belongs at the end, or older files lose
  // the values behind it.
  static_cast<void>(Read(from, "imageUrls", banner.imageUrls) && Read(from, "adUrls", banner.adUrls) &&
                    Read(from, "enabled", banner.enabled) && Read(from, "showAgainIndex", banner.showAgainIndex) &&
                    Read(from, "showTimesTotal", banner.ShowTimesTotal, 0) &&
                    Read(from, "showToPaying", banner.ShowToPaying) && Read(from, "showToNew", banner.ShowToNew) &&
                    Read(from, "showFrequency", banner.showFrequency) &&
                    Read(from, "newUserStatusDays", banner.newUserStatusDays));
  return true;
}

bool ReadVideoAds(const Json& file, PromoActionManager::VideoAdInfo& info) {
  const auto found = file.find("videoAd");
  if (found == file.end() || !found->is_object()) return true;
  const Json& from = *found;
  // Both lists have to be there, but unlike the banner's counts they may be empty.
  if (!Read(from, "reward", info.reward) || !Read(from, "rewardType", info.rewardType)) return false;
  // The order matters here as it does for the banner: without timeDelay, nothing from lobby onward
  // is taken from the file.
  static_cast<void>(Read(from, "enabled", info.enabled) && Read(from, "showTimesTotal", info.ShowTimesTotal, 0) &&
                    Read(from, "showToPaying", info.ShowToPaying) && Read(from, "showToNew", info.ShowToNew) &&
                    Read(from, "showFrequency", info.showFrequency) && Read(from, "timeDelay", info.timeDelay) &&
                    Read(from, "lobby", info.lobby) && Read(from, "pvpMaps", info.pvpMaps) &&
                    Read(from, "loadAdventure", info.loadAdventure) && Read(from, "loadSandbox", info.loadSandbox) &&
                    Read(from, "pvpMatchEnd", info.pvpMatchEnd) && Read(from, "leavePvp", info.leavePvp) &&
                    Read(from, "leaveSandbox", info.leaveSandbox) &&
                    Read(from, "leaveAdventure", info.leaveAdventure) &&
                    Read(from, "transilitionToThePost", info.transilitionToThePost) &&
                    Read(from, "rewardedVideoLaunchRequest", info.rewardedVideoLaunchRequest) &&
                    Read(from, "rewardedVideoOpenTabRequest", info.rewardedVideoOpenTabRequest) &&
                    Read(from, "interstitialPreRequestTime", info.interstitialPreRequestTime) &&
                    Read(from, "interstitialRequestCount", info.interstitialRequestCount) &&
                    Read(from, "interstitialDelayBetweenRequests", info.interstitialDelayBetweenRequests) &&
                    Read(from, "secondsToShowX3", info.secondsToShowX3) &&
                    Read(from, "secondsAfterPauseToShowX3", info.secondsAfterPauseToShowX3) &&
                    Read(from, "maxTimeShowInterstitial", info.maxTimeShowInterstitial) &&
                    Read(from, "minTimeShowInterstitial", info.minTimeShowInterstitial) &&
                    Read(from, "timeForShowMaxTimeInterstitial", info.timeForShowMaxTimeInterstitial) &&
                    Read(from, "newUserStatusHours", info.newUserStatusHours) &&
                    Read(from, "newUserStatusDays", info.newUserStatusDays));
  return true;
}

}  // namespace

void PromoActionManager::GetAdvertInfo() {
  // exchange returns the former value, so a call during a running download starts no second one.
  if (!std::exchange(_isGetAdvertInfoRunning, true)) StartRoutine(Download());
}

Routine PromoActionManager::Download() {
  const auto request = Http::Get(URLs::Advert());
  co_await request;
  // Cleared before the result is looked at, so that after a failure GetAdvertInfo can be called
  // again.
  _isGetAdvertInfoRunning = false;
  if (!request->HasSucceeded()) co_return;
  const std::optional<Json> file = ReadJson(request->body);
  // The parts are read from left to right: if the banner is refused, the video part is not
  // touched.
  if (!file || !file->is_object() || !ReadBanner(*file, ReplacePereliv) || !ReadVideoAds(*file, videoAd)) co_return;

  // Set ahead of the wrapper's check, since the settings count as read even where there is no
  // wrapper to use them.
  jsonReaded = true;
  if (!VideoAdWrapper::instance) co_return;
  VideoAdWrapper::instance->CheckRVAvailability();
  if (VideoAdWrapper::firstShowDelay) StartRoutine(VideoAdWrapper::instance->FirstShowDelay());
}

namespace {

int HoursPlayed() {
  const double seconds = settings::thisScript ? settings::thisScript->PlayedTime() : 0;
  return PromoActionManager::CurrentUnixTimeHour(static_cast<int>(seconds));
}

}  // namespace

int PromoActionManager::CurrentUnixTimeSecond() { return static_cast<int>(Clock::DeviceTime()); }
// An argument of 0 stands for the present moment. Other values are cut to whole days: 172,799
// seconds are 1 day, 172,800 are 2.
int PromoActionManager::CurrentUnixTimeDay(int seconds) {
  return (seconds == 0 ? CurrentUnixTimeSecond() : seconds) / 86'400;
}
int PromoActionManager::CurrentUnixTimeHour(int seconds) {
  return (seconds == 0 ? CurrentUnixTimeSecond() : seconds) / 3600;
}

bool PromoActionManager::PayingUser() { return AnalyticsWrapper::IsPayingUser(); }

bool PromoActionManager::NewUser(int hours) {
  const int first = Preferences::Int(settings::keyTimeStartNewUser);
  // No start has been stored yet, or it lies in the future because the device's clock was set
  // back. In both cases the time as a new user begins now.
  if (first == 0 || first > CurrentUnixTimeSecond()) {
    Preferences::SetInt(settings::keyTimeStartNewUser, CurrentUnixTimeSecond());
    return true;
  }
  // Both limits must hold. Someone who began 200,000 seconds ago is on day 2; with a limit of 3
  // days and 5 hours he is new after 4 hours of play, but no longer after 5.
  return CurrentUnixTimeDay(CurrentUnixTimeSecond() - first) < videoAd.newUserStatusDays && HoursPlayed() < hours;
}

// A limit below 1 is met at once, without a look at the time played.
bool PromoActionManager::PlayedHours(int hours) { return hours < 1 || HoursPlayed() >= hours; }

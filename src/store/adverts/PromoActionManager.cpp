#include "store/adverts/PromoActionManager.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/settings.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE(PromoActionManager, Component) {}

thread_local PromoActionManager::BannerInfo PromoActionManager::ReplacePereliv;
thread_local PromoActionManager::VideoAdInfo PromoActionManager::videoAd;
thread_local bool PromoActionManager::jsonReaded = true;

namespace {

int HoursPlayed() {
  const double seconds = settings::thisScript ? settings::thisScript->PlayedTime() : 0;
  return PromoActionManager::CurrentUnixTimeHour(static_cast<int>(seconds));
}

}  // namespace

int PromoActionManager::CurrentUnixTimeSecond() { return static_cast<int>(Clock::DeviceTime()); }
int PromoActionManager::CurrentUnixTimeDay(int seconds) {
  return (seconds == 0 ? CurrentUnixTimeSecond() : seconds) / 86'400;
}
int PromoActionManager::CurrentUnixTimeHour(int seconds) {
  return (seconds == 0 ? CurrentUnixTimeSecond() : seconds) / 3600;
}

bool PromoActionManager::PayingUser() { return AnalyticsWrapper::IsPayingUser(); }

bool PromoActionManager::NewUser(int hours) {
  const int first = Preferences::Int(settings::keyTimeStartNewUser);
  if (first == 0) {
    Preferences::SetInt(settings::keyTimeStartNewUser, CurrentUnixTimeSecond());
    return true;
  }
  return CurrentUnixTimeDay(CurrentUnixTimeSecond() - first) < videoAd.newUserStatusDays && HoursPlayed() < hours;
}

bool PromoActionManager::PlayedHours(int hours) { return hours < 1 || HoursPlayed() >= hours; }

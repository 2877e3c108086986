/*
 * Builds match, purchase, download and tutorial events and hands them to
 * AnalyticsWrapper::LogEvent, often through Report with a single parameter. The key of a parameter
 * can itself be data, such as a game mode, a weapon or a tier, while the value is a plain word, an
 * id or a range from FloatToStringValue or IntToStringValue. The bound tables at the top decide
 * those ranges. No state is kept here: the caller chooses the moment, and some methods read the
 * settings, tiers or purchases as they are then.
 */
#include "store/analytics/AnalyticsWrapperStatistic.h"

#include <algorithm>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "foundation/storage/CustomiseSettings.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "lobby/options/SensitivityChanger.h"
#include "progression/levels/TierManager.h"
#include "store/analytics/AnalyticsWrapper.h"

namespace {

constexpr std::string_view EV_PLAYER_KILL_RATE = "player kill rate";
constexpr std::string_view EV_KILL_RATE_GUNS = "kill rate guns";
constexpr std::string_view EV_KILL_RATE_CATEGORY = "kill rate category";
constexpr std::string_view EV_EVENTS_COMPLETE = "events complete";
constexpr std::string_view EV_ITEMS_QUANTITY_BUYING = "items quantity buying";
constexpr std::string_view EV_CASH_COLLECTED_BY_MATCH = "cash collected by match";
constexpr std::string_view EV_MULTIPLAYER_MODE_RATING = "multiplayer mode rating";
constexpr std::string_view EV_ZOMBIE_VICTORY_CONDITION = "zombie victory condition";
constexpr std::string_view EV_SHOP_PURCHASES_TOTAL = "shop purchases total";
constexpr std::string_view EV_SHOP_PURCHASES_NON_PAYING = "shop purchases non paying";
constexpr std::string_view EV_SHOP_PURCHASES_PAYING = "shop purchases paying";
constexpr std::string_view EV_TIME_BY_MATCH = "time by match";
constexpr std::string_view EV_FRAG_MATCH = "frag match";
constexpr std::string_view EV_NEW_PAYING_USERS = "new paying users";
constexpr std::string_view EV_FIND_MATCH = "find match";
constexpr std::string_view EV_END_TUTORIAL = "end tutorial";
constexpr std::string_view EV_SETTINGS_ON_END_ROUND = "settin";
constexpr std::string_view EV_BUNDLE_DOWNLOAD = "bundle download";

// Bounds in all these tables must ascend, because the first one that is not below the value wins.
constexpr float killRateConfig[] = {0.5, 1, 2, 3, 5};
constexpr float fragsConfig[] = {0.5, 1, 2, 3, 5};
// The leading 0 gives zero a range of its own, "0 - 0"; 95 ends in "90+".
constexpr float percentConfig[] = {0, 10, 20, 30, 40, 50, 60, 70, 80, 90};
constexpr float timeForMatchMaking[] = {15, 30, 45, 60, 120, 180, 300, 600};
// Gives "0", "1", "2 - 3", "4 - 5" and "6+".
constexpr int purchasedProductsConfig[] = {0, 1, 3, 5, 6};
constexpr int cashCollectedConfig[] = {10, 50, 100, 200, 500, 1000};
constexpr int timeByMatchConfig[] = {30, 60, 120, 180, 240, 480, 720};
constexpr int bundleDownloadTime[] = {0, 2, 3, 5, 8, 12, 15, 20, 25, 30};

// The key may be data too, so each game mode or weapon becomes a separate parameter under the
// shared event.
void Report(std::string_view event, const std::string& key, const std::string& value) {
  AnalyticsWrapper::LogEvent(event, {{key, value}});
}

}  // namespace

std::string AnalyticsWrapperStatistic::FloatToStringValue(float value, std::span<const float> config) {
  // The first range starts at 0, and a negative value lands in it as well.
  float low = 0;
  for (const float high : config) {
    if (value <= high) return Join(low, " - ", high);
    // With the kill rate bounds, 0.7 passes 0.5, which becomes low, and returns "0.5 - 1"; 6
    // passes them all and returns "5+".
    low = high;
  }
  return Join(low, "+");
}

std::string AnalyticsWrapperStatistic::IntToStringValue(int value, std::span<const int> config) {
  int low = 0;
  // The last bound is left out of the search, so config must not be empty, or size() - 1 would
  // wrap around. Whatever passes the other bounds gets the last one and "+".
  for (const int high : config.first(config.size() - 1)) {
    if (value <= high) return low == high ? ToText(high) : Join(low, " - ", high);
    // Whole numbers let the next range start one higher, so that ranges do not overlap: in {0, 1,
    // 3, 5, 6}, after 1 comes "2 - 3". Where low meets high, as for 1, the single number is the
    // label.
    low = high + 1;
  }
  return Join(config.back(), "+");
}

// --- Matches ---

void AnalyticsWrapperStatistic::SendTimeForMatchmaking(float time, TypeEndSeartchMatch typeEndSeartch) {
  const std::string end = ToText(typeEndSeartch), wait = FloatToStringValue(time, timeForMatchMaking);
  // The outcome is sent as a value and again as a key, which gives the wait both overall and per
  // outcome: 20 seconds is "15 - 30" under "WaitTime" and under the outcome's own text.
  AnalyticsWrapper::LogEvent(EV_FIND_MATCH, {{"TypeEndSearch", end}, {"WaitTime", wait}, {end, wait}});
}

// KillRateStorage passes this method and the next two as callbacks, so all three must keep the
// same signature: a name and a mean.
void AnalyticsWrapperStatistic::SendAverageTypeGameKillRate(Text typeGame, float averageKillRate) {
  Report(EV_PLAYER_KILL_RATE, typeGame, FloatToStringValue(averageKillRate, killRateConfig));
}

void AnalyticsWrapperStatistic::SendAverageWeaponIdKillRate(Text gunId, float averageKillRate) {
  Report(EV_KILL_RATE_GUNS, gunId, FloatToStringValue(averageKillRate, killRateConfig));
}

void AnalyticsWrapperStatistic::SendAverageWeaponCategoryKillRate(Text category, float averageKillRate) {
  Report(EV_KILL_RATE_CATEGORY, category, FloatToStringValue(averageKillRate, killRateConfig));
}

// KillRateStorage passes the mean per player here, not a total: 15 frags by 6 players arrive as
// 2.5 and become "2 - 3".
void AnalyticsWrapperStatistic::SendAllPlayersFrags(Text typeGame, float frags) {
  Report(EV_FRAG_MATCH, typeGame, FloatToStringValue(frags, fragsConfig));
}

void AnalyticsWrapperStatistic::SendKillStreakComplete(Text killStreakType, Text id) {
  Report(EV_EVENTS_COMPLETE, killStreakType, id);
}

void AnalyticsWrapperStatistic::SendCashCollectedOnEndMatch(Text typeGame, int cash) {
  Report(EV_CASH_COLLECTED_BY_MATCH, typeGame, IntToStringValue(cash, cashCollectedConfig));
}

void AnalyticsWrapperStatistic::SendMultiplayerModeRatingOnEndMaych(Text typeGame) {
  // The mode goes out twice: under the current tier and under "Summary", which joins all tiers.
  AnalyticsWrapper::LogEvent(EV_MULTIPLAYER_MODE_RATING,
                             {{Join("Tier_", TierManager::CurrentTier()), typeGame}, {"Summary", typeGame}});
}

void AnalyticsWrapperStatistic::SendSettingsOnEndRound() {
  // Expects a share of 1, not a percentage: 0.55 becomes 55 and then "50 - 60".
  const auto percent = [](float share) { return FloatToStringValue(100 * share, percentConfig); };
  AnalyticsWrapper::LogEvent(EV_SETTINGS_ON_END_ROUND, {{"AimAssist", ToText(bool(CustomiseSettings::AimHelper))},
                                                        {"AutoZoom", ToText(bool(CustomiseSettings::AutoZoom))},
                                                        {"AutoShoot", ToText(bool(CustomiseSettings::AutoFire))},
                                                        {"CarControls", LowerCase(ToText(settings::typeControlerCar))},
                                                        {"ViewSensivity", percent(SensitivityChanger::Position())},
                                                        {"AimSensivity", percent(AimSensivityChanger::Position())}});
}

void AnalyticsWrapperStatistic::SendZombiModeMatchResult(Text mapName, bool zombieWin) {
  const std::string winner = zombieWin ? "Zombie" : "People";
  AnalyticsWrapper::LogEvent(EV_ZOMBIE_VICTORY_CONDITION, {{mapName, winner}, {"Summary", winner}});
}

void AnalyticsWrapperStatistic::SendTimeByMatch(Text typeGame, int seconds) {
  // A bound closes its range: 30 seconds gives "0 - 30" and 31 gives "31 - 60".
  Report(EV_TIME_BY_MATCH, typeGame, IntToStringValue(seconds, timeByMatchConfig));
}

// --- Purchases ---

void AnalyticsWrapperStatistic::SendShopPurchases(const Product& product) {
  // Shared by the first two events: the product under its category, and the category under
  // "Total".
  const AnalyticsWrapper::Parameters byCategory = {{product.categoryName, product.id}, {"Total", product.categoryName}};
  AnalyticsWrapper::LogEvent(EV_SHOP_PURCHASES_TOTAL, byCategory);
  // Exactly one of the two is sent, by whether he counts as paying at the time of the call.
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::IsPayingUser() ? EV_SHOP_PURCHASES_PAYING : EV_SHOP_PURCHASES_NON_PAYING,
                             byCategory);
  // Here the category moves into the event's name, which leaves the key free for the subcategory.
  AnalyticsWrapper::LogEvent(Join(EV_SHOP_PURCHASES_TOTAL, "_", product.categoryName),
                             {{product.subCategoryName, product.id}, {"Total", product.subCategoryName}});
}

void AnalyticsWrapperStatistic::SendItemsBuyingByChangeTier() {
  // Takes the old tier, not the current one, so the call belongs after the change of tier.
  const int tier = TierManager::OldTier();
  const auto count = std::ranges::count_if(ProductConfig::GetPurchasedProducts(), [&](const Ref<Product>& product) {
    // Products priced below 1 are not counted. Two that fit are reported as "2 - 3".
    return product->Price() >= 1 && TierManager::GetTier(product->level) == tier;
  });
  Report(EV_ITEMS_QUANTITY_BUYING, Join("Tier_", tier),
         IntToStringValue(static_cast<int>(count), purchasedProductsConfig));
}

void AnalyticsWrapperStatistic::SendCountDayAfterRegistration(Text inAppId, int countDays) {
  // Shares its event with SendPaiyngUserInDay. Here the key is the purchase and the value the
  // exact number of days; there the key is the date and the value a constant "1".
  Report(EV_NEW_PAYING_USERS, inAppId, ToText(countDays));
}

void AnalyticsWrapperStatistic::SendPaiyngUserInDay(Text date) { Report(EV_NEW_PAYING_USERS, date, "1"); }

// --- The download ---

void AnalyticsWrapperStatistic::SendBundleDownloadTime(int minutes) {
  // 3 minutes gives "3", and 4 gives "4 - 5".
  Report(EV_BUNDLE_DOWNLOAD, "Download Time", IntToStringValue(minutes, bundleDownloadTime));
}

void AnalyticsWrapperStatistic::SendBundleDownloadCompleted(bool completed) {
  // False is reported as "Started", not as a failure.
  Report(EV_BUNDLE_DOWNLOAD, "Download Completed", completed ? "Completed" : "Started");
}

// --- The tutorial ---

void AnalyticsWrapperStatistic::StartTutorial() { Report(EV_END_TUTORIAL, "Skip", "Started"); }
// Uses the same key as StartTutorial, so starts and skips are two values of one parameter.
void AnalyticsWrapperStatistic::SkipTutorial() { Report(EV_END_TUTORIAL, "Skip", "Skipped"); }

void AnalyticsWrapperStatistic::ShootingType(bool autoFire) {
  Report(EV_END_TUTORIAL, "ShootingType", autoFire ? "AutoFire" : "Button");
}

void AnalyticsWrapperStatistic::SendCompleteStepTutorial(Text step) { Report(EV_END_TUTORIAL, "Complete Step", step); }
void AnalyticsWrapperStatistic::SendResumeTutorial(Text step) { Report(EV_END_TUTORIAL, "Resume Step", step); }

void AnalyticsWrapperStatistic::SendEndTutorial(Text step, bool successful) {
  // The step is sent only on failure, to tell where he left; on success it is ignored.
  if (successful) Report(EV_END_TUTORIAL, "Tutorial Complete", "Successful");
  else AnalyticsWrapper::LogEvent(EV_END_TUTORIAL, {{"Leave Step", step}, {"Tutorial Complete", "Fail"}});
}

void AnalyticsWrapperStatistic::FirstActionAfterTutorial(Text action) {
  Report(EV_END_TUTORIAL, "action after tutorial", action);
}

/*
 * Records one payment wherever it has to be known. Report first updates the stored payment facts,
 * then sends the pack to the analytics, starts the message to the backend and raises
 * InAppShop::buyInApp. CountMoney adds the amount to the total for its kind of money, and a first
 * payment brings further reports. Whether it is the first is asked once, at the start, and handed
 * on from there.
 */
#include "store/purchases/PaidPack.h"

#include <chrono>
#include <cstdio>

#include "backend/ZAVServer.h"
#include "engine/core/Clock.h"
#include "engine/device/DeviceFacts.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/SaveAndLoad.h"
#include "store/adverts/PromoActionManager.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "store/bank/InAppShop.h"

namespace {

struct Moment {
  std::chrono::year_month_day day;
  std::chrono::hh_mm_ss<std::chrono::seconds> time;
};

/// By the device, in universal time.
Moment Now() {
  const std::chrono::sys_seconds now{std::chrono::seconds(Clock::DeviceTime())};
  // Splits the time at midnight: the whole days become the date, and what is left over becomes
  // hours, minutes and seconds.
  const auto day = std::chrono::floor<std::chrono::days>(now);
  return {day, std::chrono::hh_mm_ss(now - day)};
}

// Each number is cast to int, so the format needs exactly one int conversion for each. Text beyond
// 63 characters is cut off.
template <typename... Numbers>
std::string Written(const char* format, Numbers... numbers) {
  char text[64];
  std::snprintf(text, sizeof text, format, static_cast<int>(numbers)...);
  return text;
}

// From the year down to the second and padded with zeros, so that comparing two such texts as text
// also compares their times.
std::string SortableTime() {
  const auto [day, time] = Now();
  return Written("%04d-%02d-%02dT%02d:%02d:%02d", static_cast<int>(day.year()), static_cast<unsigned>(day.month()),
                 static_cast<unsigned>(day.day()), time.hours().count(), time.minutes().count(),
                 time.seconds().count());
}

std::string ShortDate() {
  const auto day = Now().day;
  return Written("%02d/%02d/%04d", static_cast<unsigned>(day.month()), static_cast<unsigned>(day.day()),
                 static_cast<int>(day.year()));
}

// Takes a moment in Unix seconds and turns the seconds since then into days.
int DaysSince(int time) {
  return PromoActionManager::CurrentUnixTimeDay(PromoActionManager::CurrentUnixTimeSecond() - time);
}

void ReportPack(const std::string& pack, bool isFirstPayment) {
  using Wrapper = AnalyticsWrapper;
  const std::string mode = Wrapper::GetCurrentGameMode();
  Wrapper::LogEvent(Wrapper::EV_PAYMENT_DISTRIBUTION, {{"Total", pack}});
  Wrapper::LogEvent(
      Wrapper::EV_DAILY_CURRENCY_STATS,
      {{"Day of 1st currency purchase", ToText(DaysSince(Preferences::Int(settings::keyTimeStartNewUser)))}});
  Wrapper::LogEvent(Wrapper::EV_PAYMENT_BY_IOS_DEVICES, {{"Total by devices", DeviceFacts::Mine().model},
                                                         {"Total by operation system", DeviceFacts::Mine().system}});
  if (isFirstPayment) Wrapper::LogEvent(Wrapper::EV_NEW_PAYING_PLAYERS, {{"Purchase type Total", pack}});
  // The mode is a value under "Total" and also a key of its own, so packs can be told apart by
  // mode.
  Wrapper::LogEvent(Wrapper::EV_CURENCY_PAYMENT_ON_GAME_MODE, {{"Total", mode}, {"Total packs", pack}, {mode, pack}});
}

void CountMoney(MoneyType money, int amount, bool isFirstPayment) {
  const bool isGold = money == MoneyType::Gold;
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_CURENCY_PAYMENT_ON_GAME_MODE,
                             {{isGold ? "Gold" : "Cash", AnalyticsWrapper::GetCurrentGameMode()}});
  // Only the very first payment leaves this mark: who begins with cash and buys gold later gets
  // the mark for cash alone.
  if (isFirstPayment) Save::SaveBool(isGold ? settings::KeyFirsPurchasedGold : settings::KeyFirsPurchasedCash, true);
  const std::string_view total = isGold ? settings::keyBuyingGold : settings::keyBuyingCash;
  Save::SaveInt(total, Load::LoadInt(total) + amount);
}

}  // namespace

void PaidPack::Report(const std::string& order) const {
  // Asked before anything below is stored, so that ReportPack, CountMoney and the reports for new
  // payers all work with the same answer.
  const bool isFirstPayment = !PromoActionManager::PayingUser();
  Save::SaveInt(settings::keyDonateCashOnLevel, amount);
  Save::SaveString(settings::keyLastPaymentDate, SortableTime());
  // A running sum: 4.99 stored and 0.99 paid now leave 5.98.
  Save::SaveFloat(settings::keyAllPayments, Load::LoadFloat(settings::keyAllPayments) + priceForAnalytics);
  ReportPack(nameForAnalytics, isFirstPayment);

  InAppShop& shop = *InAppShop::instance;
  ZAVServer::Init();
  // Runs on as a routine of the shop, so Report goes on without waiting for the backend.
  shop.StartRoutine(ZAVServer::instance->SendPaying(dollars, order));
  // Listeners get the price and currency as the shop gives them, whereas the backend was sent the
  // dollars of the pack.
  InAppShop::buyInApp({ToText(shop.GetCurrencyPrice(id)), id, shop.GetCurrencyCode(id), order});

  CountMoney(money, amount, isFirstPayment);
  if (isFirstPayment) {
    AnalyticsWrapperStatistic::SendCountDayAfterRegistration(
        id, DaysSince(ZAVStorage::Get<int>(settings::keyFirstStartApplication)));
    AnalyticsWrapperStatistic::SendPaiyngUserInDay(ShortDate());
  }
  Save::SaveBool(settings::keyPayment, true);
}

/*
 * Turns raw numbers into a small set of text ranges for analytics events. Four helpers walk an
 * ascending list of bounds and take the first that fits; the methods supply the bounds, and only
 * the ping works out its range by arithmetic. The helpers differ in where an amount equal to a
 * bound goes: Below and NextBound push it into the next range, UpTo and AmountBetween keep it.
 * Nothing here holds state, so the methods can be called in any order.
 */
#include <initializer_list>

#include "engine/text/Text.h"
#include "store/analytics/AnalyticsWrapper.h"

namespace {

template <typename T>
using Ranges = std::initializer_list<std::pair<std::type_identity_t<T>, const char*>>;

// T is taken from the value, and the bounds are converted to it. A value equal to a bound moves
// on: 240 seconds in TimeSpend gives "3 min - 5 min".
template <typename T>
std::string Below(T value, Ranges<T> ranges, const char* otherwise) {
  for (const auto& [bound, label] : ranges)
    if (value < bound) return label;
  return otherwise;
}

// The bound itself belongs to its label, so 1000 in CashSpending is "<1000" and 1001 is
// "1000-5000".
template <typename T>
std::string UpTo(T value, Ranges<T> ranges, const char* otherwise) {
  for (const auto& [bound, label] : ranges)
    if (value <= bound) return label;
  return otherwise;
}

/// "< 5 gold", "5 gold - 10 gold", "10 gold <".
std::string AmountBetween(int amount, const char* unit, std::initializer_list<int> bounds) {
  std::string from = "<";
  for (const int bound : bounds) {
    if (amount <= bound) return Join(from, " ", bound, unit);
    // The bound just passed opens the next range: with bounds 5 and 10, an amount of 7 leaves "5
    // gold -" here and returns "5 gold - 10 gold".
    from = Join(bound, unit, " -");
  }
  // Reads the last bound, so the list must not be empty.
  return Join(*std::rbegin(bounds), unit, " <");
}

/// The first bound that it stays below, or the last one and "+".
std::string NextBound(int amount, std::initializer_list<int> bounds) {
  // An amount equal to a bound gets the next one: 2000 in MoneyForSandbox gives "3000", and 50000
  // gives "50000+".
  for (const int bound : bounds)
    if (amount < bound) return ToText(bound);
  return Join(*std::rbegin(bounds), "+");
}

}  // namespace

std::string AnalyticsWrapper::TimeSpend(int64_t seconds) {
  // Each bound lies just past the last second or whole minute that its label names: 30 seconds is
  // still "< 30 sec", and 239 seconds, three whole minutes, is "30 sec - 3 min".
  return Below(seconds,
               {{31, "< 30 sec"},
                {240, "30 sec - 3 min"},
                {360, "3 min - 5 min"},
                {660, "5 min - 10 min"},
                {960, "10 min - 15 min"},
                {1860, "15 min - 30 min"},
                {3660, "30 min - 60 min"}},
               "60 min <");
}

// Nothing calls this yet.
std::string AnalyticsWrapper::AdvBanerLoadingTime(int64_t seconds) {
  return Below(seconds,
               {{2, "< 1 sec"},
                {3, "1 sec - 2 sec"},
                {5, "2 sec - 4 sec"},
                {7, "4 sec - 6 sec"},
                {11, "6 sec - 10 sec"},
                {16, "10 sec - 15 sec"},
                {31, "15 sec - 30 sec"}},
               "30 sec < ");
}

// Nothing calls this yet.
std::string AnalyticsWrapper::ElapsedTime(int64_t seconds) {
  return UpTo(seconds,
              {{1800, "< 30 min"},
               {3600, "30 min - 1 hour"},
               {7200, "1 hour - 2 hour"},
               {10800, "2 hour - 3 hour"},
               {18000, "3 hour - 5 hour"},
               {25200, "5 hour - 7 hour"},
               {36000, "7 hour - 10 hour"}},
              ">10 hour ");
}

std::string AnalyticsWrapper::CupsPerSession(int gainedCups) {
  // The bound of -1 catches every loss, so that 0 falls into "0 - 150".
  return UpTo(
      gainedCups,
      {{-1, "< 0"}, {150, "0 - 150"}, {350, "151 - 350"}, {600, "351 - 600"}, {900, "601 - 900"}, {1500, "901 - 1500"}},
      "> 1500");
}

std::string AnalyticsWrapper::CashSpending(int cash) {
  return UpTo(
      cash,
      {{1000, "<1000"}, {5000, "1000-5000"}, {10000, "5000-10000"}, {20000, "10000-20000"}, {50000, "20000-50000"}},
      ">50000");
}

std::string AnalyticsWrapper::GoldSpending(int gold) {
  return UpTo(gold, {{20, "<20"}, {100, "20-100"}, {200, "100-200"}, {400, "200-400"}, {1000, "400-1000"}}, ">1000");
}

std::string AnalyticsWrapper::ItemsQuantity(int count) {
  return UpTo(count, {{-1, "2-3"}, {0, "0"}, {1, "1"}, {3, "2-3"}, {5, "4-5"}}, "6+");
}

std::string AnalyticsWrapper::DividedRangesDistrictMapOpen(int count) {
  return UpTo(count, {{0, "2-3"}, {1, "1"}, {3, "2-3"}, {5, "4-5"}}, "6+");
}

std::string AnalyticsWrapper::DividedRangesDistrictCaptured(int count) {
  return UpTo(count, {{2, "0-2"}, {4, "3-4"}, {6, "5-6"}, {8, "7-8"}}, "9+");
}

std::string AnalyticsWrapper::TimeForSandbox(int64_t seconds) {
  // The label is the upper end of the range: 599 seconds gives "10min", 600 gives "20min" and 7200
  // gives "120+".
  return Below(seconds, {{600, "10min"}, {1200, "20min"}, {2400, "40min"}, {3600, "60min"}, {7200, "120min"}}, "120+");
}

std::string AnalyticsWrapper::KillRate(float killrate) {
  return UpTo(
      killrate,
      {{0.4f, "< 0.4"}, {0.8f, "0.4 - 0.8"}, {1.2f, "0,8 - 1,2"}, {1.6f, "1,2 - 1,6"}, {3, "1,6 - 3"}, {5, "3 - 5"}},
      ">5");
}

std::string AnalyticsWrapper::TankKillRate(float killrate) {
  return UpTo(killrate, {{0.4f, "< 0.4"}, {0.8f, "0.4 - 0.8"}, {1.2f, "0,8 - 1,2"}, {1.6f, "1,2 - 1,6"}}, ">1,6");
}

std::string AnalyticsWrapper::CashCollected(int cash) {
  return AmountBetween(cash, " cash", {500, 1000, 2000, 3000, 4000, 5000, 7000, 10000, 15000, 20000, 30000});
}

std::string AnalyticsWrapper::CashCollectedAll(int cash) {
  return AmountBetween(cash, " cash", {1000, 3000, 7000, 15000, 30000, 50000, 100000, 200000, 500000});
}

std::string AnalyticsWrapper::GoldCollectedAll(int gold) {
  return AmountBetween(gold, " gold", {5, 10, 15, 25, 50, 100, 150, 200, 300});
}

std::string AnalyticsWrapper::MoneyForSandbox(int money) {
  return NextBound(money, {2000, 3000, 10000, 20000, 30000, 40000, 50000});
}

std::string AnalyticsWrapper::GoldForSandbox(int gold) { return NextBound(gold, {3, 10, 20, 50, 100, 200, 300}); }

std::string AnalyticsWrapper::MoneyForSandboxDay(int money) {
  return NextBound(money, {3000, 5000, 10000, 20000, 35000, 60000, 80000});
}

std::string AnalyticsWrapper::GoldForSandboxDay(int gold) { return NextBound(gold, {10, 30, 60, 100, 200, 350, 500}); }

std::string AnalyticsWrapper::GetPingForAnalytics(int ping) {
  if (ping <= 100) return ping < 50 ? "0 - 50" : "50 - 100";
  // Subtracting one keeps a round hundred in the range that it closes: 200 gives 199 / 100 * 100 =
  // 100, so "100 - 200", while 201 gives "200 - 300". From 1001 on there is one open range.
  const int from = (ping - 1) / 100 * 100;
  return from < 1000 ? Join(from, " - ", from + 100) : "1000 - ...";
}

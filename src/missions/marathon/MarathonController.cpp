/*
 * Gives the player a daily award in the lobby and opens the window that shows it. A routine waits
 * until the server's time is loaded and the menu button can be reached, then ParseData fills the
 * lists of days and CheckOnAward compares that time with the stored moment of the last award. The
 * moment, the number of the day and the payment go through one transaction. The window takes the
 * lists and curDayAward from this controller, so both have to be set before it is shown.
 */
#include "missions/marathon/MarathonController.h"

#include "backend/config/JSONManager.h"
#include "catalogue/ownership/MarketController.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/touch/Touchables.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "missions/ReadMember.h"
#include "missions/marathon/MarathonWindow.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE(MarathonController, Component) { FIELD(menuButton).Required(); }

thread_local Ref<MarathonController> MarathonController::instance;
thread_local Event<> MarathonController::OnRewardUnavailable;

namespace {

constexpr StoredMoment dayBegan{"keyPrevServerTime"};
constexpr std::string_view keyCountDayReceiveAward = "keyCountDayReceiveAward";
constexpr int shortestDay = 20 * 3600;  // whoever comes each evening may come earlier than the day before

}  // namespace

// --- The days ---

std::string MarathonController::GetStartedInfo() {
  struct Award {
    const char* product;
    int count;
    bool isSuper = false;
  };
  // clang-format off
  static constexpr Award awards[] = {
      {"Cash", 500}, {"Cash", 500}, {"Coins", 30}, {"Cash", 500}, {"Cash", 500}, {"Coins", 30}, {"Weapon_Frag01", 5, true},
      {"Cash", 500}, {"Cash", 500}, {"Coins", 30}, {"Cash", 500}, {"Cash", 500}, {"Coins", 30}, {"Weapon_Fire01", 5, true},
      {"Cash", 500}, {"Cash", 500}, {"Coins", 30}, {"Cash", 500}, {"Cash", 500}, {"Coins", 30}, {"Weapon_Remote01", 10, true},
      {"Cash", 500}, {"Cash", 500}, {"Coins", 50}, {"Cash", 500}, {"Cash", 500}, {"Coins", 50}, {"Weapon_Fire01", 20, true},
      {"Coins", 150}, {"Weapon_Sticky01", 15, true},
  };
  // clang-format on
  Json days = Json::array();
  // The built-in days are written as text, so they go through the same reader as days that are
  // passed in. ParseData compares super_day with 1, hence the number instead of a bool.
  for (const Award& award : awards)
    days.push_back({{"id_product", award.product}, {"count", award.count}, {"super_day", award.isSuper ? 1 : 0}});
  return WriteJson({{"is_active", 1}, {"days_marathon", std::move(days)}});
}

void MarathonController::ParseData(const std::string& text) {
  // Text that cannot be read becomes a null value, which is no object, so it ends in the warning
  // below and the old lists stay as they are.
  const Json marathon = ReadJson(text.empty() ? GetStartedInfo() : text).value_or(Json());
  if (!marathon.is_object()) return Log::Warning("The marathon's days are no JSON object");
  // A missing is_active counts as active. Any other value than 1 empties both lists and leaves
  // before an award is looked for.
  if (marathon.contains("is_active") && marathon["is_active"] != 1) {
    listDaysMarathon.clear();
    listSuperDaysMarathon.clear();
    return;
  }
  const auto days = marathon.find("days_marathon");
  if (days == marathon.end()) return;
  if (days->is_array()) {
    listDaysMarathon.clear();
    listSuperDaysMarathon.clear();
    int number = 0;
    for (const Json& day : *days) {
      ++number;
      if (!day.is_object()) continue;
      listDaysMarathon.push_back({.idProduct = ReadMember<std::string>(day, "id_product"),
                                  .count = ReadMember<int>(day, "count"),
                                  .superDay = ReadMember<int>(day, "super_day") == 1,
                                  .curNumDayAward = number});
      // The super days are copies that keep their number among all days. For the built-in list
      // these are 7, 14, 21, 28 and 30, so the window can compare both lists with the same stored
      // count.
      if (listDaysMarathon.back().superDay) listSuperDaysMarathon.push_back(listDaysMarathon.back());
    }
  }
  // Without the server's time the lists are filled but nothing is paid, since the length of the
  // wait could not be told.
  if (JSONManager::Instance().ServerTimeLoad()) CheckOnAward();
}

// --- Whether one is due ---

void MarathonController::Start() {
  const auto check = [this] {
    // Start and each later update of the server's time come through here. A check that still waits
    // is left to finish, so there is one routine at a time.
    if (!_check.IsRunning()) _check = StartRoutine(CheckOnceFree());
  };
  JSONManager::Instance().serverTimeUpdate.Add(this, check);
  // The time may have been loaded before the handler was added, so the first check does not wait
  // for an update.
  check();
}

// Looks once a second, and lets at least one second pass even if both conditions hold from the
// start.
Routine MarathonController::CheckOnceFree() {
  do {
    co_await Seconds(1);  // other greetings come first
  } while (!JSONManager::Instance().ServerTimeLoad() || !ReachablePoint(*menuButton));
  ParseData("");
}

int MarathonController::CountDayReceiveAward() { return ZAVStorage::Get<int>(keyCountDayReceiveAward); }

/// The first check begins the first day.
bool MarathonController::CanGetAward(int serverTime) {
  // A stored 0 means that no moment was noted yet. The present time is then written, so the first
  // visit pays nothing and the wait is counted from it.
  if (dayBegan == 0) ZAVStorage::Set<int>(dayBegan.key, serverTime, true);
  // The limit is 72000 seconds and the comparison is strict: after exactly 72000 nothing is due,
  // after 72001 there is an award.
  return serverTime - dayBegan.NotAfter(serverTime) > shortestDay;
}

void MarathonController::CheckOnAward() {
  const int serverTime = JSONManager::Instance().GetServerTime();
  if (!CanGetAward(serverTime)) return OnRewardUnavailable();
  // The stored count has to be read before it is overwritten below. With 30 days, a stored 29
  // leads to day 30, and a stored 30 leads to 31, which is beyond the list and becomes 1.
  const int next = CountDayReceiveAward() + 1, day = next <= std::ssize(listDaysMarathon) ? next : 1;
  {
    const StoreTransaction transaction;  // whoever ends the game under the window has been paid, and only once
    ZAVStorage::Set<int>(dayBegan.key, serverTime, true);
    // Has to come before GiveAward, which reads this count again for the statistics.
    ZAVStorage::Set<int>(keyCountDayReceiveAward, day, true);
    // With no days there is nothing that day - 1 could index, so it leaves before the lookup and
    // no window opens.
    if (listDaysMarathon.empty()) return;
    curDayAward = listDaysMarathon[day - 1];
    GiveAward(curDayAward);
  }
  if (MarathonWindow::instance) MarathonWindow::instance->ShowWindow();
}

// --- The award ---

void MarathonController::GiveAward(const DayMarathon& day) {
  // The lower-case form serves just the comparison. The catalogue gets the id in its own spelling.
  const std::string id = LowerCase(day.idProduct);
  if (id == "cash") settings::GiveCashWithAnimation(day.count, Vector3::Zero, false);
  else if (id == "coins") settings::GiveGoldWithAnimation(day.count, Vector3::Zero, false);
  else MarketController::BuyProduct(day.idProduct, true, day.count);
  settings::SaveMoneyToStorager();
  LogDailyMarathonStats(CountDayReceiveAward());
}

void MarathonController::LogDailyMarathonStats(int day) {
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_DAILY_MARATHON_STATS,
                             {{std::string(AnalyticsWrapper::EV_DAILY_MARATHON_STATS), Join(day, " day")}});
}

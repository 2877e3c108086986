/*
 * Tracks how each district of the city stands with the player, reports that to the map and pays
 * out the money districts earn. Values per district are read and written through static accessors,
 * while the object itself holds the settings, the reminder ids and a counter. Money goes from
 * cacheSpawns to ready only in UpdateReputationDistrict, so methods that report or pay call
 * UpdateReputation or Refresh first. CollectMoneyFromDistrict then pays and, for a conquered
 * district, starts the next round through StartSpawnCash. A server time of 0 means unknown, and
 * time-dependent steps are skipped or fall back on it.
 */
#include "progression/reputation/ReputationManager.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "backend/config/JSONManager.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/outside/LocalNotifications.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "world/city/CityDistricSettings.h"

DESCRIBE(ReputationManager, Component) {}

thread_local Ref<ReputationManager> ReputationManager::instance;

namespace {

constexpr int playerLevel = 25;  // all districts open with it in this release

constexpr StoredMoment lastDailyMark{"averageDistrictsCapturedTimeKey"};

/// In seconds; below 0 when its money is due.
double TimeToMoney(const SaveCityDistrict& district, int now) {
  // The sum is taken in double because a float near today's Unix time moves in steps of 128
  // seconds. A start of 1000 with a period of 3600 leaves 600 at 4000, and -1 at 4601.
  return static_cast<double>(ReputationManager::GetStartSpawnTime(district)) + district.timeSpawnCash - now;
}

int WithExtra(int amount, float extra) { return Truncated(amount + static_cast<double>(extra)); }

/// The served list may be shorter than that of the levels.
int GoldOfLevel(const SaveCityDistrict& district, int level) {
  // A level past the end takes the last entry: with {5, 10}, level 4 gives 10. The test for a
  // negative level has to come first, as its conversion to std::size_t would make it huge and pick
  // the last entry too.
  const std::vector<int>& gold = district.cashCountList;
  return level < 0 || gold.empty() ? 0 : gold[std::min<std::size_t>(level, gold.size() - 1)];
}

// The empty answer has the state NONE, by which a caller can tell it from a real district.
ReputationMapInfo NoSuchScene(const std::string& sceneName) {
  Log::Error("District ", sceneName, " not found!");
  return {};
}

}  // namespace

ReputationManager& ReputationManager::Instance() {
  // The dereference below relies on Wake having set instance by the time Add returns.
  if (!instance) SceneObject::Create("ReputationManager").Add<ReputationManager>();
  return *instance;
}

void ReputationManager::Wake() {
  instance = this;
  // Created before anything is parsed, because ParseSettingFromJSON and GetDefaultInfo both load
  // their district list into this object.
  cityDistricSettings = Resources::Create<CityDistricSettings>();
  object.Persist();
}

/// Unknown after each return from the background.
int ReputationManager::GetUnixTime() { return JSONManager::Instance().GetServerTime(); }

// --- Time goes on ---

void ReputationManager::UpdateReputationDistrict(const SaveCityDistrict& district) const {
  const int now = curApproximatedTime();
  if (now == 0) return;
  // A stored 0 counts as now, so no time has passed and the mark stays as it is.
  const int stored = GetPrevTimeDecreaseRep(district), last = stored == 0 ? now : stored;
  if (district.elite || DistrictIsConquered(district)) {
    // The mark moves by whole periods only, so the remainder carries over to the next call. With a
    // period of 3600, a mark of 10000 and now 18000, two periods have passed and the mark becomes
    // 17200, which keeps 800 seconds. A clock behind the mark gives no positive count and changes
    // nothing.
    const double ticks = std::trunc((static_cast<double>(now) - last) / savePeriodDecreasingRep);
    if (ticks >= 1) SetPrevTimeDecreaseRep(district, Truncated(last + ticks * savePeriodDecreasingRep));
  }
  // At exactly 0 seconds the money is still on its way; it ripens one second later.
  // GetDistrictInfo adds 1 to its countdown to match.
  if (GetDistrictCashState(district) == cacheSpawns && TimeToMoney(district, now) < 0)
    SetDistrictCashState(district, ready);
}

void ReputationManager::UpdateReputation(bool forElite) const {
  // Two passes over the same list, ordinary districts first, because the level of an elite one is
  // counted from them. Without forElite the second pass touches nothing.
  for (const bool isElite : {false, true})
    for (const SaveCityDistrict& district : saveCityDistricSettings)
      if (district.elite == isElite && (forElite || !isElite)) UpdateReputationDistrict(district);
}

void ReputationManager::Refresh(const SaveCityDistrict& district) const {
  if (district.elite) UpdateReputation(true);
  else UpdateReputationDistrict(district);
}

// The cash state is reset along with the conquest because ripening and paying look at the cash
// state alone: money left on its way would still be paid for a district no longer held.
void ReputationManager::ClearAllReputation() const {
  for (const SaveCityDistrict& district : saveCityDistricSettings) {
    SetDistrictConquered(district, false);
    SetReputationForDistrict(district, 0);
    SetDistrictCashState(district, conditionsAreNotMet);
  }
}

// --- What the map shows ---

int ReputationManager::GetCountConqueredDistrict() const {
  // Elite districts are left out, since this number is what their own levels are measured by.
  return static_cast<int>(std::ranges::count_if(saveCityDistricSettings, [](const SaveCityDistrict& district) {
    return !district.elite && DistrictIsConquered(district);
  }));
}

int ReputationManager::GetEliteLevel(const SaveCityDistrict& district, int conqueredDistrict) {
  if (!district.elite) {
    Log::Error("The district ", district.name, " is no elite one");
    return -1;
  }
  const std::vector<int>& needed = district.numberToUnlockList;
  // Finds the first threshold not yet reached and steps back one. With {3, 6, 9}, 7 conquered
  // districts stop at 9, index 2, so the level is 1; 2 conquered give -1 and 9 or more give 2. The
  // list has to be ascending, and an empty one gives -1, which means locked.
  const auto next = std::ranges::find_if(needed, [=](int count) { return count > conqueredDistrict; });
  return static_cast<int>(next - needed.begin()) - 1;
}

// Works on the stored values as they are, so the caller brings the district up to date first and
// passes the number of conquered ordinary districts.
ReputationMapInfo ReputationManager::GetDistrictInfo(const SaveCityDistrict& district, int playerLevel,
                                                     int counConqueredDistrict, bool resetFlags) {
  const int now = curApproximatedTime();
  const int level = district.elite ? GetEliteLevel(district, counConqueredDistrict) : 0;
  const bool isLocked = district.elite ? level < 0 : district.levelAvailability > playerLevel;
  const float extraCash = GetAddCashValueForDistrict(district), extraGold = GetAddGoldValueForDistrict(district);

  // Being locked outweighs being conquered: a conquered district whose condition no longer holds
  // is shown as Locked.
  ReputationMapInfo info{.sceneName = district.sceneName,
                         .state = isLocked                        ? DistrictState::Locked
                                  : DistrictIsConquered(district) ? DistrictState::Captured
                                                                  : DistrictState::Unlocked,
                         .curReputation = GetReputationForDistrict(district),
                         .maxReputation = static_cast<float>(district.maxReputation),
                         .elite = district.elite,
                         .wasLosted = GetHaveBeenLosted(district),
                         .wasCaptured = GetHaveBeenCaptured(district),
                         .reputationChangedAmount = GetRepChangedAmount(district),
                         .nextSpawnGold = !district.elite && GetNextSpawnGold(district),
                         .timeSpawnMoney = district.timeSpawnCash,
                         .requiredLevel = district.levelAvailability,
                         .learning = district.learning,
                         .name = district.name};
  const DistrictCashState money = GetDistrictCashState(district);
  info.spawnCash = money == cacheSpawns || money == ready;
  // A locked elite district has no level to take an amount from, so both of its amounts stay 0
  // even while money is stored for it.
  if (info.spawnCash && !(district.elite && isLocked)) {
    info.cashWitoutAdditoinal = district.elite ? GoldOfLevel(district, level) : district.cashCount;
    info.cashCount = WithExtra(info.cashWitoutAdditoinal, district.elite ? extraGold : extraCash);
  }
  // With 0 seconds left this gives 1, so that 0 keeps meaning that the money waits. While the
  // clock is unknown the full period is shown.
  if (money == cacheSpawns)  // until it is past its time, as only then it is paid
    info.timeToSpawnMoney = now == 0 ? district.timeSpawnCash : static_cast<float>(TimeToMoney(district, now) + 1);
  if (info.nextSpawnGold) info.nextSpawnGoldCount = WithExtra(district.nextSpawnGoldCount, extraGold);
  // The first threshold is the one that opens the district: with {3, 6} and 1 conquered, 2 are
  // still needed.
  if (district.elite && isLocked && !district.numberToUnlockList.empty())
    info.needCaptureToUnlock = district.numberToUnlockList.front() - counConqueredDistrict;

  const DistrictState shown = GetShownState(district);
  // Both flags compare with the state the map last showed, not with the last stored change, so a
  // lock that came and went between two looks is not reported.
  info.wasUnlocked = shown == DistrictState::Locked && info.state == DistrictState::Unlocked;
  info.wasLocked = shown == DistrictState::Unlocked && info.state == DistrictState::Locked;
  if (!resetFlags) return info;

  // A loss outweighs a capture in the answer, but only on this path; without resetFlags both flags
  // are passed on as stored.
  if (info.wasLosted) info.wasCaptured = false;
  // The answer was filled before the stored marks are cleared, so the caller still receives what
  // is wiped here. The next call then reports only newer changes.
  if (info.reputationChangedAmount != 0) SetRepChangedAmount(district, 0);
  if (GetHaveBeenCaptured(district)) SetHaveBeenCaptured(district, false);
  if (info.wasLosted) SetHaveBeenLosted(district, false);
  SetShownState(district, info.state);
  return info;
}

ReputationManager::Infos ReputationManager::GetInfo(bool resetFlags) {
  if (!JsonFileLoaded) {
    Log::Error("The settings of the districts are not loaded");
    return GetDefaultInfo();
  }
  // Has to come before the loop, or money that has come due would still be reported as on its way.
  UpdateReputation(true);
  const int conquered = GetCountConqueredDistrict();
  EventAverageDistrictsCaptured(conquered);
  Infos infos;
  for (const SaveCityDistrict& district : saveCityDistricSettings)
    infos[district.sceneName] = GetDistrictInfo(district, playerLevel, conquered, resetFlags);
  return infos;
}

// Leaves the stored marks alone, so asking for one district does not use up the news that GetInfo
// reports. An unknown scene gives an empty answer without a log entry.
ReputationMapInfo ReputationManager::GetSingleInfo(const std::string& sceneName) {
  if (!JsonFileLoaded) {
    Log::Error("The settings of the districts are not loaded");
    const Infos infos = GetDefaultInfo();
    const auto found = infos.find(sceneName);
    return found != infos.end() ? found->second : ReputationMapInfo{};
  }
  UpdateReputation(true);
  const SaveCityDistrict* district = GetSettingsDistrictForScene(sceneName);
  return district ? GetDistrictInfo(*district, playerLevel, GetCountConqueredDistrict(), false) : ReputationMapInfo{};
}

ReputationMapInfo ReputationManager::GetDistrictInfo(const std::string& sceneName) {
  const SaveCityDistrict* district = GetSettingsDistrictForScene(sceneName);
  if (!district) return NoSuchScene(sceneName);
  // Updates only this district if it is an ordinary one, where GetSingleInfo goes through all of
  // them. Before the settings are loaded the list is empty, so each scene ends in the error above.
  Refresh(*district);
  return GetDistrictInfo(*district, playerLevel, GetCountConqueredDistrict(), false);
}

ReputationManager::Infos ReputationManager::GetDefaultInfo() {
  // Loads the list only once; it is also filled when a settings text is parsed.
  if (cityDistricSettings->list.empty()) cityDistricSettings->LoadFromResource();
  Infos infos;
  for (const CityDistrict& district : cityDistricSettings->list)
    infos[district.sceneName] = {.state = district.elite ? DistrictState::Locked : DistrictState::Unlocked,
                                 .maxReputation = 100,
                                 .elite = district.elite,
                                 .timeSpawnMoney = 3600,
                                 .learning = district.learning,
                                 .name = district.name};
  return infos;
}

ReputationManager::Infos ReputationManager::GetRandomInfo() const {
  Random& random = Random::Shared();
  Infos infos;
  for (const SaveCityDistrict& district : saveCityDistricSettings) {
    // A period of at most one second is replaced, which leaves room for the random countdown that
    // starts at 10 seconds below.
    const float period = district.timeSpawnCash > 1 ? district.timeSpawnCash : 10800;
    ReputationMapInfo info{.state = static_cast<DistrictState>(random.Range(0, 4)),
                           .maxReputation = static_cast<float>(district.maxReputation),
                           .elite = random.Value() > 0.5f,
                           .timeSpawnMoney = period,
                           .requiredLevel = random.Range(2, 21),
                           .needCaptureToUnlock = random.Range(1, 5),
                           .name = district.name};
    if (info.state == DistrictState::Unlocked) {
      info.curReputation = static_cast<float>(random.Range(0, 80));
      info.reputationChangedAmount = static_cast<float>(random.Range(0, Truncated(info.curReputation)));
    } else if (info.state != DistrictState::Locked) {
      // Captured comes here, and so does NONE.
      info.spawnCash = true;
      info.cashCount = district.cashCount;
      info.wasCaptured = random.Value() > 0.5f;
      // A fresh capture has full reputation; an older one may have slipped below the maximum.
      info.curReputation = info.wasCaptured ? info.maxReputation : static_cast<float>(random.Range(80, 100));
      info.reputationChangedAmount =
          info.wasCaptured ? static_cast<float>(random.Range(1, Truncated(info.curReputation))) : info.curReputation;
      // A fresh capture starts with the whole period ahead. Of the others about half get a
      // countdown, and the rest keep 0, which stands for money that waits.
      if (info.wasCaptured) info.timeToSpawnMoney = period;
      else if (random.Value() > 0.5f) info.timeToSpawnMoney = random.Range(10.0f, period);
    }
    infos[district.sceneName] = info;
  }
  return infos;
}

// --- Reputation ---

float ReputationManager::GetReputationForGame(int place, int playerCount) const {
  if (playerCount < saveMinPlayersForAddReputation) return 0;
  // Places count from 1. A 0 would pass the minimum below and then read the entry before the
  // first.
  if (place <= 0) {
    Log::Error("There is no place ", place, " in a match");
    return 0;
  }
  // An empty list would turn the index below into the largest std::size_t.
  if (savePointsForMatch.empty()) return 0;
  // Places past the end earn the last entry: with {60, 40, 20, 2}, place 2 earns 40 and place 9
  // earns 2.
  return static_cast<float>(savePointsForMatch[std::min<std::size_t>(place, savePointsForMatch.size()) - 1]);
}

/// Each kill of a series is worth less than the one before.
float ReputationManager::CalculateRepForKill(std::span<const int> kills) const {
  float sum = 0;
  for (const int series : kills) {
    // The worth starts afresh for each series. With 10 for a kill, 3 less each time and a minimum
    // of 5, a series of 4 gives 10 + 7 + 5 + 5 = 27. A series of 0 adds nothing.
    float worth = saveRepForKill;
    for (int i = 0; i < series; ++i, worth = std::max(worth - saveReducRepForKill, saveMinRepForKill)) sum += worth;
  }
  return sum;
}

float ReputationManager::AddReputationForGameEnded(const std::string& sceneName, int place, std::span<const int> kills,
                                                   int playerCount) {
  if (!JsonFileLoaded) return 0;
  const SaveCityDistrict* district = GetSettingsDistrictForScene(sceneName);
  if (!district) {
    Log::Error("Scene ", sceneName, " not found");
    return 0;
  }
  UpdateReputationDistrict(*district);
  const float sum = GetReputationForGame(place, playerCount) + CalculateRepForKill(kills);
  // With the built-in settings kills are worth 0 and the factor is 1, so first place among 6
  // players gives 60 whether the district is conquered or not.
  return DistrictIsConquered(*district) ? sum * saveAddRepCoef : sum;
}

float ReputationManager::AddReputation(const std::string& sceneName, float) {
  if (!JsonFileLoaded) return 0;
  const SaveCityDistrict* district = GetSettingsDistrictForScene(sceneName);
  if (!district) {
    Log::Error("Scene ", sceneName, " not found");
    return 0;
  }
  if (!district->elite && district->levelAvailability > playerLevel) return 0;
  // The elite test comes after the refresh, while the level test above needs nothing stored. A
  // locked district returns before the event, so listeners hear only of open ones.
  Refresh(*district);
  if (district->elite && GetEliteLevel(*district, GetCountConqueredDistrict()) < 0) return 0;
  reputationChanged(sceneName);
  return 0;
}

// --- Money ---

void ReputationManager::StartSpawnCash(const SaveCityDistrict& district) const {
  const bool isNew = GetHaveBeenCaptured(district);  // what is just captured pays at once, and in cash
  const int now = curApproximatedTime();
  const double untilNext = TimeToMoney(district, now);
  // A round still running is not cut short: the new one begins where it ends. With a start of
  // 1000, a period of 3600 and now 2000, the new start is 4600 and the money is due after 8200. An
  // overdue round starts again from now.
  const int start = untilNext > 0 ? Truncated(now + untilNext) : now;
  // Gold does not come twice in a row: the old flag is read before the new one is written, and the
  // chance is drawn only if the last round was not gold.
  SetNextSpawnGold(district,
                   !GetNextSpawnGold(district) && !isNew && Random::Shared().Value() < saveGoldSpawnProbability);
  SetDistrictCashState(district, isNew ? ready : cacheSpawns);
  // For a fresh capture the start is moved back by one period, so the stored time agrees with the
  // state ready. With now 10000 and a period of 3600 it becomes 6400.
  SetStartSpawnTime(district, isNew ? Truncated(start - std::trunc(district.timeSpawnCash)) : start);
}

// Only reads the stored values; resetting the extras and starting the next round is left to the
// caller. An elite district pays gold by its current level and nothing while it is locked.
void ReputationManager::Pay(const SaveCityDistrict& district) const {
  const float extraGold = GetAddGoldValueForDistrict(district);
  if (district.elite) {
    const int level = GetEliteLevel(district, GetCountConqueredDistrict());
    if (level >= 0) settings::GiveGold(WithExtra(GoldOfLevel(district, level), extraGold));
  } else if (GetNextSpawnGold(district)) {
    settings::GiveGold(WithExtra(district.nextSpawnGoldCount, extraGold));
  } else {
    settings::GiveCash(WithExtra(district.cashCount, GetAddCashValueForDistrict(district)));
  }
}

// Nothing is answered both when no money was paid and when it was paid but the district is no
// longer held.
std::optional<float> ReputationManager::CollectMoneyFromDistrict(const std::string& sceneName) {
  if (!JsonFileLoaded) return std::nullopt;
  const SaveCityDistrict* district = GetSettingsDistrictForScene(sceneName);
  if (!district) {
    NoSuchScene(sceneName);
    return std::nullopt;
  }
  // Turns money that has come due into ready, without which the next test would refuse it.
  Refresh(*district);
  if (curApproximatedTime() == 0 || GetDistrictCashState(*district) != ready) return std::nullopt;

  const StoreTransaction transaction;  // the money, and that it was paid
  // Paying comes first, because the steps below wipe what it reads: the extras are set to 0 and
  // StartSpawnCash draws a new gold flag.
  Pay(*district);
  SetAddGoldValueForDistrict(*district, 0);
  SetAddCashValueForDistrict(*district, 0);
  // A district lost while its money was waiting still pays that once, but starts no new round.
  const bool goesOn = DistrictIsConquered(*district);
  if (goesOn) StartSpawnCash(*district);
  else SetDistrictCashState(*district, conditionsAreNotMet);
  ZAVStorage::SaveAll(false);
  return goesOn ? std::optional(district->timeSpawnCash) : std::nullopt;
}

bool ReputationManager::HaveCurrencyForCollection() const {
  UpdateReputation(true);
  return std::ranges::any_of(saveCityDistricSettings, [](const SaveCityDistrict& district) {
    // Looks at the amounts in the settings without stored extras, so a ready district with an
    // amount of 0 does not count.
    return GetDistrictCashState(district) == ready &&
           (district.elite ? GoldOfLevel(district, 0) : district.cashCount) > 0;
  });
}

// --- Reminders ---

std::vector<int> ReputationManager::ReminderTimes() const {
  const int now = curApproximatedTime();
  std::vector<int> times;
  // Each reminder covers all money due up to its time, so the next search starts from there. With
  // 10800 between reminders and money due in 3600, 12000 and 30000 seconds, the times are 10800,
  // 21600 and 32400. Money that is ready already gets none.
  while (now != 0 && static_cast<int>(times.size()) < maxNumberNotification) {
    const int earliest = times.empty() ? 0 : times.back();
    std::optional<double> next;
    for (const SaveCityDistrict& district : saveCityDistricSettings) {
      const double due = TimeToMoney(district, now);
      if (GetDistrictCashState(district) == cacheSpawns && due >= earliest) next = std::min(next.value_or(due), due);
    }
    if (!next) break;
    // The distance to the last reminder, or from now for the first, outweighs the exact moment, so
    // a reminder may come after its money but not before the distance is kept.
    times.push_back(std::max(earliest + minTimeToNotify, Truncated(*next)));
  }
  return times;
}

// Adds to the ids already held, so RemoveNotification can cancel the reminders of several calls
// together.
void ReputationManager::ScheduleNotification() {
  for (const int time : ReminderTimes())
    _notificationIds.push_back(
        LocalNotifications::Schedule({.delay = time,
                                      .title = ScriptLocalization::Get("PVP_map_info/lb_title_notifi"),
                                      .text = ScriptLocalization::Get("PVP_map_info/lb_text_notifi")}));
}

void ReputationManager::RemoveNotification() {
  // The list is emptied before the first cancel, so each id is cancelled once and a second call
  // does nothing.
  for (const int id : std::exchange(_notificationIds, {})) LocalNotifications::Cancel(id);
}

void ReputationManager::OnPause(bool isPaused) {
  // Back in the foreground the reminders are dropped; the next pause works out new ones from the
  // stored state of that moment.
  if (!isPaused) return RemoveNotification();
  ScheduleNotification();
  countMapOpened = 0;
}

// --- For analytics and developers ---

void ReputationManager::EventAverageDistrictsCaptured(int) {
  const int now = curApproximatedTime();
  // The mark moves only when more than a day, 86400 seconds, has passed, and stays put while the
  // clock is unknown.
  if (now != 0 && now - lastDailyMark.NotAfter(now) > 86400) lastDailyMark = now;
}

void ReputationManager::DebugSetReputation(float newValue, std::string_view name) const {
  const SaveCityDistrict* district = GetSettingsDistrict(name);
  if (!district) return;
  SetReputationForDistrict(*district, newValue);
  // Reaching the maximum is enough: with a maximum of 500, 500 conquers the district and 499 takes
  // it away again.
  SetDistrictConquered(*district, newValue >= static_cast<float>(district->maxReputation));
}

/*
 * Reports what the player does to the analytics service and keeps the small histories that the
 * reports draw on. Start opens the service and the session; each pause stores the session's length
 * and sends the collected figures, and each return starts the clock again. Matches feed kill rates
 * and kills into short stored lists, whose means are worked out when a report needs them.
 * Everything sent from here passes through LogEvent, which a single switch can silence while the
 * storing goes on.
 */
#include "store/analytics/AnalyticsWrapper.h"

#include <numeric>

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/config/JSONManager.h"
#include "catalogue/products/ProductChest.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/DeviceFacts.h"
#include "engine/store/Secrets.h"
#include "foundation/ZAVUtils.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/StoreTransaction.h"
#include "match/GameController.h"
#include "social/friends/FriendsStatistics.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "store/analytics/ReportedMode.h"

DESCRIBE(AnalyticsWrapper, Component) {}

thread_local bool AnalyticsWrapper::isEnabled = true;
// Device time in seconds, set at the start and again at each return from a pause, so that time in
// the background is not counted.
thread_local int64_t AnalyticsWrapper::sessionStart = 0;
// Stays false until CheckIsActivePlayer has the services' time; until then false can also mean not
// known yet.
thread_local bool AnalyticsWrapper::activePlayer = false;

namespace {

// Ordinary matches share their key with the event's name; titans and tanks have lists of their
// own, so that their rates do not mix.
constexpr std::string_view keyKillRates = AnalyticsWrapper::EV_PLAYER_KILLRATE;
constexpr std::string_view keyKillRatesTitans = "Player Kill Rate_Titan", keyKillRatesTanks = "Player Kill Rate_Tank";

std::vector<float> StoredRates(std::string_view key) {
  return Load::LoadFloatArray(key).value_or(std::vector<float>());
}
std::vector<int> StoredKills() {
  return Load::LoadIntArray(AnalyticsWrapper::EV_AVAREGE_KILL).value_or(std::vector<int>());
}

template <typename T>
std::vector<T> WithLatest(std::vector<T> history, T latest, std::size_t longest) {
  // The newest stands last, so the oldest goes from the front: with a limit of 10, an eleventh
  // rate pushes out the first. One at most is removed for each one added.
  history.push_back(latest);
  if (history.size() > longest) history.erase(history.begin());
  return history;
}

/// Not a number where there is none.
template <typename T>
float MeanOf(const std::vector<T>& history) {
  if (history.empty()) return std::numeric_limits<float>::quiet_NaN();
  // Starting from 0.0f keeps the sum a float for whole numbers too: kills of 1 and 2 give 1.5, not
  // 1.
  return std::accumulate(history.begin(), history.end(), 0.0f) / static_cast<float>(history.size());
}

}  // namespace

void AnalyticsWrapper::LogEvent(std::string_view eventName, const Parameters& parameters) {
  // While this is off the event is dropped, not kept for later.
  if (isEnabled) Analytics::Send(std::string(eventName), parameters);
}

int64_t AnalyticsWrapper::CurrentUnixTime() { return Clock::DeviceTime(); }

// --- The session ---

void AnalyticsWrapper::Start() {
  object.Persist();
  Analytics::Start(Secrets::Get("analytics", 20));
  Analytics::SetUser(DeviceFacts::Mine().uniqueId);
  sessionStart = CurrentUnixTime();
  Save::SaveLong(settings::keyStartSesionTime, sessionStart);
  SendCollectedStatistics();
}

void AnalyticsWrapper::SendCollectedStatistics() {
  // The flag is only read here, not cleared.
  if (AssetBundleCommander::needSendDownloadStatistics)
    AnalyticsWrapperStatistic::SendBundleDownloadTime(AssetBundleCommander::totalDownloadTime);
}

void AnalyticsWrapper::OnPause(bool isPaused) {
  if (!isPaused) {
    sessionStart = CurrentUnixTime();
    return;
  }
  // Holds the writes of this pause together, including the reset of the friends' counters at the
  // end.
  const StoreTransaction transaction;
  // Runs at the first pause only, as the flag is stored along with the two starting values.
  if (!Load::LoadBool("NormalSession")) {
    constexpr int noneReported = 99;
    Save::SaveBool("NormalSession", true);
    Save::SaveInt("OldCam", noneReported);
    Save::SaveInt("OldCarControll", noneReported);
  }
  const int64_t elapsed = CurrentUnixTime() - sessionStart;
  // The check keeps the cast to int from overflowing; a longer span, over 68 years, leaves the
  // previous value in place.
  if (elapsed < INT32_MAX) ZAVStorage::Set<int>(EV_ELAPSED_TIME_LEVEL, static_cast<int>(elapsed));
  SendSessionStatistics();
}

void AnalyticsWrapper::SendSessionStatistics() {
  LogEvent(EV_CONVERSION_BY_KILL_RATE, {{"KillRate " + GetAverageKillRate(), GetPayingSuffix()}});
  Parameters chests;
  // Each type has its counter under its name plus "_count". The counters are read but not set
  // back, unlike the friends' figures below.
  for (const auto& [type, number] : MembersOf(GotchaChestType()).All())
    chests.emplace_back(type, ToText(ZAVStorage::Get<int>(type + "_count")));
  LogEvent(EV_CHESTS_QUANTITY, chests);
  LogEvent(EV_CUPS_PER_SESSION);
  LogEvent(EV_PLAYER_KILLRATE, {{"Player_Kill_Rate", GetAverageKillRate()}});
  LogEvent(EV_PLAYER_KILLRATE, {{"Titan_Kill_Rate", GetAverageKillRateTitans()}});
  LogEvent(EV_PLAYER_KILLRATE, {{"Tank_Kill_Rate", GetAverageKillRateTank()}});

  const FriendsStatistics& friends = FriendsStatistics::Mine();
  LogEvent(EV_FRIENDS_PER_SESSION, {{"Joined their matches", ToText(friends.matchConnects)},
                                    {"Called to matches", ToText(friends.matchInvites)},
                                    {"Messages", ToText(friends.messagesSent)},
                                    {"Asked", ToText(friends.friendsRequested)},
                                    {"Accepted", ToText(friends.friendsAdded)},
                                    {"Rejected", ToText(friends.friendsRejected)},
                                    {"Removed", ToText(friends.friendsDeleted)}});
  // Must follow the sending, since `friends` refers to the statistics themselves. The figures are
  // set back even when LogEvent is switched off.
  FriendsStatistics::Reset();
}

Routine AnalyticsWrapper::CheckIsActivePlayer() {
  constexpr int daysToZeroActivePlayer = 30;
  constexpr StoredValue<int> lastOpening{"keyLastOpenApplication"};
  while (!JSONManager::Instance().ServerTimeLoad()) co_await Seconds(1);
  const int now = JSONManager::Instance().GetServerTime();
  // The stored time has to be read before the line below replaces it, or the gap would be 0 for
  // everyone. A first opening has 0 stored and is not active; a return after 29 days is, one after
  // 30 full days is not.
  if (lastOpening != 0 && now - lastOpening < ZAVUtils::DayToSeconds(daysToZeroActivePlayer)) activePlayer = true;
  lastOpening = now;
}

Routine AnalyticsWrapper::CheckPlayerGameMod() {
  while (true) {
    co_await Seconds(60);
    // Without a match the minute passes unreported, and the loop goes back to its wait.
    if (!GameController::instance) continue;
    LogEvent(EV_TIME_IN_GAME_MODES_BY_LEAGUE);
    // Lower case and a partial match cover any scene with "lobby" in its name, whereas
    // GetCurrentGameMode accepts only the exact name "Lobby".
    if (LowerCase(Scenes::Active()).find("lobby") == std::string::npos)
      LogEvent(EV_TIME_TOTAL_AMMOUNT_BU_MODES_AND_PVP_MAPS, {{"Time in game modes", ReportedMode::Current().inTimes}});
  }
}

// --- Real money ---

bool AnalyticsWrapper::IsPayingUser() { return Load::LoadBool(settings::keyPayment); }
float AnalyticsWrapper::GetDollarsSpent() { return Load::LoadFloat(settings::keyAllPayments); }
// Strictly more: someone who has spent exactly 10 dollars does not pass for 10.
bool AnalyticsWrapper::IsPayingNUser(int dollars) {
  return IsPayingUser() && GetDollarsSpent() > static_cast<float>(dollars);
}
std::string AnalyticsWrapper::GetPayingSuffix() { return IsPayingUser() ? " (Paying)" : " (Non Paying)"; }
std::string AnalyticsWrapper::GetEventName(std::string_view eventName) { return Join(eventName, GetPayingSuffix()); }

// --- The last matches ---

void AnalyticsWrapper::UpdateKillRate(float killRate) {
  if (!GameController::instance) return;
  const TypeGame type = GameController::instance->curTypeGame;
  if (type == TypeGame::MechdropV2) return;
  // Modes other than these two go to the common list; MechdropV2 has already left without being
  // recorded.
  const std::string_view key = type == TypeGame::WalkingRobots ? keyKillRatesTitans
                               : type == TypeGame::tanks       ? keyKillRatesTanks
                                                               : keyKillRates;
  Save::SaveFloatArray(key, WithLatest(StoredRates(key), killRate, 10));
}

void AnalyticsWrapper::UpdateAvaregeKill(int kill) {
  Save::SaveIntArray(EV_AVAREGE_KILL, WithLatest(StoredKills(), kill, 15));
}

std::string AnalyticsWrapper::GetAverageKillRate() { return KillRate(MeanOf(StoredRates(keyKillRates))); }
std::string AnalyticsWrapper::GetAverageKillRateTitans() { return KillRate(MeanOf(StoredRates(keyKillRatesTitans))); }
std::string AnalyticsWrapper::GetAverageKillRateTank() { return KillRate(MeanOf(StoredRates(keyKillRatesTanks))); }

std::string AnalyticsWrapper::GetAvaregeKill() {
  const std::vector<int> kills = StoredKills();
  // An empty history gives 0 here, where MeanOf alone would give not a number.
  return Fixed(kills.empty() ? 0 : MeanOf(kills), 1);
}

// --- Where it happened, and to what ---

std::string AnalyticsWrapper::GetCurrentGameMode() {
  return Scenes::Active() == "Lobby" ? "Lobby" : ReportedMode::Current().inPurchases;
}

std::string AnalyticsWrapper::GetCurrentNetworkType() {
  // Anything but a local network is reported as "3G", even when there is no connection.
  return DeviceFacts::Mine().network == NetworkKind::Local ? "WI-FI" : "3G";
}

std::string AnalyticsWrapper::SubCategoryNameForAnalytics(const Product& product) {
  // The order matters: armour ignores its subcategory, and of the looks only those for sniper
  // rifles get a name of their own.
  if (product.categoryName == "Armor") return "Armor";
  if (product.categoryName == "Looks" && product.subCategoryName == "SniperRifles") return "SkinsSpecial";
  return product.subCategoryName;
}

std::string AnalyticsWrapper::GetProductCategotyForAnalytics(const Product& product) {
  using Name = std::pair<std::string_view, const char*>;
  constexpr Name ofFolders[] = {{"Melee", "melee"},    {"Rifles", "primary"}, {"SniperRifles", "special"},
                                {"Grenades", "gears"}, {"Rides", "cars"},     {"Pistols", "pistols"}};
  constexpr Name ofCategories[] = {{"Looks", "skins"}, {"Armor", "armor"}, {"Upgrades", "car_upgrade"}};
  // Subcategories are tried first and win: a product in "Looks" with the subcategory
  // "SniperRifles" comes out as "special", not "skins".
  for (const auto& [folder, name] : ofFolders)
    if (product.subCategoryName == folder) return name;
  for (const auto& [category, name] : ofCategories)
    if (product.categoryName == category) return name;
  // A product that matches neither table gets an empty name, so callers must be ready for one.
  return "";
}

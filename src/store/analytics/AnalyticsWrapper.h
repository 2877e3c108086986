#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Component.h"
#include "engine/outside/Analytics.h"
#include "store/analytics/AnalyticsEvents.h"

class Product;

/// The one way to the analytics:
///
///   AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_GAME_MODES, {{"Time", AnalyticsWrapper::TimeSpend(seconds)}});
///
/// The component starts the session, and reports on it whenever the game goes to the background.
class AnalyticsWrapper : public Component, public AnalyticsEvents {
 public:
  using Parameters = Analytics::Parameters;

  static thread_local bool isEnabled;
  static thread_local int64_t sessionStart;
  /// He was here not long ago. Only CheckIsActivePlayer finds it out.
  static thread_local bool activePlayer;
  static constexpr std::string_view keyDayCash = "keyDayCash", keyDayGold = "keyDayGold";

  static void LogEvent(std::string_view eventName, const Parameters& parameters = {});
  /// By the device.
  static int64_t CurrentUnixTime();

  // --- Whether he has paid real money ---
  static bool IsPayingUser();
  static float GetDollarsSpent();
  static bool IsPayingNUser(int dollars);
  static std::string GetPayingSuffix();
  static std::string GetEventName(std::string_view eventName);

  // --- His last matches ---
  static void UpdateKillRate(float killRate);
  static void UpdateAvaregeKill(int kill);
  static std::string GetAverageKillRate();
  static std::string GetAverageKillRateTitans();
  static std::string GetAverageKillRateTank();
  static std::string GetAvaregeKill();

  // --- Numbers as coarse ranges, so that an event has few different values ---
  static std::string TimeSpend(int64_t seconds);
  static std::string AdvBanerLoadingTime(int64_t seconds);
  static std::string ElapsedTime(int64_t seconds);
  static std::string CashCollected(int cash);
  static std::string CashCollectedAll(int cash);
  static std::string GoldCollectedAll(int gold);
  static std::string CupsPerSession(int gainedCups);
  static std::string CashSpending(int cash);
  static std::string GoldSpending(int gold);
  static std::string ItemsQuantity(int count);
  static std::string GetPingForAnalytics(int ping);
  static std::string DividedRangesDistrictMapOpen(int count);
  static std::string DividedRangesDistrictCaptured(int count);
  static std::string MoneyForSandbox(int money);
  static std::string GoldForSandbox(int gold);
  static std::string MoneyForSandboxDay(int money);
  static std::string GoldForSandboxDay(int gold);
  static std::string TimeForSandbox(int64_t seconds);
  static std::string KillRate(float killrate);
  static std::string TankKillRate(float killrate);

  // --- Where it happened, and to what ---
  static std::string GetCurrentGameMode();
  static std::string GetCurrentNetworkType();
  static std::string SubCategoryNameForAnalytics(const Product& product);
  static std::string GetProductCategotyForAnalytics(const Product& product);

  void Start() override;
  void OnPause(bool isPaused) override;
  // Nobody starts these two.
  Routine CheckIsActivePlayer();
  Routine CheckPlayerGameMod();

 private:
  static void SendCollectedStatistics();
  static void SendSessionStatistics();
};

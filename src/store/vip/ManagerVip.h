#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"

struct iapInfo;

/// A stretch of a VIP account that the device's store sells.
struct ConfigVip {
  std::string id;
  int countDays = 0;
  float cost = 0;  // in dollars, until the store has told its own price
};

/// The time that the player's VIP account lasts. It runs by the server's clock, and by the device's while that is
/// unknown.
class ManagerVip {
 public:
  static thread_local Event<> changeVipTime;

  // --- What the store sells ---
  /// The days of each product, in the same order; what stands in one list only is left out.
  static void InitConfig(const std::vector<int>& days, const std::vector<iapInfo>& products);
  static const std::vector<ConfigVip>& ConfigVips();

  // --- How long it lasts ---
  static bool HasVip();
  /// That are left.
  static int GetSeconds();
  /// When it ends, by the server's clock; 0 where there never was one.
  static int GetExpireVipServer();

  // --- Prolonging it ---
  /// From its end, or from now. While the server's clock is unknown they wait for it, and the answer is false.
  static bool AddSeconds(int seconds);
  static bool AddDays(int days);
  /// The server's clock became known.
  static void AddWaitingSeconds();
  /// Takes over a later end.
  static void RestoreExpire(int expire);
};

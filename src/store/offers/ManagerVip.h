#pragma once

#include "engine/core/Event.h"

/// The time that the player's VIP account lasts.
// STAND-IN: only the stored end; nothing is bought or granted
class ManagerVip {
 public:
  static thread_local Event<> changeVipTime;

  /// When it ends, by the server's clock; 0 where there never was one.
  static int GetExpireVipServer();
  /// Takes over a later end.
  static void RestoreExpire(int expire);
};

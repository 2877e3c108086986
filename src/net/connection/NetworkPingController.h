#pragma once

#include "engine/core/Routine.h"

/// Watches the link for as long as it lives. While it is slow the match says so, and after half a minute of that the
/// player is taken back to the lobby.
class NetworkPingController : public Object {
 public:
  static constexpr int _lowPingValue = 500;      // milliseconds; from here on it is slow
  static constexpr int _waitNormalazePing = 30;  // seconds

  NetworkPingController();
  ~NetworkPingController() override { _pingControllerCoroutine.Stop(); }

 private:
  static Routine Watch();

  RoutineHandle _pingControllerCoroutine;
};

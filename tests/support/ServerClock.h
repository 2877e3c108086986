#pragma once

#include "backend/config/JSONManager.h"
#include "engine/http/Http.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"

constexpr int secondsOfDay = 24 * 60 * 60;

/// The server's clock, as a test sets it. It is unknown at first.
class ServerClock {
 public:
  ServerClock() { Http::SetServer(_web.Address()); }

  /// The game comes back from the background, and learns that it is this time.
  void ComeBackAt(int time) { ::ComeBackAt(_web, time); }
  /// It comes back, and learns nothing.
  void Lose() {
    _web.Answer("/tessergrad/action.php", {.body = "fail"});
    JSONManager::Instance();
    Frame::Pause();
    Frame::Resume();
  }

 private:
  TestWeb _web;
};

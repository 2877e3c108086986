#pragma once

#include "backend/config/JSONManager.h"
#include "engine/http/Http.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"

constexpr int secondsOfDay = 24 * 60 * 60;

/// The service that a test's game learns the time from.
class ServerClock {
 public:
  ServerClock() { Http::SetServer(_web.Address()); }

  /// The game comes back from the background, and learns that it is this time.
  void ComeBackAt(int time) {
    _web.Answer("/tessergrad/action.php", {.body = ToText(time)});
    Frame::Pause();
    Frame::Resume();
    ASSERT_TRUE(Await([] { return JSONManager::Instance().ServerTimeLoad(); }));
  }

 private:
  TestWeb _web;
};

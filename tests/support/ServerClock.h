#pragma once

#include "backend/config/JSONManager.h"
#include "engine/http/Http.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"

/// The server's clock, as a test sets it. It is unknown at first.
class ServerClock {
 public:
  ServerClock() { Http::SetServer(_web.Address()); }

  /// The game comes back from the background and asks for the time.
  void Set(int time) {
    Lose();
    _web.Answer("/tessergrad/action.php", {.body = ToText(time)});
    ASSERT_TRUE(Await([] { return JSONManager::Instance().ServerTimeLoad(); }));
  }
  void Lose() {
    _web.Answer("/tessergrad/action.php", {.body = "fail"});
    JSONManager::Instance();
    Frame::Pause();
    Frame::Resume();
  }

 private:
  TestWeb _web;
};

/*
 * Checks that a file the server fails to deliver is requested as often as its numberOfAttempts
 * says, here 3 times, before the callback reports the failure.
 */
#include "backend/bundles/DownloadJsonManager.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"

GAME_TEST(DownloadJson, AnOptionalFileIsAskedForAsOftenAsItMayFail) {
  TestWeb web;
  web.Answer("/lost", {.status = 500});
  int answers = 0;
  // Starts as true, so that only a callback with false can satisfy the check.
  bool hasCome = true;
  const auto end = [&](bool hasSucceeded, const std::string&) {
    ++answers;
    hasCome = hasSucceeded;
  };
  CoroutineRunner::Instance().StartRoutine(DownloadJsonManager::DownloadJsons(
      {{.url = web.At("/lost"), .keySave = "lost", .callback = end, .numberOfAttempts = 3}}));
  EXPECT_TRUE(Await([&] { return answers > 0; }));
  EXPECT_FALSE(hasCome);
  EXPECT_EQ(web.Asked().size(), 3u);
}

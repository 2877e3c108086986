/*
 * Checks against a local web server how JSONManager keeps the server's time and its copies of
 * files, and how JsonDownloader falls back on a stored copy. The manager sends requests as soon as
 * it exists, so Http::SetServer has to come before the first Instance call. Count reads the
 * server's list of requests, and Await lets the game go on until a condition holds.
 */
#include "backend/URLs.h"
#include "backend/config/JSONManager.h"
#include "backend/config/JsonDownloader.h"
#include "engine/core/Clock.h"
#include "engine/http/Http.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"

namespace {

const std::string timePath = "/tessergrad/action.php";

/// How often the path was asked for.
int Count(const TestWeb& web, const std::string& path) {
  int count = 0;
  for (const TestWeb::Request& request : web.Asked()) count += request.path == path;
  return count;
}

GAME_TEST(JSONManager, TheClockRunsUntilTheGameGoesToTheBackground) {
  TestWeb web;
  Http::SetServer(web.Address());
  web.Answer(timePath, {.body = "1700000000"});
  JSONManager& manager = JSONManager::Instance();
  int updates = 0;
  manager.serverTimeUpdate.Add(manager, [&] { ++updates; });
  const auto isKnown = [&] { return manager.ServerTimeLoad(); };
  EXPECT_EQ(manager.GetServerTime(), 0);
  ASSERT_TRUE(Await(isKnown));
  Clock::SetTimeScale(0);
  // These 27 steps make 2.7 seconds, of which the whole 2 are added. They count although the time
  // scale is 0, so the server's time does not follow the game's.
  Steps(27, 0.1f);
  EXPECT_EQ(manager.GetServerTime(), 1700000002);
  Clock::SetTimeScale(1);

  // The pause makes the time unknown, which reads as 0, and keeps the last value in
  // lastTimeInGameOnline. The time must then be fetched anew, which brings the second update.
  Frame::Pause();
  Frame::Resume();
  EXPECT_EQ(manager.GetServerTime(), 0);
  EXPECT_EQ(JSONManager::lastTimeInGameOnline(), 1700000002);
  ASSERT_TRUE(Await(isKnown));
  EXPECT_EQ(updates, 2);
}

GAME_TEST(JSONManager, AnAnswerFromBeforeTheBackgroundIsTooOld) {
  TestWeb web;
  Http::SetServer(web.Address());
  web.Answer(timePath, {.body = "1700000000"});
  JSONManager& manager = JSONManager::Instance();
  while (Count(web, timePath) == 0) std::this_thread::yield();  // and no frame takes the answer
  web.Answer(timePath, {.body = "1700009999"});
  // The first answer belongs to a request from before the pause. If it were still accepted, the
  // time would be 1700000000.
  Frame::Pause();
  Frame::Resume();
  ASSERT_TRUE(Await([&] { return manager.ServerTimeLoad(); }));
  EXPECT_EQ(manager.GetServerTime(), 1700009999);
}

GAME_TEST(JSONManager, KeepsAskingForTheTime) {
  TestWeb web;
  Http::SetServer(web.Address());
  for (const char* reply : {"fail", "", "<html>", "12:30"}) {
    web.Answer(timePath, {.body = reply});
    const int asked = Count(web, timePath);
    JSONManager::Instance();
    // Two more requests are needed, because the first may have been under way already. "12:30"
    // shows that digits at the start do not make a time.
    ASSERT_TRUE(Await([&] { return Count(web, timePath) > asked + 1; }));
    EXPECT_FALSE(JSONManager::Instance().ServerTimeLoad()) << reply;
  }
}

GAME_TEST(JSONManager, KeepsTheLastGoodCopyOfAFile) {
  TestWeb web;
  Http::SetServer(web.Address());
  const std::string listPath = "/get_files_info.php", path = "/ravlo-config/android/Ad_Chests/ad_chests_settings.json";
  const std::string url = URLs::adChestSettingsPath();
  JSONManager::Instance();
  ASSERT_TRUE(Await([&] { return Count(web, listPath) == 1; }));  // which it asks by itself
  EXPECT_EQ(JSONManager::GetJSON(url), "");
  // Sets the hash in the list and the answer for the file, then waits only until the list is
  // requested. The file may come later or not at all, so callers wait for it themselves.
  const auto refresh = [&](const std::string& hash, TestWeb::Reply reply) {
    web.Answer(listPath,
               {.body = R"({"unknown":"1","g/android/Ad_Chests/ad_chests_settings.json":")" + hash + R"("})"});
    web.Answer(path, std::move(reply));
    const int asked = Count(web, listPath);
    JSONManager::Instance().UpdateSignature(url);
    EXPECT_TRUE(Await([&] { return Count(web, listPath) > asked; }));
  };
  refresh("a", {.body = "first"});
  ASSERT_TRUE(Await([&] { return JSONManager::GetJSON(url) == "first"; }));
  const int loads = Count(web, path);
  // The hash is unchanged, so the file is not loaded; the count of loads + 1 further down belongs
  // to the failed load of "b" alone.
  refresh("a", {.body = "the same by its hash"});
  refresh("b", {.status = 500, .body = "an error page"});
  ASSERT_TRUE(Await([&] { return Count(web, path) == loads + 1; }));
  EXPECT_EQ(JSONManager::GetJSON(url), "first");
  // The same hash as in the failed try. It is loaded again because that failure did not record "b"
  // as the version held.
  refresh("b", {.body = "second"});
  EXPECT_TRUE(Await([&] { return JSONManager::GetJSON(url) == "second"; })) << "a failure counts as no version";
  EXPECT_EQ(Count(web, path), loads + 2);
}

GAME_TEST(JsonDownloader, FallsBackOnItsCopy) {
  TestWeb web;
  std::string answer;
  const auto download = [&](TestWeb::Reply reply, float limit, const std::string& key) {
    web.Answer("/file", std::move(reply));
    // Empty means that no answer has come yet. Even a failure without text gives "False ", so the
    // wait ends.
    answer.clear();
    JsonDownloader::StartDownload(web.At("/file"), limit, key,
                                  [&](bool isGood, const std::string& text) { answer = Join(isGood, " ", text); });
    Await([&] { return !answer.empty(); });
    return answer;
  };
  EXPECT_EQ(download({.status = 404, .body = "page"}, 0, "key"), "False ");
  EXPECT_EQ(download({.body = "good"}, 0, "key"), "True good");
  // The good answer before was stored under the key and is handed out now, still marked as a
  // failure. Without a key, as in the next call, there is no copy to hand out.
  EXPECT_EQ(download({.status = 404, .body = "page"}, 5, "key"), "False good");
  EXPECT_EQ(download({.status = 404, .body = "page"}, 0, ""), "False ");
  const double start = Clock::GameTime();
  // A server that stays silent is given up after about 3 seconds of game time with a limit of 2,
  // and the stored copy is not handed out then.
  EXPECT_EQ(download({.isSilent = true}, 2, "key"), "False ");
  EXPECT_NEAR(Clock::GameTime() - start, 3, 0.1);
}

}  // namespace

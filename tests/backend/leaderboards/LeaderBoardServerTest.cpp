/*
 * Runs the leader board client against a scripted web server, and once against the real backend
 * services started inside the test. Stars are sent and counted locally once the reply confirms
 * them, then the backend's own reply replaces that count and the leaders are stored in the
 * preferences. Requests depend on the server's time, so the tests wait for it before they ask. The
 * last test checks how a reply is split into its members.
 */
#include "backend/ZAVServer.h"
#include "backend/config/JSONManager.h"
#include "backend/leaderboards/LeaderBoardServer.h"
#include "backend/leaderboards/LeaderBoardStarsStorage.h"
#include "engine/http/Http.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/settings.h"
#include "services/Services.h"
#include "social/friends/FriendsController.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"

namespace {

using Members = LeaderBoardServer::Members;

GAME_TEST(LeaderBoardServer, CountsStarsUntilTheBackendTellsThem) {
  TestWeb web;
  Http::SetServer(web.Address());
  web.Answer("/tessergrad/action.php", {.body = "1000"});
  web.Answer("/ravlo/action.php", {.body = "fail"});
  ZAVServer::idPlayer = "7";
  SceneObject::Create("friends").Add<FriendsController>().FriendsIds = {"8", "9"};
  LeaderBoardServer& server = SceneObject::Create("leaders").Add<LeaderBoardServer>();
  ASSERT_TRUE(Await([] { return JSONManager::Instance().ServerTimeLoad(); }));
  // The count is taken before the request goes out, so a reply to an earlier one cannot end the
  // wait. What returns is the body of the newest request.
  const auto ask = [&](const auto& request) {
    const std::size_t count = web.Asked().size();
    request();
    EXPECT_TRUE(Await([&] { return web.Asked().size() > count; }));
    return web.Asked().back().body;
  };

  // The reply to this one is "fail", so its 100 stars must not be counted: the total below is 5 +
  // 3 = 8.
  ask([&] { server.SendStars(100, TypeGame::TDM); });
  web.Answer("/ravlo/action.php", {.body = "ok"});
  EXPECT_EQ(ask([&] { server.SendStars(5, TypeGame::TDM); }),
            "action=update_player_stars&app_version=1%3A1.0.3&id=7&rank=0&stars=5&game=1");
  ask([&] { server.SendStars(3, TypeGame::race); });
  ASSERT_TRUE(Await([] { return LeaderBoardStarsStorage::GetAllStars() == 8; }));
  EXPECT_EQ(LeaderBoardStarsStorage::GetStarsByTypeGame(TypeGame::race), 3);

  EXPECT_EQ(ask([&] { server.GetPlayerCommonInfo(); }),
            "action=get_my_rank&app_version=1%3A1.0.3&id=7&rank=0&friends=7%2C8%2C9");
  // The server's time was given as 1000, so the stored time lies at least 7200 beyond it.
  ASSERT_TRUE(Await([] { return Preferences::Int("keyTimeLastLoadMyCommon") >= 8200; }));
  EXPECT_EQ(Preferences::Text("keyPlayerCommonInfo"), "ok");
  // The backend has now told the rank, so the stars counted locally start again from zero.
  EXPECT_EQ(LeaderBoardStarsStorage::GetAllStars(), 0);

  // The brace inside the quoted nick must not end the member. The outer name 3 and the inner name
  // 1 together make the key keyLeaders31.
  web.Answer("/ravlo/action.php", {.body = R"({"3": {"1": {"nick": "a}"}, "2": {}}})"});
  ask([&] { server.LoadLeaderBoardTypeGameInfo(); });
  ASSERT_TRUE(Await([] { return Preferences::Has("keyTimeLastLoadLeaders"); }));
  EXPECT_EQ(Preferences::Text("keyLeaders31"), R"({"nick": "a}"})");
}

GAME_TEST(LeaderBoardServer, TheBackendKnowsWhoLeads) {
  // Port 0 lets the system choose a free port, so the address has to be asked of the running
  // services.
  Services services({.port = 0});
  Http::SetServer(services.Address());
  settings::tekName = "Bob";
  ZAVServer::Init();
  LeaderBoardServer& server = SceneObject::Create("leaders").Add<LeaderBoardServer>();
  server.SendStars(5, TypeGame::Zombie);
  ASSERT_TRUE(
      Await([] { return JSONManager::Instance().ServerTimeLoad() && LeaderBoardStarsStorage::GetAllStars() == 5; }));
  server.LoadLeaderBoardTypeGameInfo();
  ASSERT_TRUE(Await([] { return Preferences::Has("keyTimeLastLoadLeaders"); }));
  EXPECT_EQ(Preferences::Text("keyLeaders51"), R"({"id":1,"nick":"Bob","stars":5})");
}

GAME_TEST(LeaderBoardServer, AsksOnlyIfTheServersTimeComesSoon) {
  TestWeb web;
  Http::SetServer(web.Address());
  ZAVServer::idPlayer = "7";
  LeaderBoardServer& server = SceneObject::Create("leaders").Add<LeaderBoardServer>();
  // A request of its own is sent and finished first, which gives one that was wrongly sent before
  // it the chance to be seen.
  const auto asked = [&] {
    Finish(Http::Get(web.At("/anything")));
    return std::ranges::count(web.Asked(), "/ravlo/action.php", &TestWeb::Request::path);
  };
  server.GetPlayerInfo();
  // Two seconds pass without the server's time, and the request is given up: it is not sent late
  // when the time does arrive.
  Steps(20, 0.1f);
  web.Answer("/tessergrad/action.php", {.body = "1000"});
  ASSERT_TRUE(Await([] { return JSONManager::Instance().ServerTimeLoad(); }));
  EXPECT_EQ(asked(), 0);
  server.GetPlayerInfo();
  EXPECT_TRUE(Await([&] { return asked() == 1; }));
}

TEST(LeaderBoardServer, SplitsReplies) {
  // Members whose value is an object or an array are kept as raw text. A plain number is dropped
  // but its name stays, so n and a become "na". Brackets inside quotes do not count, and a text
  // that is cut off yields no members.
  const std::pair<const char*, Members> texts[] = {
      {"", {}},
      {R"( {"a": {"b": 1}, "c": [1, 2]} )", {{"a", R"({"b": 1})"}, {"c", "[1, 2]"}}},
      {R"({"n": 5, "a": {}})", {{"na", "{}"}}},
      {R"({"a": {"b": "}]"}})", {{"a", R"({"b": "}]"})"}}},
      {R"({"a": {"b")", {}},
      {"}}}{{", {}},
  };
  for (const auto& [text, members] : texts) EXPECT_EQ(LeaderBoardServer::CustomParse(text), members) << text;
  // A repeated name, or elements without names, give no result at all, which differs from an empty
  // one.
  for (const char* text : {R"({"a": {}, "a": {}})", "[{}, {}]"})
    EXPECT_FALSE(LeaderBoardServer::CustomParse(text)) << text;
}

}  // namespace

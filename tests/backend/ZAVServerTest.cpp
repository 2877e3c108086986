/*
 * Lets the game's side of the backend talk to the real services or to a test server and checks
 * what arrives there. Sent picks the forms of one action out of the requests, and the tests wait
 * with Await until the expected reports have come in. They cover getting an id, payments and
 * reports on presence; the last one checks conversions of ids, modes and versions without any
 * request.
 */
#include "backend/ZAVServer.h"
#include "backend/leaderboards/LeaderBoardServer.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/http/ServiceKeys.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "services/Services.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"

namespace {

using Fields = std::map<std::string, std::string>;

/// The forms of that action that the game has sent.
std::vector<Fields> Sent(const TestWeb& web, const std::string& action) {
  std::vector<Fields> sent;
  for (const TestWeb::Request& request : web.Asked()) {
    // The & belongs to the comparison: without it update_player would also take in
    // update_player_online.
    if (!request.body.starts_with("action=" + action + "&")) continue;
    const auto form = HttpForm::Read(request.body).value();
    sent.emplace_back(form.begin(), form.end());
  }
  return sent;
}

GAME_TEST(ZAVServer, TheBackendLearnsWhoPlaysWhereAndWhatHePays) {
  Services services({.port = 0});
  Http::SetServer(services.Address());
  PlayerProfile::SetPlayerName("Юрий & the 24 others + 1");
  ZAVServer::Init();
  const auto player = [&] { return services.Players().Find(ReadInt64(ZAVServer::idPlayer).value_or(0)); };
  ASSERT_TRUE(Await([&] { return player() && !player()->gameMode.empty() && !player()->netVersion.empty(); }));
  // The & came through although it separates the fields of a form, and the name was cut to 19
  // characters, or 23 bytes of UTF-8.
  EXPECT_EQ(player()->name, "Юрий & the 24 other");
  EXPECT_EQ(player()->gameMode, "1");
  EXPECT_EQ(settings::idPlayer, ZAVServer::idPlayer);

  PlayerProfile::SetPlayerName("Bob");
  CoroutineRunner::Instance().StartRoutine(ZAVServer::instance->SendPaying(0.99f, "order"));
  EXPECT_TRUE(Await([&] { return player()->name == "Bob" && player()->cents == 99; }));
}

GAME_TEST(ZAVServer, AsksUntilItGetsAnId) {
  TestWeb web;
  Http::SetServer(web.Address());
  web.Answer("/ravlo/action.php", {.body = "fail"});
  // A stored id that is not positive does not count, so the server must be asked for a new one.
  ZAVStorage::Set<std::string>(settings::keyIdPlayer, "-5");
  ZAVServer::Init();
  const auto tries = [&] { return Sent(web, "create_player").size(); };
  ASSERT_TRUE(Await([&] { return tries() == 1; }));
  const double start = Clock::GameTime();
  web.Answer("/ravlo/action.php", {.body = "  1234\r\n"});
  ASSERT_TRUE(Await([] { return ZAVServer::idPlayer == "1234"; }));
  // After a refusal the next attempt comes about ten seconds of game time later. Its answer is
  // accepted despite the blanks and the line end around the number.
  EXPECT_GE(Clock::GameTime() - start, 9.9);
  EXPECT_EQ(tries(), 2);
  EXPECT_EQ(ZAVStorage::Get<std::string>(settings::keyIdPlayer), "1234");
  for (const TestWeb::Request& request : web.Asked())
    EXPECT_EQ(request.authorization, ToHex(HmacSha1(ServiceKeys::Backend(), request.body)));
}

GAME_TEST(ZAVServer, ReportsOnceHoweverOftenTheFirstSceneIsEntered) {
  TestWeb web;
  Http::SetServer(web.Address());
  ZAVStorage::Set<std::string>(settings::keyIdPlayer, "7");
  Scenes::Register("FirstLoading", [] { SceneObject::Create("ZAVServer").Add<ZAVServer>(); });
  // Each load runs the scene's builder, which adds another ZAVServer, yet only one may stay and
  // report.
  for (int i = 0; i < 2; ++i) {
    Scenes::Load("FirstLoading");
    Steps(3);
  }
  EXPECT_EQ(Scenes::FindAll<ZAVServer>().size(), 1);
  ASSERT_TRUE(Await([&] { return Sent(web, "update_player").size() == 1; }));
  Frame::Pause();
  Frame::Resume();
  Steps(6, 1);
  // A whole request goes to the server and back before the count, which gives a report too many
  // time to arrive.
  Finish(Http::Get(web.At("/anything")));
  EXPECT_EQ(Sent(web, "update_player_online").size(), 1);
  EXPECT_EQ(Sent(web, "update_player").size(), 1) << "pausing there reports nothing";
}

GAME_TEST(ZAVServer, PresenceNamesTheRoomOnlyInsideOfOne) {
  TestWeb web;
  Http::SetServer(web.Address());
  ZAVStorage::Set<std::string>(settings::keyIdPlayer, "7");
  SceneObject::Create("match").Add<GameController>().curTypeGame = TypeGame::race;
  ZAVServer::Init();
  // Has to be called with rising numbers, since it waits until exactly that many reports have come
  // and then returns the latest.
  const auto last = [&](std::size_t count) {
    EXPECT_TRUE(Await([&] { return Sent(web, "update_player_online").size() == count; }));
    return Sent(web, "update_player_online").back();
  };
  Fields report = last(1);
  EXPECT_EQ(report["game_mode"], "1");
  // The fields are counted and not read with [], which would add the missing ones.
  EXPECT_EQ(report.count("roomName") + report.count("group_id") + report.count("netUserId"), 0);

  Network::SetOffline(true);
  settings::SetOfflineMode(true);
  Network::CreateRoom({.name = "mine"});
  report = last(2);
  EXPECT_EQ(report["game_mode"], "7");
  EXPECT_EQ(report["roomName"], "mine");
}

GAME_TEST(ZAVServer, NumbersOfModesAndVersions) {
  // The last is one more than the largest signed 64-bit integer and must be refused, not wrapped
  // around.
  for (const char* id : {"", "0", "-5", "word", "9223372036854775808"}) EXPECT_FALSE(ZAVServer::TryParseIdPlayer(id));
  EXPECT_TRUE(ZAVServer::TryParseIdPlayer(" 1 "));

  for (int i = 0; i <= 14; ++i) EXPECT_EQ(ZAVServer::GetIdModeByTypeGame(ZAVServer::GetTypeGameByIdMode(i)), i);
  EXPECT_EQ(ZAVServer::GetTypeGameByIdMode(13), TypeGame::MechdropV2);
  for (const int i : {-1, 100}) EXPECT_EQ(ZAVServer::GetTypeGameByIdMode(i), TypeGame::Unknown);

  constexpr TypeGame notOnline =
      TypeGame::OnlineSandbox | TypeGame::Unknown | TypeGame::TestScene | TypeGame::none | TypeGame::Tutorial;
  constexpr TypeGame withoutLeaders = notOnline | TypeGame::deathmath | TypeGame::Lobby;
  // Goes through the named types, so a new one without a number fails here until it is listed
  // among the exceptions.
  for (const auto& [name, value] : MembersOf(TypeGame()).All()) {
    const auto type = static_cast<TypeGame>(value);
    EXPECT_EQ(ZAVServer::GetIdModeByTypeGame(type) < 0, Any(type & notOnline)) << "the number of " << name;
    EXPECT_EQ(LeaderBoardServer::TypeForLeaderboard(type) == 0, Any(type & withoutLeaders))
        << "the leaders of " << name;
  }

  // Missing parts count as zero, and a word ranks below a number. 1.10 comes before 1.9, so these
  // parts are not compared as 10 and 9; in a_2 against b_1 the numbers decide, not the letters.
  const std::tuple<const char*, const char*, int> versions[] = {
      {"1.2", "1.2.0", 0}, {"1.3", "1.2.9", 1}, {"", "1", -1},          {"word", "1", -1},
      {"1.10", "1.9", -1}, {"a_2", "b_1", 1},   {"1.3", "12345678", 1}, {"12345678901", "1", -1}};
  for (const auto& [first, second, result] : versions)
    EXPECT_EQ(ZAVServer::CompareNetVersion(first, second), result) << first << " " << second;
}

}  // namespace

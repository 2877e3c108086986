/*
 * Runs several whole games side by side over a simulated network with random delays, and checks
 * that players who search end up in the same match. Searchers prepares each game and connects it;
 * a test then lets players tap inside their own game with In, moves the time on with Pass, and
 * reads the outcome with CountAlone or Ask. GoHome brings the games back to the lobby, so one set
 * of games serves many runs. Each run seeds its own Random from its number, which makes a failed
 * run repeatable.
 */
#include <algorithm>
#include <map>

#include "backend/ZAVServer.h"
#include "backend/config/JSONManager.h"
#include "content/net/Maps.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Resources.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "engine/maths/Random.h"
#include "engine/outside/Analytics.h"
#include "engine/outside/OutsideServices.h"
#include "foundation/CityScene.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/BoilerManager.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/matchmaking/CompanySeeker.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "progression/levels/LevelManager.h"
#include "social/party/ConnectPartyController.h"
#include "support/TestRooms.h"

namespace {

/// Games that only look for each other: of a match they have nothing but its search.
class Searchers : public TestRooms {
 public:
  explicit Searchers(int games) : TestRooms(games), _count(games) {
    for (int game = 0; game < games; ++game) In(game, [&] { Prepare(game); });
    // The session made in Prepare gets its first frames before it is told of the connection.
    Pass(1);
    for (int game = 0; game < games; ++game) In(game, [] { NetworkSession::instance->OnConnectToNet(); });
    Pass(1);
  }

  void Pass(double seconds) {
    constexpr double frame = 0.3;
    // Starting at half a frame rounds to the nearest number of frames: Pass(1) makes 3 steps,
    // Pass(0.3) makes one, and anything up to 0.15 makes none.
    for (double time = frame / 2; time < seconds; time += frame)
      Step(1, frame, [](int) { Network::ResumeRoom(); });  // it waits for the scene of the match
  }

  /// As soon as the news say where he is.
  void Follow(int mate, int leader) {
    // The name is read from the leader's game at this moment, so he must be in his room by now.
    const std::string room = Ask(leader, [] { return Room::Name(); });
    In(mate, [&] { NetworkSession::instance->JoinRoomName(room); });
  }

  /// As they are in the lobby.
  void GoHome() {
    for (int game = 0; game < _count; ++game)
      In(game, [] {
        NetworkSession::instance->LeaveRoom(false);
        Scenes::Load("Lobby");
      });
    Pass(1);
  }

  /// Whoever is in no match, or alone in it.
  int CountAlone(int players) {
    std::map<std::string, int> matches;
    for (int game = 0; game < players; ++game)
      ++matches[Ask(game, [] {
        const bool isMatch = Room::Get<PriorityRoom>(MatchmakingKeys::PRIORITY_KEY) == PriorityRoom::OpenRoom;
        return isMatch ? Room::Name() : std::string();
      })];
    // The empty name gathers those who are in no open match; indexing adds it with 0 if there are
    // none. The loop passes over it so that they are not counted twice. With one still searching,
    // one alone in a room and three together, the result is 1 + 1 = 2.
    int alone = matches[""];
    for (const auto& [room, count] : matches) alone += !room.empty() && count == 1;
    return alone;
  }

 private:
  static void Prepare(int game) {
    MountContent();
    // Each request is answered at once with the same time, so the games need no real server and no
    // run depends on the clock.
    Http::SetCarrier([](Transfer& transfer) {  // what time it is
      transfer.status = 200;
      transfer.answer = "1700000000";
      transfer.progress = 1;
      transfer.isFinished = true;
    });
    JSONManager::Instance();
    // Ids start at 1 while games start at 0: the party {"1", "2"} is made of games 0 and 1.
    ZAVServer::idPlayer = ToText(game + 1);
    NetPlayer::Me().Set("playerId", ZAVServer::idPlayer);
    Scenes::Register("Lobby", [] {});
    Scenes::Register("LoadingGame", [] { SceneObject::Create("match").Add<CompanySeeker>(); });

    ManagerPVPLevels& maps = SceneObject::Create("maps").Add<ManagerPVPLevels>();
    maps.listSceneName = {{.type = TypeGame::TDM, .weight = 1}, {.type = TypeGame::normal}};
    const auto add = [](SceneInfo& mode, const char* scene) {
      MatchSettings& map = Resources::Create<MatchSettings>(scene);
      map.nameScene = scene;
      // Two players are enough for a match, so a pair can meet without waiting for more.
      map.minPlayer = 2;
      mode.settings.push_back(map);
    };
    for (const char* scene : {"pvp1_island", "pvp6_port"}) add(maps.listSceneName[0], scene);
    add(maps.listSceneName[1], cityScene);
    maps.object.Add<BoilerManager>().boilerConfig = LevelBands();
    SceneObject::Create("session").Add<NetworkSession>();
    Scenes::Load("Lobby");
  }

  int _count;
};

// Three ways to the same search: any map, one named map, or the scene that takes no mode. Players
// who tap differently must still meet.
void TapSomeWayInto(TypeGame mode, Random& random) {
  switch (random.Range(0, 3)) {
    case 0:
      return NetworkSession::instance->JoinRandomRoom(mode);
    case 1:
      return NetworkSession::instance->JoinRandomRoom(mode, "pvp6_port");
    default:
      Scenes::Load("Connected");
  }
}

}  // namespace

TEST(Meeting, WhoWantsTheSameFindsEachOtherWhateverHeTaps) {
  constexpr int runs = 200, most = 10;
  constexpr double tapping = 20, patience = 45;
  Searchers games(most);
  for (int run = 0; run < runs; ++run) {
    Random random(run + 1);
    // The delay is drawn anew for each run, so that messages cross in different orders.
    games.delay = random.Range(0.02f, 0.3f);
    const int players = random.Range(2, most + 1);
    std::vector<double> taps;
    for (int player = 0; player < players; ++player) {
      games.In(player, [&] { LevelManager::SetCurrentLevel(random.Range(1, 40)); });
      taps.push_back(random.Range(0.0f, static_cast<float>(tapping)));
    }

    const double start = games.Time();
    const auto now = [&] { return games.Time() - start; };
    const auto isComplete = [&] {
      return std::ranges::count(taps, patience) == players && games.CountAlone(players) == 0;
    };
    while (now() < patience && !isComplete()) {
      for (int player = 0; player < players; ++player)
        if (taps[player] <= now()) {
          // Marks the player as having tapped. Taps are drawn below 20 and the loop ends at 45, so
          // this value is not reached again and nobody taps twice.
          taps[player] = patience;
          games.In(player, [&] { TapSomeWayInto(TypeGame::TDM, random); });
        }
      games.Pass(0.3);
    }
    // Counts just the games that take part in this run; the others stay in the lobby and would be
    // taken for players left alone.
    ASSERT_EQ(games.CountAlone(players), 0) << "run " << run << " with " << players;
    games.GoHome();
  }
}

TEST(Meeting, APartyMeetsStrangersWhoTapInTheSameMoment) {
  constexpr int runs = 50, leader = 0, mate = 1, all = 4;
  Searchers games(all);
  games.In(leader, [] { ConnectPartyController::Instance().UpdateParty({"1", "2"}); });
  std::vector order{leader, 2, 3};
  for (int run = 0; run < runs; ++run) {
    Random random(run + 1);
    games.delay = random.Range(0.02f, 0.3f);
    // Steps through the six orders of the leader and the two strangers and starts again after the
    // last. The mate is not among them, since he follows his leader later.
    std::ranges::next_permutation(order);
    for (const int player : order) {
      games.In(player, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::TDM); });
      // Comes to no frame or one, so the taps fall in the same frame or in neighbouring ones.
      games.Pass(random.Range(0.0f, 0.3f));
    }
    games.Pass(random.Range(5.0f, 15.0f));
    games.Follow(mate, leader);
    games.Pass(15);
    EXPECT_EQ(games.Ask(leader, Room::PlayerCount), all) << "run " << run;
    games.GoHome();
  }
}

TEST(Meeting, PartiesThatTapInTheSameMomentMeet) {
  constexpr int runs = 60, ada = 0, bob = 2;
  Searchers games(4);
  games.In(ada, [] { ConnectPartyController::Instance().UpdateParty({"1", "2"}); });
  games.In(bob, [] { ConnectPartyController::Instance().UpdateParty({"3", "4"}); });
  for (int run = 0; run < runs; ++run) {
    Random random(run + 1);
    games.delay = random.Range(0.02f, 0.3f);
    for (const int leader : {ada, bob}) {
      games.In(leader, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::TDM); });
      // The pause stands between the two taps only; the wait for the mates to follow is drawn
      // separately below.
      if (leader == ada) games.Pass(random.Range(0.0f, 0.3f));
    }
    games.Pass(random.Range(0.5f, 2.0f));
    for (const int leader : {ada, bob}) games.Follow(leader + 1, leader);
    games.Pass(15);
    const auto room = [] { return std::string(Room::Name()); };
    EXPECT_EQ(games.Ask(ada, room), games.Ask(bob, room)) << "run " << run;
    games.GoHome();
  }
}

TEST(Meeting, WhoComesBackFindsTheRoomThatHeLeft) {
  Searchers games(2);
  // Hides the room of game 0 while game 1 searches, so that he cannot find it and both are alone.
  // Once it is listed again, they can meet only if the search goes on after the first attempt.
  const auto tapBeforeItIsListed = [&] {
    games.In(0, [] { Room::SetListed(false); });
    games.Pass(1);
    games.In(1, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::TDM); });
    games.Pass(5);
    ASSERT_EQ(games.CountAlone(2), 2);
    games.In(0, [] { Room::SetListed(true); });
  };
  games.In(0, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::TDM); });
  games.Pass(5);
  tapBeforeItIsListed();
  games.Pass(10);
  ASSERT_EQ(games.CountAlone(2), 0) << "he goes to the older room";

  games.In(1, [] { NetworkSession::instance->LeaveRoom(false); });
  games.Pass(1);
  tapBeforeItIsListed();
  // This time game 1 has already been in that room and left it. He gets 70 s instead of 10 to come
  // back to it.
  games.Pass(70);
  EXPECT_EQ(games.CountAlone(2), 0);
}

TEST(Meeting, LevelsKeepNobodyApartInTheCity) {
  constexpr int inTheCity = 2, many = 22;
  Searchers games(many);
  for (int game = inTheCity; game < many; ++game)
    games.In(game, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::TDM); });
  games.Pass(20);
  for (int game = 0; game < inTheCity; ++game)
    games.In(game, [&] {
      // Levels 40 and 1 are far apart, and twenty others already search for TDM. Since CountAlone
      // looks at these two games alone, 0 means that they share one room.
      LevelManager::SetCurrentLevel(game == 0 ? 40 : 1);
      NetworkSession::instance->JoinRandomRoom(TypeGame::normal);
    });
  games.Pass(20);
  EXPECT_EQ(games.CountAlone(inTheCity), 0);
}

TEST(Meeting, ASearchIsReportedOnceAlsoWhereTheLinkBreaksAfterIt) {
  Searchers games(2);
  for (const int game : {0, 1})
    games.In(game, [] {
      Analytics::Start("key");
      Scenes::Load("Connected");
    });
  // Waits for the match for at most 100 * 0.3 = 30 s, so that the link breaks after the search has
  // ended.
  for (int tries = 0; tries < 100 && games.CountAlone(2) > 0; ++tries) games.Pass(0.3);
  games.SetOnline(0, false);
  games.Pass(40);
  games.In(0, [] {
    EXPECT_EQ(Scenes::Active(), "Lobby");
    const auto isReport = [](const std::string& call) { return call.starts_with("analytics: find match"); };
    EXPECT_EQ(std::ranges::count_if(OutsideServices::Calls(), isReport), 1);
  });
}

/*
 * Runs several games against one test server and checks which notices they get, in which order,
 * and what state they are in between. Diary listens to the events of Network and Room and joins
 * them into one text, which a test takes and compares after stepping the rooms. Requests are
 * answered over the following steps, so each one needs a Step before its outcome can be read.
 * Taking the notes empties them, so every comparison covers what came since the last one.
 */
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "support/TestRooms.h"

namespace {

/// Writes down every notice that a game gets.
struct Diary : Object {
  std::string text;

  Diary() {
    const auto note = [this](std::string what) { return [this, what] { Note(what); }; };
    const auto noteRefusal = [this](std::string what) {
      return [this, what](RoomRefusal code, const std::string&) { Note(what + ":" + ToText(code)); };
    };
    const auto notePlayer = [this](std::string what) {
      return [this, what](NetPlayer& player) { Note(what + Join(player.Number(), player.Get("nick", ""))); };
    };
    Network::connected.Add(*this, note("connected"));
    Network::connectFailed.Add(*this, [this](const std::string&) { Note("connectFailed"); });
    Network::connectionLost.Add(*this, [this](const std::string&) { Note("connectionLost in " + Room::Name()); });
    Network::disconnected.Add(*this, note("disconnected"));
    Network::lobbyJoined.Add(*this, note("lobby"));
    Network::roomListChanged.Add(*this, note("list"));
    Network::roomCreated.Add(*this, note("created"));
    Network::roomJoined.Add(*this, note("joined"));
    Network::createFailed.Add(*this, noteRefusal("createFailed"));
    Network::joinFailed.Add(*this, noteRefusal("joinFailed"));
    Network::searchFailed.Add(*this, noteRefusal("searchFailed"));
    Room::playerEntered.Add(*this, notePlayer("entered"));
    Room::playerLeft.Add(*this, notePlayer("left"));
    Room::masterChanged.Add(*this, notePlayer("master"));
  }
  void Note(const std::string& what) { text += what + " "; }

  /// What was noted since the last time.
  static std::string Take() { return std::exchange(Mine().text, {}); }
  // Each game has its own thread and so its own diary. The first call builds it and thereby starts
  // the listening, so it has to come before whatever is to be noted.
  static Diary& Mine() {
    thread_local Diary diary;
    return diary;
  }
};
DESCRIBE(Diary, Object) {}

std::string Notes(TestRooms& rooms, int game) { return rooms.Ask(game, Diary::Take); }

TEST(Connection, TellsOfEveryWayInAndOutInOrder) {
  TestRooms rooms(3);
  for (int game : {0, 1, 2}) rooms.In(game, [] { Diary::Take(), Network::Connect("v"); });
  // Connecting takes steps, and a room that is asked for too early is refused on the spot.
  EXPECT_FALSE(rooms.Ask(0, [] { return Network::IsConnected() || Network::CreateRoom({}); }));
  rooms.Step(3);
  EXPECT_EQ(Notes(rooms, 0), "connected lobby list ");

  rooms.In(0, [] {
    NetPlayer::Me().Set("nick", "Ann");
    EXPECT_TRUE(Network::IsReady());
    EXPECT_TRUE(Network::CreateRoom({.name = "a", .maxPlayers = 2}));
    // Between asking and entering, a game is connected but neither ready nor in a room, and a
    // second request is turned down meanwhile.
    EXPECT_TRUE(Network::IsConnected() && !Network::IsReady() && !Room::IsJoined());
    EXPECT_FALSE(Network::CreateRoom({}));
  });
  rooms.Step(2);
  EXPECT_EQ(Notes(rooms, 0), "created joined ");
  rooms.Step(40);
  Notes(rooms, 1);

  // The name is sent ahead of the request to join, so the notice in game 0 already has it. Bob is
  // the second of two players, which leaves no place for game 2.
  rooms.In(1, [] { NetPlayer::Me().Queue("nick", "Bob"), NetPlayer::Me().SendQueued(), Network::JoinRoom("a"); });
  rooms.Step(2);
  rooms.In(2, [] { Network::JoinRoom("a"); });
  rooms.Step(2);
  EXPECT_EQ(Notes(rooms, 0), "entered2Bob ");
  EXPECT_EQ(Notes(rooms, 1), "joined ");
  EXPECT_EQ(Notes(rooms, 2), "connected lobby list list joinFailed:Full ");
  EXPECT_TRUE(rooms.Ask(2, Network::IsReady));
  // Each request gets its steps before the next one, as a game that still waits for an answer
  // would refuse it at once.
  rooms.In(2, [] { Network::JoinRoom("b"); });
  rooms.Step(2);
  rooms.In(2, [] { Network::CreateRoom({.name = "a"}); });
  rooms.Step(2);
  rooms.In(2, [] { Network::SearchRoom({.filter = "C0 = "}); });
  rooms.Step(2);
  EXPECT_EQ(Notes(rooms, 2), "joinFailed:NotFound createFailed:Exists searchFailed:Invalid ");

  rooms.In(0, [] { Room::SetMaster(*Room::Player(2)); });
  rooms.Step(2);
  EXPECT_EQ(Notes(rooms, 0) + Notes(rooms, 1), "master2Bob master2Bob ");
  // The second leaving finds no room and adds no notice: there is one return to the lobby.
  rooms.In(1, [] { Network::LeaveRoom(), Network::LeaveRoom(); });
  rooms.Step(2);
  EXPECT_EQ(Notes(rooms, 0), "left2Bob master1Ann ");
  EXPECT_EQ(Notes(rooms, 1), "lobby list ");
  rooms.In(0, Network::Disconnect);
  rooms.Step();
  EXPECT_EQ(Notes(rooms, 0), "disconnected ");
}

TEST(Connection, ComesBackAfterABrokenLinkAndToAReturningServer) {
  TestRooms rooms(2);
  rooms.Gather();
  for (int game : {0, 1}) {
    rooms.In(game, [] {
      Diary::Take();
      Network::disconnected.Add(Diary::Mine(), [] { Network::Connect("test"); });  // legal in there
    });
  }
  rooms.In(0, [] { Room::Set("kept", true); });
  rooms.Step(2);

  rooms.LoseLink(1);
  rooms.Step(6);
  EXPECT_EQ(Notes(rooms, 1), "connectionLost in room disconnected connected lobby list ");
  rooms.In(1, [] { Network::JoinRoom("room"); });
  rooms.Step(2);
  EXPECT_EQ(Notes(rooms, 0), "left2 entered3 ");
  // Two players and number 3 give 2 * 10 + 3: who joins again gets a new number, not his old 2.
  EXPECT_EQ(rooms.Ask(1, [] { return Room::PlayerCount() * 10 + NetPlayer::Me().Number(); }), 23);

  // A lone player finds his room again for a while, but nobody finds it in the list.
  rooms.In(1, Network::Disconnect);
  rooms.Step();
  rooms.LoseLink(0);
  // 40 steps of half a second are 20 s, which the empty room outlives. The 62 steps further down
  // are 31 s, and by then it is gone.
  rooms.Step(40, 0.5);
  EXPECT_TRUE(rooms.Ask(0, [] { return Network::RoomList().empty() && Network::JoinRoom("room"); }));
  rooms.Step(2);
  EXPECT_TRUE(rooms.Ask(0, [] { return Room::IsMaster() && Room::Get<bool>("kept"); }));
  rooms.LoseLink(0);
  rooms.Step(62, 0.5);
  rooms.In(0, [] { Network::JoinRoom("room"); });
  rooms.Step(2);
  EXPECT_NE(Notes(rooms, 0).find("joinFailed:NotFound"), std::string::npos);

  rooms.StopServer();
  rooms.Step(2);
  // In the lobby the name of the room is empty, hence the two spaces. A failed attempt ends with
  // disconnected too, where the listener connects again, so the attempts go on until the server is
  // back.
  EXPECT_EQ(Notes(rooms, 0), "connectionLost in  disconnected connectFailed disconnected ");
  rooms.StartServer();
  rooms.Step(4);
  EXPECT_EQ(Notes(rooms, 0), "connectFailed disconnected connected lobby list ");
}

TEST(Connection, TheLobbyKnowsRoomsByTheirChanges) {
  TestRooms rooms(4);
  for (int game = 0; game < 4; ++game) rooms.In(game, [] { Network::Connect("a"); });
  rooms.Step(3);
  const auto list = [&](int game) {
    return rooms.Ask(game, [] {
      std::string text;
      for (const RoomEntry& room : Network::RoomList())
        text +=
            Join(room.name, " ", room.playerCount, " ", room.properties.Get("a", 0), room.properties.Get("b", 0), "; ");
      return text;
    });
  };
  Random chance(1);
  for (int turn = 0; turn < 60; ++turn) {
    rooms.In(chance.Range(0, 2), [&] {
      const int what = chance.Range(0, 6), number = chance.Range(1, 4);
      if (!Room::IsJoined()) Network::CreateRoom({.name = ToText(number), .shownInLobby = {"a", "b"}});
      else if (what == 0) Network::LeaveRoom();
      else if (what == 1) Room::SetListed(number > 1);
      else Room::Set(what % 2 ? "a" : "b", number == 3 ? Value() : Value(number));
    });
    // Game 3 asks for the whole list now and then, game 2 not before the end. Until then game 2
    // has put its list together from changes, and both must come out alike.
    if (turn % 7 == 0) rooms.In(3, Network::RefreshRoomList);
    rooms.Step(chance.Range(1, 30));
  }
  // Leaves time for the last changes to arrive, as the lists are compared while nothing moves.
  rooms.Step(300);
  const std::string known = list(2);
  EXPECT_EQ(list(3), known);
  rooms.In(2, Network::RefreshRoomList);
  rooms.Step(3);
  EXPECT_EQ(list(2), known);
}

TEST(Connection, KeepsVersionsApart) {
  TestRooms rooms(3);
  rooms.In(0, [] { Network::Connect("a_1"); });
  rooms.In(1, [] { Network::Connect("a_2"); });
  rooms.In(2, [] { Network::Connect("a_1"); });
  rooms.Step(3);
  rooms.In(0, [] { Network::CreateRoom({.name = "x"}); });
  rooms.Step(60);
  for (int game : {1, 2}) {
    const bool isSame = game == 2;
    rooms.In(game, [&] {
      // isSame counts as 1 or 0 here: one room for the game of the same version, none for the
      // other.
      EXPECT_EQ(Network::RoomList().size(), isSame);
      Network::SearchRoom({});
    });
    rooms.Step(2);
    EXPECT_EQ(rooms.Ask(game, Room::IsJoined), isSame);
    rooms.In(game, [] { Network::LeaveRoom(); });
    rooms.Step(2);
    rooms.In(game, [] { Network::JoinRoom("x"); });
    rooms.Step(2);
    EXPECT_EQ(rooms.Ask(game, Room::IsJoined), isSame);
  }
}

TEST(Connection, ClockIsTheSameForAllAndNeverGoesBack) {
  TestRooms rooms(2);
  rooms.delay = 0.04;
  EXPECT_EQ(rooms.Ask(0, Network::Time), 0);
  // The server has run for 5 s before anyone connects, so a clock that began at 0 on connecting
  // would be found out.
  rooms.Step(10, 0.5);
  for (int game : {0, 1}) rooms.In(game, [] { Network::Connect("v"); });
  rooms.Step(60);
  // 0.04 s there and 0.04 s back are 80 ms, and waiting for the next frame may add some.
  EXPECT_NEAR(rooms.Ask(0, Network::RoundTripTime), 80, 20);

  double last = 0;
  for (int frame = 0; frame < 200; ++frame) {
    // The clock has to run on through twenty frames without a link, and connecting again may not
    // set it back.
    if (frame == 100) rooms.In(0, Network::Disconnect);
    if (frame == 120) rooms.In(0, [] { Network::Connect("v"); });
    rooms.Step();
    const double time = rooms.Ask(0, Network::Time);
    EXPECT_GE(time, last);
    EXPECT_NEAR(time, rooms.Server().Time(), 0.01);
    EXPECT_NEAR(time, rooms.Ask(1, Network::Time), 0.01);
    last = time;
  }
}

TEST(Connection, OfflineRoomsNeedNoServer) {
  TestRooms rooms(1);
  rooms.StopServer();
  rooms.In(0, [] {
    Diary::Take();
    Network::SetOffline(true);
    EXPECT_TRUE(Network::IsConnected() && Network::IsReady());
    EXPECT_GT(Network::Time(), 0);
    // Leaving without a room adds no notice, as the text expected below shows.
    Network::LeaveRoom();
    EXPECT_TRUE(Network::CreateRoom({.properties = {{"TypeGame", 7}}}));
    Steps(1);
    EXPECT_EQ(Diary::Take(), "created joined ");
    EXPECT_TRUE(Room::IsMaster() && !Network::IsReady());
    EXPECT_EQ(Room::Get("TypeGame", 0), 7);
    EXPECT_EQ(NetPlayer::Me().Number(), -1);
    Network::SetOffline(false);
    EXPECT_FALSE(Network::IsConnected() || Room::IsJoined());

    // The quiet room has its properties and yet tells nobody: the diary stays empty.
    Network::OpenQuietRoom({{"NameLevel", "Level1"}});
    Steps(2);
    EXPECT_EQ(Room::Get("NameLevel", ""), "Level1");
    EXPECT_EQ(Diary::Take(), "");
  });
}

}  // namespace

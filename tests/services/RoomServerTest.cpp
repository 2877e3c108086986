/*
 * Feeds messages, good and damaged, to RoomServer and to the games that listen to it. GoodMessages
 * supplies the material: some tests send its entries by position to bring links into a room,
 * others hand the whole list to Fuzz. The server side is driven by Received, Closed and Advance,
 * and its answers are caught in callbacks. For the game side, Feed takes the place of a
 * connection: a test puts one message into it and steps the game once, so that each message is
 * handled before the next.
 */
#include "engine/core/content/Describe.h"
#include "engine/network/Link.h"
#include "services/rooms/RoomServer.h"
#include "support/Fuzz.h"
#include "support/Peer.h"
#include "support/TestRooms.h"

namespace {

/// One good message of every kind that a game sends.
std::vector<std::string> GoodMessages() {
  // The tests rely on positions in this list: 0 greets, 2 creates room "r", 3 joins it, and the
  // last one is a State message. New messages must go in between without moving these.
  std::vector<std::string> all;
  const NetProperties properties{
      {"a", 1}, {"b", ValueList{1.5f, "text", ValueList{Vector3::One}}}, {"c", IntTable{{"x", 1}}}};
  const auto add = [&](MessageWriter message, auto... parts) {
    (message.Add(parts), ...);
    all.push_back(message.Take());
  };
  // The type of each argument reaches Number unchanged, so spellings such as 1.0, 5u and
  // uint8_t{0} matter. The writer is returned by value, so that add can go on with it.
  const auto number = [](MessageWriter message, auto... numbers) { return (message.Number(numbers), ...), message; };
  const Entrant entrant{{"one", "two"}, properties};
  all.push_back(peer::Hello());
  add(number(MessageWriter(MessageKind::Ping), 1.0));
  all.push_back(peer::CreateRoom({.name = "r", .properties = properties, .shownInLobby = {"a"}}, entrant));
  all.push_back(peer::JoinRoom("r", entrant));
  all.push_back(peer::SearchRoom({.expected = {{"a", 1}}, .filter = "a = 1"}, entrant));
  add(MessageWriter(MessageKind::LeaveRoom));
  add(MessageWriter(MessageKind::SwitchGroups), Quaternion{}, Quaternion{});
  add(MessageWriter(MessageKind::RoomProperties, 1), properties);
  add(MessageWriter(MessageKind::PlayerProperties, 1), properties);
  add(number(MessageWriter(MessageKind::Listed, 1), false));
  add(number(MessageWriter(MessageKind::NewMaster, 1), 1));
  // The same number 100'001 is used below for destroying, calling and sending state, so that these
  // messages concern one object.
  add(MessageWriter(MessageKind::ObjectCreated, 1), ObjectCreation{.number = 100'001, .viewCount = 2, .path = "Probe"});
  add(number(MessageWriter(MessageKind::ObjectDestroyed, 1), 100'001));
  add(number(MessageWriter(MessageKind::TakenOver, 1), 5));
  MessageWriter call(MessageKind::Call, 1);
  call.Add(CallRoute{.isKept = true, .view = 100'001});
  call.Text("Say");
  add(number(call, 2), Value(3), Value("x"));
  add(number(MessageWriter(MessageKind::CallsForgotten, 1), 100'001));
  MessageWriter state(MessageKind::State, 1);
  state.Add(StateRoute{.view = 100'001});
  add(number(state, 5u, uint8_t{0}, 5u), Value(7));
  return all;
}

TEST(RoomServer, SurvivesAnyMessage) {
  Log::Redirect([](LogLevel, const std::string&) {});
  int sent = 0;
  RoomServer server([&](std::span<const int> links, std::string_view) { sent += static_cast<int>(links.size()); },
                    [](int) {});
  const std::vector<std::string> good = GoodMessages();
  int count = 0;
  // Even links create the room and odd ones join it. With a visit at every fifth message and eight
  // links, each link gets its turn: 5, 2, 7, 4, 1, 6, 3, 0.
  const auto visit = [&](int link) {  // the fuzz makes them leave all the time
    server.Received(link, good[0]);
    server.Received(link, good[link % 2 == 0 ? 2 : 3]);
  };
  Fuzz(good, 100'000, [&](const std::string& message) {
    const int link = ++count % 8;
    if (count % 5 == 0) visit(link);
    // The message below then comes from a link that has just been closed, which the server must
    // bear as well.
    if (count % 100 == 0) server.Closed(link);
    // The time is absolute and must not run backwards; 100'000 messages take it to 1000 seconds.
    server.Advance(count * 0.01);
    server.Received(link, message);
  });
  EXPECT_GT(sent, 20'000);  // it was not all refused at the door
  Log::Redirect(nullptr);
}

/// Links are numbered from 0 on, and each number comes again.
TEST(RoomServer, WhoComesBackIsTheSameAndFindsHisPlaceFree) {
  for (const int first : {0, 5}) {
    std::map<int, std::string> last;  // by link
    RoomServer server(
        [&](std::span<const int> links, std::string_view message) {
          if (message[0] == static_cast<char>(MessageKind::RoomList)) return;
          for (const int link : links) last[link] = message;
        },
        [](int) {});
    const auto greet = [&](int link, const std::string& token) {
      server.Received(link, peer::Hello({.version = "version", .token = token}));
      MessageReader answer(last[link]);
      EXPECT_EQ(answer.Number<MessageKind>(), MessageKind::Welcome);
      const Welcome welcome = answer.ReadWelcome();
      return std::pair(welcome.userId, welcome.token);
    };
    const auto [userId, token] = greet(first, "");
    // With room for one player, the second link can join only if the server knows him by his token
    // and gives up the place held by his first link, which was never closed.
    server.Received(first, peer::CreateRoom({.name = "r", .maxPlayers = 1}));
    for (const double time : {1, 1000, 2000}) server.Advance(time);
    EXPECT_EQ(greet(first + 1, token).first, userId);
    server.Received(first + 1, peer::JoinRoom("r"));
    EXPECT_EQ(last[first + 1][0], static_cast<char>(MessageKind::Joined)) << "with link " << first;
  }
}

TEST(RoomServer, WhoComesIntoTheLobbyKnowsTheRoomOfOneWhoWasSilent) {
  TestRooms rooms(1);
  const std::unique_ptr<Link> waiting = rooms.OpenLink(), guest = rooms.OpenLink();
  const ObjectCreation character{
      .number = viewNumbersPerMember + 1, .viewCount = 1, .personal = Personal::Character, .path = "character"};
  for (const std::string& message : {peer::Hello({.version = "test"}), peer::CreateRoom({.name = "r"}),
                                     peer::Said(MessageWriter(MessageKind::ObjectCreated, 0), character)})
    waiting->Send(message);
  // The host says nothing during these steps, so the room is missing from the list that the game
  // gets on arrival.
  rooms.Step(4 * 60);
  rooms.In(0, [] { Network::Connect("test"); });
  rooms.Step(60);
  EXPECT_TRUE(rooms.Ask(0, [] { return Network::RoomList().empty(); }));
  waiting->Send(peer::Ping());
  rooms.Step(30);
  // The game has not seen this room before, so the news must bring it the whole entry; the name is
  // checked for that reason.
  for (const std::string& message : {peer::Hello({.version = "test"}), peer::JoinRoom("r")}) guest->Send(message);
  rooms.Step(60);
  rooms.In(0, [] {
    ASSERT_EQ(Network::RoomList().size(), 1u);
    EXPECT_EQ(Network::RoomList()[0].name, "r");
  });
}

TEST(RoomServer, AFloodReachesNobodyForLong) {
  std::string log;
  Log::Redirect([&](LogLevel, const std::string& line) { log += line; });
  int heard[3] = {};
  RoomServer server(
      [&](std::span<const int> links, std::string_view message) {
        for (int link : links) heard[link] += message[0] == static_cast<char>(MessageKind::State);
      },
      [](int) {});
  const std::vector<std::string> good = GoodMessages();
  const std::string& state = good.back();
  for (int link : {1, 2}) {
    server.Received(link, good[0]);
    server.Received(link, good[link == 1 ? 2 : 3]);
  }
  const auto send = [&](int link, int count) {
    for (; count > 0; --count) server.Received(link, state);
  };
  // The clock stands still from here on, so nothing sent below can count as spread over time. The
  // first 5000 messages all pass; of the next 100'000 fewer than 2000 may, and then the sender is
  // dropped.
  server.Advance(5);
  send(1, 5000);  // ten seconds of a very busy game, held up on the way
  EXPECT_EQ(heard[2], 5000);
  send(1, 100'000);
  EXPECT_LT(heard[2], 7000);
  EXPECT_NE(log.find("more messages than any match needs"), std::string::npos);
  EXPECT_FALSE(server.Knows(1));
  server.Received(1, good[0]);
  // The room still exists because link 2 stayed in it, so link 1 joins instead of creating it
  // again.
  server.Received(1, good[3]);
  send(2, 100);
  EXPECT_EQ(heard[1], 100) << "the other player has a share of his own, and he may come back";
  Log::Redirect(nullptr);
}

/// Hands out what is put into it.
struct Feed : Link {
  // Holds one message at a time, and an empty string means that nothing has come.
  std::string next;
  State GetState() const override { return State::Open; }
  std::string Cause() const override { return ""; }
  void Send(std::string_view) override {}
  std::optional<Arrival> Receive() override {
    if (next.empty()) return std::nullopt;
    // The exchange empties next, so that a message is handed out once and not again at every step.
    return Arrival{std::exchange(next, {}), 1};
  }
  double Now() const override { return 1; }
  void Close() override {}
};

TEST(RoomServer, GamesSurviveAnyMessageToo) {
  Client client;
  client.Run([] {
    Log::Redirect([](LogLevel, const std::string&) {});
    Feed* feed = nullptr;
    Network::SetLinks([&] {
      auto made = std::make_unique<Feed>();
      // The network owns the link; this pointer is set anew whenever a link is made, since the old
      // one goes with its connection.
      feed = made.get();
      return made;
    });
    // What a server says in a room of two, where this game is the second.
    std::vector<std::string> good = GoodMessages();
    // Kinds below Welcome are left out, as they are requests to a server. The answers of a real
    // server are added by the callback below.
    std::erase_if(good, [](const std::string& m) { return m[0] < static_cast<char>(MessageKind::Welcome); });
    std::string welcome, joined;
    RoomServer server(
        [&](std::span<const int> links, std::string_view message) {
          good.emplace_back(message);
          if (message[0] == static_cast<char>(MessageKind::Welcome)) welcome = message;
          if (message[0] == static_cast<char>(MessageKind::Joined) && links[0] == 2) joined = message;
        },
        [](int) {});
    // A fresh list, because the positions in good no longer hold after the removal above.
    const std::vector<std::string> requests = GoodMessages();
    for (int link : {1, 2}) server.Received(link, requests[0]);
    server.Received(1, requests[2]);
    server.Received(2, requests[3]);

    int count = 0;
    Fuzz(good, 100'000, [&](const std::string& message) {
      // Damaged messages may throw the game out of its room, so at messages 1, 51, 101 and so on
      // it connects anew and hears the genuine Welcome and Joined again.
      if (++count % 50 == 1) {
        Network::Disconnect();
        Network::Connect("version");
        for (const std::string& step : {std::string(), welcome}) feed->next = step, Steps(1, 0);
        Network::JoinRoom("r");
        feed->next = joined;
        Steps(1, 0);
        EXPECT_TRUE(Room::IsJoined());
      }
      if (!feed) return;
      feed->next = message;
      Steps(1, 0);
    });
    Frame::Quit();
  });
}

/// Nobody waits in a room that his game could not take over.
GAME_TEST(RoomServer, AGameLeavesARoomThatItCannotRead) {
  Feed* feed = nullptr;
  Network::SetLinks([&] {
    auto made = std::make_unique<Feed>();
    feed = made.get();
    return made;
  });
  const auto hear = [&](const std::string& message) { feed->next = message, Steps(1, 0); };
  MessageWriter emptyList(MessageKind::RoomList);
  emptyList.Number(true), emptyList.Count(0);
  const std::string list = emptyList.Take();
  Network::Connect("version");
  Steps(1, 0);
  hear(peer::Said(MessageWriter(MessageKind::Welcome), Welcome{.time = 1}));
  hear(list);
  Network::JoinRoom("r");
  std::string why;
  Network::joinFailed.Add(SceneObject::Create("listener"), [&](RoomRefusal, const std::string& cause) { why = cause; });
  // A list of mostValues values is already too much for the room's properties. The game must give
  // the room up by itself, and is ready again once the next room list has come.
  hear(peer::Said(MessageWriter(MessageKind::Joined), RoomJoined{.properties = {{"a", ValueList(mostValues)}}}));
  EXPECT_FALSE(Room::IsJoined());
  hear(list);
  EXPECT_TRUE(Network::IsReady());
  EXPECT_EQ(why, "the room cannot be read: its lists hold too many values");
}

TEST(RoomServer, TellsAGameOfAnotherVersionToBeUpdated) {
  Log::Redirect([](LogLevel, const std::string&) {});
  // One version older and one newer: in both cases it is the game that counts as outdated.
  for (const int protocol : {protocolVersion - 1, protocolVersion + 1}) {
    std::string answer;
    RoomServer server([&](std::span<const int>, std::string_view message) { answer = message; }, [](int) {});
    // The sum is an int, and without the cast the braces would refuse to narrow it.
    server.Received(1, peer::Hello({.protocol = static_cast<uint16_t>(protocol)}));

    Client game;
    game.Run([&] {
      Feed* feed = nullptr;
      Network::SetLinks([&] {
        auto made = std::make_unique<Feed>();
        feed = made.get();
        return made;
      });
      Network::Connect("version");
      Steps(1, 0);
      EXPECT_FALSE(Network::IsOutdated());
      feed->next = answer;
      Steps(1, 0);
      EXPECT_TRUE(Network::IsOutdated()) << protocol;
    });
  }
  Log::Redirect(nullptr);
}

}  // namespace

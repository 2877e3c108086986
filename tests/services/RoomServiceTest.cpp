/*
 * Runs RoomService, EnetLink and RoomClock for real, the first two over sockets of this machine.
 * Since time cannot be stepped here, the tests poll through Wait, whose condition also does the
 * work of stepping games or serving hosts. Services are opened on port 0, so the system picks a
 * free port, which is then read back with Port. Where a well-behaved link is not enough, a bare
 * ENet host is used, which can ignore what arrives or skip a message.
 */
#include <enet/enet.h>

#include <chrono>

#include "engine/core/Scenes.h"
#include "engine/core/content/Resources.h"
#include "engine/network/EnetLink.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Packets.h"
#include "engine/network/Room.h"
#include "engine/store/Files.h"
#include "services/rooms/RoomClock.h"
#include "services/rooms/RoomService.h"
#include "support/GameTest.h"
#include "support/Peer.h"
#include "support/TemporaryFolder.h"

namespace {

/// Over real sockets, so that time cannot be stepped.
bool Wait(const std::function<bool()>& condition) {
  // The condition is tried at least once and then every 2 milliseconds. After 20 seconds without
  // success the result is false, so that a test fails instead of hanging.
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > end) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  }
  return true;
}

bool WaitFor(Client& game, const std::function<bool()>& condition) {
  return Wait([&] { return game.StepUntil(condition, 1 / 60.0f); });
}

TEST(RoomService, GamesMeetAndALateOneSeesTheSame) {
  auto service = std::make_unique<RoomService>("127.0.0.1", 0);
  // Larger than any single UDP datagram, so it has to travel in pieces and be put together again.
  const std::string large(200'000, 'x');
  Client games[3];
  // The games come one after another. The first makes the room, the crate and the large property
  // before the others join, so these learn of them only from what the room has kept.
  for (Client& game : games) {
    game.Run([&] {
      Resources::Register("Crate", [] {
        SceneObject& root = SceneObject::CreateTemplate("Crate");
        Resources::Add("Crate", root);
        root.Add<NetView>();
      });
      Network::SetServer({"localhost", service->Port()});
      Network::Connect("test");
    });
    ASSERT_TRUE(WaitFor(game, Network::IsReady));
    game.Run([&] { &game == games ? Network::CreateRoom({.name = "r"}) : Network::JoinRoom("r"); });
    ASSERT_TRUE(WaitFor(game, Room::IsJoined));
    if (&game == games)
      game.Run([&] {
        Network::Create("Crate", {1, 2, 3}, Quaternion::Identity);
        Room::Set("large", large);
      });
  }
  for (Client& game : games)
    EXPECT_TRUE(WaitFor(game, [&] {
      const Ref<SceneObject> crate = Scenes::FindObject("Crate(Copy)");
      return crate && crate->Position().y == 2 && Room::Get("large", "") == large && Room::PlayerCount() == 3;
    }));

  // The service ends while three games are connected, and each must notice that it has lost both
  // the connection and the room.
  service = nullptr;
  for (Client& game : games) EXPECT_TRUE(WaitFor(game, [] { return !Network::IsConnected() && !Room::IsJoined(); }));
}

TEST(EnetLink, IsHeardToTheLastWordAlsoByABusyServer) {
  ENetAddress address{};
  enet_address_set_host(&address, "127.0.0.1");
  const std::unique_ptr<ENetHost, decltype(&enet_host_destroy)> server(
      enet_host_create(&address, 1, packets::ChannelCount, 0, 0), &enet_host_destroy);
  // The address was given with port 0, so the port that was really bound has to be read back
  // before the link can use it.
  enet_socket_get_address(server->socket, &address);
  EnetLink link({"127.0.0.1", address.port}, 15);
  ENetEvent event;
  ASSERT_TRUE(Wait([&] { return enet_host_service(server.get(), &event, 0), link.GetState() == Link::State::Open; }));

  link.Send(MessageWriter(MessageKind::LeaveRoom).Bytes());
  link.Flush();
  link.Close();
  // The server is not served during this pause, so the message and the farewell are both waiting
  // when it looks again.
  std::this_thread::sleep_for(std::chrono::milliseconds(100));  // all that comes meanwhile is read at once
  bool isHeard = false;
  EXPECT_TRUE(Wait([&] {
    while (enet_host_service(server.get(), &event, 0) > 0) {
      if (event.type == ENET_EVENT_TYPE_DISCONNECT) return true;
      // Overwritten by every event, so at the disconnect it tells whether the event just before
      // was the message.
      isHeard = event.type == ENET_EVENT_TYPE_RECEIVE;
      if (isHeard) enet_packet_destroy(event.packet);
    }
    return false;
  }));
  EXPECT_TRUE(isHeard);
}

TEST(RoomClock, CountsOnWhereTheLastServicesWereWhileSomebodyPlayed) {
  const TemporaryFolder folder;
  const std::filesystem::path file = folder.path / "clock";
  const double day = 24 * 3600, now = static_cast<double>(std::time(nullptr));
  const auto nowAfter = [&](const std::string& note) {
    ReplaceFile(file, note, Durable::No);
    return RoomClock(file).Now();
  };
  // Read while there is no file yet, so this is what a clock shows when it starts afresh.
  const double anew = RoomClock(file).Now();
  // A note holds the clock's reading and the time at which it was written. One that is a day old,
  // a day ahead, without its time or unreadable is ignored.
  for (const std::string& note :
       {Join("250000 ", now - day), Join("250000 ", now + day), std::string("250000"), Join("x ", now)})
    EXPECT_NEAR(nowAfter(note), anew, 60) << note;
  // A note from 300 seconds ago is carried on: 250'000 + 300 = 250'300. The 60 seconds of
  // tolerance leave room for a slow machine.
  EXPECT_NEAR(nowAfter(Join("250000 ", now - 300)), 250'300, 60);
  RoomClock(file).Keep();
  EXPECT_NEAR(RoomClock(file).Now(), 250'300, 60);
}

TEST(RoomService, AGameGoesOnByAnotherWay) {
  RoomService service("127.0.0.1", 0);
  Client games[2];
  Link* way = nullptr;  // of the second game
  for (Client& game : games) {
    game.Run([&] {
      Network::SetLinks([&] {
        auto opened = std::make_unique<EnetLink>(ServiceAddress{"127.0.0.1", service.Port()});
        // Set at every opening, so after the loop it points to the link of the second game, which
        // opened last.
        way = opened.get();
        return opened;
      });
      Network::Connect("test");
    });
    ASSERT_TRUE(WaitFor(game, Network::IsReady));
    game.Run([&] { &game == games ? Network::CreateRoom({.name = "r"}) : Network::JoinRoom("r"); });
    ASSERT_TRUE(WaitFor(game, Room::IsJoined));
  }
  const auto isOld = [] {
    return Network::Time() > Room::Get<double>("since") + 1;
  };  // whoever has just come is let go
  games[1].Run([] { Room::Set("since", Network::Time()); });
  ASSERT_TRUE(WaitFor(games[1], isOld));
  // Closes the link beneath the game, without Network::Disconnect, so to the game it is a broken
  // connection. Both changes below are made after that and must still reach the other side.
  way->Close();
  games[0].Run([] { Room::Set("said", "meanwhile"); });
  games[1].Run([] { Room::Set("answered", true); });
  ASSERT_TRUE(Wait([&] {
    // The condition is never true, so this only steps the second game, which has to find its new
    // way while the first one waits.
    games[1].StepUntil([] { return false; }, 1 / 60.0f);
    return games[0].StepUntil([] { return Room::Get<bool>("answered"); }, 1 / 60.0f);
  }));
  games[1].Run([] {
    EXPECT_EQ(Room::Get("said", ""), "meanwhile");
    EXPECT_EQ(NetPlayer::Me().Number(), 2);
  });
}

TEST(RoomService, ASilentLinkIsGivenUp) {
  constexpr double limit = 1.5;
  RoomService service("127.0.0.1", 0, {}, limit);
  EnetLink link({"127.0.0.1", service.Port()}, limit);
  EXPECT_TRUE(Wait([&] { return link.GetState() == Link::State::Open; }));
  // ENet keeps one clock for the whole process, so this sets it back by a second for the service
  // and the link alike. The 0.9 seconds that follow are within the limit of 1.5, and the link must
  // stay open.
  enet_time_set(enet_time_get() - 1000);  // the machine's clock is set back
  std::this_thread::sleep_for(std::chrono::duration<double>(0.6 * limit));
  EXPECT_EQ(link.GetState(), Link::State::Open);
  link.SetKeptAlive(false);
  // 1.95 seconds without a sign of life are beyond the limit of 1.5, so the link is lost even
  // though it is kept alive again afterwards.
  std::this_thread::sleep_for(std::chrono::duration<double>(1.3 * limit));
  link.SetKeptAlive(true);
  EXPECT_TRUE(Wait([&] { return link.GetState() == Link::State::Closed; }));

  EnetLink nowhere({"127.0.0.1", 9}, limit);
  EXPECT_TRUE(Wait([&] { return nowhere.GetState() == Link::State::Closed; }));
  EXPECT_EQ(nowhere.Cause(), "the room service at 127.0.0.1:9 does not answer; is that port open for UDP?");
}

TEST(RoomService, WhatAGapHeldUpArrivesSoonAfterIt) {
  RoomService service("127.0.0.1", 0);
  ENetAddress address{.host = htonl(INADDR_LOOPBACK), .port = service.Port()};
  const std::shared_ptr<ENetHost> host(enet_host_create(nullptr, 1, packets::ChannelCount, 0, 0), enet_host_destroy);
  ENetPeer* peer = enet_host_connect(host.get(), &address, packets::ChannelCount, 0);
  const auto hears = [&](MessageKind kind) {
    // Takes at most one event per call and drops messages of other kinds, so it must be called
    // again and again, which also keeps the host sending and receiving.
    ENetEvent event;
    if (enet_host_service(host.get(), &event, 0) <= 0 || event.type != ENET_EVENT_TYPE_RECEIVE) return false;
    const bool isIt = event.packet->data[0] == static_cast<uint8_t>(kind);
    enet_packet_destroy(event.packet);
    return isIt;
  };
  const auto send = [&](const std::string& message) {
    enet_peer_send(peer, packets::ChannelOf(message), packets::Make(message));
  };
  ASSERT_TRUE(Wait([&] { return hears(MessageKind::Count), peer->state == ENET_PEER_STATE_CONNECTED; }));
  send(peer::Hello());
  send(peer::CreateRoom({.name = "r"}));
  ASSERT_TRUE(Wait([&] { return hears(MessageKind::Joined); }));

  const auto start = std::chrono::steady_clock::now();
  const auto hasPassed = [&](double seconds) {
    return std::chrono::steady_clock::now() - start > std::chrono::duration<double>(seconds);
  };
  // A result of 1 tells ENet that the datagram has been dealt with, so everything that arrives is
  // dropped, acknowledgements included. What the host sends still goes out.
  host->intercept = [](ENetHost*, ENetEvent*) { return 1; };
  send(peer::Ping());
  const auto speaks = [&] {  // as games do all the time
    if (enet_list_empty(&peer->outgoingCommands)) send(peer::Said(MessageWriter(MessageKind::State, 1), StateRoute{}));
    return true;
  };
  // The result of hears is thrown away; it is called to serve the host until the gap has lasted 3
  // seconds.
  ASSERT_TRUE(Wait([&] { return speaks(), hears(MessageKind::Count), hasPassed(3); }));
  host->intercept = nullptr;
  ASSERT_TRUE(Wait([&] { return speaks() && hears(MessageKind::Pong); }));
  // Measured from the start of the gap, so the answer has 1.5 seconds after its end, however long
  // ENet would wait to send again.
  EXPECT_FALSE(hasPassed(4.5));
}

TEST(RoomService, WhoLeavesOutAMessageCannotPileUpTheRest) {
  Log::Redirect([](LogLevel, const std::string&) {});
  RoomService service("127.0.0.1", 0);
  ENetAddress address{.host = htonl(INADDR_LOOPBACK), .port = service.Port()};
  const std::shared_ptr<ENetHost> host(enet_host_create(nullptr, 1, 1, 0, 0), enet_host_destroy);
  ENetPeer* peer = enet_host_connect(host.get(), &address, 1, 0);
  ENetEvent event;
  ASSERT_GT(enet_host_service(host.get(), &event, 5000), 0);
  // Skips one number in the sequence. ENet hands out reliable messages in order, so the service
  // waits for the one that never comes and has to hold all that follow.
  ++peer->channels[0].outgoingReliableSequenceNumber;
  for (int i = 0; i < 10'000; ++i) enet_peer_send(peer, 0, enet_packet_create("", 1, ENET_PACKET_FLAG_RELIABLE));
  // Who does not greet is given up too, but later.
  EXPECT_GT(enet_host_service(host.get(), &event, 3000), 0);
  EXPECT_EQ(event.type, ENET_EVENT_TYPE_DISCONNECT);
  Log::Redirect(nullptr);
}

/// Their own messages go on, so they are not silent.
TEST(RoomService, ManyWhoAcknowledgeNothingCannotPileUpWhatIsOnItsWay) {
  Log::Redirect([](LogLevel, const std::string&) {});
  constexpr int links = 40;
  constexpr double never = 1000;
  // With a silence limit of 1000 seconds, nobody can be dropped here merely for being quiet.
  RoomService service("127.0.0.1", 0, {}, never);

  EnetLink chatter({"127.0.0.1", service.Port()});
  std::map<MessageKind, int> heard;
  const auto hears = [&](MessageKind kind, int times) {
    while (const auto arrival = chatter.Receive()) ++heard[static_cast<MessageKind>(arrival->message[0])];
    return heard[kind] >= times;
  };
  ASSERT_TRUE(Wait([&] { return chatter.GetState() == Link::State::Open; }));
  chatter.Send(peer::Hello());
  chatter.Send(peer::CreateRoom({.name = "r"}));
  ASSERT_TRUE(Wait([&] { return hears(MessageKind::Joined, 1); }));

  ENetAddress address{.host = htonl(INADDR_LOOPBACK), .port = service.Port()};
  const std::shared_ptr<ENetHost> host(enet_host_create(nullptr, links, packets::ChannelCount, 0, 0),
                                       enet_host_destroy);
  const auto serve = [&] {
    ENetEvent event;
    while (enet_host_service(host.get(), &event, 0) > 0) {
      if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
      if (event.type != ENET_EVENT_TYPE_CONNECT) continue;
      for (const std::string& message : {peer::Hello(), peer::JoinRoom("r")})
        enet_peer_send(event.peer, packets::Events, packets::Make(message));
    }
  };
  for (int i = 0; i < links; ++i)
    enet_peer_timeout(enet_host_connect(host.get(), &address, packets::ChannelCount, 0), 0, 1e6, 1e6);
  ASSERT_TRUE(Wait([&] { return serve(), hears(MessageKind::PlayerEntered, links); }));

  host->intercept = [](ENetHost*, ENetEvent*) { return 1; };  // hears nothing any more
  MessageWriter news(MessageKind::PlayerProperties, 1);
  news.Add(NetProperties{{"a", 1}});
  // Each message goes to 40 links that acknowledge nothing, which makes 120,000 messages on their
  // way. The service must part with at least one of them, and the chatter hears of it as
  // PlayerLeft.
  for (int i = 0; i < 3000; ++i) chatter.Send(news.Bytes());
  EXPECT_TRUE(Wait([&] { return serve(), hears(MessageKind::PlayerLeft, 1); }));
  Log::Redirect(nullptr);
}

}  // namespace

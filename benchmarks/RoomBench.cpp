/*
 * Measures the room server from outside, with bots that speak its protocol over ENet, and from
 * inside, where its classes are called without sockets. For the first kind a server program is
 * started, and Bots connect, enter rooms and count the states they hear; BareRelay carries the
 * same traffic without rooms as a yardstick. For the second kind callbacks take the place of the
 * network: FullRoom counts what each member hears, and Feed hands the server's messages to the one
 * game. Waiting loops of the bots run until the expected number has arrived.
 */
#include <enet/enet.h>

#include <atomic>
#include <chrono>
#include <deque>
#include <thread>

#include "benchmarks/Bench.h"
#include "benchmarks/ServeProgram.h"
#include "engine/Frame.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Link.h"
#include "engine/network/Messages.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Packets.h"
#include "engine/network/StateStream.h"
#include "services/rooms/LastingLinks.h"
#include "support/Peer.h"

namespace {

/// A state of 100 bytes, stamped with the moment when it left.
std::string StateMessage() {
  MessageWriter message(MessageKind::State, 1);
  message.Add(StateRoute{.view = 1});
  message.ByteWriter::Number(Clock::SteadyTime());
  // Stamp and filler make up the 100 bytes; the header and the route come on top.
  message.Raw(std::string(100 - sizeof(double), 'x'));
  return message.Take();
}
// The stamp is expected 9 bytes after the header, so this offset has to follow any change to what
// StateMessage writes before it. The bytes are copied because they may lie at an address that does
// not suit a double.
double StampOf(std::string_view message) {
  double stamp;
  std::memcpy(&stamp, message.data() + EventHeader::size + 9, sizeof stamp);
  return stamp;
}

/// ENet alone: passes each message on to the other nine of ten links.
class BareRelay {
 public:
  BareRelay() {
    // The port stays 0, so the system picks a free one, which is read back from the host.
    ENetAddress address{};
    enet_address_set_host(&address, "127.0.0.1");
    _host = enet_host_create(&address, 2000, packets::ChannelCount, 0, 0);
    port = _host->address.port;
    // Started last, as the thread uses the host at once.
    _thread = std::thread([this] {
      while (!_isEnding) Serve();
    });
  }
  ~BareRelay() {
    // Serve waits 5 ms at most for an event, so the thread soon sees the flag. It has to end
    // before the host it uses is destroyed.
    _isEnding = true;
    _thread.join();
    enet_host_destroy(_host);
  }
  uint16_t port;
  std::atomic<int> connected = 0;

 private:
  void Serve() {
    ENetEvent event;
    for (int has = enet_host_service(_host, &event, 5); has > 0; has = enet_host_check_events(_host, &event)) {
      if (event.type == ENET_EVENT_TYPE_CONNECT) {
        // With a deceleration of 0 ENet's throttle does not fall, and so drops no unreliable
        // packets when the round trips get longer.
        enet_peer_throttle_configure(event.peer, ENET_PEER_PACKET_THROTTLE_INTERVAL, ENET_PEER_PACKET_THROTTLE_SCALE,
                                     0);
        ++connected;
      }
      if (event.type != ENET_EVENT_TYPE_RECEIVE) continue;
      // Ten neighbouring slots make a group: slot 37 passes its messages on to 30 to 39, except
      // itself.
      const auto sender = event.peer - _host->peers, first = sender / 10 * 10;
      // One new packet goes to all nine, and ENet frees it after the last of them; the received
      // one belongs to this loop, which destroys it below.
      ENetPacket* packet = packets::Make({reinterpret_cast<char*>(event.packet->data), event.packet->dataLength});
      for (auto i = first; i < first + 10; ++i)
        if (i != sender) enet_peer_send(&_host->peers[i], packets::States, packet);
      enet_packet_destroy(event.packet);
    }
    enet_host_flush(_host);
  }

  ENetHost* _host;
  std::atomic<bool> _isEnding = false;
  std::thread _thread;
};

/// Players without a game, ten to a room. Those of a room share a socket and an address, which may say only so much.
class Bots {
 public:
  // Returns only when all are connected. The count should be a multiple of ten, because EnterRooms
  // and Exchange reckon with full rooms.
  Bots(uint16_t port, int count, int firstRoom = 0) : _firstRoom(firstRoom) {
    ENetAddress address{};
    enet_address_set_host(&address, "127.0.0.1");
    address.port = port;
    for (int i = 0; i < count; ++i) {
      // Bot 37 belongs to the fourth host, whose address ends in 4.
      if (i % 10 == 0) {
        ENetAddress own{};
        enet_address_set_host(&own, ("127.0.1." + std::to_string(i / 10 + 1)).c_str());
        _hosts.push_back(enet_host_create(&own, 10, packets::ChannelCount, 0, 0));
        enet_socket_set_option(_hosts.back()->socket, ENET_SOCKOPT_RCVBUF, 1024 * 1024);  // no state gets lost
      }
      _peers.push_back(enet_host_connect(_hosts.back(), &address, packets::ChannelCount, 0));
    }
    while (_connected < count) Serve();
  }
  ~Bots() {
    // Peers are part of their hosts, so they take their leave before the hosts are destroyed.
    for (ENetPeer* peer : _peers) enet_peer_disconnect_now(peer, 0);
    for (ENetHost* host : _hosts) enet_host_destroy(host);
  }

  int Count() const { return static_cast<int>(_peers.size()); }

  void EnterRooms() {
    for (int i = 0; i < Count(); ++i) Send(i, peer::Hello());
    for (int rank = 0; rank < 10; ++rank) {  // the first ones make the rooms
      // One rank of all rooms at a time: of 100 bots the ten first ones create rooms, and nobody
      // asks to join before ten have been let in.
      for (int i = rank; i < Count(); i += 10) {
        const std::string name = std::to_string(_firstRoom + i / 10);
        Send(i, rank == 0 ? peer::CreateRoom({.name = name}) : peer::JoinRoom(name));
      }
      while (_joined < (rank + 1) * Count() / 10) Serve();
    }
  }

  void Send(int bot, std::string_view message) {
    enet_peer_send(_peers[bot], packets::ChannelOf(message), packets::Make(message));
  }

  void Serve() {
    bool isQuiet = true;
    for (ENetHost* host : _hosts) {
      ENetEvent event;
      // A timeout of 0, since waiting on one quiet host would hold up the others. The pause comes
      // below, when all are quiet.
      for (int has = enet_host_service(host, &event, 0); has > 0; has = enet_host_check_events(host, &event)) {
        isQuiet = false;
        Take(event);
      }
    }
    if (isQuiet) std::this_thread::sleep_for(std::chrono::microseconds(100));
  }

  /// Each one says something, so often, and all wait until everybody has heard it.
  void Exchange(int rounds) {
    const std::string message = StateMessage();
    for (; rounds > 0; --rounds) {
      // For 100 bots these are 900 more states a round. A lost one would keep the loop waiting,
      // hence the large receive buffers.
      const int all = states + 9 * Count();
      for (int i = 0; i < Count(); ++i) Send(i, message);
      while (states < all) Serve();
    }
    // One message serves all rounds, so its stamp says nothing about a single sending.
    delays.clear();
  }

  int states = 0;
  std::vector<double> delays;

 private:
  void Take(const ENetEvent& event) {
    _connected += event.type == ENET_EVENT_TYPE_CONNECT;
    if (event.type != ENET_EVENT_TYPE_RECEIVE) return;
    const std::string_view message(reinterpret_cast<char*>(event.packet->data), event.packet->dataLength);
    _joined += message[0] == static_cast<char>(MessageKind::Joined);
    if (message[0] == static_cast<char>(MessageKind::State)) {
      ++states;
      delays.push_back(Clock::SteadyTime() - StampOf(message));
    }
    // The message is a view into the packet, which can therefore go only now.
    enet_packet_destroy(event.packet);
  }

  std::vector<ENetHost*> _hosts;
  std::vector<ENetPeer*> _peers;
  int _firstRoom;
  int _connected = 0, _joined = 0;
};

BENCH("messages relayed in rooms of 10, against ENet alone between as many peers", "at least x", 0.6) {
  const ServeProgram serve;
  BareRelay relay;
  Bots players(serve.port, 100), peers(relay.port, 100);
  players.EnterRooms();
  while (relay.connected < peers.Count()) peers.Serve();  // it passes nothing on to those it does not know yet
  // A run is 20 rounds of 100 states, each heard by nine others: 18,000 deliveries on either side.
  return Ratio([&] { peers.Exchange(20); }, [&] { players.Exchange(20); });
}

struct Load {
  // The delay is in milliseconds; cores are the processor seconds that the server uses per second
  // of load.
  double medianDelay, cores;
};

/// 500 players with 30 states a second each, for a while.
const Load& FullLoad() {
  // Static, so that the load runs once and both benchmarks read the same result.
  static const Load load = [] {
    constexpr int threads = 5, perThread = 100, rate = 30;
    constexpr double seconds = 4;
    const ServeProgram serve;
    std::vector<double> delays[threads];
    std::atomic<int> ready = 0;
    std::atomic<double> before = 0;
    std::vector<std::thread> all;
    for (int t = 0; t < threads; ++t)
      all.emplace_back([&, t] {
        // The third thread names its rooms from 200 on; without such an offset the threads would
        // ask for the same names.
        Bots bots(serve.port, perThread, t * 100);
        bots.EnterRooms();
        // A barrier: those who are ready go on serving their connections until the last thread is
        // ready too.
        for (++ready; ready < threads;) bots.Serve();
        // Read after the barrier, so that connecting and entering the rooms do not count as work.
        if (t == 0) before = serve.CpuSeconds();
        const double start = Clock::SteadyTime();
        // The number due follows from the time that has passed: after 0.01 seconds, 30 states for
        // the 100 bots of a thread. A late turn is caught up in the next.
        for (int sent = 0; Clock::SteadyTime() < start + seconds;) {
          // Evenly spread, as players are.
          for (; sent < (Clock::SteadyTime() - start) * rate * bots.Count(); ++sent)
            bots.Send(sent % bots.Count(), StateMessage());
          bots.Serve();
        }
        delays[t] = std::move(bots.delays);
      });
    for (std::thread& thread : all) thread.join();
    const double cores = (serve.CpuSeconds() - before) / seconds;
    std::vector<double> sorted;
    // Delays are in the order of arrival, so dropping the first half of each thread's leaves out
    // the start.
    for (const auto& some : delays) sorted.insert(sorted.end(), some.begin() + some.size() / 2, some.end());
    std::ranges::sort(sorted);
    return Load{sorted[sorted.size() / 2] * 1000, cores};
  }();
  return load;
}

BENCH("room server with 500 players in rooms of 10, 30 states a second each: median delay", "ms", 5) {
  return FullLoad().medianDelay;
}
BENCH("room server with 500 players in rooms of 10, 30 states a second each: work", "cores", 1) {
  return FullLoad().cores;
}

BENCH("memory of the room server for each idle player", "KB", 4) {
  const ServeProgram serve;
  {
    // Ten players come and go first, so that what the server sets up once is already in the figure
    // taken before.
    Bots first(serve.port, 10, 1000);
  }
  const double before = serve.Kilobytes();
  Bots bots(serve.port, 500);
  bots.EnterRooms();
  return (serve.Kilobytes() - before) / 500;
}

/// A full room without sockets, in which everybody speaks in turn and all others hear it.
class FullRoom {
 public:
  FullRoom() {
    for (int link = 0; link < members; ++link) {
      _server.Received(link, peer::Hello());
      _server.Received(link, link == 0 ? peer::CreateRoom({.name = "r"}) : peer::JoinRoom("r"));
    }
    Speak();
  }

  // The server runs on the time given to it, which moves on by one second a round. At the end each
  // member reports by a ping how much it has heard so far.
  void Speak() {
    for (int link = 0; link < members; ++link) _server.Received(link, _call);
    _server.Advance(_time += 1);
    for (int link = 0; link < members; ++link) _server.Received(link, peer::Ping(_time, _heard[link]));
  }

 private:
  static constexpr int members = budgets::membersOfRoom;

  void Hear(int link, std::string_view message) {
    // The count starts anew with the Joined message, which is then counted itself.
    if (message[0] == static_cast<char>(MessageKind::Joined)) _heard[link] = 0;
    _heard[link] += Backlog::Counts(message);
  }

  // Declared before the server, whose callback writes to it.
  std::vector<uint32_t> _heard = std::vector<uint32_t>(members);
  LastingLinks _server{[this](std::span<const int> links, std::string_view message) {
                         for (const int link : links) Hear(link, message);
                       },
                       [](int) {}};
  double _time = 1;
  const std::string _call = peer::Said(MessageWriter(MessageKind::Call, 1), CallRoute{.view = 1}, Value(100));
};

BENCH("a call to 63 others in a room, without the sockets", "µs", 5) {
  FullRoom room;
  // Milliseconds for a round become microseconds for one speaker: 0.32 ms among 64 members would
  // be 5.
  return Milliseconds([&] { room.Speak(); }) * 1000 / budgets::membersOfRoom;
}

// --- One game ---

/// As much as a character says of itself.
class Character : public Component, public Streamed {
 public:
  void WriteState(StateWriter& state) override {
    // ReadState has to take the same values in the same order and types. The six numbers at the
    // end add 115 to its sum for each state.
    state.Write(object.Position(), object.Rotation(), Network::Time(), false, false, false, 100, 1, 2, 3, 4, 5);
  }
  void ReadState(StateReader& state) override {
    object.SetPosition(state.Read<Vector3>());
    object.SetRotation(state.Read<Quaternion>());
    state.Read<double>();
    for (int i = 0; i < 3; ++i) state.Read<bool>();
    for (int i = 0; i < 6; ++i) sum += state.Read<int32_t>();
  }
  int sum = 0;
};
DESCRIBE(Character, Component) {}

/// Brings the same messages every frame.
struct Feed : Link {
  std::deque<std::string> next;
  State GetState() const override { return State::Open; }
  std::string Cause() const override { return ""; }
  // Keeps the last message alone, which the benchmark passes to the server and later copies as a
  // state.
  void Send(std::string_view message) override { sent = message; }
  std::optional<Arrival> Receive() override {
    if (next.empty()) return std::nullopt;
    Arrival arrival{std::move(next.front()), 1};
    next.pop_front();
    return arrival;
  }
  double Now() const override { return 1; }
  void Close() override {}
  std::string sent;
};

BENCH("networking of one game in a room of 20, per frame", "ms", 0.015) {
  Resources::Register("Character", [] {
    SceneObject& root = SceneObject::CreateTemplate("Character");
    Resources::Add("Character", root);
    root.Add<NetView>().streamed.push_back(root.Add<Character>());
  });
  // The network gets the link itself; this pointer is good only while that link lives.
  Feed* feed = nullptr;
  Network::SetLinks([&] {
    auto made = std::make_unique<Feed>();
    feed = made.get();
    return made;
  });
  // A server with 19 other players, heard by this game as link 0.
  RoomServer server(
      [&](std::span<const int> links, std::string_view message) {
        if (std::ranges::find(links, 0) != links.end()) feed->next.emplace_back(message);
      },
      [](int) {});
  // One exchange: the server gets the game's last message as link 0, and the next frame reads the
  // answers that were queued.
  const auto pass = [&] {
    server.Received(0, feed->sent);
    Frame::Step(0.02f);
  };
  Network::Connect("version");
  Frame::Step(0.02f);
  pass();
  Network::CreateRoom({.name = "r"});
  pass();
  std::vector<std::string> states;
  for (int link = 1; link < 20; ++link) {
    server.Received(link, peer::Hello());
    server.Received(link, peer::JoinRoom("r"));
    MessageWriter create(MessageKind::ObjectCreated, 1);
    // The game on link 0 is player 1, so link n is player n + 1, and link 1 takes its view number
    // from the range of player 2.
    const int number = (link + 1) * viewNumbersPerMember + 1;
    create.Add(ObjectCreation{.number = number, .viewCount = 1, .path = "Character"});
    server.Received(link, create.Bytes());
  }
  Network::Create("Character", {}, {});
  // After these two frames the last message sent is expected to be the own character's state,
  // which the loop below copies for the others.
  Frame::Step(0.02f);
  Frame::Step(0.04f);
  for (int player = 2; player <= 20; ++player) {  // they say what the own character says
    std::string state = feed->sent;
    // Only the sender in the header and the view number right after it are replaced; the rest
    // stays as the own character said it.
    EventHeader{.kind = MessageKind::State, .sender = player, .time = 1}.WriteInto(state);
    const int number = player * viewNumbersPerMember + 1;
    std::memcpy(state.data() + EventHeader::size, &number, sizeof number);
    states.push_back(state);
  }
  const Character& last = *Scenes::FindAll<Character>().back();
  const double time = Milliseconds([&] {
    // Filled anew for each run, because Receive empties the queue.
    feed->next.assign(states.begin(), states.end());
    Frame::Step(0.04f);
  });
  // If no state reached that character, the result is far above the limit instead of deceptively
  // low.
  return last.sum > 0 ? time : 1e9;
}

}  // namespace

#include <arpa/inet.h>
#include <enet/enet.h>

#include <atomic>
#include <chrono>
#include <list>
#include <optional>
#include <thread>

#include "engine/core/Clock.h"
#include "engine/network/EnetLink.h"
#include "engine/network/Packets.h"
#include "net/properties/PlayerPropsKeys.h"
#include "support/Peer.h"
#include "support/Serve.h"

/// One peer does all that he can think of to the services on this machine, from an address of his own.
namespace siege {

using namespace std::chrono_literals;

using peer::CreateRoom;
using peer::JoinRoom;
using peer::Said;

constexpr const char* peersAddress = "127.0.0.2";

std::string Hello() { return peer::Hello({.version = "siege"}); }

const std::vector<std::string> strangers = [] {
  std::vector<std::string> names;
  for (int i = 0; i < 60; ++i) names.push_back(ToText(i));
  return names;
}();

std::string Numbers(MessageWriter message, auto... numbers) {
  (message.Number(numbers), ...);
  return message.Take();
}

std::string KeptCall(int view) {
  return Said(MessageWriter(MessageKind::Call, 0), CallRoute{.isKept = true, .view = view});
}

using Messages = std::vector<std::string>;

void Repeat(Messages& messages, int count, const std::string& message) {
  messages.insert(messages.end(), count, message);
}

const std::string large(250'000, 'x');

/// From the lobby and from rooms of his own, by the turn.
Messages Mischief(int turn) {
  const std::string leave = Said(MessageWriter(MessageKind::LeaveRoom));
  Messages said{Hello()};
  const auto search = [](std::string filter) { return peer::SearchRoom({.filter = std::move(filter)}); };
  switch (turn % 13) {
    case 0:
      return {};
    case 10:  // full of people who never come
      return {Hello(), CreateRoom({.maxPlayers = 64}, {strangers})};
    case 12:  // back with a ticket that was guessed, or cut short
      said = {Said(MessageWriter(MessageKind::Ticket)), Said(MessageWriter(MessageKind::Ping)), ""};
      Repeat(said, 3000, Said(MessageWriter(MessageKind::Ticket), Ticket{turn, "guess"}));
      break;
    case 11:
      Repeat(said, 3000, peer::SearchRoom({}, {strangers}));
      break;
    case 1:
      return {Hello(), CreateRoom({.properties = {{"a", large}}, .shownInLobby = {"a"}})};
    case 2:
      return {Hello(),
              CreateRoom({.properties = {{"a", large.substr(0, 480)}, {"b", ValueList(3500)}}, .shownInLobby = {"a"}})};
    case 3:
      return {Hello(), CreateRoom({.properties = {{"a", ValueList(250'000)}}})};
    case 4:
      Repeat(said, 15'000, leave);
      break;
    case 5:
      Repeat(said, 3000, search("a = 1"));
      break;
    case 6: {
      std::string filter = "a = 1";
      while (filter.size() < 240'000) filter += " OR a = 1";
      Repeat(said, 20, search(filter));
      break;
    }
    case 7:
      said.push_back(CreateRoom({}));
      Repeat(said, 10'000, KeptCall(1));
      break;
    case 8:  // its entry in everybody's list changes again and again
      said.push_back(CreateRoom({.shownInLobby = {"a"}}));
      for (int i = 0; i < 500; ++i)
        said.push_back(Said(MessageWriter(MessageKind::RoomProperties, 0), NetProperties{{"a", i}}));
      break;
    default:
      said.push_back(CreateRoom({}));
      for (int i = 0; i < 5; ++i)
        said.push_back(Said(MessageWriter(MessageKind::RoomProperties, 0), NetProperties{{ToText(i), large}}));
  }
  return said;
}

/// As a member of that room.
Messages MischiefAmong(const std::string& room, int turn) {
  Messages said{Hello(), JoinRoom(room)};
  switch (turn % 9) {
    case 8:  // more than slow links carry
      Repeat(said, 300, Said(MessageWriter(MessageKind::Call, 0), CallRoute{.view = 1}) + large.substr(0, 20'000));
      break;
    case 6:  // each within his limit, and together more than a game reads
      said.push_back(
          Said(MessageWriter(MessageKind::RoomProperties, 0), NetProperties{{ToText(turn), ValueList(3900)}}));
      break;
    case 7:
      for (const char* key : {"StartRaceTime", "FinalCountDown"})
        Repeat(said, 100, Said(MessageWriter(MessageKind::RoomProperties, 0), NetProperties{{key, 1.0f}}));
      Repeat(said, 100, Numbers(MessageWriter(MessageKind::Listed, 0), false));
      break;
    case 0:
      Repeat(said, 1900, KeptCall(1));  // as many as he may
      break;
    case 1:
      Repeat(said, 1900, Numbers(MessageWriter(MessageKind::CallsForgotten, 0), int32_t{1}));
      break;
    case 2:
      Repeat(said, 15'000, Numbers(MessageWriter(MessageKind::State, 1), int32_t{1}, uint8_t{0}));
      break;
    case 3:
      for (const char* key : {"EndRoundTime", "TimerStarted", "One", "VictoryPointAwards", "EndBrawlfield"})
        Repeat(said, 300,
               Said(MessageWriter(MessageKind::RoomProperties, 0),
                    NetProperties{{key, Value()}, {"b", large.substr(0, 900)}}));
      break;
    case 4:
      for (int view = 0; view < 300; ++view)
        said.push_back(Numbers(MessageWriter(MessageKind::ObjectDestroyed, 0), viewNumbersPerMember + view));
      break;
    default:
      for (const MessageKind kind : {MessageKind::NewMaster, MessageKind::TakenOver})
        Repeat(said, 900, Numbers(MessageWriter(kind, 0), int32_t{2}));
  }
  return said;
}

/// Links that come, say their part and, sooner or later, are dropped.
void Attack(std::stop_token stop, uint16_t port, int links, std::function<Messages(int turn)> mischief) {
  ENetAddress own{}, server{.port = port};
  enet_address_set_host(&own, peersAddress);
  enet_address_set_host(&server, "127.0.0.1");
  ENetHost* host = enet_host_create(&own, links, packets::ChannelCount, 0, 0);
  for (int turn = 0; !stop.stop_requested();) {
    if (ENetPeer* peer = enet_host_connect(host, &server, packets::ChannelCount, 0))
      enet_peer_timeout(peer, 0, 2000, 2000);
    ENetEvent event;
    if (enet_host_service(host, &event, 1) <= 0) continue;
    do {
      if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
      if (event.type != ENET_EVENT_TYPE_CONNECT) continue;
      ++turn;
      if (turn % 16 == 5) ++event.peer->channels[0].outgoingReliableSequenceNumber;  // a gap, so all have to wait
      for (const std::string& message : mischief(turn))
        enet_peer_send(event.peer, packets::ChannelOf(message), packets::Make(message));
      if (turn % 4 == 2) enet_peer_disconnect_later(event.peer, 0);  // abandons his room
    } while (enet_host_check_events(host, &event) > 0);
  }
  enet_host_destroy(host);
}

/// Links that nobody finishes, as if in the names of others, and links that end as soon as they stand.
void ComeAndGo(std::stop_token stop, uint16_t port) {
  ENetAddress server{.port = port};
  enet_address_set_host(&server, "127.0.0.1");
  for (int turn = 0; !stop.stop_requested(); ++turn) {
    constexpr int links = 100;
    ENetAddress own{};
    enet_address_set_host(&own, Join("127.0.1.", turn % 250).c_str());
    ENetHost* host = enet_host_create(&own, links, packets::ChannelCount, 0, 0);
    for (int i = 0; i < links; ++i) enet_host_connect(host, &server, packets::ChannelCount, 0);
    enet_host_flush(host);
    ENetEvent event;
    while (turn % 4 == 0 && enet_host_service(host, &event, 20) > 0) {
      enet_host_flush(host);
      enet_peer_disconnect_now(event.peer, 0);
    }
    enet_host_destroy(host);
    std::this_thread::sleep_for(20ms);
  }
}

/// Members of that room who confirm nothing that they are told, again and again.
void StayDeaf(std::stop_token stop, uint16_t port, std::string room) {
  constexpr int links = 10;
  constexpr uint32_t never = 1e6;
  ENetAddress own{}, server{.port = port};
  enet_address_set_host(&own, peersAddress);
  enet_address_set_host(&server, "127.0.0.1");
  while (!stop.stop_requested()) {
    ENetHost* host = enet_host_create(&own, links, packets::ChannelCount, 0, 0);
    for (int i = 0; i < links; ++i)
      enet_peer_timeout(enet_host_connect(host, &server, packets::ChannelCount, 0), 0, never, never);
    const double start = Clock::SteadyTime();
    for (double now = start; now < start + 8 && !stop.stop_requested(); now = Clock::SteadyTime()) {
      if (now > start + 1) host->intercept = [](ENetHost*, ENetEvent*) { return 1; };
      ENetEvent event;
      if (enet_host_service(host, &event, 10) <= 0) continue;
      if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
      if (event.type == ENET_EVENT_TYPE_CONNECT)
        for (const std::string& message : {Hello(), JoinRoom(room)})
          enet_peer_send(event.peer, packets::Events, packets::Make(message));
    }
    enet_host_destroy(host);
  }
}

/// Players who stand in the lobby, hear its news and say nothing. Counts the links that they lose.
void WaitInLobby(std::stop_token stop, uint16_t port, int players, std::atomic<int>& lost) {
  ENetAddress server{.port = port};
  enet_address_set_host(&server, "127.0.0.1");
  ENetHost* host = enet_host_create(nullptr, players, packets::ChannelCount, 0, 0);
  for (int i = 0; i < players; ++i) enet_host_connect(host, &server, packets::ChannelCount, 0);
  while (!stop.stop_requested()) {
    ENetEvent event;
    if (enet_host_service(host, &event, 10) <= 0) continue;
    if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
    if (event.type == ENET_EVENT_TYPE_CONNECT) enet_peer_send(event.peer, 0, packets::Make(Hello()));
    if (event.type == ENET_EVENT_TYPE_DISCONNECT) ++lost;
  }
  enet_host_destroy(host);
}

class WebConnection {
 public:
  WebConnection(const char* from, uint16_t port, int patienceSeconds = 5) {
    const sockaddr_in own{AF_INET, 0, {inet_addr(from)}}, server{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}};
    const timeval patience{patienceSeconds, 0};
    for (const int option : {SO_RCVTIMEO, SO_SNDTIMEO})
      setsockopt(_socket, SOL_SOCKET, option, &patience, sizeof patience);
    if (bind(_socket, reinterpret_cast<const sockaddr*>(&own), sizeof own) == 0)
      std::ignore = connect(_socket, reinterpret_cast<const sockaddr*>(&server), sizeof server);
  }
  ~WebConnection() { close(_socket); }

  bool Send(const std::string& bytes) const { return send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL) > 0; }
  bool IsAnswered() const {
    char status[13] = "";
    recv(_socket, status, 12, MSG_WAITALL);
    return std::string_view(status) == "HTTP/1.1 200";
  }
  bool IsOpen() const {
    char byte;
    return recv(_socket, &byte, 1, MSG_PEEK | MSG_DONTWAIT) < 0 && errno == EAGAIN;
  }

 private:
  int _socket = socket(AF_INET, SOCK_STREAM, 0);
};

const std::string get = "GET /ravlo-config/android/CurrentVersion.json HTTP/1.1\r\n";

void AttackWeb(std::stop_token stop, uint16_t port) {
  const std::string post = "POST /ravlo/action.php HTTP/1.1\r\n", filling(100'000, 'f');
  const std::string heads[] = {"",
                               get,
                               post + "\r\n",
                               post + "Transfer-Encoding: chunked\r\n\r\n",
                               post + "Content-Encoding: br\r\nContent-Length: 600\r\n\r\n",
                               get + "Range: bytes=0-,0-,0-,0-\r\n\r\n"};
  const std::string bundle = "GET /Release_Android_21.08.2018/game HTTP/1.1\r\n\r\n";
  std::list<WebConnection> slow;
  while (!stop.stop_requested()) {
    slow.emplace_back(peersAddress, port);
    if (slow.size() % 2 == 0) slow.back().Send(bundle);  // and reads nothing of it
    if (slow.size() > 200) slow.pop_front();
    for (const WebConnection& connection : slow) connection.Send("G");
    for (const std::string& head : heads) {
      const WebConnection connection(peersAddress, port);
      connection.Send(head);
      for (int i = 0; i < 1000 && connection.Send(filling); ++i) continue;
    }
    std::this_thread::sleep_for(20ms);
  }
}

using Rest = std::function<void()>;
const Rest doze = [] { std::this_thread::sleep_for(1ms); };

/// An honest game. It looks for news after each rest, and gives up after many.
class Guest {
 public:
  explicit Guest(const ServiceAddress& services, Rest rest = doze) : _rest(std::move(rest)) {
    constexpr int mostTries = 5;
    for (int tries = 0; tries < mostTries && !IsWelcome(services); ++tries) _link.reset();
    if (!_link) throw std::runtime_error("an honest game found no way in");
  }

  void Say(const std::string& message) { _link->Send(message); }
  std::optional<Link::Arrival> Receive() { return _link->Receive(); }
  /// The next of that kind whose bytes end so.
  std::string Await(MessageKind kind, std::string_view end = "") {
    for (int rests = 0; rests < patience; ++rests, _rest())
      while (const auto arrival = _link->Receive())
        if (arrival->message[0] == static_cast<char>(kind) && arrival->message.ends_with(end)) return arrival->message;
    throw std::runtime_error(Join("an honest game waited in vain for a message of kind ", static_cast<int>(kind),
                                  " ending with ", end, "; ", _link->Cause()));
  }

 private:
  /// On a busy machine his way may be given up with the half-open ones of others. Then he takes another, as games do.
  bool IsWelcome(const ServiceAddress& services) {
    _link.emplace(services);
    while (_link->GetState() == Link::State::Opening) std::this_thread::sleep_for(1ms);
    Say(Hello());
    for (int rests = 0; rests < patience && _link->GetState() == Link::State::Open; ++rests, _rest())
      while (const auto arrival = _link->Receive())
        if (arrival->message[0] == static_cast<char>(MessageKind::RoomList)) return true;
    return false;
  }

  static constexpr int patience = 10'000;  // rests
  std::optional<EnetLink> _link;
  Rest _rest;
};

/// Two who count aloud, each after the other.
struct Pair {
  Guest one, other;

  Pair(const ServiceAddress& services, const std::string& room, const Rest& rest = doze)
      : one(services, rest), other(services, rest) {
    one.Say(CreateRoom({.name = room, .properties = {{"EndBrawlfield", false}}}));
    one.Await(MessageKind::Joined);
    other.Say(JoinRoom(room));
    other.Await(MessageKind::Joined);
  }

  void Count(int number) {
    const std::string told = Join("honest", number);
    for (auto [speaker, listener] : {std::pair(&one, &other), {&other, &one}}) {
      MessageWriter call(MessageKind::Call, 0);
      call.Add(CallRoute{});
      call.Text(told);
      speaker->Say(call.Bytes());
      // What came before may not be missing, so the next honest word is this one.
      for (std::string heard; !heard.ends_with(told);) {
        heard = listener->Await(MessageKind::Call);
        if (heard.find("honest") != heard.npos) ASSERT_TRUE(heard.ends_with(told)) << "after " << number;
      }
    }
  }
};

/// Two who wait in the room of one who says that a round begins, and does nothing more.
struct Waiting {
  Guest opener, one, other;

  Waiting(const ServiceAddress& services, const Rest& rest)
      : opener(services, rest), one(services, rest), other(services, rest) {
    opener.Say(peer::Ping());
    const std::string pong = opener.Await(MessageKind::Pong);
    MessageReader times(std::string_view(pong).substr(1));
    times.Number<double>();  // the opener's own
    const float soon = static_cast<float>(times.Number<double>()) + 5;
    opener.Say(CreateRoom({.name = "idle", .properties = {{"FinalCountDown", soon}}}));
    opener.Await(MessageKind::Joined);
    for (Guest* guest : {&one, &other}) {
      guest->Say(JoinRoom("idle"));
      guest->Await(MessageKind::Joined);
      const std::string isReady(PlayerPropsKeys::isReadyForRound);
      guest->Say(Said(MessageWriter(MessageKind::PlayerProperties, 0), NetProperties{{isReady, true}}));
    }
  }
};

#if __has_feature(address_sanitizer)
constexpr double mostMegabytes = 1000;  // it also keeps what was freed, to find who still uses it
#else
constexpr double mostMegabytes = 300;
#endif

/// How long anything may take is told by honest games at a server that nobody besieges: the machine may be busy.
TEST(Siege, NobodyElseNoticesIt) {
  Serve serve("127.0.0.1:0"), calm("127.0.0.1:0");
  Pair calmOnes(calm.address, "r");
  const Rest rest = [&, count = 0]() mutable { calmOnes.Count(++count); };
  Pair inHisRoom(serve.address, "r", rest), elsewhere(serve.address, "s", rest);
  Waiting waiting(serve.address, rest);
  const uint16_t port = serve.address.port;
  std::atomic<int> lost = 0;
  const std::jthread lobby(WaitInLobby, port, 150, std::ref(lost));
  const std::jthread rooms(Attack, port, 100, Mischief), links(ComeAndGo, port), web(AttackWeb, port),
      deaf(StayDeaf, port, "r"), members(Attack, port, 8, [](int turn) { return MischiefAmong("r", turn); });
  const std::string traffic =
      Numbers(MessageWriter(MessageKind::State, 1), int32_t{1}, uint8_t{0}) + large.substr(0, 1500);
  const double start = Clock::SteadyTime();
  double most = 0;
  for (int number = 0, moved = 0; number < 500; ++number) {
    for (; moved < (Clock::SteadyTime() - start) * 32; ++moved)
      inHisRoom.one.Say(traffic);  // as the leader of the city
    inHisRoom.Count(number);
    elsewhere.Count(number);
    most = std::max(most, serve.Megabytes());
    std::this_thread::sleep_for(10ms);
    if (number % 50 != 0) continue;
    Guest newcomer(serve.address, rest);
    newcomer.Say(JoinRoom("r"));
    const std::string answer = newcomer.Await(MessageKind::Joined);
    const RoomJoined joined = MessageReader(std::string_view(answer).substr(1)).ReadRoomJoined();
    EXPECT_EQ(joined.name, "r");
    EXPECT_EQ(joined.maxPlayers, 0) << "any number of players";
    EXPECT_TRUE(joined.isListed) << "others still find it";
    const WebConnection download("127.0.0.1", port, 60);
    EXPECT_TRUE(download.Send(get + "\r\n") && download.IsAnswered());
  }
  waiting.one.Await(MessageKind::NewMaster);
  EXPECT_LT(most, mostMegabytes);
  EXPECT_EQ(lost, 0) << "of those who wait in the lobby";
}

/// First some words on each link, and then the same again and again.
struct Flood {
  const char* what;
  Messages (*first)();
  std::string said;
};

/// As much as a line of 24 Mbit/s carries.
void FillLine(std::stop_token stop, uint16_t port, const Flood& flood) {
  constexpr double bytesPerSecond = 3e6, bytesAround = 8;
  ENetAddress own{}, server{.port = port};
  enet_address_set_host(&own, peersAddress);
  enet_address_set_host(&server, "127.0.0.1");
  ENetHost* host = enet_host_create(&own, 1, packets::ChannelCount, 0, 0);
  double said = 0, last = Clock::SteadyTime();
  while (!stop.stop_requested()) {
    if (ENetPeer* peer = enet_host_connect(host, &server, packets::ChannelCount, 0))
      enet_peer_timeout(peer, 0, 2000, 2000);
    ENetEvent event;
    while (enet_host_service(host, &event, 0) > 0) {
      if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
      if (event.type != ENET_EVENT_TYPE_CONNECT) continue;
      for (const std::string& message : flood.first())
        enet_peer_send(event.peer, packets::Events, packets::Make(message));
    }
    const double now = Clock::SteadyTime();
    said -= (now - std::exchange(last, now)) * bytesPerSecond;
    for (bool isHeard = true; said < 0 && std::exchange(isHeard, false);)
      for (ENetPeer* peer = host->peers; peer < host->peers + host->peerCount; ++peer)
        for (int i = 0; i < 20 && peer->state == ENET_PEER_STATE_CONNECTED; ++i, isHeard = true) {
          enet_peer_send(peer, packets::States,
                         enet_packet_create(flood.said.data(), flood.said.size(), ENET_PACKET_FLAG_UNSEQUENCED));
          said += bytesAround + static_cast<double>(flood.said.size());
        }
    said = std::max(said, 0.0);  // what was not said is lost
    enet_host_flush(host);
    std::this_thread::sleep_for(1ms);
  }
  enet_host_destroy(host);
}

/// One honest game shows another one where it is. Counts how much of that is late.
class Shown {
 public:
  explicit Shown(const ServiceAddress& services) : _pair(services, "shown") {}

  void Say() {
    _pair.one.Say(Numbers(MessageWriter(MessageKind::State, 1), int32_t{1}, uint8_t{0}, Clock::SteadyTime()));
    ++_said;
  }
  void Hear() {
    while (const auto arrival = _pair.other.Receive()) {
      if (!IsState(arrival->message)) continue;
      const std::string_view message = arrival->message;
      _inTime += arrival->time - MessageReader(message.substr(message.size() - sizeof(double))).Number<double>() < 0.2;
    }
  }
  double LateShare() const { return 1 - static_cast<double>(_inTime) / _said; }

 private:
  Pair _pair;
  int _said = 0, _inTime = 0;
};

TEST(Siege, OneLineMakesNobodyLate) {
  const auto alone = [] { return Messages{}; };
  const auto greeted = [] { return Messages{Hello()}; };
  const std::string state = Numbers(MessageWriter(MessageKind::State, 1), int32_t{1}, uint8_t{0});
  const Flood floods[] = {
      {"who does not greet", alone, state},
      {"who shows no ticket", alone, Said(MessageWriter(MessageKind::Ticket))},
      {"an old game", [] { return Messages{peer::Hello({.protocol = 1})}; }, state},
      {"half a greeting", [] { return Messages{Hello().substr(0, 3)}; }, state},
      {"half a ping", greeted, Said(MessageWriter(MessageKind::Ping))},
  };
  for (const Flood& flood : floods) {
    Serve serve("127.0.0.1:0"), calm("127.0.0.1:0");
    Shown besieged(serve.address), control(calm.address);
    const std::jthread line(FillLine, serve.address.port, flood);
    std::this_thread::sleep_for(300ms);
    for (int i = 0; i < 60; ++i) {
      for (Shown* shown : {&besieged, &control}) shown->Say(), shown->Hear();
      std::this_thread::sleep_for(30ms);
    }
    std::this_thread::sleep_for(200ms);
    for (Shown* shown : {&besieged, &control}) shown->Hear();
    std::printf("%s: %.2f, control %.2f\n", flood.what, besieged.LateShare(), control.LateShare());
    EXPECT_LT(besieged.LateShare(), control.LateShare() + 0.1) << flood.what;
  }
}

TEST(Siege, ManyIdleConnectionsLeavePlacesForOthers) {
  Serve serve("127.0.0.1:0");
  constexpr int addresses = 11, each = 100;
  std::list<WebConnection> idle;
  for (int i = 0; i < addresses * each; ++i)
    idle.emplace_back(Join("127.0.2.", i % addresses).c_str(), serve.address.port);
  const WebConnection download("127.0.0.1", serve.address.port, 60);
  EXPECT_TRUE(download.Send(get + "\r\n") && download.IsAnswered());
  EXPECT_GT(std::ranges::count_if(idle, &WebConnection::IsOpen), addresses * each / 2) << "nobody waited for their end";
}

TEST(Siege, WhoComesWhenAThousandOthersAreThereWaits) {
  Serve serve("127.0.0.1:0");
  std::list<WebConnection> others;
  const auto come = [&](int i) {
    others.emplace_back(Join("127.1.", i / 250, ".", i % 250 + 1).c_str(), serve.address.port, 60);
  };
  for (int i = 0; i < 1000; ++i) come(i);
  EXPECT_TRUE(others.back().Send(get + "\r\n") && others.back().IsAnswered());  // so all of them have been let in
  come(1000);
  const WebConnection late("127.0.0.1", serve.address.port, 60);
  EXPECT_TRUE(late.Send(get + "\r\n"));
  std::this_thread::sleep_for(500ms);
  others.pop_front();
  EXPECT_TRUE(late.IsAnswered());
}

}  // namespace siege

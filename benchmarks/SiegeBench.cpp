#include <arpa/inet.h>
#include <enet/enet.h>

#include <chrono>
#include <list>
#include <thread>

#include "benchmarks/Bench.h"
#include "benchmarks/ServeProgram.h"
#include "engine/network/EnetLink.h"
#include "engine/network/Messages.h"

/// One peer does all that he can think of to the services on this machine, from an address of his own.
namespace siege {

using Time = std::chrono::steady_clock;
using namespace std::chrono_literals;

constexpr const char* peersAddress = "127.0.0.2";
const std::vector<std::string> nobody;

template <typename... Parts>
std::string Said(MessageWriter message, const Parts&... parts) {
  (message.Add(parts), ...);
  return message.Take();
}

std::string Hello() {
  MessageWriter hello(MessageKind::Hello);
  hello.Number(protocolVersion);
  hello.Text("bench");
  hello.Text("");
  hello.Number(1.0);
  return hello.Take();
}

std::string NewRoom(const RoomSettings& room) {
  return Said(MessageWriter(MessageKind::CreateRoom), room, nobody, NetProperties());
}

/// What a link says when it is open, by its turn.
std::vector<std::string> Mischief(int turn) {
  const std::string large(250'000, 'x'), leave = Said(MessageWriter(MessageKind::LeaveRoom));
  std::vector<std::string> said{Hello()};
  const auto repeat = [&](int count, const std::string& message) { said.insert(said.end(), count, message); };
  switch (turn % 8) {
    case 0:
      return {};
    case 1:
      return {Hello(), NewRoom({.properties = {{"a", large}}, .shownInLobby = {"a"}})};
    case 2:
      return {Hello(),
              NewRoom({.properties = {{"a", large.substr(0, 480)}, {"b", ValueList(3500)}}, .shownInLobby = {"a"}})};
    case 3:
      return {Hello(), NewRoom({.properties = {{"a", ValueList(250'000)}}})};
    case 4:
      repeat(15'000, leave);
      break;
    case 5:
      repeat(3000,
             Said(MessageWriter(MessageKind::SearchRoom), RoomSearch{.filter = "a = 1"}, nobody, NetProperties()));
      break;
    case 6:
      repeat(1, NewRoom({}));
      repeat(10'000, Said(MessageWriter(MessageKind::Call, 0), CallRoute{.isKept = true, .view = 1}));
      break;
    default:
      repeat(1, NewRoom({}));
      for (int i = 0; i < 5; ++i)
        repeat(1, Said(MessageWriter(MessageKind::RoomProperties, 0), NetProperties{{ToText(i), large}}));
  }
  return said;
}

void AttackRooms(std::stop_token stop, uint16_t port) {
  constexpr int links = 2000;
  ENetAddress own{}, server{.port = port};
  enet_address_set_host(&own, peersAddress);
  enet_address_set_host(&server, "127.0.0.1");
  ENetHost* host = enet_host_create(&own, links, 1, 0, 0);
  for (int turn = 0; !stop.stop_requested();) {
    if (ENetPeer* peer = enet_host_connect(host, &server, 1, 0)) enet_peer_timeout(peer, 0, 2000, 2000);
    ENetEvent event;
    if (enet_host_service(host, &event, 1) <= 0) continue;
    do {
      if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
      if (event.type != ENET_EVENT_TYPE_CONNECT) continue;
      for (const std::string& message : Mischief(++turn))
        enet_peer_send(event.peer, 0, enet_packet_create(message.data(), message.size(), ENET_PACKET_FLAG_RELIABLE));
      if (turn % 16 == 2) enet_peer_disconnect_later(event.peer, 0);  // abandons its room
    } while (enet_host_check_events(host, &event) > 0);
  }
  enet_host_destroy(host);
}

class WebConnection {
 public:
  WebConnection(const char* from, uint16_t port) {
    const sockaddr_in own{AF_INET, 0, {inet_addr(from)}}, server{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}};
    const timeval patience{5, 0};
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
  std::list<WebConnection> slow;
  while (!stop.stop_requested()) {
    slow.emplace_back(peersAddress, port);
    if (slow.size() > 200) slow.pop_front();
    for (const WebConnection& connection : slow) connection.Send("G");
    for (const std::string& head : heads) {
      const WebConnection connection(peersAddress, port);
      connection.Send(head);
      for (int i = 0; i < 4000 && connection.Send(filling); ++i) continue;
    }
    std::this_thread::sleep_for(20ms);
  }
}

/// An honest game.
class Guest {
 public:
  explicit Guest(uint16_t port) : _link({"127.0.0.1", port}) {
    while (_link.GetState() == Link::State::Opening) std::this_thread::sleep_for(1ms);
    Ask(Hello(), MessageKind::RoomList);
  }

  void Say(const std::string& message) { _link.Send(message); }
  void Ask(const std::string& message, MessageKind answer) {
    Say(message);
    Await(answer);
  }
  void Await(MessageKind kind) {
    for (const auto end = Time::now() + 5s; Time::now() < end; std::this_thread::sleep_for(1ms))
      while (const auto arrival = _link.Receive())
        if (arrival->message[0] == static_cast<char>(kind)) return;
    throw std::runtime_error(Join("an honest game waited in vain for a message of kind ", static_cast<int>(kind)));
  }

 private:
  EnetLink _link;
};

BENCH("the services' memory while a peer attacks for a minute, two play on and newcomers come", "MB", 300) {
  const ServeProgram serve;
  Guest ada(serve.port), bob(serve.port);
  ada.Ask(NewRoom({.name = "r"}), MessageKind::Joined);
  MessageWriter join(MessageKind::JoinRoom), state(MessageKind::State, 1);
  join.Text("r");
  bob.Ask(Said(join, nobody, NetProperties()), MessageKind::Joined);
  state.Number(1);
  state.Number(uint8_t{0});

  const std::jthread rooms(AttackRooms, serve.port), web(AttackWeb, serve.port);
  double most = 0;
  int round = 0;
  for (const auto end = Time::now() + 60s; Time::now() < end; std::this_thread::sleep_for(30ms)) {
    ada.Say(state.Bytes());
    bob.Await(MessageKind::State);
    most = std::max(most, serve.Kilobytes() / 1024);
    if (++round % 50 != 0) continue;
    const Guest newcomer(serve.port);
    const WebConnection download("127.0.0.1", serve.port);
    if (!download.Send(get + "\r\n") || !download.IsAnswered()) throw std::runtime_error("a newcomer got no file");
  }
  return most;
}

}  // namespace siege

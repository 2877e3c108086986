#include "services/rooms/RoomService.h"

#include <enet/enet.h>

#include <chrono>
#include <cmath>
#include <memory>

#include "services/rooms/RoomServer.h"

namespace {

constexpr std::size_t mostGames = 2000;
constexpr std::size_t mostQueuedMessages = 40'000;  // for one game that does not take them

double SteadySeconds() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

struct RoomService::Host {
  ENetHost* host;
  uint32_t silenceLimit;
  double start = SteadySeconds();
  double nextCheck = 0;
  RoomServer server{[this](std::span<const int> links, std::string_view message) { Send(links, message); },
                    [this](int link) { enet_peer_disconnect_now(&host->peers[link], 0); }};

  Host(const std::string& address, uint16_t port, double silenceLimit)
      : silenceLimit(static_cast<uint32_t>(silenceLimit * 1000)) {
    ENetAddress own{};
    if (enet_initialize() != 0 || enet_address_set_host(&own, address.c_str()) != 0)
      throw std::runtime_error(Join("the address ", address, " is unknown"));
    own.port = port;
    host = enet_host_create(&own, mostGames, 1, 0, 0);
    if (!host) throw std::runtime_error(Join("the room service cannot listen on ", address, ":", port));
    host->maximumPacketSize = 4 * largestMessage;  // the server says why it drops what is too large
    enet_socket_set_option(host->socket, ENET_SOCKOPT_RCVBUF, 4 * 1024 * 1024);
    enet_socket_set_option(host->socket, ENET_SOCKOPT_SNDBUF, 4 * 1024 * 1024);
  }
  ~Host() {
    for (std::size_t i = 0; i < host->peerCount; ++i) enet_peer_disconnect_now(&host->peers[i], 0);
    enet_host_destroy(host);
  }

  int LinkOf(const ENetPeer* peer) const { return static_cast<int>(peer - host->peers); }

  void Send(std::span<const int> links, std::string_view message) {
    ENetPacket* packet = enet_packet_create(message.data(), message.size(), ENET_PACKET_FLAG_RELIABLE);
    for (int link : links) enet_peer_send(&host->peers[link], 0, packet);
    if (packet->referenceCount == 0) enet_packet_destroy(packet);
  }

  /// Says how many messages there were.
  int Serve() {
    constexpr uint32_t longestWait = 5;
    ENetEvent event;
    int count = 0;
    int hasEvent = enet_host_service(host, &event, longestWait);
    server.Advance(SteadySeconds() - start);
    for (; hasEvent > 0; hasEvent = enet_host_check_events(host, &event), ++count) Take(event);
    enet_host_flush(host);
    if (server.Time() >= nextCheck) GiveUpTheSilent();
    return count;
  }

  void Take(const ENetEvent& event) {
    if (event.type == ENET_EVENT_TYPE_CONNECT) {
      enet_peer_timeout(event.peer, 0, silenceLimit, silenceLimit);
      enet_peer_ping_interval(event.peer, silenceLimit / 20);
      // On both sides: a link whose answers come unevenly must not be slowed down, or its messages pile up.
      enet_peer_throttle_configure(event.peer, ENET_PEER_PACKET_THROTTLE_INTERVAL, ENET_PEER_PACKET_THROTTLE_SCALE, 0);
    }
    if (event.type == ENET_EVENT_TYPE_DISCONNECT) server.Closed(LinkOf(event.peer));
    if (event.type != ENET_EVENT_TYPE_RECEIVE) return;
    server.Received(LinkOf(event.peer), {reinterpret_cast<const char*>(event.packet->data), event.packet->dataLength});
    enet_packet_destroy(event.packet);
  }

  /// And those who let their messages pile up.
  void GiveUpTheSilent() {
    nextCheck = server.Time() + 1;
    for (ENetPeer* peer = host->peers; peer < host->peers + host->peerCount; ++peer) {
      if (peer->state != ENET_PEER_STATE_CONNECTED) continue;
      const bool isSilent = enet_time_get() - peer->lastReceiveTime > silenceLimit;
      if (!isSilent && enet_list_size(&peer->outgoingCommands) <= mostQueuedMessages) continue;
      Log::Info("link ", LinkOf(peer), isSilent ? " is silent" : " does not take its messages", " and is given up");
      enet_peer_disconnect_now(peer, 0);
      server.Closed(LinkOf(peer));
    }
  }
};

RoomService::RoomService(const std::string& address, uint16_t port, double silenceLimit)
    : _host(std::make_unique<Host>(address, port, silenceLimit)) {
  ENetAddress own{};
  enet_socket_get_address(_host->host->socket, &own);
  _port = own.port;
  _thread = std::thread([this] {
    constexpr double memory = 0.01, busy = 300;  // messages, within about so many seconds
    double lately = 0, last = SteadySeconds();
    while (!_isEnding) {
      const int count = _host->Serve();
      const double now = SteadySeconds();
      lately = lately * std::exp((std::exchange(last, now) - now) / memory) + count;
      // After a short rest, what comes close together leaves together. With much to do it does so by itself.
      if (lately < busy) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  });
}

RoomService::~RoomService() {
  _isEnding = true;
  _thread.join();
}

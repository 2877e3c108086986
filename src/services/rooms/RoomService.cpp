#include "services/rooms/RoomService.h"

#include <enet/enet.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cmath>
#include <memory>
#include <numeric>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/network/Packets.h"
#include "services/rooms/LastingLinks.h"
#include "services/rooms/RoomClock.h"

namespace {

constexpr std::size_t mostGames = 2000;
constexpr std::size_t largestTaken = largestMessage + 1024;  // the server says why it drops what is a little too large
// In bytes beside its own, and far more than its memory: the library walks along whole queues all the time.
constexpr std::size_t priceOfQueued = 2000;
constexpr double longestBatch = 0.005;  // then the sockets are served again

}  // namespace

PortTaken::PortTaken(const std::string& address, uint16_t port)
    : std::runtime_error(Join("port ", port, " of ", address, " is taken; is the game or ./serve running already?")) {}

struct RoomService::Host {
  ENetHost* host;
  RoomClock clock;
  uint32_t silenceLimit;
  double nextCheck = 0;
  std::vector<double> openedAt = std::vector<double>(mostGames, clock.Now());  // or free until then
  std::vector<double> hadAllAt = openedAt;                                     // when nothing was left to be sent to it
  std::size_t sentSinceCheck = 0;
  DropLog drops;
  LastingLinks server{[this](std::span<const int> links, std::string_view message) { Send(links, message); },
                      [this](int link) { HangUp(host->peers[link]); }};

  Host(const std::string& address, uint16_t port, const std::filesystem::path& clockFile, double silenceLimit)
      : clock(clockFile), silenceLimit(static_cast<uint32_t>(silenceLimit * 1000)) {
    ENetAddress own{};
    if (enet_initialize() != 0 || enet_address_set_host(&own, address.c_str()) != 0)
      throw std::runtime_error(Join("the address ", address, " is unknown"));
    own.port = port;
    host = enet_host_create(&own, mostGames, packets::ChannelCount, 0, 0);
    if (!host && errno == EADDRINUSE) throw PortTaken(address, port);
    if (!host) throw std::runtime_error(Join("the room service cannot listen on ", address, ":", port));
    host->maximumPacketSize = largestTaken;
    host->maximumWaitingData = largestMessage;
    host->duplicatePeers = budgets::linksOfAddress;
    enet_socket_set_option(host->socket, ENET_SOCKOPT_RCVBUF, 4 * 1024 * 1024);
    enet_socket_set_option(host->socket, ENET_SOCKOPT_SNDBUF, 4 * 1024 * 1024);
  }
  ~Host() {
    SayGoodbye();
    for (std::size_t i = 0; i < host->peerCount; ++i) enet_peer_disconnect_now(&host->peers[i], 0);
    enet_host_destroy(host);
  }

  /// Whoever has heard it need not look for the service.
  void SayGoodbye() {
    constexpr double longest = 0.5;
    server.SayGoodbye();
    for (std::size_t i = 0; i < host->peerCount; ++i) enet_peer_disconnect_later(&host->peers[i], 0);
    for (const double end = clock.Now() + longest; host->connectedPeers > 0 && clock.Now() < end;) {
      ENetEvent event;
      if (enet_host_service(host, &event, 10) > 0 && event.type == ENET_EVENT_TYPE_RECEIVE)
        enet_packet_destroy(event.packet);
    }
  }

  int LinkOf(const ENetPeer* peer) const { return static_cast<int>(peer - host->peers); }

  void Send(std::span<const int> links, std::string_view message) {
    ENetPacket* packet = packets::Make(message);
    const packets::Channel channel = packets::ChannelOf(message);
    host->maximumPacketSize = largestAnswer;  // one limit serves both ways
    for (int link : links) {
      ENetPeer* peer = &host->peers[link];
      if (peer->state != ENET_PEER_STATE_CONNECTED || enet_peer_send(peer, channel, packet) == 0) continue;
      Log::Warning("a message of ", message.size(), " bytes cannot be sent to link ", link, ", which is given up");
      enet_peer_disconnect(peer, 0);
    }
    host->maximumPacketSize = largestTaken;
    sentSinceCheck += links.size() * (message.size() + priceOfQueued);
    if (packet->referenceCount == 0) enet_packet_destroy(packet);
  }

  /// Says how many messages there were.
  int Serve() {
    const uint32_t longestWait = host->connectedPeers > 0 ? 5 : 100;  // whoever comes ends it
    ENetEvent event;
    int count = 0;
    int hasEvent = enet_host_service(host, &event, longestWait);
    server.Advance(clock.Now());
    // Of the links that come and go the library takes in one at a time, and leaves all else at the sockets.
    for (; hasEvent > 0; hasEvent = enet_host_service(host, &event, 0)) {
      Take(event);
      if (sentSinceCheck > budgets::queuedForLink) GiveUpLongQueues();
      if (++count % 16 == 0 && clock.Now() > server.Time() + longestBatch) break;
    }
    enet_host_flush(host);
    if (server.Time() >= nextCheck) GiveUpTheSilent();
    return count;
  }

  void Take(const ENetEvent& event) {
    if (event.type == ENET_EVENT_TYPE_CONNECT) {
      openedAt[LinkOf(event.peer)] = hadAllAt[LinkOf(event.peer)] = server.Time();
      enet_peer_timeout(event.peer, 0, silenceLimit, silenceLimit);
      enet_peer_ping_interval(event.peer, silenceLimit / 20);
      // On both sides: a link whose answers come unevenly must not be slowed down, or its messages pile up.
      enet_peer_throttle_configure(event.peer, ENET_PEER_PACKET_THROTTLE_INTERVAL, ENET_PEER_PACKET_THROTTLE_SCALE, 0);
    }
    if (event.type == ENET_EVENT_TYPE_DISCONNECT) server.Closed(LinkOf(event.peer));
    if (event.type != ENET_EVENT_TYPE_RECEIVE) return;
    if (event.peer->state == ENET_PEER_STATE_CONNECTED) {  // else he has been given up, and still hears why
      packets::RepeatSoon(*event.peer);
      server.Received(LinkOf(event.peer), {reinterpret_cast<const char*>(event.packet->data), event.packet->dataLength},
                      event.peer->address.host);
    }
    enet_packet_destroy(event.packet);
  }

  void GiveUpTheSilent() {
    constexpr double pause = 0.25;  // what is held back costs far more memory than it took to send
    nextCheck = server.Time() + pause;
    GiveUpUnfinished();
    for (ENetPeer* peer = host->peers; peer < host->peers + host->peerCount; ++peer) {
      if (peer->state != ENET_PEER_STATE_CONNECTED) continue;
      const int link = LinkOf(peer);
      if (std::cmp_greater(packets::SilenceOf(*peer), silenceLimit)) GiveUp(link, "is silent");
      else if (!server.Knows(link) && server.Time() - openedAt[link] > budgets::secondsToGreet)
        GiveUp(link, "does not greet");
      else if (HeldBackFrom(*peer) > budgets::heldBackOfLink) GiveUp(link, "leaves out what the rest waits for", false);
    }
    GiveUpLongQueues();
  }

  /// Whoever only begins links, maybe in the names of others, leaves places for those who finish theirs.
  void GiveUpUnfinished() {
    std::vector<int> unfinished;
    for (int link = 0; link < std::ssize(openedAt); ++link) {
      const ENetPeerState state = host->peers[link].state;
      if (state == ENET_PEER_STATE_DISCONNECTED) openedAt[link] = server.Time();
      if (state == ENET_PEER_STATE_ACKNOWLEDGING_CONNECT) unfinished.push_back(link);
    }
    std::ranges::sort(unfinished, std::greater(), [&](int link) { return host->peers[link].lastSendTime; });
    const std::size_t most = (mostGames - host->connectedPeers) / 2;
    for (std::size_t i = 0; i < unfinished.size(); ++i)
      if (i >= most || server.Time() > openedAt[unfinished[i]] + budgets::secondsToOpen)
        enet_peer_reset(&host->peers[unfinished[i]]);
  }

  void GiveUpLongQueues() {
    sentSinceCheck = 0;
    enet_host_flush(host);  // what all can take at once is no queue
    std::vector<std::size_t> queued(host->peerCount);
    for (std::size_t link = 0; link < queued.size(); ++link)
      if (queued[link] = QueuedFor(host->peers[link]); queued[link] == 0) hadAllAt[link] = server.Time();
      else if (server.Time() > hadAllAt[link] + budgets::secondsToCatchUp)
        server.DismissWhoFloods(static_cast<int>(link));
    std::size_t all = std::reduce(queued.begin(), queued.end());
    if (all <= budgets::mostQueuedForAll)  // much may come at once for everybody
      for (std::size_t link = 0; link < queued.size(); ++link)
        if (queued[link] <= budgets::queuedForLink && server.Time() < hadAllAt[link] + budgets::secondsToCatchUp)
          queued[link] = 0;
    for (;;) {
      const auto longest = std::ranges::max_element(queued);
      if (*longest == 0 || (*longest <= budgets::queuedForLink && all <= budgets::queuedForAll)) return;
      const int link = static_cast<int>(longest - queued.begin());
      const std::size_t size = std::exchange(*longest, 0);
      all -= size;
      if (server.DismissWhoFloods(link) && size <= budgets::queuedForLink) hadAllAt[link] = server.Time();
      else GiveUp(link, "does not take its messages");
    }
  }

  /// He still hears why, unless much is waiting before it.
  static void HangUp(ENetPeer& peer) {
    if (QueuedFor(peer) > 16 * priceOfQueued) enet_peer_disconnect(&peer, 0);
    else enet_peer_disconnect_later(&peer, 0);
  }

  static_assert(ENET_VERSION_PATCH == 17, "QueuedFor() has to know the lists of this version");

  static std::size_t QueuedFor(ENetPeer& peer) {
    const bool isUnanswered = peer.earliestTimeout != 0;  // else what is on its way is no queue
    return WeightOf(peer.outgoingCommands) + (isUnanswered ? WeightOf(peer.sentReliableCommands) : 0);
  }

  static std::size_t WeightOf(ENetList& commands) {
    std::size_t bytes = 0;
    for (auto* node = enet_list_begin(&commands); node != enet_list_end(&commands); node = node->next)
      bytes += priceOfQueued + reinterpret_cast<ENetOutgoingCommand*>(node)->fragmentLength;
    return bytes;
  }

  static std::size_t HeldBackFrom(const ENetPeer& peer) {
    std::size_t count = 0;
    for (ENetChannel* channel = peer.channels; channel < peer.channels + peer.channelCount; ++channel)
      count +=
          enet_list_size(&channel->incomingReliableCommands) + enet_list_size(&channel->incomingUnreliableCommands);
    return count;
  }

  void GiveUp(int link, std::string_view why, bool mayReturn = true) {
    const std::string who = server.Knows(link)
                                ? server.NameOf(link)
                                : "a game from " + RoomServer::AddressText(host->peers[link].address.host);
    drops.Add(server.Time(), who, " ", why, " and is given up");
    enet_peer_disconnect_now(&host->peers[link], 0);
    server.Closed(link, mayReturn);
  }
};

RoomService::RoomService(const std::string& address, uint16_t port, const std::filesystem::path& clockFile,
                         double silenceLimit)
    : _host(std::make_unique<Host>(address, port, clockFile, silenceLimit)) {
  ENetAddress own{};
  enet_socket_get_address(_host->host->socket, &own);
  _port = own.port;
  _thread = std::thread([this] {
    constexpr double memory = 0.01, busy = 300;  // messages, within about so many seconds
    double lately = 0, last = Clock::SteadyTime();
    while (!_isEnding) {
      const int count = _host->Serve();
      _playerCount = _host->server.Rooms().PlayerCount();
      if (_playerCount > 0) _host->clock.Keep();
      const double now = Clock::SteadyTime();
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

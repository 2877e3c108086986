/*
 * Runs an ENet connection on a thread of its own and exchanges messages with it through a shared
 * Worker. The thread opens the connection, then alternates between serving it under the mutex and
 * waiting on the socket without it; arrivals queue up until Receive takes them. Once the state is
 * Closed, the public methods no longer touch host or peer, so the thread can hang up and destroy
 * them without the lock.
 */
#include "engine/network/EnetLink.h"

#include <enet/enet.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/network/Packets.h"
#include "engine/text/Text.h"

namespace {

constexpr std::size_t mostWaiting = 64 * 1024 * 1024;

}  // namespace

struct EnetLink::Worker {
  ServiceAddress server;
  uint32_t silenceLimit;  // in milliseconds

  // Guards what the threads share below; server and silenceLimit are set before the thread starts
  // and then only read.
  std::mutex mutex;
  std::condition_variable changed;
  State state = State::Opening;
  std::string cause;
  bool isKeptAlive = true;
  ENetHost* host = nullptr;
  ENetPeer* peer = nullptr;
  std::deque<Arrival> arrivals;
  std::size_t waitingBytes = 0;

  void Run() {
    const bool isOpening = Open();
    std::unique_lock lock(mutex);
    if (!isOpening) End("the room service at " + Address() + " cannot be reached");
    while (state != State::Closed) {
      // While it is not kept alive, the thread sleeps here and neither reads nor pings until
      // SetKeptAlive or Close wakes it.
      changed.wait(lock, [&] { return isKeptAlive || state == State::Closed; });
      Serve();
      if (state == State::Closed) break;
      // Released for the wait of up to 10 milliseconds, so that senders and readers get their
      // turn.
      lock.unlock();
      constexpr uint32_t longestWait = 10;
      enet_uint32 condition = ENET_SOCKET_WAIT_RECEIVE;
      enet_socket_wait(host->socket, &condition, longestWait);
      lock.lock();
    }
    lock.unlock();
    if (peer) HangUp();
    if (host) enet_host_destroy(std::exchange(host, nullptr));
  }

  /// Only once the server has the last message: of both at once it would hear the end alone.
  void HangUp() {
    constexpr double patience = 1;
    const double last = Clock::SteadyTime() + patience;
    enet_peer_disconnect_later(peer, 0);
    ENetEvent event;
    while (peer->state != ENET_PEER_STATE_DISCONNECTED && Clock::SteadyTime() < last) {
      const int events = enet_host_service(host, &event, 10);
      if (events < 0) break;  // there is no network
      // What still comes in is of no use, but its packet has to be freed.
      if (events > 0 && event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
    }
    enet_peer_disconnect_now(peer, 0);
  }

  std::string Address() const { return Join(server.host, ":", server.port); }

  bool Open() {
    ENetAddress address{};
    // Looking up the name may block, so it comes before the lock; GetState would have to wait for
    // it otherwise.
    if (enet_initialize() != 0 || enet_address_set_host(&address, server.host.c_str()) != 0) return false;
    address.port = server.port;
    const std::lock_guard lock(mutex);
    host = enet_host_create(nullptr, 1, packets::ChannelCount, 0, 0);
    if (!host) return false;
    host->maximumPacketSize = largestAnswer;
    peer = enet_host_connect(host, &address, packets::ChannelCount, 0);
    // Opening gets half the limit: with 10 seconds, a server that stays silent is given up after
    // about 5.
    if (peer) enet_peer_timeout(peer, 0, silenceLimit / 2, silenceLimit / 2);
    return peer;
  }

  // The caller holds the mutex. The first cause stays, whatever ends the link again.
  void End(std::string why) {
    if (state == State::Closed) return;
    cause = std::move(why);
    state = State::Closed;
  }

  void Serve() {
    // A pause may have been longer than the server's patience.
    if (state == State::Open && peer->lastReceiveTime && std::cmp_greater(packets::SilenceOf(*peer), silenceLimit))
      return End("the room service does not answer any more");
    ENetEvent event;
    while (state != State::Closed && enet_host_service(host, &event, 0) > 0) {
      if (event.type == ENET_EVENT_TYPE_CONNECT) {
        enet_peer_timeout(peer, 0, silenceLimit, silenceLimit);
        // Twenty intervals fit into the limit: for 10 seconds, one is 500 milliseconds.
        enet_peer_ping_interval(peer, silenceLimit / 20);
        state = State::Open;
      } else if (event.type == ENET_EVENT_TYPE_DISCONNECT) {
        // ENet has already reset the peer, so Run must not hang up on it.
        peer = nullptr;
        End(state == State::Opening
                ? Join("the room service at ", Address(), " does not answer; is that port open for UDP?")
                : "the connection to the room service broke off");
      } else if (event.type == ENET_EVENT_TYPE_RECEIVE) {
        packets::RepeatSoon(*peer);
        const auto* bytes = reinterpret_cast<const char*>(event.packet->data);
        arrivals.push_back({std::string(bytes, event.packet->dataLength), Clock::SteadyTime()});
        waitingBytes += event.packet->dataLength;
        enet_packet_destroy(event.packet);
        // Receive counts the bytes down again, and still hands out what had arrived before the
        // end.
        if (waitingBytes > mostWaiting) End("this game has fallen too far behind the room");
      }
    }
  }
};

EnetLink::EnetLink(const ServiceAddress& server, double silenceLimit) : _worker(std::make_shared<Worker>()) {
  _worker->server = server;
  _worker->silenceLimit = static_cast<uint32_t>(silenceLimit * 1000);
  // The thread shares the worker, which therefore outlives the link until the goodbye is done.
  std::thread([worker = _worker] { worker->Run(); }).detach();
}

EnetLink::~EnetLink() { Close(); }

Link::State EnetLink::GetState() const {
  const std::lock_guard lock(_worker->mutex);
  return _worker->state;
}

std::string EnetLink::Cause() const {
  const std::lock_guard lock(_worker->mutex);
  return _worker->cause;
}

void EnetLink::Send(std::string_view message) {
  const std::lock_guard lock(_worker->mutex);
  if (_worker->state != State::Open) return;
  ENetPacket* packet = packets::Make(message);
  // ENet takes the packet over only when sending succeeds.
  if (enet_peer_send(_worker->peer, packets::ChannelOf(message), packet) != 0) enet_packet_destroy(packet);
}

void EnetLink::Flush() {
  const std::lock_guard lock(_worker->mutex);
  if (_worker->state == State::Open) enet_host_flush(_worker->host);
}

std::optional<Link::Arrival> EnetLink::Receive() {
  const std::lock_guard lock(_worker->mutex);
  if (_worker->arrivals.empty()) return std::nullopt;
  Arrival arrival = std::move(_worker->arrivals.front());
  _worker->arrivals.pop_front();
  _worker->waitingBytes -= arrival.message.size();
  return arrival;
}

double EnetLink::Unheard() const {
  const std::lock_guard lock(_worker->mutex);
  if (_worker->state != State::Open || _worker->peer->earliestTimeout == 0) return 0;
  // Subtracting unsigned and reading the result as signed stays right when the millisecond clock
  // wraps; a difference of 2500 gives 2.5 seconds.
  return static_cast<int32_t>(enet_time_get() - _worker->peer->earliestTimeout) / 1000.0;
}

double EnetLink::Now() const { return Clock::SteadyTime(); }

void EnetLink::SetKeptAlive(bool isKeptAlive) {
  const std::lock_guard lock(_worker->mutex);
  _worker->isKeptAlive = isKeptAlive;
  _worker->changed.notify_all();
}

void EnetLink::Close() {
  const std::lock_guard lock(_worker->mutex);
  // This only marks the end; the thread hangs up by itself, and has to be woken in case it is
  // paused.
  _worker->End("hung up");
  _worker->changed.notify_all();
}

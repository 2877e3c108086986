/*
 * Exchanges small UDP broadcasts through ENet's sockets. Open() returns what the opener set on
 * this thread makes, while OpenOfMachine() makes a UdpNetwork, bound to the very port its
 * broadcasts go to, so that devices using the same port hear each other. Receive() takes one
 * message per call.
 */
#include "engine/network/LocalNetwork.h"

#include <enet/enet.h>

#include <array>
#include <stdexcept>
#include <utility>

namespace {

// Each thread has its own: where none was set, Open() returns nullptr, even if another thread has
// one.
thread_local LocalNetwork::Opener opener;

std::string TextOf(const ENetAddress& address) {
  std::array<char, 64> text{};
  return enet_address_get_host_ip(&address, text.data(), text.size()) == 0 ? text.data() : "";
}

class Socket {
 public:
  Socket() : _handle(enet_socket_create(ENET_SOCKET_TYPE_DATAGRAM)) {
    // Without this option the system refuses to send to the broadcast address.
    enet_socket_set_option(_handle, ENET_SOCKOPT_BROADCAST, 1);
    enet_socket_set_option(_handle, ENET_SOCKOPT_NONBLOCK, 1);
  }
  Socket(const Socket&) = delete;
  Socket& operator=(const Socket&) = delete;
  ~Socket() { enet_socket_destroy(_handle); }
  operator ENetSocket() const { return _handle; }

 private:
  ENetSocket _handle;
};

class UdpNetwork : public LocalNetwork {
 public:
  explicit UdpNetwork(uint16_t port) : _everybody{ENET_HOST_BROADCAST, port} {}

  bool Bind() {
    const ENetAddress own{ENET_HOST_ANY, _everybody.port};
    return enet_socket_bind(_socket, &own) == 0;
  }

  /// The system tells it to a socket that is directed at the others. Nothing is sent for that.
  std::string Address() const override {
    // A separate socket, because connecting _socket would tie it to one peer.
    const Socket directed;
    ENetAddress own{};
    const bool isKnown =
        enet_socket_connect(directed, &_everybody) == 0 && enet_socket_get_address(directed, &own) == 0;
    return isKnown ? TextOf(own) : "";
  }

  void SendToAll(std::string_view bytes) override {
    ENetBuffer buffer{};
    // ENet's buffer takes a mutable pointer, though sending only reads from it.
    buffer.data = const_cast<char*>(bytes.data());
    buffer.dataLength = bytes.size();
    if (enet_socket_send(_socket, &_everybody, &buffer, 1) != static_cast<int>(bytes.size()))
      throw std::runtime_error("the local network takes no messages");
  }

  std::optional<Message> Receive() override {
    std::array<char, 1024> bytes;
    ENetBuffer buffer{};
    buffer.data = bytes.data();
    buffer.dataLength = bytes.size();
    ENetAddress sender{};
    const int length = enet_socket_receive(_socket, &sender, &buffer, 1);
    // Zero means that nothing waits, a negative length is an error; the caller sees no difference.
    if (length <= 0) return std::nullopt;
    return Message{TextOf(sender), std::string(bytes.data(), length)};
  }

 private:
  Socket _socket;
  ENetAddress _everybody;
};

}  // namespace

void LocalNetwork::SetOpener(Opener newOpener) { opener = std::move(newOpener); }

std::unique_ptr<LocalNetwork> LocalNetwork::Open(uint16_t port) { return opener ? opener(port) : nullptr; }

std::unique_ptr<LocalNetwork> LocalNetwork::OpenOfMachine(uint16_t port) {
  if (enet_initialize() != 0) return nullptr;
  // Comes after enet_initialize(), as constructing it already creates a socket.
  auto network = std::make_unique<UdpNetwork>(port);
  return network->Bind() ? std::move(network) : nullptr;
}

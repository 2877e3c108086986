#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

/// Small messages to all devices of the local network, through one port. Each may get lost, and anybody can send some.
/// Nothing here ever waits.
class LocalNetwork {
 public:
  struct Message {
    std::string sender;  // his device's address
    std::string bytes;
  };
  using Opener = std::function<std::unique_ptr<LocalNetwork>(uint16_t port)>;

  virtual ~LocalNetwork() = default;

  /// Of this device; empty where it is in no network.
  virtual std::string Address() const = 0;
  /// Also comes back to the sender. Throws where it cannot leave.
  virtual void SendToAll(std::string_view bytes) = 0;
  virtual std::optional<Message> Receive() = 0;

  /// None where another program has the port, or where the game was given no way.
  static std::unique_ptr<LocalNetwork> Open(uint16_t port);
  /// The program gives it that of the machine, tests one of their own.
  static void SetOpener(Opener opener);
  static std::unique_ptr<LocalNetwork> OpenOfMachine(uint16_t port);
};

#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>

/// Something else listens there already.
struct PortTaken : std::runtime_error {
  PortTaken(const std::string& address, uint16_t port);
};

/// A room server on the network, with a thread of its own.
class RoomService {
 public:
  /// Listens on that address. Throws std::runtime_error where that is not possible; port 0 takes any free one.
  /// The file keeps its clock for the next one.
  RoomService(const std::string& address, uint16_t port, const std::filesystem::path& clockFile = {},
              double silenceLimit = 10);
  ~RoomService();

  uint16_t Port() const { return _port; }
  /// In rooms, a moment ago.
  int PlayerCount() const { return _playerCount; }

 private:
  struct Host;
  std::unique_ptr<Host> _host;
  uint16_t _port = 0;
  std::atomic<bool> _isEnding = false;
  std::atomic<int> _playerCount = 0;
  std::thread _thread;
};

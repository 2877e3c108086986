#include "services/Services.h"

#include <stdexcept>

#include "engine/network/Network.h"

Services::Services(const std::string& address) : _rooms(std::make_unique<RoomService>(address, Network::defaultPort)) {}

Services::Services() {
  const std::string here = "127.0.0.1";
  try {
    _rooms = std::make_unique<RoomService>(here, Network::defaultPort);
  } catch (const std::runtime_error&) {
    _rooms = std::make_unique<RoomService>(here, 0);
  }
}

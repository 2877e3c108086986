#include "services/Services.h"

#include <stdexcept>

Services::Services(const ServiceAddress& address) : _address(address), _rooms(address.host, address.port) {
  _address.port = _rooms.Port();
}

std::unique_ptr<Services> Services::ForThisMachine() {
  try {
    return std::make_unique<Services>(ServiceAddress());
  } catch (const std::runtime_error&) {
    return std::make_unique<Services>(ServiceAddress{.port = 0});
  }
}

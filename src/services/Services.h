#pragma once

#include <memory>

#include "engine/network/ServiceAddress.h"
#include "services/rooms/RoomService.h"

/// All that the game talks to over the network. A game starts them inside itself, `./serve` runs them alone.
class Services {
 public:
  /// Throws std::runtime_error where they cannot listen. Port 0 takes a free one.
  explicit Services(const ServiceAddress& address);
  /// For the games of this machine: on the usual port, or on another where that is taken.
  static std::unique_ptr<Services> ForThisMachine();

  const ServiceAddress& Address() const { return _address; }

 private:
  ServiceAddress _address;
  RoomService _rooms;
};

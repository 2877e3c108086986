#pragma once

#include <memory>
#include <string>

#include "services/rooms/RoomService.h"

/// All that the game talks to over the network. A game starts them inside itself, `./serve` runs them alone.
class Services {
 public:
  /// For everybody who reaches that address, on the ports that games expect. Throws where one of them is taken.
  explicit Services(const std::string& address);
  /// For the games of this machine alone. Where the usual ports are taken, others do.
  Services();

  uint16_t RoomPort() const { return _rooms->Port(); }

 private:
  std::unique_ptr<RoomService> _rooms;
};

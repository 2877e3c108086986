#pragma once

#include <filesystem>
#include <memory>

#include "engine/network/ServiceAddress.h"
#include "services/backend/Backend.h"
#include "services/rooms/RoomService.h"
#include "services/web/ServedFiles.h"
#include "services/web/WebService.h"

/// All that the game talks to over the network. A game starts them inside itself, `./serve` runs them alone.
class Services {
 public:
  /// The players are kept in that folder, or in memory without one. Takes the keys of this thread's Secrets.
  /// Throws std::runtime_error where they cannot listen. Port 0 takes a free one.
  explicit Services(const ServiceAddress& address, const std::filesystem::path& store = {});
  /// For the games of this machine: on the usual port, or on another where that is taken.
  static std::unique_ptr<Services> ForThisMachine(const std::filesystem::path& store);
  /// On the usual port; none if another game serves there already.
  static std::unique_ptr<Services> ForAllGames(const std::filesystem::path& store);

  const ServiceAddress& Address() const { return _address; }
  ServedFiles& Files() { return _files; }
  Backend& Players() { return _backend; }
  /// Who are in a match, or wait for one.
  int PlayerCount() const { return _rooms->PlayerCount(); }

 private:
  void Listen(const std::filesystem::path& store);

  ServiceAddress _address;
  Backend _backend;
  ServedFiles _files;
  std::unique_ptr<RoomService> _rooms;
  std::unique_ptr<WebService> _web;
};

/*
 * Builds the backend and the files, then has the room service and the web service listen on the
 * same port number. Only port 0 is tried again, up to 20 times; a given port that is taken fails
 * at once.
 */
#include "services/Services.h"

#include <stdexcept>

#include "engine/http/ServiceKeys.h"

Services::Services(const ServiceAddress& address, const std::filesystem::path& store)
    : _address(address),
      _backend(store.empty() ? store : store / "players.db", ServiceKeys::Backend(), ServiceKeys::Receipts()),
      _files(ServedFiles::BakedFolder(), ServiceKeys::Tables()) {
  // A port that is free for the one protocol may be taken for the other.
  for (int triesLeft = address.port == 0 ? 20 : 0;; --triesLeft) {
    try {
      Listen(store);
      return;
    } catch (const PortTaken&) {
      if (triesLeft == 0) throw;
      // Listen may have put the port of the room service here, which would then be asked for
      // again. That service still holds it while its successor picks another.
      _address.port = 0;
    }
  }
}

void Services::Listen(const std::filesystem::path& store) {
  _rooms = std::make_unique<RoomService>(_address.host, _address.port, store.empty() ? store : store / "rooms.clock");
  _address.port = _rooms->Port();
  _web = std::make_unique<WebService>(_address.host, _address.port, _backend, _files);
}

std::unique_ptr<Services> Services::ForThisMachine(const std::filesystem::path& store) {
  if (auto services = ForAllGames(store)) return services;
  return std::make_unique<Services>(ServiceAddress{.port = 0}, store);
}

std::unique_ptr<Services> Services::ForAllGames(const std::filesystem::path& store) {
  try {
    return std::make_unique<Services>(ServiceAddress(), store);
  } catch (const PortTaken&) {
    return nullptr;
  }
}

/*
 * Settles which game on this machine runs the shared services, and points Network and Http at
 * them. The constructor opens the lock file and calls Find(), which first tries to host and
 * otherwise reads the port that the host has noted in the same file. Calling Find() again lets
 * another game take over, once the lock has become free.
 */
#include "client/LocalServices.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>

#include "engine/http/Http.h"
#include "engine/network/Network.h"
#include "engine/network/ServiceAddress.h"
#include "services/Services.h"

LocalServices::LocalServices(const std::filesystem::path& keys, const std::filesystem::path& profile,
                             bool joinsAnyServer)
    : _store(keys.empty() ? profile : std::filesystem::absolute(keys).parent_path()), _joinsAnyServer(joinsAnyServer) {
  if (!keys.empty()) {
    _hostFile = keys.string() + ".host";
    _lock = open(_hostFile.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  }
  Find();
}

LocalServices::~LocalServices() {
  _own = nullptr;  // the port is free before the next game asks for it
  if (_lock >= 0) close(_lock);
}

void LocalServices::Find() {
  if (_own) return;
  ServiceAddress address;
  // Without a readable port in the file the address keeps its defaults.
  if (TryToHost()) address = _own->Address();
  else if (uint16_t port = 0; std::ifstream(_hostFile) >> port) address.port = port;
  Network::SetServer(address);
  Http::SetServer(address);
}

bool LocalServices::TryToHost() {
  // LOCK_NB makes a taken lock an answer instead of a wait. The system drops the lock when its
  // holder ends, even by a crash.
  if (_lock >= 0 && flock(_lock, LOCK_EX | LOCK_NB) != 0) return false;
  std::ofstream note(_hostFile, std::ios::trunc);
  _own = _joinsAnyServer ? Services::ForAllGames(_store) : Services::ForThisMachine(_store);
  // The lock is kept only together with running services; after a failed start it is given back,
  // so that another game can try.
  if (_own) note << _own->Address().port;
  else if (_lock >= 0) flock(_lock, LOCK_UN);
  return bool(_own);
}

#pragma once

#include <filesystem>
#include <memory>

class Services;

/// The services that the games of this machine share, if they have the same keys. One of them runs them inside itself;
/// when that one ends, the next takes over.
class LocalServices {
 public:
  /// `joinsAnyServer`: whatever listens on the usual port is taken, such as ./serve. Else the games move aside.
  LocalServices(const std::filesystem::path& keys, const std::filesystem::path& profile, bool joinsAnyServer);
  ~LocalServices();
  LocalServices(const LocalServices&) = delete;
  LocalServices& operator=(const LocalServices&) = delete;

  /// Leads this game to them, and starts them if no other does. Cheap enough for every second without a connection.
  void Find();

 private:
  bool TryToHost();

  std::filesystem::path _store;
  std::filesystem::path _hostFile;  // locked by the game that runs them, and says their port
  int _lock = -1;
  bool _joinsAnyServer;
  std::unique_ptr<Services> _own;
};

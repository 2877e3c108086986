#pragma once

#include <string>

/// The folder that keeps one player: the store and the device's identity. One game at a time plays in it.
class Profile {
 public:
  /// Without a folder nothing is kept. Throws where another game runs in it.
  explicit Profile(const std::string& folder);
  ~Profile();
  Profile(const Profile&) = delete;
  Profile& operator=(const Profile&) = delete;

 private:
  int _lock = -1;
};

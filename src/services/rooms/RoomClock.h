#pragma once

#include <filesystem>

/// The seconds that the moments of rooms are told in. Services that are started anew while somebody plays count on
/// where the last ones were, so that his round goes on.
class RoomClock {
 public:
  /// Without a file each begins anew.
  explicit RoomClock(std::filesystem::path file = {});

  double Now() const;
  /// For those that follow. To be called again and again while somebody plays.
  void Keep();

 private:
  std::filesystem::path _file;
  double _start = 0;
  double _nextNote = 0;
};

#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/text/Enums.h"

NAMED_ENUM(SavedGameStatus, Success = 0, TimeOut = 1, NotSignedIn = 2, Failed = 3);

/// One version of a record that the player's account keeps for all his devices.
struct SavedGame {
  std::string name;
  std::string bytes;
  int64_t modified = 0;  // seconds since 1970
  std::string description;
};

/// The records of the signed-in player's account. Here they last as long as the game runs.
class SavedGames {
 public:
  using Version = std::shared_ptr<const SavedGame>;
  /// Two devices wrote at once: gives the one of both versions that counts.
  using Resolve = std::function<Version(Version chosen, Version other)>;

  /// An absent record opens empty. Resolves all conflicts before it is done.
  static void Open(const std::string& name, bool mayComeFromCache, Resolve resolve,
                   std::function<void(SavedGameStatus, Version)> done);
  static void Read(Version version, std::function<void(SavedGameStatus, const std::string& bytes)> done);
  static void Commit(Version version, std::string bytes, std::string description,
                     std::function<void(SavedGameStatus)> done);

  /// What the account holds from now on; several versions of one record are in conflict.
  static void Put(const std::string& name, std::vector<SavedGame> versions);
  /// The next answers end with that, one each.
  static void FailNext(std::vector<SavedGameStatus> statuses);
};

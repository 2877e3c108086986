#pragma once

#include <functional>
#include <string>

#include "backend/cloud/RecordMergers.h"

/// Reads a record of the player's account, and signs him in for that if need be.
class CloudPullHelper {
 public:
  /// The text says what went wrong where it has not succeeded.
  using ReadComplete = std::function<void(bool hasSucceeded, const std::string& text)>;
  /// It always answers.
  static void Run(const std::string& filename, RecordMerger merger, ReadComplete readComplete);
};

/// Writes a record of the player's account, unless he is signed out.
class CloudPushHelper {
 public:
  using CommitComplete = std::function<void(bool hasSucceeded)>;
  static void Run(const std::string& filename, RecordMerger merger, const std::string& data,
                  CommitComplete commitComplete);
};

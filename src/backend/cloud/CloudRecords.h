#pragma once

#include <functional>
#include <string>

/// What comes of two versions of a record: one of them as it stands, or something new.
struct MergedRecord {
  enum class From : uint8_t { First, Second, Both };
  std::string text;
  From from = From::Both;
};
/// They only ever add, so that no device takes anything from another.
using RecordMerger = MergedRecord (*)(const std::string& first, const std::string& second);

/// Ids with "," between them: all of both.
MergedRecord ProductsMerger(const std::string& first, const std::string& second);
/// The larger number.
MergedRecord MergaMaxValue(const std::string& first, const std::string& second);
/// Version, cash and gold with "_" between them: the largest of each.
MergedRecord VersionAndMoneyMerger(const std::string& first, const std::string& second);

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

#pragma once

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

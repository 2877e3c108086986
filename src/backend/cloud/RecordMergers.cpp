/*
 * Merges two texts of a record without losing ids or lowering numbers. MergaMaxValue names the
 * winning side, so that this version can be used unchanged; the others mark their result as made
 * of both.
 */
#include "backend/cloud/RecordMergers.h"

#include <algorithm>
#include <array>
#include <optional>

#include "engine/text/Split.h"
#include "engine/text/Text.h"

namespace {

/// Version, cash and gold.
std::optional<std::array<int, 3>> ParseVersionAndMoney(const std::string& text) {
  const std::vector<std::string> parts = Split(text, '_');
  std::array<int, 3> numbers;
  // All three parts must be there and be numbers; otherwise the whole text counts as unreadable.
  if (parts.size() != numbers.size()) return std::nullopt;
  for (std::size_t i = 0; i < numbers.size(); ++i) {
    const std::optional<int> number = ReadInt(parts[i]);
    if (!number) return std::nullopt;
    numbers[i] = *number;
  }
  return numbers;
}

}  // namespace

MergedRecord ProductsMerger(const std::string& first, const std::string& second) {
  std::vector<std::string> ids;
  for (const std::string& text : {first, second})
    for (const std::string& id : Split(text, ','))
      if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
  std::string merged = ids[0];
  for (std::size_t i = 1; i < ids.size(); ++i) merged += "," + ids[i];
  return {merged};
}

MergedRecord MergaMaxValue(const std::string& first, const std::string& second) {
  const std::optional<int> a = ReadInt(first), b = ReadInt(second);
  // With no number on either side the result is an empty text.
  if (!a && !b) return {};
  if (a > b) return {first, MergedRecord::From::First};  // none is less than any number
  // Equal numbers end here as well, so "5" and "5" name the second.
  return {second, MergedRecord::From::Second};
}

MergedRecord VersionAndMoneyMerger(const std::string& first, const std::string& second) {
  const auto a = ParseVersionAndMoney(first), b = ParseVersionAndMoney(second);
  if (!a && !b) return {};
  // At least one side is readable here, and an unreadable one is passed over. "12_500_3" and
  // "11_900_3" give "12_900_3", which may be a mix that neither device had.
  std::array<int, 3> largest = a ? *a : *b;
  if (b) std::ranges::transform(largest, *b, largest.begin(), [](int x, int y) { return std::max(x, y); });
  return {Join(largest[0], "_", largest[1], "_", largest[2])};
}

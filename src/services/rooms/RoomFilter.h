#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/network/NetProperties.h"

/// The condition of a room search, over the properties that a room shows in the lobby:
///
///   C0 = 16 AND C4 <= 7 AND ( C5 = "Level1" OR C5 = "Level2" )
///
/// Unreadable text throws std::invalid_argument. No text holds for every room.
class RoomFilter {
 public:
  explicit RoomFilter(std::string_view text);
  /// A missing property, or one of another type, makes its comparison false.
  bool Matches(const NetProperties& properties) const;

 private:
  class Parser;
  enum class Operator : uint8_t { Equal, Unequal, Less, LessOrEqual, Greater, GreaterOrEqual };
  struct Comparison {
    std::string column;
    Operator op;
    std::variant<int64_t, std::string> value;
    bool Holds(const NetProperties& properties) const;
  };
  enum class Join : uint8_t { And, Or };

  std::vector<std::variant<Comparison, Join>> _steps;  // a join stands behind its two sides
};

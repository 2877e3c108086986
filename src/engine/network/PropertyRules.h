#pragma once

#include <span>
#include <string_view>

#include "engine/core/content/Value.h"

/// Which values a property may have.
class PropertyRange {
 public:
  static PropertyRange Flag() { return {Value(false)}; }
  static PropertyRange Whole(int32_t least, int32_t most) { return {Value(0), double(least), double(most)}; }
  static PropertyRange Fraction(float least, float most) { return {Value(0.0f), least, most}; }
  /// Of the shared clock, and so many seconds ahead at most.
  static PropertyRange Moment(double ahead) { return {Value(0.0), 0, ahead}; }
  /// The same as a fraction, but not long past either; or 0 for none.
  static PropertyRange Deadline(float ahead) {
    constexpr float late = 10;  // seconds
    PropertyRange range{Value(0.0f), -late, ahead};
    range._isFromNow = true;
    return range;
  }
  static PropertyRange Text(int longest) { return {Value(""), 0, double(longest)}; }
  /// So many entries, with numbers from 0 to the highest.
  static PropertyRange Table(int entries, int32_t highest) {
    return {Value(IntTable()), double(entries), double(highest)};
  }
  static PropertyRange Place() { return {Value(Vector3())}; }
  static PropertyRange Rotation() { return {Value(Quaternion())}; }

  bool Holds(const Value& value, double now) const;

 private:
  PropertyRange(const Value& example, double least = 0, double most = 0)
      : _type(example.index()), _least(least), _most(most) {}

  std::size_t _type;
  double _least, _most;
  bool _isFromNow = false;
};

/// Who may write a property beside the player whose own it is, and what. The room server keeps to it, so that all games
/// of a room, also those that come later, see only what fits. A key without a rule takes anything from anybody.
struct PropertyRule {
  enum class Writer : uint8_t { Anybody, Master, Creator };

  std::string_view key;  // with a * at its end, for all that begin so
  PropertyRange range;
  Writer writer = Writer::Anybody;
};

/// One table for the properties of rooms and one for those of players, each a constant that names itself before the
/// program runs.
class PropertyRules {
 public:
  enum class Of : uint8_t { Rooms, Players };

  PropertyRules(Of owner, std::span<const PropertyRule> rules);
  static std::span<const PropertyRule> All(Of owner);
  /// None for a key without one.
  static const PropertyRule* Find(Of owner, std::string_view key);
  /// A value of none, which removes the property, always fits.
  static bool Fits(Of owner, std::string_view key, const Value& value, double now);
};

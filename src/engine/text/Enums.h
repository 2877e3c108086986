#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Declares an enumeration whose members are known by name, since names are keys of content, properties and stores:
///
///   NAMED_ENUM(PlayerState, Stand = 0, Crouch = 1, LieDown = 2);
///
/// It must stand outside of classes and functions. Values are decimal or hexadecimal numbers.
#define NAMED_ENUM(Name, ...)                       \
  enum class Name : int { __VA_ARGS__ };            \
  inline const EnumMembers& MembersOf(Name) {       \
    static const EnumMembers members(#__VA_ARGS__); \
    return members;                                 \
  }                                                 \
  static_assert(true)

/// The members of one enumeration, in the order of its declaration.
class EnumMembers {
 public:
  explicit EnumMembers(std::string_view declaration);
  std::span<const std::pair<std::string, int>> All() const { return _members; }
  bool Has(int value) const;
  /// The member's name, or the number where there is none.
  std::string NameOf(int value) const;
  std::optional<int> ValueOf(std::string_view name, bool ignoreCase) const;

 private:
  std::vector<std::pair<std::string, int>> _members;
};

template <typename E>
  requires std::is_enum_v<E>
std::string ToText(E value) {
  return MembersOf(value).NameOf(static_cast<int>(value));
}

/// By name, or by the decimal number as text.
template <typename E>
std::optional<E> ReadEnum(std::string_view text, bool ignoreCase = false) {
  const std::optional<int> value = MembersOf(E{}).ValueOf(text, ignoreCase);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

/// For enumerations whose members are bits.
#define FLAG_OPERATORS(Name)                                                                                        \
  constexpr Name operator|(Name a, Name b) { return static_cast<Name>(static_cast<int>(a) | static_cast<int>(b)); } \
  constexpr Name operator&(Name a, Name b) { return static_cast<Name>(static_cast<int>(a) & static_cast<int>(b)); } \
  constexpr Name operator~(Name a) { return static_cast<Name>(~static_cast<int>(a)); }                              \
  constexpr bool Any(Name a) { return static_cast<int>(a) != 0; }                                                   \
  static_assert(true)

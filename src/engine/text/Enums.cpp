/*
 * Parses the text of an enumeration's declaration into names and values, then answers lookups both
 * ways by going through that list in order, so of two members with one value the first gives the
 * name.
 */
#include "engine/text/Enums.h"

#include <algorithm>
#include <stdexcept>

#include "engine/text/Text.h"

EnumMembers::EnumMembers(std::string_view declaration) {
  int next = 0;
  while (!declaration.empty()) {
    const auto comma = declaration.find(',');
    const std::string_view member = declaration.substr(0, comma);
    declaration.remove_prefix(comma == std::string_view::npos ? declaration.size() : comma + 1);
    const auto equals = member.find('=');
    const std::string name = Trim(member.substr(0, equals));
    if (name.empty()) continue;
    // Base 0 reads 0x10 as 16. Members without a value count on, so "A = 3, B" gives B the value
    // 4.
    if (equals != std::string_view::npos)
      next = static_cast<int>(std::stoll(std::string(member.substr(equals + 1)), nullptr, 0));
    _members.emplace_back(name, next++);
  }
}

bool EnumMembers::Has(int value) const {
  return std::ranges::any_of(_members, [&](const auto& member) { return member.second == value; });
}

std::string EnumMembers::NameOf(int value) const {
  for (const auto& [name, number] : _members)
    if (number == value) return name;
  return ToText(value);
}

std::optional<int> EnumMembers::ValueOf(std::string_view text, bool ignoreCase) const {
  const std::string sought = ignoreCase ? LowerCase(text) : std::string(text);
  for (const auto& [name, number] : _members)
    if ((ignoreCase ? LowerCase(name) : name) == sought) return number;
  // Any decimal number in the range of int passes, even one that no member has.
  return ReadInt(text);
}

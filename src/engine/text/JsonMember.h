#pragma once

#include <concepts>
#include <string>

#include "engine/text/Json.h"
#include "engine/text/Text.h"

/// A member of what came from outside: none where it is missing, of another kind or out of range. A text is no number.
template <typename T>
  requires std::integral<T> || std::same_as<T, std::string>
std::optional<T> Member(const Json& object, const std::string& name) {
  const auto found = object.is_object() ? object.find(name) : object.end();
  if (found == object.end()) return std::nullopt;
  if (std::integral<T> ? !found->is_number_integer() : !found->is_string()) return std::nullopt;
  try {
    return found->get<T>();
  } catch (const Json::out_of_range&) {
    return std::nullopt;
  }
}

/// For ids, which are whole numbers in some places and texts in others; empty where it is neither.
inline std::string MemberAsText(const Json& object, const std::string& name) {
  const auto number = Member<int64_t>(object, name);
  return number ? ToText(*number) : Member<std::string>(object, name).value_or("");
}

#pragma once

#include <string>

#include "engine/text/Json.h"

/// What is missing or of another kind reads as 0, false or empty.
template <typename T>
T ReadMember(const Json& record, const char* name) {
  const auto found = record.find(name);
  if (found == record.end()) return {};
  const bool fits = std::is_same_v<T, bool>          ? found->is_boolean()
                    : std::is_same_v<T, std::string> ? found->is_string()
                                                     : found->is_number_integer();
  return fits ? found->template get<T>() : T{};
}

#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/text/Text.h"

/// What a game says in a form, by the names of the fields.
class FormFields : public std::map<std::string, std::string, std::less<>> {
 public:
  /// Empty where it is missing.
  std::string Text(std::string_view name) const {
    const auto found = find(name);
    return found == end() ? "" : found->second;
  }
  /// 0 where it is missing or no number.
  int64_t Number(std::string_view name) const { return ReadInt64(Text(name)).value_or(0); }
};

#pragma once

#include <map>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/content/Value.h"

/// Values of a room or a player by key. The type is part of a value: asked for as another one, it reads as absent.
class NetProperties : public std::map<std::string, Value, std::less<>> {
 public:
  using map::map;

  bool Has(std::string_view key) const { return find(key) != end(); }
  template <typename T>
  T Get(std::string_view key, T otherwise = {}) const {
    const auto found = find(key);
    if (found == end()) return otherwise;
    if constexpr (std::is_enum_v<T>)
      return static_cast<T>(found->second.template Or<int32_t>(static_cast<int32_t>(otherwise)));
    else return found->second.template Or<T>(std::move(otherwise));
  }
  std::string Get(std::string_view key, const char* otherwise) const { return Get<std::string>(key, otherwise); }

  /// Takes changes over. A value of none removes its key.
  void Apply(const NetProperties& changes) {
    for (const auto& [key, value] : changes) {
      if (value.IsNone()) erase(key);
      else (*this)[key] = value;
    }
  }
};

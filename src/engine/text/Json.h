#pragma once

#include <cstdint>
#include <limits>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Taking a number that its type cannot hold throws, like taking the wrong kind.
template <typename T, typename = void>
struct JsonConversion : nlohmann::adl_serializer<T> {};
template <typename T>
  requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
struct JsonConversion<T, void> : nlohmann::adl_serializer<T> {
  template <typename AnyJson>
  static void from_json(const AnyJson& json, T& number) {
    if (!Holds(json)) throw AnyJson::out_of_range::create(406, "number out of range", &json);
    nlohmann::adl_serializer<T>::from_json(json, number);
  }

 private:
  template <typename AnyJson>
  static bool Holds(const AnyJson& json) {
    if (const auto* fraction = json.template get_ptr<const double*>()) {
      // The highest whole number may have been rounded up to one that is none any more.
      constexpr auto lowest = static_cast<double>(std::numeric_limits<T>::lowest());
      constexpr auto highest = static_cast<double>(std::numeric_limits<T>::max());
      return std::is_floating_point_v<T> ? lowest <= *fraction && *fraction <= highest
                                         : lowest <= *fraction && *fraction < highest;
    }
    if constexpr (std::is_integral_v<T>) {
      if (const auto* whole = json.template get_ptr<const uint64_t*>()) return std::in_range<T>(*whole);
      if (const auto* whole = json.template get_ptr<const int64_t*>()) return std::in_range<T>(*whole);
    }
    return true;
  }
};

/// A value of a JSON text. Whole numbers, fractions, flags, texts and none stay apart, members keep their order.
/// Check the kind of what came from outside (`is_string()` …) before you take it: the wrong kind throws.
using Json = nlohmann::basic_json<nlohmann::ordered_map, std::vector, std::string, bool, int64_t, uint64_t, double,
                                  std::allocator, JsonConversion>;

/// None where the text is no JSON, or nested deeper than 64 values.
std::optional<Json> ReadJson(std::string_view text);
/// In one line without blanks. What is no UTF-8 is replaced.
std::string WriteJson(const Json& value);

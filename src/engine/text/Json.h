#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>

/// A value of a JSON text. Whole numbers, fractions, flags, texts and none stay apart, members keep their order.
/// Check the kind of what came from outside (`is_string()` …) before you take it: the wrong kind throws.
using Json = nlohmann::ordered_json;

/// None where the text is no JSON, or nested deeper than 64 values.
std::optional<Json> ReadJson(std::string_view text);
/// In one line without blanks. What is no UTF-8 is replaced.
std::string WriteJson(const Json& value);

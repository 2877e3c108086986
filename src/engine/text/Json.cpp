/*
 * Reads and writes JSON without throwing on malformed text, and refuses what is nested too deep
 * before it is parsed.
 */
#include "engine/text/Json.h"

#include <algorithm>

namespace {

constexpr int deepest = 64;

int Depth(std::string_view text) {
  int depth = 0, most = 0;
  // Brackets inside a text do not count: ["["] has depth 1.
  bool isInText = false;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    // An escaped quote does not end the text, so the character after a backslash is skipped.
    if (isInText && c == '\\') ++i;
    else if (c == '"') isInText = !isInText;
    else if (!isInText && (c == '[' || c == '{')) most = std::max(most, ++depth);
    else if (!isInText && (c == ']' || c == '}')) --depth;
  }
  return most;
}

}  // namespace

std::optional<Json> ReadJson(std::string_view text) {
  if (Depth(text) > deepest) return std::nullopt;
  Json value = Json::parse(text, nullptr, false);
  return value.is_discarded() ? std::nullopt : std::optional(std::move(value));
}

std::string WriteJson(const Json& value) { return value.dump(-1, ' ', false, Json::error_handler_t::replace); }

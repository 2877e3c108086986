/*
 * Cuts a text at a separator character: "a,,b" gives "a", "" and "b", or just "a" and "b" without
 * the empty part.
 */
#include "engine/text/Split.h"

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
    parts.emplace_back(text.substr(0, end));
  // An empty text still gives one empty part.
  parts.emplace_back(text);
  return parts;
}

std::vector<std::string> SplitFilled(std::string_view text, char separator) {
  std::vector<std::string> parts = Split(text, separator);
  std::erase(parts, "");
  return parts;
}

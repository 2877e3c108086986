/*
 * Cuts another player's text, strips bracketed marks, turns control characters into blanks and
 * filters the rest.
 */
#include "social/friends/WrittenByOthers.h"

#include <algorithm>
#include <regex>

#include "engine/text/Text.h"
#include "foundation/languages/FilterBadWorld.h"

std::string WrittenByOthers(std::string text, int longest) {
  static const std::regex mark(R"(\[([0-9A-Fa-f]{6}|[0-9A-Fa-f]{8}|-)\])");
  text = Cut(text, 0, longest);
  // What is taken out may have stood within another mark.
  for (std::string before; before != text && text.find('[') != text.npos;) {
    // "[-[-]]" becomes "[-]" in the first pass and empty in the second.
    before = text;
    text = std::regex_replace(text, mark, "");
  }
  // Without the cast, UTF-8 bytes could be negative and become blanks too.
  std::ranges::replace_if(text, [](char c) { return static_cast<unsigned char>(c) < ' '; }, ' ');
  return FilterBadWorld::FilterString(Trim(text));
}

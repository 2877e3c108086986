#pragma once

#include <span>
#include <string>
#include <string_view>

/// Masks offensive words in what players write for others.
class FilterBadWorld {
 public:
  /// Small letters only, and also inside longer words.
  static std::string FilterString(std::string_view text);
  /// The longest first, so that a word is masked whole before a shorter one in it could be.
  static std::span<const std::string_view> badWords();
};

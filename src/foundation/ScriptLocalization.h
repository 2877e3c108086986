#pragma once

#include <string>
#include <string_view>

/// The game's texts by term.
class ScriptLocalization {
 public:
  /// In the player's language; empty for an unknown term.
  static std::string Get(std::string_view term, bool fixForRtl = false);
};

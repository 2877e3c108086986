#pragma once

#include <algorithm>
#include <string>

#include "engine/text/Text.h"

/// Makes what the player has typed ready to be sent.
struct ChatMessageChecker {
  static constexpr int longest = 140;

  static std::string Check(const std::string& text) {
    std::string message = Trim(Cut(Trim(text), 0, longest));
    std::ranges::replace(message, '"', '\'');
    return message;
  }
};

#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/text/Text.h"

/// The services of other companies that a phone offers: analytics, attribution, advertisements, game services. Nothing
/// here leaves this machine. What the game asks of them is noted, and answered as somebody without them would be, or as
/// a test tells.
class OutsideServices {
 public:
  /// One line for each call, in order; the last thousand. Never holds a key.
  static const std::vector<std::string>& Calls();
  template <typename... Parts>
  static void Note(const Parts&... parts) {
    Add(Join(parts...));
  }

  /// Game seconds until they answer; none: they never do.
  static void SetDelay(std::optional<double> seconds);
  /// Makes the call in a later frame.
  static void Answer(std::function<void()> answer);

 private:
  static void Add(std::string call);
};

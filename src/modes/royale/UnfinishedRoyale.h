#pragma once

#include <optional>

struct Reward;

/// The battle royale that is played here, as the next start finds it if the game ends in the middle of it: nobody comes
/// back into one, but what he had earned by then is his.
class UnfinishedRoyale {
 public:
  static void Keep(const Reward& cash, const Reward& experience);
  /// He is paid already, or has left by his own choice.
  static void Forget();
  /// Pays it, only once. Returns the cash; none where the last match was left in the ordinary way.
  static std::optional<int> Settle();
};

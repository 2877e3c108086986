#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Who caused it, and with what.
struct BuffCustomParameters {
  int playerOwnerId = 0;  // the view of his character
  std::string idProduct;
};

/// Hurts or heals again and again, for a while.
struct BleedingOrRegenerationParameters {
  BuffCustomParameters customParameters;
  std::string nameIcon;
  float damage = 0;  // each time: points, or per cent of the maximum where it heals
  float tick = 0;    // seconds between two times
  float duration = 0;
  float customCounter = 0;  // seconds since the last time
  bool isPoisoning = false;
};

/// Several of them on the way to other players.
struct BleedingBuffRpc {
  std::vector<BleedingOrRegenerationParameters> list;

  std::string ToJson() const;
  /// What cannot be read or does not hurt is left out.
  static BleedingBuffRpc FromJson(std::string_view text);
};

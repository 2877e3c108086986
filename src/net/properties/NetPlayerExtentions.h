#pragma once

#include "engine/network/NetPlayer.h"

/// How the game writes and reads the properties of players: offline they say nothing.
class NetPlayerExtentions {
 public:
  /// Leaves with the player's next SendQueued, which a match calls twice a second.
  static void UpdateProperty(NetPlayer& player, std::string_view key, Value value);

  /// The default also without a player, and where another type stands than asked for.
  template <typename T>
  static T GetValueByKey(const Ref<NetPlayer>& player, std::string_view key, T otherwise) {
    return player && CanRead() ? player->Get<T>(key, std::move(otherwise)) : otherwise;
  }

 private:
  static bool CanRead();
};

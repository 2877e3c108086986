#pragma once

#include <string>

#include "engine/core/Component.h"

/// Who has been killed in a battle royale, so that he stays dead when he comes back into the room.
// STAND-IN: it remembers nobody
class KillList : public Component {
 public:
  /// By the backend's id of the player.
  bool PlayerIsDie(const std::string& playerId) const;
};

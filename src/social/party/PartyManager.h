#pragma once

#include "engine/core/Component.h"

class PlayerBehavior;

/// The members of the player's party who are in this match.
// STAND-IN: no members are looked for
class PartyManager : public Component {
 public:
  static thread_local Ref<PartyManager> instance;

  std::vector<Ref<PlayerBehavior>> playerInMyTeam;

  /// Looks for them anew.
  void UpdateList() {}

  void Wake() override { instance = this; }
};

#pragma once

#include "engine/core/Component.h"

class PlayerBehavior;

/// Who plays on which side.
// STAND-IN: nobody is given a side
class TeamController : public Component {
 public:
  /// Of the one who plays here; he is not his own.
  bool IsMyTeamMate(const PlayerBehavior& player) const;
  /// Of the player with that number.
  bool IsMyTeamMate(int ownerId) const;
  void ClearTeams();
};

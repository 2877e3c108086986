#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

/// The player's friends.
// STAND-IN: no friends are loaded or invited
class FriendsController : public Component {
 public:
  static thread_local Ref<FriendsController> instance;

  std::vector<std::string> FriendsIds;                // on the backend
  std::vector<std::string> IdsFrinedsInviteToBattle;  // marked for an invitation

  void InviteFriendToBattle([[maybe_unused]] const std::vector<std::string>& ids) {}
  void ClearBattleInvites() {}

  void Wake() override { instance = this; }
};

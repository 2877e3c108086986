#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "social/friends/ServerResponse.h"

/// What pressing the button of a notice does to the others that wait.
enum class TypeMessage : uint8_t { None, Invite };  // an invitation to a party discards all others

/// Short news about friends.
// STAND-IN: none is shown
class FriendsUINotification : public Component {
 public:
  static thread_local Ref<FriendsUINotification> instance;

  // --- What the backend has answered: to requests and invitations, to joining a party, to leaving it ---
  void AddInQueueWarninMsg(ServerResponse) {}
  void AddInQueueAcceptParty(ServerResponse) {}
  void AddInQueueWarninForLeavePartyMsg(ServerResponse) {}

  /// One with a button.
  void AddInQueueActiveMsg(const std::string&, const std::string&, std::function<void()>, TypeMessage) {}
  /// Ends the one that is shown.
  void HideNotification() {}

  void Wake() override { instance = this; }
};

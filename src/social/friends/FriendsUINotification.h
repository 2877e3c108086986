#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "social/friends/ServerResponse.h"

/// What pressing the button of a notice does to the others that wait.
enum class TypeMessage : uint8_t { None, Invite };  // an invitation to a party discards all others

/// Short news about friends.
// STAND-IN: answers stand in the lobby's message line, whatever stood there before; there is no other news
class FriendsUINotification : public Component {
 public:
  static thread_local Ref<FriendsUINotification> instance;
  static thread_local Event<> showErrorOver;  // the player can read what went wrong, or well

  /// In its turn.
  void AddInQueueWarninMsg(const std::string& message);
  /// At once.
  void ShowNotification(const std::string& message);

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

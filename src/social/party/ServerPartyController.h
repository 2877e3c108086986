#pragma once

#include <string>

#include "engine/core/Component.h"

/// Speaks with the backend about parties. What it answers goes to ConnectPartyController.
// STAND-IN: nothing is asked
class ServerPartyController : public Component {
 public:
  void CreateParty();
  void SendPartyInvite(const std::string& playerFriendId, const std::string& groupId);
  void AcceptPartyInvite(const std::string& senderId, const std::string& groupId);
  /// Again and again, until the party is left.
  void GetPartyInfo();
  void LeaveParty();
  void RoomUpdateParty(const std::string& roomId, const std::string& groupId);
};

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "social/friends/PlayerInfo.h"

/// Speaks with the backend about parties. What it answers goes to ConnectPartyController, and to the player.
class ServerPartyController : public Component {
 public:
  // Each is ignored while it is on its way already.
  void CreateParty();
  void SendPartyInvite(const std::string& playerFriendId, const std::string& groupId);
  void LeaveParty();
  /// Again and again, until the party is left.
  void GetPartyInfo();
  /// The backend has the player in that party, and his game did not know it.
  void BelongTo(const std::string& party);

  /// Repeated until the backend has heard the latest one.
  void RoomUpdateParty(const std::string& roomId, const std::string& groupId);
  void AcceptPartyInvite(const std::string& senderId, const std::string& groupId);
  bool IsInviting() const { return _sendPartyInvite.IsRunning(); }

  /// Whoever quits leaves.
  void OnDestroy() override;

  // --- What the backend tells about a party. Its room goes to ConnectPartyController at once. ---
  /// The members, the first to join first; none where the reply tells of no party.
  static std::optional<std::vector<std::string>> ParsePlayerId(std::string_view reply);
  static std::vector<PlayerInfo> ParsePlayerInfo(std::string_view reply);

 private:
  struct RoomOfParty {
    std::string room, party;
    bool operator==(const RoomOfParty&) const = default;
  };

  Routine Create();
  Routine Invite(std::string playerFriendId, std::string groupId);
  Routine Accept(std::string senderId, std::string groupId);
  Routine Leave();
  Routine TellRoom();
  Routine Poll();

  std::optional<RoomOfParty> _untoldRoom;
  RoutineHandle _createParty, _sendPartyInvite, _getPartyInfo, _leaveParty, _roomUpdateParty;
};

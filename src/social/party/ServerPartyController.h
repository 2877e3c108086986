#pragma once

#include <map>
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
  void LeaveParty();
  /// Again and again, until the party is left.
  void GetPartyInfo();
  /// The backend has the player in that party, and his game did not know it.
  void BelongTo(const std::string& party);

  /// Into whatever party the player is in, now and later: a new one is made where there is none.
  void SendPartyInvite(const std::string& friendId);
  /// Those that nobody has answered.
  void WithdrawInvites() { _guests.clear(); }

  /// Repeated until the backend has heard the latest one.
  void RoomUpdateParty(const std::string& roomId, const std::string& groupId);
  void AcceptPartyInvite(const std::string& senderId, const std::string& groupId);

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
  Routine InviteGuests();
  Routine Invite(std::string guest, std::string party);
  Routine Accept(std::string senderId, std::string groupId);
  Routine Leave();
  Routine TellRoom();
  Routine Poll();

  std::map<std::string, std::string> _guests;  // friends, and the party into which the backend has invited them
  std::optional<RoomOfParty> _untoldRoom;
  RoutineHandle _createParty, _inviteGuests, _getPartyInfo, _leaveParty, _roomUpdateParty;
};

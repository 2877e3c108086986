#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "social/friends/PlayerInfo.h"
#include "social/party/Whereabouts.h"

class ServerPartyController;

/// The party of friends that the player is in. Its leader leads the others into his rooms: where he is and where they
/// belong is seen in each frame, and needs no command.
class ConnectPartyController : public Component {
 public:
  static thread_local Ref<ConnectPartyController> instance;
  /// The party's id on the backend; empty outside of one.
  static thread_local std::string partyID;
  /// The same of the invitation that the player has taken up.
  static thread_local std::string localPartyID;

  static thread_local Event<> PartyStatusChanged;
  static thread_local Event<const std::vector<PlayerInfo>&> UpdateInterface;  // the members, the leader first
  static thread_local Event<bool> ChangeLeader;  // whether the player leads; also where that stays as it was

  /// Made at the first call, for the whole run.
  static ConnectPartyController& Instance();

  Ref<ServerPartyController> server;
  int maxPlayerInGroup = 4;

  std::vector<std::string> listGroupPlayerId;  // all members by the backend's ids, the leader first
  std::vector<PlayerInfo> listGroupPlayer;     // those of whom more is known
  std::string roomName;                        // the leader's, as the backend knows it; empty: he takes nobody along

  /// With somebody else: who is alone plays as if there were no party, also while friends have his invitation.
  bool InParty() const { return listGroupPlayerId.size() > 1; }
  /// By his number in the room: whether he is a member, and not one who only took a member's id. So is the local
  /// player himself.
  bool IsMate(int number) const;
  /// Also outside of a party.
  bool GroupLeader() const { return _isGroupLeader; }
  void SetGroupLeader(bool value);
  /// The leader chooses for all. While nobody can follow him, each of the others may for himself.
  bool MayChooseMatch() const { return GroupLeader() || IsLeaderOutOfReach(); }
  /// Into this match, and not into one of his own choice.
  bool HasFollowedHere() const;
  /// With free places to the full size of a party.
  std::vector<PlayerInfo> UpdateListToMaxPlayer(std::vector<PlayerInfo> players) const;

  // --- Asked by the player ---
  /// Invites a friend, who stays invited until he answers or the player leaves his party.
  void SendParty(const std::string& friendId);
  /// Takes up the invitation of a friend.
  void JoinFriend(const std::string& senderId);
  void JoinGroup(const std::string& senderId, const std::string& groupId);
  void SendServerLeaveParty();

  // --- Rooms ---
  /// The next room keeps places for the members.
  void ConnectInGame();
  /// For one who follows: what his leader does, as a term.
  const char* WhatLeaderDoes() const;
  /// Into a match that he has left himself, or did not get into.
  bool MayFollowAgain() const { return _next == NextStep::Choose; }
  void FollowAgain();
  bool IsLeftBehind() const { return Look().IsLeftBehind(); }
  /// He plays something else, or needs a newer game: he comes to nobody's match for now.
  bool StaysAway() const;

  // --- What the backend has answered ---
  void UpdateParty(const std::vector<std::string>& memberIds);
  void UpdatePartyInterface();
  void CheckRoom(const std::string& room);
  /// The members who stay away.
  void SetAway(std::vector<std::string> memberIds) { _away = std::move(memberIds); }
  void LeaveParty();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  void NewGroupInviteEventHandler(const std::string& senderId, const std::string& groupId);
  void SetMembers(const std::vector<std::string>& memberIds);
  void TellRooms() const;

  // Where he is, and where he belongs
  void Remember();
  void WriteRoomInGroup();
  Whereabouts Look() const;
  bool IsLeaderHere() const;
  bool IsLeaderOutOfReach() const;
  void GoToLobby();
  void JoinLeader();

  /// To come into the leader's match. They begin anew whenever the news name another one.
  struct Attempts {
    int count = 0;
    double next = Clock::RealTime() + 3;  // the first also sooner, if the lobby's list has that match already
    bool hasBeenThere = false;
  };
  struct Led {
    std::string room, leader;
    bool operator==(const Led&) const = default;
  };

  bool _isGroupLeader = true;
  bool _canLeave = false;  // others have been in the party: it ends when they are gone
  std::vector<std::string> _away;
  Attempts _attempts;
  Led _led;  // the last match into which he has followed somebody, and whom
  std::string _lastRoom;
  std::string _closedRoom;  // the last match that took nobody any more, while he was in it
  bool _wasOpen = true;
  double _withoutLeaderSince = 0;  // real time
  NextStep _next = NextStep::Stay;
  bool _mayChooseMatch = true;
};

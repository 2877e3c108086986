#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// The party that the player is in.
// STAND-IN: no party is made or joined
class ConnectPartyController : public Component {
 public:
  static thread_local Ref<ConnectPartyController> instance;
  /// The party's id on the backend; empty outside of one.
  static thread_local std::string partyID;

  static thread_local Event<> PartyStatusChanged;
  static thread_local Event<> UpdateInterface;  // the members have changed
  static thread_local Event<bool> ChangeLeader;

  /// Made at the first call, for the whole run.
  static ConnectPartyController& Instance();

  std::vector<std::string> listGroupPlayerId;  // all members, by the backend's ids
  std::vector<std::string> listGroupPlayer;    // those of whom more is known
  std::string roomName;                        // where the leader is
  bool isLeader = false;

  bool InParty() const { return !listGroupPlayerId.empty(); }
  /// Also outside of a party.
  bool GroupLeader() const { return isLeader || !InParty(); }
  /// The next room keeps places for the members.
  void ConnectInGame() {}
  /// Tells the members where the leader is.
  void WriteRoomInGroup([[maybe_unused]] const std::string& room) {}
  void SendServerLeaveParty();

  void Wake() override { instance = this; }
};

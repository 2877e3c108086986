#include "social/party/ConnectPartyController.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "social/party/ServerPartyController.h"

DESCRIBE(ConnectPartyController, Component) {
  FIELD(server);
  FIELD(maxPlayerInGroup);
}

thread_local Ref<ConnectPartyController> ConnectPartyController::instance;
thread_local std::string ConnectPartyController::partyID, ConnectPartyController::localPartyID;
thread_local Event<> ConnectPartyController::PartyStatusChanged;
thread_local Event<const std::vector<PlayerInfo>&> ConnectPartyController::UpdateInterface;
thread_local Event<bool> ConnectPartyController::ChangeLeader;

ConnectPartyController& ConnectPartyController::Instance() {
  if (!instance) SceneObject::Create("party").Add<ConnectPartyController>().object.Persist();
  return *instance;
}

bool ConnectPartyController::IsMyParty(const std::string& playerId) const {
  return std::ranges::count(listGroupPlayerId, playerId) > 0;
}

void ConnectPartyController::SetGroupLeader(bool value) {
  ChangeLeader(value);
  _isGroupLeader = value;
}

std::vector<PlayerInfo> ConnectPartyController::UpdateListToMaxPlayer(std::vector<PlayerInfo> players) const {
  players.resize(std::max<std::size_t>(players.size(), maxPlayerInGroup));
  return players;
}

void ConnectPartyController::SendParty(const std::string&) {}
void ConnectPartyController::JoinGroup(const std::string&, const std::string&) {}
void ConnectPartyController::SendServerLeaveParty() { LeaveParty(); }
void ConnectPartyController::ConnectInGame() {}
void ConnectPartyController::WriteRoomInGroup(const std::string&) {}
void ConnectPartyController::UpdateParty(const std::vector<std::string>&) {}
void ConnectPartyController::CheckRoom(const std::string&) {}

void ConnectPartyController::LeaveParty() {
  listGroupPlayerId.clear();
  listGroupPlayer.clear();
  PartyStatusChanged();
}

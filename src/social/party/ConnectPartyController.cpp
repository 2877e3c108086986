#include "social/party/ConnectPartyController.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(ConnectPartyController, Component) {}

thread_local Ref<ConnectPartyController> ConnectPartyController::instance;
thread_local std::string ConnectPartyController::partyID;
thread_local Event<> ConnectPartyController::PartyStatusChanged, ConnectPartyController::UpdateInterface;
thread_local Event<bool> ConnectPartyController::ChangeLeader;

ConnectPartyController& ConnectPartyController::Instance() {
  if (!instance) SceneObject::Create("party").Add<ConnectPartyController>().object.Persist();
  return *instance;
}

void ConnectPartyController::SendServerLeaveParty() {
  listGroupPlayerId.clear();
  listGroupPlayer.clear();
  PartyStatusChanged();
}

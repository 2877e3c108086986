#include "social/party/ServerPartyController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ServerPartyController, Component) {}

void ServerPartyController::CreateParty() {}
void ServerPartyController::SendPartyInvite(const std::string&, const std::string&) {}
void ServerPartyController::AcceptPartyInvite(const std::string&, const std::string&) {}
void ServerPartyController::GetPartyInfo() {}
void ServerPartyController::LeaveParty() {}
void ServerPartyController::RoomUpdateParty(const std::string&, const std::string&) {}

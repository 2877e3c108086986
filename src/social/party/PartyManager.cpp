#include "social/party/PartyManager.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "engine/widgets/map/MapItem.h"
#include "match/GameController.h"
#include "social/party/ConnectPartyController.h"

namespace {

/// On the backend; empty without a character.
std::string BackendIdOf(int player) {
  for (const Ref<PlayerBehavior>& each : GameController::Players())
    if (each->ownerId() == player) return each->props->playerId;
  return {};
}

bool IsMarkOfTheSender(const CallInfo& info, Arguments arguments) {
  const Vector3 place = *arguments[1].As<Vector3>();
  return place.IsFinite() && BackendIdOf(info.sender) == *arguments[0].As<std::string>();
}

bool IsFromMasterOrMyLeader(const CallInfo& info, Arguments) {
  const std::vector<std::string>& party = ConnectPartyController::Instance().listGroupPlayerId;
  return info.isFromMaster || (!party.empty() && BackendIdOf(info.sender) == party.front());
}

}  // namespace

DESCRIBE(PartyManager, Component) {
  FIELD(markerTemplate).Required();
  FIELD(markerDeadPlayer).Required();

  REMOTE(SetMapMarkerRPC, From::Anyone.If(&IsMarkOfTheSender));
  REMOTE(GetIndexFromMaster, From::PlayerIn(0).If([](const CallInfo&, Arguments) { return Room::IsMaster(); }));
  REMOTE(GetPartyIndexFromLeader, From::PlayerIn(0));
  REMOTE(SendIndexParty, From::Anyone.If(&IsFromMasterOrMyLeader));
}

thread_local Ref<PartyManager> PartyManager::instance;
thread_local Event<PlayerBehavior&> PartyManager::OnPartyChange;

// STAND-IN: nobody gets a number or a colour, and nothing is marked

void PartyManager::InitParty() {}
void PartyManager::ChooseParty(int) {}
Ref<PlayerBehavior> PartyManager::GetPlayerBehaviorByServerId(const std::string&) { return nullptr; }
void PartyManager::SetMapMarker(Vector3, bool) {}
bool PartyManager::SetDeadMarker(const std::string&, Vector3) { return false; }
void PartyManager::SetMapMarkerRPC(const std::string&, Vector3, bool) {}
void PartyManager::GetIndexFromMaster(int) {}

#include "combatants/player/PlayerBehavior.h"
#include "social/party/PartyManager.h"

// STAND-IN: no members are looked for, and no number gets around

void PartyManager::UpdateList() {}
std::vector<Ref<PlayerBehavior>> PartyManager::activePlayersInMyTeam() const { return {}; }
void PartyManager::GetPartyIndexFromLeader(int) {}
void PartyManager::SendIndexParty(int) {}

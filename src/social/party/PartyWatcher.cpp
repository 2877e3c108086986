#include "social/party/PartyWatcher.h"

void PartyWatcher::Init() {}
void PartyWatcher::RemoveSettings() {}
bool PartyWatcher::CheckInstance() { return false; }
bool PartyWatcher::CheckIsMyPlayer(const PlayerBehavior&) { return false; }

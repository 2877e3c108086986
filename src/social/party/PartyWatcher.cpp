/*
 * Switches the watch on in rooms for parties and, while it is on, tells whether a character is the
 * very object attached to an entry of PartyManager::partyMembers.
 */
#include "social/party/PartyWatcher.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "modes/royale/BrawlfieldsController.h"
#include "social/party/PartyManager.h"

void PartyWatcher::Init() {
  if (BrawlfieldsController::IsForParties()) _isWatching = true;
}

bool PartyWatcher::CheckIsMyPlayer(const PlayerBehavior& player) {
  return _isWatching && BrawlfieldsController::IsForParties() && PartyManager::instance &&
         std::ranges::any_of(PartyManager::instance->partyMembers,
                             [&](const auto& member) { return member.second.player.Get() == &player; });
}

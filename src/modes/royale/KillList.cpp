/*
 * Collects participant ids from kill events and from the local player's own death; as they go into
 * a set, a death reported twice counts once.
 */
#include "modes/royale/KillList.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"

DESCRIBE(KillList, Component) {}

void KillList::Wake() {
  PlayerBehavior::OnNewKill.Add(this, &KillList::Kill);
  PlayerBehavior::OnDeadMyPlayer.Add(
      this, [this] { _listKillInRAVLO.insert(PlayerBehavior::MyPlayer()->GetIdParticipant()); });
}

void KillList::Kill(const KillInfo&, int, const std::string& killedPlayerId) {
  _listKillInRAVLO.insert(killedPlayerId);
}

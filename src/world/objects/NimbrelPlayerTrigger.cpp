/*
 * Polls the distance to each player's chest at an interval and turns changes into enter and exit
 * events. The routine lives from OnEnable to OnDisable, and playersInTrigger holds the last answer
 * to compare with.
 */
#include "world/objects/NimbrelPlayerTrigger.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"

DESCRIBE(NimbrelPlayerTrigger, Component) {
  FIELD(radius);
  FIELD(refreshTimeStap);
}

void NimbrelPlayerTrigger::OnEnable() { StartRoutine(Refreshing()); }

void NimbrelPlayerTrigger::OnDisable() {
  StopAllRoutines();
  // Forgotten without exit events, so whoever is still near enters anew after switching on.
  playersInTrigger.clear();
}

Routine NimbrelPlayerTrigger::Refreshing() {
  for (;;) {
    OnRefresh();
    co_await Seconds(refreshTimeStap);
  }
}

bool NimbrelPlayerTrigger::Contains(const PlayerBehavior& player) const {
  return std::ranges::count(playersInTrigger, &player, &Ref<PlayerBehavior>::Get) > 0;
}

void NimbrelPlayerTrigger::OnRefresh() {
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    const bool isInside = Distance(player->chestTransform->Position(), object.Position()) <= radius;
    if (isInside == Contains(*player)) continue;
    // The list changes before the event, so a handler that asks Contains gets the new answer.
    if (isInside) playersInTrigger.push_back(player);
    else std::erase(playersInTrigger, player);
    (isInside ? onPlayerEnterTrigger : onPlayerExitTrigger)(*player);
  }
  std::erase_if(playersInTrigger, [](const Ref<PlayerBehavior>& player) { return !player; });
  onRefresh();
}

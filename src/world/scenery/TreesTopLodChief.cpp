/*
 * Hides the listed tree tops once in a Brawlfields match, when the player's controller raises
 * disableTreesTop; in other matches they stay.
 */
#include "world/scenery/TreesTopLodChief.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"

DESCRIBE(TreeTopLodDisabler, Component) {}
DESCRIBE(TreesTopLodChief, Component) { FIELD(arrayTreeTop); }

void TreeTopLodDisabler::DisableTopLod() { object.SetActive(false); }

void TreesTopLodChief::Start() {
  if (GameController::IsPlaying(TypeGame::Brawlfields)) StartRoutine(WatchDrop());
}

Routine TreesTopLodChief::WatchDrop() {
  // Asked anew every tenth of a second, as the player may not exist yet; his controller is read
  // only once he does.
  while (!PlayerBehavior::MyPlayer() || !PlayerBehavior::MyPlayer()->tController->disableTreesTop)
    co_await Seconds(0.1);
  for (const Ref<TreeTopLodDisabler>& top : arrayTreeTop) top->DisableTopLod();
}

/*
 * A click sets off the local player's grenades unless he is in shock, and the weapon shows that
 * button from its start until it is destroyed.
 */
#include "weapons/explosives/Detonator.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"

DESCRIBE(butDetonator, Component) { OPERATION(OnClick); }

DESCRIBE(DetonatorButtonShower, WeaponInterfaceChanger) {}

void butDetonator::OnClick() {
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer(); me && !me->isShock()) me->ExplosionAllGrenade();
}

void DetonatorButtonShower::Start() {
  if (IsMinePlayer()) playerBehavior->ShowButDetonator();
  else SetEnabled(false);
}

void DetonatorButtonShower::OnDestroy() {
  // The player may be gone before his weapon.
  if (playerBehavior && playerBehavior == PlayerBehavior::MyPlayer()) playerBehavior->HideButDetonator();
}

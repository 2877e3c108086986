/*
 * Tells whether a weapon is held by the local player, and lets a button remember a weapon by its
 * name.
 */
#include "weapons/equipping/WeaponInterfaceChanger.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(WeaponInterfaceChanger, Component) {}
DESCRIBE(ButSelectWeapon, Component) { FIELD(texWeapon); }

bool WeaponInterfaceChanger::IsMinePlayer() {
  if (Scenes::Active() == "Lobby") return false;
  // Also set when somebody else holds the weapon; in the lobby it keeps its former value.
  playerBehavior = object.FindAbove<PlayerBehavior>();
  return playerBehavior && playerBehavior == PlayerBehavior::MyPlayer();
}

void ButSelectWeapon::SetInfoButton(const BaseWeapon& curWeapon) { nameWeapon = curWeapon.name; }

/*
 * Copies the network properties of a player into plain fields, so that readers need neither keys
 * nor fallbacks. The constructor and later changes share one Update, which assigns each of its
 * fields on every call.
 */
#include "net/NetPlayerProps.h"

#include "combatants/PlayerBehavior.h"
#include "net/PlayerPropsKeys.h"

// The player is set here alone; later updates leave it as it is.
NetPlayerProps::NetPlayerProps(const Properties& properties, const Ref<PlayerBehavior>& player) {
  Update(properties);
  this->player = player;
}

// Needs the full set of properties and not just the changed ones: what is missing falls back to
// its default instead of keeping its former value.
void NetPlayerProps::Update(const Properties& properties) {
  using Keys = PlayerPropsKeys;
  weaponName = properties.Get(Keys::weapon, "");
  itemWeaponExport = properties.Get(Keys::itemWeaponExport, "");
  defaultWeaponName = properties.Get(Keys::defaultWeapon, "");
  hasWeapon = properties.Get<bool>(Keys::hasWeapon);
  armorName = properties.Get(Keys::armor, "");
  hatName = properties.Get(Keys::hat, "");
  bootsName = properties.Get(Keys::boots, "");
  utilsName = properties.Get(Keys::utils, "");
  privateCarPosition = properties.Get<Vector3>(Keys::privateCarPosition);
  privateCarRotation = properties.Get<Quaternion>(Keys::privateCarRotation);
  // Ids fall back to -1, so that a missing one is not taken for id 0.
  privateCarId = properties.Get(Keys::privateCarId, -1);
  carWeAreInId = properties.Get(Keys::carWeAreInId, -1);
  hasPrivateCar = properties.Get<bool>(Keys::hasCar);
  isInCar = properties.Get<bool>(Keys::isInCar);
  carSkin = properties.Get(Keys::carSkin, "");
  killerId = properties.Get(Keys::killerId, -1);
  startPVP = properties.Get<bool>(Keys::startPVP);
  nickname = properties.Get(Keys::nickname, "");
  playerId = properties.Get(Keys::playerId, "");
  netGroupId = properties.Get(Keys::netGroupId, -1);
  partyId = properties.Get(Keys::partyId, -1);
  stackZombieBoost = properties.Get(Keys::stackZombieBoost, 0);
}

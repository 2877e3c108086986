/*
 * Copies a player's network properties into plain fields and tells his character what has changed.
 * Update reads all keys first, then compares party, player id and group with the values it told
 * last, and finally lists the wearables anew. Without a character it stops after reading.
 */
#include "net/properties/NetPlayerProps.h"

#include <algorithm>

#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGraphicSynchronize.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/text/Text.h"
#include "lobby/profile/PlayerProfile.h"
#include "net/properties/PlayerPropsKeys.h"

NetPlayerProps::NetPlayerProps(const NetProperties& properties, const Ref<PlayerBehavior>& player) {
  // Has to come before the character is set: Update then returns early and the last values keep
  // their initial state, so the next Update still reports what was read here.
  Update(properties);
  this->player = player;
}

void NetPlayerProps::Update(const NetProperties& properties) {
  using Keys = PlayerPropsKeys;
  weaponName = properties.Get(Keys::weapon, "");
  itemWeaponExport = properties.Get(Keys::itemWeaponExport, "");
  defaultWeaponName = properties.Get(Keys::defaultWeapon, "");
  hasWeapon = properties.Get<bool>(Keys::hasWeapon);
  armorName = properties.Get(Keys::armor, "");
  hatName = properties.Get(Keys::hat, "");
  bootsName = properties.Get(Keys::boots, "");
  skinName = properties.Get(Keys::skin, "");
  utilsName = properties.Get(Keys::utils, "");
  privateCarPosition = properties.Get<Vector3>(Keys::privateCarPosition);
  privateCarRotation = properties.Get<Quaternion>(Keys::privateCarRotation);
  privateCarId = properties.Get(Keys::privateCarId, -1);
  carWeAreInId = properties.Get(Keys::carWeAreInId, -1);
  hasPrivateCar = properties.Get<bool>(Keys::hasCar);
  isInCar = properties.Get<bool>(Keys::isInCar);
  carSkin = properties.Get(Keys::carSkin, "");
  killerId = properties.Get(Keys::killerId, -1);
  startPVP = properties.Get<bool>(Keys::startPVP);
  // The name comes from another player, so it goes through ReceivedName; a missing one stays empty
  // without that step.
  nickname = properties.Has(Keys::nickname) ? PlayerProfile::ReceivedName(properties.Get(Keys::nickname, "")) : "";
  playerId = properties.Get(Keys::playerId, "");
  netGroupId = properties.Get(Keys::netGroupId, -1);
  partyId = properties.Get(Keys::partyId, -1);
  stackZombieBoost = properties.Get(Keys::stackZombieBoost, 0);
  if (!player) return;
  TellOfChanges();
  ListWearables();
}

void NetPlayerProps::TellOfChanges() {
  // The last party is 0 at first and a missing one reads as -1, so the first Update with a
  // character always gets here.
  if (partyId != lastPartyId || playerId != lastPlayerId) PlayerBehavior::UpdateParty();
  lastPartyId = partyId;
  lastPlayerId = playerId;
  if (netGroupId == lastNetGroupId) return;
  // Without a number he reaches all.
  if (player->netViewGroup) player->netViewGroup->group = static_cast<uint8_t>(std::max(netGroupId, 0));
  // Passes the new group and the one before, and remembers the new one in the same step. A first
  // group of 7 gives (7, 0), a later change to 9 gives (9, 7).
  player->ChangeGroupNet(netGroupId, std::exchange(lastNetGroupId, netGroupId));
}

void NetPlayerProps::ListWearables() {
  // Either part may be absent; the list then keeps its former content.
  if (!player->wearableGraphicManager || !player->wearableGraphicSynchronize) return;
  wearableGraphics.clear();
  // Texts go in as pairs: the slot's type at an even index, the id worn there right behind it.
  for (const WearableGraphicConfig& slot : player->wearableGraphicManager->config) {
    wearableGraphics.push_back(ToText(slot.type));
    wearableGraphics.push_back(player->wearableGraphicSynchronize->GetID(slot.type));
  }
}

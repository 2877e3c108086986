#include "net/properties/NetPlayerProps.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/party/PartyManager.h"

NetPlayerProps::NetPlayerProps(const NetProperties& properties, const Ref<PlayerBehavior>& player) {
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
  nickname = properties.Get(Keys::nickname, "");
  playerId = properties.Get(Keys::playerId, "");
  netGroupId = properties.Get(Keys::netGroupId, -1);
  partyId = properties.Get(Keys::partyId, -1);
  stackZombieBoost = properties.Get(Keys::stackZombieBoost, 0);
  // STAND-IN: wearableGraphics (by WearableGraphicType) is not filled
  if (player) TellOfChanges();
  lastPartyId = partyId;
  lastPlayerId = playerId;
}

void NetPlayerProps::TellOfChanges() {
  if ((partyId != lastPartyId || playerId != lastPlayerId) && PartyManager::instance)
    PartyManager::instance->UpdateList();
  if (netGroupId != lastNetGroupId && player->netViewGroup)
    player->netViewGroup->group = static_cast<uint8_t>(std::max(netGroupId, 0));  // without a number he reaches all
  // STAND-IN: PlayerBehavior::ChangeGroupNet(new, old) is not called
  lastNetGroupId = netGroupId;
}

#pragma once

#include <string>
#include <vector>

#include "engine/maths/Quaternion.h"
#include "engine/network/NetProperties.h"

class PlayerBehavior;

/// What a player's properties say about his character, read anew every second.
class NetPlayerProps {
 public:
  /// The character learns of changes from the first Update on, not of this first reading.
  NetPlayerProps(const NetProperties& properties, const Ref<PlayerBehavior>& player);
  void Update(const NetProperties& properties);
  /// Parties are numbered from 1.
  bool IsInParty() const { return partyId >= 1; }

  // Texts are empty, and numbers of views, parties and groups -1, where nothing is said.
  std::string weaponName;
  std::string itemWeaponExport;
  std::string defaultWeaponName;
  bool hasWeapon = false;
  std::string armorName;
  std::string hatName;
  std::string bootsName;
  std::string utilsName;
  std::string skinName;
  Vector3 privateCarPosition;
  Quaternion privateCarRotation;
  int privateCarId = -1;
  int carWeAreInId = -1;
  bool hasPrivateCar = false;
  bool isInCar = false;
  std::string carSkin;
  int killerId = -1;
  bool startPVP = false;
  std::string nickname;  // one short line, whatever he sent
  std::string playerId;
  std::string lastPlayerId;
  std::vector<std::string> wearableGraphics;  // the places on the body, each with the id of what is worn there
  int netGroupId = -1;
  int lastNetGroupId = 0;
  Ref<PlayerBehavior> player;
  int partyId = -1;
  int lastPartyId = 0;
  int stackZombieBoost = 0;

 private:
  void TellOfChanges();
  void ListWearables();
};

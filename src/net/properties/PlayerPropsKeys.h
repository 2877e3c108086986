#pragma once

#include <string_view>

/// The properties by which players tell each other about themselves, with the type of their values.
struct PlayerPropsKeys {
  // --- Who plays ---
  static constexpr std::string_view nickname = "nick";          // text
  static constexpr std::string_view playerId = "playerId";      // text: the backend's
  static constexpr std::string_view partyId = "partyId";        // int32_t, -1: in no party
  static constexpr std::string_view netGroupId = "netGroupId";  // int32_t: the interest group of his details
  static constexpr std::string_view startPVP = "startPVP";      // bool: plays the round; sent at once, never queued
  static constexpr std::string_view isReadyForRound = "readyForRound";      // bool: for his game one may begin
  static constexpr std::string_view awaitsStart = "awaitsStart";            // bool: the common countdown is due
  static constexpr std::string_view killerId = "killId";                    // int32_t: a view, -1 while alive
  static constexpr std::string_view stackZombieBoost = "stackZombieBoost";  // int32_t

  // --- What he wears and holds: ids of products, as text ---
  static constexpr std::string_view armor = "armor";
  static constexpr std::string_view hat = "hat";
  static constexpr std::string_view boots = "boots";
  static constexpr std::string_view skin = "skin";
  static constexpr std::string_view utils = "utils";
  static constexpr std::string_view weapon = "weapName";
  static constexpr std::string_view defaultWeapon = "weapDefName";
  static constexpr std::string_view itemWeaponExport = "itemWeaponExport";  // the item in hand as text
  static constexpr std::string_view hasWeapon = "hasWeap";                  // bool

  // --- His vehicles; ids are numbers of views ---
  static constexpr std::string_view carSeat = "aCarSeat";           // int; 0 is the driver's
  static constexpr std::string_view isInCar = "inCar";              // bool
  static constexpr std::string_view carWeAreInId = "aCarId";        // int32_t
  static constexpr std::string_view hasCar = "hasCar";              // bool: his own stands in the level
  static constexpr std::string_view privateCarId = "carId";         // int32_t
  static constexpr std::string_view privateCarPosition = "carPos";  // Vector3
  static constexpr std::string_view privateCarRotation = "carRot";  // Quaternion
  static constexpr std::string_view carSkin = "carSkin";            // text

  // --- Damage that his buffs take away ---
  static constexpr std::string_view reductionDamageBodyIsAllWeapon = "reductionDamageBodyIsAllWeapon";    // bool
  static constexpr std::string_view reductionDamageBodyParameters = "reductionDamageBodyIdWeapons";       // JSON text
  static constexpr std::string_view reductionDamageBodyValuePercent = "reductionDamageBodyValuePercent";  // float
  static constexpr std::string_view reductionDamageHeadIsAllWeapon = "reductionDamageHeadIsAllWeapon";    // bool
  static constexpr std::string_view reductionDamageHeadParameters = "reductionDamageHeadIdWeapons";       // JSON text
  static constexpr std::string_view reductionDamageHeadValuePercent = "reductionDamageHeadValuePercent";  // float

  // --- While he waits for a match ---
  static constexpr std::string_view startFindGame = "startFindGame";  // int32_t: the server time when he began
  static constexpr std::string_view boiler = "boiler";                // int32_t: his level band
  static constexpr std::string_view keyPartyIds = "keyPartyIds";      // text: player ids between "**$"
  static constexpr std::string_view matesAway = "matesAway";          // the same, of those who do not follow him now
  static constexpr std::string_view keyCountBadCreateRoom = "KeyCountCreateRoom";    // int32_t
  static constexpr std::string_view keyCountBadDistributor = "KeyCountDistributor";  // int32_t
};

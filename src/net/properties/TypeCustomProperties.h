#pragma once

#include "engine/text/Enums.h"

/// The properties of a match's room. The names are their keys, with the type of their values.
NAMED_ENUM(TypeCustomProperties,
           TypeGame = 0,               // int32_t, read as TypeGame
           NameLevel = 1,              // text: the scene of the map
           IndexRound = 2,             // int32_t
           BoilerIndex = 3,            // reserved
           IsTestScene = 4,            // reserved
           GameStarted = 5,            // reserved
           StartRaceTime = 6,          // float
           FinalCountDown = 7,         // float
           AirDropSettings = 8,        // text
           RavloNumOfPlanePath = 9,    // int32_t
           TimerStarted = 10,          // bool
           ListIndexPoint = 11,        // text
           ListIndexCritterra = 12,    // text
           IndexSpawnCritterra = 13,   // int32_t
           StartRoundTime = 14,        // double, of the shared clock; none: the round is over
           RavloSphereSettings = 15,   // text
           ChestCreated = 16,          // reserved
           RandomDeathMatchZone = 17,  // reserved
           EndRoundTime = 18,          // double, of the shared clock
           EndBrawlfield = 19,         // bool: the match of this room is over
           IsPartyRoom = 20,           // bool
           TimeStartRoom = 21,         // int32_t: the seed of all loot
           PVPChestCooldown = 22,      // text
           RoomTimerStartTimer = 23,   // double, of the shared clock
           RavloWinner = 24            // int32_t: the number of one whose side has won
);

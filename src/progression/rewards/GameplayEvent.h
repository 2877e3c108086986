#pragma once

#include <string>

#include "engine/core/Destroy.h"
#include "engine/maths/Color.h"
#include "engine/text/Enums.h"
#include "progression/rewards/RewardMessage.h"

/// How it is told; a simple one is not.
NAMED_ENUM(GameplayRewardType, Simple = 0, GameplayEventMessage = 1, NewReputationLevel = 2, HiddenCoinCollected = 3);

NAMED_ENUM(RewardMessages, Headshoot = 0, MultiKill = 1, Mincer = 2, CarKill = 3, BoomKill = 4, VehicleGunKill = 5,
           Birdbane = 6, JetShoot = 7, GhostKill = 8, Revenge = 9, SpawnKill = 10, Destruction = 11, Driving = 12,
           KillZombies = 13, KillPolice = 14, KillAgressive = 15, KillCitizens = 16, StealCars = 17,
           EscapeFromPolice = 18, BoostballGoal_1 = 19, BoostballGoal_2 = 20, BoostballGoal_3 = 21,
           BoostballGoal_4 = 22, BoostballGoal_5 = 23, BoostballGoal_6 = 24, BoostballGoal_Save = 25, non = 26);

/// A feat of the player in a match, and what it is worth.
struct GameplayEvent {
  std::string name;  // of its text
  GameplayRewardType rewardType = GameplayRewardType::Simple;
  RewardMessages rewardMessagesSettings = RewardMessages::non;
  int offlineXP = 15, pvpXP = 15, sendboxXP = 15;       // nothing reads sendboxXP yet
  float offlineREP = 15, pvpREP = 15, sendboxREP = 15;  // nothing reads these yet
};

/// The icon of a kind of feat, and the colour of its name.
struct RewardMessageLook {
  std::string sprite;
  Color color{};

  static RewardMessageLook Of(RewardMessages kind);
};

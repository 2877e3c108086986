/*
 * Describes the fields of a gameplay event for content loading, and maps each kind of feat to an
 * icon name and a colour. The look depends on the kind alone, not on the points or the text of the
 * event. The mapping keeps no state, so each call builds a fresh value.
 */
#include "progression/rewards/GameplayEvent.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(GameplayEvent) {
  FIELD(name);
  FIELD(rewardType);
  FIELD(rewardMessagesSettings);
  FIELD(offlineXP);
  FIELD(pvpXP);
  FIELD(sendboxXP);
  FIELD(offlineREP);
  FIELD(pvpREP);
  FIELD(sendboxREP);
}

RewardMessageLook RewardMessageLook::Of(RewardMessages kind) {
  // The components of a colour run from 0 to 1, while Hex takes a byte for each: 0x7db4ff is 125,
  // 180 and 255, or about 0.49, 0.71 and 1.
  constexpr Color red{1, 0.149f, 0.149f}, crimson = Color::Hex(0xff6b8a), orange{1, 0.454f, 0};
  constexpr Color violet = Color::Hex(0xb58cff), blue = Color::Hex(0x7db4ff);  // light enough for a dark ground
  using enum RewardMessages;
  // clang-format off
  switch (kind) {
    // The icon names often differ from the enumerators, as Gostkill does from GhostKill, so they
    // cannot be derived from the enum's own names.
    case Headshoot:          return {"Kill", red};
    case MultiKill:          return {"Multikill", crimson};
    case Mincer:             return {"Mincer", {1, 0.392f, 0.968f}};
    case CarKill:            return {"Split", {0.858f, 0.274f, 0}};
    case BoomKill:           return {"Boomkill", orange};
    case VehicleGunKill:     return {"VehicleGunKill", orange};
    case Birdbane:           return {"Birdbane", violet};
    case JetShoot:           return {"Jetshoot", {1, 0.941f, 0}};
    case GhostKill:          return {"Gostkill", {1, 0, 0.462f}};
    case Revenge:            return {"Revange", crimson};
    case SpawnKill:          return {"Spaunkill", violet};
    case Destruction:        return {"Destruktion", orange};
    case Driving:            return {"Hightfly", blue};
    case KillZombies:        return {"Kill_30_zomby", orange};
    case KillPolice:         return {"Kill_30_kop", blue};
    case KillAgressive:      return {"Kill_30_gungsta", orange};
    case KillCitizens:       return {"Kill_30_mob", red};
    case StealCars:          return {"Stealing_30", blue};
    case EscapeFromPolice:   return {"Wanted_30_Bullets", crimson};
    case BoostballGoal_1:    return {"BoostballGoal_1", orange};
    // The goals from 2 to 6 share one icon; only the first has its own.
    case BoostballGoal_2: case BoostballGoal_3: case BoostballGoal_4: case BoostballGoal_5:
    case BoostballGoal_6:    return {"BoostballGoal_2", orange};
    case BoostballGoal_Save: return {"BoostballGoal_Save", orange};
    // The kind non ends here with an empty icon name, and so would a new enumerator that gets no
    // case of its own.
    default:                 return {};
  }
  // clang-format on
}

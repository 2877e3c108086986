#pragma once

#include "engine/text/Enums.h"

/// What is being played, as bits: settings name several at once. The names are keys of content, rooms and stores.
NAMED_ENUM(TypeGame, normal = 1, deathmath = 2, race = 4, tanks = 8, TDM = 16, Zombie = 32, Lobby = 64,
           OnlineSandbox = 128, Offline = 256, Unknown = 512, CopsAndRobbers = 0x400, SkyBlock = 0x800,
           Boostball = 0x1000, Critterra = 0x2000, WalkingRobots = 0x4000, MechdropV2 = 0x8000, Brawlfields = 0x10000,
           TestScene = 0x20000, none = 0x40000, Tutorial = 0x80000);
FLAG_OPERATORS(TypeGame);

/// Several that have something in common, for IsPlaying() and the like.
namespace GameTypes {

inline constexpr TypeGame Deathmatches = TypeGame::deathmath | TypeGame::TDM;
inline constexpr TypeGame FreeForAlls = TypeGame::deathmath | TypeGame::MechdropV2;
inline constexpr TypeGame TeamBattles = TypeGame::TDM | TypeGame::WalkingRobots | TypeGame::tanks | TypeGame::SkyBlock |
                                        TypeGame::Critterra | TypeGame::Boostball | TypeGame::CopsAndRobbers;
inline constexpr TypeGame Shootouts = FreeForAlls | TypeGame::TDM | TypeGame::Zombie;  // rounds on foot, by the clock
inline constexpr TypeGame Clocked = Shootouts | TeamBattles;
inline constexpr TypeGame Royale = TypeGame::Brawlfields | TypeGame::TestScene;  // players find all that they have
inline constexpr TypeGame Armoured = TypeGame::tanks | TypeGame::WalkingRobots;  // a machine fights for its driver
inline constexpr TypeGame Driven = TypeGame::race | TypeGame::tanks | TypeGame::Boostball;  // nobody gets out
inline constexpr TypeGame TeamScores = TeamBattles | TypeGame::Zombie;
inline constexpr TypeGame Sandboxes = TypeGame::normal | TypeGame::OnlineSandbox | TypeGame::Offline;  // no rounds

}  // namespace GameTypes

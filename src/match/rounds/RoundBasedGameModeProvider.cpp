/*
 * Turns a type of game into the rules object that runs it. A constant table pairs each type with a
 * function that makes the rules; GetGameModeInstance looks the type up, calls the function and
 * tells the new object its type. A new mode needs a row in the table, or asking for it throws.
 */
#include "match/rounds/RoundBasedGameModeProvider.h"

#include <map>
#include <stdexcept>

#include "match/deathmatch/DeathmatchGameMode.h"
#include "match/deathmatch/TeamGameMode.h"
#include "modes/boostball/BoostballGameMode.h"
#include "modes/critterra/CritterraGameMode.h"
#include "modes/mechs/MechdropV2GameMode.h"
#include "modes/mechs/WalkingRobotsGameMode.h"
#include "modes/race/RaceGameMode.h"
#include "modes/robbers/CopsAndRobbersGameMode.h"
#include "modes/royale/BrawlfieldsGameMode.h"
#include "modes/skyblock/SkyBlockGameMode.h"
#include "modes/tanks/TanksGameMode.h"
#include "modes/zombies/ZombieGameMode.h"

namespace {

// Gives every rules class a maker with the same signature, which is what lets them stand in one
// table. Rules must be constructible without arguments.
template <typename Rules>
std::shared_ptr<DefaultGameMode> MakeRules() {
  return std::make_shared<Rules>();
}

// Holds functions, not objects, so no rules exist until they are asked for. Several types share
// DefaultGameMode.
const std::map<TypeGame, std::shared_ptr<DefaultGameMode> (*)()> GameModeProviderConfig{
    {TypeGame::normal, MakeRules<DefaultGameMode>},
    {TypeGame::Lobby, MakeRules<DefaultGameMode>},
    {TypeGame::Offline, MakeRules<DefaultGameMode>},
    {TypeGame::OnlineSandbox, MakeRules<DefaultGameMode>},
    {TypeGame::Unknown, MakeRules<DefaultGameMode>},
    {TypeGame::TestScene, MakeRules<DefaultGameMode>},
    {TypeGame::Tutorial, MakeRules<DefaultGameMode>},
    {TypeGame::deathmath, MakeRules<DeathmatchGameMode>},
    {TypeGame::TDM, MakeRules<TDMGameMode>},
    {TypeGame::race, MakeRules<RaceGameMode>},
    {TypeGame::MechdropV2, MakeRules<MechdropV2GameMode>},
    {TypeGame::Brawlfields, MakeRules<BrawlfieldsGameMode>},
    {TypeGame::CopsAndRobbers, MakeRules<CopsAndRobbersGameMode>},
    {TypeGame::Critterra, MakeRules<CritterraGameMode>},
    {TypeGame::Boostball, MakeRules<BoostballGameMode>},
    {TypeGame::SkyBlock, MakeRules<SkyBlockGameMode>},
    {TypeGame::tanks, MakeRules<TanksGameMode>},
    {TypeGame::WalkingRobots, MakeRules<WalkingRobotsGameMode>},
    {TypeGame::Zombie, MakeRules<ZombieGameMode>},
};

}  // namespace

// Each call makes new rules, so nothing carries over from an earlier object.
std::shared_ptr<DefaultGameMode> RoundBasedGameModeProvider::GetGameModeInstance(TypeGame gameType) {
  const auto make = GameModeProviderConfig.find(gameType);
  if (make == GameModeProviderConfig.end())
    throw std::logic_error(Join("Не назначена конфигурация для типа игры ", gameType));
  std::shared_ptr<DefaultGameMode> rules = make->second();
  // The makers take no arguments, so the type is set only now and a constructor cannot rely on it.
  rules->SetGameType(gameType);
  return rules;
}

/*
 * Lists the fields of both zombie settings assets for the engine, and picks the bare-hands product
 * that suits the player's tier. The plain and the golden list go through the same choice.
 */
#include "modes/zombies/ZombieSettings.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "progression/levels/TierManager.h"
#include "progression/rewards/RewardGenerator.h"

DESCRIBE(ZombieSettings, Asset) {
  FIELD(buffForZombie).Required();
  FIELD(buffForNearZombie).Required();
  FIELD(buffForZombieDefault).Required();
  FIELD(buffForInfected).Required();
  FIELD(buffForZombiePoisoning).Required();
  FIELD(timeForActiveBoost);
  FIELD(distanceForBuffZombie);
  FIELD(maxGroupBuffZombie);
  FIELD(timeByDamageZone);
  FIELD(minPlayerCountOneTeam);
  FIELD(minPlayerCountTwoTeam);
  FIELD(maxPlayerInOneTeam);
  FIELD(maxPlayerInTwoTeam);
  FIELD(playersForZombie);
  FIELD(timeForStartRound);
  FIELD(dontChangeTeam);
  FIELD(playersToRespawnTime);
  FIELD(pointForKillerZombie);
  FIELD(pointForKillerHuman);
  FIELD(percentPenalty);
  FIELD(cashForSurvive);
  FIELD(_zombieRewardSettings).Required();
  FIELD(_humanRewardSettings).Required();
  FIELD(_listZombieKnukles).Required();
  FIELD(_listGoldZombieKnukles).Required();
}

DESCRIBE(ZombeSettings, BaseGameModSettings) {
  FIELD(survivorsSet);
  FIELD(zombeSet);
}

namespace {

std::string ForMyTier(const std::vector<std::string>& products) {
  // Without this, size() - 1 would wrap around to a huge index.
  if (products.empty()) return "";
  // With three products, tier 1 takes the second and tier 7 the last. A negative tier is raised to
  // 0 before it becomes unsigned; otherwise -1 would turn into a huge number and pick the last.
  return products[std::clamp<std::size_t>(std::max(0, TierManager::CurrentTier()), 0, products.size() - 1)];
}

}  // namespace

std::string ZombieSettings::GetWeaponKnuckles() const { return ForMyTier(_listZombieKnukles); }

std::string ZombieSettings::GetWeaponGoldKnuckles() const { return ForMyTier(_listGoldZombieKnukles); }

/*
 * Translates events of the market, the rounds, the kill streaks and the missions into deeds, and
 * passes them to AchievementsManager::Count. Wake makes all the subscriptions, and the handlers
 * pick out what matters. A won round can give two deeds, one for playing and one for the victory
 * in its mode.
 */
#include "missions/achievements/DeedListener.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWeapon.h"
#include "engine/core/content/Describe.h"
#include "hud/scores/KillStreak.h"
#include "match/rounds/DefaultGameMode.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/story/ManagerMissions.h"
#include "modes/royale/BrawlfieldsController.h"

DESCRIBE(DeedListener, Component) {}

namespace {

Deed VictoryIn(TypeGame mode) {
  switch (mode) {
    case TypeGame::deathmath:
      return Deed::WinDeathmatch;
    case TypeGame::TDM:
      return Deed::WinTeamBattle;
    case TypeGame::Brawlfields:
      return Deed::WinBattleRoyale;
    case TypeGame::Zombie:
      return Deed::SurviveZombies;
    case TypeGame::race:
      return Deed::WinRace;
    case TypeGame::tanks:
      return Deed::WinTankBattle;
    // Count ignores Non, so a victory in any other mode adds nothing.
    default:
      return Deed::Non;
  }
}

}  // namespace

void DeedListener::Wake() {
  MarketController::onBuyProduct.Add(this, &DeedListener::OnBuy);
  MarketController::onUpgradeProduct.Add(this, &DeedListener::OnUpgrade);
  DefaultGameMode::OnRoundEndResultParams.Add(this, [this](const MatchResultParams& result) {
    if (result.typeGame != TypeGame::Brawlfields) OnRoundEnd(result);  // which tells it when the player is out
  });
  // Battle royale rounds are taken from here alone. The handler above passes them over, or one
  // round could count twice.
  BrawlfieldsController::OnRoundEndResultParams.Add(this, &DeedListener::OnRoundEnd);
  KillStreak::onAchieved.Add(this, [](const KillStreak& streak) {
    if (streak.killStreakType == KillStreakType::Medal) AchievementsManager::Count(Deed::EarnStreak);
  });
  ManagerMissions::completeMission.Add(this, [] { AchievementsManager::Count(Deed::FinishMission); });
}

void DeedListener::OnBuy(Product& product) {
  // The cast gives null for a product that is no car, so other purchases do not count.
  if (dynamic_cast<const ProductCar*>(&product)) AchievementsManager::Count(Deed::BuyCar);
}

void DeedListener::OnUpgrade(Product& product) {
  if (dynamic_cast<const ProductWeapon*>(&product)) AchievementsManager::Count(Deed::UpgradeGun);
}

void DeedListener::OnRoundEnd(const MatchResultParams& result) {
  AchievementsManager::Count(Deed::PlayRound);
  const bool isWon = result.place == 1 && result.matchResult == TDMResult::Winner;
  // In the zombie mode only Team::Two can win the deed. Somebody of another side who comes first
  // as a winner gets PlayRound, but not SurviveZombies.
  const bool isZombie = result.typeGame == TypeGame::Zombie && result.side != Team::Two;
  if (isWon && !isZombie) AchievementsManager::Count(VictoryIn(result.typeGame));
}

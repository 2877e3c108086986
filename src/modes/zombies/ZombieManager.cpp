/*
 * Runs a match of zombies against humans on top of TDMManager: it values kills by side, pays the
 * local player and shows him the outcome. Wake adds a ZombieForm to the same object, and
 * OnKillPlayer reaches it through that class's own static instance, so it relies on Wake having
 * got that far. Kills and survival time are kept in ZombieModePlayerStatistics.
 */
#include "modes/zombies/ZombieManager.h"

#include "engine/core/content/Describe.h"
#include "foundation/ZAVUtils.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/RoomTimer.h"
#include "modes/zombies/ZombieForm.h"
#include "modes/zombies/ZombieModePlayerStatistics.h"
#include "modes/zombies/ZombieSettings.h"
#include "progression/rewards/RewardGenerator.h"

DESCRIBE(ZombieManager, TDMManager) {}

thread_local Ref<ZombieManager> ZombieManager::instance;

void ZombieManager::Wake() {
  TDMManager::Wake();
  // When not enabled, it neither publishes itself as the instance nor adds a ZombieForm.
  if (!IsEnabled()) return;
  instance = this;
  object.Add<ZombieForm>();
}

void ZombieManager::OnKillPlayer() {
  ZombieModePlayerStatistics::AddKill();
  ZombieForm::instance->UseBonuse();
}

int ZombieManager::PointsForKill(Team killers) const {
  const ZombieSettings& settings = *ZombieSettings::Instance();
  return killers == Team::One ? settings.pointForKillerZombie : settings.pointForKillerHuman;
}

void ZombieManager::Pay(const Verdict& verdict) const {
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  // The side the verdict gives the player picks the reward table. Kills and damage come from the
  // general round statistic, not from the zombie tallies.
  LocalRound::Pay(verdict, RewardGenerator().GetRewardCash(
                               ZombieSettings::Instance()->RewardsOf(verdict.MySide()).GetRewardInfo(TypeGame::Zombie),
                               static_cast<float>(verdict.PlayerCount()), 0, static_cast<float>(round.KillPerRound),
                               round.DamagePerRound));
}

/// The window says how the zombies have done.
void ZombieManager::ShowResult(const Verdict& verdict) const {
  // This goes first because the survival time is read back below, and it is stored even when there
  // is no window. For a zombie it changes nothing, so the window then shows whatever was stored
  // before.
  ZombieModePlayerStatistics::SetSurvivedTime(verdict.end, verdict.MySide());
  const Ref<GameInfoWindow>& window = GameInfoWindow::instance;
  if (!window) return;
  window->ShowResult(verdict.ResultOf(Team::One));
  const float survived = ZombieModePlayerStatistics::Instance().surviveTimeInSeconds;
  window->SetPlayerInfo({false, ZAVUtils::ConvertSecondsToTime(survived)});
}

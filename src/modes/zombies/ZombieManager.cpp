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

void ZombieManager::Pay(int place, TDMResult result) const {
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  LocalRound::Pay(
      place, result,
      RewardGenerator().GetRewardCash(ZombieSettings::Instance()->RewardsOf(MyTeam()).GetRewardInfo(TypeGame::Zombie),
                                      static_cast<float>(GameController::Players().size()),
                                      static_cast<float>(GameController::instance->CurrentGameMode().GetMyPlace()),
                                      static_cast<float>(round.KillPerRound), round.DamagePerRound));
}

/// The window says how the zombies have done.
void ZombieManager::ShowResult(TDMResult result) const {
  const bool isOtherSide = MyTeam() == Team::Two;
  if (isOtherSide && result == TDMResult::Winner) result = TDMResult::Loser;
  else if (isOtherSide && result == TDMResult::Loser) result = TDMResult::Winner;
  TDMManager::ShowResult(result);
  ZombieModePlayerStatistics::SetSurvivedTime();
  const float survived = ZombieModePlayerStatistics::Instance().surviveTimeInSeconds;
  if (GameInfoWindow::instance)
    GameInfoWindow::instance->SetPlayerInfo({false, ZAVUtils::ConvertSecondsToTime(survived)});
}

/*
 * Takes the player of this client through a deathmatch round. Prepare and Join let him in, Leave
 * withdraws the permission and shows the results, and Park moves him out of the level. Payment
 * runs from a Verdict through Pay to PayOut, where Earn writes the round into his profile and
 * scales the pay, and Give hands it out and shows it. PayForLost goes straight to Earn and Give,
 * without the bonuses. The counts come from GameRoundStatistic, which these steps share.
 */
#include "match/deathmatch/LocalRound.h"

#include <algorithm>
#include <utility>

#include "combatants/player/PlayerBehavior.h"
#include "foundation/storage/settings.h"
#include "hud/scores/KillStreak.h"
#include "hud/windows/GameInfoWindow.h"
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/carrying/InventoryController.h"
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/RoomTimer.h"
#include "match/rounds/Verdict.h"
#include "missions/events/GameplayEventsManager.h"
#include "progression/rewards/BonusAwardManager.h"
#include "progression/rewards/FirstWinConfig.h"
#include "progression/rewards/RewardGenerator.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "weapons/equipping/WeaponManager.h"

void LocalRound::Join() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  // Permission and loadout are set before he spawns.
  Prepare();
  me->FirstSpawn(0);
  if (GameInfoWindow::instance) GameInfoWindow::instance->HideInterface();
  me->SetActiveComponentBesidesControl(true);
}

void LocalRound::Prepare() {
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->canRespawnNow = true;
  if (const Ref<PlayerInventory> inventory = InventoryController::Inventory())
    InstanceConfigFactory::StartInitialisation(GameController::instance->curTypeGame, *inventory);
}

void LocalRound::Leave(Team side) {
  TDMManager::SetStartPVP(false);
  // Takes back what Prepare has allowed. TDMManager::GoToOwnSide reads the same flag, so a change
  // of team no longer spawns him once he has left.
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->canRespawnNow = false;
  if (GameInfoWindow::instance) GameInfoWindow::instance->ShowEndGameWindow(side);
}

void LocalRound::Achieve(const std::string& feat) {
  ++GameRoundStatistic::Instance().FeatsPerRound;
  if (KillStreaksManager::instance) KillStreaksManager::instance->GiveUnitaryKillStreak(feat);
}

bool LocalRound::WasPlayed() {
  const Ref<VictoryPointController>& points = VictoryPointController::instance;
  // One positive score is enough, be it a side's or a player's. Deaths or damage alone do not make
  // a round count as played.
  return (points && points->MostPoints() > 0) ||
         std::ranges::any_of(GameController::Players(), [](const Ref<PlayerBehavior>& player) {
           return player && (player->Points() > 0 || player->RoundScore() > 0);
         });
}

static std::vector<Reward> PaidByMobs() {
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  std::vector<Reward> rewards{
      {.rewardGroup = RewardGroups::Cash, .rewardAmount = round.CashOfMobs, .reason = "Hud/ForOpponents"},
      {.rewardGroup = RewardGroups::Expiriance, .rewardAmount = round.ExperienceOfMobs}};
  // Mobs that paid nothing get no line, so the list may be empty. It is only shown, and must not
  // go to Give, which reads the first entry.
  std::erase_if(rewards, [](const Reward& reward) { return reward.rewardAmount == 0; });
  return rewards;
}

void LocalRound::Pay(const Verdict& verdict) {
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  const int place = TDMManager::isTeamGameType() ? 0 : verdict.MyResult().place;  // teams are paid alike
  Pay(verdict,
      RewardGenerator().GetRewardCash(GameController::instance->curTypeGame, static_cast<float>(verdict.PlayerCount()),
                                      static_cast<float>(place), round.PaidKills(), round.DamagePerRound));
}

void LocalRound::Pay(const Verdict& verdict, const Reward& cash) {
  // Whom he beats in a training has paid for himself.
  if (settings::offlineMode() || !(verdict.wasPlayed || GameController::instance->CurrentGameMode().DoesDrawCount())) {
    if (GameInfoWindow::instance) GameInfoWindow::instance->ShowReward(PaidByMobs());
    return;
  }
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  // No deaths count as one, which avoids a division by zero: 7 kills without a death give a rate
  // of 7.
  AnalyticsWrapper::UpdateKillRate(static_cast<float>(round.KillPerRound) /
                                   static_cast<float>(std::max(1, round.DeathsPerRound)));
  AnalyticsWrapper::UpdateAvaregeKill(round.KillPerRound);
  const MatchResultParams mine = verdict.MyResult();
  // Without teams the result is left empty, which makes PayOut and Earn go by the place instead.
  PayOut(mine.place, TDMManager::isTeamGameType() ? std::optional(mine.matchResult) : std::nullopt, cash);
}

/// The part that he has of what the round pays. His profile counts it as played.
static std::vector<Reward> Earn(int place, std::optional<TDMResult> teamResult, const Reward& cash, float share) {
  GameRoundStatistic& round = GameRoundStatistic::Instance();
  const TypeGame type = GameController::instance->curTypeGame;
  PlayerProfile::SetEndRoundStats(place, round.KillPerRound, round.DeathsPerRound, round.HeadshotKills);
  // Marks these kills as saved, so that a later SaveKills for the same round adds only what came
  // after.
  round.SavedKills = round.KillPerRound;
  RewardGenerator generator;
  // Cash has to stay first: the reason below, the daily bonus and the analytics in Give all read
  // the front entry.
  std::vector<Reward> rewards{
      cash, teamResult ? generator.GetRewardExpTDM(type, *teamResult) : generator.GetRewardExp(type, place)};
  rewards.front().reason = "Hud/ForRound";
  // Applies to cash and experience alike: with a share of 0.4, 200 becomes 80. Bonuses are added
  // later by PayOut and are not scaled.
  for (Reward& reward : rewards) reward.rewardAmount = Rounded(static_cast<float>(reward.rewardAmount) * share);
  return rewards;
}

static void Give(const std::vector<Reward>& rewards) {
  for (const Reward& reward : rewards) reward.GiveReward();
  if (GameInfoWindow::instance) GameInfoWindow::instance->ShowReward(rewards);
  AnalyticsWrapperStatistic::SendCashCollectedOnEndMatch(ToText(GameController::instance->curTypeGame),
                                                         rewards.front().rewardAmount);
}

void LocalRound::PayOut(int place, std::optional<TDMResult> teamResult, const Reward& cash) {
  const TypeGame type = GameController::instance->curTypeGame;
  // Two factors multiply: the part he took in the round, and what the timer grants him, which is 1
  // without a timer. Half a part at 0.8 gives a share of 0.4.
  const float part = GameController::instance->CurrentGameMode().PartTaken(),
              share = part * (RoomTimer::instance ? RoomTimer::instance->EarnedShare() : 1);
  std::vector<Reward> rewards = Earn(place, teamResult, cash, share);
  // By now Earn has put the round into his profile, and the rewards have shrunk to 0. Leaving here
  // keeps both TakeBonus calls from being made.
  if (part == 0) return Give(rewards);  // the day's extra pay is still to come for him
  // In teams the side's result decides and his place does not matter; alone only the first place
  // wins.
  const bool isWon = teamResult ? *teamResult == TDMResult::Winner : place == 1;
  if (const std::optional<Reward> bonus = isWon ? FirstWinConfig::TakeBonus(type) : std::nullopt)
    rewards.push_back(*bonus);
  // The bonus for a win has no such condition: a winner with a share of 0.4 can get that one, but
  // not this.
  if (share == 1)  // else he would spend it on the little that is left for who comes late, or has hardly played
    if (const std::optional<Reward> bonus = BonusAwardManager::TakeBonus(type, rewards.front()))
      rewards.push_back(*bonus);
  Give(rewards);
}

bool LocalRound::HasTakenPart() {
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Wider than WasPlayed, but only about the player here: damage, a death or a push of the ball is
  // enough. The statistic answers even when his PlayerBehavior is gone.
  return round.KillPerRound > 0 || round.DamagePerRound > 0 || round.DeathsPerRound > 0 || round.BallPushes > 0 ||
         (me && (me->Points() > 0 || me->RoundScore() > 0));
}

void LocalRound::PayForLost(double moment) {
  constexpr int behindTheBest = 6;  // five count in his profile
  const float share = GameController::instance ? GameController::instance->CurrentGameMode().TakeShare(moment) : 0;
  // Leaves before Earn, so with no share the round does not enter his profile either.
  if (share == 0) return;
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  // The result is Loser even in a match without teams, so experience comes from the team table;
  // the place of 6 only reaches the profile. Cash is worked out as for a single player in first
  // place, so that it rests on his kills and damage.
  Give(Earn(behindTheBest, TDMResult::Loser,
            RewardGenerator().GetRewardCash(GameController::instance->curTypeGame, 1, 1, round.PaidKills(),
                                            round.DamagePerRound),
            share));
}

void LocalRound::SaveKills() {
  GameRoundStatistic& round = GameRoundStatistic::Instance();
  // Only the kills since the last saving count: with 7 kills of which 4 are saved, 3 are added and
  // the mark moves to 7. A second call then adds 0.
  const int kills = round.KillPerRound - std::exchange(round.SavedKills, round.KillPerRound);
  if (!settings::offlineMode() && !GameController::IsPlaying(TypeGame::normal))
    GameplayEventsManager::SaveCounter(kills, settings::keyPVPKills);
}

void LocalRound::ShowFinalLists(const Verdict& verdict) {
  const Ref<GameInfoWindow> window = GameInfoWindow::instance;
  if (!window) return;
  // One who has no side sees Team::One as the others.
  const Team mine = verdict.MySide(), others = mine == Team::One ? Team::Two : Team::One;
  if (TDMManager::isTeamGameType()) {
    window->SaveMatchResult(verdict.ResultOf(mine));
    window->ShowLists(verdict.pointsTerm, verdict.Rows(mine), verdict.Rows(others));
    window->ShowScore(verdict.ScoreOf(mine), verdict.ScoreOf(others));
  } else {
    // Without teams there is no losing side: a played round is stored as Winner whatever his
    // place, and one in which nobody scored as Draw.
    window->SaveMatchResult(verdict.wasPlayed ? TDMResult::Winner : TDMResult::Draw);
    window->ShowLists(verdict.pointsTerm, verdict.Rows(), std::nullopt);
  }
}

void LocalRound::Park() {
  // Done before the check for the player, so the victory points are reset even if he is gone.
  VictoryPointManager::Instance().Reset();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  me->DeactivateAllChargesOnline();  // none waits for the next round
  me->ExplosionAllMine();
  me->ExplosionAllGrenade();
  // He leaves the vehicle before his own object is moved.
  if (me->inCar || me->inHelic) me->GetOutOfCar(false);
  me->object.SetPosition(PlayerBehavior::ParkingPlace);
  // A respawn still pending from his death would bring him back into the level.
  me->CancelRespawn();
  // The counterpart of the last step in Join, which turns these components on again.
  me->SetActiveComponentBesidesControl(false);
  if (me->weaponManager) me->weaponManager->SetVisibleWeapon(false);
  me->HideOpticalAimer();
  me->StopAdditionalAiming();
}

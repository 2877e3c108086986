/*
 * Carries a round from its start to its results. The first start and each restart share one reset,
 * which makes an empty result, and then raise an event of their own. At the end the statistics go
 * out first, then the end event is raised, and last the listeners get a copy of the result. With
 * no result there, the sequence stops after the end event.
 */
#include "match/rounds/DefaultGameMode.h"

#include <algorithm>
#include <stdexcept>

#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/StaticCamerasController.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "inventory/carrying/InventoryController.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/RoomTimer.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/MatchSettings.h"
#include "progression/levels/LevelManager.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "store/analytics/KillRateStorage.h"

thread_local Event<> DefaultGameMode::OnStartRound;
thread_local Event<> DefaultGameMode::OnRestartRound;
thread_local Event<> DefaultGameMode::OnRoundEnd;
thread_local Event<const MatchResultParams&> DefaultGameMode::OnRoundEndResultParams;

void DefaultGameMode::SetGameType(TypeGame type) {
  // The type can be set only while it is still Unknown; a second call throws, even with the same
  // type.
  if (_gameType != TypeGame::Unknown) throw std::logic_error("these rules have their game type already");
  _gameType = type;
}

std::string DefaultGameMode::GameModeTitle() const {
  return _gameType == TypeGame::Lobby ? ScriptLocalization::Get("Friends/src_Lobby") : "Unknown";
}

bool DefaultGameMode::CanStartNow() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return me && me->props->startPVP;
}

void DefaultGameMode::StartRound() {
  CommonActionOnStartAndRestart();
  OnStartRound();
}

void DefaultGameMode::RestartRound() {
  CommonActionOnStartAndRestart();
  if (Room::IsJoined()) Room::SetListed(true);
  OnRestartRound();
}

void DefaultGameMode::CommonActionOnStartAndRestart() {
  matchResultParams.emplace();
  GameRoundStatistic::Reset();
  KillRateStorage::Instance().Reset();
  LevelManager::SetAddExpirianceimmediately(!RoomTimer::instance);  // free play has no end that would credit it
  if (RoomTimer::instance) RoomTimer::instance->tmpBlocked = false;
  VictoryPointManager::Instance().IsBlocked = false;
}

void DefaultGameMode::LaterInRound(float seconds, std::function<void()> action) {
  Later(GameController::instance, seconds, [action = std::move(action)] {
    // The block is looked at when the delay is over, not when the action is queued, so a round
    // that ends in between drops it. Without a room timer the action runs in any case.
    if (!RoomTimer::instance || !RoomTimer::instance->tmpBlocked) action();
  });
}

void DefaultGameMode::EndRound() {
  if (InventoryController::instance) InventoryController::instance->grenadeCooldown.Reset();
  KillRateStorage::Instance().UpdateStatistic();
  AnalyticsWrapperStatistic::SendMultiplayerModeRatingOnEndMaych(ToText(_gameType));
  AnalyticsWrapperStatistic::SendSettingsOnEndRound();
  CloseRound();
}

void DefaultGameMode::CloseRound() {
  CoroutineRunner::Invoke(StaticCamerasController::Delay(), [] { LevelManager::SetAddExpirianceimmediately(true); });
  OnRoundEnd();
  if (!matchResultParams) return;
  matchResultParams->typeGame = _gameType;
  // A copy, so that the None written for offline play reaches the listeners while the stored
  // result keeps its own value.
  MatchResultParams result = *matchResultParams;
  if (settings::offlineMode()) {  // a training is a match for who has fought in it, but nobody wins there
    if (!LocalRound::WasPlayed()) return;
    result.matchResult = TDMResult::None;
  }
  OnRoundEndResultParams(result);
}

int DefaultGameMode::PointsOf(const PlayerBehavior& player) const { return player.Points(); }

float DefaultGameMode::TakeShare(double moment) {
  // The early 0 comes before TakePlayedShare, so nothing is taken from the timer for a player who
  // had no part in a round whose draw does not count. Otherwise the two shares are multiplied: a
  // part of 0.5 in a round of which 0.4 is taken gives 0.2.
  if (!RoomTimer::instance || !(LocalRound::HasTakenPart() || DoesDrawCount())) return 0;
  return PartTaken() * RoomTimer::instance->TakePlayedShare(moment);
}

float DefaultGameMode::GetTimeForRespawn(Team team) const {
  // The base class has no map settings, so this gives 0 unless a mode overrides GetMatchSettings.
  const Ref<MatchSettings> map = GetMatchSettings();
  return map ? map->GetTimeForRespawn(team) : 0;
}

#include "match/rounds/RoomTimer.h"

#include <algorithm>
#include <cmath>

#include "backend/config/JSONGameSettingsStorage.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "foundation/ZAVUtils.h"
#include "hud/scores/MechdropUI.h"
#include "hud/status/GameTimerUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/teams/TeamController.h"
#include "net/connection/NetworkSession.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(RoomTimer, Component) {
  FIELD(startSoloGame);
  FIELD(endTimerImmidetly);
}

thread_local Ref<RoomTimer> RoomTimer::instance;
thread_local Event<> RoomTimer::preEndTimer;

namespace {

constexpr double clockTolerance = 1;  // seconds
constexpr double pauseBetweenRounds = 1.2;

/// None also for what cannot be meant as such.
std::optional<double> MomentInRoom(TypeCustomProperties key) {
  const double moment = Room::Get<double>(ToText(key), -1);
  return 0 <= moment && moment < Network::Time() + ZAVUtils::DayToSeconds(1) ? std::optional(moment) : std::nullopt;
}

std::optional<double> EndOfRound() { return MomentInRoom(TypeCustomProperties::EndRoundTime); }

bool HasJoinedRound() { return NetPlayer::Me().Get(PlayerPropsKeys::startPVP, true); }

/// For a round that may need this player.
bool DoesSomebodyWait() {
  return std::ranges::any_of(Room::Players(), [](const Ref<NetPlayer>& player) {
    return !player->IsMe() && player->Get<bool>(PlayerPropsKeys::startPVP);
  });
}

void ZeroTeamScores() {
  if (!GameController::IsPlaying(TypeGame::TDM)) return;
  for (const Team team : {Team::One, Team::Two})
    if (Room::Has(ToText(team))) Room::Set(ToText(team), 0);
}

bool IsWithoutOpponents() {
  if (Network::IsOffline()) return false;  // the computer's people do not leave
  if (Room::PlayerCount() == 1) return true;
  if (!TDMManager::isTeamGameType() || TDMManager::MyTeam() == Team::None) return false;
  const Ref<TeamController> teams = TeamController::OfMatch();
  return teams && teams->CountTeam(TDMManager::enemyTeam()) == 0 && teams->CountTeam(TDMManager::MyTeam()) > 0;
}

}  // namespace

void RoomTimer::InitTimer(float roundTime, std::function<void()> endAction, const Ref<GameTimerUI>& timeLabel) {
  _roundTime = roundTime;
  _endAction = std::move(endAction);
  _timeLabel = timeLabel;
}

bool RoomTimer::RoomSaysStarted() {
  return NetworkSession::GetCustomProperties<bool>(TypeCustomProperties::TimerStarted);
}

bool RoomTimer::IsRoundRunning() { return RoomSaysStarted() && EndOfRound() > Network::Time(); }

float RoomTimer::GetTimeSinseRoundStarted() const {
  const std::optional<double> start = MomentInRoom(TypeCustomProperties::RoomTimerStartTimer);
  return start ? static_cast<float>(Network::Time() - *start) : 0;
}

void RoomTimer::Wake() {
  instance = this;
  Network::roomJoined.Add(this, [this] { _believedEnd = 0; });
}

void RoomTimer::Update() {
  if (Room::IsJoined() && Network::Time() != 0 && _roundTime > 0) CheckTimer();
  ShowTime();
}

void RoomTimer::CheckTimer() {
  const bool isAllowed = startSoloGame || GameController::instance->CurrentGameMode().CanStartNow();
  if (MayStartRound(isAllowed)) StartRound();
  if (const std::optional<double> end = BelievedEnd(); end && (isAllowed || TimerIsStarted())) Follow(*end);
  VisibleRoomOrEndRound();
  TryKickInactive();
  countdown.OnUpdate();
  if (std::exchange(endTimerImmidetly, false)) EndTimerImmidetly();
}

void RoomTimer::ShowTime() {
  if (_roundTime <= 0) return;  // training has no end
  const bool isWaiting = !TimerIsStarted() && !tmpBlocked;
  const float seconds = isWaiting ? _roundTime : GetTime();
  const Ref<MechdropUI> alone = GameInfoWindow::instance ? GameInfoWindow::instance->mechdropUI : nullptr;
  if (alone && alone->gameTimerUI) alone->gameTimerUI->SetTimeSeconds(seconds);
  if (_timeLabel) _timeLabel->SetTimeSeconds(seconds);
}

// --- The beginning ---

bool RoomTimer::MayStartRound(bool isAllowed) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!startSoloGame && !(isAllowed && me && me->props->startPVP && !tmpBlocked)) return false;
  const std::optional<double> end = EndOfRound();
  // Whoever still counts down has been away, and has the last round to end first.
  return !TimerIsStarted() && (!end || Network::Time() > *end + pauseBetweenRounds);
}

void RoomTimer::StartRound() {
  ZeroTeamScores();
  NetworkSession::SetCustomProperties(TypeCustomProperties::EndRoundTime, Network::Time() + _roundTime);
}

std::optional<double> RoomTimer::BelievedEnd() {
  constexpr double patience = 2;  // the points that decide a round may come after its end
  const std::optional<double> told = EndOfRound();
  const double now = Network::Time();
  if (!TimerIsStarted() || _believedEnd == 0 || IsCredible(told)) {
    _believedEnd = told.value_or(0);
    _doubtedSince = now;
    return told;
  }
  if (!told || now - _doubtedSince > patience) {
    NetworkSession::SetCustomProperties(TypeCustomProperties::EndRoundTime, _believedEnd);
    _doubtedSince = now;
  }
  return _believedEnd;
}

bool RoomTimer::IsCredible(std::optional<double> end) const {
  if (!end || *end > Network::Time() + _roundTime + clockTolerance) return false;
  return *end > _believedEnd - clockTolerance || (isDecided && isDecided()) || IsWithoutOpponents();
}

void RoomTimer::Follow(double endTime) {
  if (!TimerIsStarted()) _countingSince = Network::Time();
  const double left = endTime - Network::Time();
  if (left <= 0) return countdown.EndTimer();
  if (std::abs(GetTime() - left) > clockTolerance) countdown.PauseTimer();
  StartCountdown(static_cast<float>(left));
  if (RoomSaysStarted()) return;
  NetworkSession::SetCustomProperties(TypeCustomProperties::TimerStarted, true);
  NetworkSession::SetCustomProperties(TypeCustomProperties::RoomTimerStartTimer, Network::Time());
  VictoryPointManager::Instance().ResetCast();
}

void RoomTimer::StartCountdown(float seconds) {
  countdown.StartTimer(seconds, [this] { EndTimer(); });
}

// --- The end ---

void RoomTimer::VisibleRoomOrEndRound() {
  const bool isClosing = TimerIsStarted() && GetTime() < JSONGameSettingsStorage::TimeForCloseRoom();
  if (_visibleRoomFromTime) ListRoom(!isClosing);
  const bool isStale = TimerIsStarted() && GetTime() > _roundTime + clockTolerance;
  if (isStale || (isClosing && IsWithoutOpponents())) EndTimerImmidetly();
}

/// Only when this game changes its mind: one who counts and one who does not would else take turns for ever.
void RoomTimer::ListRoom(bool isListed) {
  if (std::exchange(_isListed, isListed) != isListed) Room::SetListed(isListed);
}

void RoomTimer::EndTimerImmidetly() {
  _believedEnd = 0;
  NetworkSession::SetCustomProperties(TypeCustomProperties::EndRoundTime, Network::Time());
  countdown.PauseTimer();
  StartCountdown(0);
}

void RoomTimer::EndTimerImmidetlyLocal() {
  _blockedScore = TimerIsStarted() && !tmpBlocked;
  countdown.EndTimer();
}

void RoomTimer::EndTimer() {
  if (std::exchange(tmpBlocked, true)) return;
  constexpr float shareForAll = 0.25f;  // of the round's time
  _earnedShare = Clamp01(static_cast<float>(Network::Time() - _countingSince) / (shareForAll * _roundTime));
  preEndTimer();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->props->startPVP = false;
  VictoryPointManager::Instance().IsBlocked = true;
  StartRoutine(CloseRound());
}

Routine RoomTimer::CloseRound() {
  co_await Seconds(1);  // for the last points to arrive
  if (_endAction) Contain({this, "end of the round"}, _endAction);
  // Now, before the first game to get through the next half second has everybody's points cleared.
  if (GameInfoWindow::instance) GameInfoWindow::instance->UpdateLeaderboardScore();
  co_await Seconds(0.5);
  if (!std::exchange(_blockedScore, false) && !IsRoundRunning()) {
    ZeroTeamScores();
    NetworkSession::SetCustomProperties(TypeCustomProperties::TimerStarted, false);
  }
}

// --- Whoever only watches makes room ---

void RoomTimer::TryKickInactive() {
  if (HasJoinedRound() || !(RoomSaysStarted() || DoesSomebodyWait())) _kick.Stop();
  else if (!_kick.IsRunning() && GameController::IsPlaying(GameTypes::Shootouts))
    _kick = StartRoutine(KickInactive(kickDelay));
}

Routine RoomTimer::KickInactive(float delay) {
  co_await Seconds(delay);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!HasJoinedRound() && !(me && me->props->startPVP)) GameController::instance->exitToMenu();
}

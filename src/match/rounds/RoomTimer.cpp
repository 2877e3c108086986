#include "match/rounds/RoomTimer.h"

#include <algorithm>
#include <cmath>

#include "backend/config/JSONGameSettingsStorage.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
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
thread_local Event<> RoomTimer::judging;

namespace {

using Keys = TypeCustomProperties;

constexpr double clockTolerance = 1;  // seconds
constexpr double pointsOnTheirWay = 1;

const std::string judgedRound = "JudgedRound";  // by the moment of its beginning, so that the next master knows it

/// What this player had of the last round that he could not stay in.
struct PaidPart {
  double round = 0;  // by the moment of its beginning
  float share = 0;

  float Of(double otherRound) const { return round == otherRound ? share : 0; }
};
thread_local PaidPart paidBefore;

/// None also for what cannot be meant as such.
std::optional<double> MomentInRoom(Keys key) {
  const double moment = Room::Get<double>(ToText(key), -1);
  return 0 <= moment && moment < Network::Time() + ZAVUtils::DayToSeconds(1) ? std::optional(moment) : std::nullopt;
}

bool HasJoinedRound() { return NetPlayer::Me().Get(PlayerPropsKeys::startPVP, true); }

/// For a round that may need this player.
bool DoesSomebodyWait() {
  return std::ranges::any_of(Room::Players(), [](const Ref<NetPlayer>& player) {
    return !player->IsMe() && player->Get<bool>(PlayerPropsKeys::startPVP);
  });
}

/// Two at least, as each of them says itself: one alone could else begin a round that nobody plays.
bool AreEnoughReady() {
  const auto ready = std::ranges::count_if(Room::Players(), [](const Ref<NetPlayer>& player) {
    return player->Get<bool>(PlayerPropsKeys::isReadyForRound);
  });
  return ready >= (Network::IsOffline() ? 1 : 2);
}

NetProperties WithZeroScores(NetProperties changes) {
  for (const Team team : {Team::One, Team::Two})
    if (Room::Has(ToText(team))) changes[ToText(team)] = 0;
  return changes;
}

bool IsWithoutOpponents() {
  if (Network::IsOffline() || NetworkSession::AwaitsOthers()) return false;  // the computer's people do not leave
  if (Room::PlayerCount() == 1) return true;
  const Ref<TeamController> teams = TDMManager::isTeamGameType() ? TeamController::OfMatch() : nullptr;
  return teams && (teams->CountTeam(Team::One) == 0) != (teams->CountTeam(Team::Two) == 0);
}

}  // namespace

void RoomTimer::InitTimer(float roundTime, std::function<void()> endAction, const Ref<GameTimerUI>& timeLabel) {
  _roundTime = roundTime;
  _endAction = std::move(endAction);
  _timeLabel = timeLabel;
}

/// None where it lies further ahead than a round of this mode lasts: whoever says so begins none.
std::optional<double> RoomTimer::EndOfRound() {
  const std::optional<double> end = MomentInRoom(Keys::EndRoundTime);
  const bool isTooLate =
      instance && instance->_roundTime > 0 && end > Network::Time() + instance->_roundTime + clockTolerance;
  return isTooLate ? std::nullopt : end;
}

bool RoomTimer::RoomSaysStarted() { return NetworkSession::GetCustomProperties<bool>(Keys::TimerStarted); }

bool RoomTimer::IsRoundRunning() { return RoomSaysStarted() && EndOfRound() > Network::Time(); }

bool RoomTimer::IsWaitingForOthers() {
  return Room::IsJoined() && !RoomSaysStarted() && HasJoinedRound() && instance && !instance->tmpBlocked &&
         !AreEnoughReady();
}

float RoomTimer::GetTimeSinseRoundStarted() const {
  const std::optional<double> start = MomentInRoom(Keys::RoomTimerStartTimer);
  return start ? static_cast<float>(Network::Time() - *start) : 0;
}

void RoomTimer::Update() {
  if (Room::IsJoined() && Network::Time() != 0 && _roundTime > 0) CheckTimer();
  ShowTime();
}

void RoomTimer::CheckTimer() {
  const bool isAllowed = startSoloGame || GameController::instance->CurrentGameMode().CanStartNow();
  TellReadiness(isAllowed);
  if (!IsWithoutOpponents()) _hadOpponentsAt = Network::Time();
  if (Room::IsMaster()) KeepRound();
  if (const std::optional<double> end = EndOfRound(); end && (isAllowed || TimerIsStarted())) Follow(*end);
  else countdown.OnUpdate();
  if (_visibleRoomFromTime) ListRoom(!IsClosing());
  TryKickInactive();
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

// --- The master's part ---

void RoomTimer::TellReadiness(bool isAllowed) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Whoever still counts down has been away, and has the last round to end first.
  const bool isReady = isAllowed && (startSoloGame || (me && me->props->startPVP)) && !tmpBlocked && !TimerIsStarted();
  const std::string key(PlayerPropsKeys::isReadyForRound);
  if (NetPlayer::Me().Get<bool>(key) != isReady) NetPlayer::Me().Set(key, isReady);
}

/// By what stands in the room alone, so that the next master goes on with it.
void RoomTimer::KeepRound() {
  constexpr double secondsForResults = 1.5;
  VictoryPointManager& points = VictoryPointManager::Instance();
  const double now = Network::Time(), end = MomentInRoom(Keys::EndRoundTime).value_or(0);
  if (RoomSaysStarted()) {
    if (now >= end) Judge();
    if (now >= end + 0.7 * pointsOnTheirWay) points.CastSums();
    if (now < end && MustEndNow(end)) EndTimerImmidetly();
    else if (now > end + secondsForResults) Room::Set(WithZeroScores({{ToText(Keys::TimerStarted), false}}));
  } else if (AreEnoughReady()) {
    Room::Set(WithZeroScores({{ToText(Keys::EndRoundTime), now + _roundTime},
                              {ToText(Keys::TimerStarted), true},
                              {ToText(Keys::RoomTimerStartTimer), now}}));
    points.ResetCast();
  }
}

void RoomTimer::Judge() {
  const double begun = MomentInRoom(Keys::RoomTimerStartTimer).value_or(0);
  if (Room::Get<double>(judgedRound, -1) == begun) return;
  Room::Set({{judgedRound, begun},
             {ToText(Keys::IndexRound), Room::Get<int>(ToText(Keys::IndexRound)) + 1},
             {std::string(VictoryPointManager::ROOM_PROP_VERDICT), {}}});
  bool& isBlocked = VictoryPointManager::Instance().IsBlocked;  // for who still reads his last results
  const bool wasBlocked = std::exchange(isBlocked, false);
  judging();
  isBlocked = wasBlocked;
}

bool RoomTimer::MustEndNow(double end) const {
  const double left = end - Network::Time();
  return left > _roundTime + clockTolerance || IsDeserted(left) ||
         (isDecided && GetTimeSinseRoundStarted() > pointsOnTheirWay && isDecided());
}

/// Nobody is left to play against, and towards the end nobody comes any more. Whoever is left has his results then.
bool RoomTimer::IsDeserted(double left) const {
  constexpr double patience = 15;
  if (!IsWithoutOpponents()) return false;
  const double alone = std::min<double>(Network::Time() - _hadOpponentsAt, GetTimeSinseRoundStarted());
  return left < JSONGameSettingsStorage::TimeForCloseRoom() || alone > patience;
}

// --- The countdown ---

void RoomTimer::Follow(double endTime) {
  if (!TimerIsStarted()) {
    _countingSince = Network::Time();
    _round = MomentInRoom(Keys::RoomTimerStartTimer).value_or(0);
  }
  const double left = endTime - Network::Time();
  if (left <= 0) return countdown.EndTimer();
  // Only now it is certain: where the master was away, the last round is counted late.
  if (!TimerIsStarted()) GameController::instance->CurrentGameMode().ReadIndexRound();
  countdown.PauseTimer();  // the room's clock alone counts: some modes run faster
  StartCountdown(static_cast<float>(left));
}

void RoomTimer::StartCountdown(float seconds) {
  countdown.StartTimer(seconds, [this] { EndTimer(); });
}

bool RoomTimer::IsClosing() const {
  return TimerIsStarted() && GetTime() < JSONGameSettingsStorage::TimeForCloseRoom();
}

/// Only when this game changes its mind: one who counts and one who does not would else take turns for ever.
void RoomTimer::ListRoom(bool isListed) {
  if (std::exchange(_isListed, isListed) != isListed) Room::SetListed(isListed);
}

// --- The end ---

void RoomTimer::EndTimerImmidetly() {
  if (Room::IsMaster()) NetworkSession::SetCustomProperties(Keys::EndRoundTime, Network::Time());
}

void RoomTimer::EndTimerImmidetlyLocal() { countdown.EndTimer(); }

void RoomTimer::EndTimer() {
  if (std::exchange(tmpBlocked, true)) return;
  constexpr float shareForAll = 0.25f;  // of the round's time
  _earnedShare = std::min(PlayedShare(Network::Time()) / shareForAll, 1 - paidBefore.Of(_round));
  preEndTimer();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->props->startPVP = false;
  VictoryPointManager::Instance().IsBlocked = true;
  _closing = StartRoutine(CloseRound());
}

float RoomTimer::PlayedShare(double moment) const {
  return Clamp01(static_cast<float>(moment - _countingSince) / _roundTime);
}

float RoomTimer::TakePlayedShare(double moment) {
  if (!TimerIsStarted() || std::exchange(tmpBlocked, true)) return 0;
  const float played = PlayedShare(moment);
  paidBefore = {_round, paidBefore.Of(_round) + played};
  return played;
}

/// Whoever is cut off learns first how the master has judged.
Routine RoomTimer::CloseRound() {
  constexpr double patience = 3;  // with a master who does not
  co_await Seconds(pointsOnTheirWay);
  const double end = Clock::GameTime() + patience;
  co_await Until{[=, this] { return !Network::IsCutOff() && (IsJudged() || Clock::GameTime() > end); }};
  ShowResults();
}

void RoomTimer::ShowResults() {
  if (_endAction) Contain({this, "end of the round"}, _endAction);
  if (GameInfoWindow::instance) GameInfoWindow::instance->UpdateLeaderboardScore();  // before the points are cleared
}

void RoomTimer::StopWaitingForResults() {
  if (!_closing.IsRunning()) return;
  _closing.Stop();
  ShowResults();
}

bool RoomTimer::IsBehindRoom() const {
  if (!TimerIsStarted() && !_closing.IsRunning()) return false;
  if (!Room::IsJoined()) return true;
  const bool isHisRoundOn = RoomSaysStarted() && MomentInRoom(Keys::RoomTimerStartTimer) == _round;
  return !isHisRoundOn && GameController::instance->CurrentGameMode().GetIndexRound() !=
                              NetworkSession::GetCustomProperties<int>(Keys::IndexRound);
}

bool RoomTimer::IsJudged() const {
  return Room::Get<double>(judgedRound, -1) == _round && Room::Has(VictoryPointManager::ROOM_PROP_VERDICT);
}

// --- Whoever only watches makes room ---

void RoomTimer::TryKickInactive() {
  if (HasJoinedRound() || !(RoomSaysStarted() || DoesSomebodyWait())) _kick.Stop();
  else if (!_kick.IsRunning() && GameController::IsPlaying(GameTypes::Clocked))
    _kick = StartRoutine(KickInactive(kickDelay));
}

Routine RoomTimer::KickInactive(float delay) {
  co_await Seconds(delay);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!HasJoinedRound() && !(me && me->props->startPVP)) GameController::instance->exitToMenu();
}

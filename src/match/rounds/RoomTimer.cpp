#include "match/rounds/RoomTimer.h"

#include <algorithm>
#include <cmath>

#include "backend/config/JSONGameSettingsStorage.h"
#include "backend/config/JSONManager.h"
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
#include "match/rounds/CheckTimerBaseController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/Verdict.h"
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

void RoomTimer::InitTimer(float roundTime, std::function<void(const Verdict&)> endAction,
                          const Ref<GameTimerUI>& timeLabel) {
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

float RoomTimer::GetTimeSinseRoundStarted() {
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
  if (TimerIsStarted() && IsOver()) countdown.EndTimer();
  else if (const std::optional<double> end = EndOfRound(); end && !tmpBlocked && (isAllowed || TimerIsStarted()))
    Follow(*end);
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

void RoomTimer::TellReadiness(bool isAllowed) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool awaitsParty = AwaitsParty();
  if (awaitsParty) _waitedForParties += Clock::FrameTime();
  // Whoever still counts down has been away, and has the last round to end first.
  const bool isReady =
      isAllowed && (startSoloGame || (me && me->props->startPVP && !awaitsParty)) && !tmpBlocked && !TimerIsStarted();
  const std::string key(PlayerPropsKeys::isReadyForRound);
  if (NetPlayer::Me().Get<bool>(key) != isReady) NetPlayer::Me().Set(key, isReady);
}

/// Each leader says by his readiness that he waits no more; and whatever he says, nobody waits for long.
bool RoomTimer::AwaitsParty() const {
  constexpr float patience = 20;
  if (RoomSaysStarted() || Network::IsOffline() || _waitedForParties > patience ||
      !GameController::IsPlaying(GameTypes::TeamScores))
    return false;
  return std::ranges::any_of(Room::Players(), [this](const Ref<NetPlayer>& player) {
    const bool isReady = !player->IsMe() && player->Get<bool>(PlayerPropsKeys::isReadyForRound);
    return player->Number() > _lastOfRound && !player->IsAway() && !isReady &&
           StartCountdown::CountOnTheirWayWith(*player) > 0;
  });
}

/// By what stands in the room alone, so that the next master goes on with it.
void RoomTimer::KeepRound() {
  const double now = Network::Time(), end = MomentInRoom(Keys::EndRoundTime).value_or(0);
  if (RoomSaysStarted()) {
    if (now < end && MustEndNow(end)) EndTimerImmidetly();
    else if (now > end + pointsOnTheirWay && !NetworkSession::AwaitsOthers()) Judge(end);
  } else if (!HasResultsToCome() && AreEnoughReady()) {
    Room::Set(WithZeroScores({{ToText(Keys::EndRoundTime), now + _roundTime},
                              {ToText(Keys::TimerStarted), true},
                              {ToText(Keys::RoomTimerStartTimer), now}}));
    VictoryPointManager::Instance().ResetCast();
  }
}

/// In one change with the round's end: so nobody sees the one without the other.
void RoomTimer::Judge(double end) {
  bool& isBlocked = VictoryPointManager::Instance().IsBlocked;  // for who still reads his last results
  const bool wasBlocked = std::exchange(isBlocked, false);
  judging();
  isBlocked = wasBlocked;
  if (VictoryPointController::instance) VictoryPointController::instance->Sum();
  NetProperties changes{{ToText(Keys::TimerStarted), false},
                        {ToText(Keys::IndexRound), Room::Get<int>(ToText(Keys::IndexRound)) + 1}};
  Verdict::Judge(MomentInRoom(Keys::RoomTimerStartTimer).value_or(0), end).AddTo(changes);
  Room::Set(WithZeroScores(std::move(changes)));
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

/// Also without him: then he learns only now how it ended.
bool RoomTimer::IsOver() const {
  constexpr double shortestRound = 2;  // where the lead has just changed, two masters may have begun the same one
  return std::abs(MomentInRoom(Keys::RoomTimerStartTimer).value_or(0) - _round) > shortestRound ||
         Verdict::IsGiven(_round);
}

void RoomTimer::Follow(double endTime) {
  if (!TimerIsStarted()) _countingSince = Network::Time();
  _round = MomentInRoom(Keys::RoomTimerStartTimer).value_or(0);
  _end = endTime;
  const double left = endTime - Network::Time();
  if (left <= 0) return countdown.EndTimer();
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

void RoomTimer::EndTimer() {
  if (std::exchange(tmpBlocked, true)) return;
  if (Room::IsJoined()) _lastOfRound = Room::Players().back()->Number();
  preEndTimer();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->props->startPVP = false;
  VictoryPointManager::Instance().IsBlocked = true;
  _closing = StartRoutine(CloseRound());
}

float RoomTimer::PlayedShare(double moment) const {
  return Clamp01(static_cast<float>(moment - _countingSince) / _roundTime);
}

float RoomTimer::TakePlayedShare(double moment) {
  if (!_closing.IsRunning() && (!TimerIsStarted() || tmpBlocked)) return 0;
  const float played = PlayedShare(std::min(moment, _end)), share = _closing.IsRunning() ? ShareAtEnd(played) : played;
  _closing.Stop();
  tmpBlocked = true;
  paidBefore = {_round, paidBefore.Of(_round) + share};
  return share;
}

float RoomTimer::ShareAtEnd(float played) const {
  constexpr float shareForAll = 0.25f;  // of the round's time
  return std::min(played / shareForAll, 1 - paidBefore.Of(_round));
}

bool RoomTimer::HasResultsToCome() const { return _closing.IsRunning() || (TimerIsStarted() && IsOver()); }

/// Whoever is cut off, or looks for a way back into the room, reads it there.
Routine RoomTimer::CloseRound() {
  constexpr float patience = 5;  // with a master who does not judge
  std::optional<Verdict> verdict;
  for (float waited = 0; !(verdict = Verdict::Of(_round)) && waited < patience; co_await NextFrame())
    if (!NetworkSession::IsCutOff() && !NetworkSession::AwaitsOthers()) waited += Clock::FrameTime();
  // Whoever was put aside asks anew what day it is, which decides on its first win.
  constexpr float patienceForDay = 2;
  for (float waited = 0; JSONManager::Instance().AwaitsServerTime() && waited < patienceForDay; co_await NextFrame())
    waited += Clock::FrameTime();
  ShowResults(verdict ? *verdict : Verdict::Judge(_round, _end));
}

void RoomTimer::ShowResults(const Verdict& verdict) {
  _earnedShare = ShareAtEnd(PlayedShare(verdict.end));
  if (_endAction) Contain({this, "end of the round"}, [&] { _endAction(verdict); });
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

/*
 * Runs a round in which the defenders own all points at the start and the attackers must hold one
 * for _attackersTimeToWin seconds. Each capture or loss leads to FollowPoints(), which works out
 * the countdown anew and moves the spawns; Update() then advances the timer and its bar. The round
 * ends either through EndRoundImmediately() when the countdown runs out, or through EndRound()
 * when the room's timer asks for a judgement.
 */
#include "match/objectives/GameTypeRulesAssault.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/RoomTimer.h"

DESCRIBE_RECORD(AssaultSpawnPoint) { FIELD(teamSpawnPoints); }

DESCRIBE(GameTypeRulesAssault, GameTypeRulesControlPointBase) {
  FIELD(_defendTeam);
  FIELD(_attackTeam);
  FIELD(goalOfDefenders).Required().Term();
  FIELD(_attackersTimeToWin);
  FIELD(defendTeamAssaultSpawnPoints);
  FIELD(attackTeamAssaultSpawnPoints);
}

namespace {
Ref<TDMBarTimer> AssaultBar() { return GameInfoWindow::instance ? GameInfoWindow::instance->timerBar : nullptr; }
}  // namespace

void GameTypeRulesAssault::Start() {
  GameTypeRulesControlPointBase::Start();
  if (IsReplaced()) return;
  // Done before this object listens to the events, so these captures do not reach FollowPoints(),
  // and the first spawns are set by hand below.
  for (const Ref<ControllablePoint>& point : _controllablePoints) point->CapturedBy(ToText(_defendTeam));
  SetSpawnPoint(0);
  ControllablePoint::OnCapturedPoint.Add(this, &GameTypeRulesAssault::FollowPoints);
  ControllablePoint::OnUncapturedPoint.Add(this, &GameTypeRulesAssault::FollowPoints);
  RoomTimer::judging.Add(this, &GameTypeRulesAssault::EndRound);
}

void GameTypeRulesAssault::OnDestroy() {
  ShowTimerBar(false);
  GameTypeRulesControlPointBase::OnDestroy();
}

std::string GameTypeRulesAssault::Goal() const { return TDMManager::MyTeam() == _attackTeam ? goal : goalOfDefenders; }

// --- The attackers hold a point ---

/// The one that they have held longest counts, whatever happens at the others.
void GameTypeRulesAssault::FollowPoints(ControllablePoint&) {
  std::optional<double> since;
  // With points held since 100 and 130, 100 counts. If that one is lost, the next call falls back
  // to 130.
  for (const Ref<ControllablePoint>& point : _controllablePoints)
    if (point->IsCaptured() && point->CaptureOwner == ToText(_attackTeam))
      since = std::min(point->TimeCaptured, since.value_or(point->TimeCaptured));
  _timer.StopTimer();
  if (since) {
    // Taken from the shared clock, not from the moment of this call, so one who joins late gets
    // the true rest: 60 seconds to win, held since 100 and now 130, leaves 30.
    const float left = _attackersTimeToWin - static_cast<float>(Network::Time() - *since);
    _timer.StartTimer(left, [this] { EndRoundImmediately(); });
  }
  SetSpawnPoint(since ? 1 : 0);
  ShowTimerBar(since.has_value());
}

void GameTypeRulesAssault::Update() {
  GameTypeRulesControlPointBase::Update();
  if (!_timer.TimerIsStarted() || !RoomTimer::IsRoundRunning()) return;
  _timer.OnUpdate();
  if (_team != TDMManager::MyTeam()) ShowTimerBar(true);  // one who comes late learns his side after the capture
  // GetTime() is the time left, so the bar fills up as the attackers come closer to winning.
  if (const Ref<TDMBarTimer> bar = AssaultBar()) bar->SetFillAmount(1 - Share(_timer.GetTime(), _attackersTimeToWin));
}

void GameTypeRulesAssault::ShowTimerBar(bool isShown) {
  _team = TDMManager::MyTeam();
  const Ref<TDMBarTimer> bar = AssaultBar();
  if (!bar) return;
  bar->object.SetActive(isShown);
  bar->SetLabelText(
      ScriptLocalization::Get(TDMManager::MyTeam() == _attackTeam ? "Match/HoldFlag" : "Match/RetakeFlag"));
}

void GameTypeRulesAssault::SetSpawnPoint(std::size_t stage) {
  // If either list has no such stage, both teams keep the spawns they have, so one side is not
  // moved alone.
  if (!SpawnPointChief::instance || stage >= defendTeamAssaultSpawnPoints.size() ||
      stage >= attackTeamAssaultSpawnPoints.size())
    return;
  const SpawnCollection& defenders = defendTeamAssaultSpawnPoints[stage].teamSpawnPoints;
  const SpawnCollection& attackers = attackTeamAssaultSpawnPoints[stage].teamSpawnPoints;
  // The second list is that of Team::Two, so the order depends on which team defends.
  if (_defendTeam == Team::Two) SpawnPointChief::instance->SetListRulePoint(attackers, defenders);
  else SpawnPointChief::instance->SetListRulePoint(defenders, attackers);
}

// --- The end ---

void GameTypeRulesAssault::EndRoundImmediately() {
  VictoryPointManager::Instance().AddVictoryPoint(MatchTeam{_attackTeam}, 1);
  // Makes EndRound() return at once, or the defenders could still be given points after the
  // attackers have won.
  _isEarlyEndGame = true;
}

void GameTypeRulesAssault::EndRound() {
  if (_isEarlyEndGame) return;
  // Another game's countdown may have run out a moment before this one.
  constexpr float sameMoment = 0.5f;
  // Worked out before StopTimer(), as it needs the timer still running. With 0.3 seconds left the
  // attackers win, with 0.8 they do not.
  const bool isHeld = _timer.TimerIsStarted() && _timer.GetTime() < sameMoment;
  _timer.StopTimer();
  if (isHeld) return EndRoundImmediately();
  // One victory point for each control point still theirs: two of three give 2.
  for (const Ref<ControllablePoint>& point : _controllablePoints)
    if (point->CaptureOwner == ToText(_defendTeam))
      VictoryPointManager::Instance().AddVictoryPoint(MatchTeam{_defendTeam}, 1);
}

/*
 * Finds who stands in a control point and turns that into progress. Two loops share
 * actualListPlayers: one refreshes it in every game and announces who enters and leaves, the other
 * runs in every game too but acts only in the master's, so a new master carries on at once.
 * SideInside() is where single and team play differ.
 */
#include "match/objectives/CaptureRules.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "match/GameController.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/ControllablePointForm.h"
#include "match/objectives/Participant.h"
#include "match/rounds/RoomTimer.h"

DESCRIBE(CaptureRule, Component) {
  FIELD(_controllablePoint).Required();
  FIELD(_maxPoint);
  FIELD(_pointForDeltaTime);
  FIELD(_deltaTime);
}
DESCRIBE(CaptureSingleRule, CaptureRule) {}
DESCRIBE(CaptureTeamRules, CaptureRule) {}

void CaptureRule::Wake() {
  // Must come before the first step: AddPoint() clamps to MaxPoint, and with its default of 0 a
  // point would be full at once.
  _controllablePoint->MaxPoint = _maxPoint;
  StartRoutine(RefreshActualListPlayers());
  StartRoutine(WatchForTargets());
}

// --- Who is inside: in every game ---

Routine CaptureRule::RefreshActualListPlayers() {
  for (;;) {
    LookForPlayers();
    co_await Seconds(std::min(0.5f, _deltaTime));
  }
}

void CaptureRule::LookForPlayers() {
  ControllablePoint& point = *_controllablePoint;
  // The two lists are compared to find the changes: after A and B, a look that finds B and C
  // announces C as entering and A as leaving.
  std::swap(actualListPlayers, lastActualListPlayers);
  actualListPlayers.clear();
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    if (player->isDead() || player->IsAway() || !point.ControllablePointForm()->IsInside(player->object.Position()))
      continue;
    actualListPlayers.push_back(player);
    if (std::ranges::count(lastActualListPlayers, player) == 0) point.OnPlayerEnter(*player);
  }
  for (const Ref<PlayerBehavior>& player : lastActualListPlayers)
    if (player && std::ranges::count(actualListPlayers, player) == 0) point.OnPlayerExit(*player);
}

// --- What comes of it: in the master's ---

Routine CaptureRule::WatchForTargets() {
  for (;;) {
    if (Room::IsMaster() && RoomTimer::RoomSaysStarted()) Step();
    co_await Seconds(_deltaTime);
  }
}

void CaptureRule::Step() {
  ControllablePoint& point = *_controllablePoint;
  // Players can vanish between two looks, and SideInside() uses the entries unchecked.
  std::erase(actualListPlayers, nullptr);
  const std::optional<std::string> side = actualListPlayers.empty() ? std::nullopt : SideInside();
  // A contested point gets no call and stays as it is. An empty owner always means a step back. By
  // default 5 points every 0.25 seconds fill 100 in 20 steps, about 5 seconds.
  if (side) point.AddPoint(*side, _pointForDeltaTime);
  else if (actualListPlayers.empty() && !point.IsCaptured()) point.AddPoint("", _pointForDeltaTime);
  point.CaptureInProgress = side.has_value();
}

std::optional<std::string> CaptureSingleRule::SideInside() const {
  if (actualListPlayers.size() > 1) return std::nullopt;
  // Step() asks only when somebody is inside, so front() exists.
  return actualListPlayers.front()->GetIdParticipant();
}

std::optional<std::string> CaptureTeamRules::SideInside() const {
  Team team = Team::None;
  for (const Ref<PlayerBehavior>& player : actualListPlayers) {
    if (team != Team::None && player->localTeam() != team) return std::nullopt;
    team = player->localTeam();
  }
  return MatchTeam{team}.GetIdParticipant();
}

/*
 * Tints a control point as neutral, own or enemy, seen from the local player. GetParticipant()
 * says who counts as "me", the player himself or his team, and GetColor() compares that id with
 * the point's CaptureOwner. Besides the point's own events, each variant listens for the one that
 * changes its "me".
 */
#include "match/objectives/ControllablePointColor.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "match/objectives/ControllablePoint.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(ControllablePointColorAbstract, Component) {
  FIELD(_controllablePoint).Required();
  FIELD(_meshRender);
  FIELD(_colorUncaptured);
  FIELD(_colorCapturedMe);
  FIELD(_colorCapturedEnemy);
}
DESCRIBE(ControllablePointColorSingle, ControllablePointColorAbstract) {}
DESCRIBE(ControllablePointColorTeam, ControllablePointColorAbstract) {}

void ControllablePointColorAbstract::Wake() {
  // The events tell only of changes, so the first colour has to be set by hand.
  ChangeColorEvent();
  Subscripe();
}

void ControllablePointColorAbstract::Subscripe() {
  if (!_controllablePoint) return;
  _controllablePoint->OnCapturedThisPoint.Add(this, &ControllablePointColorAbstract::ChangeColorEvent);
  _controllablePoint->OnUncapturedThisPoint.Add(this, &ControllablePointColorAbstract::ChangeColorEvent);
}

Color ControllablePointColorAbstract::GetColor() const {
  const std::optional<Participant> me = GetParticipant();
  // Without a character there is no side to compare with, so even a captured point looks neutral
  // until he appears.
  if (!me || !_controllablePoint || !_controllablePoint->IsCaptured()) return _colorUncaptured;
  return me->id == _controllablePoint->CaptureOwner ? _colorCapturedMe : _colorCapturedEnemy;
}

void ControllablePointColorAbstract::ChangeColorEvent() {
  // Stored even where there is no mesh, because ControllablePointUI takes the colour of its bar
  // from CurrentColor().
  _currentColor = GetColor();
  if (!_meshRender) return;
  // Each part keeps its own alpha: one at 0.3 turns to the enemy's default red as (1, 0, 0, 0.3).
  for (const Ref<MeshRenderer>& part : _meshRender->object.FindAllBelow<MeshRenderer>(Among::All))
    part->tint = _currentColor.WithAlpha(part->tint.a);
}

// --- Alone ---

std::optional<Participant> ControllablePointColorSingle::GetParticipant() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return me ? std::optional<Participant>(*me) : std::nullopt;
}

void ControllablePointColorSingle::Subscripe() {
  ControllablePointColorAbstract::Subscripe();
  // The character may be created after Wake(), when the point is already captured and no event of
  // its own would follow.
  NetworkSession::OnCreateMyPlayer.Add(this, &ControllablePointColorSingle::ChangeColorEvent);
}

// --- In teams ---

std::optional<Participant> ControllablePointColorTeam::GetParticipant() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // The team's id, the same kind that CaptureTeamRules hands to the point as owner; a player's id
  // would not match it.
  return me ? std::optional<Participant>(MatchTeam{me->localTeam()}) : std::nullopt;
}

void ControllablePointColorTeam::Subscripe() {
  ControllablePointColorAbstract::Subscripe();
  PlayerBehavior::OnTeamChange.Add(this, &ControllablePointColorTeam::ChangeTeamColorEvent);
}

void ControllablePointColorTeam::ChangeTeamColorEvent(PlayerBehavior& player) {
  // The event tells of any player, but only a change of the local one's team can turn own into
  // enemy here.
  if (&player == PlayerBehavior::MyPlayer().Get()) ChangeColorEvent();
}

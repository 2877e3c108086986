/*
 * Shows a bar with the progress of the point handed over by SetControllablePoint(), refreshed in
 * every LateUpdate(). The colour is taken from the point's own colour component, so bar and mesh
 * agree.
 */
#include "match/objectives/ControllablePointUI.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/ControllablePointColor.h"

DESCRIBE(ControllablePointUI, Component) {
  FIELD(_spriteProgressBar).Required();
  FIELD(frame);
}

thread_local Ref<ControllablePointUI> ControllablePointUI::instance;

void ControllablePointUI::LateUpdate() {
  // A point of his own stays hidden for as long as it counts as captured, even while a rival pulls
  // its progress down. One captured by the enemy is shown.
  const bool isShown = _controllablePoint && !(_controllablePoint->IsCaptured() && IsMyFlag());
  _spriteProgressBar->object.SetActive(isShown);
  if (frame) frame->SetActive(isShown);
  if (!isShown) return;
  _spriteProgressBar->SetFillAmount(_controllablePoint->Share());
  if (const auto look = _controllablePoint->ControllablePointColor()) _spriteProgressBar->color = look->CurrentColor();
}

bool ControllablePointUI::IsMyFlag() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const std::string& holder = _controllablePoint->CaptureOwner;
  // CaptureOwner holds a player's id or a team's, depending on the capture rule, so both are
  // compared.
  return me && (holder == me->GetIdParticipant() || holder == MatchTeam{me->localTeam()}.GetIdParticipant());
}

/*
 * Watches the Tab key in each frame and opens the scoreboard while it is held, provided that the
 * mode has scores, the top window is in view and nothing wants the pointer.
 */
#include "hud/scores/ScoresKey.h"

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/settings.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"

DESCRIBE(ScoresKey, Component) {}

void ScoresKey::Update() {
  const bool hasScores = !settings::offlineMode() && !GameController::IsPlaying(TypeGame::race);
  Hold(hasScores && Input::IsHeld("Tab") && GameTopWindow::instance->isInView && !WantsPointer::IsAnyEnabled());
}

void ScoresKey::Hold(bool isHeld) {
  // Acts on a change alone, so a key at rest does not close a board that was opened by its button.
  if (std::exchange(_isHeld, isHeld) != isHeld && PvPLeaderbord::instance)
    PvPLeaderbord::instance->SwitchListPlayers(isHeld);
}

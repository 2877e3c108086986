/*
 * Hides all panels through the GameController and only then shows its own, so that this one is
 * left standing.
 */
#include "missions/hud/OldMissionsWindow.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"

DESCRIBE(OldMissionsWindow, BaseWindow) {
  FIELD(panelEndMission).Required();
  OPERATION(showPanelEndMission);
}

thread_local Ref<OldMissionsWindow> OldMissionsWindow::instance;

void OldMissionsWindow::showPanelEndMission() {
  GameController::instance->hideAllPanels();
  panelEndMission->SetActive(true);
}

/*
 * Switches the two anchors of the boat controls as the window is shown and hidden, and writes the
 * bullet count through the static instance, which Wake sets.
 */
#include "hud/windows/BoadWindow.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"

DESCRIBE(BoadWindow, BaseWindow) {
  FIELD(anchorCenter).Required();
  FIELD(anchorRight).Required();
  FIELD(butOutBoat);
  FIELD(interfaceForBoatWithWeapon).Required();
  FIELD(lbCountBoatBullets);
}

thread_local Ref<BoadWindow> BoadWindow::instance;

void BoadWindow::ShowAnchors(bool areShown) {
  anchorCenter->SetActive(areShown);
  anchorRight->SetActive(areShown);
}

void BoadWindow::SetCountBoatBullets(int count) {
  if (instance && instance->lbCountBoatBullets) instance->lbCountBoatBullets->text = ToText(count);
}

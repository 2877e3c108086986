/*
 * Shows the state of the helicopter in `vehicle`: Update polls its health each frame, while the
 * bullet count and the weapon parts change only when their setters are called. The three anchors
 * go on and off together with the window.
 */
#include "hud/windows/FlyWindow.h"

#include "controls/sticks/UIJoystick.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Slider.h"
#include "hud/status/ReloadingUI.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(FlyWindow, BaseWindow) {
  FIELD(joystick);
  FIELD(anchorLeft).Required();
  FIELD(anchorRight).Required();
  FIELD(anchorCenter).Required();
  FIELD(interfaceForHelicopterWithWeapon).Required();
  FIELD(labelBullet).Required();
  FIELD(buttonShoot).Required();
  FIELD(healthBar).Required();
  FIELD(lbCountHelicopterBullets);
  FIELD(reloadingUI);
}

thread_local Ref<FlyWindow> FlyWindow::instance;

void FlyWindow::Update() {
  // On foot the slider keeps its last value.
  if (!vehicle) return;
  // A health of 150 out of 200 gives 0.75.
  const float share = InverseLerp(0, static_cast<float>(vehicle->maxHealth()), static_cast<float>(vehicle->health()));
  // The slider is only written to when the share has changed.
  if (share != healthBar->Value()) healthBar->SetValue(share);
}

void FlyWindow::ShowAnchors(bool areShown) {
  for (const Ref<SceneObject>& anchor : {anchorLeft, anchorRight, anchorCenter}) anchor->SetActive(areShown);
}

void FlyWindow::SetCountHelicopterBullets(int count) {
  if (lbCountHelicopterBullets) lbCountHelicopterBullets->text = ToText(count);
}

void FlyWindow::SetWeaponVisible(bool value) {
  for (const Ref<SceneObject>& part : {interfaceForHelicopterWithWeapon, labelBullet, buttonShoot})
    part->SetActive(value);
}

/*
 * Holds the on-foot controls and runs the flashes of damage and shock. Other parts of the game
 * switch groups of buttons through it, and the stick is centred when the window is shown or
 * hidden. The two overlays share one tween target, so an animation can end whatever runs on either
 * before it starts its own.
 */
#include "hud/windows/WalkWindow.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/ButOpticalAim.h"
#include "controls/aiming/ButtonRecharge.h"
#include "controls/aiming/ButtonShoot.h"
#include "controls/buttons/ObserverButton.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Widget.h"
#include "hud/Showing.h"
#include "hud/status/JetpackFuelBehavior.h"
#include "hud/status/ReloadingUI.h"
#include "hud/windows/MatchScreen.h"
#include "inventory/screens/InventoryUI.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/aiming/OpticalAimHUD.h"

DESCRIBE(WalkWindow, BaseWindow) {
  FIELD(joystickWalk).Required();
  FIELD(panelJoystick);
  FIELD(jumpButton);
  FIELD(jetpackButton);
  FIELD(buttonCrouch);
  FIELD(buttonLieDown);
  FIELD(buttonRun);
  FIELD(observerButton);
  FIELD(fuelJetpack);
  FIELD(butOpenDoor);
  FIELD(butZipLine);
  FIELD(butShoot);
  FIELD(butShootLeft);
  FIELD(butRecharge);
  FIELD(butChangeShootingType);
  FIELD(butDetonator);
  FIELD(butAim);
  FIELD(butGrenade);
  FIELD(aimsController);
  FIELD(AimsControllerWidget);
  FIELD(inactiveAimsAlpha);
  FIELD(opticalAimHUD);
  FIELD(weaponStrange);
  FIELD(leftInterfaceWalk);
  FIELD(slotSelector);
  FIELD(grenadeSlotSelector);
  FIELD(consumableSlotSelector);
  FIELD(parentForItemContainer);
  FIELD(textDamage).Required();
  FIELD(textShock).Required();
}

thread_local Ref<WalkWindow> WalkWindow::instance;

// A stick in sprint keeps its position, so showing or hiding the window does not interrupt it.
void WalkWindow::ResetJoystick() {
  if (joystickWalk && !joystickWalk->InSprint()) joystickWalk->position = {};
}

void WalkWindow::ActivateButRecharge(bool isActive) { SetShown(butRecharge, isActive); }

void WalkWindow::RefreshButtons() {
  if (butAim) butAim->RefreshButton();
}

// --- Stages ---

void WalkWindow::SwimmingStage(bool) {
  if (InventoryUI::instance) InventoryUI::instance->Close();
  MatchScreen::Refresh();
}

void WalkWindow::ShowActions(bool isShown) {
  SetShown(butGrenade, isShown);
  SetShown(butShoot, isShown);
  SetShown(butShootLeft, isShown);
  for (const Ref<SceneObject>& button : {buttonCrouch, buttonLieDown, butChangeShootingType}) SetShown(button, isShown);
}

void WalkWindow::ShowQuickSlots(bool areShown) {
  SetShown(consumableSlotSelector, areShown);
  SetShown(grenadeSlotSelector, areShown);
}

// --- Overlays; each animation ends those before it ---

Tween& WalkWindow::Fade(Widget& overlay, float alpha, float seconds) {
  // Both overlays register under textDamage, whichever of them is fading. That is why
  // KillAllOf(*textDamage) ends a shock pulse as well.
  return Tweens::Alpha(overlay, alpha, seconds).Target(textDamage);
}

void WalkWindow::animDamage() {
  // In shock the flash is skipped, because the kill below would end the pulse for good.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); player && player->isShock()) return;
  Tweens::KillAllOf(*textDamage);
  Fade(*textDamage, 1, 0.15f);
  // Rises until 0.15 s and falls until 0.3 s; without the delay the two fades would work against
  // each other.
  Fade(*textDamage, 0, 0.15f).Delay(0.15f);
}

void WalkWindow::animShock() {
  Tweens::KillAllOf(*textDamage);
  joystickWalk->position = {};
  PulseShock(true);
}

void WalkWindow::PulseShock(bool rises) {
  // Each fade starts the opposite one when it completes: up to 1, down to 0.2, up again, a full
  // pulse every 0.3 s. Nothing in the chain ends it, so it runs until its tween is killed.
  Fade(*textShock, rises ? 1 : 0.2f, 0.15f).OnComplete(this, [this, rises] { PulseShock(!rises); });
}

void WalkWindow::stopAnimShock() {
  Tweens::KillAllOf(*textDamage);
  // The kill can leave the shock overlay at whatever alpha the pulse had reached, hence a fade
  // from there to 0.
  Fade(*textShock, 0, 0.2f);
}

void WalkWindow::HideTextureDamage() {
  for (const Ref<Widget>& overlay : {textDamage, textShock})
    if (overlay) overlay->color.a = 0;
}

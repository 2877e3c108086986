/*
 * Turns presses and slides into the isRunning flag of the motor. Every touch operation ends in
 * OnPress, which remembers the hold even where the motor cannot follow it yet, and Update makes up
 * for that on landing and fills the stamina sprite. wasJumping holds the jump state of the frame
 * before, so it has to be refreshed after both checks that compare with it.
 */
#include "controls/buttons/ButtonRun.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/Finger.h"
#include "engine/widgets/touch/KeyFingers.h"

DESCRIBE(ButtonRun, Component) {
  FIELD(staminaSprite);
  OPERATION(OnPress);
  OPERATION(OnDragOver);
  OPERATION(OnDragOut);
  OPERATION(OnDrop);
}

void ButtonRun::Start() { button = object.Find<Button>(); }

Ref<ThirdPersonController> ButtonRun::Motor() {
  // Looked up again at each call until there is a player, and kept from then on.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); !tController && player)
    tController = player->tController;
  return tController;
}

void ButtonRun::OnPress(bool isPressed) {
  _isHeld = isPressed;
  const Ref<ThirdPersonController> motor = Motor();
  // A release goes through during a jump too; only a press has to wait for the landing.
  if (motor && !(isPressed && motor->IsJumping())) motor->isRunning = isPressed;
}

/// A key pushes a large stick as far, and has another one beside it to run.
void ButtonRun::Slide(const Ref<SceneObject>& pressed, bool isHere) {
  if (!pressed || !pressed->Find<ParaboloidJoystickUI>() || KeyFingers::IsOfKey(Finger::Current().id)) return;
  OnPress(isHere);
  if (button) button->OnPress(isHere);
}

/// No release comes while it is hidden.
void ButtonRun::OnDisable() { OnPress(false); }

void ButtonRun::Update() {
  const Ref<ThirdPersonController> motor = Motor();
  if (!motor) return;
  if (button && motor->IsJumping() != wasJumping) button->SetEnabled(motor->IsGrounded());
  if (_isHeld && wasJumping && !motor->IsJumping()) motor->isRunning = true;  // nobody begins to run in the air
  if (staminaSprite) staminaSprite->SetFillAmount(motor->stamina);
  wasJumping = motor->IsJumping();
}

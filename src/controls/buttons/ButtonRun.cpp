#include "controls/buttons/ButtonRun.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"

DESCRIBE(ButtonRun, Component) {
  FIELD(staminaSprite);
  OPERATION(OnPress);
}

void ButtonRun::Start() { button = object.Find<Button>(); }

Ref<ThirdPersonController> ButtonRun::Motor() {
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); !tController && player)
    tController = player->tController;
  return tController;
}

void ButtonRun::OnPress(bool isPressed) {
  const Ref<ThirdPersonController> motor = Motor();
  if (motor && !(isPressed && motor->IsJumping())) motor->isRunning = isPressed;
}

/// No release comes while it is hidden.
void ButtonRun::OnDisable() { OnPress(false); }

void ButtonRun::Update() {
  const Ref<ThirdPersonController> motor = Motor();
  if (!motor) return;
  if (button && motor->IsJumping() != wasJumping) button->SetEnabled(motor->IsGrounded());
  if (staminaSprite) staminaSprite->SetFillAmount(motor->stamina);
  wasJumping = motor->IsJumping();
}

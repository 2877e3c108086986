/*
 * Turns hard presses into jumps. A press on the zone, or one handed on by a button, stores the
 * finger's id; Update then looks that finger up each frame, compares its pressure with the
 * player's setting and notes the jump time in the player's controller. The enabler activates the
 * zone for the chosen hand and gives it out through GetJumpZone.
 */
#include "controls/sticks/Jump3DTouchZone.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/TouchArea.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/settings.h"
#include "hud/windows/WalkWindow.h"

DESCRIBE(Jump3DTouchZone, Component) {
  FIELD(_timeBetweenJump);
  OPERATION(OnPress);
}

DESCRIBE(Jump3DTouchZoneEnabler, Component) {
  FIELD(leftJumpZone).Required();
  FIELD(rightJumpZone).Required();
}

thread_local Ref<Jump3DTouchZoneEnabler> Jump3DTouchZoneEnabler::instance;

bool Jump3DTouchZone::touchPressureSupported() { return Input::ReportsPressure(); }

void Jump3DTouchZone::OnPress(bool isDown) {
  if (isDown) return SetFingerId();
  _allow3dTouch = true;
  currentButtonRect = {};
  ReturnFingerId();
}

void Jump3DTouchZone::OnPressFromButton(bool isDown, bool allow3dTouch, const Rect& buttonRect) {
  // These two must be set before OnPress, which resets both on a release; the arguments therefore
  // matter only for a press.
  _allow3dTouch = allow3dTouch;
  currentButtonRect = buttonRect;
  OnPress(isDown);
}

void Jump3DTouchZone::SetFingerId() { _fingerId = TouchArea::PressingFinger(object, *object.Find<BoxCollider>()); }

bool Jump3DTouchZone::MayJump() {
  if (!touchPressureSupported() || !CustomiseSettings::Jump3DTouch) return false;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player && !player->isDead() && WalkWindow::instance && WalkWindow::instance->jumpButton->IsActive() &&
         !player->animatorWrapper->InPickUpAnimation;
}

void Jump3DTouchZone::Update() {
  if (!MayJump()) return;
  const Touch* touch = Input::TouchOf(_fingerId);
  // Once the finger is outside the rectangle, the permission below stays for the rest of the
  // press, even if it slides back onto the button.
  if (!_allow3dTouch && touch && currentButtonRect.Contains(touch->position)) return;
  _allow3dTouch = true;

  const bool isHard = touch && !touch->HasEnded() &&
                      touch->pressure / touch->largestPressure >= CustomiseSettings::JumpSensivity3DTouch;
  // MayJump has already made sure that there is a player.
  if (isHard && _canJumpNow) PlayerBehavior::MyPlayer()->tController->lastJumpButtonTime = Clock::GameTime();
  // The time restarts with the jump and then adds up. With a pause of 0.5 s and frames of 0.2 s it
  // reads 0.2, 0.4 and 0.6; the last one only sets the flag, and the frame after it jumps if the
  // press is still hard.
  _timeSinceLastJump = (_canJumpNow ? 0 : _timeSinceLastJump) + Clock::FrameTime();
  // A soft or missing finger leaves the flag alone, so a jump that is due stays due.
  if (isHard) _canJumpNow = _timeSinceLastJump > _timeBetweenJump;
}

Jump3DTouchZone& Jump3DTouchZoneEnabler::GetJumpZone() const {
  return settings::LeftHandControlEnable() ? *rightJumpZone : *leftJumpZone;
}

void Jump3DTouchZoneEnabler::FollowHand() {
  leftJumpZone->object.SetActive(!settings::LeftHandControlEnable());
  rightJumpZone->object.SetActive(settings::LeftHandControlEnable());
}

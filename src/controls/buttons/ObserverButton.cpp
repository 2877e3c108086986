/*
 * Switches the observing mode of the third-person camera on while it is held, and swaps its two
 * backgrounds to match. The base class times the touches and calls SetPressed, which here turns
 * down a press while the player shoots, is dead or throws a grenade. OnEnable and OnDisable call
 * the base first, which keeps its subscription to the player's death in step.
 */
#include "controls/buttons/ObserverButton.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"
#include "weapons/explosives/GrenadeWeapon.h"

DESCRIBE(ObserverButton, TouchButtonDelayed) {
  FIELD(_inactiveBG).Required();
  FIELD(_activeBG).Required();
}

void ObserverButton::Start() { HideInOtherModes(); }

void ObserverButton::OnEnable() {
  TouchButtonDelayed::OnEnable();
  ResetButton();
  HideInOtherModes();
}

void ObserverButton::OnDisable() {
  TouchButtonDelayed::OnDisable();
  if (TPSCamera::instance) TPSCamera::instance->SetIsObserving(false);  // no release comes
}

void ObserverButton::HideInOtherModes() {
  // Without a GameController the mode is unknown and the button stays, which is why both Start and
  // OnEnable ask.
  if (GameController::instance && !GameController::IsPlaying(GameTypes::Royale)) object.SetActive(false);
}

void ObserverButton::ShowActive(bool isActive) {
  _activeBG->SetActive(isActive);
  _inactiveBG->SetActive(!isActive);
}

void ObserverButton::SetPressed(bool isPressed) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || !TPSCamera::instance) return;
  const Ref<BaseWeapon> weapon = player->Weapon();
  const auto* grenade = dynamic_cast<const GrenadeWeapon*>(weapon.Get());
  const bool isBusy = player->isShooting() || player->isDead() || (grenade && grenade->IsThrowingGrenade());
  if (!isBusy) TouchButtonDelayed::SetPressed(isPressed);
  TPSCamera::instance->SetIsObserving(isPressed && !isBusy);
  ShowActive(isPressed && !isBusy);
}

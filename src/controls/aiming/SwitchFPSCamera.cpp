/*
 * Keeps a character's first-person cameras in step with his weapon and his stance. SwitchFPSCamera
 * listens to the weapon manager and activates the camera of the matching kind;
 * SwitchFPSCameraPosition listens to the movement controller and tweens its object to the place
 * listed for the new state. Both look for their source above them as they wake, so they must sit
 * beneath it.
 */
#include "controls/aiming/SwitchFPSCamera.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Tween.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE_RECORD(SwitchFPSCamera::SettingsFPSCamera) {
  FIELD(weaponType);
  FIELD(camera).Required();
}
DESCRIBE(SwitchFPSCamera, Component) { FIELD(_listFPSCamera); }

DESCRIBE_RECORD(SwitchFPSCameraPosition::SettingsFPSPosition) {
  FIELD(playerState);
  FIELD(positionCamera);
  FIELD(deltaTime);
}
DESCRIBE(SwitchFPSCameraPosition, Component) {
  FIELD(_currentCamera).Required();
  FIELD(_listFPSPosition);
}

void SwitchFPSCamera::Wake() {
  WeaponManager& hands = *object.FindAbove<WeaponManager>();
  hands.onChangeWeapon.Add(this, &SwitchFPSCamera::SwitchWeapon);
  // The weapon already in hand raises no event, so it is taken here.
  SwitchWeapon(hands.currentWeaponScript());
}

void SwitchFPSCamera::SwitchWeapon(const Ref<BaseWeapon>& weapon) {
  if (weapon) SwitchCamera(weapon->weaponTypeSpecific);
}

// Where no entry has this kind, all the listed cameras go off, but _currentCamera keeps the last
// match.
void SwitchFPSCamera::SwitchCamera(WeaponTypeSpecific weaponType) {
  for (const SettingsFPSCamera& entry : _listFPSCamera) {
    entry.camera->object.SetActive(entry.weaponType == weaponType);
    if (entry.weaponType == weaponType) _currentCamera = entry.camera;
  }
}

void SwitchFPSCamera::EnableAll(bool isEnabled) {
  for (const SettingsFPSCamera& entry : _listFPSCamera) entry.camera->SetEnabled(isEnabled);
}

void SwitchFPSCameraPosition::Wake() {
  object.FindAbove<ThirdPersonController>()->OnChangeState.Add(this, &SwitchFPSCameraPosition::SwitchState);
}

void SwitchFPSCameraPosition::SwitchState(PlayerState playerState) {
  if (!IsActive()) return;
  for (const SettingsFPSPosition& entry : _listFPSPosition) {
    if (entry.playerState != playerState) continue;
    // The tween below is tagged with this object, which is how a change of stance halfway finds
    // and ends the earlier move.
    Tweens::KillAllOf(object);
    Tweens::LocalPosition(*_currentCamera, entry.positionCamera, entry.deltaTime != 0 ? entry.deltaTime : 1)
        .Target(object);
  }
}

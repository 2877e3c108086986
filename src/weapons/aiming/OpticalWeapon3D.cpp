/*
 * Hangs a weapon's model on the sniper camera while the player looks through its sight, and hands
 * out the weapon's animation sequences by kind. ShowAim remembers the model's parent, and HideAim
 * gives the model back to it.
 */
#include "weapons/aiming/OpticalWeapon3D.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Renderer.h"

DESCRIBE(OpticalWeapon3D, Component) {
  FIELD(_cameraPivot).Required();
  FIELD(scaleWeapon);
  FIELD(_animatorWalk);
  FIELD(_animatorStay);
  FIELD(_animatorShoot);
}

void OpticalWeapon3D::Wake() {
  for (const auto& animator : {_animatorWalk, _animatorStay, _animatorShoot})
    if (animator) animator->SetEnabled(false);
}

std::vector<ZAV::UI::Animation::AnimatorSequenceUnit> OpticalWeapon3D::GetAnimation(
    WeaponTypeAnimation typeAnimation) const {
  using enum WeaponTypeAnimation;
  const auto& animator = typeAnimation == Walk ? _animatorWalk : typeAnimation == Stay ? _animatorStay : _animatorShoot;
  // A kind without an animator gives an empty sequence.
  if (typeAnimation == None || !animator) return {};
  return animator->sequence;
}

void OpticalWeapon3D::HangOn(SceneObject& parent, Vector3 scale) {
  object.SetParent(&parent);
  object.SetLocalPosition({});
  object.SetLocalRotation(Quaternion::Identity);
  object.SetLocalScale(scale);
}

void OpticalWeapon3D::ShowAim() {
  SceneObject& eyes = *PlayerBehavior::MyPlayer()->fpsCamPivot;
  AIMCamera& camera = *AIMCamera::instance;
  _parentObject = object.Parent();
  HangOn(eyes, scaleWeapon);
  camera.OnEnterSniperMode();
  for (const Ref<Renderer>& part : object.FindAllBelow<Renderer>(Among::All)) part->SetEnabled(true);
  // The camera first goes to the sight's eye point and takes the model as its child, so that the
  // move back to the eyes below carries the model along. SetCameraPivot must have been called
  // before.
  camera.SetPosition(*_pointForCamera);
  object.SetParent(&camera.object);

  camera.ShowForTarget(eyes);
  camera.SetPosition(eyes);
  camera.object.LookAt(TPSCamera::instance->cameraHitPointFromCamera);
}

void OpticalWeapon3D::HideAim() {
  // Emptying _parentObject makes a second HideAim leave the model where it is.
  if (_parentObject) HangOn(*std::exchange(_parentObject, nullptr), Vector3::One);
  if (AIMCamera::instance) AIMCamera::instance->OnExitSniperMode();
}

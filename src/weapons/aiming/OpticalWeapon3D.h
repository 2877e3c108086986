#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "foundation/animations/UIAnimator.h"
#include "weapons/effects/Weapon3DAnimation.h"

/// The sight on a weapon's own model. While the player looks through it the weapon hangs on the AIMCamera.
class OpticalWeapon3D : public Component {
 public:
  Ref<SceneObject> _cameraPivot;  // the eye behind the sight
  Vector3 scaleWeapon = Vector3::One;
  Ref<ZAV::UI::Animation::UIAnimator> _animatorWalk, _animatorStay, _animatorShoot;

  const Ref<SceneObject>& GetCameraPivot() const { return _cameraPivot; }
  void SetCameraPivot(const Ref<SceneObject>& cameraPivot) { _pointForCamera = cameraPivot; }
  std::vector<ZAV::UI::Animation::AnimatorSequenceUnit> GetAnimation(WeaponTypeAnimation typeAnimation) const;
  void ShowAim();
  void HideAim();

  void Wake() override;

 private:
  void HangOn(SceneObject& parent, Vector3 scale);

  Ref<SceneObject> _pointForCamera;
  Ref<SceneObject> _parentObject;  // that it returns to
};

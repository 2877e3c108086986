#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

class Renderer;
class Texture;
namespace ZAV::UI::Animation {
class UIAnimator;
}

NAMED_ENUM(WeaponTypeAnimation, None = 0, Walk = 1, Stay = 2, Shoot = 3);

/// On the model that is seen through a weapon's own sight: its finer textures, and its place when its swaying changes.
class Weapon3DAnimation : public Component {
 public:
  std::string _texture3dNameForLoad, _texture3dNormalNameForLoad;
  Ref<ZAV::UI::Animation::UIAnimator> _animatorWalk, _animatorStay, _animatorShoot;
  Ref<Renderer> _weaponRender;

  void SetCurrentAnimations(WeaponTypeAnimation type);
  void LoadTexture();
  void UnloadTexture();
  void SetNormalForWeapon(const Ref<Texture>& texture) { SetTexture("_BumpMap", texture); }

 private:
  void Load(const std::string& name, const std::string& parameter);
  void SetTexture(const std::string& parameter, const Ref<Texture>& texture);

  WeaponTypeAnimation _currentTypeAnimation = WeaponTypeAnimation::None;
};

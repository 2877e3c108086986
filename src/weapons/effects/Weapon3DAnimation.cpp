/*
 * Loads and drops the colour and normal textures of a weapon model, and puts the model back to its
 * resting pose when the kind of animation changes. LoadTexture does both: it resets the pose first
 * and then asks for the two textures, which SetTexture puts into the material as they arrive.
 */
#include "weapons/effects/Weapon3DAnimation.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/Renderer.h"
#include "foundation/animations/UIAnimator.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(Weapon3DAnimation, Component) {
  FIELD(_texture3dNameForLoad);
  FIELD(_texture3dNormalNameForLoad);
  FIELD(_animatorWalk);
  FIELD(_animatorStay);
  FIELD(_animatorShoot);
  FIELD(_weaponRender);
}

void Weapon3DAnimation::SetCurrentAnimations(WeaponTypeAnimation type) {
  // The type already stored ends the call, so the pose is not reset again and again.
  if (type == _currentTypeAnimation) return;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const bool isBesideSight = player && player->Weapon() && !player->Weapon()->inOpticalAIM;
  // While the held weapon is not in optical aim, None is stored instead. A later request for Walk
  // then differs from it and resets the pose once more.
  _currentTypeAnimation = isBesideSight ? WeaponTypeAnimation::None : type;
  for (const auto& animator : {_animatorWalk, _animatorStay, _animatorShoot})
    if (animator) animator->SetEnabled(false);
  object.SetLocalScale(Vector3::One);
  object.SetLocalPosition(Vector3::Zero);
  object.SetLocalRotation(Quaternion::Identity);
}

void Weapon3DAnimation::LoadTexture() {
  SetCurrentAnimations(WeaponTypeAnimation::Walk);
  // Both names are needed; with just one of them, neither texture is loaded.
  if (_texture3dNameForLoad.empty() || _texture3dNormalNameForLoad.empty()) return;
  Load(_texture3dNameForLoad, "_MainTex");
  Load(_texture3dNormalNameForLoad, "_BumpMap");
}

void Weapon3DAnimation::UnloadTexture() {
  SetTexture("_MainTex", nullptr);
  SetNormalForWeapon(nullptr);
}

void Weapon3DAnimation::Load(const std::string& name, const std::string& parameter) {
  AssetBundleCommander::GetAsset<Texture>(
      std::string(AssetBundleCommander::AB_WEAPON_TEXTURES_EXTENDED), name + "@FPS",
      [self = Ref(this), parameter](Ref<Texture> texture) {
        // The texture may arrive after this component is gone, and the reference tells.
        if (self) self->SetTexture(parameter, texture);
      },
      true);
}

void Weapon3DAnimation::SetTexture(const std::string& parameter, const Ref<Texture>& texture) {
  if (_weaponRender && !_weaponRender->materials.empty()) _weaponRender->OwnMaterial().textures[parameter] = texture;
}

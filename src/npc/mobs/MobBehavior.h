#pragma once

#include <memory>
#include <string>
#include <vector>

#include "combatants/health/Mortal.h"
#include "engine/maths/Color.h"
#include "engine/physics/Layers.h"

class AudioClip;
class AudioSource;
class BaseWeapon;
class EquipmentWeaponManager;
class HumanoidAnimatorWrapper;
class ItemBase;
class LoockAtDirecion;
class LoockAtTarget;
class MobWeapon;
class Mover;
class RagdollInfo;

/// A gunman without a mind: whoever places him also arms, moves and turns him, and tells him when to fire. His shots
/// are a show. When he dies his object is switched off, and a doll falls in his place.
class MobBehavior : public Mortal {
 public:
  Ref<HumanoidAnimatorWrapper> animatorWrapper;
  Ref<EquipmentWeaponManager> equipmentWeaponManager;
  Ref<RagdollInfo> ragdollInfo;
  Ref<SceneObject> headPoint;  // for a pointer
  Ref<Mover> mover;
  Ref<LoockAtDirecion> loockAtDirecion;
  Ref<LoockAtTarget> loockAtTarget;
  Ref<SceneObject> colliders;
  Ref<AudioSource> audioSource;
  std::vector<Ref<AudioClip>> getDamageClips, killClips;
  LayerMask groundLayers = Layers::None;

  bool isShooting = false;

  void Wake() override;
  void Update() override;
  void LateUpdate() override;

  /// By the id of a product. It is in his hands some frames later.
  void EquipWeapon(const std::string& weaponId);
  /// None while he is unarmed.
  Ref<MobWeapon> weapon() const;
  void StartShooting() { isShooting = true; }
  void StopShooting() { isShooting = false; }

  using Mortal::GetDamage;
  void GetDamage(float damage, DamageType, int, Vector3, std::optional<Vector3> hitPoint, int,
                 const std::string&) override;
  void Kill(int, const std::string&, Vector3, bool, const std::string&, const CallInfo&) override;
  /// The caller places him and switches his object on.
  void Respawn() override;
  using Mortal::Respawn;

 private:
  void OnWeaponEquipped(BaseWeapon& equipped, const std::shared_ptr<ItemBase>& item);
  void Shoot();
};

/// Gives a mob a bright rim, and a colour in which he shows through walls.
class MobMaterialController : public Component {
 public:
  static constexpr int RENDER_QUEUE_Enemy = 2400;

  Ref<SceneObject> _skinnedMeshRendererParent;
  Color rimLightColor{1, 0, 1}, throughWallsColor{1, 0, 1};

  void Wake() override { SetColors(); }
  void SetColors();
};

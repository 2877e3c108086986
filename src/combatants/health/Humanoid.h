#pragma once

#include "combatants/health/Mortal.h"
#include "engine/maths/Color.h"
#include "engine/network/Network.h"

class MapItem;
class BaseWeapon;
class CarPointForShoot;
class Collider;
class EquipmentManager;
class Material;
class MobNavigationController;
class Particles;
class PlayerAnimatorWrapper;
class PlayerSounds;
class SitPoint;
class SkinnedRenderer;
class Tween;

/// What one can do with his body. Each life begins with all of it.
struct Abilities {
  bool canMove = true, canShoot = true;

  /// Who is cut off from the others stands still for himself, too.
  bool MayMove() const { return canMove && !Network::IsCutOff(); }
  bool MayShoot() const { return canShoot && !Network::IsCutOff(); }
};

/// A mortal with a human body: players and street enemies. He flashes when hit, falls when he dies, and moves as one
/// does with the weapon in his hands.
class Humanoid : public Mortal, public Abilities {
 public:
  // --- Authored, or found on the object when it wakes ---
  Ref<Particles> damageParticle;
  Ref<PlayerAnimatorWrapper> animatorWrapper;
  Ref<MobNavigationController> mobNavigationController;  // of enemies only
  Ref<EquipmentManager> equipmentManager;
  Ref<Collider> mainCollider;
  Ref<SceneObject> prefabPlayer;  // the body, "player_animator"
  Ref<PlayerSounds> soundsManager;
  Ref<SkinnedRenderer> meshRenderer;
  Ref<SkinnedRenderer> meshRendererFPS;  // what he sees of himself through his own eyes
  float timeForRespawn = 2;

  // --- State ---
  Ref<Material> mainMaterial;  // of the whole body; his alone
  std::string equipedSkinID;
  Ref<MapItem> iconMiniMap;  // may be none
  bool inCar = false, inHelic = false;
  bool IsRiding() const { return inCar || inHelic; }
  bool IsInvisible = false;
  float cameraAngle = 0;
  Ref<SitPoint> currentSitPoint;
  Ref<CarPointForShoot> currentCarPointForShoot;

  void Wake() override;

  // --- Hits, death, return ---
  void Kill(int id, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  using Mortal::Respawn;
  void Respawn(Vector3 position) override;
  void ShowNormalDamage() override;
  virtual void ShowHeadshot() { ShowCriticalDamage(); }
  virtual void ShowIndicatorCriticalDamague(const Ref<Mortal>& target);
  /// He falls, in the way that belongs to the damage.
  void ShowKill(DamageType damage) override;
  void DeadTexture(bool activate);
  virtual void SetIconDieMiniMap([[maybe_unused]] bool isDead) {}
  virtual bool CanBeAttacked() const { return true; }

  // --- Looks ---
  /// Has all parts of the body share one new material.
  void CreateMaterial();
  /// Parts that have been given another material take that one again.
  void ShareMaterial();
  virtual void SetSkin(const std::string& id);
  /// He moves as one does with that weapon.
  void ChangePlayerAnimationSet(BaseWeapon& weapon);
  void AppearFromInvisible();
  /// Until it is stopped.
  void StartFlickerWhileGettingUp(const Ref<Material>& material);
  void StoptFlickerWhileGettingUp(const Ref<Material>& material);

  // --- Steps of the flash, called by name ---
  void NormalColor();
  void CanRunAnimDamage();

 private:
  void Flash();
  Routine Flicker(Ref<Material> material);

  bool _isAnimDamagePlaying = false;
  std::vector<Ref<Material>> armorMaterials;  // that flash now
  Ref<Tween> _invisibleTween;
  RoutineHandle flickerWhileGettingUp;
};

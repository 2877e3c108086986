/*
 * Runs the body of a gunman: his footing, his weapon, his wounds, his death and his return.
 * EquipWeapon only asks for a weapon; the manager's onChangeWeapon event then calls
 * OnWeaponEquipped, which finishes the job. Firing is a flag that Update acts on in each frame
 * until something clears it. Kill ends by switching the object off, and Respawn restores his
 * health, colliders and stance but gives him no orders.
 */
#include "npc/mobs/MobBehavior.h"

#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/health/RagdollController.h"
#include "combatants/looks/PlayerOutlineShader.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Material.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "foundation/ZAVExtensions.h"
#include "hud/markers/PointerController.h"
#include "inventory/items/ItemBase.h"
#include "inventory/items/ProductItemConverter.h"
#include "npc/mobs/MobWeapon.h"
#include "npc/navigation/BesidePlayer.h"
#include "npc/navigation/LoockAt.h"
#include "npc/navigation/Mover.h"
#include "npc/street/HumanoidAnimatorWrapper.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(MobBehavior, Mortal) {
  FIELD(animatorWrapper).Required();
  FIELD(equipmentWeaponManager).Required();
  FIELD(ragdollInfo).Required();
  FIELD(headPoint).Required();
  FIELD(mover).Required();
  FIELD(loockAtDirecion).Required();
  FIELD(loockAtTarget).Required();
  FIELD(colliders).Required();
  FIELD(audioSource).Required();
  FIELD(getDamageClips);
  FIELD(killClips);
  FIELD(groundLayers);
}

DESCRIBE(MobMaterialController, Component) {
  FIELD(_skinnedMeshRendererParent).Required();
  FIELD(rimLightColor);
  FIELD(throughWallsColor);
}

void MobBehavior::Wake() {
  Mortal::Wake();
  equipmentWeaponManager->onChangeWeapon.Add(this, &MobBehavior::OnWeaponEquipped);
}

void MobBehavior::Update() {
  // The ray starts one unit above his feet, so that ground which has risen over them on a slope is
  // still found. If it hits nothing he keeps his height.
  if (const RayHit ground = Physics::CastRay(object.Position() + object.Up(), -Vector3::Up, 9999, groundLayers))
    object.SetPosition(ground.point);
  if (isShooting) Shoot();
}

/// After his route has moved him, which goes on as if nobody stood there.
void MobBehavior::LateUpdate() {
  // No value leaves him where the route has put him.
  if (const std::optional<Vector3> place = PlaceBesidePlayer(object)) object.SetPosition(*place);
}

// --- His weapon ---

void MobBehavior::EquipWeapon(const std::string& weaponId) {
  // An id without a product leaves him the weapon he has.
  if (const Ref<Product> product = ProductConfig::GetProduct(weaponId))
    equipmentWeaponManager->EquipWeapon(weaponId, ProductItemConverter::ProductToItem(product), true);
}

void MobBehavior::OnWeaponEquipped(BaseWeapon& equipped, const std::shared_ptr<ItemBase>& item) {
  // Without an item, or with one that is no weapon product, the weapon keeps the settings it came
  // with.
  if (const auto* product = item ? dynamic_cast<const ProductWeapon*>(item->Prototype.Get()) : nullptr)
    equipped.ConvectorProductSettingsToWeapon(*product);
  // Drawn before him, it would count as a wall that he shows through.
  ZAVExtensions::SetRenderQueue(Ref(equipped.object), MobMaterialController::RENDER_QUEUE_Enemy);
  // The wrapper gets the new weapon before the pose is triggered, so that the pose is taken with
  // it.
  animatorWrapper->SetWeapon(*equipped.weaponAnimatorWrapper());
  animatorWrapper->SetTrigger("PoseStandUp");
}

// Also none if the weapon in his hands has no MobWeapon on its object.
Ref<MobWeapon> MobBehavior::weapon() const {
  const Ref<BaseWeapon>& held = equipmentWeaponManager->equipWeapon;
  return held ? held->object.Find<MobWeapon>() : nullptr;
}

// Finding no gun clears the flag. StartShooting called between EquipWeapon and the weapon's
// arrival is therefore forgotten by the next Update, and has to be called again once weapon()
// gives something.
void MobBehavior::Shoot() {
  if (const Ref<MobWeapon> gun = weapon(); gun && !isDead()) gun->Shoot();
  else isShooting = false;
}

// --- His life ---

void MobBehavior::GetDamage(float damage, DamageType, int, Vector3, std::optional<Vector3> hitPoint, int,
                            const std::string&) {
  if (isDead()) return;
  SetHealth(health() - Truncated(damage));
  // Whoever fired, the death goes to nobody's account. The return also keeps the hit display and
  // the cry of pain for those who survive.
  if (health() < 1) return Kill(NoKiller, "", {}, false, "", {});
  ShowHit(damage, hitPoint);
  if (!getDamageClips.empty()) audioSource->PlayOnce(Random::Shared().Pick(getDamageClips));
}

void MobBehavior::Kill(int, const std::string&, Vector3, bool, const std::string&, const CallInfo&) {
  // GetDamage and outside callers both end here, and only the first call may drop a doll.
  if (isDead()) return;
  SetHealth(0);
  SetIsDead(true);
  animatorWrapper->SetTrigger("Die");
  // His own source falls silent with his object.
  if (!killClips.empty()) AudioSource::PlayAt(Random::Shared().Pick(killClips), object.Position());
  colliders->SetActive(false);
  // Respawn does not start the mover or the two helpers again, so whoever brings him back must set
  // them going.
  mover->Stop();
  loockAtDirecion->Disable();
  loockAtTarget->Disable();
  object.SetActive(false);

  // There may be no doll; then only the painting is skipped, and he is dead all the same.
  if (const Ref<RagdollController> doll = RagdollController::FallFor(*ragdollInfo))
    doll->shaderPainter->PaintObject(PlayerOutlineShader::GetWallColor(TypePlayer::enemyDead),
                                     PlayerOutlineShader::GetRimColor(TypePlayer::enemyDead));
  if (PointerController::instance) PointerController::instance->RemovePointer(headPoint);
}

void MobBehavior::Respawn() {
  SetHealth(maxHealth());
  SetIsDead(false);
  colliders->SetActive(true);
  animatorWrapper->SetTrigger("QuickStand");
  animatorWrapper->Setbool("PoseIsStanding", true);
}

// --- His looks ---

void MobMaterialController::SetColors() {
  // The same queue is given to his weapon in OnWeaponEquipped, so body and gun have to change
  // together.
  for (const Ref<Material>& material : ZAVExtensions::CollectMaterials(*_skinnedMeshRendererParent)) {
    material->order = RENDER_QUEUE_Enemy;
    material->figure = object;
    material->colors["_ThroughWallsColor"] = throughWallsColor;
    material->switches.insert("RIMLIGHT_ON");
    material->colors["_RimColor"] = rimLightColor;
  }
}

/*
 * Gives a human body its visible reactions: the flash of a hit, the look of death, fading in, and
 * the movements that go with a weapon. Wake finds the parts and then builds mainMaterial, one copy
 * that the body's parts share, so a change to it shows on all of them. A flash runs through
 * delayed calls, from Flash to NormalColor to CanRunAnimDamage, and _isAnimDamagePlaying keeps a
 * second one from starting meanwhile.
 */
#include "combatants/health/Humanoid.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/animation/PlayerDeadAnimation.h"
#include "combatants/looks/EquipmentItem.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/GameLayers.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(Humanoid, Mortal) {
  FIELD(damageParticle);
  FIELD(mainCollider);
  FIELD(prefabPlayer);
  FIELD(meshRenderer);
  FIELD(meshRendererFPS);
  FIELD(timeForRespawn);
  // Flash and NormalColor hand these names to CallLater as text, so a renamed method has to be
  // changed there too.
  OPERATION(NormalColor);
  OPERATION(CanRunAnimDamage);
}

namespace {

constexpr float flashTime = 0.07f;  // and as long again before the next one

/// Those of the body, without what it holds or what flies around it.
template <typename T>
std::vector<Ref<T>> BodyRenderers(const SceneObject& body, Among among) {
  std::vector<Ref<T>> renderers = body.FindAllBelow<T>(among);
  // What remains has a first material with _Redness; ShareMaterial relies on this when it copies
  // materials[0] unchecked.
  std::erase_if(renderers, [](const Ref<T>& r) {
    return r->object.tag == "Weapon" || r->object.Layer() == GameLayers::ShopCar || r->materials.empty() ||
           !r->materials[0] || !r->materials[0]->Has("_Redness");
  });
  return renderers;
}

void SetRed(Material& material, bool isRed) {
  material.floats["_Redness"] = isRed ? 1 : 0;
  // Taking the red back resets _Redness alone and leaves _Color as it is.
  if (isRed) material.colors["_Color"] = Color{1, 0, 0};
}

}  // namespace

void Humanoid::Wake() {
  Mortal::Wake();
  // Parts that were assigned beforehand stay; the search only fills gaps.
  if (!animatorWrapper) animatorWrapper = object.Find<PlayerAnimatorWrapper>();
  if (!soundsManager) soundsManager = object.FindBelow<PlayerSounds>(Among::All);
  if (!prefabPlayer) prefabPlayer = object.Descendant("player_animator");
  equipmentManager = object.Find<EquipmentManager>();
  iconMiniMap = object.Find<MapItem>();
  // Comes last because it needs prefabPlayer.
  CreateMaterial();
}

// --- Hits ---

void Humanoid::ShowNormalDamage() {
  Mortal::ShowNormalDamage();
  if (isDead()) return;
  // Hits in quick succession share a flash: a new one can begin about 0.14 seconds after the last
  // began.
  if (mainMaterial && !_isAnimDamagePlaying) Flash();
  // The local player gets no particles from his own body.
  if (damageParticle && PlayerBehavior::MyPlayer().Get() != this) damageParticle->Emit(1);
}

void Humanoid::Flash() {
  for (const Ref<Renderer>& renderer : BodyRenderers<Renderer>(object, Among::Active)) {
    SetRed(renderer->OwnMaterial(), true);
    // Remembered so that NormalColor resets the same materials, even if the body's active parts
    // have changed by then.
    armorMaterials.push_back(renderer->OwnMaterial());
  }
  _isAnimDamagePlaying = true;
  CallLater("NormalColor", flashTime);
}

void Humanoid::NormalColor() {
  // The list is emptied before the loop, so the next flash starts with a fresh one.
  for (const Ref<Material>& material : std::exchange(armorMaterials, {}))
    if (material) SetRed(*material, false);
  if (isDead()) DeadTexture(true);  // the flash of the last hit does not end it
  CallLater("CanRunAnimDamage", flashTime);
}

void Humanoid::CanRunAnimDamage() { _isAnimDamagePlaying = false; }

void Humanoid::ShowIndicatorCriticalDamague(const Ref<Mortal>& target) {
  if (target) target->ShowCriticalDamage();
}

// --- Death and return ---

void Humanoid::Kill(int id, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
                    const std::string& weaponId, const CallInfo&) {
  Mortal::Kill(id, killerWeaponId, hitPoint, criticalDamage, weaponId, {});
  if (soundsManager) soundsManager->Death();
  SetIconDieMiniMap(true);
  if (animatorWrapper) animatorWrapper->HoldShoot(false);
  DeadTexture(true);
}

void Humanoid::Respawn(Vector3 position) {
  Mortal::Respawn(position);
  // Assigning through the base resets canMove and canShoot and leaves the rest of the humanoid
  // untouched.
  static_cast<Abilities&>(*this) = {};
  SetIconDieMiniMap(false);
  DeadTexture(false);
}

// The kind of damage goes before the place of the hit: a critical hit by Fire still falls as Fire,
// while one by Kinetic falls as HeadShot.
void Humanoid::ShowKill(DamageType damage) {
  if (!animatorWrapper) return;
  const auto fall = [&] {
    switch (damage) {
      case DamageType::Fire:
        return PlayerDeadAnimation::Fire;
      case DamageType::Freaze:
        return PlayerDeadAnimation::Freezing;
      case DamageType::Potion:
        return PlayerDeadAnimation::Toxic;
      default:
        return isCriticalDamage ? PlayerDeadAnimation::HeadShot : PlayerDeadAnimation::Normal;
    }
  };
  animatorWrapper->Dead(fall());
}

// Writes to the shared material, so the whole body changes at once. Coming back resets _Redness
// and _Alpha but not _Color.
void Humanoid::DeadTexture(bool activate) {
  if (!mainMaterial) return;
  mainMaterial->floats["_Redness"] = activate ? 1 : 0;
  mainMaterial->floats["_Alpha"] = activate ? 0.2f : 1;
  if (activate) mainMaterial->colors["_Color"] = Color();
}

// --- Looks ---

void Humanoid::CreateMaterial() {
  // Without this, ShareMaterial would keep the old copy and make no new one.
  mainMaterial = nullptr;
  ShareMaterial();
}

void Humanoid::ShareMaterial() {
  if (!prefabPlayer) return;
  for (const Ref<Renderer>& renderer : BodyRenderers<Renderer>(*prefabPlayer, Among::All)) {
    // The first part found supplies the look; it is copied once, and parts that already use the
    // copy are skipped.
    if (!mainMaterial) mainMaterial = Resources::Copy(*renderer->materials[0]);
    if (renderer->materials[0] != mainMaterial) renderer->JoinMaterial(mainMaterial);
  }
}

void Humanoid::SetSkin(const std::string& id) {
  equipedSkinID = id;
  // Once a mesh is known, only the id changes. Otherwise the first body mesh found becomes
  // meshRenderer and the second meshRendererFPS, so their order under the object matters.
  if (meshRenderer) return;
  const auto renderers = BodyRenderers<SkinnedRenderer>(object, Among::All);
  if (!renderers.empty()) meshRenderer = renderers[0];
  if (renderers.size() > 1) meshRendererFPS = renderers[1];
}

void Humanoid::ChangePlayerAnimationSet(BaseWeapon& weapon) {
  const Ref<WeaponAnimatorWrapper> movements = weapon.object.Find<WeaponAnimatorWrapper>();
  if (!movements || !animatorWrapper) return;
  movements->Init(*animatorWrapper, weapon.ReloadTime(), weapon.TimeBetweenShots(), true);
  const Ref<CameraModeControl>& view = CameraModeControl::instance;
  // Set before the return below, so a weapon without an overrideController still gets its view.
  // Only the local player can have the first-person one.
  weapon.SwitchFPSCameraMode(view && view->mainCameraType == MainCameraType::FPSCamera && isMine() &&
                             !weapon.isMobWeapon());
  if (!movements->overrideController) return;
  animatorWrapper->SetWeapon(movements->overrideController, movements->onlineOverrideController,
                             weapon.TimeBetweenShots());
  animatorWrapper->SetWeaponPullable(weapon.mechanicType == MechanickType::Charging);
}

void Humanoid::AppearFromInvisible() {
  // A fade still running would write the same alpha as the new one.
  Tweens::Kill(_invisibleTween);
  if (!mainMaterial) return;
  // The tween's functions keep this reference, so the entry in floats must outlive the tween.
  float& alpha = mainMaterial->floats["_Alpha"];
  alpha = 0;
  // Rises from 0 to 1 in 1.5 seconds, most of it near the end: halfway through, alpha is only
  // about 0.03.
  _invisibleTween = Tweens::Value(
                        mainMaterial, [&alpha] { return alpha; }, [&alpha](float value) { alpha = value; }, 1, 1.5f)
                        .Ease(Ease::InExpo);
}

void Humanoid::StartFlickerWhileGettingUp(const Ref<Material>& material) {
  // Ends an earlier flicker first, so two do not alternate against each other, and starts from
  // full alpha.
  StoptFlickerWhileGettingUp(material);
  if (material) flickerWhileGettingUp = StartRoutine(Flicker(material));
}

void Humanoid::StoptFlickerWhileGettingUp(const Ref<Material>& material) {
  flickerWhileGettingUp.Stop();
  if (material) material->floats["_Alpha"] = 1;
}

// The material is taken by value because the routine outlives the call; a reference could dangle
// after the first wait.
Routine Humanoid::Flicker(Ref<Material> material) {
  constexpr float half = 0.2f, faint = 0.4f;
  // Waits 0.2 seconds, goes to 0.4, waits again and returns to 1, until it is stopped or the
  // material is gone. The material is tested again after the wait because it may vanish meanwhile.
  for (bool isFaint = true; material; isFaint = !isFaint) {
    co_await Seconds(half);
    if (material) material->floats["_Alpha"] = isFaint ? faint : 1;
  }
}

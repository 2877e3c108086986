/*
 * Passes waking, death, respawn and normal damage of a Humanoid on to Mortal, which holds the
 * health and the dead state. The calls for its looks and animations have empty bodies, apart from
 * SetSkin, which keeps the id without touching a model.
 */
#include "combatants/Humanoid.h"

#include "engine/core/Describe.h"
#include "engine/core/SceneObject.h"

DESCRIBE(Humanoid, Mortal) {
  field("prefabPlayer", &Humanoid::prefabPlayer);
  field("timeForRespawn", &Humanoid::timeForRespawn);
  operation("NormalColor", &Humanoid::NormalColor);
  operation("CanRunAnimDamage", &Humanoid::CanRunAnimDamage);
}

void Humanoid::Wake() { Mortal::Wake(); }

// Mortal receives an empty CallInfo instead of the caller's.
void Humanoid::Kill(int id, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
                    const std::string& weaponId, const CallInfo&) {
  Mortal::Kill(id, killerWeaponId, hitPoint, criticalDamage, weaponId, {});
}

void Humanoid::Respawn(Vector3 position) { Mortal::Respawn(position); }

void Humanoid::ShowNormalDamage() { Mortal::ShowNormalDamage(); }
// The effect appears on the target that was hit, not on this Humanoid; a null target is passed
// over.
void Humanoid::ShowIndicatorCriticalDamague(const Ref<Mortal>& target) {
  if (target) target->ShowCriticalDamage();
}
void Humanoid::ShowKill(DamageType) {}
void Humanoid::DeadTexture(bool) {}
void Humanoid::CreateMaterial() {}
void Humanoid::SetSkin(const std::string& id) { equipedSkinID = id; }
void Humanoid::ChangePlayerAnimationSet(BaseWeapon&) {}
void Humanoid::AppearFromInvisible() {}
void Humanoid::StartFlickerWhileGettingUp(const Ref<Material>&) {}
void Humanoid::StoptFlickerWhileGettingUp(const Ref<Material>&) {}
void Humanoid::NormalColor() {}
void Humanoid::CanRunAnimDamage() {}

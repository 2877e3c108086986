/*
 * Handles the damage a mech takes, its death, and the damage it deals by ramming or by its final
 * blast. Hits go through the shared EntityBehavior code, with smoke and sound added here on the
 * owner's side. Ramming and the blast meet in ApplyDamageToColliderOwner, which decides who may be
 * hurt and whether the hit is applied locally or sent over the network.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Content.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/sound/AudioSource.h"
#include "foundation/Team.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "npc/street/EnemyBehavior.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/titans/TitanAnimatorWrapper.h"
#include "vehicles/titans/TitanBehavior.h"

// --- What it suffers ---

void TitanBehavior::GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 killerPosition,
                              std::optional<Vector3> hitPoint, int /*damagesCount*/, const std::string& /*weaponId*/) {
  if (IsImmortal()) return;
  EntityBehavior::GetDamage(damage, damageType, iKillerId, killerPosition, hitPoint, 1, NoWeapon);
  // Badly hurt means a quarter of full health or less: with a maximum of 400, a health of 100
  // gives 400 <= 400 and counts, 101 does not.
  if (isMine()) ShowDamage(health() * 4 <= maxHealth());
}

void TitanBehavior::ShowDamage(bool isBadlyHurt) {
  // The getter creates the particles on first use, so an unhurt mech without any skips it rather
  // than loading them just to hide them.
  if (isBadlyHurt || _titanDamageParticles) titanDamageParticles().SetActive(isBadlyHurt);
  // Already in the wanted state, so further hits do not restart the looping sound.
  if (!brockenSource || isBadlyHurt == brockenSource->IsPlaying()) return;
  if (isBadlyHurt) brockenSource->Play();
  else brockenSource->Stop();
}

SceneObject& TitanBehavior::titanDamageParticles() {
  if (!_titanDamageParticles) {
    _titanDamageParticles =
        Copy(*Resources::Load<SceneObject>("Particles/Mechdrop/DamageTitan"), {.parent = topTitanPartPosition.Get()});
    _titanDamageParticles->SetLocalPosition(Vector3::Zero);
    _titanDamageParticles->SetLocalScale(Vector3::One);
    _titanDamageParticles->SetActive(false);
  }
  return *_titanDamageParticles;
}

void TitanBehavior::Kill(int iKillerId, const std::string& /*killerWeaponId*/, Vector3 /*hitPoint*/,
                         bool /*criticalDamage*/, const std::string& /*weaponId*/, const CallInfo& info) {
  constexpr int blast = 100;
  constexpr float wreckTime = 5;
  // A second call for a dead mech stops here, so sound, wreck and blast come once per death.
  if (isDead() || IsImmortal()) return;
  const bool isMyRide = IsMyRide();  // he is thrown out before the blast
  if (isMyRide) AnalyticsWrapper::LogEvent("Mechdrop_stats", {{"Titan_death_stats", object.name}});
  ShowWreck();
  if (oneShotSource) oneShotSource->PlayOnce(deathAudioClip);
  EntityBehavior::Kill(iKillerId, "", Vector3::Zero, false, NoWeapon, info);
  // Runs on the side of the player who rode it, so that the other clients do not each add a blast
  // of their own.
  if (isMyRide) DamegeArea(blast, touchDownDamageRarius);
  if (GameController::IsPlaying(TypeGame::MechdropV2)) PropperlyHideTitan(wreckTime);
}

/// The legs are left.
void TitanBehavior::ShowWreck() {
  topAnimatorWrapper->SetTrigger("Reset");
  ToggleTopRenderers(false);
  bottomAnimatorWrapper->SetTrigger("Death");
}

// Adds just the look of a wreck, without the death sound or the blast of Kill.
void TitanBehavior::TakeAsWreck() {
  EntityBehavior::TakeAsWreck();
  ShowWreck();
}

// --- What it does to others ---

void TitanBehavior::DamegeArea(int damage, float radius) {
  for (const Ref<Collider>& collider : Physics::OverlapSphere(object.Position(), radius, damageLayers))
    if (collider) ApplyDamageToColliderOwner(*collider, damage);
}

void TitanBehavior::DamageByDamageTrigger(Collider& other) {
  constexpr int push = 101;
  constexpr float fullSpeed = 0.99f;  // as it is measured
  if (IsMyRide() && currentSpeed > fullSpeed && haveDriver()) ApplyDamageToColliderOwner(other, push);
}

void TitanBehavior::ApplyDamageToColliderOwner(const Collider& other, int damage) {
  // In this online mode a mech's body hurts nobody; offline it still does.
  if (!settings::offlineMode() && GameController::IsPlaying(TypeGame::WalkingRobots)) return;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // The collider may sit on a child part, so the search climbs to the object that can be hurt.
  const Ref<Mortal> target = other.object.FindAbove<Mortal>();
  if (!target || !me || target.Get() == this || target.Get() == me.Get()) return;

  auto* player = dynamic_cast<PlayerBehavior*>(target.Get());
  auto* vehicle = dynamic_cast<EntityBehavior*>(target.Get());
  if (player || vehicle) {
    const Ref<PlayerBehavior> owner = GameController::instance->FindPlayer(target->ownerId());
    // A player or vehicle whose owner cannot be found is spared, and so are team mates. Team::None
    // marks a player without a side, who can be hit even if the local team is None too.
    if (!owner || (owner->localTeam() != Team::None && owner->localTeam() == TDMManager::MyTeam())) return;
  }
  if (auto* enemy = dynamic_cast<EnemyBehavior*>(target.Get())) enemy->highDamageCar(5);
  // Someone inside a vehicle is not rammed himself; the hit goes to the vehicle when its own
  // collider is met.
  if (player && !player->CurrentCar()) Ram(*player, damage, false);
  if (!vehicle) return;
  vehicle->RememberMyHit(weaponType);
  // Offline the call is direct. Online it goes to all clients, so that each applies the same hit
  // to its copy.
  if (settings::offlineMode()) vehicle->GetDamage(static_cast<float>(damage), DamageType::Explosive, me->viewId(), 1);
  else vehicle->netView()->Call("GetDamage", To::All, damage, DamageType::Explosive, me->viewId());
  if (oneShotSource && !impactClips.empty()) oneShotSource->PlayOnce(Random::Shared().Pick(impactClips));
}

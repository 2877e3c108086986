/*
 * Runs the zones that a grenade leaves behind, from the pool and back to it. Set places a zone,
 * spreads its particles and starts a routine that calls OnManagePlayers at every time step; Update
 * fades it out and removes it when its time is up, and a round's end removes it too. Each device
 * hurts, heals or sets alight only its own player, found by ExposedPlayer. The thrower's device
 * also notes the others inside through Victims and RememberFire, so that a death can be credited
 * to him.
 */
#include "buffs/sources/ZoneEffect.h"

#include "buffs/PlayerBuffManager.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/health/EffectDisplayer.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/Network.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"
#include "foundation/ZAVDebug.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "world/objects/NimbrelPlayerTrigger.h"

DESCRIBE(ZoneEffect, BuffObject) {
  FIELD(poolId);
  FIELD(duration);
}

// The required ones are used without a check as soon as a zone is set.
DESCRIBE(ZoneEffecParticles, ZoneEffect) {
  FIELD(pointsPresetHolder).Required();
  FIELD(particlesBackOffset);
  FIELD(particlesRayDistance);
  FIELD(particleRaysLayerMask);
  FIELD(particles).Required();
  FIELD(placeParticlesOnWall);
  FIELD(moveParticlesTime);
  FIELD(moveParticlesEase);
  FIELD(audioSource).Required();
  FIELD(soundOnStart);
  FIELD(audioVolume);
  FIELD(manageTimeStep);
  FIELD(bigTrigger).Required();
  FIELD(smallTrigger).Required();
  FIELD(damagePlayerLayerMask);
}

DESCRIBE(ZoneEffecMolotov, ZoneEffecParticles) {
  FIELD(damagPercent);
  FIELD(buffsTimer);
}

DESCRIBE(ZoneEffecZombie, ZoneEffecParticles) {
  FIELD(zombieHealingPercent);
  FIELD(humanDamagPercent);
}

namespace {

/// Only full hundreds of his maximum count.
float PercentOfHealth(const PlayerBehavior& player, float percent) {
  // Whole division: of 250 only 2 hundreds count, so 5 percent give 10 and not 12.5. A maximum
  // below 100 gives 0.
  const int hundreds = player.maxHealth() / 100;
  return percent * static_cast<float>(hundreds);
}

}  // namespace

// --- Its time ---

void ZoneEffect::Set(Vector3 position, int owner, const ValueList&) {
  ownerId = owner;
  begun = Now();
  isActive = true;
  object.SetPosition(position);
  object.SetActive(true);
}

double ZoneEffect::Now() { return settings::offlineMode() ? Clock::GameTime() : Network::Time(); }

// With a duration of 15, a zone begun at 100 has 3 seconds left at 112. A negative duration gives
// infinity, which neither the fading nor the removal ever reaches.
double ZoneEffect::TimeLeft(double beginning) const { return duration < 0 ? Infinity : beginning + duration - Now(); }

void ZoneEffect::Update() {
  // Asking isActive keeps a zone that has been removed from going back to the pool a second time.
  if (isActive && TimeLeft(begun) <= 0) Remove();
}

void ZoneEffect::Remove() {
  isActive = false;
  ownerId = -1;
  object.SetActive(false);
  PoolManager::instance->ReturnToPool(poolId, object);
}

// --- Its look and sound ---

void ZoneEffecParticles::OnEnable() { DefaultGameMode::OnRoundEnd.Add(this, &ZoneEffecParticles::Remove); }
// Listens only while the object is on, so a zone resting in the pool is not removed again when a
// round ends.
void ZoneEffecParticles::OnDisable() { DefaultGameMode::OnRoundEnd.Remove(this, &ZoneEffecParticles::Remove); }

void ZoneEffecParticles::Set(Vector3 position, int owner, const ValueList& additionalParameters) {
  const ValueList& p = additionalParameters;
  // Checked before anything is touched: with wrong parameters the zone is neither placed nor
  // started.
  if (p.size() != 2 || !p[0].As<int32_t>() || !p[1].As<std::string>())
    return ZAVDebug::Log(" ************* ZoneEffec: additionalParameters is empty!");
  playerOwnerId = *p[0].As<int32_t>();
  productSource = ProductConfig::GetProduct(*p[1].As<std::string>());

  StopAllRoutines();  // an empty pool hands out the oldest zone again
  ReturnParticles();
  ZoneEffect::Set(position, owner, p);
  particles->object.SetActive(false);
  // The place of the blast itself. SetParticles may lift the object, but flames still start here
  // and the look for shielded players goes out from here.
  spheresCenter = position;
  SetParticles();

  audioSource->volume = audioVolume;
  audioSource->Play();
  if (soundOnStart) audioSource->PlayOnce(soundOnStart);
  for (const Ref<NimbrelPlayerTrigger>& trigger : {bigTrigger, smallTrigger}) {
    trigger->object.SetPosition(position);
    trigger->OnRefresh();
  }
  // Comes after ZoneEffect::Set, because the routine runs only while isActive is true.
  StartRoutine(ManagePlayers());
}

void ZoneEffecParticles::SetParticles() {
  // Rays go out from above the blast towards each child of the holder. By the default values one
  // straight down starts 1.5 up and ends 0.5 below the blast. A direction that meets nothing, or a
  // surface too steep, gets no flame.
  object.Move(Vector3::Up * particlesBackOffset);
  object.SetUp(Vector3::Up);
  pointsPresetHolder->SetUp(Vector3::Up);
  for (const Ref<SceneObject>& point : pointsPresetHolder->Children()) {
    const RayHit hit = Physics::CastRay(object.Position(), point->Position() - object.Position(), particlesRayDistance,
                                        particleRaysLayerMask);
    if (!hit || !MayLieOn(hit.normal)) continue;
    Particles& flame = GetParticles();
    flame.object.SetPosition(spheresCenter);
    Tweens::Position(flame.object, hit.point, moveParticlesTime).Ease(moveParticlesEase);
    flame.object.SetForward(hit.normal);
    flame.Play();
  }
}

// A single cloud instead of many flames. The ray only tilts it to the ground; without a fitting
// hit it plays all the same.
void ZoneEffecZombie::SetParticles() {
  Particles& cloud = GetParticles();
  cloud.object.SetLocalPosition(Vector3::Zero);
  const RayHit hit = Physics::CastRay(object.Position(), -Vector3::Up, particlesRayDistance, particleRaysLayerMask);
  if (hit && MayLieOn(hit.normal)) cloud.object.SetForward(hit.normal);
  cloud.Play();
}

bool ZoneEffecParticles::MayLieOn(Vector3 normal) const {
  // Measured from straight up: a floor has 0 and a slope may have 60, but a wall with 90 is
  // refused unless walls are allowed.
  return placeParticlesOnWall || Angle(normal, Vector3::Up) <= 85;
}

Particles& ZoneEffecParticles::GetParticles() {
  // A copy is made only when none is free, so a zone keeps as many as it ever needed at once.
  if (particlesPool.empty()) {
    SceneObject& copy = Copy(particles->object);
    copy.SetParent(&object, false);
    particlesPool.push_back(copy.Find<Particles>());
  }
  particlesInUse.push_back(particlesPool.back());
  particlesPool.pop_back();
  particlesInUse.back()->object.SetActive(true);
  return *particlesInUse.back();
}

void ZoneEffecParticles::ReturnParticles() {
  // The list is emptied as it is read, so a second call finds nothing to return. Killing the
  // tweens keeps an old glide from dragging a copy that is in use again.
  for (const Ref<Particles>& copy : std::exchange(particlesInUse, {})) {
    Tweens::KillAllOf(copy->object);
    copy->object.SetActive(false);
    particlesPool.push_back(copy);
  }
}

void ZoneEffecParticles::Update() {
  constexpr float dyingDown = 2;
  if (isActive && TimeLeft(begun) < dyingDown) {
    // Takes a share of what is left each frame: at 0.02 seconds a frame, 0.5 becomes 0.49. It gets
    // quiet gradually and doesn't quite reach 0.
    audioSource->volume = Lerp(audioSource->volume, 0, Clock::FrameTime());
    for (const Ref<Particles>& copy : particlesInUse)
      if (copy->IsEmitting()) copy->Stop();
  }
  ZoneEffect::Update();
}

void ZoneEffecParticles::Remove() {
  // First, while the zone is still its own: the next line hands it to the pool.
  ReturnParticles();
  ZoneEffect::Remove();
}

// --- Who stands in it ---

Routine ZoneEffecParticles::ManagePlayers() {
  while (isActive) {
    OnManagePlayers();
    co_await Seconds(manageTimeStep);
  }
}

Ref<PlayerBehavior> ZoneEffecParticles::ExposedPlayer(const NimbrelPlayerTrigger& trigger) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool isExposed =
      me && trigger.Contains(*me) && me->RaycastToPlayer(spheresCenter + Vector3::Up * 0.5f, 10, damagePlayerLayerMask);
  return isExposed ? me : nullptr;
}

/// Whoever dies of it has been beaten with this grenade, whatever hit him before.
void ZoneEffecParticles::RememberFire(PlayerBehavior& victim) const {
  victim.isCriticalDamage = false;
  victim.RememberMyHit(productSource->id);
}

std::vector<Ref<PlayerBehavior>> ZoneEffecParticles::Victims(const NimbrelPlayerTrigger& trigger) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Empty on all devices but the thrower's, and without a product, which RememberFire relies on.
  // Shields are not asked about here.
  if (!me || me->viewId() != ownerId || !productSource) return {};
  std::vector<Ref<PlayerBehavior>> others = trigger.playersInTrigger;
  std::erase_if(others, [&](const Ref<PlayerBehavior>& player) { return !player || player == me; });
  return others;
}

void ZoneEffecMolotov::OnManagePlayers() {
  const Ref<PlayerBehavior> thrower = GameController::instance->FindPlayerViewId(ownerId);
  // Team mates of the thrower stop here, but he himself doesn't: his own fire burns him.
  if (thrower != PlayerBehavior::MyPlayer() && PlayerBehavior::IsTeammate(thrower)) return;
  // Works anew at every step: at 1 percent and a maximum of 200 that is 2 each time, or about 8 a
  // second with a step of 0.25.
  if (const Ref<PlayerBehavior> me = ExposedPlayer(*bigTrigger); me && productSource)
    me->GetDamage(PercentOfHealth(*me, damagPercent), DamageType::Fire, ownerId,
                  me->object.Position() - me->object.Forward() * 3, false, std::nullopt, 1, productSource->id);
  if (const Ref<PlayerBehavior> me = ExposedPlayer(*smallTrigger)) SetAlight(*me);
  for (const Ref<NimbrelPlayerTrigger>& trigger : {bigTrigger, smallTrigger})
    for (const Ref<PlayerBehavior>& victim : Victims(*trigger)) RememberFire(*victim);
}

const BuffList& ZoneEffecMolotov::fireBuffs() {
  if (_fireBuffs.empty()) _fireBuffs = BuffCreator::GetInstances(listBuff);
  // Written at each call, since the buffs outlive one throw and the zone may by now belong to
  // another thrower or weapon.
  for (const auto& buff : _fireBuffs) buff->customParameters = {playerOwnerId, productSource ? productSource->id : ""};
  return _fireBuffs;
}

void ZoneEffecMolotov::SetAlight(PlayerBehavior& player) {
  PlayerBuffManager& buffs = *player.buffManager;
  // If the buff isn't taken on, neither bleeding nor flames follow. Whether he is dead is asked
  // only after GetBleeding, which may have changed it.
  if (!buffs.AddBuff("Molotov_Bleedung_Buff", fireBuffs(), buffsTimer, true, true, true, "")) return;
  if (const auto burns = buffs.GetParametersBleedingBuffOnId(); !burns.empty()) player.GetBleeding(burns, 0);
  if (!player.isDead()) player.effectDisplayer->AddEffect("Player_Fire", *player.chestTransform, buffsTimer);
}

void ZoneEffecZombie::OnManagePlayers() {
  // Only the big trigger counts, and nobody asks about teams: the thrower's living team mates are
  // hurt as well.
  if (const Ref<PlayerBehavior> me = ExposedPlayer(*bigTrigger)) {
    if (me->isZombie) me->SetHeal(PercentOfHealth(*me, zombieHealingPercent), ownerId);
    else
      me->GetDamage(PercentOfHealth(*me, humanDamagPercent), DamageType::Fire, ownerId, bigTrigger->object.Position(),
                    std::nullopt, 1, "Weapon_ZombieGrenade");
  }
  for (const Ref<PlayerBehavior>& victim : Victims(*bigTrigger))
    if (!victim->isZombie) RememberFire(*victim);
}

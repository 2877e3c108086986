/*
 * Takes a vehicle from its first hit to its wreck. GetDamage notes who hit it and hands on to
 * Mortal; SetHealth then picks the smoke and starts or stops the countdown of the fire, at whose
 * end the owner's copy dies. Kill deals with riders, report, looks and blast, in an order that
 * matters, since later steps clear what earlier ones read. Collisions go the other way: the
 * driver's device decides what a player who was run into suffers and sends it to all. Much of this
 * runs on every copy, and isMine() picks the one that may deal the damage.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "foundation/Team.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/FXPlayer.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/storage/settings.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "missions/events/GameplayEventsManager.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/SitPoint.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// An owner who is not found gives Team::None, which the blast never takes for a mate.
Team TeamOfOwner(const Mortal& mortal) {
  const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(mortal.ownerId());
  return player ? player->localTeam() : Team::None;
}

// False without a player, so a blast whose killer is unknown spares no Titan by this test.
bool IsMechOf(const Mortal& mortal, const Ref<PlayerBehavior>& player) {
  const auto* vehicle = dynamic_cast<const EntityBehavior*>(&mortal);
  return vehicle && vehicle->Type == CarType::Titan && player && player->ownerId() == vehicle->ownerId();
}

void ShowBulletOnMetal(Vector3 place) {
  const Ref<FXPlayer> sparks =
      PoolManager::instance ? PoolManager::instance->TakeFromPool<FXPlayer>("BulletOnMetal") : nullptr;
  if (sparks) sparks->Play(place, Quaternion::Identity);
}

std::string PoolOf(EntityBehavior::ParticleType type) {
  using enum EntityBehavior::ParticleType;
  switch (type) {
    case LightSmoke:
      return "Smoke_light";
    case HardSmoke:
      return "Smoke_hard";
    case Fire:
      return "Smoke_fire";
    case Boom:
      return "explosion_car_Destroy";
    // NONE and ExposionWeapon have no pool; the empty name tells the caller to show nothing.
    default:
      return {};
  }
}

}  // namespace

// --- Hits ---

void EntityBehavior::GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 killerPosition,
                               std::optional<Vector3> hitPoint, int /*damagesCount*/, const std::string& /*weaponId*/) {
  if (isDead() || GameController::IsPlaying(TypeGame::race)) return;
  // Kept because a later death by fire is put down to this player. A hit by NoKiller leaves the
  // earlier name standing.
  if (iKillerId != NoKiller) lastDamagePlayerId = iKillerId;
  if (hitPoint && damageType == DamageType::Kinetic) ShowBulletOnMetal(*hitPoint);
  Mortal::GetDamage(damage, damageType, iKillerId, killerPosition, hitPoint, 1, NoWeapon);
}

void EntityBehavior::SetHealth(int value) {
  if (value == health()) return;
  Mortal::SetHealth(value);
  if (PlayerBehavior::IsMyCurrentVehicle(this) && GameTopWindow::instance)
    GameTopWindow::instance->SetEntityHealth(health(), maxHealth());
  StartDamageParticle();
  // It burns below a fifth of its full health: of 500, 99 burns (495 < 500) and 100 does not.
  // Health that is back at that mark stops the countdown, and so does health of 0.
  const bool canBurn = !isDead() && health() > 0 && Type != CarType::Tank && Type != CarType::Titan;
  if (canBurn && health() * 5 < maxHealth()) blowUpCarWithDelay();
  else CancelCalls("invokBlowUp");
}

void EntityBehavior::DemageOnCollision(int resultDamage, int idKiller) {
  // Offline the hit is dealt here at once; online it goes to all copies, and only the owner's
  // deals it.
  if (settings::offlineMode()) GetDamage(static_cast<float>(resultDamage), DamageType::Kinetic, 1);
  else netView()->Call("GetDamage", To::All, resultDamage, DamageType::Kinetic, idKiller);
}

/// Whoever set it on fire has killed its people, whatever its driver runs into until it blows up.
void EntityBehavior::GetCollisionDamage(int damage, DamageType damageType, int idKiller) {
  if (!isMine()) return;
  const Ref<Humanoid> driver = getMainHuman();
  if (!IsBurning() || !driver || driver->viewId() != idKiller)
    return GetDamage(static_cast<float>(damage), damageType, idKiller, 1);
  // Passing lastDamagePlayerId in again keeps the record as it is; with the driver's own id, a
  // bump into a wall would take the kill from whoever lit the fire.
  GetDamage(static_cast<float>(damage), damageType, lastDamagePlayerId, driver->object.Position(), std::nullopt, 1,
            NoWeapon);
}

// --- Death ---

/// All copies count, as it may change hands meanwhile. Whose it is by then blows it up, and the fire ends with its
/// health.
void EntityBehavior::blowUpCarWithDelay() {
  constexpr float nextLook = 1;
  // A running countdown is left alone, or each further hit would put the blast off by another 8
  // seconds.
  if (IsBurning()) return;
  // First after 8 seconds, then every second: invokBlowUp does nothing on a copy that is not the
  // owner's, and the repeats catch one that becomes so later.
  CallLater("invokBlowUp", 8, nextLook);
  WarnOfFire();
}

/// The local player, if he sits in it.
void EntityBehavior::WarnOfFire() {
  if (!IsBurning() || !PlayerBehavior::IsMyCurrentVehicle(this) || !GameplayNotificationController::instance) return;
  GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("Game_Common/vehicle_burns"), 0,
                                                               TypeOfNotification::Default, false);
}

void EntityBehavior::invokBlowUp() {
  if (isMine()) DieBy(lastDamagePlayerId);
}

void EntityBehavior::Kill(int iKillerId, const std::string& /*killerWeaponId*/, Vector3 /*hitPoint*/,
                          bool /*criticalDamage*/, const std::string& /*weaponId*/, const CallInfo& info) {
  constexpr float shakenWithin = 30;
  if (isDead()) return;
  Mortal::Kill(iKillerId, "", Vector3::Zero, false, NoWeapon, {});
  // Both are asked before KickPlayer puts everybody on foot.
  const bool wasTaken = playersCount() > 0, wasMyRide = PlayerBehavior::IsMyCurrentVehicle(this);
  const Ref<PlayerBehavior> killer = FindPlayer(iKillerId);
  // The riders are found through their seats, so this must come before KickPlayer. When IsInTime
  // says no, neither they nor the neighbours are hurt, and only the wreck remains.
  if (IsInTime(info)) KillOccupants(iKillerId, killer && killer->Weapon() ? killer->Weapon()->name : NoWeapon);
  KickPlayer();  // those who live on
  if (!wasMyRide) ReportDestruction(iKillerId, wasTaken);
  if (CameraModeControl::instance) CameraModeControl::instance->ShakeCameraExplosion(object, shakenWithin);
  SwitchTexture(textCarDead, true);
  // A Titan is tested against WalkingRobots and all other types against tanks, so a Car still has
  // its blast in WalkingRobots.
  if (IsInTime(info) && !GameController::IsPlaying(Type == CarType::Titan ? TypeGame::WalkingRobots : TypeGame::tanks))
    ExpolosionEntity(iKillerId);  // there the machines fight side by side
  Disable();
}

// Ends as Kill does, but the riders are only put out: no death, report, shaking or blast.
void EntityBehavior::TakeAsWreck() {
  SetIsDead(true);
  KickPlayer();
  SwitchTexture(textCarDead, true);
  Disable();
}

// The details of the last hit are passed on only where the local player is the killer; elsewhere
// the record starts empty. playerID names the victim, not the killer.
KillInfo EntityBehavior::MyHitOn(const Mortal& victim, int killerView) const {
  KillInfo hit = PlayerBehavior::IsMyView(killerView) ? lastDamageInfo : KillInfo{};
  hit.headshot = false;
  if (const auto* player = dynamic_cast<const PlayerBehavior*>(&victim)) hit.playerID = player->indPlayer;
  return hit;
}

/// Each game those that are its own: the others say themselves whether they sat there. Who sits among them, or is their
/// mate, has killed nobody.
void EntityBehavior::KillOccupants(int killerView, const std::string& weaponId) {
  const Ref<PlayerBehavior> killer = FindPlayer(killerView);
  const bool isOwnFault = killer && (killer->CurrentCar().Get() == this || PlayerBehavior::IsTeammate(killer));
  for (const Ref<SitPoint>& seat : sitPoints) {
    const Ref<Humanoid> occupant = seat->inObject();
    if (!occupant) continue;
    occupant->ResetLastDamageInfo(MyHitOn(*occupant, killerView));
    occupant->lastDamageMob = lastDamageMob;
    // The local player's share in the wreck becomes the same share in each rider: 40 percent of
    // the vehicle adds 80 for a rider with 200 full health.
    occupant->damagByMe += gamagePercentByMe() / 100 * static_cast<float>(occupant->maxHealth());
    if (!inWater) occupant->killerInfo.damageType = DamageType::Explosive;
    if (occupant->isMine())
      occupant->Kill(isOwnFault ? occupant->viewId() : killerView, "", Vector3::Zero, false, weaponId, {});
  }
}

// Offline the killer is not looked at. Online only the killer's device reports, and a manned
// vehicle that is not his own raises both events.
void EntityBehavior::ReportDestruction(int killerView, bool wasTaken) {
  const Ref<GameplayEventsManager>& events = GameplayEventsManager::instance;
  if (!events) return;
  if (settings::offlineMode()) return events->NewOfflineVehicleDestroy(weaponType);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || me->viewId() != killerView) return;
  if (wasTaken && !isMine())  // his private vehicle is his own, too
    events->NewOnlineVehicleDestroy_WithPlayer(weaponType, lastDamageInfo,
                                               Distance(me->object.Position(), object.Position()), privateCar);
  events->NewOnlineVehicleDestroy(weaponType);
}

void EntityBehavior::ExpolosionEntity(int iKillerID) {
  constexpr float radius = 5;
  const bool sparesNobody = settings::offlineMode() || iKillerID < 1 || GameController::IsPlaying(TypeGame::normal);
  // Where a team is to be spared, a killer who has no view here means no blast at all.
  if (!sparesNobody && !GameController::instance->GetPlayeNetViewWithID(iKillerID)) return;
  const Ref<PlayerBehavior> killer = sparesNobody ? nullptr : FindPlayer(iKillerID);
  const Team spared = killer ? killer->localTeam() : Team::None;

  for (const Ref<Collider>& collider : Physics::OverlapSphere(object.Position(), radius)) {
    const Ref<Mortal> victim = collider ? collider->object.FindAbove<Mortal>() : nullptr;
    if (!victim || victim->isDead()) continue;
    // The killer is not covered by his own team: if he stands within the radius, he is hit too.
    if (spared != Team::None && victim->viewId() != iKillerID && TeamOfOwner(*victim) == spared) continue;
    if (Type != CarType::Titan && IsMechOf(*victim, FindPlayer(iKillerID))) continue;  // it treads cars down
    if (PlayerBehavior::IsMyView(iKillerID)) victim->ResetLastDamageInfo(MyHitOn(*victim, iKillerID));
    // Each game runs this loop but damages only its own, so a victim is not hit once by every
    // copy.
    if (victim->isMine())
      victim->GetDamage(static_cast<float>(victim->maxHealth()), DamageType::Explosive, iKillerID, Vector3::Zero,
                        std::nullopt, 1, ByWreck);
  }
}

// --- Running people over ---

void EntityBehavior::OnCollisionEnter(const Collision& collision) {
  const bool isWeapon = collision.object->tag == "Weapon" && !TutorialManagerOld::TuturialWorking();
  if (!isMine() || collision.object->tag == "ground" || isWeapon) return;
  // The contact counts as a scrape when its normal lies between 45 and 135 degrees from the
  // forward direction. A wing brushing along gives about 90 and is ignored; a head-on hit gives
  // about 180 and goes on.
  const bool isScrape =
      !collision.contacts.empty() && std::abs(Angle(object.Forward(), collision.contacts[0].normal) - 90) < 45;
  const float speed = GetCurrentSpeed();
  if (isScrape || collision.collider->object.tag != "ShootTors" || speed <= settings::speedCarForIgnoreEnemy) return;
  const Ref<PlayerBehavior> victim = collision.collider->object.FindAbove<PlayerBehavior>();
  if (!victim || PlayerBehavior::IsTeammate(victim) || victim->lastCar.Get() == this) return;
  // Owning the vehicle is not enough: the local player must sit at the wheel. Ram relies on this,
  // as it uses MyPlayer() without a test.
  if (!haveDriver() || getMainHuman() != PlayerBehavior::MyPlayer()) return;

  const bool isDeadly = speed >= settings::speedCarForHighDemageEnemy;
  if (isDeadly || speed > 1) Ram(*victim, isDeadly ? victim->maxHealth() : RammingDamage(), isDeadly);
}

void EntityBehavior::Ram(PlayerBehavior& victim, int damage, bool isDeadly) const {
  victim.RememberMyHit(weaponType);
  victim.netView()->Call("DamageCar", To::All, damage, PlayerBehavior::MyPlayer()->viewId(), !isDeadly);
}

// Being private counts only together with a gun: 35 without one, 75 with one, 150 if it is private
// as well.
int EntityBehavior::RammingDamage() const { return !carWithWeapon ? 35 : privateCar ? 150 : 75; }

// --- Smoke and fire ---

void EntityBehavior::StartDamageParticle() {
  using enum ParticleType;
  // Whole numbers avoid rounding at the borders. Of 200, health up to 60 gives hard smoke, 61 to
  // 120 light smoke, more gives none, and 0 the explosion.
  const int tenths = health() * 10;
  StartDamageParticleByType(health() < 1                ? Boom
                            : tenths <= 3 * maxHealth() ? HardSmoke
                            : tenths <= 6 * maxHealth() ? LightSmoke
                                                        : NONE);
}

void EntityBehavior::StartDamageParticleByType(ParticleType needType) {
  // Hits within one stage leave the running effect alone instead of starting it afresh.
  if (needType == lastParticleType) return;
  StopAllDamagePatricle();
  lastParticleType = needType;
  const std::string pool = PoolOf(needType);
  if (pool.empty() || !smokePoint || !PoolManager::instance) return;
  const Ref<SceneObject> effect = PoolManager::instance->TakeFromPool(pool, smokePoint.Get());
  if (!effect) return;
  // The explosion has a place of its own but takes its rotation from smokePoint, without which no
  // effect is shown.
  const bool isExplosion = needType == ParticleType::Boom && explosionPoint;
  effect->SetPose((isExplosion ? explosionPoint : smokePoint)->Position(), smokePoint->Rotation());
  effect->SetActive(true);
  arrInstantiatedParticle.push_back(effect);
}

void EntityBehavior::StopAllDamagePatricle() {
  for (const Ref<SceneObject>& effect : std::exchange(arrInstantiatedParticle, {}))
    if (effect && !effect->IsDying() && PoolManager::instance)
      PoolManager::instance->ReturnToPool(effect->name, effect);
}

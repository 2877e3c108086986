/*
 * Peoples the streets round an offline player and governs how long they hold a grudge. Once a
 * second KeepPeopled takes back bodies, fills free points, lets anger fade and follows the police,
 * in that order, because TakeBack first drops the null entries that the later steps would
 * dereference. A second routine listens for his shots; they and his kills both go through Alarm.
 * The list `enemies` is shared by all of this, while its bodies belong to the pools and must be
 * returned there.
 */
#include "npc/mobs/MobSpawner.h"

#include <algorithm>
#include <utility>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/picture/Camera.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/start/Device.h"
#include "hud/messages/GameplayNotificationController.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/events/AllEvents.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetKills.h"
#include "npc/mobs/MobGroup.h"
#include "npc/mobs/SectorMobManager.h"
#include "npc/street/EnemyBehavior.h"
#include "progression/levels/LevelManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(MobSpawner, Component) {
  FIELD(sectors).Required();
  FIELD(bodies).Required();
  FIELD(mostEnemies);
  FIELD(nearest);
  FIELD(farthest);
  FIELD(nearestInView);
  FIELD(nearestAttacker);
  FIELD(goneBeyond);
  FIELD(shootingGrounds);
}

namespace {

constexpr int fewestBandits = 3;  // for a mission that asks for them

bool IsBandit(const Ref<EnemyBehavior>& enemy) {
  return enemy->behaviorModel == BehaviorModel::Aggressive && !enemy->isDead();
}

/// Who attacks unprovoked needs none.
bool BearsGrudge(const EnemyBehavior& enemy) {
  return enemy.isAggressive && !enemy.isDead() && enemy.behaviorModel != BehaviorModel::Aggressive;
}

}  // namespace

void MobSpawner::Start() {
  StartRoutine(KeepPeopled());
  StartRoutine(ListenForShots());
  EnemyBehavior::OnKilledByMe.Add(this, &MobSpawner::AlarmWitnesses);
  PlayerBehavior::OnRespawnMyPlayer.Add(this, &MobSpawner::SendAllHome);
  ManagerMissions::startMission.Add(this, [this] {
    _pursuers.clear();  // that is no escape
    MakePeace();
  });
}

Routine MobSpawner::KeepPeopled() {
  // Kinds exist only once the manager has loaded them, and distances need a player.
  co_await Until{[] { return MobTypesManager::instance && PlayerBehavior::MyPlayer(); }};
  // This must come before the pools are made, as the number sizes them and later limits Fill.
  if (Device::isWeakDevice()) mostEnemies /= 2;
  for (const Ref<EnemyBehavior>& body : bodies) {
    // A pool goes by the name of its body's object, so the poolName of a kind has to match one of
    // these names.
    PoolManager::instance->AddNewPoolRec(body->object.name, body->object, mostEnemies, false);
    co_await NextFrame();  // each takes some milliseconds
  }

  while (true) {
    co_await Seconds(1);
    const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
    // The steps below take the player for granted, so a second without him is left out altogether.
    if (!player || !settings::offlineMode()) continue;
    TakeBack(player->object.Position());
    Fill(player->object.Position());
    ForgetHim();
    TellOfPolice();
  }
}

void MobSpawner::TakeBack(Vector3 player) {
  std::erase_if(enemies, [&](const Ref<EnemyBehavior>& enemy) {
    if (!enemy) return true;
    // Who waits for a respawn goes back however near he is. The others stay until `goneBeyond`,
    // which has to exceed `farthest`, or somebody placed at the outer edge would vanish a second
    // later.
    if (!enemy->waitRespawn && Distance(enemy->object.Position(), player) < goneBeyond) return false;
    PoolManager::instance->ReturnToPool(enemy->poolName, enemy->object);
    return true;
  });
}

void MobSpawner::SendAllHome() {
  // Otherwise TellOfPolice would find its pursuers alive but gone, and count an escape.
  _pursuers.clear();
  // The list is left empty, so the next Fill treats him as newly arrived and peoples the place at
  // once.
  for (const Ref<EnemyBehavior>& enemy : std::exchange(enemies, {}))
    if (enemy) PoolManager::instance->ReturnToPool(enemy->poolName, enemy->object);
}

void MobSpawner::Fill(Vector3 player) {
  const bool hasJustCome = enemies.empty();  // he does not know yet that nobody stood there
  const int mostAtOnce = hasJustCome ? mostEnemies : 6;
  std::vector<std::pair<Vector3, Ref<SectorMobManager>>> places;
  // A sector is skipped if even its edge is out of reach: with a radius of 100 and `farthest` at
  // 60, its centre must be less than 160 away.
  for (const Ref<SectorMobManager>& sector : sectors)
    if (Distance(sector->centerPoint, player) < sector->sectorRadius + farthest)
      for (const Vector3 point : sector->sectorPoints)
        if (IsFree(point, player) && (hasJustCome || !IsBeforeHisEyes(point, player)))
          places.emplace_back(point, sector);

  for (int i = 0; i < mostAtOnce && !places.empty(); ++i) {
    // Asked anew for each place, since every bandit put down may end the shortage. During one the
    // limit rises by three, say from 20 to 23, so that a full street cannot keep the mission's
    // bandits out.
    const bool isShort = IsShortOfBandits(player);
    if (std::ssize(enemies) >= mostEnemies + (isShort ? fewestBandits : 0)) break;
    // Swapping the drawn place to the back makes its removal cheap, and no place is drawn twice.
    std::swap(Random::Shared().Pick(places), places.back());
    const auto [point, sector] = places.back();
    places.pop_back();
    const Ref<MobParameters> kind = DrawKind(*sector, isShort);
    if (!kind) continue;
    const bool isAttacker = kind->behaviorModel == BehaviorModel::Aggressive;
    // Sector points lie one unit above the ground that Place expects. An attacker drawn for too
    // near a point is dropped along with his place and his turn, so a round may bring fewer than
    // it could.
    if (!isAttacker || Distance(point, player) >= nearestAttacker) Place(*kind, point - Vector3::Up, sector);
  }
}

// True while the mission's fight is the target under way, its place is within 80 of him and fewer
// than three living bandits are out, wherever they stand. The cast relies on Fight() giving only
// targets of the kill-mob type.
bool MobSpawner::IsShortOfBandits(Vector3 player) const {
  constexpr float around = 80;
  const Ref<MissionBase> job = ManagerMissions::currMission;
  const TargetParameter* fight = job ? job->Fight() : nullptr;
  if (!fight || fight != job->StartedTarget()) return false;
  const Vector3 place = static_cast<const MissionTargetKillMob&>(*fight->target).place;
  return Distance(place, player) < around && std::ranges::count_if(enemies, IsBandit) < fewestBandits;
}

// In a shortage each group gets one draw, in order, and the first attacker wins. A mixed group may
// draw somebody else and be passed over, so the ordinary draw below can still bring a peaceful
// kind.
Ref<MobParameters> MobSpawner::DrawKind(const SectorMobManager& sector, bool isShortOfBandits) {
  if (isShortOfBandits)
    for (const MobSectorGroupParams& entry : sector.mobGroups)
      if (const Ref<MobParameters> kind = entry.percentChance > 0 ? entry.group->GetSingleMob() : nullptr;
          kind && kind->behaviorModel == BehaviorModel::Aggressive)
        return kind;
  // The number is used as an index unchecked, so it must lie within the sector's groups.
  return sector.mobGroups[sector.GetMobGroupNumber()].group->GetSingleMob();
}

// The point must lie in the ring from `nearest` to `farthest` and at least 3 from everybody
// listed, the dead included.
bool MobSpawner::IsFree(Vector3 point, Vector3 player) const {
  constexpr float elbowRoom = 3;
  const float distance = Distance(point, player);
  if (distance < nearest || distance > farthest) return false;
  return std::ranges::none_of(enemies,
                              [&](const auto& enemy) { return Distance(enemy->object.Position(), point) < elbowRoom; });
}

// Beyond `nearestInView` people may appear in plain sight. Without a main camera nothing counts as
// seen.
bool MobSpawner::IsBeforeHisEyes(Vector3 point, Vector3 player) const {
  const Ref<Camera> view = Camera::Main();
  return view && Distance(point, player) < nearestInView && view->Sees({point, Vector3::One});
}

// Place enters the body in `enemies`, so that it is taken back in time. A body from Take alone is
// not listed, and returning it falls to the caller.
Ref<EnemyBehavior> MobSpawner::Place(const MobParameters& kind, Vector3 ground, const Ref<SectorMobManager>& sector) {
  const Ref<EnemyBehavior> enemy = Take(kind, ground, sector);
  return enemy ? enemies.emplace_back(enemy) : nullptr;
}

Ref<EnemyBehavior> MobSpawner::Take(const MobParameters& kind, Vector3 ground, const Ref<SectorMobManager>& sector) {
  const Ref<EnemyBehavior> enemy = PoolManager::instance->TakeFromPool<EnemyBehavior>(kind.poolName);
  if (!enemy) return nullptr;
  // Counts the levels reached, which must be sorted upwards. With starts at 1, 5 and 10, a player
  // of level 7 has reached two, which gives index 1. Below the first start the index is held at 0.
  const auto reached = std::ranges::count_if(
      kind.levelsList, [](const MobLeveling& level) { return level.StartLevel <= LevelManager::CurrentLevel(); });
  enemy->object.SetActive(true);
  enemy->MobSpawned(ground, Quaternion::Euler(0, Random::Shared().Range(0.0f, 360.0f), 0), kind,
                    std::max(static_cast<int>(reached) - 1, 0), sector);
  return enemy;
}

/// All at once: they talk to each other.
void MobSpawner::ForgetHim() {
  constexpr float eyesight = 28;
  constexpr int memory = 8;
  const Vector3 player = PlayerBehavior::MyPlayer()->object.Position();
  std::vector<Ref<EnemyBehavior>> angry = enemies;
  std::erase_if(angry, [](const Ref<EnemyBehavior>& enemy) { return !BearsGrudge(*enemy); });
  // One who sees him nearby keeps the anger of all awake.
  const bool isSeen = std::ranges::any_of(angry, [&](const Ref<EnemyBehavior>& enemy) {
    return Distance(enemy->object.Position(), player) < eyesight && enemy->isPlayerVisible();
  });
  // Somebody who was not angry a second ago starts the count afresh, even if nobody sees the
  // player.
  const bool hasProvokedAnother = std::ranges::any_of(
      angry, [this](const Ref<EnemyBehavior>& enemy) { return std::ranges::count(_angry, enemy) == 0; });
  _angry = std::move(angry);
  // Called once a second, this makes peace on the ninth unseen second in a row, as 9 is the first
  // count above 8.
  _secondsUnseen = isSeen || hasProvokedAnother || _angry.empty() ? 0 : _secondsUnseen + 1;
  if (_secondsUnseen > memory) MakePeace();
}

// Leaves attackers by nature as they are, and the dead too.
void MobSpawner::MakePeace() {
  for (const Ref<EnemyBehavior>& enemy : enemies) {
    if (!BearsGrudge(*enemy)) continue;
    enemy->isAggressive = false;
    enemy->toggleGun(false);
    enemy->SwitchEnemyState(EnemyState::Passive);
  }
}

void MobSpawner::TellOfPolice() {
  constexpr float farthest = 80;  // by his own means, within a second
  const Vector3 place = PlayerBehavior::MyPlayer()->object.Position();
  if (Distance(std::exchange(_place, place), place) > farthest) _pursuers.clear();  // he was put there
  // `before` keeps last second's pursuers, and the list is rebuilt from everybody now out. Old
  // entries may since have gone back to a pool or become null, hence the check below.
  const std::vector<Ref<EnemyBehavior>> before = std::exchange(_pursuers, enemies);
  std::erase_if(_pursuers, [](const Ref<EnemyBehavior>& one) { return !one->isPolice || !BearsGrudge(*one); });
  // An escape needs a former pursuer who still lives, so shooting them all is none.
  const bool hasLostThem = _pursuers.empty() && std::ranges::any_of(before, [](const Ref<EnemyBehavior>& one) {
                             return one && !one->isDead();
                           });
  if (hasLostThem && !PlayerBehavior::MyPlayer()->isDead()) {
    AchievementsManager::Count(Deed::EscapeFromPolice);
    if (AllKillEvents::instance) AllKillEvents::instance->GetAway();
  }
  // The message appears only when the number of pursuers rises from none; more police joining in
  // stay unannounced.
  if (!before.empty() || _pursuers.empty() || !GameplayNotificationController::instance) return;
  GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("StreetPeople/Wanted"), 0,
                                                               TypeOfNotification::Default, false);
}

// Killing a timid person calls the police; killing anybody else only frightens the timid within
// 20.
void MobSpawner::AlarmWitnesses(EnemyBehavior& victim) { Alarm(victim.object.Position(), 20, victim.isTimid); }

Routine MobSpawner::ListenForShots() {
  constexpr float earshot = 25;
  // Starting from the present ignores earlier shots. Only the time of the last shot is compared,
  // so a burst between two checks raises one alarm.
  for (double heard = Clock::GameTime();; co_await Seconds(0.2)) {
    const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
    const Ref<BaseWeapon> weapon = player ? player->Weapon() : nullptr;
    // Weapons of short range make no noise here.
    if (!weapon || weapon->weaponType == WeaponType::ShortRange || weapon->lastShootTime <= heard) continue;
    heard = weapon->lastShootTime;
    const Vector3 place = player->object.Position();
    Alarm(place, earshot, IsShootingForbidden(place, weapon->lastDamagePoint));
  }
}

// A mission with a fight permits shooting anywhere. Otherwise the shooter or the point he hit must
// be within 35 of the middle of a shooting ground.
bool MobSpawner::IsShootingForbidden(Vector3 from, Vector3 at) const {
  constexpr float range = 35;
  const Ref<MissionBase> job = ManagerMissions::currMission;
  return (!job || !job->Fight()) && std::ranges::none_of(shootingGrounds, [=](Vector3 middle) {
           return std::min(Distance(from, middle), Distance(at, middle)) < range;
         });
}

/// Two policemen are enough for a fight that a player can win.
void MobSpawner::Alarm(Vector3 place, float earshot, bool callsPolice) {
  constexpr int mostPolice = 2;
  const auto isAfterHim = [](const Ref<EnemyBehavior>& one) { return one->isPolice && one->isAggressive; };
  for (const Ref<EnemyBehavior>& enemy : enemies) {
    if (Distance(enemy->object.Position(), place) >= earshot) continue;
    // The timid flee unless they are fleeing already. Police answer only if called, and the count
    // is repeated for each of them, so one whom this loop has just roused takes up one of the two
    // places. Everybody else ignores the alarm.
    const bool answers = enemy->isTimid ? enemy->currentState != EnemyState::Escaping
                                        : callsPolice && enemy->isPolice && !enemy->isAggressive &&
                                              std::ranges::count_if(enemies, isAfterHim) < mostPolice;
    if (answers) enemy->GiveDmgs();  // as if he had been hit
  }
}

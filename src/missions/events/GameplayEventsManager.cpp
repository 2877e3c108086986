/*
 * Turns what the player has done into records, has them checked for achievements and medals, and
 * keeps them for the rest of the life so that series can be recognised. A report stamps the time,
 * asks the matching collection and only then appends the record to its list. Statistics go another
 * way: online wrecks are counted in memory until SaveConters, whereas street kills and offline
 * wrecks are stored at once. Reset forgets the life but leaves the match counters alone.
 */
#include "missions/events/GameplayEventsManager.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "missions/achievements/AchievementLists.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/events/AllEvents.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(GameplayEventsManager, Component) {}

thread_local Ref<GameplayEventsManager> GameplayEventsManager::instance;

namespace {

// The stamps of the records come from this one clock, so the timed tests may subtract them from
// each other.
float TimeOfFeat() { return static_cast<float>(Clock::RealTime()); }

// Ties a kind of vehicle to its match counter and its two stored totals, so that counting and
// saving can loop over one table. A kind without a row is passed over silently.
struct WreckCounter {
  WeaponType vehicle;
  // Points to a member, not to an object; it is applied to the manager with `this->*`.
  int GameplayEventsManager::* online;
  std::string_view onlineKey, offlineKey;
};
using Feats = GameplayEventsManager;
constexpr WreckCounter wreckCounters[] = {
    {WeaponType::Car, &Feats::destroyedOnlineCars, settings::keyDestroyedOnlineCars, settings::keyDestroyedOfflineCars},
    {WeaponType::Tank, &Feats::destroyedOnlineTanks, settings::keyDestroyedOnlineTanks,
     settings::keyDestroyedOfflineTanks},
    {WeaponType::Helicopter, &Feats::destroyedOnlineHelicopters, settings::keyDestroyedOnlineHelicopters,
     settings::keyDestroyedOfflineHelicopters},
    {WeaponType::Boat, &Feats::destroyedOnlineBoats, settings::keyDestroyedOnlineBoats,
     settings::keyDestroyedOfflineBoats},
    {WeaponType::Bike, &Feats::destroyedOnlineBikes, settings::keyDestroyedOnlineBikes,
     settings::keyDestroyedOfflineBikes}};

struct StreetVictim {
  std::string_view counterKey;
  GPE_EnemyType kind = GPE_EnemyType::Non;
};

// Gives the stored counter and the kind that the medal tests see. The two can differ in detail:
// zombies and bandits have separate counters but share the kind Aggressive.
StreetVictim ClassifyVictim(EnemyState state, BehaviorModel model, bool isZombie) {
  switch (model) {
    case BehaviorModel::Aggressive:
      return {isZombie ? settings::keyKilldOfflineZombies : settings::keyKilldOfflineBandits,
              GPE_EnemyType::Aggressive};
    case BehaviorModel::Passive:
      // A passive victim is judged by its mood. Unless it was attacking or chasing it counts as a
      // citizen, and its kind stays `Non`, so IsOpponent turns it down.
      if (state != EnemyState::Aggressive && state != EnemyState::Chasing) return {settings::keyKilldOfflineCitizens};
      return {isZombie ? settings::keyKilldOfflineZombies : settings::keyKilldOfflineBandits,
              GPE_EnemyType::Aggressive};
    case BehaviorModel::Civilian:
      return {settings::keyKilldOfflineCitizens, GPE_EnemyType::Civilian};
    case BehaviorModel::Police:
      return {settings::keyKilldOfflineCops, GPE_EnemyType::Police};
  }
  return {};
}

/// Not who only strolls past or runs away.
bool IsOpponent(const KillInfo& victim) {
  // Player passes as well, which lets online kills through to the achievements.
  return victim.enemyType != GPE_EnemyType::Non && victim.enemyType != GPE_EnemyType::Civilian;
}

// Goes by the counter key because the kind cannot tell a zombie from a bandit. Citizens do not get
// this far, as the caller has already sent them away through IsOpponent.
Deed DeedOf(const StreetVictim& victim) {
  if (victim.counterKey == settings::keyKilldOfflineZombies) return Deed::KillZombie;
  if (victim.counterKey == settings::keyKilldOfflineBandits) return Deed::KillBandit;
  return victim.counterKey == settings::keyKilldOfflineCops ? Deed::KillPolice : Deed::Non;
}

}  // namespace

// --- Kills ---

void GameplayEventsManager::NewOnlineKill(KillInfo kill, int playerID) {
  // `kill` is the function's own copy, so the caller's record stays as it was.
  kill.time = TimeOfFeat();
  kill.playerID = playerID;
  kill.onlineKill = true;
  kill.enemyType = GPE_EnemyType::Player;
  CheckKill(kill);
  AchievementsManager::Count(Deed::KillPlayer);
}

void GameplayEventsManager::NewOfflineKill(EnemyState currentState, BehaviorModel behaviorModel, EnemyType enemyType,
                                           KillInfo killInfo) {
  const StreetVictim victim = ClassifyVictim(currentState, behaviorModel, enemyType == EnemyType::Zombie);
  // Stored before the checks below, so citizens and kills in a training count in these totals too.
  SaveCounter(1, victim.counterKey);
  killInfo.time = TimeOfFeat();
  // Whatever the record of the last hit said, a street kill must not pass the test for a victim
  // with a jetpack or end a series of online kills.
  killInfo.victimJetpack = killInfo.isChating = killInfo.onlineKill = false;
  killInfo.enemyType = victim.kind;
  CheckKill(killInfo);
  // A citizen has been through the medal tests and is in `killsList` by now, but goes no further.
  if (!IsOpponent(killInfo)) return;
  PlayerBehavior::OnNewKill(killInfo, PlayerBehavior::MyPlayer()->viewId(), "");
  if (!GameController::IsPlaying(TypeGame::normal)) return;  // a training is no city
  AchievementsManager::Count(Deed::KillMob);
  AchievementsManager::Count(DeedOf(victim));
}

void GameplayEventsManager::CheckKill(const KillInfo& kill) {
  // Achievements hear of opponents alone, while the medals below see every kill.
  if (AllKillAchievements::instanse && IsOpponent(kill)) AllKillAchievements::instanse->CheckAllAchivments(kill);
  AllKillEvents::instance->CheckAllEvents(kill, killsList);
  // Has to come after the check. The timed tests add the new kill themselves, so if it were
  // already in the list, a single kill would pass for a double one.
  killsList.push_back(kill);
}

// --- Vehicles ---

void GameplayEventsManager::NewOnlineVehicleDestroy_WithPlayer(WeaponType carType, const KillInfo& destroyInfo,
                                                               float distance, bool privateCar) {
  if (AllDestroyAchievements::instanse) AllDestroyAchievements::instanse->CheckAllAchivments(destroyInfo, carType);
  // Built afresh: of `destroyInfo` only the weapon is taken over, while the time is now and the
  // distance is the caller's. The inner braces fill the HitInfo base, and the two flags follow in
  // the order of their declaration.
  const VehicleDestroyInfo wreck{{.time = TimeOfFeat(), .weaponType = destroyInfo.weaponType, .distance = distance},
                                 privateCar,
                                 carType == WeaponType::Tank};
  AllVehicleDestroyEvents::instance->CheckAllEvents(wreck, vehicleDestroyList);
  vehicleDestroyList.push_back(wreck);
}

void GameplayEventsManager::NewOnlineVehicleDestroy(WeaponType carType) {
  // Kept in memory until SaveConters adds it to the stored total.
  for (const WreckCounter& counter : wreckCounters)
    if (counter.vehicle == carType) ++(this->*counter.online);
}

void GameplayEventsManager::NewOfflineVehicleDestroy(WeaponType carType) {
  for (const WreckCounter& counter : wreckCounters)
    if (counter.vehicle == carType) SaveCounter(1, counter.offlineKey);
}

/// Who gets out and in again has taken it already.
void GameplayEventsManager::NewVehicleStealEvent(EntityBehavior& vehicle) {
  // Compares the vehicle itself, not its kind. The list is emptied by Reset, so the same vehicle
  // counts again in the next life.
  if (std::ranges::count(vehicleStealList, Ref<Object>(vehicle), &VehicleStealInfo::vehicle) > 0) return;
  if (vehicle.Type == CarType::Car) AchievementsManager::Count(Deed::StealCar);
  const VehicleStealInfo theft{.time = TimeOfFeat(), .vehicle = vehicle};
  AllVehicleStealEvents::instance->CheckAllEvents(theft, vehicleStealList);
  vehicleStealList.push_back(theft);
}

void GameplayEventsManager::NewDrivingEvent(float distance, const Ref<CarBehavior>& vehicle, bool loop) {
  const DrivingEventInfo stunt{TimeOfFeat(), distance, vehicle, loop};
  AllDrivingEvents::instance->CheckAllEvents(stunt);
  // Loops are checked but not kept; they come with distance 0 and without a vehicle.
  if (!loop) jumpList.push_back(stunt);
}

// --- The end of a life, and of a match ---

void GameplayEventsManager::Reset() {
  // The `destroyedOnline` counters are not touched, as they belong to the match and not to the
  // life.
  killsList.clear();
  vehicleDestroyList.clear();
  vehicleStealList.clear();
  jumpList.clear();
  // Lets the tests that passed in the old life pass again at once. The exchange leaves the member
  // empty while the loop runs over the old list.
  for (const Ref<ITimedEvent>& test : std::exchange(allTimedEvents, {}))
    if (test) test->Reset();
  if (GameplayRewardManager::instance) GameplayRewardManager::instance->Reset();
}

void GameplayEventsManager::SaveAndReset() {
  SaveConters();
  Reset();
  Preferences::Flush();
}

void GameplayEventsManager::SaveConters() {
  // The exchange sets a counter to 0 as it is stored, so calling this again, as OnDestroy does
  // after SaveAndReset, adds nothing twice.
  for (const WreckCounter& counter : wreckCounters)
    SaveCounter(std::exchange(this->*counter.online, 0), counter.onlineKey);
}

void GameplayEventsManager::SaveCounter(int counter, std::string_view counterId) {
  // `counter` is what is added, not the new total: 2 on a stored 7 gives 9.
  ZAVStorage::Set<int>(counterId, ZAVStorage::Get<int>(counterId) + counter);
}

/*
 * Decides whether a deed meets the conditions of a medal, and describes the fields that hold those
 * conditions. The plain tests look at one record, while the timed ones also take the earlier
 * records and go through EndsSeries, which counts the matching ones within the time window.
 * Nothing is changed here: `achieved` is read but not written.
 */
#include "missions/events/FeatTests.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"

// A record is described without a base.
// clang-format off
#define FEAT_FIELDS FIELD(name); FIELD(rewardType); FIELD(rewardMessagesSettings); FIELD(offlineXP); FIELD(pvpXP); \
                    FIELD(sendboxXP); FIELD(offlineREP); FIELD(pvpREP); FIELD(sendboxREP)
#define KILL_FIELDS FEAT_FIELDS; FIELD(weaponType); FIELD(enemyType)
// `achieved` is left out, as it is state of the running game and no setting.
#define TIME_FIELDS FIELD(neededTime); FIELD(disableIfAchieved)

DESCRIBE_RECORD(KillEvent) { KILL_FIELDS; }
DESCRIBE_RECORD(HeadshotKillEvent) { KILL_FIELDS; FIELD(maxDistance); FIELD(minDistance); }
DESCRIBE_RECORD(TimedKillEvent) { KILL_FIELDS; TIME_FIELDS; FIELD(neededHeadshot); FIELD(neededKills); }
DESCRIBE_RECORD(TimedMobKillEvent) { KILL_FIELDS; TIME_FIELDS; FIELD(neededKills); FIELD(onlineKill); }
// The member is spelled `onlinekill` here but `onlineKill` in TimedMobKillEvent.
DESCRIBE_RECORD(TimedSimpleKillEvent) { KILL_FIELDS; TIME_FIELDS; FIELD(neededKills); FIELD(onlinekill); }
DESCRIBE_RECORD(KillLastKillerEvent) { FEAT_FIELDS; }
DESCRIBE_RECORD(InvisibleOrJetpackKillEvent) { FEAT_FIELDS; FIELD(needeIndisible); FIELD(needeVictemJetpack); FIELD(needeKillerJetpack); }
DESCRIBE_RECORD(SpaunKillEvent) { FEAT_FIELDS; FIELD(maxTime); }
DESCRIBE_RECORD(SpringboardJumpEvent) { FEAT_FIELDS; FIELD(minDistance); }
DESCRIBE_RECORD(LoopEvent) { FEAT_FIELDS; }
DESCRIBE_RECORD(VehicleDestroyEvent) { FEAT_FIELDS; FIELD(neededPrivateCar); FIELD(neededTank); }
DESCRIBE_RECORD(TimedVehicleDestroyEvent) { FEAT_FIELDS; TIME_FIELDS; FIELD(neededPrivateCar); FIELD(neededTank); FIELD(neededVehicleDestroy); }
DESCRIBE_RECORD(VehicleStealEvent) { FEAT_FIELDS; FIELD(neededVehicle); }
DESCRIBE_RECORD(TimedVehicleStealEvent) { FEAT_FIELDS; TIME_FIELDS; FIELD(neededVehicle); FIELD(neededSteals); }
// clang-format on

namespace {

/// One deed alone is no series.
template <typename Deed>
bool EndsSeries(const ITimedEvent& test, int needed, const Deed& deed, std::span<const Deed> earlier, auto qualifies) {
  // The limit itself still counts: with `neededTime` 10 and a new deed at 100, one at 90 is in and
  // one at 89 is out.
  const auto counts = [&](const Deed& other) { return qualifies(other) && deed.time - other.time <= test.neededTime; };
  // The 1 is the new deed, which is not in `earlier`; with `needed` 3, two matching earlier ones
  // are enough. The new deed must qualify too, so an unrelated one cannot end a series. A
  // threshold left at 0 keeps the test from ever passing.
  return !test.achieved && needed > 1 && qualifies(deed) && 1 + std::ranges::count_if(earlier, counts) >= needed;
}

}  // namespace

// --- Kills ---

bool KillEvent::IfEvent(const KillInfo& kill) const {
  return (weaponType == WeaponType::Non || weaponType == kill.weaponType) &&
         (enemyType == GPE_EnemyType::Non || enemyType == kill.enemyType);
}

bool HeadshotKillEvent::IfEvent(const KillInfo& kill) const {
  // Unlike in KillEvent, `Non` is no wildcard here: the weapon has to be the same.
  if (!kill.headshot || kill.weaponType != weaponType) return false;
  // A `maxDistance` above 0 decides alone and `minDistance` is then ignored. Both limits are
  // exclusive: with a maximum of 10, a shot from 10 fails. With both at 0 no shot passes.
  return maxDistance > 0 ? kill.distance < maxDistance : minDistance > 0 && kill.distance > minDistance;
}

bool TimedKillEvent::IfEvent(const KillInfo& kill, std::span<const KillInfo> earlier) const {
  // Each kill of the series must fit, the earlier ones as well: same weapon and, if asked for, a
  // headshot.
  return EndsSeries(*this, neededKills, kill, earlier, [&](const KillInfo& one) {
    return one.weaponType == weaponType && (one.headshot || !neededHeadshot);
  });
}

bool TimedMobKillEvent::IfEvent(const KillInfo& kill, std::span<const KillInfo> earlier) const {
  // Weapon and online flag are asked of the new kill alone; the earlier ones count by kind of
  // enemy.
  return kill.onlineKill == onlineKill && KillEvent::IfEvent(kill) &&
         EndsSeries(*this, neededKills, kill, earlier, [&](const KillInfo& one) { return one.enemyType == enemyType; });
}

bool TimedSimpleKillEvent::IfEvent(const KillInfo& kill, std::span<const KillInfo> earlier) const {
  return kill.onlineKill == onlinekill &&
         EndsSeries(*this, neededKills, kill, earlier, [](const KillInfo&) { return true; });
}

bool InvisibleOrJetpackKillEvent::IfEvent(const KillInfo& kill) const {
  // A condition that is set but not met is final. With `needeIndisible` and `needeKillerJetpack`
  // both set, a visible killer with a jetpack fails.
  if (needeIndisible) return kill.invisible;
  if (needeVictemJetpack) return kill.victimJetpack;
  return needeKillerJetpack && kill.killerJetpack;
}

bool SpaunKillEvent::IfEvent(const KillInfo& kill) const {
  // A respawn time of 0 or less never passes. With `maxTime` 5 and a respawn at 200, the test
  // passes up to 205. It measures up to now, not up to `kill.time`.
  return kill.timeOfRespawn > 0 && Clock::RealTime() - kill.timeOfRespawn <= maxTime;
}

// --- Vehicles ---

bool VehicleDestroyEvent::IfEvent(const VehicleDestroyInfo& wreck) const {
  return wreck.privateCar == neededPrivateCar && (!neededPrivateCar || wreck.isTank == neededTank);
}

bool TimedVehicleDestroyEvent::IfEvent(const VehicleDestroyInfo& wreck,
                                       std::span<const VehicleDestroyInfo> earlier) const {
  // The base is named because this class's own IfEvent hides the one that takes a single record.
  return EndsSeries(*this, neededVehicleDestroy, wreck, earlier,
                    [&](const VehicleDestroyInfo& one) { return VehicleDestroyEvent::IfEvent(one); });
}

bool VehicleStealEvent::IfEvent(const VehicleStealInfo& theft) const {
  return neededVehicle == VehicleType::Non || neededVehicle == theft.vehicleType;
}

bool TimedVehicleStealEvent::IfEvent(const VehicleStealInfo& theft, std::span<const VehicleStealInfo> earlier) const {
  return EndsSeries(*this, neededSteals, theft, earlier,
                    [&](const VehicleStealInfo& one) { return VehicleStealEvent::IfEvent(one); });
}

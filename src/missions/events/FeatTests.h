#pragma once

#include <span>

#include "combatants/health/KillInfo.h"
#include "engine/physics/vehicles/CarController.h"
#include "progression/rewards/GameplayEvent.h"

class CarBehavior;

// What the player has done, and the tests that say whether it is worth a medal. All times are real time.

struct VehicleDestroyInfo : HitInfo {
  bool privateCar = false;
  bool isTank = false;
};

struct VehicleStealInfo {
  float time = 0;
  VehicleType vehicleType = VehicleType::Non;
  Ref<Object> vehicle{};
};

struct DrivingEventInfo {
  float time = 0;
  float distance = 0;  // of a jump
  Ref<CarBehavior> vehicle;
  bool loop = false;
};

/// A test that wants several deeds within some seconds, and keeps silent for as long once it has passed. It is given
/// the new deed and the earlier ones of this life.
struct ITimedEvent {
  float neededTime = 0;
  bool disableIfAchieved = true;
  bool achieved = false;

  void Reset() { achieved = false; }
};

// --- Kills ---

struct KillEvent : GameplayEvent {
  WeaponType weaponType = WeaponType::Non;  // `Non` is any
  GPE_EnemyType enemyType = GPE_EnemyType::Non;

  bool IfEvent(const KillInfo& kill) const;
};

/// Nearer than the one distance or, where that is 0, farther than the other.
struct HeadshotKillEvent : KillEvent {
  float maxDistance = 0, minDistance = 0;

  bool IfEvent(const KillInfo& kill) const;
};

/// With one kind of weapon.
struct TimedKillEvent : KillEvent, ITimedEvent {
  bool neededHeadshot = false;
  int neededKills = 0;

  bool IfEvent(const KillInfo& kill, std::span<const KillInfo> earlier) const;
};

/// Of one kind of enemy.
struct TimedMobKillEvent : KillEvent, ITimedEvent {
  int neededKills = 0;
  bool onlineKill = false;

  bool IfEvent(const KillInfo& kill, std::span<const KillInfo> earlier) const;
};

struct TimedSimpleKillEvent : KillEvent, ITimedEvent {
  int neededKills = 0;
  bool onlinekill = true;

  bool IfEvent(const KillInfo& kill, std::span<const KillInfo> earlier) const;
};

/// Revenge is told by the kill streaks.
struct KillLastKillerEvent : GameplayEvent {
  bool IfEvent(const KillInfo&) const { return false; }
};

/// The first of the three that is set decides.
struct InvisibleOrJetpackKillEvent : GameplayEvent {
  bool needeIndisible = false, needeVictemJetpack = false, needeKillerJetpack = false;

  bool IfEvent(const KillInfo& kill) const;
};

struct SpaunKillEvent : GameplayEvent {
  float maxTime = 5;  // after the victim's respawn

  bool IfEvent(const KillInfo& kill) const;
};

// --- Vehicles ---

struct SpringboardJumpEvent : GameplayEvent {
  float minDistance = 0;

  bool IfEvent(const DrivingEventInfo& stunt) const { return stunt.distance >= minDistance; }
};

struct LoopEvent : GameplayEvent {
  bool IfEvent(const DrivingEventInfo& stunt) const { return stunt.loop; }
};

struct VehicleDestroyEvent : GameplayEvent {
  bool neededPrivateCar = false;
  bool neededTank = false;  // tells private vehicles apart only

  bool IfEvent(const VehicleDestroyInfo& wreck) const;
};

struct TimedVehicleDestroyEvent : VehicleDestroyEvent, ITimedEvent {
  int neededVehicleDestroy = 0;

  bool IfEvent(const VehicleDestroyInfo& wreck, std::span<const VehicleDestroyInfo> earlier) const;
};

struct VehicleStealEvent : GameplayEvent {
  VehicleType neededVehicle = VehicleType::Non;  // `Non` is any

  bool IfEvent(const VehicleStealInfo& theft) const;
};

struct TimedVehicleStealEvent : VehicleStealEvent, ITimedEvent {
  TimedVehicleStealEvent() { neededTime = 60; }

  int neededSteals = 5;

  bool IfEvent(const VehicleStealInfo& theft, std::span<const VehicleStealInfo> earlier) const;
};

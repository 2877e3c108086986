/*
 * Groups the medals into one collection for each kind of deed: kills, stunts, wrecks, thefts and
 * the ball game. GameplayEventsManager reaches the first four through their thread-local
 * `instance`, which Wake sets, so a collection has to be awake before a deed of its kind is
 * reported. CheckAllEvents then gets the new deed and, except for stunts, the earlier ones of the
 * same life.
 */
#pragma once

#include "engine/core/Component.h"
#include "missions/events/FeatTests.h"

/// The medals for one kind of deed. Those that a new deed earns go into the queue of GameplayRewardManager.
/// The four of them stand beside GameplayEventsManager.
class MedalCollection : public Component {
 protected:
  /// Both say whether it is earned.
  template <typename Test, typename Deed>
  bool Award(const Test& test, const Deed& deed);
  // For the timed tests. The test is not const here, since ITimedEvent carries the changing flag
  // `achieved`. `earlier` must not hold the new deed yet, because the tests count that one
  // themselves.
  template <typename Test, typename Deed>
  bool Award(Test& test, const Deed& deed, std::span<const Deed> earlier);
  static void Queue(const GameplayEvent& medal);
  static void TryShowMessage();

 private:
  Routine DisableForTime(Ref<ITimedEvent> test);
};

class AllKillEvents : public MedalCollection {
 public:
  static thread_local Ref<AllKillEvents> instance;

  GameplayEvent EscapeFromPolice, killdMyself, simpleKill;
  GameplayEvent killdMe;  // nothing reads this yet
  InvisibleOrJetpackKillEvent ISeeYou, HitTheBird, DeathFromAbove;
  HeadshotKillEvent Headshot, Bullseye, Marksman;
  TimedKillEvent DoubleHeadshot, BeatDown, Mincer, Machete, RAGE, SPLATTER, BoomKill, BOOOOOMKILL;
  TimedKillEvent CarSPLIT, CarSTRIKE, TankSPLIT, TankSTRIKE, BoatSPLIT, BoatSTRIKE, BikeSPLIT, BikeSTRIKE;
  // These count online kills unless `onlinekill` is turned off, as it starts out true.
  TimedSimpleKillEvent DoubleKill, TripleKill, MultiKill, Unstoppable, Dominating, Extermination, NoMercy, Godlike;
  KillEvent Civilian1, Zombie1, Aggressive1, Police1, CarKill, TankKill, BoatKill, BikeKill, VehicleGun;
  TimedMobKillEvent Civilian5, Civilian15, Civilian30, Zombie10, Zombie30, Zombie60;
  TimedMobKillEvent Aggressive3, Aggressive10, Aggressive20, Police3, Police10, Police20;
  KillLastKillerEvent Revenge;
  SpaunKillEvent spaunKill;

  void CheckAllEvents(const KillInfo& newKill, std::span<const KillInfo> killsList);
  /// From the police. One in a minute is a feat.
  void GetAway();

  void Wake() override { instance = this; }

 private:
  double _nextGetaway = 0;
};

class AllDrivingEvents : public MedalCollection {
 public:
  static thread_local Ref<AllDrivingEvents> instance;

  // A loop is reported with distance 0, so a `minDistance` left at 0 would let it pass this test
  // as a jump.
  SpringboardJumpEvent HIGHFLY, CRAZYJUMP;
  LoopEvent DEADLYWHEEL;

  // No earlier stunts are handed in, as both kinds of test here judge one stunt alone.
  void CheckAllEvents(const DrivingEventInfo& newEvent);

  void Wake() override { instance = this; }
};

class AllVehicleDestroyEvents : public MedalCollection {
 public:
  static thread_local Ref<AllVehicleDestroyEvents> instance;

  VehicleDestroyEvent CityVehicleDestroy, PrivatCarDestroy, PrivatTankDestroy;
  TimedVehicleDestroyEvent CityVehicleCRASH, PrivateCarDestruction, PrivateTankDestruction;
  // Nothing reads these yet.
  TimedVehicleDestroyEvent CityVehicleDestruction, CityVehicleApocalypse;
  TimedVehicleDestroyEvent PrivateCarApocalypse, PrivateCarPyromaniac, PrivateTankApocalypsev;

  void CheckAllEvents(const VehicleDestroyInfo& newVehicleDestroy,
                      std::span<const VehicleDestroyInfo> vehicleDestroyList);

  void Wake() override { instance = this; }
};

class AllVehicleStealEvents : public MedalCollection {
 public:
  static thread_local Ref<AllVehicleStealEvents> instance;

  VehicleStealEvent stealVehicle;
  // By default the fifth theft passes if four earlier ones lie at most 60 seconds back. The
  // manager drops a vehicle already taken in this life, so these are five different ones.
  TimedVehicleStealEvent steal5Vehicles;

  void CheckAllEvents(const VehicleStealInfo& newVehicleSteal, std::span<const VehicleStealInfo> vehicleStealList);

  void Wake() override { instance = this; }
};

/// In the ball game.
class AllBallEvents : public MedalCollection {
 public:
  GameplayEvent boostballGoal_1, boostballGoal_2, boostballGoal_3, boostballGoal_4, boostballGoal_5, boostballGoal_6;
  GameplayEvent boostballGoal_Save;

  void Wake() override;
};

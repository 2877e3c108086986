/*
 * Checks kills, stunts, vehicles destroyed or stolen, and goals for the medals they earn. The
 * collections share one path: Award asks the medal's IfEvent, Queue passes a medal that was earned
 * to the GameplayRewardManager and may count it as a deed, and TryShowMessage follows once all are
 * queued. Timed medals are also given the earlier deeds, and can stay marked as achieved for a
 * while. AllKillEvents reads those marks to hold back lesser medals, so the order of its checks
 * matters.
 */
#include "missions/events/AllEvents.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/events/GameplayEventsManager.h"
#include "modes/boostball/BoostballCotroller.h"
#include "progression/rewards/GameplayRewardManager.h"

DESCRIBE(MedalCollection, Component) {}

// clang-format off
DESCRIBE(AllKillEvents, MedalCollection) {
  FIELD(EscapeFromPolice); FIELD(killdMe); FIELD(killdMyself); FIELD(simpleKill);
  FIELD(ISeeYou); FIELD(HitTheBird); FIELD(DeathFromAbove);
  FIELD(Headshot); FIELD(Bullseye); FIELD(Marksman);
  FIELD(DoubleHeadshot); FIELD(BeatDown); FIELD(Mincer); FIELD(Machete); FIELD(RAGE); FIELD(SPLATTER);
  FIELD(BoomKill); FIELD(BOOOOOMKILL);
  FIELD(CarSPLIT); FIELD(CarSTRIKE); FIELD(TankSPLIT); FIELD(TankSTRIKE); FIELD(BoatSPLIT); FIELD(BoatSTRIKE);
  FIELD(BikeSPLIT); FIELD(BikeSTRIKE);
  FIELD(DoubleKill); FIELD(TripleKill); FIELD(MultiKill); FIELD(Unstoppable); FIELD(Dominating); FIELD(Extermination);
  FIELD(NoMercy); FIELD(Godlike);
  FIELD(Civilian1); FIELD(Zombie1); FIELD(Aggressive1); FIELD(Police1); FIELD(CarKill); FIELD(TankKill);
  FIELD(BoatKill); FIELD(BikeKill); FIELD(VehicleGun);
  FIELD(Civilian5); FIELD(Civilian15); FIELD(Civilian30); FIELD(Zombie10); FIELD(Zombie30); FIELD(Zombie60);
  FIELD(Aggressive3); FIELD(Aggressive10); FIELD(Aggressive20); FIELD(Police3); FIELD(Police10); FIELD(Police20);
  FIELD(Revenge);
  FIELD(spaunKill);
}
DESCRIBE(AllDrivingEvents, MedalCollection) {
  FIELD(HIGHFLY); FIELD(CRAZYJUMP);
  FIELD(DEADLYWHEEL);
}
DESCRIBE(AllVehicleDestroyEvents, MedalCollection) {
  FIELD(CityVehicleDestroy); FIELD(PrivatCarDestroy); FIELD(PrivatTankDestroy);
  FIELD(CityVehicleCRASH); FIELD(CityVehicleDestruction); FIELD(CityVehicleApocalypse);
  FIELD(PrivateCarDestruction); FIELD(PrivateCarApocalypse); FIELD(PrivateCarPyromaniac);
  FIELD(PrivateTankDestruction); FIELD(PrivateTankApocalypsev);
}
DESCRIBE(AllVehicleStealEvents, MedalCollection) {
  FIELD(stealVehicle);
  FIELD(steal5Vehicles);
}
DESCRIBE(AllBallEvents, MedalCollection) {
  FIELD(boostballGoal_1); FIELD(boostballGoal_2); FIELD(boostballGoal_3);
  FIELD(boostballGoal_4); FIELD(boostballGoal_5); FIELD(boostballGoal_6);
  FIELD(boostballGoal_Save);
}
// clang-format on

thread_local Ref<AllKillEvents> AllKillEvents::instance;
thread_local Ref<AllDrivingEvents> AllDrivingEvents::instance;
thread_local Ref<AllVehicleDestroyEvents> AllVehicleDestroyEvents::instance;
thread_local Ref<AllVehicleStealEvents> AllVehicleStealEvents::instance;

// For medals that this one deed decides. They get no mark and no pause, so the next deed may earn
// them again.
template <typename Test, typename Deed>
bool MedalCollection::Award(const Test& test, const Deed& deed) {
  if (!test.IfEvent(deed)) return false;
  Queue(test);
  return true;
}

// For medals that depend on a series. The test is not const here, because winning it changes its
// mark.
template <typename Test, typename Deed>
bool MedalCollection::Award(Test& test, const Deed& deed, std::span<const Deed> earlier) {
  if (!test.IfEvent(deed, earlier)) return false;
  Queue(test);
  // The medal is a member of this collection and no object of its own, so the Ref is made with the
  // collection as well.
  StartRoutine(DisableForTime(Ref<ITimedEvent>(&test, this)));
  return true;
}

Routine MedalCollection::DisableForTime(Ref<ITimedEvent> test) {
  // Timed medals need a GameplayEventsManager in the scene.
  GameplayEventsManager::instance->allTimedEvents.push_back(test);
  // Has to stay ahead of the pause, as CheckAllEvents reads the mark right after the award. A
  // medal without disableIfAchieved is never marked here and holds nothing back.
  if (test->disableIfAchieved) test->achieved = true;
  co_await Seconds(test->neededTime);
  // neededTime is also the length of the pause: with 10 seconds, a medal won at 100 is reset at
  // 110.
  test->Reset();
}

void MedalCollection::Queue(const GameplayEvent& medal) {
  // Where there is no reward manager the medal is not shown, but it still counts for the
  // achievements below.
  if (GameplayRewardManager::instance) GameplayRewardManager::instance->AddToRewardQueue(medal, false);
  if (medal.rewardType == GameplayRewardType::GameplayEventMessage) AchievementsManager::Count(Deed::EarnMedal);
}

void MedalCollection::TryShowMessage() {
  if (GameplayRewardManager::instance) GameplayRewardManager::instance->TryShowMessage();
}

/// The greater of two medals that mean the same comes first, and silences the other.
void AllKillEvents::CheckAllEvents(const KillInfo& newKill, std::span<const KillInfo> killsList) {
  // The type of the medal decides at compile time which Award is called, so the lists below can
  // mix timed and plain ones.
  const auto award = [&]<typename Test>(Test& test) {
    if constexpr (std::is_base_of_v<ITimedEvent, Test>) return Award(test, newKill, killsList);
    else return Award(test, newKill);
  };
  // The comma fold runs from left to right and ignores the results, so each medal is tested and
  // they are queued in the order written.
  const auto each = [&](auto&... tests) { (award(tests), ...); };

  // Tested first, but needed again at the end, where it decides about simpleKill.
  const bool isSpawnKill = award(spaunKill);
  each(ISeeYou, HitTheBird, DeathFromAbove);
  // If the double is won, the single one is not even tested. Marksman and Bullseye below work the
  // same way.
  if (!award(DoubleHeadshot)) award(Headshot);
  if (!award(Marksman)) award(Bullseye);
  award(BOOOOOMKILL);
  // Asks the mark and not the result of the award. So BoomKill is held back for this kill and also
  // for later ones, until BOOOOOMKILL is reset.
  if (!BOOOOOMKILL.achieved) award(BoomKill);
  each(Revenge, Godlike, NoMercy, Extermination, Dominating);
  // From the longer series to the shorter, and none of them while BOOOOOMKILL is marked.
  if (!BOOOOOMKILL.achieved) each(Unstoppable, MultiKill, TripleKill);
  // Comes after the four that can silence it, whose marks may have been set just above. If a third
  // kill wins and marks TripleKill, it brings no DoubleKill as well.
  if (!DoubleHeadshot.achieved && !TripleKill.achieved && !BoomKill.achieved && !BOOOOOMKILL.achieved)
    award(DoubleKill);
  each(Civilian1, Civilian5, Civilian15, Civilian30, Zombie1, Zombie10, Zombie30, Zombie60);
  each(Aggressive1, Aggressive3, Aggressive10, Aggressive20, Police1, Police3, Police10, Police20);
  each(BeatDown, Mincer, Machete);
  each(CarKill, CarSPLIT, CarSTRIKE, TankKill, TankSPLIT, TankSTRIKE, BoatKill, BoatSPLIT, BoatSTRIKE);
  each(BikeKill, BikeSPLIT, BikeSTRIKE, VehicleGun, RAGE, SPLATTER);
  // Queued without a test, behind all the special medals; a kill that earned spaunKill goes
  // without it.
  if (!isSpawnKill) Queue(simpleKill);
  TryShowMessage();
}

void AllKillEvents::GetAway() {
  // At most one escape in 60 seconds of game time. After one at 100, another at 130 is dropped and
  // does not prolong the wait, and from 160 on it counts again.
  if (Clock::GameTime() < _nextGetaway) return;
  _nextGetaway = Clock::GameTime() + 60;
  Queue(EscapeFromPolice);
  TryShowMessage();
}

void AllDrivingEvents::CheckAllEvents(const DrivingEventInfo& newEvent) {
  // A jump brings one of these two at most. DEADLYWHEEL is tested apart from them and may come on
  // top.
  if (!Award(CRAZYJUMP, newEvent)) Award(HIGHFLY, newEvent);
  Award(DEADLYWHEEL, newEvent);
  TryShowMessage();
}

void AllVehicleDestroyEvents::CheckAllEvents(const VehicleDestroyInfo& newVehicleDestroy,
                                             std::span<const VehicleDestroyInfo> vehicleDestroyList) {
  Award(CityVehicleDestroy, newVehicleDestroy);
  // The single medal and the one for a series do not exclude each other, so one wreck may bring
  // both. The same holds for the pairs below.
  Award(CityVehicleCRASH, newVehicleDestroy, vehicleDestroyList);
  Award(PrivatCarDestroy, newVehicleDestroy);
  Award(PrivateCarDestruction, newVehicleDestroy, vehicleDestroyList);
  Award(PrivatTankDestroy, newVehicleDestroy);
  Award(PrivateTankDestruction, newVehicleDestroy, vehicleDestroyList);
  TryShowMessage();
}

void AllVehicleStealEvents::CheckAllEvents(const VehicleStealInfo& newVehicleSteal,
                                           std::span<const VehicleStealInfo> vehicleStealList) {
  // Here too one theft may earn the single medal and complete the series.
  Award(stealVehicle, newVehicleSteal);
  Award(steal5Vehicles, newVehicleSteal, vehicleStealList);
  TryShowMessage();
}

void AllBallEvents::Wake() {
  BoostballCotroller::OnMyGoal.Add(this, [this](int number) {
    const GameplayEvent* medals[] = {&boostballGoal_1, &boostballGoal_2, &boostballGoal_3,
                                     &boostballGoal_4, &boostballGoal_5, &boostballGoal_6};
    // Numbers outside 1 to 6 take the nearest medal: an eighth goal gives index 5,
    // boostballGoal_6, and 0 would give boostballGoal_1. Without the clamp they would read past
    // the array.
    Queue(*medals[std::clamp(number, 1, 6) - 1]);
    TryShowMessage();
  });
  // Saves have a single medal, however many there are.
  BoostballCotroller::OnMySave.Add(this, [this] {
    Queue(boostballGoal_Save);
    TryShowMessage();
  });
}

/*
 * Plays the deeds of the open city as one table, whose rows put the player near something, wait
 * until the game is ready for it and then press her keys. The rows share one player and run from
 * top to bottom, so each starts where the last one left her: the springboard and street rows drive
 * the car that an earlier row took, and the swim begins by getting out of it. What the rows raise
 * is compared elsewhere, from the strings beside them; the functions here only act.
 */
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Scenes.h"
#include "engine/physics/RigidBody.h"
#include "missions/story/ManagerMissions.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyBehavior.h"
#include "progression/rewards/HidenPakageManager.h"
#include "support/TourDriving.h"
#include "support/TourMissions.h"
#include "tours/deeds/Deeds.h"
#include "vehicles/EntityBehavior.h"
#include "world/objects/Obstacles.h"

namespace {

constexpr Vector3 gangland{CityPlan::Street(7), 0.1f, CityPlan::Street(3)},
    plaza = CityPlan::plaza + Vector3::Up * 0.1f;

// Looked up anew at each call and used here only in the lambdas handed to Read and WaitUntil, as
// MyPlayer() depends on the game that runs them. It is dereferenced at once, so a player must
// already be there.
PlayerBehavior& Citizen() { return *PlayerBehavior::MyPlayer(); }

/// The next one of that kind falls by her next shots, and has money if that is said.
void DefeatOne(DeedsDay& day, BehaviorModel model, int percentForMoney = 0) {
  Player ada = day.ada;
  EnemyBehavior* enemy = nullptr;
  ada.WaitUntil("one comes by", [&] {
    // The loop does not stop at a match, so the last living one of that kind in the list is taken.
    for (const Ref<EnemyBehavior>& one : Scenes::Find<MobSpawner>()->enemies)
      if (one->behaviorModel == model && !one->isDead()) enemy = one.Get();
    return enemy != nullptr;
  });
  ada.Read([&] {
    enemy->SetHealth(1);
    // Written in both cases: 0 keeps a plain defeat from paying out as well, which would raise
    // collectCash in a row that does not name it, and 100 is for the row that does.
    enemy->percentForDropMoney = percentForMoney;
  });
  // At most ten short bursts, each after a fresh place and a fresh aim, because he moves. If he
  // still lives after that, nothing fails here; the count that did not grow fails the row.
  for (int i = 0; i < 10 && !ada.Ask([&] { return enemy->isDead(); }); ++i) {
    Put(ada, ada.Ask([&] { return enemy->object.PointToWorld({0, 0.1f, -3}); }));  // he may have run behind something
    ada.TurnTo([&] { return enemy->object.Position() + Vector3::Up; });
    ada.Hold("Left Mouse", 0.2);
  }
}

/// Where other people are.
void GoTo(DeedsDay& day, Vector3 place) {
  Put(day.ada, place);
  day.tour.Wait(5);
}

void TakeTheNextCar(DeedsDay& day) {
  Put(day.ada, {CityPlan::Street(5) - 6.4f, 0.1f, -52});
  day.ada.WaitFor("car door");
  day.ada.Press("E");
  // Leap dereferences CurrentCar(), so the row must not end before she really sits in one.
  day.ada.WaitUntil("she drives", [] { return Citizen().inCar; });
  day.tour.Wait(1);
}

/// Over the lip at that speed, in metres a second, and on until she rolls.
void Leap(DeedsDay& day, float speed) {
  day.ada.Read([&] {
    const SceneObject& board = Scenes::Find<SpringboardScript>()->object;
    SceneObject& car = Citizen().CurrentCar()->object;
    // The board is tilted, so its direction is laid flat first; otherwise the car would be set off
    // pointing into the air. A board at (10, 1, 30) that faces along z puts the car at (10, 0.2,
    // 18), twelve metres before it.
    const Vector3 ahead = ProjectOnPlane(board.Forward(), Vector3::Up).Normalized();
    car.SetPose(ProjectOnPlane(board.Position(), Vector3::Up) - 12 * ahead + Vector3::Up * 0.2f,
                Quaternion::Look(ahead));
    // Given outright, so the speed over the lip does not depend on how the car gathers pace. At 18
    // the twelve metres take about two thirds of a second, at 45 about a quarter, and the key held
    // for 4 seconds outlasts both.
    Citizen().CurrentCar()->rigidCar->SetVelocity(speed * ahead);
  });
  day.ada.Hold("W", 4);
  Halt(day.ada);
}

// From x -10 to x 10 are the 20 metres that the row names.
void WalkAcrossThePlaza(DeedsDay& day) {
  Put(day.ada, plaza + Vector3{-10, 0, -16});
  day.ada.WalkTo(plaza + Vector3{10, 0, -16});
}

// No key is pressed: the row relies on her standing where the first package of the list lies.
void FindACoin(DeedsDay& day) {
  const auto coin = [] { return HidenPakageManager::instance->pakageList->packageSettingsList.front().Position; };
  Put(day.ada, day.ada.Ask(coin));
  day.tour.Wait(1);
}

// She still sits in the car of an earlier row. From z -60 to 20 are the 80 metres that the row
// names.
void DriveAlongAStreet(DeedsDay& day) {
  Put(day.ada, {CityPlan::Street(5), 0.3f, -60});
  DriveThrough(day.tour, day.ada, {{CityPlan::Street(5), 0, 20}}, 60);
  Halt(day.ada);
}

void Swim(DeedsDay& day) {
  day.ada.Press("E");
  day.ada.WaitUntil("she is on foot", [] { return !Citizen().inCar; });
  Put(day.ada, {CityPlan::Street(7) + 40, CityPlan::waterLevel + 0.5f, -CityPlan::shore - 15});
  day.ada.WaitUntil("she swims", [] { return Citizen().inWater(); }, 4);
  // Taken only once she is in the water, so the way from where she was put down does not shorten
  // the 15 metres she has to swim.
  const Vector3 start = day.ada.Place();
  day.ada.KeyDown("W");
  day.ada.WaitUntil("she has swum", [&] { return Distance(Citizen().object.Position(), start) > 15; });
  day.ada.KeyUp("W");
}

/// From the roof beside the plaza, and down again.
void Fly(DeedsDay& day) {
  // From 32.6 up past 42 and down below 33.5 makes at least 9.4 + 8.5 = 17.9 metres, close enough
  // to the 20 that the row names.
  Put(day.ada, {47, 32.6f, -24.5f});
  day.ada.WaitFor("car door");
  day.ada.Press("E");
  day.ada.WaitUntil("she is in", [] { return Citizen().inHelic; });
  day.ada.KeyDown("W");
  day.ada.WaitUntil("she is up", [] { return Citizen().object.Position().y > 42; });
  day.ada.KeyUp("W");
  day.ada.KeyDown("S");
  day.ada.WaitUntil("she has landed", [] { return Citizen().object.Position().y < 33.5f; });
  day.ada.KeyUp("S");
  day.ada.Press("E");
  day.ada.WaitUntil("she is out", [] { return !Citizen().inHelic; });
}

void DoAJob(DeedsDay& day) {
  day.ada.Read([] { ManagerMissions::instance->StartMissionWithId("HotNoodles", true); });
  day.tour.Wait(0.5);
  // The gate is asked for again on every pass, and the loop ends only when the game no longer has
  // a mission. The short wait before it lets the mission begin, or the loop might be skipped.
  while (day.ada.Ask(HasMission)) {
    Put(day.ada, day.ada.Ask(NextGate) + Vector3::Up * 0.1f);
    day.tour.Wait(0.3);
  }
  day.ada.Tap("Missions/Continue");
}

void ShakeOffThePolice(DeedsDay& day) {
  // This condition also acts: at the first living policeman it puts her four metres before him,
  // calls GiveDmgs and answers true, which ends the wait, so it happens once.
  day.ada.WaitUntil("a policeman comes by", [] {
    for (const Ref<EnemyBehavior>& one : Scenes::Find<MobSpawner>()->enemies) {
      if (!one->isPolice || one->isDead()) continue;
      Citizen().object.SetPosition(one->object.Position() + 4 * one->object.Forward());  // others care for nobody
      return one->GiveDmgs(), true;
    }
    return false;
  });
  day.tour.Wait(3);
  // From crossing to crossing: who is put far away at once has not got there by himself.
  const auto street = [](float place) { return CityPlan::pitch * std::round(place / CityPlan::pitch); };
  const Vector3 here = day.ada.Place();
  for (const int crossing : {0, 1, 2}) {
    // The sign of x makes her move towards the middle of the city and not off its edge. From x at
    // 2.2 pitches she goes to 2, 1 and 0; from -2.2 to -2, -1 and 0.
    Put(day.ada, {street(here.x) - std::copysign(CityPlan::pitch, here.x) * crossing, 0.1f, street(here.z)});
    day.tour.Wait(1);
  }
}

/// The one that stands most alone: those beside it would be hit, too.
Ref<FakeZombie> LonelyZombie() {
  const std::vector<Ref<FakeZombie>>& all = Scenes::Find<FakeZombieManager>()->zombieList;
  // Each is rated by the distance to its nearest neighbour, and the highest rating wins. On a line
  // at 0, 1 and 5 the ratings are 1, 1 and 4, so the third is chosen. A single zombie keeps
  // Infinity; an empty list has no answer, so there must be one.
  return std::ranges::max(all, {}, [&](const Ref<FakeZombie>& one) {
    float room = Infinity;
    for (const Ref<FakeZombie>& other : all)
      if (other != one) room = std::min(room, Distance(one->object.Position(), other->object.Position()));
    return room;
  });
}

void ShootAZombie(DeedsDay& day) {
  // Chosen once: all tries go at the same zombie, and she is only turned between them, not moved.
  const Ref<FakeZombie> zombie = day.ada.Ask(LonelyZombie);
  Put(day.ada, day.ada.Ask([&] { return zombie->object.PointToWorld({0, 0.1f, 4}); }));
  day.tour.Wait(1);
  for (int i = 0; i < 10 && !day.ada.Ask([&] { return zombie->isDead(); }); ++i) {
    day.ada.TurnTo([&] { return zombie->object.Position() + Vector3::Up; });
    day.ada.Hold("Left Mouse", 0.3);
  }
}

// The far jump names springboardJump too, because it counts as a plain jump as well, and each
// defeat names every counter it raises, from the general killMobs to the weapon's.
const DeedTable inTheCity{{
    {"walks", "TravelOnFoot*20", &WalkAcrossThePlaza},
    {"finds a coin", "collectHiddenCoins", &FindACoin},
    {"drives off in a car", "cars_taken", &TakeTheNextCar},
    {"drives", "TravelInCar*80", &DriveAlongAStreet},
    {"jumps off a springboard", "springboardJump", [](DeedsDay& day) { Leap(day, 18); }},
    {"flies far", "springboardJump springboardCrazyJump", [](DeedsDay& day) { Leap(day, 45); }},
    {"swims", "TravelInWater*15", &Swim},
    {"flies", "TravelInAir*20", &Fly},
    {"does a job", "missions", &DoAJob},
    {"shoots a passer-by", "", [](DeedsDay& day) { DefeatOne(day, BehaviorModel::Civilian); }},
    {"defeats a bandit", "killMobs killMobsBandits rifle_kills Quests/Defeat",
     [](DeedsDay& day) {
       GoTo(day, gangland);
       DefeatOne(day, BehaviorModel::Aggressive);
     }},
    {"robs one", "collectCash killMobs killMobsBandits rifle_kills Quests/Defeat",
     [](DeedsDay& day) {
       GoTo(day, gangland);
       DefeatOne(day, BehaviorModel::Aggressive, 100);
     }},
    {"defeats a policeman", "killMobs killMobsPolice rifle_kills Quests/Defeat",
     [](DeedsDay& day) {
       GoTo(day, plaza);
       DefeatOne(day, BehaviorModel::Police);
     }},
    {"shakes off the police", "escapeFromPolice", &ShakeOffThePolice},
    {"shoots a zombie", "killMobsZombies", &ShootAZombie},
}};

}  // namespace

// Only Ada is given, so bob and cleo of the day are copies of her.
TOUR(DeedsInTheCity) { inTheCity.Try({tour, tour.Veteran({.scene = "Level1"})}); }

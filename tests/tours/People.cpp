/*
 * Sends one player about the scene Level1 and checks how its inhabitants behave: strollers and
 * fleeing people keep moving, a car hurts those it hits, the music follows the place, and
 * automatic fire spares passers-by. TravelTo puts her somewhere at once, WaitForFullStreets lets
 * the spawner catch up with the new place, and only then are people looked for or aimed at. Game
 * state is read inside the lambdas given to Ask, Read and WaitUntil, while the tour keeps pointers
 * and plain values between those calls.
 */
#include <map>

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "foundation/storage/CustomiseSettings.h"
#include "npc/mobs/DummyController.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyBehavior.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "world/audio/BackgroundSoundManager.h"

namespace {

void TravelTo(Player player, Vector3 place) {
  player.Read([&] {
    PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3::Up * 0.2f);
    PlayerBehavior::MyPlayer()->tController->ResetFlyDown();
  });
}

float DistanceToPlayer(const Ref<EnemyBehavior>& enemy) {
  return Distance(enemy->object.Position(), PlayerBehavior::MyPlayer()->object.Position());
}

// Needs at least one spawned enemy, since the minimum of an empty range is undefined. Of several
// at the same distance the first in the list is taken.
Ref<EnemyBehavior> NearestEnemy() {
  return std::ranges::min(Scenes::Find<MobSpawner>()->enemies, {}, &DistanceToPlayer);
}

/// Onto the one who is nearest now, wherever he goes meanwhile.
void TurnToNearestEnemy(Player player) {
  // The search runs once and the lambda keeps its result. Searching inside the lambda would let
  // the aim jump to whoever comes nearer during the turn. The enemy has to exist for as long as
  // his position is read.
  const EnemyBehavior* enemy = player.Ask([] { return NearestEnemy().Get(); });
  player.TurnTo([=] { return enemy->object.Position() + Vector3::Up; });
}

void WaitForFullStreets(Player player) {
  player.WaitUntil(
      "the streets around him are full",
      [] {
        const MobSpawner& spawner = *Scenes::Find<MobSpawner>();
        // The number alone is not enough after a jump across the city, as the list may still hold
        // people around the old place. So each of them must also be within 100 of where she is
        // now.
        return std::ssize(spawner.enemies) == spawner.mostEnemies &&
               std::ranges::all_of(spawner.enemies, [](const auto& enemy) { return DistanceToPlayer(enemy) < 100; });
      },
      12);
}

/// While they stroll, and then in a panic.
void ExpectThatNobodyStops(Player player) {
  constexpr double longest = 7;  // who loses his way takes five seconds to think
  struct Halt {
    Vector3 place;
    double since = 0;
  };
  // Kept outside the lambda, because a halt is only known by comparing many calls. An enemy seen
  // for the first time gets a default entry, which the distance check replaces with his own place
  // and time.
  std::map<const EnemyBehavior*, Halt> halts;
  const auto isSomebodyStuck = [&] {
    return std::ranges::any_of(Scenes::Find<MobSpawner>()->enemies, [&](const Ref<EnemyBehavior>& enemy) {
      Halt& halt = halts[enemy.Get()];
      // Movement is measured from where the halt began and not from the last call, so a slow
      // walker still gets past 0.5 in time. Someone who halts at 100 and shifts by 0.3 counts as
      // stuck after 107; a step of 0.6 at 105 starts the count again, and he has until 112.
      if (Distance(halt.place, enemy->object.Position()) > 0.5f) halt = {enemy->object.Position(), Clock::GameTime()};
      return Clock::GameTime() > halt.since + longest;
    });
  };
  for (const bool isPanic : {false, true}) {
    const double end = player.Ask(&Clock::GameTime) + 40;
    if (isPanic)
      player.Read([] {
        for (const Ref<EnemyBehavior>& enemy : Scenes::Find<MobSpawner>()->enemies)
          if (enemy->isTimid) enemy->GiveDmgs();
      });
    bool isStuck = false;
    // Ends early on the first one stuck, and the flag tells the two outcomes apart afterwards. The
    // 40 seconds are counted in game time, and the limit of 60 leaves room beyond them.
    player.WaitUntil("time has passed", [&] { return (isStuck = isSomebodyStuck()) || Clock::GameTime() > end; }, 60);
    EXPECT_FALSE(isStuck) << (isPanic ? "who flees" : "who strolls") << " stands still";
  }
}

}  // namespace

TOUR(People) {
  using CityPlan::Street;
  Player ada = tour.Veteran({.scene = "Level1"});
  TravelTo(ada, CityPlan::WalkAround(4, 3)[1] + Vector3{-2, 0, 3});
  WaitForFullStreets(ada);
  ada.WaitUntil("somebody comes by", [] { return DistanceToPlayer(NearestEnemy()) < 6; }, 90);
  TurnToNearestEnemy(ada);
  ada.Picture("passer-by");

  ExpectThatNobodyStops(ada);

  TravelTo(ada, {Street(7) + 1, 0, Street(7) + 9});
  WaitForFullStreets(ada);
  ada.TurnTo(Vector3{Street(7) + 1.5f, 1.3f, Street(7) + 16});
  ada.Picture("dummies");

  TravelTo(ada, {Street(1) + 2.6f, 0, Street(4) + 26});
  tour.Wait(1);
  ada.Tap("car door");
  ada.WaitUntil("she drives", [] { return PlayerBehavior::MyPlayer()->inCar; });
  tour.Wait(1);
  // The dummy is moved onto the line of her drive, with the same x as both targets and 25 short of
  // the second, so the car has to go over the place where it stands.
  ada.Read([] { Scenes::FindObject("dummy")->SetPosition({Street(1), 0, Street(5)}); });
  DriveThrough(tour, ada, {{Street(1), 0, Street(4) + 46}}, 45, [] {});
  ada.Picture("zombies");
  DriveThrough(tour, ada, {{Street(1), 0, Street(5) + 25}}, 45, [] {});
  Halt(ada);
  const auto music = [] { return BackgroundSoundManager::instance->State(); };
  EXPECT_EQ(ada.Ask(music), MusicId::Zombie);
  ada.Read([] {
    EXPECT_EQ(Scenes::FindObject("dummy")->Find<EnemyBehavior>()->health(), 50) << "she ran it over";
    EXPECT_TRUE(std::ranges::any_of(Scenes::Find<FakeZombieManager>()->zombieList,
                                    [](const Ref<FakeZombie>& zombie) { return zombie->isDead(); }));
  });
  ada.Press("E");
  ada.WaitUntil("she is out", [] { return !PlayerBehavior::MyPlayer()->inCar; });

  TravelTo(ada, {Street(7), 0, Street(3)});
  // Waited for rather than asked once, because the music need not change in the moment she
  // arrives.
  ada.WaitUntil("the city's music is back", [&] { return music() == MusicId::Main; });
  ada.WaitUntil("the gang attacks her", [] { return PlayerBehavior::MyPlayer()->health() < 90; }, 90);
  TurnToNearestEnemy(ada);
  ada.Picture("gang");
}

/// Who lets his gun fire by itself has no button for it.
TOUR(AutoFireInTheStreets) {
  // One kind of target: the name for the failure message, how to find it, and whether automatic
  // fire should hurt it. A plain function pointer holds the finder, so the lambdas may capture
  // nothing, and their written return type turns different classes into the same Mortal pointer.
  struct Row {
    const char* who;
    Mortal* (*find)();
    bool isShot;
  };
  Player ada = tour.Veteran({.scene = "Level1"});
  ada.Read([] { CustomiseSettings::AutoFire = true; });
  WaitForFullStreets(ada);
  for (const Row& row :
       {Row{"a passer-by",
            []() -> Mortal* {
              const auto& people = Scenes::Find<MobSpawner>()->enemies;
              // The result is used without a check for the end of the list, so somebody timid must
              // be among those spawned.
              return std::ranges::find_if(people, [](const auto& one) { return one->isTimid; })->Get();
            },
            false},
        {"a zombie", []() -> Mortal* { return Scenes::Find<FakeZombieManager>()->zombieList[0].Get(); }, true},
        {"a dummy", []() -> Mortal* { return Scenes::Find<DummyController>()->enemyBehavior.Get(); }, true}}) {
    const Mortal* target = ada.Ask(row.find);
    const auto health = [&] { return target->health(); };
    // Read before she travels there, since the gun may go off as soon as the target is in front of
    // her.
    const int before = ada.Ask(health);
    TravelTo(ada, ada.Ask([&] { return target->object.PointToWorld({0, 0, 4}); }));
    tour.Wait(1);
    ada.TurnTo([&] { return target->object.Position() + Vector3::Up; });
    tour.Wait(1);
    // Works in both directions: a passer-by who loses health fails the row, and so does a zombie
    // or dummy who loses none.
    EXPECT_EQ(ada.Ask(health) < before, row.isShot) << row.who;
  }

  // Automatic fire is still on, now with a rocket at 3 instead of 4 from the dummy. Full health at
  // the end also needs the rows before to have left her unhurt.
  Hand(ada, "Weapon_Rocket01");
  TravelTo(ada, ada.Ask([] { return Scenes::Find<DummyController>()->object.PointToWorld({0, 0, 3}); }));
  tour.Wait(1);
  ada.TurnTo([] { return Scenes::Find<DummyController>()->object.Position() + Vector3::Up; });
  tour.Wait(1);
  EXPECT_EQ(ada.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 100) << "no dummy is worth her life";
}

/// Their muzzles reach past whoever stands that close.
TOUR(ZombieAtArmsLength) {
  Player ada = tour.Veteran({.scene = "Level1"});
  for (const char* gun : {"Weapon_Crossbow01", "Weapon_Dart01", "Weapon_Rocket01"}) {
    Hand(ada, gun);
    FakeZombie* zombie = ada.Ask([] { return Scenes::Find<FakeZombieManager>()->zombieList[0].Get(); });
    // The check below compares with full health and not with an earlier reading. It therefore
    // counts on the zombie being whole again for each gun, or a hit by the last one would pass for
    // a hit by this one.
    ada.Read([&] { zombie->Init(); });
    TravelTo(ada, ada.Ask([&] { return zombie->object.PointToWorld({0, 0, 1}); }));
    tour.Wait(1);
    ada.TurnTo([&] { return zombie->object.Position() + Vector3::Up * 1.1f; });
    ada.Press("Left Mouse");
    tour.Wait(0.5);
    EXPECT_LT(ada.Ask([&] { return zombie->health(); }), zombie->maxHealth()) << gun;
  }
}

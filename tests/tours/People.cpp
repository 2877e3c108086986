#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "match/GameController.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyBehavior.h"
#include "support/Tour.h"
#include "support/TourDriving.h"

TOUR(People) {
  const auto spawner = [] { return Scenes::Find<MobSpawner>(); };
  Player ada = tour.Veteran({.scene = "Crossing"});
  ada.WaitForSpawn();
  ada.WaitUntil("the streets are full", [&] { return std::ssize(spawner()->enemies) == spawner()->mostEnemies; }, 8);
  tour.Wait(3);
  ada.TurnTo(Vector3{0, 1.5f, 10});
  ada.Picture("crossing");

  const auto nearest = [&] {
    return std::ranges::min(spawner()->enemies, {}, [](const Ref<EnemyBehavior>& enemy) {
             return Distance(enemy->object.Position(), PlayerBehavior::MyPlayer()->object.Position());
           })->object.Position();
  };
  ada.WaitUntil("somebody comes by", [&] { return Distance(nearest(), PlayerBehavior::MyPlayer()->object.Position()) < 7; });
  ada.TurnTo([&] { return nearest() + Vector3::Up; });
  ada.Picture("passer-by");

  ada.WalkTo({0, 0, -24}, 0.5f);
  ada.Tap("car door");
  ada.WaitUntil("she drives", [] { return PlayerBehavior::MyPlayer()->inCar; });
  tour.Wait(1);
  ada.Read([] { Scenes::FindObject("dummy")->SetPosition({2, 0, 8}); });
  DriveThrough(tour, ada, {{2, 0, 0}, {2, 0, 40}}, 45, [] {});
  Halt(ada);
  ada.Read([] {
    EXPECT_LE(Scenes::FindObject("dummy")->Find<EnemyBehavior>()->health(), 50) << "she ran it over";
    EXPECT_TRUE(std::ranges::any_of(Scenes::Find<FakeZombieManager>()->zombieList,
                                    [](const Ref<FakeZombie>& zombie) { return zombie->isDead(); }));
  });
  ada.Picture("zombies");
}

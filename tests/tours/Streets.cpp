/*
 * Leads one player through a day in the city: she drives through a lamp, crashes into a house,
 * climbs out of the sea, gets wanted by the police, dies and comes back. The scenes share her
 * state and need their order: the first puts her into the car that the crash uses up and leaves,
 * and the police must be after her before she dies. Places and speeds are set directly in the
 * game, while boarding, leaving and climbing go through taps and keys as a player would do them.
 */
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyBehavior.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "vehicles/cars/CarBehavior.h"
#include "world/objects/Obstacles.h"

namespace {

PlayerBehavior& Ada() { return *PlayerBehavior::MyPlayer(); }
// To be called only while she sits in a vehicle that is a CarBehavior, as the result of the cast
// is dereferenced at once.
CarBehavior& OwnCar() { return *dynamic_cast<CarBehavior*>(Ada().CurrentCar().Get()); }

/// The nearest lamp of a vertical street.
DestroyableObstacle* LampNearby() {
  std::vector<Ref<DestroyableObstacle>> things = Scenes::FindAll<DestroyableObstacle>();
  std::erase_if(things, [](const Ref<DestroyableObstacle>& thing) {
    // The remainder is the signed distance to the nearest multiple of the pitch. A lamp 16 before
    // a crossing and one 16 behind it both give 16 and pass the test for 15 to 17.
    const float along = std::abs(std::remainder(thing->object.Position().z, CityPlan::pitch));
    return thing->meshRenderer->WorldBounds().extents.y < 2 || along < 15 || along > 17;
  });
  // At least one lamp must have passed the filter, since std::ranges::min needs a range that is
  // not empty.
  return std::ranges::min(things, {},
                          [](const Ref<DestroyableObstacle>& thing) {
                            return Distance(thing->object.Position(), Ada().object.Position());
                          })
      .Get();
}

void HurlCar(Vector3 place, Vector3 velocity) {
  // The velocity gives the direction too, so the car always flies nose first.
  OwnCar().object.SetPose(place, Quaternion::Look(velocity));
  OwnCar().rigidCar->SetVelocity(velocity);
}

void DriveThroughALamp(Tour& tour, Player ada) {
  ada.Read([] { Ada().object.SetPosition({CityPlan::Street(1) + 2.6f, 0.2f, CityPlan::Street(4) + 26}); });
  tour.Wait(1);
  ada.Tap("car door");
  ada.WaitUntil("she drives", [] { return Ada().inCar; });
  tour.Wait(1);
  const DestroyableObstacle* lamp = ada.Ask(LampNearby);
  const auto stands = [&] { return lamp->meshRenderer->IsEnabled(); };
  const Vector3 place = ada.Ask([&] { return lamp->object.Position(); });

  // Starting 7 before the lamp at a speed of 18, the car is there after about 0.4, well within the
  // limit of 1 below.
  ada.Read([&] { HurlCar(place + Vector3{0, 0.2f, -7}, {0, 0, 18}); });
  ada.WaitUntil("the lamp is gone", [&] { return !stands(); }, 1);
  ada.Picture("through a lamp");
  // A lamp must give way: the car keeps most of its speed and all of its health.
  EXPECT_GT(ada.Ask([] { return OwnCar().GetCurrentSpeed(); }), 45);
  EXPECT_EQ(ada.Ask([] { return OwnCar().health() == OwnCar().maxHealth(); }), true);
}

void CrashIntoAHouse(Player ada) {
  const Vector3 front = CityPlan::plaza + Vector3{12, 0.2f, -6};
  ada.Read([&] { HurlCar(front, {0, 0, 22}); });
  // The health was still full after the lamp, so what is missing now was taken by the house.
  ada.WaitUntil("the crash costs something", [] { return OwnCar().health() < OwnCar().maxHealth(); }, 2);
  ada.Picture("crash");
  Halt(ada);
  ada.Press("E");
  ada.WaitUntil("she is out", [] { return !Ada().inCar; });
}

void ClimbOutOfTheSea(Player ada) {
  const float ladder = CityPlan::Street(7) + CityPlan::pitch / 2 + 8;
  ada.Read([&] { Ada().object.SetPosition({ladder, CityPlan::waterLevel + 0.5f, -CityPlan::shore - 5}); });
  ada.WaitUntil("she swims", [] { return Ada().inWater(); }, 4);
  // The point lies straight ahead of her, at the same x and 2 inland, so that W alone brings her
  // to the ladder and up.
  ada.TurnTo(Vector3{ladder, 0, -CityPlan::shore + 2});
  ada.Picture("ladder");
  ada.KeyDown("W");
  // Height alone could be reached in the middle of the climb, so she must stand on something as
  // well.
  ada.WaitUntil("she is on the quay", [] { return Ada().object.Position().y > 0 && Ada().isGrounded(); }, 15);
  ada.KeyUp("W");
}

void MeetThePolice(Player ada) {
  const auto policemen = [] {
    // A copy, since the next line throws people out of it and the spawner has to keep its own.
    std::vector<Ref<EnemyBehavior>> people = Scenes::Find<MobSpawner>()->enemies;
    std::erase_if(people, [](const Ref<EnemyBehavior>& one) { return !one->isPolice; });
    return people;
  };
  ada.WaitUntil("a policeman is near", [&] { return !policemen().empty(); }, 20);
  ada.Read([&] {
    // The list is made anew, and front() relies on the policeman just waited for.
    const Ref<EnemyBehavior> one = policemen().front();
    // She is put 8 ahead of him along his own direction, before his face and not behind his back.
    Ada().object.SetPosition(one->object.Position() + 8 * one->object.Forward());
    one->GiveDmgs();
  });
  ada.WaitFor("StreetPeople/Wanted", 5);
  ada.Picture("wanted");
}

}  // namespace

TOUR(Streets) {
  Player ada = tour.Veteran({.scene = "Level1"});
  DriveThroughALamp(tour, ada);
  CrashIntoAHouse(ada);
  ClimbOutOfTheSea(ada);

  MeetThePolice(ada);

  const Vector3 grave = ada.Place();
  ada.Read([] { Ada().DieBy(); });
  ada.WaitUntil("she is back", [] { return !Ada().isDead(); }, 12);
  EXPECT_GT(Distance(ada.Place(), grave), 70) << "in another street";
  EXPECT_TRUE(ada.Ask([] { return Ada().IsImmortal(); }));
  ada.WaitUntil("nobody there has seen her before", [] {
    const auto& enemies = Scenes::Find<MobSpawner>()->enemies;
    // An empty list would pass none_of at once, so there must be people about before their calm
    // means anything.
    return !enemies.empty() && std::ranges::none_of(enemies, [](const Ref<EnemyBehavior>& enemy) {
      return enemy->isPolice && enemy->isAggressive;
    });
  });
  tour.Wait(1);
  ada.Picture("back");
}

/*
 * Tries out the things in the city that move or act on a player, and the switches of a small scene
 * of their own. The tours do not depend on each other: each starts its own players, brings them to
 * an object with Put, TakeTheWheel or a walk, and then waits for a state or compares one. The
 * lambdas given to Ask, Read and WaitUntil look things up in the player's game, where Me, Beside
 * and Nearest find the player and the objects around. Things that run in cycles are first caught
 * in a known phase, so that what follows has time to happen.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Light.h"
#include "engine/picture/Picture.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/Particles.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/CustomiseSettings.h"
#include "match/GameController.h"
#include "npc/traffic/StreetDriver.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "vehicles/cars/CarBehavior.h"
#include "world/atmosphere/PauseParticle.h"
#include "world/city/DistrictDetector.h"
#include "world/objects/Doors.h"
#include "world/objects/Lifts.h"
#include "world/objects/NavigationByPoints.h"
#include "world/objects/Obstacles.h"
#include "world/objects/Triggers.h"
#include "world/objects/Walkers.h"
#include "world/objects/ZipLine.h"

/// All that moves in the city or does something to who comes near, but for what Tour.City passes on its way.
namespace fittings {

// Needs a spawned player, as the pointer is dereferenced without a check.
PlayerBehavior& Me() { return *PlayerBehavior::MyPlayer(); }
// The offset is in the object's own frame, so it turns with the object. Without one, the result is
// the object's position.
Vector3 Beside(const char* name, Vector3 way = {}) { return Scenes::FindObject(name)->PointToWorld(way); }

template <typename T>
T& Nearest(Among among = Among::Active) {
  // Measures from the player in whose game it runs, so the answer changes as she moves. There must
  // be at least one T, because the minimum of an empty range is undefined.
  return *std::ranges::min(Scenes::FindAll<T>(among), {},
                           [](const Ref<T>& one) { return Distance(one->object.Position(), Me().object.Position()); });
}

Player InTheCity(Tour& tour) { return tour.Veteran({.scene = "Level1", .width = 960, .height = 540}); }

/// In place of a long walk.
void Put(Tour& tour, Player player, const std::function<Vector3()>& place) {
  // The place is worked out inside the player's game, so it may use Beside and Nearest.
  // ResetFlyDown comes in the same call as the move.
  player.Read([&] {
    Me().object.SetPosition(place());
    Me().tController->ResetFlyDown();
  });
  tour.Wait(1);
}

void TakeTheWheel(Tour& tour, Player player, const char* vehicle) {
  // Two units to the side of the vehicle in its own frame, and slightly above the ground, however
  // the vehicle is turned.
  Put(tour, player, [&] { return Beside(vehicle, {-2, 0.2f, 0}); });
  player.Tap("car door");
  player.WaitUntil("she drives", [] { return Me().inCar; });
  tour.Wait(1);
}

bool AllAre(const std::vector<Ref<Animator>>& deer, const char* state) {
  // Compares the state on layer 0. An empty list counts as true.
  return std::ranges::all_of(deer, [&](const Ref<Animator>& one) { return one->StateName(0) == state; });
}

TOUR(DeerPark) {
  Player ada = InTheCity(tour);
  const Vector3 park = ada.Ask([] { return Scenes::FindObject("Sleigh")->Parent()->Position(); });
  const auto stags = [] { return Scenes::Find<DearMover>()->dearMoversAnims; };
  Put(tour, ada, [&] { return park + Vector3{0, 0, 21}; });
  ada.Read([] {
    // Casts a ray along each stretch of every path, half a unit above it. Points are offsets from
    // the parent's position, and the ray is as long as the stretch, so it ends at the next point.
    // A path with fewer than two points has no stretch to test.
    for (const Ref<NavigationBySeveralPoints>& mover : Scenes::FindAll<NavigationBySeveralPoints>())
      for (std::size_t i = 1; i < mover->path.size(); ++i) {
        const Vector3 from = mover->parent->Position() + mover->path[i - 1].point + Vector3::Up * 0.5f;
        const Vector3 way = mover->path[i].point - mover->path[i - 1].point;
        const RayHit hit = Physics::CastRay(from, way, way.Length(), GameLayers::CameraMask);
        // The sleigh itself may be hit. Anything else on the camera mask would stand in the way.
        EXPECT_TRUE(!hit || hit.collider->object.name == "Sleigh") << "in the way of " << mover->object.name;
      }
    const Particles& balloons = *Scenes::Find<PauseParticle>()->object.Find<Particles>();
    // The particles must be there although the system is not playing.
    EXPECT_GE(balloons.Count(), 3);
    EXPECT_FALSE(balloons.IsPlaying());
  });

  // Seeing them run and then rest catches the beginning of a rest, which leaves time for the
  // pictures and for stepping onto the sleigh.
  ada.WaitUntil("the stags run", [&] { return AllAre(stags(), "Go"); }, 20);
  ada.WaitUntil("they rest", [&] { return AllAre(stags(), "Graze"); }, 45);
  ada.TurnTo(park + Vector3{4, 1.5f, 17});
  ada.Picture("stop");
  ada.WalkTo("Sleigh", 0.4f);
  ada.WaitUntil("they run again", [&] { return AllAre(stags(), "Go"); }, 10);
  ada.TurnTo(park + Vector3{20, 0, 0});
  ada.Picture("ride");
  ada.WaitUntil("she has been all round", [&] { return AllAre(stags(), "Graze"); }, 45);
  // She has not walked since she got on, so being within one unit of the sleigh shows that it
  // carried her round.
  EXPECT_LT(ada.Ask([] { return Distance(Me().object.Position(), Beside("Sleigh")); }), 1);

  Put(tour, ada, [] { return Beside("herd", {-2.5f, 0.1f, 10}); });
  ada.TurnTo(ada.Ask([] { return Beside("herd", {0, 0.6f, 2}); }));
  ada.Picture("herd");
  ada.Read([] {
    // Animals that belong to a StreetDriver are left out. The cart's team below shows why: it
    // grazes while the cart stands.
    for (const Ref<AnimatorWalkEnabler>& walker : Scenes::FindAll<AnimatorWalkEnabler>())
      if (!walker->object.FindAbove<StreetDriver>()) EXPECT_EQ(walker->object.Find<Animator>()->StateName(0), "Go");
    // Counted after she has turned to the herd, so the limit applies to a view with the animals in
    // it.
    EXPECT_LT(Picture::DrawCalls(), 300);
  });

  const auto team = [] { return Scenes::Find<SleighDeerContoller>()->deerAnimators; };
  TakeTheWheel(tour, ada, "_cart_deer");
  EXPECT_TRUE(ada.Ask([&] { return AllAre(team(), "Graze"); }));
  const float x = CityPlan::Street(4), z = CityPlan::Street(7);
  DriveThrough(tour, ada, {{x, 0, z}, {x + 30, 0, z}}, 35);
  // Checked before Halt, while the cart is still rolling.
  EXPECT_TRUE(ada.Ask([&] { return AllAre(team(), "Go"); }));
  ada.Picture("cart");
  Halt(ada);
  ada.Press("E");
  ada.WaitUntil("she is out", [] { return !Me().inCar; });
  ada.WalkTo(ada.Ask([] { return Beside("_cart_deer", {-4, 0, 3}); }));
  ada.TurnTo([] { return Beside("_cart_deer", {0, 1, 0}); });
  ada.Picture("parked cart");
}

TOUR(Lifts) {
  Player ada = InTheCity(tour);
  // One sign for each boom, in the order they are found: "|" when its right axis points almost
  // straight up, "-" otherwise. So "-|" means that the first is down and the second is up.
  const auto boomsUp = [] {
    std::string up;
    for (const Ref<AnimationOnTrigger>& boom : Scenes::FindAll<AnimationOnTrigger>())
      up += boom->object.Child("Boom")->Right().y > 0.9f ? "|" : "-";
    return up;
  };
  const auto height = [] { return Scenes::Find<AutomaticElevator>()->Percent(); };
  // Places are taken from the parent, which stays put while the elevator moves.
  const auto atTheShaft = [](Vector3 way) { return Scenes::FindObject("elevator")->Parent()->PointToWorld(way); };
  Put(tour, ada, [&] { return atTheShaft({1, 0.1f, -6}); });
  // The middle of the way leaves time to ask about the booms before it arrives. Both must be down
  // while it moves.
  ada.WaitUntil("the elevator is on its way", [&] { return height() > 0.3f && height() < 0.7f; });
  EXPECT_EQ(ada.Ask(boomsUp), "--");
  ada.WaitUntil("it opens to the roof", [&] { return boomsUp() == "-|" && height() == 1; });
  // The elevator is at the roof now, so she walks in underneath it and it comes down on her.
  ada.WalkTo(ada.Ask([&] { return atTheShaft({}); }), 0.3f);
  ada.WaitUntil("it opens to the street", [&] { return boomsUp() == "|-" && height() == 0; });
  EXPECT_GT(ada.Place().y, 0) << "it has not pressed her into the ground";
  ada.WalkTo(ada.Ask([&] { return atTheShaft({0, 0, -6}); }));
  ada.TurnTo(ada.Ask([&] { return atTheShaft({0, 1.5f, 0}); }));
  ada.Picture("elevator");

  // Height within the parent: 0 at the bottom, topPoint.y at the top.
  const auto cabin = [] { return Scenes::Find<lift>()->object.LocalPosition().y; };
  const auto atTheLift = [](Vector3 way) { return Scenes::Find<lift>()->object.Parent()->PointToWorld(way); };
  const float top = ada.Ask([] { return Scenes::Find<lift>()->topPoint.y; });
  Put(tour, ada, [&] { return atTheLift({0, 0.1f, -5}); });
  // Waiting for it to leave before waiting for it to be down makes sure that it has only just
  // arrived, and does not go while she is walking to it.
  ada.WaitUntil("the lift has left", [&] { return cabin() > 3; });
  ada.WaitUntil("it is down", [&] { return cabin() == 0; });
  ada.TurnTo(ada.Ask([&] { return atTheLift({0, 2, 0}); }));
  ada.Picture("lift");
  ada.WalkTo(ada.Ask([&] { return atTheLift({}); }), 0.4f);
  ada.WaitUntil("she is up", [&] { return cabin() > top - 0.001f; });
  // Six units to the far side, while the way in was from the near side. Her height must then be
  // above the top of the lift's way.
  ada.WalkTo(ada.Ask([&] { return atTheLift({0, 0, 6}); }));
  EXPECT_GT(ada.Place().y, top);
  ada.Picture("roof");
  ada.WaitUntil("the lift has left", [&] { return cabin() < 3; });
  ada.WaitUntil("it is up again", [&] { return cabin() > top - 0.001f; });
  ada.WalkTo(ada.Ask([&] { return atTheLift({}); }), 0.4f);
  ada.WaitUntil("she is down", [&] { return cabin() == 0; });
  // Gives any damage from a fall time to show before her health is read.
  tour.Wait(1.1);
  EXPECT_TRUE(ada.Ask([] { return Me().health() == Me().maxHealth(); })) << "a ride down is no fall";
}

TOUR(ZipLines) {
  Player ada = InTheCity(tour);
  // Each start is an offset in the frame of its zip line, from which she can walk to the line's
  // beginning.
  for (const auto& [district, before] : {std::pair("Towers", Vector3{7.5f, -1.2f, 0}), {"Hospital", {0, 0.1f, 4}}}) {
    const auto line = [&]() -> ZipLine& {
      // Takes the highest line in the district. Lines elsewhere count as height 0, so the one
      // wanted must lie above that.
      return *std::ranges::max(Scenes::FindAll<ZipLine>(), {}, [&](const Ref<ZipLine>& one) {
        const Vector3 place = one->object.Position();
        return DistrictDetector::instance->GetCurrentDistrictName(place) == district ? place.y : 0;
      });
    };
    ada.Read([&] {
      const Vector3 from = line().object.Position(), way = line().endPoint->Position() - from;
      // Two rays, at 0.5 and 2 units above the line, for the room a hanging body takes. They begin
      // 2 units along and end 1 unit before the end point: on a line of 40 units they cover 2 to
      // 39.
      for (const float height : {0.5f, 2.0f}) {
        const RayHit hit = Physics::CastRay(from + way.Normalized() * 2 + Vector3::Up * height, way, way.Length() - 3,
                                            GameLayers::CameraMask);
        EXPECT_FALSE(hit) << "in the way from " << district << ": " << hit.point.x << ' ' << hit.point.z;
      }
    });
    Put(tour, ada, [&] { return line().object.PointToWorld(before); });
    ada.WalkTo(ada.Ask([&] { return line().object.Position(); }));
    ada.WaitUntil("she hangs on it", [] { return GameController::instance->useZipLine; }, 1);
    tour.Wait(2);
    ada.Picture(district);
    // Letting go is not enough, as she may still be in the air. She must stand on the ground too.
    ada.WaitUntil("she is down", [] { return !GameController::instance->useZipLine && Me().isGrounded(); }, 15);
    EXPECT_LT(ada.Place().y, 0.5f);
    EXPECT_TRUE(ada.Ask([] { return Me().health() == Me().maxHealth(); }));
    ada.Picture(Join("below ", district));
  }
}

TOUR(Doors) {
  Player ada = tour.Veteran({.scene = "Level1", .width = 960, .height = 540, .hasMouse = true});
  const auto door = []() -> DoorUnit& { return Nearest<DoorUnit>(); };
  // Builds a place for Put: three units before the first listed door that fits. The inner lambda
  // keeps a copy of the condition because it is called after this one has returned.
  const auto beforeOne = [](const std::function<bool(const DoorUnit&)>& fits) {
    return [fits] {
      const std::vector<Ref<DoorUnit>>& doors = DoorController::instance->listDoors;
      const auto found = std::ranges::find_if(doors, [&](const Ref<DoorUnit>& one) { return fits(*one); });
      if (found == doors.end()) throw std::runtime_error("the city has no such door");
      return (*found)->object.PointToWorld({0.3f, 0.1f, -3});
    };
  };
  Put(tour, ada, beforeOne([](const DoorUnit& one) { return one._doorIsBlocked; }));
  ada.Press("E");
  // A blocked door offers no prompt, and the key does not open it either. Nearest finds the same
  // door, as she has just been put before it.
  EXPECT_FALSE(ada.Sees("open door") || ada.Ask([&] { return door().isOpen; }));
  const Vector3 tower = ada.Ask([&] { return door().object.Position(); });
  ada.WalkTo(tower + Vector3{12, 0, 16});
  ada.TurnTo(tower + Vector3{3, 9, 0});
  ada.Picture("lighthouse");

  Put(tour, ada, beforeOne([](const DoorUnit& one) { return one.isOpen; }));
  ada.Press("E");
  // The door counts as shut once its collider is enabled as well, and the same goes for the open
  // door further down.
  ada.WaitUntil("it is shut", [&] { return !door().isOpen && door().collider->IsEnabled(); }, 1);

  // With this setting off there is no prompt, and a click or a tap on the door takes its place.
  ada.Read([] { CustomiseSettings::OpenDoorInterfaceButton = false; });
  ada.TurnTo([&] { return door().uiPivot->Position(); });
  EXPECT_FALSE(ada.Sees("open door"));
  ada.Picture("prompt");
  ada.Press("Left Mouse");
  ada.WaitUntil("a click has opened it", [&] { return door().isOpen && door().collider->IsEnabled(); }, 1);
  // First to the middle of the doorway, then straight through. A single walk from where she stands
  // could end at the frame.
  ada.WalkTo(ada.Ask([&] { return door().object.PointToWorld({0, 0, -1}); }), 0.3f);
  ada.WalkTo(ada.Ask([&] { return door().object.PointToWorld({0, 0, 2.5f}); }));
  EXPECT_TRUE(ada.Ask([] { return RoomTrigger::playerInRoom; }));

  Player bob = InTheCity(tour);
  Put(tour, bob, [&] { return door().object.PointToWorld({0, 0.1f, -2.5f}); });
  bob.TurnTo([&] { return door().uiPivot->Position(); });
  bob.Read([] { CustomiseSettings::OpenDoorInterfaceButton = false; });
  // The middle of a screen of 960 by 540, which is where the door is after the turn.
  bob.TapAt({480, 270});
  bob.WaitUntil("a tap has opened it", [&] { return door().isOpen; }, 1);
}

TOUR(StuntsInTheCity) {
  Player ada = InTheCity(tour);
  // x runs along the outer street, and aside is measured from the line of Street(0), both in the
  // frame of "outer street".
  const auto along = [&](float x, float aside) {
    return ada.Ask([&] { return Beside("outer street", {x, 0, CityPlan::Street(0) + aside}); });
  };
  const auto bringTheCarTo = [&](float x, float aside) {
    // A second point one unit further along gives the direction to face. The car is set down
    // slightly above the road and gets time to settle.
    const Vector3 place = along(x, aside), ahead = along(x + 1, aside);
    ada.Read([&] { Me().CurrentCar()->object.SetPose(place + Vector3::Up * 0.2f, Quaternion::Look(ahead - place)); });
    tour.Wait(1.5);
  };
  const auto fallen = [] { return std::ranges::count(Scenes::FindAll<ObjectFalls>(), true, &ObjectFalls::isFalls); };
  // Other obstacles are passed over by name. One barrier whose mesh is hidden is enough to make
  // this false.
  const auto barrierStands = [] {  // of both that it drives at
    return std::ranges::all_of(Scenes::FindAll<DestroyableObstacle>(), [](const auto& one) {
      return one->object.name != "barrier" || one->meshRenderer->IsEnabled();
    });
  };
  TakeTheWheel(tour, ada, "_car_hatch");
  bringTheCarTo(-200, -3);
  DriveThrough(tour, ada, {along(-125, -3)}, 90);
  ada.Picture("springboard");
  float highest = 0;
  // The height is sampled all through the drive, since the top of the jump would be missed by a
  // look at the end.
  DriveThrough(tour, ada, {along(-30, -3)}, 90, [&] { highest = std::max(highest, ada.Place().y); });
  EXPECT_GT(highest, 3);
  // An up axis above 0.9 means a tilt of less than about 26 degrees.
  EXPECT_GT(ada.Ask([] { return Me().CurrentCar()->object.Up().y; }), 0.9f) << "it lands on its wheels";
  Halt(ada);

  bringTheCarTo(-20, -7);
  DriveThrough(tour, ada, {along(10, -7)}, 50);
  DriveThrough(tour, ada, {along(26, -7)}, 50);
  ada.Picture("fallen post");
  EXPECT_EQ(ada.Ask(fallen), 1);
  DriveThrough(tour, ada, {along(50, -2), along(100, -1), along(115, -1)}, 60);
  ada.Picture("barrier");
  DriveThrough(tour, ada, {along(130, -1)}, 60);
  EXPECT_FALSE(ada.Ask(barrierStands));
  Halt(ada);

  // Takes the car away and waits before coming back. By then the post must stand again and the
  // barriers must be whole.
  bringTheCarTo(-200, -3);
  tour.Wait(6);
  bringTheCarTo(100, -1);
  EXPECT_EQ(ada.Ask(fallen), 0);
  EXPECT_TRUE(ada.Ask(barrierStands));
}

TOUR(WaterAndAcid) {
  Player ada = InTheCity(tour);
  // The water lies on the side of smaller z, so shore + 3 is on land and shore - 14 is well out in
  // it.
  const float x = CityPlan::Street(6), shore = -CityPlan::shore;
  Put(tour, ada, [&] { return Vector3{x, 0.2f, shore + 3}; });
  ada.WalkTo({x, 0, shore - 14});
  EXPECT_TRUE(ada.Ask([] { return Me().inWater(); }));
  ada.TurnTo({x, 0, shore});
  ada.Picture("slipway");
  ada.WalkTo({x, 0, shore + 3});
  EXPECT_FALSE(ada.Ask([] { return Me().inWater(); }));
  EXPECT_GT(ada.Place().y, 0);

  const Vector3 vat = ada.Ask([] { return Beside("deadly"); });
  Put(tour, ada, [&] { return vat + Vector3{0, 0, -8}; });
  ada.TurnTo(vat + Vector3::Up * 0.5f);
  ada.Picture("vat");
  // W stays down from here until she is in. At first something must hold her more than 5 units
  // from the middle; the jump then takes her to less than 3.5. With the vat at z 100 she stops
  // before 95 and ends beyond 96.5.
  ada.KeyDown("W");
  tour.Wait(1.5);
  EXPECT_LT(ada.Place().z, vat.z - 5) << "nobody strolls into it";
  ada.Press("Space");
  ada.WaitUntil("she is in it", [&] { return Me().object.Position().z > vat.z - 3.5f; }, 3);
  ada.KeyUp("W");
  ada.WaitUntil("it has killed her", [] { return Me().isDead(); }, 2);
  tour.Wait(1);
  ada.Picture("dead");
  ada.WaitUntil("she lives again", [] { return !Me().isDead(); });
  // Three more seconds show that she stays alive, and does not come back to life where the acid
  // kills her again.
  tour.Wait(3);
  EXPECT_FALSE(ada.Ask([] { return Me().isDead(); }));
}

TOUR(Switches) {
  Player ada = tour.Newcomer({.scene = "Switches"});
  tour.Wait(2.5);
  const auto ballHeight = [] { return Beside("coltabu ball").y; };
  EXPECT_NEAR(ada.Ask(ballHeight), 1.58f, 0.1f);
  // Three times darker and once brighter leaves two steps down. Each step halves the light: 1/2,
  // 1/4, 1/8, and back to 1/4. Turning the colliders off in between lets the ball drop from about
  // 1.58 to 0.4.
  for (const char* button : {"Darker", "Darker", "Colliders off", "Darker", "Brighter"}) ada.Tap(button);
  tour.Wait(2);
  EXPECT_FLOAT_EQ(ada.Ask([] { return Light::Sun()->intensity; }), Light::defaultIntensity / 4);
  EXPECT_NEAR(ada.Ask(ballHeight), 0.4f, 0.1f);
  ada.Picture("dusk");
}

}  // namespace fittings

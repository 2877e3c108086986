/*
 * Plays scripted players through rides on the track and checks what their games show of it. Checks
 * are lambdas handed to Ask, WaitUntil or Read, which run in the game of the player named, so
 * TheVan, Myself and MyRide mean that player's own copy of the world. Tests with several players
 * join the room of OnTheTrack and reach their seats by WalkToDoor, while TakeAlone seats a single
 * player for the stunts. Stages build on each other: the seats, positions and damage that one
 * leaves behind are the start of the next, so their order matters.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/storage/settings.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/windows/WalkWindow.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "missions/events/LoopDetector.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// The van is looked up anew at each call, in the scene of whichever game runs the lambda; through
// cleo.Ask it is her copy that is tested, not the driver's.
CarBehavior& TheVan() { return *Scenes::FindObject("vehicles")->Child("_car_van")->Find<CarBehavior>(); }
PlayerBehavior& Myself() { return *PlayerBehavior::MyPlayer(); }
// This is for a player who is seated: the lambdas below ask it before he gets out.
EntityBehavior& MyRide() { return *Myself().CurrentCar(); }
bool IsRiding() { return Myself().inCar; }

TourStart OnTheTrack() { return {.scene = "Track", .room = "track", .mode = TypeGame::normal}; }

// A side of -1 gives the door at negative local x, 1 the one opposite. The car comes as a
// function, so that it is resolved inside the walking player's own game.
void WalkToDoor(Player player, const std::function<EntityBehavior&()>& car, float side = -1) {
  // He goes first to a point beside and behind the door, then along the flank to it. With side -1
  // that is local (-2.4, 0, -3.6), then (-1.9, 0, 0), so he does not cut through the body of the
  // car.
  player.WalkTo(player.Ask([&] { return car().object.PointToWorld({2.4f * side, 0, -3.6f}); }));
  player.WalkTo(player.Ask([&] { return car().object.PointToWorld({1.9f * side, 0, 0}); }), 0.5f);
  player.WaitFor("car door");
}

// Sixteen places: two on the straight, then seven for each of two half circles with radius 45.
std::vector<Vector3> ALap() {
  std::vector<Vector3> places{{45, 0, -15}, {45, 0, 25}};
  // An end of -1 mirrors the whole half circle through the origin. The first runs from (45, 0, 60)
  // to (-45, 0, 60), the second from (-45, 0, -60) to (45, 0, -60), which leads back to the first
  // place.
  for (const float end : {1.0f, -1.0f})
    for (int angle = 0; angle <= 180; angle += 30)
      places.push_back((Quaternion::Euler(0, -static_cast<float>(angle), 0) * Vector3{45, 0, 0} + Vector3{0, 0, 60}) *
                       end);
  return places;
}

/// Somebody who plays offline and steers in that way gets into that vehicle.
Player TakeAlone(Tour& tour, const char* id, TypeControlCar steering) {
  Player player = tour.Veteran({.scene = "Track"});
  player.Ask(
      [=] { return static_cast<int>(settings::typeControlerCar = steering); });  // the track has no options window
  // It captures the id by reference, which is enough because it is used only before this function
  // returns.
  const auto vehicle = [&]() -> EntityBehavior& {
    return *Scenes::FindObject("vehicles")->Child(id)->Find<EntityBehavior>();
  };
  // Seven behind the vehicle is a start from which WalkToDoor can come up along its side, wherever
  // the player has spawned.
  player.WalkTo(player.Ask([&] { return vehicle().object.PointToWorld({0, 0, -7}); }));
  WalkToDoor(player, vehicle);
  player.Tap("car door");
  player.WaitUntil("he drives", IsRiding);
  tour.Wait(1);
  return player;
}

}  // namespace

TOUR(Drive) {
  tour.SetDelay(0.1);
  tour.SetPhoneLinks();
  Player ada = tour.Veteran(OnTheTrack()), bob = tour.Veteran(OnTheTrack());
  ada.Picture("paddock");
  WalkToDoor(ada, TheVan);
  WalkToDoor(bob, TheVan, 1);
  // Both hold the key over the same 1.5 seconds, so the test does not settle in advance who gets
  // the wheel. It asks afterwards and names driver and passenger accordingly.
  for (Player player : {bob, ada}) player.KeyDown("E");
  tour.Wait(1.5);
  for (Player player : {bob, ada}) player.KeyUp("E");
  ASSERT_TRUE(ada.Ask(IsRiding) && bob.Ask(IsRiding));
  const bool adaDrives = ada.Ask([] { return Myself().IsDriver(); });
  Player driver = adaDrives ? ada : bob, passenger = adaDrives ? bob : ada;
  EXPECT_FALSE(passenger.Ask([] { return Myself().IsDriver(); }));

  // A jump is a step that differs much from the one before.
  Vector3 place = passenger.Place(), step;
  // The clock starts together with the first place, so the first step is measured over the right
  // span.
  double time = tour.Time();
  float worst = 0;
  DriveThrough(tour, driver, ALap(), 75, [&] {
    // Places are sampled at uneven intervals, so the way is divided by the frames that have
    // passed: 1.5 units in 3 frames is a step of 0.5. Without this a late sample would look like a
    // jump.
    const auto frames = static_cast<float>((tour.Time() - std::exchange(time, tour.Time())) / tour.frameSeconds);
    const Vector3 now = passenger.Place(), next = (now - std::exchange(place, now)) / frames;
    // The exchange hands back the former step while it stores the new one. Steps of 0.5 and then
    // 0.6 in the same direction differ by 0.1, which is within the limit below.
    worst = std::max(worst, Distance(next, std::exchange(step, next)));
  });
  EXPECT_LT(worst, 0.15f);
  driver.Picture("driving");
  passenger.Picture("riding along");
  Halt(driver);

  Player cleo = tour.Veteran(OnTheTrack());
  // The id is read in the driver's game and compared in cleo's, since a view id names the same
  // player in both. She joined after they sat down, so the seats must reach her as state and not
  // as an event she witnessed.
  const int driverView = driver.Ask([] { return Myself().viewId(); });
  cleo.WaitUntil("she sees both in their seats",
                 [&] { return TheVan().playersCount() == 2 && TheVan().getMainHuman()->viewId() == driverView; });
  cleo.TurnTo(driver);
  cleo.Picture("a late joiner");

  passenger.Press("E");
  passenger.WaitUntil("he is out", [] { return !IsRiding(); });
  passenger.WaitUntil(
      "his quick slots are back",
      [] {
        // Two empty pointers would compare equal, so the second half demands that the panel really
        // exists.
        return WalkWindow::instance->slotSelector->Parent() == WalkWindow::instance->leftInterfaceWalk.Get() &&
               WalkWindow::instance->leftInterfaceWalk;
      },
      3);
  // The spot is fixed in the driver's game before he moves: 14 ahead of the van, in the line he
  // will drive along.
  const Vector3 ahead = driver.Ask([] { return MyRide().object.PointToWorld({0, 0, 14}); });
  // He first passes the front corner at the side, then steps into the lane, so that his way does
  // not lead through the van.
  passenger.WalkTo(passenger.Ask([] { return TheVan().object.PointToWorld({2, 0, 5}); }));
  passenger.WalkTo(ahead, 0.3f);
  tour.Wait(0.5);
  driver.KeyDown("W");
  passenger.WaitUntil("he is run over", [] { return Myself().health() < Myself().maxHealth(); }, 6);
  driver.KeyUp("W");
  driver.WaitUntil("he stands still", [] { return MyRide().GetCurrentSpeed() == 0; });
  driver.Press("E");
  driver.WaitUntil("he is out", [] { return !IsRiding(); });
  for (Player player : {driver, passenger})
    player.WalkTo(player.Ask([] {
      // In the van's own coordinates the sign of x tells on which side he stands. From local (2,
      // 0, 1) he walks straight out to (9, 0, 1), and never has to cross the van.
      const Vector3 place = TheVan().object.PointToLocal(Myself().object.Position());
      return TheVan().object.PointToWorld({place.x > 0 ? 9.0f : -9.0f, 0, place.z});
    }));

  const auto shootUntil = [&](const std::function<bool()>& isDone) {
    // The condition is asked before each burst, so nothing is fired if it holds already. Forty
    // bursts of 0.3 seconds with pauses of 0.2 make 20 seconds of waiting at most, besides the
    // turning.
    for (int burst = 0; burst < 40 && !driver.Ask(isDone); ++burst) {
      for (Player player : {driver, passenger})
        player.TurnTo([] { return TheVan().object.Position() + Vector3::Up * 0.7f; });
      for (Player player : {driver, passenger}) player.KeyDown("Left Mouse");
      tour.Wait(0.3);
      for (Player player : {driver, passenger}) player.KeyUp("Left Mouse");
      tour.Wait(0.2);
    }
    // It is asked once more because the loop may have ended with the fortieth burst, whose effect
    // nobody has checked yet.
    return driver.Ask(isDone);
  };
  // Below three tenths, without a division: of 1000 points 299 pass, as 2990 < 3000, and 300 do
  // not.
  EXPECT_TRUE(shootUntil([] { return TheVan().health() * 10 < TheVan().maxHealth() * 3; }));
  tour.Wait(1);
  driver.Picture("smoke");
  // This one is an assertion, as all that follows needs a wreck.
  ASSERT_TRUE(shootUntil([] { return TheVan().isDead(); }));
  tour.Wait(0.3);
  driver.Picture("wreck");
  for (Player player : {passenger, cleo}) player.WaitUntil("he sees the wreck", [] { return TheVan().isDead(); }, 2);
  // After this span the van must be whole again in all three games, not only in that of the one
  // who shot it.
  tour.Pass(33);
  for (Player player : {ada, bob, cleo})
    EXPECT_TRUE(player.Ask([] { return !TheVan().isDead() && TheVan().health() == TheVan().maxHealth(); }));

  // Driving it shows that the restored van can be used and does not merely look intact.
  WalkToDoor(cleo, TheVan);
  cleo.Press("E");
  cleo.WaitUntil("she drives", [] { return Myself().IsDriver(); });
  DriveThrough(tour, cleo, {{50, 0, -30}}, 40);
  Halt(cleo);

  bob.Tap("call car");
  // The manager knows the car of its own player, so bob gives the id and ada finds the same car by
  // it.
  const int own = bob.Ask([] { return PrivateCarManager::instance->currentCar()->viewId(); });
  // Existing is not enough: the car must also be higher than -1 in her game.
  ada.WaitUntil("she sees his own car", [&] { return NetView::Find(own)->object.Position().y > -1; }, 3);
  const auto hisOwn = []() -> EntityBehavior& { return *PrivateCarManager::instance->currentCar(); };
  WalkToDoor(bob, hisOwn);
  bob.Picture("own car");
  bob.Press("E");
  bob.WaitUntil("he drives it", [] { return Myself().IsDriver() && MyRide().privateCar; });
  tour.Wait(1);
  bob.Press("E");
  bob.WaitUntil("it is on his map again", [&] { return hisOwn().object.Find<MapItem>()->IsEnabled(); }, 3);
}

TOUR(DriveBy) {
  Player ada = tour.Veteran(OnTheTrack()), bob = tour.Veteran(OnTheTrack()), cleo = tour.Veteran(OnTheTrack());
  WalkToDoor(ada, TheVan);
  WalkToDoor(bob, TheVan, 1);
  // Here the order is forced, unlike in the test above: ada sits before bob presses his key, so
  // she has the wheel and he is human 1.
  for (Player player : {ada, bob}) {
    player.Press("E");
    player.WaitUntil("he sits", IsRiding);
  }
  // She goes along the flank at a distance of 3 and only then in front of the van, where bob can
  // hit her.
  cleo.WalkTo(cleo.Ask([] { return TheVan().object.PointToWorld({3, 0, -5}); }));
  cleo.WalkTo(cleo.Ask([] { return TheVan().object.PointToWorld({3, 0, 5}); }));
  cleo.WalkTo(cleo.Ask([] { return TheVan().object.PointToWorld({2, 0, 14}); }));
  bob.TurnTo(cleo);
  bob.KeyDown("Left Mouse");
  // This reads bob's weapon as it is in cleo's game, so it proves that his shot is shown to her,
  // apart from the damage it does.
  cleo.WaitUntil(
      "she sees him fire", [] { return TheVan().getHuman(1)->object.FindBelow<BaseWeapon>()->lastStart; }, 2);
  cleo.WaitUntil("the passenger has hit her", [] { return Myself().health() < Myself().maxHealth(); }, 3);
  bob.Picture("passenger");
  bob.KeyUp("Left Mouse");

  const auto pickup = []() -> EntityBehavior& {
    return *Scenes::FindObject("vehicles")->Child("_car_pickup")->Find<EntityBehavior>();
  };
  ada.Press("E");
  ada.WaitUntil("she is out", [] { return !IsRiding(); });
  // Back along the van's side first, so that the way to the other vehicle does not start through
  // the van.
  ada.WalkTo(ada.Ask([] { return TheVan().object.PointToWorld({-2.4f, 0, -7}); }));
  ada.WalkTo(ada.Ask([&] { return pickup().object.PointToWorld({0, 0, -7}); }));
  WalkToDoor(ada, pickup);
  ada.Press("E");
  ada.WaitUntil("she drives", [] { return Myself().IsDriver(); });
  tour.Wait(2);
  // Bob has hurt her already, so a comparison with her full health would succeed at once. What she
  // has left now is the mark that the next hit must undercut.
  const int health = cleo.Ask([] { return Myself().health(); });
  ada.TurnTo(cleo);
  ada.KeyDown("Left Mouse");
  cleo.WaitUntil("the car's gun has hit her", [&] { return Myself().health() < health; }, 3);
  ada.Picture("gun");

  // The damage is nine tenths of what is left, say 900 of 1000, to set the van alight without
  // asking for all of it. Ada deals it from outside, and bob, who still sits inside, must get the
  // notice.
  ada.Read(
      [] { TheVan().GetDamage(0.9f * static_cast<float>(TheVan().health()), DamageType::Fire, Myself().viewId(), 1); });
  bob.WaitUntil(
      "he is told to get out",
      [] { return GameplayNotificationController::instance->lableTop->object.IsActive() && TheVan().IsBurning(); }, 1);
  bob.Picture("burning");
}

TOUR(Stunts) {
  Player ada = TakeAlone(tour, "_car_sport", TypeControlCar::wheel);
  DriveThrough(tour, ada, {{45, 0, -20}, {45, 0, -60}, {30, 0, -95}, {-5, 0, -100}, {-24, 0, -85}, {-24, 0, -60}}, 55);
  // The run-up is a straight line along x = -24, with the highest pace in this file.
  DriveThrough(tour, ada, {{-24, 0, -35}, {-24, 0, -10}, {-24, 0, 20}}, 200);
  // From here the key is held by hand, since the places for DriveThrough lie on the ground and the
  // loop does not.
  ada.KeyDown("W");
  ada.WaitUntil("she hangs at the top of the loop", [] { return MyRide().object.Position().y > 15; }, 3);
  ada.Picture("loop");
  // Up has a y of 1 when the car stands level; above 0.9 it leans less than about 26 degrees.
  // Together with z this excludes a car that has come past the loop on its roof.
  ada.WaitUntil("she is through", [] { return MyRide().object.Position().z > 30 && MyRide().object.Up().y > 0.9f; }, 3);
  EXPECT_EQ(ada.Ask([] { return Scenes::FindAll<LoopDetector>().at(0)->loopCount; }), 1);
  ada.KeyUp("W");
  DriveThrough(tour, ada, {{-12, 0, 70}, {5, 0, 92}, {35, 0, 95}, {62, 0, 88}, {92, 0, 88}}, 60);
  ada.WaitUntil("it has sunk", [] { return MyRide().isDead(); }, 5);
  ada.Press("E");
  ada.WaitUntil("she swims", [] { return Myself().inWater(); }, 5);
  tour.Wait(2);
  ada.Picture("sunk");
  ada.Quit();

  Player bob = TakeAlone(tour, "_moto_street", TypeControlCar::Auto);
  // The holds are nested: the first control stays down for the half second alone and through the
  // second one's whole second.
  bob.HoldOn("back", [&] {
    tour.Wait(0.5);
    bob.HoldOn("lightning", [&] {
      tour.Wait(1);
      bob.Picture("motorbike");
    });
  });
  EXPECT_GT(bob.Ask([] { return MyRide().GetCurrentSpeed(); }), 40);
  bob.Tap("arrow_up");
  bob.WaitUntil("he flies", [] { return MyRide().object.Position().y > 1; }, 1);
  bob.Quit();

  Player cleo = TakeAlone(tour, "_car_pickup", TypeControlCar::button);
  cleo.HoldOn("gas", 1);
  EXPECT_GT(cleo.Ask([] { return MyRide().GetCurrentSpeed(); }), 10);
  cleo.HoldOn("shoot", [&] {
    tour.Wait(1);
    cleo.Picture("gun");
  });
  EXPECT_FALSE(cleo.Ask([] { return MyRide().IsFullAmmo(); }));

  // The burst above had to come first, as this leaves the pickup burning.
  cleo.Read([] { MyRide().GetDamage(0.9f * static_cast<float>(MyRide().health()), DamageType::Fire, 1); });
  tour.Wait(0.5);
  cleo.Picture("burning");
  EXPECT_TRUE(cleo.Ask([] { return GameplayNotificationController::instance->lableTop->object.IsActive(); }));
}

/// What a change of the view takes from who gets in and out: neither where he looks, nor the sight of himself.
TOUR(InAndOut) {
  Player ada = tour.Veteran(OnTheTrack());
  // DeltaAngle takes the short way round, so headings of 350 and 10 are 20 apart and not 340.
  const auto aside = [] {
    return std::abs(DeltaAngle(MyRide().object.EulerAngles().y, Camera::Main()->object.EulerAngles().y));
  };
  const auto seesHerself = [] {
    const Vector3 head = Camera::Main()->WorldToViewport(Myself().object.PointToWorld({0, 1.6f, 0}));
    // A point behind the camera can also fall into the unit square, so its depth must be positive
    // as well.
    return head.z > 0 && Rect{0, 0, 1, 1}.Contains({head.x, head.y});
  };
  for (const char* id :
       {"_car_hatch", "_car_pickup", "_moto_street", "Helicopter_taxi", "Helicopter_military", "Titanic_02"}) {
    // The id is added to each failure message, as the same checks run for six vehicles.
    SCOPED_TRACE(id);
    ada.Read([&] {
      Myself().object.SetPosition(Scenes::FindObject("vehicles")->Child(id)->PointToWorld({-2, 0.1f, 0.5f}));
    });
    ada.WaitFor("car door");
    ada.Press("E");
    ada.WaitUntil("she gets in", [] { return Myself().IsRiding(); });
    // The view is dragged while she is still getting in. It must remain more than 30 degrees off
    // the vehicle's heading half a second later.
    ada.DragAt({900, 400}, {100, 0}, 0.2);
    tour.Wait(0.5);
    EXPECT_GT(ada.Ask(aside), 30) << "she has looked aside before she sat";
    tour.Wait(5);
    ada.Press("E");
    // The camera has to follow her again, and not the vehicle, before the sight of herself is
    // worth checking.
    ada.WaitUntil("the view is on her", [] { return TPSCamera::instance->cameraTarget.Get() == &Myself().object; });
    tour.Wait(0.25);
    EXPECT_TRUE(ada.Ask(seesHerself));
    tour.Wait(1);
  }
}

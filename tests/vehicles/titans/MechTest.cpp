/*
 * Checks how mechs walk, fly, shoot and die, first offline and then in matches of several games.
 * ForEachMech() gives each mech of the catalogue a fresh place, a view and the local player as
 * pilot, and removes it afterwards. The two match tests park the same mech in every game, let one
 * player pilot it, and compare what the others see. Views are made and dropped inside the game
 * they belong to, and keys or clock settings are put back before the next mech.
 */
#include "engine/core/Destroy.h"
#include "engine/input/Input.h"
#include "engine/picture/renderers/Particles.h"
#include "support/TestCars.h"
#include "support/TestView.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanController.h"
#include "vehicles/titans/TitanTargetDetector.h"

namespace {

/// Each in turn, offline on the plain, with the local player in it and the view due north.
void ForEachMech(const std::function<void(TitanBehavior&)>& pilot) {
  WalkOffline();
  const std::vector<std::string> ids = CatalogueVehicles([](CarType type) { return type == CarType::Titan; });
  // Guards against an empty list, with which the loop would check nothing.
  ASSERT_GE(ids.size(), 2u);
  for (const std::string& id : ids) {
    SCOPED_TRACE(id);
    auto& mech = dynamic_cast<TitanBehavior&>(ParkVehicle(id, {0, 0.1f, 50}));
    const TestView view;
    AskForSeat(mech);
    Pass(1);
    ASSERT_TRUE(PlayerBehavior::MyPlayer()->IsDriver());
    pilot(mech);
    PlayerBehavior::MyPlayer()->GetOutOfCar(false);
    DestroyNow(mech.object);
  }
}

// Looks the mech up by its network id in the game that is running, so the same call gives each
// game its own copy. A second mech needs another id, such as 502 below.
TitanBehavior& MechOfView() { return *NetView::Find(501)->object.Find<TitanBehavior>(); }

}  // namespace

GAME_TEST(Mech, WalksAtItsSpeedUpASlopeAtAnyFrameRateAndStandsWhenItsPilotLetsGo) {
  // A ramp of 12 degrees that rises northwards. Its low end lies near z 60 at about ground level,
  // a few steps ahead of where each walk starts.
  AddTestBox({0, 10.2f, 109}, {40, 1, 100}).object.SetEulerAngles({-12, 0, 0});
  ForEachMech([](TitanBehavior& mech) {
    for (const float frame : {1 / 30.0f, 1 / 60.0f, 1 / 144.0f}) {
      SCOPED_TRACE(frame);
      mech.object.SetPosition({0, 0.1f, 55});
      Input::FeedKey("W", true);
      // The first two seconds bring the mech up to speed and onto the ramp; only the next two are
      // measured. Since they last 2 seconds, way.z / 2 is the speed along z.
      Pass(2, frame);
      const Vector3 from = mech.object.Position();
      Pass(2, frame);
      const Vector3 way = mech.object.Position() - from;
      EXPECT_GT(way.y, 1);
      EXPECT_NEAR(way.z / 2, mech.titanController->moveSpeed, 0.3f);
      Input::FeedKey("W", false);
      Pass(2, frame);
      const Vector3 stop = mech.object.Position();
      Pass(1, frame);
      // It has had two seconds to stop, so it may no longer slide back down the ramp.
      EXPECT_LT(Distance(mech.object.Position(), stop), 0.05f);
    }
  });
}

/// Then it runs people over.
GAME_TEST(Mech, IsAtFullSpeedAsLongAsItWalksAtAnyFrameRate) {
  ForEachMech([](TitanBehavior& mech) {
    Input::FeedKey("W", true);
    Pass(3);
    for (int frame = 0; frame < 100; ++frame) {
      // Frames of 14, 16 and 18 milliseconds take turns. A speed worked out from the distance of
      // one frame and the length of another would dip below 0.99.
      Steps(1, 0.014f + 0.002f * static_cast<float>(frame % 3));
      ASSERT_GT(mech.currentSpeed, 0.99f) << frame;
    }
    // One slow frame, then two in which no time passes. The speed has to keep its value although
    // nothing moves during the pause.
    Steps(1, 0.3f);
    Clock::SetTimeScale(0);
    Steps(2);
    EXPECT_GT(mech.currentSpeed, 0.99f) << "paused in a slow frame";
    // The time scale is shared by everything, so it has to be back at 1 before the key is released
    // and the next mech comes.
    Clock::SetTimeScale(1);
    Input::FeedKey("W", false);
    Pass(1);
  });
}

GAME_TEST(Mech, FliesUntilItsTankIsEmptyAndFillsItOnTheGround) {
  ForEachMech([](TitanBehavior& mech) {
    mech.titanController->usingJetpack = true;
    Pass(3);
    const float height = mech.object.Position().y;
    EXPECT_GT(height, 12);
    EXPECT_LT(height, 45);
    // Three seconds use up 60 of 100, about 20 a second, so the tank is empty after 5. With the
    // jetpack still on, the mech has to be down again by 15.
    EXPECT_NEAR(mech.jetpackFuel, 40, 3);
    Pass(12);
    EXPECT_NEAR(mech.object.Position().y, 0, 0.3f);
    mech.titanController->usingJetpack = false;
    // Ten and a half seconds on the ground have to fill the tank from wherever it stands.
    Pass(10.5f);
    EXPECT_NEAR(mech.jetpackFuel, 100, 1);
  });
}

GAME_TEST(Mech, HitsWhoStandsRightBeforeItAndNotItself) {
  ForEachMech([](TitanBehavior& mech) {
    EntityBehavior& other = ParkVehicle("Titanic_02", mech.object.Position() + Vector3{0, 0, 3.5f}, 502);
    Pass(0.5f);
    const int whole = other.health();
    // The target is set by hand, so the weapons aim at the mech 3.5 ahead. At that range the shots
    // start close to both bodies, and the shooter may lose less than a twentieth of its health.
    mech.TargetDetector().nearestEnemy = other;
    mech.mainWeaponsShooting = true;
    Pass(1.5f);
    mech.mainWeaponsShooting = false;
    EXPECT_LT(other.health(), whole);
    EXPECT_GT(mech.health(), 0.95f * static_cast<float>(mech.maxHealth()));
    DestroyNow(other.object);
  });
}

TEST(Mech, WhoseHalvesTurnIsSeenTurnedByAllAndItsDeathThrowsItsPilotOutAndHurtsThoseAround) {
  TestMatch match(3);
  // Runs the same action in each of the three games: the pilot is player 1, and 0 and 2 look on.
  const auto inAll = [&](const std::function<void()>& action) {
    for (const int game : {0, 1, 2}) match.In(game, action);
  };
  inAll([] { ParkVehicle("Titanic_02", {0, 0, 50}); });
  match.SpawnAll();
  // Optional, so that it can be created and destroyed inside game 1 and not where the test
  // function begins and ends.
  std::optional<TestView> view;
  match.In(1, [&] {
    view.emplace();
    AskForSeat(MechOfView());
  });
  match.Seconds(4);  // the view has come round behind it
  match.In(1, [&] {
    // The pilot looks towards 200 and walks to his right, so the upper half should face 200 and
    // the legs 200 + 90 = 290.
    view->rig.pivot->SetEulerAngles({0, 200, 0});
    Input::FeedKey("D", true);
  });
  match.Seconds(3);
  match.In(1, [] { Input::FeedKey("D", false); });
  // The halves have to keep their headings after the key is up, and the other games get time to
  // catch up.
  match.Seconds(2);
  inAll([&] {
    EXPECT_EQ(MechOfView().getMainHuman().Get(), &match.Player(1));
    EXPECT_NEAR(MechOfView().topTitanPart->EulerAngles().y, 200, 3);
    EXPECT_NEAR(MechOfView().bottomTitanPart->EulerAngles().y, 290, 3);
  });

  // It runs over one of them, and leaves the other one to the blast.
  match.In(2, [] {
    // The direction in which the upper half faces, so player 2 stands 15 ahead on the path that
    // "W" takes.
    const Vector3 ahead = Quaternion::Euler(0, 200, 0) * Vector3::Forward;
    PlayerBehavior::MyPlayer()->object.SetPosition(MechOfView().object.Position() + ahead * 15);
  });
  match.Seconds(0.5);
  match.In(1, [] { Input::FeedKey("W", true); });
  match.Seconds(2);
  match.In(1, [] { Input::FeedKey("W", false); });
  match.Seconds(1);
  inAll([&] { EXPECT_TRUE(match.Player(2).isDead()); });
  // Player 0 is placed 8 to the side, near enough to be hurt when the mech blows up.
  match.In(0,
           [] { PlayerBehavior::MyPlayer()->object.SetPosition(MechOfView().object.Position() + Vector3{8, 0, 0}); });
  match.Seconds(1);
  match.In(1, [] { MechOfView().GetDamage(1e6f, DamageType::Kinetic, 1); });
  match.Seconds(1);
  inAll([&] {
    // In every game the pilot has to be out of the seat and no longer attached to the mech, and he
    // dies with it.
    EXPECT_TRUE(MechOfView().isDead() && !match.Player(1).inCar && !match.Player(1).object.Parent());
    EXPECT_TRUE(match.Player(1).isDead());
    EXPECT_LT(match.Player(0).health(), match.Player(0).maxHealth());
  });
  match.In(1, [&] { view.reset(); });
}

TEST(Mech, WhosePilotLosesHisLinkInTheAirIsParkedAndCanBeTaken) {
  TestMatch match(2);
  for (const int game : {0, 1}) match.In(game, [] { ParkVehicle("Titanic_02", {0, 0, 50}); });
  match.SpawnAll();
  std::optional<TestView> view, other;
  match.In(0, [&] { other.emplace(); });
  match.In(1, [&] {
    view.emplace();
    AskForSeat(MechOfView());
  });
  match.Seconds(1);
  match.In(1, [] { MechOfView().titanController->usingJetpack = true; });
  match.Seconds(1);
  match.In(0, [] { EXPECT_TRUE(MechOfView().jetpackParticles[0]->IsEmitting()); });
  // The jetpack is still switched on, so only the empty tank can put out the flames that the other
  // player sees.
  match.In(1, [] { MechOfView().jetpackFuel = 0; });
  match.Seconds(0.5);
  match.In(0, [] { EXPECT_FALSE(MechOfView().jetpackParticles[0]->IsEmitting()) << "its tank is empty"; });
  // With fuel again it keeps flying, so the link breaks while the mech is in the air.
  match.In(1, [] { MechOfView().jetpackFuel = 100; });
  match.Seconds(0.5);
  match.SetOnline(1, false);
  // Long enough for the others to stop waiting. Then the mech has to be on the ground, disabled
  // and without flames, and its seat free for player 0.
  match.Seconds(32);  // the others wait for him to come back
  match.In(0, [] {
    EXPECT_FALSE(MechOfView().jetpackParticles[0]->IsEmitting() || MechOfView().IsEnabled());
    EXPECT_NEAR(MechOfView().object.Position().y, 0, 0.3f);
    AskForSeat(MechOfView());
  });
  match.Seconds(1);
  match.In(0, [&] {
    EXPECT_TRUE(PlayerBehavior::MyPlayer()->IsDriver());
    other.reset();
  });
  match.In(1, [&] { view.reset(); });
}

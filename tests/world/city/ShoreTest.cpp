/*
 * Checks the water's edge with a real level: where swimmers can and cannot get out, and what the
 * ferry does to people, boats and cars in its way. Swimmer starts the level and steers the player,
 * and time passes through its Push and Pass. The ferry keeps its own timetable, so its tests first
 * wait until it is at the pier and only then put things in place. What rides on it is measured in
 * the ferry's own coordinates, since it moves in the world.
 */
#include "content/scenes/city/Plan.h"
#include "content/world/Fittings.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/picture/renderers/WorldText.h"
#include "support/TestCars.h"
#include "support/Walker.h"
#include "vehicles/EntityBehavior.h"
#include "world/objects/NavigationByPoints.h"
#include "world/objects/Parom.h"

namespace {

// The ferry's way runs towards falling z, from the quay to the landing, and the lighthouse's beach
// lies further out still.
constexpr float quay = -CityPlan::shore, landing = quay - 12 - 56 - ferryLength, pierX = CityPlan::Street(5);

struct Swimmer : Walker {
  explicit Swimmer(const std::string& level = "Level1") : Walker(PlayOffline(level)) {}

  void ExpectWayOut(Vector3 start, float yaw) {
    PutAt(start, yaw);
    // A failed ASSERT leaves just this method, so the test that called it goes on with its next
    // start.
    ASSERT_EQ(motor.playerState, PlayerState::Swimming);
    // He swims straight ahead for at most 6 s and stops as soon as he is above the water.
    for (int i = 0; i < 12 && Place().y < 0; ++i) Push({0, 1}, 0.5f);
    EXPECT_GT(Place().y, 0) << start.x << " " << start.z;
  }
};

}  // namespace

GAME_TEST(Shore, NobodySwimsUnderTheLighthousesBeach) {
  Swimmer walker;
  const Vector3 beach{pierX, -2, landing - 30.6f};
  for (const float side : {-1.0f, 1.0f}) {
    // From 14 m to either side he looks towards the middle of the beach.
    walker.PutAt(beach + Vector3::Right * (side * 14), -90 * side);
    ASSERT_EQ(walker.motor.playerState, PlayerState::Swimming);
    walker.Push({0, 1}, 4);
    // Multiplying by the side lets one check serve both: he starts at 14 and must still be further
    // out than 9 after 4 s.
    EXPECT_GT(side * (walker.Place().x - beach.x), 9);
  }
}

GAME_TEST(Shore, WhoSwimsToAPierGetsOutOfTheWaterThere) {
  Swimmer walker;
  for (const float side : {-13.0f, 13.0f}) walker.ExpectWayOut({pierX + side, -2, landing + 8}, 180);
  walker.ExpectWayOut({pierX - 8, -2, quay - 8}, 90);
}

GAME_TEST(Shore, AHarbourOfTheBattleRoyaleHasLadders) { Swimmer("Brawlfields1").ExpectWayOut({246, -2, -470}, 0); }

GAME_TEST(Shore, ASignAtEachLandingTellsWhenTheFerryGoesAndComes) {
  Swimmer walker;
  walker.PutAt({pierX, 0.1f, quay - 4});
  const Ref<FerrySign> sign = Scenes::Find<FerrySign>();
  const SceneObject& ferry = sign->ferry->object;
  const auto secondsUntilItMoves = [&] {
    const Vector3 place = ferry.Position();
    const double from = Clock::GameTime();
    while (ferry.Position() == place) Pass(0.1f);
    return Clock::GameTime() - from;
  };
  // The result is not needed. It lets a wait that is already running pass, so that the sign is
  // next read at the start of a full one.
  secondsUntilItMoves();
  while (sign->faces[0]->text.find("Leaves") == std::string::npos) Pass(0.1f);
  EXPECT_EQ(sign->faces[0]->text, "Leaves in 12 s");
  EXPECT_NEAR(ferry.LocalPosition().z, 0, 1);
  // The sign's 12 s are held against the real departure. The ferry is looked at ten times a
  // second, hence the tolerance.
  EXPECT_NEAR(secondsUntilItMoves(), 12, 0.3);
  Pass(0.5f);
  EXPECT_EQ(sign->faces[0]->text, "Ferry in 31 s");
}

GAME_TEST(Shore, TheFerryPushesABoatAsideAndCrushesNone) {
  Swimmer walker;
  const SceneObject& ferry = *Scenes::Find<FerryHull>()->object.Parent();
  const auto boats = Scenes::FindAll<EntityBehavior>();
  // The level must hold a boat, since the result of the search is used without a check.
  EntityBehavior& boat = **std::ranges::find(boats, CarType::Boat, [](const auto& one) { return one->Type; });
  const float afloat = boat.object.Position().y;
  for (const float place : {quay - 45, landing + 2}) {
    while (ferry.Position().z < quay - 19) Pass(0.5f);  // it waits at the pier
    walker.PutAt({pierX, 0.1f, quay - 4});
    // Half a metre right of the ferry's line, so that it is pushed out to the right. The first
    // place is on the way, the second close to where the ferry stops, where a boat could get
    // jammed.
    boat.object.SetPose({pierX + 0.5f, afloat, place}, {});
    while (ferry.Position().z > landing + 7) Pass(0.5f);
    Pass(2);
    EXPECT_FALSE(boat.isDead());
    EXPECT_NEAR(boat.object.Position().y, afloat, 0.2f) << place;
    EXPECT_GT(boat.object.Position().x, pierX + 3) << place;
  }
}

GAME_TEST(Shore, AVehicleOnDeckCrossesWithTheFerry) {
  Swimmer walker;
  const SceneObject& ferry = *Scenes::Find<FerryHull>()->object.Parent();
  while (ferry.Position().z < quay - 18.1f) Pass(0.5f);
  walker.PutAt({pierX, 0.1f, quay - 4});
  const EntityBehavior& car = ParkCar("_car_hatch", ferry.PointToWorld({0, 0.2f, 1}));
  while (ferry.Position().z > landing + 7) Pass(0.5f);
  Pass(3);
  // In the world both have moved the whole way, but on deck the car may have slid by less than
  // half a metre.
  EXPECT_LT(Distance(ferry.PointToLocal(car.object.Position()), {0, 0, 1}), 0.5f);
}

GAME_TEST(Shore, TheFerryTakesASwimmerAboardAndHidesNobody) {
  Swimmer walker;
  const SceneObject& ferry = *Scenes::Find<FerryHull>()->object.Parent();
  // At 4 frames a second the ferry goes much further between two frames, so it could pass a
  // swimmer without ever touching him.
  for (const int framesPerSecond : {60, 4}) {
    while (ferry.Position().z < quay - 19) Pass(0.5f);  // it waits at the pier
    walker.PutAt({pierX + 3, -2, quay - 50});
    const auto seen = [&] { return ferry.PointToLocal(walker.Place()); };
    // He gives no input, so it is the ferry that has to lift him. The loop gives it up to 30 s to
    // come.
    for (int i = 0; i < 60 && seen().y < -1; ++i) walker.Push({}, 0.5f, framesPerSecond);
    walker.Push({}, 3, framesPerSecond);
    EXPECT_NEAR(seen().y, 0, 0.1f) << "he stands on its deck, at " << framesPerSecond;
    EXPECT_LT(Distance(seen(), {}), 6) << "and goes along";
  }
}

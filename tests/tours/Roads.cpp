#include <span>
#include <tuple>

#include "content/scenes/city/Plan.h"
#include "content/scenes/land/Plan.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Mesh.h"
#include "foundation/storage/settings.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/traffic/Traffic.h"
#include "npc/traffic/TrafficCar.h"
#include "support/TestCars.h"
#include "vehicles/cars/BasicInput.h"

/// Whoever drives along a road is stopped by nothing: no edge, no seam, nothing that stands on it or hangs over it, and
/// nothing unseen. Each map's roads are driven from end to end, with the smallest and the largest that one finds there.
/// So are the ways that tanks and mechs see in their arenas, that of a boat around the city, and that over its roofs.
namespace {

using Course = std::vector<Vector3>;

/// Nobody else is on the roads.
void EmptyStreets() {
  if (Traffic::instance) {
    for (const Ref<TrafficCar>& car : Traffic::instance->cars) Destroy(car->object);
    Destroy(*Traffic::instance);
  }
  if (const Ref<MobSpawner> people = Scenes::Find<MobSpawner>()) Destroy(people->object);
  Steps(2);
}

std::string WhatIsAhead(const EntityBehavior& vehicle) {
  std::string names;
  const SceneObject& body = vehicle.object;
  for (const Ref<Collider>& thing : Physics::OverlapBox(body.PointToWorld({0, 1, 2}), {1.6f, 0.8f, 3}, body.Rotation()))
    if (!thing->IsTrigger() && thing->object.FindAbove<EntityBehavior>().Get() != &vehicle)
      for (Ref<SceneObject> part = thing->object; part; part = part->Parent()) names += " < " + part->name;
  return names;
}

// --- What the driver does, with an eye on the way ahead ---

using Ahead = std::function<Vector3(float metres)>;

/// At the speed that the bends allow.
void Drive(const EntityBehavior& car, const Ahead& ahead) {
  constexpr float fast = 75, inBends = 35;  // km/h
  const float speed = car.GetCurrentSpeed();
  const Vector3 way = car.object.PointToLocal(ahead(5 + speed / 8));
  const float turn = Degrees(std::atan2(way.x, way.z));
  const Vector3 later = car.object.PointToLocal(ahead(12 + speed / 3));
  const float wanted = Lerp(fast, inBends, std::abs(Degrees(std::atan2(later.x, later.z))) / 25);
  BasicInput::LeftRight = std::clamp(turn / 15, -1.0f, 1.0f);
  BasicInput::Forward = speed < wanted ? 1 : 0;
  BasicInput::Back = speed > wanted + 15 ? 1 : 0;
}

/// A mech goes where its pilot looks.
void Stride(const EntityBehavior& mech, const Ahead& ahead) {
  TPSCamera::instance->SetEnabled(false);
  TPSCamera::instance->object.SetRotation(
      Quaternion::Look(ProjectOnPlane(ahead(4) - mech.object.Position(), Vector3::Up)));
  Input::FeedKey("W", true);
}

void Fly(const EntityBehavior& helicopter, const Ahead& ahead) {
  const SceneObject& body = helicopter.object;
  const Vector3 way = body.DirectionToLocal(ahead(8) - body.Position());
  const Vector3 push = way - body.DirectionToLocal(helicopter.rigidCar->Velocity());
  for (const auto& [key, amount] :
       {std::pair{"W", push.y}, {"S", -push.y - 1}, {"I", push.z}, {"K", -push.z}, {"L", push.x}, {"J", -push.x}})
    Input::FeedKey(key, amount > 0.5f);
}

void Steer(const EntityBehavior& vehicle, const Ahead& ahead) {
  if (vehicle.Type == CarType::Titan) return Stride(vehicle, ahead);
  if (vehicle.Type == CarType::Helicopter) return Fly(vehicle, ahead);
  Drive(vehicle, ahead);
}

void LetGo() {
  BasicInput::Reset();
  for (const char* key : {"W", "S", "I", "K", "L", "J"}) Input::FeedKey(key, false);
}

void PutOnto(EntityBehavior& vehicle, Vector3 start, Vector3 next) {
  vehicle.object.SetPose(start + Vector3::Up * 0.3f, Quaternion::Look(ProjectOnPlane(next - start, Vector3::Up)));
  if (vehicle.rigidCar) {
    vehicle.rigidCar->SetVelocity({});
    vehicle.rigidCar->SetAngularVelocity({});
  }
  Steps(10, 1 / 30.0f);
}

void Follow(EntityBehavior& vehicle, const Course& course) {
  const bool lands = vehicle.Type == CarType::Helicopter;  // which takes its time
  const float there = lands ? 1.5f : 6;
  const double start = 5, patience = lands ? 6 : 2;
  std::size_t at = 0;
  const Ahead ahead = [&](float metres) {
    std::size_t point = at;
    for (; point + 1 < course.size() && metres > 0; ++point) metres -= Distance(course[point], course[point + 1]);
    return course[point];
  };
  PutOnto(vehicle, course[0], ahead(8));
  for (double end = Clock::GameTime() + start; Distance(vehicle.object.Position(), course.back()) > there;) {
    const Vector3 place = vehicle.object.Position();
    for (; at + 1 < course.size() && Distance(place, course[at + 1]) < Distance(place, course[at]); ++at)
      end = std::max(end, Clock::GameTime() + patience);
    Steer(vehicle, ahead);
    Steps(1, 1 / 30.0f);
    if (Clock::GameTime() < end) continue;
    ADD_FAILURE() << "stopped at " << place.x << " " << place.y << " " << place.z << " by" << WhatIsAhead(vehicle);
    break;
  }
  LetGo();
}

// --- The drive ---

/// One that stands in the level, or else a new one.
EntityBehavior& FindVehicle(const char* id, Vector3 place) {
  const Ref<SceneObject> parked = Scenes::FindObject(id);
  return parked ? *parked->Find<EntityBehavior>() : ParkVehicle(id, place + Vector3::Up * 0.3f);
}

void FollowTheRoadsOf(const char* level, std::vector<Course> (*findRoads)(), const std::vector<const char*>& vehicles) {
  settings::learningCompleted = true;
  PlayerBehavior& player = PlayOffline(level);
  GameController::instance->showWindowGame();  // with the controls, which hear the keys
  Pass(0.5f);
  EmptyStreets();
  player.GetOutOfCar(true);  // his mode may have given him one
  Pass(0.5f);
  const std::vector<Course> roads = findRoads();
  for (const char* id : vehicles) {
    SCOPED_TRACE(id);
    EntityBehavior& vehicle = FindVehicle(id, roads[0][0]);
    AskForSeat(vehicle);
    Pass(1);
    ASSERT_TRUE(player.IsDriver());
    for (const Course& road : roads) Follow(vehicle, road);
    player.GetOutOfCar(true);
    Pass(0.5f);
    DestroyNow(vehicle.object);
  }
}

// --- The courses ---

Course Through(const std::vector<Vector3>& corners) {
  constexpr float look = 2;
  Course course{corners[0]};
  for (const Vector3 corner : corners)
    for (const Vector3 from = course.back(); Distance(course.back(), corner) > look / 2;)
      course.push_back(course.back() + (corner - from).Normalized() * std::min(look, Distance(course.back(), corner)));
  return course;
}

/// In their right lanes, and over a springboard from behind.
std::vector<Course> StreetsOfTheCity() {
  constexpr float end = CityPlan::Street(CityPlan::blocks), lane = 1.6f;
  std::vector<Course> streets;
  for (int street = 0; street <= CityPlan::blocks; ++street)
    for (const Vector3 ahead : {Vector3::Forward, Vector3::Right}) {
      const Vector3 across = ahead.x == 0 ? Vector3::Right : Vector3::Forward;
      const Vector3 middle = across * CityPlan::Street(street) + Cross(Vector3::Up, ahead) * lane;
      streets.push_back(Through({middle - ahead * end, middle + ahead * end}));
    }
  streets.push_back(Through({{60, 0, end + 3}, {160, 0, end + 3}}));
  return streets;
}

/// As they are drawn: piece by piece, each with a slope on both sides.
std::vector<Course> RoadsOfTheLand() {
  std::vector<Course> roads;
  const std::vector<Vector3> corners = Resources::Load<Mesh>("Land/Roads")->vertices;
  for (std::size_t piece = 0; piece < corners.size(); piece += 12) {
    const std::span<const Vector3> middle(&corners[piece + 4], 4);
    const Vector3 start = (middle[0] + middle[3]) / 2;
    if (roads.empty() || Distance(roads.back().back(), start) > 0.1f) roads.push_back({start});
    roads.back().push_back((middle[1] + middle[2]) / 2);
  }
  return roads;
}

/// From the pier around the island, past both islets, and then around the lighthouse: outside of the buoys, between
/// quays and sails.
std::vector<Course> ShoreOfTheCity() {
  constexpr float out = CityPlan::shore + 24, inside = CityPlan::shore + 12, buoys = CityPlan::shore + 62,
                  y = CityPlan::waterLevel - 0.3f;
  return {Through({{77, y, -314},
                   {95, y, -out},
                   {inside, y, -out},
                   {inside, y, -200},
                   {out, y, -150},
                   {out, y, out},
                   {-out, y, out},
                   {-out, y, -400},
                   {-280, y, -450},
                   {-150, y, -450},
                   {-5, y, -buoys},
                   {10, y, -345},
                   {45, y, -345},
                   {45, y, -425},
                   {100, y, -425},
                   {100, y, -360}})};
}

/// From the lookout to those on which a jetpack lies, and back.
std::vector<Course> RoofsOfTheCity() {
  constexpr float high = 50;
  const auto flight = [](Vector3 from, Vector3 to) {
    return Through({from, {from.x, high, from.z}, {to.x, high, to.z}, to});
  };
  constexpr Vector3 lookout{49.3f, 32.5f, -23.7f}, hospital{-192, 24.5f, 50}, hotel{-39, 20.5f, -165.5f};
  return {flight(lookout, hospital), flight(hospital, hotel), flight(hotel, lookout)};
}

/// Between the crags, and over the hills from which one shoots.
std::vector<Course> PassesOfTheRidge() {
  return {
      Through({{16, 0, -62}, {15, 0, -30}, {5, 0, -12}, {-5, 0, 12}, {-15, 0, 30}, {-16, 0, 62}}),
      Through(
          {{-22, 0, -50}, {-22, 2.4f, -34}, {-22, 0, -15}, {-33, 0, -6}, {-34, 0, 6}, {-34, 2.4f, 24}, {-34, 0, 44}})};
}

/// Below the bridges, and onto the square.
std::vector<Course> StreetsOfTheAvenue() {
  return {Through({{24, 0, -74}, {24, 0, 74}}), Through({{-74, 0, -24}, {74, 0, -24}}),
          Through({{72, 0, 24}, {24, 0, 24}, {24, 0, 0}, {9, 0, 0}})};
}

/// From flag to flag.
std::vector<Course> FloorOfTheQuarry() {
  return {Through({{-33, 0, -66}, {-37, 0, -50}, {-40, 0, -12}, {0, 0, 0}, {40, 0, 12}, {37, 0, 50}, {33, 0, 66}})};
}

EntityBehavior& SitInTheBoatOf(const char* level) {
  PlayerBehavior& player = PlayOffline(level);
  GameController::instance->showWindowGame();
  EntityBehavior& boat = *Scenes::FindObject("_boat_motor")->Find<EntityBehavior>();
  AskForSeat(boat);
  Pass(1);
  EXPECT_TRUE(player.IsDriver());
  return boat;
}

void HoldPedal(float& pedal, int seconds) {
  for (int frame = 0; frame < 30 * seconds; ++frame) {
    pedal = 1;
    Steps(1, 1 / 30.0f);
  }
  LetGo();
}

/// He turns neither back nor aside.
void SteerOutToSea(const char* level, float shore) {
  EntityBehavior& boat = SitInTheBoatOf(level);
  PutOnto(boat, {shore, boat.object.Position().y, 0}, {shore + 1, 0, 0});
  HoldPedal(BasicInput::Forward, 40);
  const float out = boat.object.Position().x;
  EXPECT_GT(out, shore + 100);
  EXPECT_TRUE(PlayerBehavior::MyPlayer()->IsDriver() && !boat.isDead()) << "sunk at " << out;
}

}  // namespace

GAME_TEST(Roads, City) { FollowTheRoadsOf("Level1", &StreetsOfTheCity, {"_car_van"}); }
GAME_TEST(Roads, Land) { FollowTheRoadsOf("Brawlfields1", &RoadsOfTheLand, {"_car_van", "_moto_street"}); }
GAME_TEST(Roads, Shore) { FollowTheRoadsOf("Level1", &ShoreOfTheCity, {"_boat_motor"}); }
GAME_TEST(Roads, SeaOfTheCity) { SteerOutToSea("Level1", CityPlan::shore + 24); }
GAME_TEST(Roads, SeaOfTheLand) { SteerOutToSea("Brawlfields1", LandPlan::shore + 60); }
GAME_TEST(Roads, SandsOfTheCity) {
  EntityBehavior& boat = SitInTheBoatOf("Level1");
  const float afloat = boat.object.Position().y;
  for (auto [bow, onto, off] :
       {std::tuple(-300, &BasicInput::Forward, &BasicInput::Back), {-440, &BasicInput::Back, &BasicInput::Forward}}) {
    PutOnto(boat, {-150, afloat, -370}, {-150, 0, static_cast<float>(bow)});
    HoldPedal(*onto, 10);
    EXPECT_GT(boat.object.Position().y, afloat + 0.5f) << "it has run aground";
    EXPECT_LT(boat.object.Position().z, -CityPlan::shore - 12) << "it does not slide into the streets";
    HoldPedal(*off, 10);
    EXPECT_NEAR(boat.object.Position().y, afloat, 0.2f);
  }
}
GAME_TEST(Roads, Roofs) { FollowTheRoadsOf("Level1", &RoofsOfTheCity, {"Helicopter_taxi"}); }
GAME_TEST(Roads, Ridge) { FollowTheRoadsOf("tank1_ridge", &PassesOfTheRidge, {"_car_tank_Free", "_car_tank_Heavy"}); }
GAME_TEST(Roads, Avenue) { FollowTheRoadsOf("mech1_avenue", &StreetsOfTheAvenue, {"Titanic_01", "Titanic_02"}); }
GAME_TEST(Roads, Quarry) { FollowTheRoadsOf("mech2_quarry", &FloorOfTheQuarry, {"Titanic_01", "Titanic_02"}); }

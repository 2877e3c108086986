#include <span>

#include "content/scenes/city/Plan.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Mesh.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/traffic/Traffic.h"
#include "npc/traffic/TrafficCar.h"
#include "support/TestCars.h"
#include "support/TestCatalogue.h"
#include "vehicles/cars/BasicInput.h"

/// Whoever drives along a road is stopped by nothing: no edge, no seam, nothing that stands on it or hangs over it, and
/// nothing unseen. Each map's roads are driven from end to end, with the smallest and the largest that one finds there.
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

/// With an eye on the road ahead, at the speed that its bends allow.
void Follow(CarBehavior& vehicle, const Course& course) {
  constexpr float fast = 75, inBends = 35, slowest = 4;  // km/h
  constexpr double patience = 1.5;
  std::size_t at = 0;
  const auto ahead = [&](float metres) {
    std::size_t point = at;
    for (; point + 1 < course.size() && metres > 0; ++point) metres -= Distance(course[point], course[point + 1]);
    return course[point];
  };
  vehicle.object.SetPose(course[0] + Vector3::Up * 0.3f,
                         Quaternion::Look(ProjectOnPlane(ahead(8) - course[0], Vector3::Up)));
  vehicle.rigidCar->SetVelocity({});
  vehicle.rigidCar->SetAngularVelocity({});
  Steps(10, 1 / 30.0f);
  for (double lastMoved = Clock::GameTime() + 1; Distance(vehicle.object.Position(), course.back()) > 6;) {
    const Vector3 place = vehicle.object.Position();
    while (at + 1 < course.size() && Distance(place, course[at + 1]) < Distance(place, course[at])) ++at;
    const float speed = vehicle.GetCurrentSpeed();
    const Vector3 way = vehicle.object.PointToLocal(ahead(5 + speed / 8));
    const float turn = Degrees(std::atan2(way.x, way.z));
    const Vector3 later = vehicle.object.PointToLocal(ahead(12 + speed / 3));
    const float wanted = Lerp(fast, inBends, std::abs(Degrees(std::atan2(later.x, later.z))) / 25);
    BasicInput::LeftRight = std::clamp(turn / 15, -1.0f, 1.0f);
    BasicInput::Forward = speed < wanted ? 1 : 0;
    BasicInput::Back = speed > wanted + 15 ? 1 : 0;
    Steps(1, 1 / 30.0f);
    if (speed > slowest) lastMoved = std::max(lastMoved, Clock::GameTime());
    if (Clock::GameTime() < lastMoved + patience) continue;
    ADD_FAILURE() << "stopped at " << place.x << " " << place.y << " " << place.z << " by" << WhatIsAhead(vehicle);
    break;
  }
  BasicInput::Reset();
}

void FollowTheRoadsOf(const char* level, std::vector<Course> (*findRoads)(), const std::vector<const char*>& vehicles) {
  settings::SetOfflineMode(true);
  Network::SetOffline(true);
  MountContent();
  OpenCatalogue();
  Scenes::Load(level);
  Steps(2);
  PlayerBehavior& player = JoinMatch();
  Steps(2);
  player.resetLocal();
  Pass(0.5f);
  EmptyStreets();
  const std::vector<Course> roads = findRoads();
  for (const char* id : vehicles) {
    SCOPED_TRACE(id);
    CarBehavior& vehicle = ParkCar(id, roads[0][0] + Vector3::Up * 0.3f);
    AskForSeat(vehicle);
    Pass(1);
    ASSERT_TRUE(player.IsDriver());
    for (const Course& road : roads) Follow(vehicle, road);
    player.GetOutOfCar(true);
    Pass(0.5f);
    DestroyNow(vehicle.object);
  }
}

/// In their right lanes: in the other direction there are springboards on the outer ones.
std::vector<Course> StreetsOfTheCity() {
  constexpr float end = CityPlan::Street(CityPlan::blocks), lane = 1.6f;
  std::vector<Course> streets;
  for (int street = 0; street <= CityPlan::blocks; ++street)
    for (const Vector3 ahead : {Vector3::Forward, Vector3::Right}) {
      const Vector3 across = ahead.x == 0 ? Vector3::Right : Vector3::Forward;
      const Vector3 middle = across * CityPlan::Street(street) + Cross(Vector3::Up, ahead) * lane;
      Course& course = streets.emplace_back();
      for (float way = -end; way <= end; way += 2) course.push_back(middle + ahead * way);
    }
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

}  // namespace

GAME_TEST(Roads, City) { FollowTheRoadsOf("Level1", &StreetsOfTheCity, {"_car_van"}); }
GAME_TEST(Roads, Land) { FollowTheRoadsOf("Brawlfields1", &RoadsOfTheLand, {"_car_van", "_moto_street"}); }

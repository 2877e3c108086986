/*
 * Keeps a fixed set of cars driving around the players, moving those left behind instead of making
 * new ones. Once a second KeepMoving goes through the cars that are this client's own and either
 * brings them to a street near the players or, during a mission, sends them home. The second half
 * is the geometry of the streets: a TrafficWay names the crossing a car comes from, the one it
 * heads for and the one after that, and the places are worked out from these.
 */
#include "npc/traffic/Traffic.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "match/GameController.h"
#include "missions/story/ManagerMissions.h"
#include "net/sync/NetGroupManager.h"
#include "npc/traffic/TrafficCar.h"

DESCRIBE_RECORD(TrafficCrossing) {
  FIELD(place);
  FIELD(next);
}

DESCRIBE(Traffic, Component) {
  FIELD(crossings).Required();
  FIELD(cars).Required();
  FIELD(lane);
  FIELD(nearest);
  FIELD(farthest);
  FIELD(goneBeyond);
}

namespace {

// Up crossed with a heading along z gives x, so cars keep to the right of the line between two
// crossings.
Vector3 RightOf(Vector3 direction) { return Cross(Vector3::Up, direction); }

float ToNearest(Vector3 place, const std::vector<Ref<PlayerBehavior>>& players) {
  // Without players the distance stays infinite, so every place counts as far away.
  float nearest = Infinity;
  for (const Ref<PlayerBehavior>& player : players)
    nearest = std::min(nearest, Distance(player->object.Position(), place));
  return nearest;
}

/// Behind a house.
bool IsHiddenFromAll(Vector3 place, const std::vector<Ref<PlayerBehavior>>& players) {
  constexpr Vector3 eyes{0, 1.7f, 0};
  return std::ranges::all_of(players, [&](const Ref<PlayerBehavior>& player) {
    // The view to the place must be blocked for each player; one who can see it is enough to fail.
    return bool(Physics::CastSegment(player->object.Position() + eyes, place + eyes, GameLayers::CameraMask));
  });
}

}  // namespace

thread_local Ref<Traffic> Traffic::instance;

void Traffic::Start() { StartRoutine(KeepMoving()); }

Routine Traffic::KeepMoving() {
  co_await Until{[] { return bool(PlayerBehavior::MyPlayer()); }};
  for (bool hasJustCome = true;; hasJustCome = false) {
    co_await Seconds(1);
    ListenToNearOnes();
    const std::vector<Ref<PlayerBehavior>> players = GameController::Players();
    for (const Ref<TrafficCar>& car : cars) {
      // Cars that belong to others are left to them, or two clients would move the same car.
      if (!car->IsMine()) continue;
      if (ManagerMissions::currMission) ClearTheWay(players, *car);
      else if (car->IsWaiting() || IsGone(players, *car)) BringTo(players, *car, hasJustCome);
    }
  }
}

void Traffic::ListenToNearOnes() const {
  constexpr float near = 70;
  const Ref<Camera> view = Camera::Main();
  if (!view) return;
  // The numbers begin just above those of NetGroupManager, and each car gets its own. They have to
  // fit into a byte, which limits how many cars there can be.
  int group = NetGroupManager::MostGroups;
  for (const Ref<TrafficCar>& car : cars)
    car->SetHeard(Distance(car->object.Position(), view->object.Position()) < near, static_cast<uint8_t>(++group));
}

bool Traffic::IsGone(const std::vector<Ref<PlayerBehavior>>& players, const TrafficCar& car) const {
  const Vector3 place = car.object.Position();
  // A stuck car near the players is taken away only when nobody would see it vanish.
  return car.IsDriven() &&
         (ToNearest(place, players) > goneBeyond || (car.IsStuck() && IsHiddenFromAll(place, players)));
}

/// Many missions are driven against time.
void Traffic::ClearTheWay(const std::vector<Ref<PlayerBehavior>>& players, TrafficCar& car) const {
  constexpr float farAway = 70;
  const Vector3 place = car.object.Position();
  if (car.IsDriven() && (ToNearest(place, players) > farAway || IsHiddenFromAll(place, players))) car.GoHome();
}

/// Who has just come does not know yet that nobody drove there.
void Traffic::BringTo(const std::vector<Ref<PlayerBehavior>>& players, TrafficCar& car, bool hasJustCome) {
  constexpr float clearance = 15, toCrossing = 20;
  constexpr int tries = 3;  // a second
  Random& random = Random::Shared();
  std::vector<std::pair<TrafficWay, Vector3>> places;
  for (int from = 0; from < std::ssize(crossings); ++from)
    for (const int to : crossings[from].next) {
      const TrafficWay way = WithOnward(from, to);
      const float length = Distance(crossings[from].place, crossings[to].place);
      // On a street of 100 metres the place lies 20 to 80 metres before the far crossing, so no
      // car appears on a crossing.
      const Vector3 place = Before(way, random.Range(toCrossing, length - toCrossing));
      const float away = ToNearest(place, players);
      const auto isThere = [&](const Ref<TrafficCar>& other) {
        return Distance(other->object.Position(), place) < clearance;
      };
      // Near enough to be met, too far to appear beside a player, and not on top of another car.
      // The car itself is among those compared.
      if (away > nearest && away < farthest && std::ranges::none_of(cars, isThere)) places.emplace_back(way, place);
    }
  // Hiding is tested for a few random places only, since it costs a ray for each player. If none
  // will do, the car stays as it is and is tried again a second later.
  for (int i = 0; i < tries && !places.empty(); ++i) {
    const auto& [way, place] = random.Pick(places);
    if (hasJustCome || IsHiddenFromAll(place, players)) return car.DriveFrom(place, way);
  }
}

// --- Ways ---

Vector3 Traffic::Direction(const TrafficWay& way) const {
  return (crossings[way.to].place - crossings[way.from].place).Normalized();
}

Vector3 Traffic::Corner(const TrafficWay& way) const {
  const Vector3 direction = Direction(way), onward = Direction({way.to, way.onward});
  // Only a bend between 60 and 120 degrees counts as a turn. With a lane of 3, going along z and
  // then along x puts the corner at (3, 0, -3) from the crossing, where the two lanes meet; going
  // straight on gives (3, 0, 0).
  const bool turns = std::abs(Dot(direction, onward)) < 0.5f;
  return crossings[way.to].place + (RightOf(direction) + (turns ? RightOf(onward) : Vector3::Zero)) * lane;
}

Vector3 Traffic::Before(const TrafficWay& way, float metres) const {
  const Vector3 direction = Direction(way);
  return crossings[way.to].place + RightOf(direction) * lane - direction * metres;
}

TrafficWay Traffic::WithOnward(int from, int to) const {
  std::vector<int> others = crossings[to].next;
  // He does not turn back while there is another street; from a dead end he returns the way he
  // came. The list is a copy, so the crossing keeps its own.
  std::erase(others, from);
  return {from, to, others.empty() ? from : Random::Shared().Pick(others)};
}

TrafficWay Traffic::WayAt(Vector3 place, Vector3 forward) const {
  float best = Infinity;
  std::pair<int, int> street;
  for (int from = 0; from < std::ssize(crossings); ++from)
    for (const int to : crossings[from].next) {
      const Vector3 direction = Direction({from, to});
      // Streets more than 60 degrees off the heading are passed over, which also rules out the
      // oncoming lane of the same street.
      if (Dot(direction, forward) < 0.5f) continue;
      const float length = Distance(crossings[from].place, crossings[to].place);
      // The metres left to the crossing, held within the street, so that its mere extension does
      // not attract a car standing beyond its end.
      const float before = std::clamp(Dot(crossings[to].place - place, direction), 0.0f, length);
      const float off = Distance(Before({from, to}, before), place);
      if (off < best) best = off, street = {from, to};
    }
  return WithOnward(street.first, street.second);
}

/*
 * Plans supply flights once for the whole room and plays them back in each game from the match
 * time alone. GenerateAirDrops starts a routine that polls the room's property; the master fills
 * it as soon as the zone's stages are known, and all games, his own included, read their flights
 * from there into _listAirDrops. From then on each tick of the match works out where plane and
 * crate are, so nothing about their movement is sent. Only the chest at the end is made by one
 * game, that of the master.
 */
#include "modes/royale/AirDropController.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/PoolManager.h"
#include "hud/messages/GameplayNotificationController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "modes/royale/AirDropChest.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"
#include "net/properties/TypeCustomProperties.h"

DESCRIBE_RECORD(MapZone) {
  FIELD(key);
  FIELD(value);
}

DESCRIBE(AirDropController, Component) {
  FIELD(_listPoints);
  FIELD(_airdropChest).Required();
  FIELD(_mapZones);
  FIELD(_stagesToDrop);
}

thread_local Ref<AirDropController> AirDropController::instance;

namespace {

Random& Chance() { return Random::Shared(); }

// Returns a copy, since erasing destroys the entry itself. The list must not be empty.
template <typename T>
T TakeAny(std::vector<T>& all) {
  const auto drawn = all.begin() + Chance().Range(0, static_cast<int>(all.size()));
  const T taken = *drawn;
  all.erase(drawn);
  return taken;
}

float OnMap(Vector3 a, Vector3 b) { return Vector2(a.x - b.x, a.z - b.z).Length(); }

}  // namespace

void AirDropController::Start() {
  if (BrawlfieldsController::instance)
    BrawlfieldsController::instance->onTimeTick.Add(this, &AirDropController::TryDepartAirDrop);
}

// --- The plan ---

void AirDropController::GenerateAirDrops() {
  // A second call while the plan is awaited, or after flights were taken, would otherwise add them
  // twice.
  if (_listAirDrops.empty() && !_awaitPlan.IsRunning()) _awaitPlan = StartRoutine(AwaitPlan());
}

/// Whoever is the master by then makes it.
Routine AirDropController::AwaitPlan() {
  // The room is read before anything is planned, so a plan that is already there is taken over
  // instead of made anew.
  for (; !TakePlan(); co_await Seconds(0.1)) {
    const Ref<KillSphere> zone =
        BrawlfieldsController::instance ? BrawlfieldsController::instance->killSphere : nullptr;
    const bool isZoneKnown = zone && zone->TakeStages();
    if (Room::IsMaster() && isZoneKnown)
      Room::Set(ToText(TypeCustomProperties::AirDropSettings), PlanFlights().ToText());
  }
}

bool AirDropController::TakePlan() {
  const auto plan = AirDropJson::Read(Room::Get<std::string>(ToText(TypeCustomProperties::AirDropSettings)));
  // Nothing readable yet: AwaitPlan asks again after its pause.
  if (!plan) return false;
  for (const AirDropFlightDetails& flight : plan->listAirDrops) _listAirDrops.push_back({flight});
  return true;
}

AirDropJson AirDropController::PlanFlights() {
  const std::size_t count = Chance().Range(1, 3);
  // Struck from a copy, so the configured stages stay whole. With a count of 2 and the stages 6, 5
  // and 4, one of them goes at random and the others keep their order. Fewer stages than the count
  // means fewer flights.
  std::vector<int> stages = _stagesToDrop;
  while (stages.size() > count) TakeAny(stages);
  AirDropJson plan;
  for (const int stage : stages) plan.listAirDrops.push_back(PlanFlight(stage));
  return plan;
}

/// The crate lands while the zone rests before that stage, near the middle of its time.
AirDropFlightDetails AirDropController::PlanFlight(int stage) {
  constexpr float height = 150, before = 1000, wholeWay = 2000, shareOfCircle = 0.75f;
  const KillSphere& zone = *BrawlfieldsController::instance->killSphere;
  AirDropFlightDetails flight;
  flight.groundDropPoint = DrawPlace(zone.GetSafeSphereCenter(stage), zone.GetSafeSphereRadius(stage) * shareOfCircle);
  flight.pointWhereToDrop = {flight.groundDropPoint.x, height, flight.groundDropPoint.z};
  // Turned about the upright axis only, so the plane keeps its height. It starts 1000 before the
  // drop point and ends 1000 after it. At a speed of 35 the first half takes about 28.57 seconds,
  // which PLANE_MOVE_TO_DROP_TIME stands for, so distance, speed and that time have to change
  // together.
  const Vector3 way = Quaternion::Euler(0, Chance().Range(0.0f, 360.0f), 0) * Vector3::Forward;
  flight.startPlanePos = flight.pointWhereToDrop - way * before;
  flight.endPlanePos = flight.startPlanePos + way * wholeWay;
  const float rest = zone.GetWaitTimeBeforeStage(stage);
  // Counts back from the landing. If the rest begins at 300 and lasts 80, the crate lands between
  // 320 and 360, and the plane departs 48.5 seconds earlier, between 271.5 and 311.5.
  flight.departureTime = zone.GetTimeUntillWaitTimeStage(stage) + rest / 2 + Chance().Range(-rest / 4, rest / 4) -
                         PLANE_MOVE_TO_DROP_TIME - AIRDROP_FLY_TIME;
  flight.itemsInChest = _airdropChest->GenerateAirDropChest();
  return flight;
}

// Prefers a place from a map zone that lies wholly within the circle, and removes it, so that a
// second flight can't get the same entry. If there is no such zone, or the drawn one has no places
// left, the last entry of _listPoints within the circle serves, and the origin if none does.
Vector3 AirDropController::DrawPlace(Vector3 center, float radius) {
  const auto isInside = [&](float x, float z) { return OnMap({x, 0, z}, center) < radius; };
  std::vector<MapZone*> inside;
  for (MapZone& zone : _mapZones) {
    const auto& [x, y, z, w] = zone.key;
    // A circle has no dents, so with all four corners inside, the whole rectangle is.
    if (isInside(x, y) && isInside(z, y) && isInside(x, w) && isInside(z, w)) inside.push_back(&zone);
  }
  if (!inside.empty())
    if (MapZone& zone = *TakeAny(inside); !zone.value.empty()) return TakeAny(zone.value);
  const auto last =
      std::find_if(_listPoints.rbegin(), _listPoints.rend(), [&](Vector3 place) { return isInside(place.x, place.z); });
  return last == _listPoints.rend() ? Vector3::Zero : *last;
}

// --- The flights ---

void AirDropController::TryDepartAirDrop(float time) {
  for (Flight& flight : _listAirDrops) {
    const AirDropFlightDetails& plan = flight.plan;
    // Negative before the departure. With a drop point 1000 away, 38.57 seconds after departure
    // give 1350 flown, and the crate's share is (1350 - 1000) / 35 / 20 = 0.5, halfway down.
    const float flown = (time - plan.departureTime) * PLANE_SPEED;
    ShowPlane(flight, flown);
    ShowCrate(flight, (flown - Distance(plan.startPlanePos, plan.pointWhereToDrop)) / PLANE_SPEED / AIRDROP_FLY_TIME);
  }
}

void AirDropController::ShowPlane(Flight& flight, float flown) {
  const AirDropFlightDetails& plan = flight.plan;
  const float toDrop = Distance(plan.startPlanePos, plan.pointWhereToDrop);
  const float wholeWay = toDrop + Distance(plan.pointWhereToDrop, plan.endPlanePos);
  if (flown < 0 || flown >= wholeWay) {
    // The exchange clears the reference as the plane goes back, so later frames don't return it
    // again.
    if (flight.plane) PoolManager::instance->ReturnToPool(PlanePool, std::exchange(flight.plane, nullptr));
    return;
  }
  if (!flight.plane) {
    flight.plane = PoolManager::instance->TakeFromPool(PlanePool, &object);
    // The reference stays empty, so the next frame tries again. The notice below therefore comes
    // only with a plane that is really shown.
    if (!flight.plane) return;
    flight.plane->SetPose(plan.startPlanePos, Quaternion::Look(plan.endPlanePos - plan.startPlanePos));
    flight.plane->SetActive(true);
    if (GameplayNotificationController::instance)
      GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("Common/Airdrop_go"), 0,
                                                                   TypeOfNotification::Default);
  }
  flight.plane->SetPosition(flown < toDrop ? MoveToward(plan.startPlanePos, plan.pointWhereToDrop, flown)
                                           : MoveToward(plan.pointWhereToDrop, plan.endPlanePos, flown - toDrop));
}

/// From 0 in the air to 1 on the ground.
void AirDropController::ShowCrate(Flight& flight, float sinking) {
  // Decided at the first look only: a game that sees the flight when the crate is already down
  // counts it as landed and never calls Land for it.
  if (!flight.hasLanded) flight.hasLanded = sinking >= 1;  // who comes later finds the chest there
  if (sinking >= 0 && sinking < 1) {
    if (!flight.crate) flight.crate = PoolManager::instance->TakeFromPool(CratePool, &object);
    if (!flight.crate) return;
    flight.crate->SetPosition(Lerp(flight.plan.pointWhereToDrop, flight.plan.groundDropPoint, sinking));
    flight.crate->SetActive(true);
  } else {
    if (flight.crate) PoolManager::instance->ReturnToPool(CratePool, std::exchange(flight.crate, nullptr));
    if (sinking >= 1 && !*flight.hasLanded) Land(flight);
  }
}

/// The master makes the chest, or the next one, if he left before.
void AirDropController::Land(Flight& flight) {
  const Ref<ChestController>& chests = ChestController::instance;
  if (!chests || !Room::IsJoined()) return;
  const Vector3 place = flight.plan.groundDropPoint;
  // Height is left out, so a chest that stands a little above or below the planned point is still
  // recognised and no second one is made.
  const bool isThere = std::ranges::any_of(chests->Chests(), [&](const Ref<BaseChest>& chest) {
    return chest->chestType == TypeChest::AIRDROP && OnMap(chest->position, place) < 1;
  });
  // Stays false for a game that is not the master's while no chest is there, so ShowCrate calls
  // again in the next frame. That is how a new master takes over. The master counts it as landed
  // even if the items can't be read, and then no chest appears.
  flight.hasLanded = isThere || Room::IsMaster();
  if (isThere || !Room::IsMaster()) return;
  if (const auto items = ItemFactoryRPCExporter::ConvectorStringToListItems(flight.plan.itemsInChest))
    chests->CreateChest(TypeChest::AIRDROP, place, *items);
}

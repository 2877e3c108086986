/*
 * Finds the nearest enemy in the aiming band, from a list of mortals that all detectors of the
 * thread share. While it watches, a routine chooses anew in each frame and passes the result to
 * ShowTarget. Derived classes supply the eye, the marks on the screen and the display. A newly
 * chosen enemy also sets how long his capture takes.
 */
#include "weapons/aiming/TargetDetector.h"

#include <limits>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/aiming/TargetMarks.h"
#include "weapons/projectiles/BaseCharge.h"

DESCRIBE(TargetDetector, Component) {
  FIELD(minAimZoneWidth);
  FIELD(maxAimZoneWidth);
  FIELD(minDistanceAimZone);
  FIELD(maxDistanceAimZone);
  FIELD(fixedMaxZoneWidth);
  FIELD(_factorTimeofGoalCapture);
}

thread_local std::vector<Ref<Mortal>> TargetDetector::otherPlayers;

void TargetDetector::InsertToTargetList(Mortal& target) {
  // Removing first keeps a mortal from standing in the list twice. It also sweeps out references
  // to those who are gone.
  RemoveFromTargetList(target);
  otherPlayers.push_back(target);
}

void TargetDetector::RemoveFromTargetList(Mortal& target) {
  std::erase_if(otherPlayers, [&](const Ref<Mortal>& t) { return !t || t.Get() == &target; });
}

// --- Watching ---

void TargetDetector::StartWatching() {
  if (!_watch.IsRunning()) _watch = StartRoutine(Watch());
}

Routine TargetDetector::Watch() {
  nearestEnemy = nullptr;
  // The routine ends by itself once there are no marks. StartWatching can then start it again.
  for (co_await NextFrame(); Marks(); co_await NextFrame()) {
    const Ref<Mortal> lastEnemy = nearestEnemy;
    float distance = 0;
    nearestEnemy = GetNearestEnemy(lastEnemy, distance);
    ShowTarget(distance, nearestEnemy != lastEnemy);
  }
}

// --- Choosing ---

float TargetDetector::GetAimZoneWidthForTarget(float distanceToTarget) const {
  if (maxAimZoneWidth <= 0 || minAimZoneWidth <= 0) return static_cast<float>(Screen::Width());
  // With the default fields a target at 155 is halfway between 10 and 300, which gives a width of
  // 200.
  return Lerp(minAimZoneWidth, maxAimZoneWidth, InverseLerp(minDistanceAimZone, maxDistanceAimZone, distanceToTarget));
}

bool TargetDetector::IsFairGame(Mortal& mortal) {
  if (!mortal.IsActive() || mortal.isDead()) return false;
  if (Network::IsConnected() && PlayerBehavior::IsTeammate(GameController::instance->FindPlayer(mortal.ownerId())))
    return false;
  if (const auto* vehicle = dynamic_cast<const EntityBehavior*>(&mortal))
    return vehicle->getMainHuman() && vehicle->getMainHuman() != PlayerBehavior::MyPlayer() &&
           !BaseCharge::IsFriend(mortal);
  // What is neither a vehicle nor a player passes here.
  const auto* player = dynamic_cast<const PlayerBehavior*>(&mortal);
  return !player || !(player->inCar || player->inHelic);
}

Ref<Mortal> TargetDetector::GetNearestEnemy(const Ref<Mortal>& lastEnemy, float& distance) const {
  const TargetMarks& screen = *Marks();
  const Vector3 here = GetEye().place;
  Ref<Mortal> nearest;
  distance = std::numeric_limits<float>::max();
  for (const Ref<Mortal>& mortal : otherPlayers) {
    if (!mortal) continue;
    const Vector3 place = mortal->object.Position();
    const float way = Distance(place, here);
    // Whoever is no nearer than the best so far is skipped before the dearer tests. Of two at the
    // same distance the earlier in the list wins.
    if (way >= distance || !IsFairGame(*mortal) || !screen.TargetIsOnScreen(place)) continue;
    float width = GetAimZoneWidthForTarget(way);
    if (mortal == lastEnemy && !fixedMaxZoneWidth) width = screen.GetAimZoneWidthForLastTarget(width, place);
    if (std::abs(screen.PositionOnScreen(place).x) >= width) continue;
    nearest = mortal;
    distance = way;
  }
  // Done on a change only, and before ShowTarget, since a capture takes its delay at the moment it
  // starts.
  if (nearest && nearest != lastEnemy) SetDelayAimValues(*nearest);
  return nearest;
}

void TargetDetector::SetDelayAimValues(const Mortal& nearestTarget) const {
  using namespace GameLayers;
  const Eye eye = GetEye();
  const RayHit hit =
      Physics::CastRay(eye.view, nearestTarget.GetPositionForChargeHit() - eye.view, 1000, eye.obstacles);
  // A car or another player in the way doesn't count as cover, nor does a ray that hits nothing.
  // Behind anything else, a factor of 0.5 makes the capture take 1.5 times as long.
  const bool isHidden = hit && !Layers::Has(Of(Car, OtherPlayer), hit.collider->object.Layer());
  Marks()->StretchCapture(isHidden ? 1 + _factorTimeofGoalCapture : 1);
}

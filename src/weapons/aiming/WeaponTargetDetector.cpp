#include "weapons/aiming/WeaponTargetDetector.h"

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
#include "weapons/aiming/TargetDetectorUI.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(WeaponTargetDetector, Component) {
  FIELD(myWeapon);
  FIELD(minAimZoneWidth);
  FIELD(maxAimZoneWidth);
  FIELD(minDistanceAimZone);
  FIELD(maxDistanceAimZone);
  FIELD(fixedMaxZoneWidth);
  FIELD(_factorTimeofGoalCapture);
}

thread_local std::vector<Ref<Mortal>> WeaponTargetDetector::otherPlayers;

void WeaponTargetDetector::InsertToTargetList(Mortal& target) {
  RemoveFromTargetList(target);
  otherPlayers.push_back(target);
}

void WeaponTargetDetector::RemoveFromTargetList(Mortal& target) {
  std::erase_if(otherPlayers, [&](const Ref<Mortal>& t) { return !t || t.Get() == &target; });
}

// --- Watching ---

void WeaponTargetDetector::Start() {
  if (myWeapon && myWeapon->myPlayer == PlayerBehavior::MyPlayer()) myPlayer = PlayerBehavior::MyPlayer();
  StartWatchEnemyPlayers();
}

void WeaponTargetDetector::StartWatchEnemyPlayers() {
  if (myPlayer && TargetDetectorUI::instance && !_watch.IsRunning()) _watch = StartRoutine(Watch());
}

void WeaponTargetDetector::StopWatchEnemyPlayerss() {
  _watch.Stop();
  if (myPlayer && TargetDetectorUI::instance) TargetDetectorUI::instance->DisableAllInterface();
}

Routine WeaponTargetDetector::Watch() {
  nearestEnemy = nullptr;
  for (co_await NextFrame(); TargetDetectorUI::instance; co_await NextFrame()) {
    const Ref<Mortal> lastEnemy = nearestEnemy;
    float distance = 0;
    nearestEnemy = GetNearestEnemy(lastEnemy, distance);
    TargetDetectorUI::instance->UpdateFocusOnTarget(nearestEnemy, distance, myWeapon, nearestEnemy != lastEnemy);
  }
}

// --- Choosing ---

float WeaponTargetDetector::GetAimZoneWidthForTarget(float distanceToTarget) const {
  if (maxAimZoneWidth <= 0 || minAimZoneWidth <= 0) return static_cast<float>(Screen::Width());
  return Lerp(minAimZoneWidth, maxAimZoneWidth, InverseLerp(minDistanceAimZone, maxDistanceAimZone, distanceToTarget));
}

bool WeaponTargetDetector::IsFairGame(Mortal& mortal) {
  if (!mortal.IsActive() || mortal.isDead()) return false;
  if (Network::IsConnected() && PlayerBehavior::IsTeammate(GameController::instance->FindPlayer(mortal.ownerId())))
    return false;
  if (const auto* vehicle = dynamic_cast<const EntityBehavior*>(&mortal))
    return vehicle->getMainHuman() && vehicle->getMainHuman() != PlayerBehavior::MyPlayer() &&
           !BaseCharge::IsFriend(mortal);
  const auto* player = dynamic_cast<const PlayerBehavior*>(&mortal);
  return !player || !(player->inCar || player->inHelic);
}

Ref<Mortal> WeaponTargetDetector::GetNearestEnemy(const Ref<Mortal>& lastEnemy, float& distance) const {
  const TargetDetectorUI& screen = *TargetDetectorUI::instance;
  Ref<Mortal> nearest;
  distance = std::numeric_limits<float>::max();
  for (const Ref<Mortal>& mortal : otherPlayers) {
    if (!mortal) continue;
    const Vector3 place = mortal->object.Position();
    const float way = Distance(place, myPlayer->object.Position());
    if (way >= distance || !IsFairGame(*mortal) || !screen.TargetIsOnScreen(place)) continue;
    float width = GetAimZoneWidthForTarget(way);
    if (mortal == lastEnemy && !fixedMaxZoneWidth) width = screen.GetAimZoneWidthForLastTarget(width, place);
    if (std::abs(screen.PositionOnScreen(place).x) >= width) continue;
    nearest = mortal;
    distance = way;
  }
  if (nearest && nearest != lastEnemy) SetDelayAimValues(*nearest);
  return nearest;
}

void WeaponTargetDetector::SetDelayAimValues(const Mortal& nearestTarget) const {
  using namespace GameLayers;
  const Vector3 from = myPlayer->object.Position();
  const RayHit hit =
      Physics::CastRay(from, nearestTarget.GetPositionForChargeHit() - from, 1000, myPlayer->collisionLayer);
  const bool isHidden = hit && !Layers::Has(Of(Car, OtherPlayer), hit.collider->object.Layer());
  TargetDetectorUI::instance->StretchCapture(isHidden ? 1 + _factorTimeofGoalCapture : 1);
}

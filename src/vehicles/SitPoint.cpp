#include "vehicles/SitPoint.h"

#include <algorithm>

#include "combatants/health/Humanoid.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/cars/CarPointForShoot.h"

DESCRIBE(pointExitFromCar, Component) { FIELD(radius); }

DESCRIBE(SitPoint, Component) {
  FIELD(showAfterSit);
  FIELD(leapDuration);
  FIELD(animState);
  FIELD(carPointForShoot);
  FIELD(pointExitFromCar);
}

namespace {

bool IsOfSameVehicle(const SceneObject& a, const SceneObject& b) {
  return a.FindAbove<EntityBehavior>() == b.FindAbove<EntityBehavior>();
}

}  // namespace

Vector3 pointExitFromCar::point() const {
  for (const Ref<Collider>& collider : Physics::OverlapBox(object.Position(), Vector3::One * radius)) {
    const SceneObject& other = collider->object;
    if (other.tag != "MyVehicle" || collider->IsTrigger() || other.Layer() == GameLayers::VehicleSoft) continue;
    if (!IsOfSameVehicle(other, object)) return Vector3::Zero;
  }
  return object.Position();
}

Ref<Humanoid> SitPoint::inObject() const { return free() ? nullptr : _inObject; }

bool SitPoint::free() const { return !_inObject || _inObject->IsDying(); }

// --- In and out ---

void SitPoint::GetIn(Humanoid& obj, OnComplete onComplete) {
  Disable();
  _inObject = obj;
  obj.object.SetParent(&object);
  _leap = StartRoutine(Leap([this, onComplete = std::move(onComplete)] { onComplete(showAfterSit, false); }));
}

Ref<SceneObject> SitPoint::GetOut(const OnComplete& start, OnComplete onComplete, bool withAnim) {
  const Ref<SceneObject> exit = UsableExit();
  const bool leaps = withAnim && exit;
  const bool left = !leaps || exit->LocalPosition().x > 0;
  _leap.Stop();
  _stepOut = [this, exit, left, onComplete = std::move(onComplete)] {
    SceneObject& leaver = _inObject->object;
    Disable();
    if (exit) leaver.SetPose(exit->Position(), Quaternion::Euler(0, exit->EulerAngles().y, 0));
    onComplete(showAfterSit, left);
  };
  start(showAfterSit, left);
  if (leaps) _leap = StartRoutine(Leap([this] { FinishLeaving(); }));
  else FinishLeaving();
  return exit;
}

void SitPoint::FinishLeaving() {
  if (const auto stepOut = std::exchange(_stepOut, nullptr); stepOut && !free()) stepOut();
}

void SitPoint::Disable() {
  std::exchange(_leap, {}).Stop();
  _stepOut = nullptr;
  if (!free()) {
    SceneObject& leaver = _inObject->object;
    if (leaver.Parent() == &object) leaver.SetParent(nullptr);
    leaver.SetEulerAngles({0, leaver.EulerAngles().y, 0});
    _inObject->currentSitPoint = nullptr;
  }
  _inObject = nullptr;
}

Routine SitPoint::Leap(std::function<void()> land) {
  const double end = Clock::GameTime() + leapDuration;
  do {
    HoldOccupant();
    co_await NextFrame();
  } while (Clock::GameTime() < end);
  HoldOccupant();
  _leap = {};
  if (!free()) land();
}

void SitPoint::HoldOccupant() {
  if (free() || _inObject->object.Parent() != &object) return;
  _inObject->object.SetLocalPosition(Vector3::Zero);
  _inObject->object.SetLocalRotation(Quaternion::Identity);
}

// --- Exits ---

bool SitPoint::CanGetOutOfCarExipPoint(const ::pointExitFromCar& exitPoint) const {
  constexpr LayerMask obstacles = GameLayers::CameraMask | GameLayers::Of(GameLayers::Car);
  constexpr Vector3 knees{0, 0.5f, 0};  // a kerb is no obstacle
  const Vector3 from = object.Position() + knees, way = exitPoint.object.Position() + knees - from;
  return std::ranges::all_of(Physics::CastRayThrough(from, way, way.Length(), obstacles),
                             [&](const RayHit& hit) { return IsOfSameVehicle(hit.collider->object, object); });
}

bool SitPoint::CanGetOutOfCar() const {
  return std::ranges::any_of(pointExitFromCar, [&](const auto& exit) { return CanGetOutOfCarExipPoint(*exit); });
}

Ref<SceneObject> SitPoint::UsableExit() const {
  for (const Ref<::pointExitFromCar>& exit : pointExitFromCar)
    if (exit->point() != Vector3::Zero && CanGetOutOfCarExipPoint(*exit)) return exit->object;
  return nullptr;
}

Vector3 SitPoint::GetFreePoint() const {
  if (const Ref<SceneObject> exit = UsableExit()) return exit->Position();
  return pointExitFromCar.empty() ? object.Position() : pointExitFromCar.front()->object.Position();
}

void SitPoint::SwitchExits(bool areOn) {
  for (const Ref<::pointExitFromCar>& exit : pointExitFromCar)
    if (exit) exit->object.SetActive(areOn);
}

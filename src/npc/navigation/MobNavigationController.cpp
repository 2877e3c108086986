/*
 * Moves a character along a list of corners and exchanges events with his logic. Orders come in
 * through OnLogicEvent, which sets speed and way; Update then makes room for others and for the
 * player before Walk takes the step. Walk, StepTo and the corner methods share pointToWalk and
 * path, the distance left to it, which must stay in step with his position because the speed is
 * worked out from it. Arrival and being stuck go back through SendToLogic.
 */
#include "npc/navigation/MobNavigationController.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "npc/navigation/BesidePlayer.h"
#include "npc/street/EnemyBehavior.h"

DESCRIBE(MobNavigationController, Component) {
  FIELD(rotSpeed);
  FIELD(walkSpeed);
  FIELD(runSpeed);
  FIELD(navigationMask);
  FIELD(rotationTarget);
  // Walk calls this one by its name as text, so the two have to be renamed together.
  OPERATION(InvokeImStuck);
  OPERATION(ResetObstacle);
}

// Holds the enabled controllers, entered and removed by OnEnable and OnDisable. AwayFromOthers
// goes through it and relies on its order.
thread_local std::vector<Ref<MobNavigationController>> MobNavigationController::_onTheirFeet;

// --- His mind ---

void MobNavigationController::Wake() {
  humanoid = object.Find<Humanoid>();
  if (const Ref<EnemyBehavior> enemy = object.Find<EnemyBehavior>()) enemy->logicController().AddAssigner({this, this});
}

void MobNavigationController::SendToLogic(mobAssignerEvent name) {
  if (auto* enemy = dynamic_cast<EnemyBehavior*>(humanoid.Get())) enemy->SendToLogic(name);
}

void MobNavigationController::OnLogicEvent(mobLogicEvent name, const ValueList& args) {
  // Kept for events that are ignored below, too, and for the FindNewPath that Walk sends to
  // itself.
  lastLogicMessage = ToText(name);
  switch (name) {
    case mobLogicEvent::Enable:
      return SetEnabled(true);  // who stands there turns and makes room, too
    case mobLogicEvent::Disable:
      // Unlike StopWalk, this also ends turning and making room.
      SetEnabled(false);
      return DisableNavigation();
    case mobLogicEvent::PlaceMob:
      return PlaceMob(args.at(0).Or(Vector3()), args.at(1).Or(Quaternion()));
    case mobLogicEvent::StopWalk:
      return DisableNavigation();
    case mobLogicEvent::StartWalk:
      return StartMoving(walkSpeed);
    case mobLogicEvent::StartRun:
      return StartMoving(runSpeed);
    case mobLogicEvent::GoToNearestWalkPoint:
      return GoToNearestWalkPoint();
    case mobLogicEvent::GoToTarget:
      return GoToTarget(dynamic_cast<SceneObject*>(args.at(0).Or(Ref<Object>()).Get()), args.at(1).Or(0.0f));
    case mobLogicEvent::GoToNextWalkPoint:
      return GoToNextPoint();
    case mobLogicEvent::WarpToRandomSpawnPoint:
      return Warp();
    case mobLogicEvent::GoToRandomPoint:
      return GoToRandomPoint();
    case mobLogicEvent::FindNewPath:
      // With the old corners still there, SetNewPath could take the same way for the current one
      // and skip to its next corner instead of beginning it anew.
      ClearPath();
      return GoToNextPoint();
    case mobLogicEvent::SendEnableObstacle:
      return SendEnableObstacle();
    default:
      return;
  }
}

// --- Going and stopping ---

void MobNavigationController::StartMoving(float speed) {
  cSpeed = speed;
  walking = true;
  SetEnabled(true);
  // Ends an earlier checkObstacles as well, so that repeated orders leave one running.
  StopAllRoutines();
  if (object.IsActive()) StartRoutine(checkObstacles());
}

void MobNavigationController::DisableNavigation() {
  ClearPath();
  walking = false;
  // ClearPath leaves pointToWalk alone, so his aim is set to where he stands.
  SetNewPoint(object.Position());
  StopAllRoutines();
}

void MobNavigationController::PlaceMob(Vector3 position, const Quaternion& rotation) {
  object.SetPose(position, rotation);
  pointToWalk = position;  // not where he stopped in his last life
}

void MobNavigationController::Update() {
  if (humanoid && !humanoid->canMove) return;  // he lies on the ground
  // Neighbours come before the player, so his room has the last word over theirs. Both come before
  // Walk, which needs the path that StepTo corrects.
  if (Clock::TimeScale() != 0) KeepElbowRoom();
  if (const std::optional<Vector3> place = PlaceBesidePlayer(object)) StepTo(*place);
  if (walking && Clock::TimeScale() != 0) Walk();
  else if (rotationTarget) TurnToward(rotationTarget->Position());
}

void MobNavigationController::Walk() {
  constexpr float nothing = 0.001f, secondsToStuck = 0.2f;
  // Without a corner left, SetNextCorner reports arrival again in each walking frame until a new
  // way comes.
  if (cornerIndex < std::ssize(_corners)) pointToWalk = _corners[cornerIndex];
  else SetNextCorner();
  // Path is the divisor below.
  if (path == 0) return OnLogicEvent(mobLogicEvent::FindNewPath, {});

  const Vector3 here = object.Position();
  // Dividing by the rest of the way keeps the speed even: at 3.5 m/s a frame of 0.02 seconds makes
  // 0.07 metres, which is a hundredth of 7 metres left. The next frame reckons with 6.93.
  Vector3 next = Lerp(here, pointToWalk, Clock::FrameTime() * cSpeed / path);
  const float step = Distance(here, next);
  path -= step;
  // Steps and pushes add up to a little more or less than the way: he may be there before it ends.
  const bool isThere = cornerIndex < std::ssize(_corners) && Scaled(pointToWalk - here, {1, 0, 1}).Length() < 0.01f;
  if (path < nothing || isThere) {
    SetNextCorner();
    return;
  }
  if (step < nothing) {
    // The first frame without a step sets the clock, and later ones leave it running. A real step
    // within 0.2 seconds calls it off.
    if (!std::exchange(_isStalling, true)) CallLater("InvokeImStuck", secondsToStuck);
    return;
  }
  if (std::exchange(_isStalling, false)) CancelCalls("InvokeImStuck");

  // The ray is cast every tenth frame; in between, and where no ground is found, the height comes
  // from the line to the corner.
  if (Clock::FrameNumber() % 10 == 0) next.y = GroundBelow(here).value_or(next.y);
  if (next.IsFinite()) object.SetPosition(next);
  TurnToward(pointToWalk);
}

/// None where his shoulder only brushes something.
std::optional<float> MobNavigationController::GroundBelow(Vector3 place) const {
  constexpr float highestStep = 0.33f;
  // Starts a metre above his feet and reaches four below them. A kerb of 0.15 metres is stepped
  // on, while a top 0.9 metres up is refused, so he does not climb it.
  const RayHit hit = Physics::CastRay(place + Vector3::Up, -Vector3::Up, 5, navigationMask);
  if (!hit || hit.collider->IsTrigger() || hit.point.y >= place.y + highestStep) return std::nullopt;
  return hit.point.y;
}

/// All who chase the same player would stop at one place. Walkers who meet pass on the right.
void MobNavigationController::KeepElbowRoom() {
  constexpr float speed = 0.8f;
  const std::optional<Vector3> away = AwayFromOthers();
  if (!away) return;
  const Vector3 here = object.Position(), right = object.Right();
  // A walker gives way to the side only, so that he is neither slowed nor driven on; with the
  // other straight ahead the product is 0 and he goes right. One who stands backs straight off.
  const Vector3 way = walking ? right * (Dot(*away, right) < 0 ? -1.0f : 1.0f) : away->Normalized();
  // With a wall within half a metre that way, he stays rather than being pushed into it.
  if (Physics::CastRay(here + Vector3::Up * 0.25f, way, 0.5f, GameLayers::CameraMask)) return;
  StepTo(here + way * speed * Clock::FrameTime());
}

void MobNavigationController::StepTo(Vector3 place) {
  // Corrects the way left by what the push has changed: 5 metres to go and 0.1 farther off make
  // 5.1. The lower bound keeps it from 0, which Walk takes for having no way.
  path = std::max(path + Distance(place, pointToWalk) - Distance(object.Position(), pointToWalk), 0.001f);
  object.SetPosition(place);
}

/// None while he has room.
std::optional<Vector3> MobNavigationController::AwayFromOthers() const {
  constexpr float room = 0.7f;
  std::optional<Vector3> away;
  float side = -1;  // of two on one spot the first in the list goes right, the other left
  for (const Ref<MobNavigationController>& other : _onTheirFeet) {
    if (other.Get() == this) {
      side = 1;
      continue;
    }
    const Vector3 between = Scaled(object.Position() - other->object.Position(), {1, 0, 1});
    if (between.SquaredLength() > room * room) continue;
    away = away.value_or(Vector3::Zero) + (between != Vector3::Zero ? between : object.Right() * side);
  }
  return away;
}

void MobNavigationController::TurnToward(Vector3 point) {
  const Vector3 way = Scaled(point - object.Position(), {1, 0, 1});
  // A zero way has no direction to look in, and a point at zero counts as none.
  if (point == Vector3::Zero || way == Vector3::Zero) return;
  object.SetRotation(Lerp(object.Rotation(), Quaternion::Look(way), rotSpeed * Clock::FrameTime()));
}

void MobNavigationController::InvokeImStuck() {
  // Cleared first, so that if he still cannot move, Walk starts the clock again and he reports
  // once more.
  _isStalling = false;
  SendToLogic(mobAssignerEvent::ImStuck);
}

// --- The way that he is on ---

bool MobNavigationController::CalculatePath(Vector3 target) {
  // Fills _path only; the corners that he follows stay as they are.
  return Pathfinder::FindPath(object.Position(), target, navigationMask, _path);
}

bool MobNavigationController::TakePathTo(Vector3 target) {
  // On failure he keeps the way that he had.
  if (!CalculatePath(target)) return false;
  SetNewPath(_path.corners);
  return true;
}

void MobNavigationController::SetNewPath(const std::vector<Vector3>& newCorners) {
  // Corners less than a centimetre apart count as the same; the number of corners has to match as
  // well.
  const auto isSame = [](Vector3 a, Vector3 b) { return (a - b).SquaredLength() < 0.0001f; };
  if (std::ranges::equal(newCorners, _corners, isSame)) {
    SetNextCorner();
    return;
  }
  cornerIndex = 0;
  _corners = newCorners;
  SetNewPoint(_corners.at(0));
}

void MobNavigationController::SetNewPoint(Vector3 point) {
  pointToWalk = {point.x, object.Position().y, point.z};
  // Measured to the point itself, height included, since Walk aims at the corner and not at the
  // levelled point.
  path = Distance(object.Position(), point);
}

bool MobNavigationController::SetNextCorner() {
  path = 1;
  if (++cornerIndex >= std::ssize(_corners)) {
    SendToLogic(mobAssignerEvent::ImOnMobWayPoint);
    return false;
  }
  SetNewPoint(_corners[cornerIndex]);
  return true;
}

void MobNavigationController::ClearPath() {
  // The index may stay: with no corners it lies past the end, and SetNewPath starts it at 0 for a
  // new way.
  path = 1;
  cahedWay.clear();
  _corners.clear();
}

/*
 * Places the camera behind and above the car of the racer whom RaceController names as watched,
 * and turns it smoothly with him. Without such a car it stays where it was.
 */
#include "modes/race/FinishersView.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "modes/race/RaceController.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(FinishersView, Component) {}

void FinishersView::LateUpdate() {
  constexpr float distance = 9, height = 2.6f, turning = 4;
  constexpr float tilt = 27;  // degrees that it looks past him: the results cover the lower half
  const Ref<RaceController>& race = RaceController::instance;
  const Ref<EntityBehavior> car = race && race->watched ? race->watched->CurrentCar() : nullptr;
  if (!car) return;
  // The height is taken out of the direction, so slopes do not rock the camera.
  const Vector3 ahead = car->object.Forward(), level = Vector3{ahead.x, 0, ahead.z}.Normalized();
  // For another car the camera takes its direction at once instead of swinging round.
  const bool isNew = std::exchange(_car, car) != car;
  // A frame of 0.02 seconds covers 0.08 of the turn. The limit of 1 keeps a frame longer than a
  // quarter second from overshooting.
  _way = isNew ? level : Lerp(_way, level, std::min(1.0f, turning * Clock::FrameTime())).Normalized();

  const Vector3 top = car->object.Position() + Vector3::Up * height, behind = top - _way * distance;
  // If something stands between the car and the camera's place, the camera moves up to the point
  // that was hit.
  const RayHit wall = Physics::CastSegment(top, behind, GameLayers::Of(GameLayers::Default));
  object.SetPose(wall ? wall.point : behind, Quaternion::Look(_way) * Quaternion::Euler(tilt, 0, 0));
}

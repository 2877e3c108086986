/*
 * Moves an object along a smoothed curve, one tween for each piece. When a piece ends, its
 * callback calls UpdateMovement with the first point dropped, which starts the next. The mover
 * itself is the tween's id, so Move and Stop can kill the piece under way.
 */
#include "npc/navigation/Mover.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "foundation/ZAVUtils.h"

DESCRIBE(Mover, Component) {
  FIELD(speed);
  FIELD(ease);
}

void Mover::StartMovement(const std::vector<Ref<SceneObject>>& markers, bool looped, std::function<void()> onComplete) {
  std::vector<Vector3> places;
  for (const Ref<SceneObject>& marker : markers) places.push_back(marker->Position());
  currentTrajectory = ZAVUtils::GetSmoothPath(places, COUNT_SMOOTH_POINTS);
  UpdateMovement(currentTrajectory, looped, std::move(onComplete));
}

void Mover::UpdateMovement(std::vector<Vector3> rest, bool looped, std::function<void()> onComplete) {
  // One point left means the curve is done; a looped one starts over from the full trajectory.
  if (rest.size() < 2 && looped) rest = currentTrajectory;
  if (rest.size() < 2) {
    if (onComplete && !looped) onComplete();
    return;
  }
  const Vector3 from = rest.front();
  rest.erase(rest.begin());
  Move(from, rest.front(), [=, this] { UpdateMovement(rest, looped, onComplete); });
}

void Mover::Move(Vector3 from, Vector3 to, std::function<void()> onComplete) {
  isMoveing = true;
  Tweens::KillId(*this);
  object.SetPosition(from);
  // Speed is time per length: 0.4 over a distance of 5 takes 2 seconds.
  Tweens::Position(object, to, speed * Distance(from, to)).Ease(ease).Id(*this).OnComplete(this, [this, onComplete] {
    isMoveing = false;
    if (onComplete) onComplete();
  });
}

void Mover::Stop() {
  isMoveing = false;
  currentTrajectory.clear();
  Tweens::KillId(*this);
}

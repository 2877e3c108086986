/*
 * Steers a charge along an arc that is rebuilt each frame while its target lives. Chase starts the
 * timer and then Steer, which picks the next point of UpdatePath and lets FlyToward take one step.
 * A contact, the end of the path, the loss of the target or the timer can set off the blast, in
 * which OnTriggerEnter weighs the damage by ShareFor.
 */
#include "weapons/explosives/OnChargeExplosionHoming.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

DESCRIBE(OnChargeExplosionHoming, OnChargeExplosion) {
  FIELD(maxHeight);
  FIELD(maxFlyDistance);
  FIELD(pointsCount);
}

// --- The flight ---

void OnChargeExplosionHoming::Chase(const Ref<Mortal>& enemy) {
  target = enemy;
  initialPosition = object.Position();
  // Must come first: it finds the body that the straight flight below sets in motion.
  InvokeBlowUp();
  if (target) StartRoutine(Steer());
  else rigid->SetVelocity(object.Forward() * speed);
}

Routine OnChargeExplosionHoming::Steer() {
  UpdatePath();
  const int last = static_cast<int>(pathPoints.size()) - 1;
  for (int next = 0;;) {
    co_await NextFrame();
    // The blast is already under way, so the BlowUp after the loop is left out.
    if (IsSwollen()) co_return;
    if (!target) break;
    if (target->isDead()) next = last;
    else UpdatePath();
    const bool isReached = (object.Position() - pathPoints[next]).SquaredLength() < 0.1f;
    if (isReached && next == last) break;  // above a car's roof there is nothing to touch
    // With 10 points the top is at index 4. It climbs on to index 5; then 6 exceeds 5, and it
    // dives straight at the last.
    if (isReached && ++next > pointsCount / 2) next = last;
    next = std::min(next, last);
    FlyToward(pathPoints[next]);
  }
  BlowUp();
}

void OnChargeExplosionHoming::UpdatePath() {
  const Vector3 goal = target->GetPositionForChargeHit();
  // Squared below, so that short flights stay low: 50 of 100 gives 0.25, and a height of 20 gives
  // a top of 5. The first of 10 points has 0.36 of that, 1.8 above the straight line.
  const float reach = Distance(initialPosition, goal) / maxFlyDistance;
  const float top = Clamp01(reach * reach) * maxHeight;
  pathPoints.clear();
  for (int i = 1; i < pointsCount; ++i) {
    const float fromTop = 2.0f * (i - pointsCount / 2) / pointsCount;
    pathPoints.push_back(Lerp(initialPosition, goal, static_cast<float>(i) / pointsCount) +
                         Vector3::Up * top * (1 - fromTop * fromTop));
  }
  pathPoints.push_back(goal);
}

void OnChargeExplosionHoming::FlyToward(Vector3 point) {
  object.LookAt(point);
  StepToward(point, speed * Clock::RealFrameTime());
}

// --- The blast ---

void OnChargeExplosionHoming::OnCollisionEnter(const Collision& collision) {
  if (isMine() && !IsSwollen()) ExplodeOnContact(collision.collider->object.FindAbove<Mortal>());
}

void OnChargeExplosionHoming::OnTriggerEnter(Collider& other) {
  if (!isMine() || !IsSwollen()) return;
  const Ref<Mortal> mortal = other.object.FindAbove<Mortal>();
  const auto* player = dynamic_cast<const PlayerBehavior*>(mortal.Get());
  if (mortal && !(player && (player->inCar || player->inHelic))) HurtIfInSight(other, damage * ShareFor(*mortal));
}

/// By how far the nearest part of him is.
float OnChargeExplosionHoming::ShareFor(const Mortal& mortal) const {
  constexpr float least = 0.1f, exact = 0.05f;
  const auto reachesHim = [&](float radius) {
    return std::ranges::any_of(Physics::OverlapSphere(object.Position(), radius, surfaceLayers),
                               [&](const Ref<Collider>& part) { return Belongs(*part, mortal); });
  };
  // Halves the span between a radius that misses him and one taken to reach him. A part 4 away in
  // a blast of 8 gives about 0.6.
  float near = 0, far = explosionRadius;
  while (far - near > exact) {
    const float middle = (near + far) / 2;
    (reachesHim(middle) ? far : near) = middle;
  }
  return std::clamp(least + 1 - near / explosionRadius, least, 1.0f);
}

/*
 * Moves a driver between two conditions: seated, where Update leaves him alone, and fleeing, where
 * Update runs him along _way and switches him off at its end. SitDown makes him ready for use
 * again after a flight.
 */
#include "npc/traffic/StreetDriver.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"

DESCRIBE(StreetDriver, FakeZombie) { FIELD(runSpeed); }

void StreetDriver::SitDown() {
  _sits = true;
  _way.clear();
  object.SetActive(true);
  Init();
  SwitchShapes(false);  // his own car would run him over
  fakeZombieAnimator->SetTrigger("QuickStand");
  fakeZombieAnimator->SetBool("IsMoving", false);
  fakeZombieAnimator->SetTrigger("CarGetInL");
  fakeZombieAnimator->SetTrigger("CarModeDriver");
}

void StreetDriver::Flee(std::vector<Vector3> way) {
  _sits = false;
  _way = std::move(way);
  // The way must hold at least one place, for he is put on the first before he runs.
  object.SetPosition(_way.front());
  SwitchShapes(true);
  fakeZombieAnimator->SetTrigger("QuickStand");
  fakeZombieAnimator->SetBool("IsMoving", true);
}

void StreetDriver::SwitchShapes(bool areOn) {
  colliders->SetActive(areOn);
  object.Find<BoxCollider>()->SetEnabled(areOn);
}

void StreetDriver::Update() {
  if (_sits || isDead()) return;
  if (_way.empty()) return object.SetActive(false);
  const Vector3 left = _way.front() - object.Position();
  const float step = runSpeed * Clock::FrameTime();
  // A place within one step counts as reached, so he never overshoots it, nor is a zero distance
  // normalized below. At 50 frames a second a step is about 9 centimetres.
  if (left.Length() <= step) {
    _way.erase(_way.begin());
    return;
  }
  object.Move(left.Normalized() * step);
  object.SetRotation(Quaternion::Look(Scaled(left, {1, 0, 1})));
}

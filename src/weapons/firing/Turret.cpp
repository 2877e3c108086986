/*
 * Counts frame time on the master until a shot is due, fires the weapon at a point 50 ahead of it,
 * and then starts a turn of the head towards the next of its directions. The turn is a routine
 * that runs between shots, first in yaw and then in pitch.
 */
#include "weapons/firing/Turret.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/network/Room.h"
#include "engine/tweens/Tween.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(Turret, Component) {
  FIELD(weapon).Required();
  FIELD(point).Required();
  FIELD(timeShoot);
  FIELD(spread);
  FIELD(rotations);
}

void Turret::Wake() {
  weapon->SetIsMobWeapon(true);
  startRotation = {point->LocalEulerAngles().x, point->LocalEulerAngles().y};
}

void Turret::Update() {
  if (!Room::IsMaster()) return;
  timeFromShoot += Clock::FrameTime();
  // The extra is drawn anew in each frame, so with 4 seconds the shot falls between 4 and about
  // 4.3.
  if (timeFromShoot <= timeShoot + Random::Shared().Range(0.0f, 0.3f)) return;
  weapon->SetStrength(1);
  weapon->SetSpreadWeapon(spread);
  weapon->Shoot(weapon->object.Position() + weapon->object.Forward() * 50);
  timeFromShoot = 0;
  Rotate();
}

void Turret::Rotate() {
  if (rotations.empty()) return;
  const Vector2 goal = indexRotations < rotations.size() ? rotations[indexRotations] : startRotation;
  // One step more than the list has: with two rotations the index runs 0, 1, 2, and 2 means the
  // first look.
  indexRotations = (indexRotations + 1) % (rotations.size() + 1);
  _turn.Stop();
  _turn = StartRoutine(Turn(goal));
}

Routine Turret::Turn(Vector2 goal) {
  co_await TurnHead(point->LocalEulerAngles().x, goal.y);
  co_await TurnHead(goal.x, goal.y);
}

Routine Turret::TurnHead(float pitch, float yaw) {
  const Quaternion goal = Quaternion::Euler(pitch, yaw, 0);
  co_await Seconds(0.2f);
  Tweens::LocalRotation(*point, goal, timeShoot / 2.3f);
  co_await Seconds(timeShoot / 2.2f);
  // The tween is shorter than the wait (1.74 against 1.82 seconds at 4), so it no longer moves the
  // head here.
  point->SetLocalRotation(goal);
}

/*
 * Moves an upright capsule through the physics world and lets it ride on what it stands on. Move
 * first catches up with the ground's own motion, then Go hands the way to a CharacterWalk and
 * shifts the object by what that achieved. StandOn then remembers the place both in the world and
 * on the ground, from which FollowOwnGround later finds how far the ground has gone. FollowGround
 * does this last step for all enabled controllers of the thread.
 */
#include "engine/physics/CharacterController.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/physics/CharacterWalk.h"
#include "engine/physics/PhysicsWorld.h"

DESCRIBE(CharacterController, Collider) {
  // The fields are protected; these using declarations let pointers to them be formed here.
  struct Own : CharacterController {
    using CharacterController::_height;
    using CharacterController::_radius;
    using CharacterController::_skinWidth;
    using CharacterController::_stepOffset;
  };
  field("height", &Own::_height);
  field("radius", &Own::_radius);
  field("skinWidth", &Own::_skinWidth);
  field("stepOffset", &Own::_stepOffset);
  FIELD(isPerson);
}

static thread_local std::vector<Ref<CharacterController>> enabled;

void CharacterController::OnEnable() {
  Collider::OnEnable();
  enabled.push_back(*this);
}
void CharacterController::OnDisable() {
  Collider::OnDisable();
  std::erase(enabled, Ref(this));
  // Forgotten, so that a controller enabled again neither counts as grounded nor is pulled after
  // its old ground.
  _touched = Touched::Nothing;
  _velocity = Vector3::Zero;
  _ground = nullptr;
}

// --- Its size ---

void CharacterController::SetHeight(float height) {
  _height = height;
  Changed();
}
void CharacterController::SetRadius(float radius) {
  _radius = radius;
  Changed();
}
// Skin and step are no part of InWorld and are read anew by each Go, so Changed is not needed.
void CharacterController::SetSkinWidth(float width) { _skinWidth = width; }
void CharacterController::SetStepOffset(float offset) { _stepOffset = offset; }

ColliderVolume CharacterController::InWorld() const {
  const Vector3 scale = object.WorldScale();
  const float radius = std::abs(_radius) * std::max(std::abs(scale.x), std::abs(scale.z));
  // Half of the straight part between the round ends: height 2 and radius 0.5 give 0.5. Height 0.8
  // would give -0.1, which becomes 0, a sphere.
  const float half = std::max(std::abs(_height * scale.y) / 2 - radius, 0.0f);
  return ColliderVolume::Round(object.PointToWorld(_center), Vector3::Up * half, radius);
}

// --- Moving ---

Touched CharacterController::Move(Vector3 way) {
  if (!IsActive()) return Touched::Nothing;
  if (!IsUsable(way)) {
    Log::Error("\"", object.name, "\" was moved by what is no number: it stays");
    return _touched;
  }
  // Comes first, since it may change both the position and what was touched. As `before` is taken
  // after it, the ride does not count in Velocity.
  FollowOwnGround();
  const bool wasGrounded = IsGrounded();
  const Vector3 before = object.Position();
  _touched = Go(way, wasGrounded);
  const float time = Clock::FrameTime();
  _velocity = time > 0 ? (object.Position() - before) / time : Vector3::Zero;
  return _touched;
}

Touched CharacterController::Go(Vector3 way, bool beganOnGround) {
  PhysicsWorld::Now();
  if (!_part->leaf) return Touched::Nothing;  // its pose is no number
  const ColliderVolume body = InWorld();
  const float scale = std::abs(object.WorldScale().y);
  const float skin = std::max(_skinWidth * scale, 0.0f);
  // The lower limits keep the shape from shrinking to nothing. The skin is added to the height, as
  // it lies below the capsule.
  const WalkerShape figure{.radius = std::max(body.radius, 0.01f),
                           .height = 2 * std::max(body.half.y + body.radius, 0.01f) + skin,
                           .stepOffset = std::max(_stepOffset * scale, 0.0f)};
  // With height 2 and a skin of 0.08 the figure is 2.08 high, and its feet are 1.08 below the
  // centre: half the capsule and the skin.
  const Vector3 feet = body.center - Vector3{0, figure.height - skin, 0} * 0.5f - Vector3{0, skin, 0};
  CharacterWalk walk(*_part, figure, feet);
  walk.Go(way, beganOnGround);
  // Only the difference is applied, so the object keeps its offset from the feet.
  object.Move(walk.Feet() - feet);
  StandOn(walk.Ground());
  return walk.GetTouched();
}

// --- Moving ground ---

void CharacterController::StandOn(Collider* ground) {
  _ground = ground;
  if (!ground) return;
  _place = object.Position();
  _placeOnGround = ground->object.PointToLocal(_place);
}

void CharacterController::FollowOwnGround() {
  if (!_ground || !_ground->IsActive()) return;
  const Vector3 place = _ground->object.PointToWorld(_placeOnGround);
  // Who was put elsewhere meanwhile, or hangs below what moves, does not ride.
  if (place == _place || object.Position() != _place) return;
  constexpr float fastest = 100;
  const Vector3 way = place - _place;
  // At 100 units a second, a step of 0.02 s allows 2 units. Ground that went farther is let go,
  // and the controller stays where it is.
  if (way.Length() > fastest * std::max(Clock::FrameTime(), Clock::PhysicsStep)) return void(_ground = nullptr);
  object.Move(way);
  // An empty walk after the ride finds what is touched now and renews the remembered place.
  // Without that, the next call would take the ride for a move by others and stop following.
  _touched = Go(Vector3::Zero, true);
}

void CharacterController::FollowGround() {
  // Goes through a copy, so the loop stays valid if controllers are enabled or disabled meanwhile.
  for (const Ref<CharacterController>& c : std::vector(enabled))
    if (c) c->FollowOwnGround();
}

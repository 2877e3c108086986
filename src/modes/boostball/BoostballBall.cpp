/*
 * Lets the local player's car push the ball and take it over, so that the ball's motion and goals
 * come from its owner's game. That game streams place, velocity and spin; the others take them in
 * through ReadState and work off the difference in PhysicsStep. Owner and receivers alike feed
 * Watch, which keeps the last moment when a car could have changed the ball's way. The match later
 * judges a reported goal by that note and by the present and former owner. The shadow only follows
 * the ball's transform.
 */
#include "modes/boostball/BoostballBall.h"

#include <algorithm>
#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/TransformView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "match/GameController.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/RoomTimer.h"
#include "modes/boostball/BoostballCotroller.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/garage/RaceCar.h"

DESCRIBE(BoostballBall, Component) {
  FIELD(ballRigidbody).Required();
  FIELD(ballView).Required();
  FIELD(collisionForce);
  FIELD(ballPos);
}

DESCRIBE(BoostballBallSync, Component) { FIELD(boostballBall).Required(); }

DESCRIBE(BoostballBallShadow, Component) {
  FIELD(ballTransform).Required();
  FIELD(pos);
  FIELD(mask);
}

// --- Whose it is ---

void BoostballBall::Start() {
  // The view asks this again and again, so the Ref is tested at each call; without a ball the
  // answer is 0.
  ballView->heldBy = [self = Ref(this)] { return self ? self->Holder() : 0; };
}

/// In a round it stays with whom it was, as long as he drives, unless the new one can have touched it.
/// 0: whoever takes it over has it.
int BoostballBall::Holder() const {
  constexpr float reach = 40;  // of the fastest car, as others see it late
  // A car without a driver does not count, even if it still belongs to that player.
  const auto drives = [](int player, const Ref<EntityBehavior>& car) {
    return car && car->lerpScript && car->haveDriver() && car->ownerId() == player;
  };
  const auto& cars = GameController::instance->arrAllCar;
  const bool isHis = std::ranges::any_of(cars, [&](const auto& car) { return drives(_owner, car); });
  const bool isTouched = std::ranges::any_of(cars, [&](const auto& car) {
    return drives(ballView->Owner(), car) && IsNear(car->lerpScript->ToldPosition(), reach);
  });
  // Until the next Update _owner is still the old one, while the view may name a new one. If 3 had
  // it and 5 claims it, 3 keeps it while he drives and the car of 5 is 60 away; with that car 30
  // away the answer is 0.
  return RoomTimer::IsRoundRunning() && isHis && !isTouched ? _owner : 0;
}

void BoostballBall::Update() {
  if (ballView->IsMine()) Watch(object.Position(), ballRigidbody->Velocity());
  if (_owner == ballView->Owner()) return;
  // The old owner is kept with the time of the change, because HasBelongedTo still accepts him for
  // a while.
  _formerOwner = std::exchange(_owner, ballView->Owner());
  _changeTime = Clock::RealTime();
}

bool BoostballBall::HasBelongedTo(int player) const {
  constexpr double delay = 1;
  // The view can be ahead of Update, so both their owners count. If the ball went from 3 to 5 at
  // second 10, player 3 is accepted until just before second 11.
  return player == ballView->Owner() || (player == _owner) ||
         (player == _formerOwner && Clock::RealTime() < _changeTime + delay);
}

bool BoostballBall::IsNear(Vector3 place, float distance) const {
  const Ref<BoostballBallSync> news = object.Find<BoostballBallSync>();
  return Distance(object.Position(), place) < distance || (news && Distance(news->ballPosition, place) < distance);
}

// --- Whether it was carried ---

void BoostballBall::Watch(Vector3 place, Vector3 velocity) {
  // Far from all cars a receiver keeps the old note, so time and distance are measured from the
  // last possible push. The owner renews it each frame.
  if (!_shot || ballView->IsMine() || IsCarNear(place)) _shot = {place, velocity.Length(), Clock::RealTime()};
}

/// The owner's own car is where he says, like the ball. He sees the others late, and they push it there.
bool BoostballBall::IsCarNear(Vector3 place) const {
  constexpr float reach = 12, reachOfOthers = 20;
  return std::ranges::any_of(GameController::instance->arrAllCar, [&](const Ref<EntityBehavior>& car) {
    if (!car || !car->lerpScript || !car->haveDriver()) return false;
    const bool isOwners = car->ownerId() == ballView->Owner();
    return Distance(car->lerpScript->ToldPosition(), place) < (isOwners ? reach : reachOfOthers);
  });
}

bool BoostballBall::CanHaveFlownTo(Vector3 place, const PlayerBehavior& shooter) const {
  constexpr float slack = 15, delay = 1;  // what honest players come to over bad links is half of all this
  constexpr float spin = 1.3f;            // may quicken it
  constexpr float resting = 3;            // its height on the ground
  constexpr float fastest = 60;           // shot, that nobody has heard of
  constexpr double flight = 4;            // since then
  // With nothing noted yet there is nothing to measure against, so the goal passes.
  if (!_shot) return true;
  const Ref<EntityBehavior> car = shooter.CurrentCar();
  const bool wasUnheard = car && car->lerpScript && car->lerpScript->WasOwnerSilent(flight);
  // The speed a fall to the ground can add, sqrt(2gh). From a height of 23 with gravity 10 that is
  // sqrt(2 * 10 * 20) = 20. The max keeps a ball below its resting height from giving the root of
  // a negative number.
  const float drop = std::sqrt(2 * Physics::Gravity().Length() * std::max(_shot->place.y - resting, 0.0f));
  // Real time since the note, with the delay on top, turned into game time.
  const float seconds = (static_cast<float>(Clock::RealTime() - _shot->time) + delay) * Clock::TimeScale();
  const float speed = std::max(_shot->speed * spin + drop, wasUnheard ? fastest : 0);
  // A ball noted on the ground at speed 20 two seconds ago gets 20 * 1.3 = 26 for 3 seconds, so it
  // may be less than 15 + 78 = 93 away.
  return Distance(place, _shot->place) < slack + speed * seconds;
}

// --- Pushed by a car ---

void BoostballBall::OnCollisionEnter(const Collision& collision) {
  const Ref<CarBehavior> car = RaceCar::Mine();
  // Each game handles its own player's car only. A collision without contacts has to end here, as
  // the push below needs the first one.
  if (!car || collision.contacts.empty() || collision.object != Ref(car->object)) return;
  constexpr double moment = 1;
  // Each touch renews the time, even one that does not count. Touches at seconds 5, 5.8 and 6.7
  // are therefore one push, and one at 8 is the second.
  if (Clock::RealTime() > std::exchange(_pushTime, Clock::RealTime()) + moment)
    ++GameRoundStatistic::Instance().BallPushes;
  if (!ballView->IsMine()) ballView->TakeOver();
  ApplyCarCollisionForce(car->GetCurrentSpeed(), car->object.Position(), collision);
}

void BoostballBall::ApplyCarCollisionForce(float carSpeed, Vector3 carPosition, const Collision& collision) {
  const Vector3 aim = object.Position() - Vector3::Up * ballPos;
  // The push grows with the car's speed: at 50 and a collisionForce of 1 its length is 50,
  // whatever the distance between car and ball.
  const Vector3 push = (aim - carPosition).Normalized() * collisionForce * carSpeed;
  // It acts at the point of contact and not at the middle, so it can also set the ball spinning.
  ballRigidbody->PushAt(push, collision.contacts[0].point, PushKind::Impulse);
}

// --- In a goal ---

void BoostballBall::OnTriggerEnter(Collider& other) {
  const std::string& tag = other.object.tag;
  const Ref<BoostballCotroller> match = BoostballCotroller::instance;
  if (!match) return;
  // This has to come before the return below, since a save begins with a ball that is another
  // player's. If it is already his own on entering, leaving the zone is no save.
  if (tag == BoostballCotroller::SaveZoneOfMyTeam()) _isSaved = !ballView->IsMine();
  // Only the owner's game reports a goal, so that one goal is not told by every player.
  if (!ballView->IsMine()) return;
  if (tag == "BoostballGateBlue") match->Goal(NetTeam::red);
  if (tag == "BoostballGateRed") match->Goal(NetTeam::blue);
}

void BoostballBall::OnTriggerExit(Collider& other) {
  // The tag is tested first, so leaving some other trigger does not clear the mark. The exchange
  // clears it, and one entry gives one save at most.
  if (other.object.tag != BoostballCotroller::SaveZoneOfMyTeam() || !std::exchange(_isSaved, false)) return;
  if (ballView->IsMine() && BoostballCotroller::instance) BoostballCotroller::instance->GoalSave();
}

// --- Its movement for the others ---

void BoostballBallSync::WriteState(StateWriter& state) {
  RigidBody& body = *boostballBall->ballRigidbody;
  // ReadState takes the three in this same order; change both together.
  state.Write(object.Position(), body.Velocity(), body.AngularVelocity());
}

void BoostballBallSync::ReadState(StateReader& state) {
  const auto position = state.Read<Vector3>(), velocity = state.Read<Vector3>(), spin = state.Read<Vector3>();
  // One unsound value drops the whole message, and what was received before stays in use.
  if (!TransformView::IsSound(position) || !TransformView::IsSound(velocity) || !TransformView::IsSound(spin)) return;
  updateTime = state.Time();
  dataUpdated = true;
  ballPosition = position;
  ballVelocity = velocity;
  ballAngularVelocity = spin;
  boostballBall->Watch(position, velocity);
}

void BoostballBallSync::PhysicsStep() {
  constexpr float freshness = 0.5f, farOff = 30, eagerness = 10;
  const auto age = static_cast<float>(Network::Time() - updateTime);
  // News half a second old or older no longer steers the ball; physics alone rolls it on.
  if (boostballBall->ballView->IsMine() || age >= freshness) return;
  if (std::exchange(dataUpdated, false)) {
    RigidBody& body = *boostballBall->ballRigidbody;
    // A ball that hardly moves up or down is taken to roll, and gravity is left out, or the
    // forecast would put it into the ground.
    const bool flies = std::abs(ballVelocity.y) > 1;
    const Vector3 fall = flies ? Physics::Gravity() * age : Vector3::Zero;
    // Where the ball should be by now, less where it is. With age 0.2, upward speed 5 and gravity
    // 10, fall is -2, the way up is (5 - 1) * 0.2 = 0.8, and the new upward speed is 3.
    _missing = ballPosition + (ballVelocity + fall / 2) * age - object.Position();
    body.SetVelocity(ballVelocity + fall);
    body.SetAngularVelocity(ballAngularVelocity);
  }
  // From 30 on it jumps all the way at once. Below that, a FrameTime of 0.02 closes a fifth of the
  // rest; the min keeps a long frame from overshooting.
  const Vector3 part =
      _missing.Length() >= farOff ? _missing : _missing * std::min(1.0f, eagerness * Clock::FrameTime());
  object.SetPosition(object.Position() + part);
  // Only the part just made good is taken off, as the body also moves by its own velocity between
  // two messages.
  _missing -= part;
}

// --- Its shadow ---

void BoostballBallShadow::LateUpdate() {
  // With no ground within 150 the shadow keeps its last place and slope.
  if (const RayHit ground = Physics::CastRay(ballTransform->Position(), -Vector3::Up, 150, mask)) {
    object.SetPosition(ground.point + ground.normal * pos);
    newShadowUp = ground.normal;
  }
  // The tilt eases towards the ground's normal, so that an edge between two slopes does not make
  // the shadow snap.
  currentShadowUp = Lerp(currentShadowUp, newShadowUp, std::min(1.0f, 15 * Clock::FrameTime()));
  object.SetRotation(Quaternion::FromTo(Vector3::Up, currentShadowUp));
}

/*
 * Ties a character to a ladder while he climbs and keeps his copies on other devices in step. For
 * the owner, touching the trigger leads through several checks to OnStair, which parents him to
 * the ladder, stills his motor and lets a tween carry him to an entry point. Update then climbs
 * until a jump, the ground or a pending resurrection lets go, or he leaves the trigger. Copies
 * receive SitInOnline and take over only the parent and the ladder flag. Parent, flag and _onStair
 * change together in OnStair, so let go through it.
 */
#include "combatants/movement/ControllsModifire.h"

#include <cmath>

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/Room.h"
#include "engine/tweens/Tween.h"
#include "match/GameController.h"

DESCRIBE(ControllsModifire, SynchronizedGameObject) { REMOTE(SitInOnline, From::Owner); }

void ControllsModifire::Start() {
  SynchronizedGameObject::Start();
  if (Scenes::Active() == "Lobby") return Destroy(*this);
  FindNeighbours();
  // SitInOnline is otherwise sent when the hold changes, which a newcomer has missed. So an owner
  // who is on a ladder tells him, and him alone.
  Room::playerEntered.Add(this, [this](NetPlayer& newcomer) {
    if (_onStair && isMine() && object.Parent())
      netView()->Call("SitInOnline", newcomer.Number(), object.Parent()->name, object.Parent()->Position());
  });
}

// Triggers and the remote call use this too, so they work even if they come before Start.
void ControllsModifire::FindNeighbours() {
  if (!moveControl) moveControl = object.Find<ThirdPersonController>();
  if (!behavior) behavior = object.Find<PlayerBehavior>();
}

void ControllsModifire::OnDestroy() {
  if (!_onStair || !isMine()) return;
  if (const Ref<GameController>& match = GameController::instance) match->useLestncu = false;
}

// --- Getting on and off ---

void ControllsModifire::OnTriggerEnter(Collider& other) {
  FindNeighbours();
  // Who crouches at its foot only changes his shape.
  if (moveControl->IsGrounded() && !PushesForward()) return;
  SceneObject& stair = other.object;
  // A running leap blocks a new hold, so he is not caught again while a tween carries him off.
  if (stair.tag != "Stair" || behavior->onLadder() || animationPosition || object.Parent()) return;
  if (behavior->isMine() && CanClimb() && Touches(other) && Faces(stair)) OnStair(true, stair);
}

/// He came from the side or let go here, and now wants to climb.
void ControllsModifire::OnTriggerStay(Collider& other) {
  if (other.object.tag == "Stair" && moveControl && moveControl->IsGrounded()) OnTriggerEnter(other);
}

bool ControllsModifire::PushesForward() const {
  const Ref<ParaboloidJoystickUI>& stick = moveControl->joyScript;
  // For a direction of length 1 this means less than 60 degrees from where he faces. Without a
  // stick he cannot get on from the ground.
  return stick && Dot(moveControl->DirectionOf(stick->position), object.Forward()) > 0.5f;
}

void ControllsModifire::OnTriggerExit(Collider& other) {
  if (other.object.tag == "Stair" && !Touches(other)) OnStair(false, other.object);
}

/// With his capsule: hit boxes and probes come and go with every movement.
bool ControllsModifire::Touches(const Collider& stair) const {
  return moveControl->controller->WorldBounds().Intersects(stair.WorldBounds());
}

/// Or its back: from above one walks onto it that way round.
bool ControllsModifire::Faces(const SceneObject& stair) const {
  const float angle = Angle(object.Rotation(), stair.Rotation());
  // With activeAngle 15 the front allows 15 degrees and the back only 7.5: angles of 10 and 175
  // pass, 170 does not.
  return angle < activeAngle || angle > 180 - activeAngle / 2;
}

void ControllsModifire::OnStair(bool onStair, const Ref<SceneObject>& stair) {
  // Repeated trigger calls end here while the state already fits, and so send nothing to the
  // others.
  if (!behavior || onStair == behavior->onLadder()) return;
  if (onStair && stair) RPC("SitInOnline", To::Others, stair->name, stair->Position());
  else RPC("SitInOnline", To::Others, std::string(), Vector3::Zero);
  object.SetParent(onStair ? stair.Get() : nullptr);
  behavior->SetOnLadder(onStair);
  _onStair = onStair;
  HoldMotor(onStair);
  if (!behavior->isMine()) return;
  if (const Ref<GameController>& match = GameController::instance) {
    match->useLestncu = onStair;
    match->curScriptLestnica = this;
  }
  // Climb and Breack let go without a ladder, so he stays where he is; OnTriggerExit passes one,
  // and he may be carried to its exit.
  if (!stair) return;
  if (onStair) return GetOn(*stair);
  const Ref<SceneObject> exit = Nearest(stair->Children(), exitPointName, object.Position());
  if (exit && Distance(object.Position(), exit->Position()) < onStairCatchRange) CarryTo(*exit);
}

void ControllsModifire::HoldMotor(bool isHeld) {
  // Climb moves the object itself, so gravity would pull against it. The vertical speed is dropped
  // both ways, so that no old fall goes on after letting go.
  moveControl->gravity = isHeld ? 0 : ThirdPersonController::usualGravity;
  moveControl->verticalSpeed = 0;
  moveControl->ResetFlyDown();
  if (!isHeld) return;
  moveControl->inAirVelocity = Vector3::Zero;
  moveControl->moveSpeed = 0;
  moveControl->jumping = false;
}

void ControllsModifire::GetOn(const SceneObject& stair) {
  const Ref<SceneObject> entry = Nearest(stair.Children(), enterPointName, object.Position());
  if (!entry) return;
  // A negative range accepts an entry at any distance.
  const auto isNear = [&] {
    return onStairCatchRange < 0 || Distance(object.Position(), entry->Position()) < onStairCatchRange;
  };
  // One nudge toward the height of the ladder's origin, then a second test. An entry 4.2 metres
  // straight below, with the origin below him too, is then 3.9 away and within a range of 4. If it
  // is still too far, he holds on where he is.
  if (!isNear()) {
    object.Move({0, object.Position().y > stair.Position().y ? -0.3f : 0.3f, 0});
    object.SetRotation(entry->Rotation());
  }
  if (isNear()) CarryTo(*entry);
}

void ControllsModifire::CarryTo(const SceneObject& point) {
  // Old tweens end first, or two of them would pull him to different points.
  Tweens::Kill(animationPosition);
  Tweens::Kill(animationRotation);
  animationPosition = Tweens::Position(object, point.Position(), leapDuration);
  animationRotation = Tweens::Rotation(object, point.Rotation(), leapDuration);
}

void ControllsModifire::Breack() {
  // A tween left running would drag him back to its point after he was put elsewhere.
  Tweens::Kill(animationPosition);
  Tweens::Kill(animationRotation);
  OnStair(false, nullptr);
}

void ControllsModifire::SitInOnline(const std::string& name, Vector3 place) {
  FindNeighbours();
  // Ladders may share a name, so the nearest one to the sent place is taken.
  const Ref<SceneObject> stair = name.empty() ? nullptr : Nearest(Scenes::FindAllTagged("Stair"), name, place);
  // If a named ladder is not found, the parent stays as it was, but the flag still follows the
  // owner.
  if (name.empty() || stair) object.SetParent(stair.Get());
  behavior->SetOnLadder(!name.empty());
}

Ref<SceneObject> ControllsModifire::Nearest(const std::vector<Ref<SceneObject>>& objects, const std::string& name,
                                            Vector3 place) {
  Ref<SceneObject> nearest;
  float shortest = Infinity;
  for (const Ref<SceneObject>& o : objects)
    if (const float way = Distance(place, o->Position()); o->name == name && way < shortest) {
      nearest = o;
      shortest = way;
    }
  return nearest;
}

// --- Up and down ---

void ControllsModifire::Update() {
  // Climbing waits for the leap to end, since both set his position.
  if (_onStair && isMine() && !animationPosition) Climb();
}

bool ControllsModifire::CanClimb() const { return behavior->MayMove() && !behavior->waitingResurrection; }

void ControllsModifire::Climb() {
  // Has to come before CanClimb, which is false in this case too and would leave him hanging on
  // the ladder.
  if (behavior->waitingResurrection) return OnStair(false, nullptr);
  if (!CanClimb()) return;
  if (moveControl->IsJumpAsked()) return OnStair(false, nullptr);
  const Ref<ParaboloidJoystickUI>& stick = moveControl->joyScript;
  if (!stick || !object.Parent()) return;
  // Measured against the ladder's forward, not his own. A push of 0.5 at climbSpeed 2.5 lifts him
  // 1.25 metres a second; below 0.1 he hangs still.
  const float push = Dot(moveControl->DirectionOf(stick->position), object.Parent()->Forward());
  if (std::abs(push) < 0.1f) return;
  if (push < 0 && moveControl->IsGrounded()) return OnStair(false, nullptr);
  object.Move({0, push * climbSpeed * Clock::FrameTime(), 0});
}

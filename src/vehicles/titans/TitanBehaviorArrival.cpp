/*
 * Brings a mech to the ground, either by a timed fall or at once. In the fall, a tween moves the
 * mech to the point found by GroundBelow and ends in TouchDown, while the LeadPilotIn routine runs
 * beside it and moves the local player in two flights to the mech's back. Both share the landing
 * point and spawnFallTime, so changing one time shifts the other.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/core/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"
#include "match/GameController.h"
#include "vehicles/titans/TitanAnimatorWrapper.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"

namespace {

/// Whatever ends the way into a mech: he walks again.
struct HeldStill {
  explicit HeldStill(PlayerBehavior& player) : player(player) { player.canMove = false; }
  // A copy would free the player when it dies, while the first holder still meant to keep him
  // still.
  HeldStill(const HeldStill&) = delete;
  HeldStill& operator=(const HeldStill&) = delete;
  ~HeldStill() { Release(); }
  void Release() {
    if (player) player->canMove = true;
    // Clearing the reference makes a second Release harmless, as when the destructor runs after an
    // explicit call.
    player = nullptr;
  }
  Ref<PlayerBehavior> player;
};

void LookFromOutside() {
  const Ref<CameraModeControl>& cameras = CameraModeControl::instance;
  if (cameras && cameras->mainCameraType == MainCameraType::FPSCamera) cameras->EnableTpsCamera(false, true);
}

/// Not once the round is over.
bool CanBoard(const PlayerBehavior& player) { return !player.isDead() && !player.CurrentCar() && player.canRespawnNow; }

}  // namespace

RayHit TitanBehavior::GroundBelow() const {
  return Physics::CastRay(object.Position() - Vector3::Up * 0.5f, -Vector3::Up, 300,
                          GameController::instance->collisionGround);
}

void TitanBehavior::SpawnTitanAnimations() {
  if (!PlayerBehavior::MyPlayer()) return;
  if (oneShotSource && fallAudioClip) oneShotSource->PlayOnce(fallAudioClip);
  LookFromOutside();
  for (const Ref<TitanAnimatorWrapper>& half : {bottomAnimatorWrapper, topAnimatorWrapper}) half->SetTrigger("Reset");
  const RayHit ground = GroundBelow();
  // The ray's result is captured by value because this function has returned long before the mech
  // lands.
  Tweens::Position(object, ground.point, spawnFallTime).RealTime().OnComplete(this, [this, ground] {
    TouchDown(ground);
  });
  // An earlier boarding still under way would pull the same pilot toward its own landing point.
  _boarding.Stop();
  _boarding = StartRoutine(LeadPilotIn(ground.point));
}

void TitanBehavior::TouchDown(const RayHit& ground) {
  if (const Ref<Particles>& burst = TitanSpawner::Instance().spawnTitanParticles) {
    burst->object.SetPose(ground.point + Vector3::Up * 0.1f, Quaternion::FromTo(Vector3::Up, ground.normal));
    burst->Play();
  }
  for (const Ref<TitanAnimatorWrapper>& half : {bottomAnimatorWrapper, topAnimatorWrapper}) half->SetTrigger("Respawn");
}

/// He runs behind it, leaps onto its back and climbs in.
Routine TitanBehavior::LeadPilotIn(Vector3 landing) {
  // With a spawnFallTime of 1.5 this is 2 seconds: 1.2 for the run, 0.8 for the leap. With the
  // pause of 0.2 between them he reaches the back about 0.7 seconds after touchdown.
  const float way = spawnFallTime + 0.5f;
  const Vector3 ahead = object.Forward();
  const Ref<PlayerBehavior> pilot = PlayerBehavior::MyPlayer();
  HeldStill hold(*pilot);
  pilot->object.SetRotation(Quaternion::Look(ahead));
  co_await Carry(pilot, landing - ahead * 2.5f, 0.6f * way);
  // Leaving here destroys the hold, which gives him back his movement.
  if (!CanBoard(*pilot)) co_return;

  hold.Release();
  if (const Ref<ThirdPersonController>& legs = pilot->tController) {
    legs->lastJumpButtonTime = Clock::GameTime();
    legs->jumping = true;
  }
  co_await Seconds(0.2);
  co_await Carry(pilot, landing - ahead + Vector3::Up * 2.5f, 0.4f * way);
  // Asked again, since he may have died or boarded something else during the leap.
  if (CanBoard(*pilot)) pilot->CanIGetinCar(PlayerBehavior::ID(), viewId());
}

/// Ends early when he dies or boards something else.
Routine TitanBehavior::Carry(Ref<PlayerBehavior> pilot, Vector3 place, float seconds) {
  const Ref<Tween> flight = Tweens::Position(pilot->object, place, seconds).RealTime();
  while (flight && pilot && CanBoard(*pilot)) co_await NextFrame();
  // After an early end the tween would otherwise go on dragging him to the place.
  Tweens::Kill(flight);
}

void TitanBehavior::SpawnTitanImmediately() {
  LookFromOutside();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->canMove = false;  // until he sits in it
  bottomAnimatorWrapper->SetIsGrounded(true);
  object.SetPosition(GroundBelow().point);
}

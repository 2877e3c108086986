/*
 * Gives a vehicle its effects for falling into water and for hitting things. Update watches for
 * the frame in which inWater becomes true. OnCollisionEnter turns the impulse into a change of
 * speed, drops slight hits, landings and those too close together, and passes the rest on to
 * sound, sparks, camera and Charge. Particles are borrowed from a pool by the routine Show.
 */
#include "vehicles/CrashEffects.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "engine/sound/AudioSource.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/PoolManager.h"
#include "hud/messages/GameplayNotificationController.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(CrashEffects, Component) {
  FIELD(sound).Required();
  FIELD(bump).Required();
  FIELD(crash).Required();
  FIELD(splash).Required();
  FIELD(sparks);
  FIELD(spray);
}

void CrashEffects::Wake() { _vehicle = object.Find<EntityBehavior>(); }

void CrashEffects::Update() {
  // The exchange stores the new state and returns the old one, so only the step from dry to wet
  // goes on, and a vehicle that stays in the water splashes once.
  const bool wasInWater = std::exchange(_wasInWater, _vehicle->inWater);
  if (wasInWater || !_wasInWater) return;
  sound->PlayOnce(splash);
  StartRoutine(Show(spray, object.Position() + Vector3::Up * 2));
  if (PlayerBehavior::IsMyCurrentVehicle(_vehicle) && GameplayNotificationController::instance)
    GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("Game_Common/vehicle_sinks"),
                                                                 0, TypeOfNotification::Default, false);
}

void CrashEffects::OnCollisionEnter(const Collision& collision) {
  constexpr float slightest = 2.5f, hard = 8;  // metres a second that it is slowed by
  constexpr double pause = 0.3;
  const Ref<RigidBody> body = object.Find<RigidBody>();
  // The first contact is read below, so there must be one. The time is stored only for accepted
  // hits: one at 10.0 mutes the others until 10.3, while slight touches don't prolong the pause.
  if (!body || collision.contacts.empty() || Clock::GameTime() < _lastTime + pause) return;
  // One that is brought is put onto its driver.
  if (!_vehicle->haveDriver() && collision.collider->object.FindAbove<PlayerBehavior>()) return;
  const ContactPoint& contact = collision.contacts.front();
  // Impulse divided by mass is the change of speed: 12000 on a body of 1500 gives 8, which is
  // already a crash at full volume.
  const float speed = collision.impulse.Length() / body->mass;
  // A normal that points mostly upwards means that the vehicle came down on something, not that it
  // ran into it.
  const bool isLanding = contact.normal.y > 0.7f;
  if (speed < slightest || isLanding) return;

  _lastTime = Clock::GameTime();
  // A speed of 4 plays the bump at half volume.
  sound->PlayOnce(speed < hard ? bump : crash, std::min(speed / hard, 1.0f));
  StartRoutine(Show(sparks, contact.point));
  if (PlayerBehavior::IsMyCurrentVehicle(_vehicle) && CameraModeControl::instance)
    CameraModeControl::instance->ShakeCameraExplosion(object, std::min(speed, 16.0f));
  Charge(speed);
}

// Both parameters are taken by value because the routine outlives the call: a reference to the
// place, a temporary of the caller, would dangle after the wait.
Routine CrashEffects::Show(std::string pool, Vector3 place) {
  const Ref<SceneObject> shower = PoolManager::instance ? PoolManager::instance->TakeFromPool(pool) : nullptr;
  if (!shower) co_return;
  shower->SetPosition(place);
  shower->SetActive(true);
  co_await Seconds(1);
  // Tested again, as the object may have been destroyed during the second of waiting.
  if (shower) PoolManager::instance->ReturnToPool(pool, shower);
}

void CrashEffects::Charge(float speed) {
  constexpr float free = 5, price = 3;
  // A speed of 10 costs (10 - 5) * 3 = 15. The fraction is cut off, so 5.3 gives 0 and costs
  // nothing.
  const int damage = static_cast<int>((speed - free) * price);
  const Ref<Humanoid> driver = _vehicle->getMainHuman();
  // Without the test of isMine, other copies of the vehicle that see the same crash could charge
  // for it too.
  if (damage <= 0 || !driver || !_vehicle->isMine() || !GameController::IsPlaying(TypeGame::normal)) return;
  _vehicle->DemageOnCollision(damage, driver->viewId());
}

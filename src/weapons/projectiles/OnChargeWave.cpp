/*
 * Runs a sound wave that widens as it flies and hurts each target once. IncreaseWave starts the
 * growth here and in the other games, where CalculateTravelDistance measures the way and
 * IncreasingWave scales the object until the distance, the time limit or Hide stops it. The wave's
 * own trigger deals the damage, while a separate controller at its front hides it when it meets a
 * wall or a hostile vehicle. The object itself stays until its sound is over, and then its owner
 * ends it.
 */
#include "weapons/projectiles/OnChargeWave.h"

#include <algorithm>

#include "combatants/health/Humanoid.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "modes/robbers/CRGate.h"
#include "weapons/projectiles/BaseCharge.h"

DESCRIBE(OnChargeWave, OnChargeExplosionAdhesive) {
  FIELD(colliderGrowFactor);
  FIELD(particleGrowFactor);
  FIELD(dubstepSamples);
  FIELD(numberOfSong);
  FIELD(particleToScale).Required();
  FIELD(meshForWeakDevice).Required();
  FIELD(damageTrigerOnCharge);
  FIELD(audioSourceOnCharge);
  FIELD(waveDestroyTrigger).Required();
  REMOTE(SyncScale, From::Owner);
  REMOTE(Hide, From::Owner);
}

DESCRIBE(WaveTriggerController, SynchronizedGameObject) {
  FIELD(onChargeWave).Required();
  FIELD(hideChargeTrigger);
}

// --- The wave ---

void OnChargeWave::Wake() {
  OnChargeExplosionAdhesive::Wake();
  if (!audioSourceOnCharge) audioSourceOnCharge = object.Find<AudioSource>();
  if (!damageTrigerOnCharge) damageTrigerOnCharge = object.Find<Collider>();
  weakDevice = Device::indexWeakDevice() == 2;
  // Just one of the two looks is active, the particles or the simpler mesh.
  particleToScale->SetActive(!weakDevice);
  meshForWeakDevice->SetActive(weakDevice);
}

void OnChargeWave::Start() {
  if (!isMine()) {  // only a show: many triggers that grow into each other would cost dearly
    object.Find<RigidBody>()->SetKinematic(true);
    StopTouching();
  }
  if (dubstepSamples.empty()) return;
  // A negative number picks a clip at random, and each game picks for itself, so players may hear
  // different ones. Any other number must be a valid index, or `at` throws.
  audioSourceOnCharge->clip =
      numberOfSong < 0 ? Random::Shared().Pick(dubstepSamples) : dubstepSamples.at(numberOfSong);
  audioSourceOnCharge->Play();
}

void OnChargeWave::OnDisable() {
  if (settings::offlineMode()) Destroy(object);
}

void OnChargeWave::IncreaseWave(float maxDistance) {
  SyncScale(maxDistance);
  RPC("SyncScale", To::Others, maxDistance);
}

void OnChargeWave::SyncScale(float maxDistance) {
  // Growth starts only once; a later call with another distance changes nothing.
  if (_growth) return;
  // This routine writes traveledDistance, which the growth below reads as its limit.
  StartRoutine(CalculateTravelDistance(maxDistance));
  _growth = StartRoutine(IncreasingWave(maxDistance));
}

Routine OnChargeWave::IncreasingWave(float maxDistance) {
  constexpr double longest = 5;  // whatever its owner says or does
  // A wave held up on its way might never cover maxDistance, so the time ends its growth as well.
  const double until = Clock::GameTime() + longest;
  const auto grow = [](SceneObject& part, Vector3 rate) {
    part.SetLocalScale(part.LocalScale() + rate * Clock::FrameTime());
  };
  while (traveledDistance < maxDistance && !_isHidden && Clock::GameTime() < until) {
    // The factor is a rate per second: 2 with a frame of 0.02 adds 0.04 to width and height, and
    // the depth stays.
    grow(object, Vector3{1, 1, 0} * colliderGrowFactor);
    if (!weakDevice) grow(*particleToScale, Vector3{1, 0, 1} * particleGrowFactor);
    co_await EndOfFrame();
  }
  while (audioSourceOnCharge->IsPlaying()) co_await EndOfFrame();
  // Copies in other games do not end themselves; they go when the owner's Vanish destroys the
  // object.
  if (isMine()) Vanish();
}

void OnChargeWave::OnTriggerEnter(Collider& other) {
  if (!isMine() || std::ranges::find(ignoreColliders, Ref(other)) != ignoreColliders.end()) return;
  const Ref<Mortal> mortal = other.object.FindAbove<Mortal>();
  if (!mortal || HasDamaged(mortal)) return;
  if (!dynamic_cast<Humanoid*>(mortal.Get()) && !mortal->IsVehicle() && !dynamic_cast<CRGate*>(mortal.Get())) return;
  // Noted before the damage, so a target with several colliders, or one that enters again, is hurt
  // once.
  damaged.push_back(mortal);
  SendDamage(mortal, damage, Nowhere, false);
}

void OnChargeWave::StopTouching() const {
  waveDestroyTrigger->Hide();
  damageTrigerOnCharge->SetEnabled(false);
}

void OnChargeWave::Hide() {
  // Ends the growth loop at its next check, but leaves the object alive so that the sound can
  // finish.
  _isHidden = true;
  StopTouching();
  particleToScale->SetActive(false);
  meshForWeakDevice->SetActive(false);
}

// --- Its front ---

void WaveTriggerController::Wake() {
  SynchronizedGameObject::Wake();
  if (!hideChargeTrigger) hideChargeTrigger = object.Find<Collider>();
}

void WaveTriggerController::Hide() { hideChargeTrigger->SetEnabled(false); }

void WaveTriggerController::OnTriggerEnter(Collider& other) {
  const Ref<Mortal> mortal = other.object.FindAbove<Mortal>();
  // Triggers do not stop the front, and neither do friends, so the wave passes through a vehicle
  // of one's own side.
  if (!isMine() || other.IsTrigger() || (mortal && BaseCharge::IsFriend(*mortal))) return;
  const bool isWall = other.object.tag != "Weapon" && Layers::Has(GameLayers::CameraMask, other.object.Layer());
  // People do not stop it either: besides walls, only vehicles and gates do.
  if (!isWall && !(mortal && (mortal->IsVehicle() || dynamic_cast<CRGate*>(mortal.Get())))) return;
  onChargeWave->Hide();
  RPC("Hide", To::Others);
}

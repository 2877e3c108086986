/*
 * Plays a looping engine sound whose pitch follows speed, gear and revolutions, with single sounds
 * for doors and gear changes. Wake creates the source and subscribes to the vehicle's events. The
 * end of getting in starts the loop, and the end of getting out stops it once the car is empty.
 * Update only bends the pitch, and does so while the component is enabled.
 */
#include "vehicles/EngineSound.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/sound/AudioSource.h"
#include "foundation/Smoothing.h"
#include "foundation/storage/VolumeController.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(EngineSound, Component) {
  FIELD(mixerGroup);
  FIELD(soundEngine);
  FIELD(soundGearChange);
  FIELD(OnGetIn);
  FIELD(OnGetOut);
  FIELD(EndGetIn);
  FIELD(EndGetOut);
  FIELD(gearCount);
  FIELD(enginePitch);
  wakeOrder(20);  // the vehicle has declared its events
}

void EngineSound::Wake() {
  behavior = object.Find<CarController>();
  carBehavior = object.Find<EntityBehavior>();
  SetEnabled(false);
  // Leaving here means no source and no listeners, which is why the handlers may use the source
  // without a test.
  if (!soundEngine || !behavior || !carBehavior || carBehavior->shopCar) return;

  source = SceneObject::Create("engine sound", &object).Add<AudioSource>();
  source->output = mixerGroup;
  source->clip = soundEngine;
  source->isLooping = true;
  source->pitch = 0;
  source->nearDistance = 6;
  carBehavior->AddEventListener(*this, "OnGetIn", &EngineSound::HearGetIn);
  carBehavior->AddEventListener(*this, "OnGetOut", &EngineSound::HearGetOut);
  carBehavior->AddEventListener(*this, "EndGetIn", &EngineSound::HearEndGetIn);
  carBehavior->AddEventListener(*this, "EndGetOut", &EngineSound::HearEndGetOut);
}

void EngineSound::Update() {
  if (!source || !behavior->isEngineRunning) return;
  const CarController& car = *behavior;
  const bool hasGas = car.gasInput > 0;
  const float gears = car.maxSpeed > 0 ? static_cast<float>(gearCount) / car.maxSpeed : 0;  // in each km/h
  // With 4 gears and a top speed of 100, a speed of 60 gives 59 * 0.04 = 2.36, so gear 2. Standing
  // or rolling back is held at 0.
  const int gear = std::max(Truncated((car.speed - 1) * gears), 0);
  if (source->IsPlaying()) {
    // cGear still comes from the frame before and is at least 1, so the division holds. In the
    // example above with cGear 3 this is 4.8 / 3 = 1.6.
    const float bySpeed = hasGas ? 2 * car.speed * gears / static_cast<float>(cGear) : 1;
    const float byEngine = enginePitch * Clamp01(car.engineRevolutions / car.maxEngineRevolutions);
    // The target is at least 1, so an engine started at pitch 0 swells up to its idle sound.
    source->pitch = Lerp(source->pitch, std::clamp(bySpeed + byEngine, 1.0f, 3.0f), ShareInFrame(5));
    // Shifting down sounds as well, but not dropping to gear 0 or coasting without gas.
    if (gear + 1 != cGear && gear != 0 && hasGas) PlayAtCar(soundGearChange);
  }
  // Stored after the comparison, and also while the source is silent, so that no old gear is taken
  // for a shift later.
  cGear = gear + 1;
}

void EngineSound::Stop() {
  if (!source || carBehavior->playersCount() > 0) return;
  source->pitch = 0;
  source->Stop();
}

void EngineSound::HearEndGetIn(const Ref<Object>&, const ValueList&) {
  PlayAtCar(EndGetIn);
  // A further passenger gets the door sound, but the running engine isn't started over.
  if (source->IsPlaying()) return;
  source->pitch = 0;
  source->Play();
}

void EngineSound::HearEndGetOut(const Ref<Object>&, const ValueList&) {
  PlayAtCar(EndGetOut);
  Stop();
}

void EngineSound::PlayAtCar(const Ref<AudioClip>& clip) const {
  if (clip && VolumeController::IsSoundEnable()) AudioSource::PlayAt(clip, object.Position(), 1, mixerGroup);
}

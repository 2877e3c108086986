/*
 * Plays the engine's sound while enabled, with the engine's pull as its volume and a pitch 0.1
 * above that.
 */
#include "vehicles/helicopters/HeliSounds.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioSource.h"
#include "vehicles/helicopters/HeliController.h"

DESCRIBE(HeliSounds, Component) {}

void HeliSounds::Wake() {
  contrHelic = object.FindAbove<HeliController>();
  audioHelic = object.Find<AudioSource>();
}

void HeliSounds::OnEnable() {
  audioHelic->volume = 0;
  audioHelic->Play();
}

void HeliSounds::OnDisable() { audioHelic->Stop(); }

void HeliSounds::Update() {
  // While the controller is disabled, volume and pitch keep their last values.
  if (!contrHelic->IsEnabled()) return;
  audioHelic->volume = contrHelic->GetEngineForceValue();
  audioHelic->pitch = audioHelic->volume + 0.1f;
}

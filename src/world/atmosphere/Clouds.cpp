/*
 * Shifts a repeating sheet of clouds by whole widths, so that it drifts with the wind yet stays
 * around the camera, and publishes the same place for the shadows. A second component waits until
 * there is a local player and then has his landing change the layer of its object.
 */
#include "world/atmosphere/Clouds.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Surroundings.h"
#include "foundation/GameLayers.h"

DESCRIBE(DriftingClouds, Component) {
  FIELD(wind);
  FIELD(width);
  FIELD(shadows);
}

DESCRIBE(Cubic_FX_Clouds_Control, Component) {
  OPERATION(ChangeLayer);
  OPERATION(ChangeLayerToSkySystem);
}

void DriftingClouds::LateUpdate() {
  const Ref<Camera> camera = Camera::Main();
  if (!camera) return;
  const Vector3 eye = camera->object.Position();
  // The drift is taken modulo the width, then moved by whole widths to the copy nearest the
  // camera: with width 400, drift 100 and middle 950, round(2.125) gives 2 and the place is 900.
  const auto nearest = [&](float speed, float middle) {
    const double drift = std::fmod(Clock::GameTime() * speed, width);
    return static_cast<float>(drift + std::round((middle - drift) / width) * width);
  };
  const Vector3 place{nearest(wind.x, eye.x), object.Position().y, nearest(wind.y, eye.z)};
  object.SetPosition(place);
  Surroundings::Now().clouds = {shadows, place, width};
}

void DriftingClouds::OnDisable() { Surroundings::Now().clouds = {}; }

void Cubic_FX_Clouds_Control::Start() { StartRoutine(AwaitPlayer()); }

Routine Cubic_FX_Clouds_Control::AwaitPlayer() {
  while (!PlayerBehavior::MyPlayer()) co_await NextFrame();
  PlayerBehavior::MyPlayer()->onPlayerLanded.Add(this, &Cubic_FX_Clouds_Control::ChangeLayerToSkySystem);
}

void Cubic_FX_Clouds_Control::ChangeLayer(int layer) { object.SetLayer(layer); }
void Cubic_FX_Clouds_Control::ChangeLayerToSkySystem() { ChangeLayer(GameLayers::Sky); }

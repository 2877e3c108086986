/*
 * Clamps the way from the middle of a box to the camera, axis by axis, and puts the sound source
 * there.
 */
#include "world/audio/AreaSound.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioSource.h"

DESCRIBE(AreaSound, Component) {
  FIELD(size);
  FIELD(source).Required();
}

void AreaSound::Update() {
  const Ref<Camera> view = Camera::Main();
  if (!view) return;
  const Vector3 middle = object.Position(), way = view->object.Position() - middle, half = size / 2;
  // With a size of 10 a way of 20 is cut to 5; inside the box the source sits at the camera.
  source->object.SetPosition(middle + Vector3{std::clamp(way.x, -half.x, half.x), std::clamp(way.y, -half.y, half.y),
                                              std::clamp(way.z, -half.z, half.z)});
}

#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class PlayerBehavior;
class Texture;

/// Lets the clouds of its object drift over wherever the camera is, and their shadows with them. They have to repeat
/// themselves in x and z.
class DriftingClouds : public Component {
 public:
  Vector2 wind{2.5f, 1.2f};  // metres per second
  float width = 400;         // after which the clouds repeat themselves
  Ref<Texture> shadows;      // over one such width

  void LateUpdate() override;
  void OnDisable() override;
};

/// Clouds move to the sky's own layer once the local player has come down with his parachute.
class Cubic_FX_Clouds_Control : public Component {
 public:
  void ChangeLayer(int layer);
  void ChangeLayerToSkySystem();

  void Start() override;

 private:
  Routine AwaitPlayer();
};

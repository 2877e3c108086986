#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

/// On a camera: trails behind a point on a character or vehicle, turns and tilts with it, and keeps out of walls and
/// of the ground. It switches itself off at its start, and works once a scene switches it on again.
class SmoothFollow2 : public Component {
 public:
  static thread_local Ref<SmoothFollow2> instance;

  Ref<SceneObject> target;     // a child of what is followed
  float TimeRotationCam = 15;  // how fast it turns with it
  float Height = 1;            // degrees that it looks down on it
  float distance = 5, distanceMax = 30;
  float mouseSmoothingFactor = 0.08f;
  float camBottomDistance = 1;  // ground that is this near below keeps it from sinking
  LayerMask collisionLayer = Layers::None;

  void CheckSettingsHelicopter(bool helic);
  /// Makes a main camera where there is none.
  static void CameraSetup();

  void Wake() override { instance = this; }
  void Start() override;
  void LateUpdate() override;

 private:
  void GetInput();
  Vector3 GetCameraPosition(float away) const;
  /// How far from `from` the camera has to stop, if something is in the way of its middle or a corner of its view.
  std::optional<float> CheckCameraClipPlane(Vector3 from, Vector3 to) const;

  float desiredDistance = 0;
  float startTimeRotationCam = 0, startHeight = 0, startDesiredDistance = 0;
  Vector3 curTargetPosition;
  float mouseX = 0, mouseXSmooth = 0, mouseXVel = 0;  // yaw
  float mouseY = 0, mouseYSmooth = 0, mouseYVel = 0;  // pitch
  bool camBottom = false;
  float _currentHeightParam = 0;  // grows to 1, at which a vehicle is seen from half the distance
};

#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class TPSCamera;

/// Sits on the crosshair, and ten times a second finds the point of the world under it: vehicles shoot there.
class AIMWatcher : public Component {
 public:
  static thread_local Ref<AIMWatcher> instance;

  LayerMask collisionLayer = Layers::None;
  Vector3 aimTarget;
  Ref<TPSCamera> CameraSource;  // without one, that of the match

  void Wake() override { instance = this; }
  void OnEnable() override { StartRoutine(SearchAimTarget()); }
  void OnDisable() override { StopAllRoutines(); }

 private:
  Routine SearchAimTarget();
};

/// Keeps a marker turned to the camera.
class AimRotation : public Component {
 public:
  Ref<SceneObject> target;
  float speed = 1000;  // 0 turns at once

  void Start() override;
  void LateUpdate() override;
};

#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class TPSCamera;

/// Sits on the crosshair, and finds the point of the world under it: those who ride shoot there.
class AIMWatcher : public Component {
 public:
  static thread_local Ref<AIMWatcher> instance;

  LayerMask collisionLayer = Layers::None;
  Ref<TPSCamera> CameraSource;  // without one, that of the match

  void Wake() override { instance = this; }
  /// As it is at this moment: what was found a little earlier lies behind who walks. Without a camera the last one.
  Vector3 AimTarget();

 private:
  Vector3 _aimTarget;
};

/// Keeps a marker turned to the camera.
class AimRotation : public Component {
 public:
  Ref<SceneObject> target;
  float speed = 1000;  // 0 turns at once

  void Start() override;
  void LateUpdate() override;
};

#pragma once

#include "engine/picture/Camera.h"

/// The camera rig of a match scene.
class CameraSettings : public Component {
 public:
  static thread_local Ref<CameraSettings> instance;

  Ref<Camera> WorldCamera;

  void Wake() override;
};

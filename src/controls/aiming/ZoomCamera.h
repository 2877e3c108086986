#pragma once

#include "engine/core/Component.h"

/// Narrows the view on a target that the crosshair is on.
// STAND-IN: it does not zoom
class ZoomCamera : public Component {
 public:
  void StopZoom() {}
  void SetFov() {}
};

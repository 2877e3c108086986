#pragma once

#include "engine/core/Component.h"

/// The plane from which the players of a battle royale jump.
// STAND-IN: it does not fly
class PlaneController : public Component {
 public:
  static thread_local Ref<PlaneController> instance;

  float cameraAngel = 45;  // how far the view looks down on the plane

  void GetOutFromPlane() {}

  void Wake() override { instance = this; }
};

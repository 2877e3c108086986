#pragma once

#include "engine/core/Component.h"

/// The look of the zone's wall: its pattern keeps its size while the wall shrinks, and from far off it is not drawn.
class SphereMaterialController : public Component {
 public:
  float _distanseToDisableUnsafeMesh = 0;  // metres between the player and the wall

  void Update() override;
};

#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// On a camera that looks down on a flat scene: a drag pans it.
class ViewDrag : public Component {
 public:
  bool invert = false;
  bool yBecomesZ = true;  // up on the screen is ahead in the world
  float speed = 2;

  void Update() override;

 private:
  void LeftMouseDrag(Vector2 pointer);

  // When the drag began.
  Vector2 hit_position;
  Vector3 camera_position;
};

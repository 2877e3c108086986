#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Sprite;

/// A hint that appears in the middle, grows, flies to its place and vanishes.
class ButtonMover : public Component {
 public:
  float timeScale = 0;  // of growing
  float timeMove = 0;
  Vector3 EndPosition;  // in the world
  Ref<Sprite> sprite;

  Routine Mover();
  void Wake() override;
};

#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Line;

/// A glowing streak that runs along a shot, grows on its way, and ends where the shot did.
class LineTracer : public Component {
 public:
  Ref<Line> line;             // from its head to its tail
  float bulletLenght = 0.1f;  // at first
  float bulletOffset = 0.1f;  // from the muzzle to where it begins
  float bulletRizeValue = 1;  // longer with each frame

  void AnimateLenght(Vector3 start, Vector3 end, float speed, float scaleFactor);

 private:
  void Draw(float extraLength);

  Vector3 _start, _end;
  float lenght = 0;  // that its tail has still to go
  float bulletRize = 0;
};

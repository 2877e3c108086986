/*
 * One endless tween: each linear, incremental loop adds 360 degrees times direction, without a
 * jump.
 */
#include "foundation/animations/ObjectRotate.h"

#include "engine/tweens/Tween.h"

DESCRIBE(ObjectRotate, Component) {
  FIELD(time);
  FIELD(direction);
}

void ObjectRotate::Start() {
  Tweens::LocalEulerAngles(object, direction * 360, time)
      .Ease(Ease::Linear)
      .Loop(Tween::Endless, LoopType::Incremental);
}

#include "foundation/animations/ObjectRotate.h"

#include "engine/tweens/Tween.h"

DESCRIBE(ObjectRotate, Component) {
  field("time", &ObjectRotate::time);
  field("direction", &ObjectRotate::direction);
}

void ObjectRotate::Start() {
  Tweens::LocalEulerAngles(object, direction * 360, time)
      .Ease(Ease::Linear)
      .Loop(Tween::Endless, LoopType::Incremental);
}

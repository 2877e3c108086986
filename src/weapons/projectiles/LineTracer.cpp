/*
 * Draws a streak along a shot by running `lenght`, the way its tail still has to go, down to zero.
 * AnimateLenght sets both ends and starts the tween, whose steps call Draw and whose completion
 * destroys the object.
 */
#include "weapons/projectiles/LineTracer.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Line.h"
#include "engine/tweens/Tween.h"

DESCRIBE(LineTracer, Component) {
  FIELD(line).Required();
  FIELD(bulletLenght);
  FIELD(bulletOffset);
  FIELD(bulletRizeValue);
}

void LineTracer::AnimateLenght(Vector3 start, Vector3 end, float speed, float scaleFactor) {
  object.SetPosition(end);
  object.SetLocalScale(object.LocalScale() * scaleFactor);
  _start = MoveToward(start, end, bulletOffset);
  _end = end;
  lenght = Distance(_start, _end);
  bulletRize = 0;
  Draw(0);
  Tweens::Value(*this, &LineTracer::lenght, 0, lenght / speed)
      .Ease(Ease::Linear)
      .OnStep(this, [this] { Draw(std::exchange(bulletRize, bulletRize + bulletRizeValue)); })
      .OnComplete(this, [this] { Destroy(object); });
}

void LineTracer::Draw(float extraLength) {
  // Measured back from the end: of 10 units with 4 left, the tail is 6 along.
  const Vector3 tail = _end - (_end - _start).Normalized() * lenght;
  line->points = {MoveToward(tail, _end, bulletLenght + extraLength), tail};
}

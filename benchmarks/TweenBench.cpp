/*
 * Times a frame while 2,000 objects each run an endless yoyo tween, so that none ends during the
 * measurement.
 */
#include "benchmarks/Bench.h"
#include "engine/Frame.h"
#include "engine/core/SceneObject.h"
#include "engine/tweens/Tween.h"

BENCH("frame of 2,000 running tweens", "ms", 0.1) {
  for (int i = 0; i < 2'000; ++i)
    Tweens::LocalPosition(SceneObject::Create("moving"), {1, 2, 3}, 1).Loop(Tween::Endless, LoopType::Yoyo);
  return Milliseconds([] { Frame::Step(1 / 60.0f); });
}

/*
 * Each enabling starts a fade from 0 up to the alpha that the target has at that moment.
 */
#include "foundation/animations/ChangeAlphaOnEnable.h"

#include "engine/core/Clock.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(ChangeAlphaOnEnable, Component) {
  FIELD(target);
  FIELD(time);
}

void ChangeAlphaOnEnable::OnEnable() { StartRoutine(FadeIn()); }
void ChangeAlphaOnEnable::OnDisable() { StopAllRoutines(); }

Routine ChangeAlphaOnEnable::FadeIn() {
  const float goal = target->color.a;
  target->color.a = 0;
  co_await Seconds(0.1);
  for (float elapsed = 0; elapsed < time; elapsed += Clock::FrameTime()) {
    target->color.a = goal * elapsed / time;
    co_await NextFrame();
  }
  // The loop stops short of the goal, and with a time of 0 it never runs.
  target->color.a = goal;
}

/*
 * Moves a share between 0 and 1 by the real time of each frame and lets the derived class show it.
 * Play sets the direction; reaching the end clears it, and Update then does nothing.
 */
#include "engine/widgets/Tweener.h"

#include "engine/core/Clock.h"
#include "engine/widgets/Widget.h"

DESCRIBE(Tweener, Component) { FIELD(duration); }

DESCRIBE(ScaleTweener, Tweener) {
  FIELD(from);
  FIELD(to);
}

DESCRIBE(AlphaTweener, Tweener) {
  FIELD(from);
  FIELD(to);
}

void Tweener::Play(bool isForward) { _direction = isForward ? 1 : -1; }

void Tweener::Update() {
  if (_direction == 0) return;
  const float step = duration > 0 ? Clock::RealFrameTime() / duration : 1;
  _share = Clamp01(_share + _direction * step);
  if (_share == (_direction > 0 ? 1 : 0)) _direction = 0;
  // Half of the way in time is shown as 0.5 * 1.5 = 0.75.
  Show(_share * (2 - _share));  // fast at first
}

void ScaleTweener::Show(float share) { object.SetLocalScale(Lerp(from, to, share)); }

void AlphaTweener::Show(float share) {
  if (const auto widget = object.Find<Widget>()) widget->color.a = Lerp(from, to, share);
}

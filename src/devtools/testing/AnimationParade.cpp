/*
 * Plays the acts in a circle by a countdown, and eases the animator's floats towards their goals
 * in each frame. Goals outlast the act that set them, until another act names the same float.
 */
#include "devtools/testing/AnimationParade.h"

#include "engine/core/Clock.h"

DESCRIBE_RECORD(AnimationParade::Act) {
  FIELD(seconds);
  FIELD(triggers);
  FIELD(on);
  FIELD(off);
  FIELD(floats);
}
DESCRIBE(AnimationParade, Component) {
  FIELD(acts);
  FIELD(wait);
}

void AnimationParade::Update() {
  if (!_animator) _animator = object.Find<Animator>();
  if (!_animator || acts.empty()) return;
  for (const auto& [name, goal] : _goals)
    _animator->SetFloat(name, Lerp(_animator->GetFloat(name), goal, Clock::FrameTime() * 5));
  _left -= Clock::FrameTime();
  if (_left > 0) return;
  Begin(acts[_next]);
  _next = (_next + 1) % acts.size();
}

void AnimationParade::Begin(const Act& act) {
  // Added, not assigned: if the last act overran to -0.02, one of 1 second gets 0.98, so delays do
  // not add up.
  _left += act.seconds;
  for (const std::string& name : act.off) _animator->SetBool(name, false);
  for (const std::string& name : act.on) _animator->SetBool(name, true);
  for (const std::string& name : act.triggers) _animator->SetTrigger(name);
  for (const auto& [name, value] : act.floats) _goals[name] = value;
}

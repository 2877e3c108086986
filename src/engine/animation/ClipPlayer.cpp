/*
 * Plays one clip at a time on a figure's bones. Starting a clip finds the bones of its skeleton
 * and sets the time to 0; each LateUpdate then moves the time on, writes the pose and sends the
 * operations that came due. A clip that is missing or has no skeleton leaves nothing playing.
 */
#include "engine/animation/ClipPlayer.h"

#include <cmath>

#include "engine/core/Clock.h"

DESCRIBE(ClipPlayer, Component) {
  FIELD(clip);
  FIELD(others);
  FIELD(playsOnStart);
  FIELD(bones);
  wakeOrder(-1000);  // the pose comes before what others change about it
}

void ClipPlayer::Start() {
  if (playsOnStart) Play();
}

void ClipPlayer::Play(std::string_view name) {
  const auto isNamed = [&](const Ref<AnimationClip>& c) { return c && c->name == name; };
  const auto found = std::ranges::find_if(others, isNamed);
  Start(isNamed(clip) ? clip : found != others.end() ? *found : nullptr);
}

void ClipPlayer::Start(const Ref<AnimationClip>& started) {
  _playing = started && started->skeleton ? started : nullptr;
  _time = 0;
  if (_playing) bones.Find(object, *_playing->skeleton);
}

void ClipPlayer::LateUpdate() {
  if (!_playing) return;
  const AnimationClip& now = *_playing;
  const float before = _time / now.length;
  _time += Clock::FrameTime();
  const float after = _time / now.length;

  std::vector<BonePose> pose(now.skeleton->bones.size(), {Vector3::Zero, {0, 0, 0, 0}});
  // Times count in lengths of the clip: a looping one at 2.25 shows its moment 0.25.
  now.AddTo(pose, now.isLooping ? after - std::floor(after) : after, 1);
  for (BonePose& bone : pose) bone.turn = bone.turn.Normalized();
  bones.Write(pose);

  std::vector<std::string> due;
  now.AddCalls(due, before, after);
  // Cleared before the operations go out, so that one of them can start another clip without
  // losing it here.
  if (!now.isLooping && after >= 1) _playing = nullptr;
  for (const std::string& operation : due) object.Send(operation);
}

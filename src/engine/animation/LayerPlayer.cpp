/*
 * Runs one layer of an animation machine: it moves the current state's time on, looks for a
 * transition, and blends the state's clips into a pose. Start only notes the new state; the next
 * AddTo measures how far the pose last shown lies from the new one and lets that difference die
 * away. Advance and AddTo share the clips' parts, which FindParts derives from the parameters.
 */
#include "engine/animation/LayerPlayer.h"

#include <cmath>

namespace {

using Data = AnimationMachine;

float ValueOf(int parameter, const std::vector<float>& values, float otherwise) {
  return parameter >= 0 ? values[parameter] : otherwise;
}

bool Holds(const Data::Condition& condition, const std::vector<float>& values) {
  const float value = values[condition.parameter];
  switch (condition.test) {
    case Data::Test::IsSet:
      return value != 0;
    case Data::Test::IsNotSet:
      return value == 0;
    case Data::Test::Above:
      return value > condition.value;
    case Data::Test::Below:
      return value < condition.value;
    case Data::Test::Equals:
      return value == condition.value;
  }
  return false;
}

/// 1 on a point, 0 on every other, and even between.
float Nearness(const std::vector<Data::BlendPoint>& points, std::size_t i, Vector2 place) {
  float nearness = 1;
  for (std::size_t other = 0; other < points.size(); ++other) {
    if (other == i) continue;
    const Vector2 way = points[other].at - points[i].at;
    // Falls along the way to each other point, and the lowest result counts. With points at 0 and
    // 1 and the place at 0.25, the first gets 0.75 and the second 0.25. The floor of 1e-6 keeps
    // two points on one spot from dividing by zero.
    nearness = std::min(nearness, 1 - Dot(place - points[i].at, way) / std::max(way.SquaredLength(), 1e-6f));
  }
  return std::max(nearness, 0.0f);
}

float Smooth(float t) { return t * t * (3 - 2 * t); }

}  // namespace

void LayerPlayer::FindParts(const Machine& machine) {
  const Data::State& state = machine.layer.states[_state];
  _parts.assign(state.clips.size(), 1);
  if (state.clips.size() < 2) return;
  const Vector2 place{ValueOf(state.blendBy[0], machine.values, 0), ValueOf(state.blendBy[1], machine.values, 0)};
  float sum = 0;
  for (std::size_t i = 0; i < _parts.size(); ++i) sum += _parts[i] = Nearness(state.clips, i, place);
  // Where no point is near, the first clip plays alone instead of dividing by zero.
  if (!(sum > 0)) _parts[0] = sum = 1;
  for (float& part : _parts) part /= sum;
}

void LayerPlayer::Advance(const Machine& machine, float seconds, std::vector<std::string>& calls) {
  _faded += seconds;
  const Data::State& state = machine.layer.states[_state];
  FindParts(machine);
  // Clips share one count of plays, so their lengths blend too: halves of 1 s and 2 s give 1.5 s
  // for a round. A state without clips counts in seconds.
  float length = state.clips.empty() ? 1 : 0;
  for (std::size_t i = 0; i < _parts.size(); ++i)
    if (_parts[i] > 0) length += _parts[i] * machine.set.Playing(state.clips[i].clip)->length;

  constexpr float many = 1024;              // more than any transition waits for
  if (_played > 2 * many) _played -= many;  // else it would round each frame's step, ever more
  // Taken after the cut above, so that AddCalls gets this frame's short span. The cut is a whole
  // number and leaves the moment within a loop as it was.
  const float before = _played;
  _played += seconds * state.speed * ValueOf(state.speedBy, machine.values, 1) / length;
  if (!state.clips.empty()) machine.set.Playing(state.clips[0].clip)->AddCalls(calls, before, _played);
}

const Data::Transition* LayerPlayer::FindOpen(const Machine& machine, std::vector<int>& used) const {
  for (const Data::Transition& t : machine.layer.states[_state].transitions) {
    const auto holds = [&](const Data::Condition& c) { return Holds(c, machine.values); };
    if (_played < t.after || !std::ranges::all_of(t.conditions, holds)) continue;
    // Also noted for a transition into the current state that does not restart it: the search goes
    // on, but its parameters count as used.
    for (const Data::Condition& c : t.conditions) used.push_back(c.parameter);
    if (t.to != _state || t.restarts) return &t;
  }
  return nullptr;
}

void LayerPlayer::Start(int state, float moment, float fade) {
  _state = state;
  _played = moment;
  _fade = fade;
  _faded = 0;
  _hasStarted = true;
}

void LayerPlayer::AddTo(std::vector<BonePose>& pose, const Machine& machine) {
  const Data::State& state = machine.layer.states[_state];
  thread_local std::vector<BonePose> own;
  own.assign(pose.size(), {Vector3::Zero, {0, 0, 0, 0}});
  // The state may be new since Advance, and the parts would still be counted for the old state's
  // clips.
  if (_hasStarted) FindParts(machine);
  for (std::size_t i = 0; i < state.clips.size(); ++i) {
    if (!(_parts[i] > 0)) continue;
    const AnimationClip& clip = *machine.set.Playing(state.clips[i].clip);
    clip.AddTo(own, clip.isLooping ? _played - std::floor(_played) : std::min(_played, 1.0f), _parts[i]);
  }

  // Without a shown pose of the same size there is nothing to change over from.
  if (_shown.size() != pose.size()) _fade = 0;
  _shown.resize(pose.size());
  _lag.resize(pose.size());
  const float left = _faded < _fade ? 1 - Smooth(_faded / _fade) : 0;
  for (std::size_t i = 0; i < pose.size(); ++i) {
    const Quaternion& turn = own[i].turn;
    const bool isMoved = turn.x != 0 || turn.y != 0 || turn.z != 0 || turn.w != 0;
    // A turn still all zero means that no clip moved this bone, so it follows the layers below.
    BonePose now = isMoved ? BonePose{own[i].shift, turn.Normalized()} : pose[i];
    if (left > 0) {
      // At first left is 1, so pose plus lag is exactly what was shown. From a shift of 3 to one
      // of 1 the lag is 2, and halfway the bone stands at 2. As _shown includes a fade under way,
      // a fade can be interrupted without a jump.
      if (_hasStarted) _lag[i] = {_shown[i].shift - now.shift, _shown[i].turn * now.turn.Inverse()};
      now.shift += _lag[i].shift * left;
      now.turn = Lerp(Quaternion::Identity, _lag[i].turn, left) * now.turn;
    }
    // Kept before the weight applies, so that a change of weight does not enter the next lag.
    _shown[i] = now;
    pose[i].shift = Lerp(pose[i].shift, now.shift, weight);
    pose[i].turn = weight < 1 ? Lerp(pose[i].turn, now.turn, weight) : now.turn;
  }
  _hasStarted = false;
}

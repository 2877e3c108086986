/*
 * Turns named decibel levels into the factor that samples are multiplied by. Gain walks from a
 * group along its outputs, asks their mixers for the levels and adds the decibels up. Get takes
 * what Set has fixed first, then the last snapshot's transition, then the authored level. Nothing
 * advances per frame: transitions and stepping back are worked out from Clock::RealTime whenever
 * somebody asks.
 */
#include "engine/sound/Mixer.h"

#include <cmath>

#include "engine/core/Clock.h"

thread_local Ref<MixerGroup> MixerGroup::common;

DESCRIBE(Mixer, Asset) { FIELD(levels); }
DESCRIBE(MixerGroup, Asset) {
  FIELD(mixer);
  FIELD(level);
  FIELD(output);
  FIELD(background);
}
DESCRIBE(MixerSnapshot, Asset) {
  FIELD(mixer);
  FIELD(levels);
}

namespace {

constexpr float stepBack = 6;   // decibels
constexpr float returning = 2;  // seconds

/// By the power of the sound, so that two tracks which take turns are together as loud as one.
float Blend(float from, float to, float share) {
  const auto power = [](float decibels) { return std::pow(10.0f, decibels / 10); };
  // Halfway from 0 to -80 the power is about 0.5, which gives -3 decibels, not -40.
  return 10 * std::log10(Lerp(power(from), power(to), share));
}

}  // namespace

void Mixer::Set(std::string_view level, float decibels) {
  if (std::string name(level); levels.contains(name) && std::isfinite(decibels)) _set[std::move(name)] = decibels;
}

float Mixer::Get(std::string_view level) const {
  if (const auto set = _set.find(level); set != _set.end()) return set->second;
  if (const auto transition = _transitions.find(level); transition != _transitions.end()) {
    const auto [from, to] = transition->second;
    const double passed = Clock::RealTime() - _start;
    return passed < _duration ? Blend(from, to, static_cast<float>(passed / _duration)) : to;
  }
  const auto authored = levels.find(std::string(level));
  return authored != levels.end() ? authored->second : 0;
}

float MixerGroup::Gain() const {
  float decibels = 0;
  const MixerGroup* group = this;
  // The limit of 8 ends the walk where groups play into each other in a circle.
  for (int depth = 0; group && depth < 8; ++depth, group = group->output.Get()) {
    const float level = group->mixer ? group->mixer->Get(group->level) : 0;
    if (level <= Mixer::Silence) return 0;
    decibels += level - stepBack * Clamp01(static_cast<float>(group->_backAgain - Clock::RealTime()) / returning);
  }
  return std::pow(10.0f, decibels / 20);
}

// Gain clamps the share at 1 while more than two seconds are left, so the full 6 decibels last one
// second; with one second left, 3 remain.
void MixerGroup::StepBack() { _backAgain = Clock::RealTime() + 1 + returning; }

void MixerSnapshot::Apply(float seconds) {
  if (!mixer) return;
  std::map<std::string, Mixer::Transition, std::less<>> transitions;
  for (const auto& [name, authored] : mixer->levels) {
    const auto own = levels.find(name);
    transitions[name] = {mixer->Get(name), own != levels.end() ? own->second : authored};
  }
  // Replaced only now, since Get above still reads the running transition to find where each level
  // stands.
  mixer->_transitions = std::move(transitions);
  mixer->_start = Clock::RealTime();
  mixer->_duration = seconds;
}

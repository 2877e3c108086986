#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/content/Resources.h"

/// Levels by name, in decibels: 0 leaves a sound as it is, -80 is silence. Groups of sounds follow one level each.
class Mixer : public Asset {
 public:
  static constexpr float Silence = -80;

  std::map<std::string, float> levels;  // as authored

  /// The level keeps this value from now on, whatever snapshots say. A name that the mixer has not is skipped.
  void Set(std::string_view level, float decibels);
  /// The value at this moment; 0 for a name that the mixer has not.
  float Get(std::string_view level) const;

 private:
  friend class MixerSnapshot;
  struct Transition {
    float from, to;
  };

  std::map<std::string, float, std::less<>> _set;
  std::map<std::string, Transition, std::less<>> _transitions;  // of the last snapshot
  double _start = 0;
  float _duration = 0;
};

/// What an AudioSource plays into. A group may play into another one, whose level then counts too.
class MixerGroup : public Asset {
 public:
  /// Where sounds go that name no group.
  static thread_local Ref<MixerGroup> common;

  Ref<Mixer> mixer;
  std::string level;
  Ref<MixerGroup> output;
  Ref<MixerGroup> background;  // steps back while this one is heard

  /// What samples are multiplied by.
  float Gain() const;
  /// Half as loud for a second, and then as before by and by.
  void StepBack();

 private:
  double _backAgain = 0;
};

/// A state of a mixer. Levels that it does not name go to their authored values.
class MixerSnapshot : public Asset {
 public:
  Ref<Mixer> mixer;
  std::map<std::string, float> levels;

  /// Moves the mixer here in so many seconds of real time, from wherever it stands.
  void Apply(float seconds);
};

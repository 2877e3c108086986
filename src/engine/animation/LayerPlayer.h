#pragma once

#include <string>
#include <vector>

#include "engine/animation/AnimationMachine.h"

/// Where an animator stands in one layer of its machine.
class LayerPlayer {
 public:
  struct Machine {
    const AnimationSet& set;
    const AnimationMachine::Layer& layer;
    const std::vector<float>& values;  // of the parameters
  };

  float weight = 1;
  int toldState = -1;  // whose watchers know that they are in it

  int State() const { return _state; }
  /// How often the current state has played through.
  float Played() const { return _played; }

  /// Time passes. Adds the operations that a clip calls on the way.
  void Advance(const Machine& machine, float seconds, std::vector<std::string>& calls);
  /// The first transition whose conditions hold, or none. Adds the parameters that had a part in it.
  const AnimationMachine::Transition* FindOpen(const Machine& machine, std::vector<int>& used) const;
  /// What is shown now changes over into the new state within so many seconds, without a jump.
  void Start(int state, float moment, float fade);

  /// Lays this layer over the pose of those below.
  void AddTo(std::vector<BonePose>& pose, const Machine& machine);

 private:
  void FindParts(const Machine& machine);

  int _state = 0;
  float _played = 0;
  std::vector<float> _parts;  // of the state's clips, 1 together

  std::vector<BonePose> _shown;
  std::vector<BonePose> _lag;  // from the state's pose back to what was shown when it began; dies away
  float _fade = 0;
  float _faded = 0;
  bool _hasStarted = true;
};

#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"

/// Has a figure do one thing after the other, over and over: to look at how it moves.
class AnimationParade : public Component {
 public:
  struct Act {
    float seconds = 1;
    std::vector<std::string> triggers;
    std::vector<std::string> on, off;     // bools
    std::map<std::string, float> floats;  // approached step by step, as the game does with speeds
  };
  std::vector<Act> acts;
  float wait = 0;  // before the first one, so that figures in a row differ

  void Start() override { _left = wait; }
  void Update() override;

 private:
  void Begin(const Act& act);

  Ref<Animator> _animator;
  std::size_t _next = 0;
  float _left = 0;
  std::map<std::string, float> _goals;
};

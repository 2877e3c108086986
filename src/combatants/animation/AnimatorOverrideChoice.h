#pragma once

#include <vector>

#include "engine/animation/AnimationMachine.h"

/// Gives a figure of the scene one of several ways to move, by chance.
class AnimatorOverrideChoice : public Component {
 public:
  struct AnimationOverrideProbality {
    Ref<AnimationSet> controller;
    float probality = 0;  // against the sum of all
  };
  std::vector<AnimationOverrideProbality> AOPlist;

  void Wake() override;

 private:
  const AnimationOverrideProbality& Choose() const;
};

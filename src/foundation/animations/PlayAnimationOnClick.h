#pragma once

#include <string>

#include "engine/core/Component.h"

class Animator;

/// A tap on its object sets a trigger of an animator.
class PlayAnimationOnClick : public Component {
 public:
  Ref<Animator> animator;
  std::string triggerName;

  void OnClick();
};

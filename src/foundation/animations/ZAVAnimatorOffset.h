#pragma once

#include <string>

#include "engine/core/Component.h"

class Animator;

/// Lets equal figures not move in step: starts an animation somewhere in its middle.
class ZAVAnimatorOffset : public Component {
 public:
  std::string animatiorStartName;  // a state of the animator
  float startPoint = 0;            // 0 to 1
  bool randomizeStartFrame = false;
  Ref<Animator> anim;

  void Wake() override;
};

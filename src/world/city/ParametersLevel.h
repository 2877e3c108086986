#pragma once

#include "engine/core/Component.h"

/// What a level needs; there once its scene is set up.
// STAND-IN: only says that it is there
class ParametersLevel : public Component {
 public:
  static thread_local Ref<ParametersLevel> instance;

  void Wake() override { instance = this; }
};

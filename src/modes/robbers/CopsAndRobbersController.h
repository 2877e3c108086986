#pragma once

#include "engine/core/Component.h"

/// The chase of the robbers.
// STAND-IN: nobody is chased
class CopsAndRobbersController : public Component {
 public:
  static thread_local Ref<CopsAndRobbersController> instance;

  int gatesDestroyed = 0;

  void Wake() override { instance = this; }
};

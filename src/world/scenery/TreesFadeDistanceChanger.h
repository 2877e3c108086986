#pragma once

#include "engine/core/Component.h"

/// Shows trees and grass farther away, for those who look through a scope.
// STAND-IN: no distance is changed
class TreesFadeDistanceChanger : public Component {
 public:
  static thread_local Ref<TreesFadeDistanceChanger> instance;

  void Wake() override { instance = this; }
  void SwitchFadeDistance([[maybe_unused]] bool isFar) {}
};

#pragma once

#include "engine/core/Component.h"

/// The editor in which a player moves the controls to where he likes them.
// STAND-IN: there is no editor
class ControlsPositionsSaver : public Component {
 public:
  static thread_local Ref<ControlsPositionsSaver> instance;

  void ShowThis() {}
  void HideThis() {}

  void Wake() override { instance = this; }
};

#pragma once

#include <string>

#include "engine/core/Component.h"

/// Starts a match against nobody, to look around and to train.
// STAND-IN: a first way into a match, straight to one scene
class ButtonPlayOffline : public Component {
 public:
  std::string scene;

  void OnClick();
};

#pragma once

#include <string>

#include "engine/core/Component.h"

/// Starts a match against nobody, to look around and to train.
class ButtonPlayOffline : public Component {
 public:
  std::string scene;

  void OnClick();
};

#pragma once

#include <string>

#include "engine/core/Component.h"

/// Has a figure of the scene play one of the variants that its animator knows by number.
class SwitchAnimation : public Component {
 public:
  int number = 0;
  std::string paramName;

  void Start() override;
};

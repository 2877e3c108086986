#pragma once

#include <string>

#include "engine/core/Component.h"

/// Put on an object, it tells with `--log debug` when that is switched on and off.
class LogOnEnableOnDisable : public Component {
 public:
  std::string logGroup = "General";

  void OnEnable() override;
  void OnDisable() override;
};

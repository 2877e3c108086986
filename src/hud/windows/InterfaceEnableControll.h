#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

/// Switches its object off again whenever it is switched on in one of these game types.
class InterfaceEnableControll : public Component {
 public:
  std::vector<std::string> badGameTypes;  // by their names

  void OnEnable() override;
};

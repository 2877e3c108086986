#pragma once

#include <string>

#include "engine/core/Component.h"

// STAND-IN: only what a match asks of it
class ZAVFlag : public Component {
 public:
  /// Shows it as that team's; without a name as nobody's.
  void AddPointOnFlag(const std::string&) {}
};

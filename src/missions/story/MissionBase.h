#pragma once

#include <string>

#include "engine/core/SceneObject.h"

/// A story mission. The name of its object is its id.
// STAND-IN: only its texts
class MissionBase : public Component {
 public:
  std::string title;
  std::string msgManualStart;
  std::string msgManualEnd;
};

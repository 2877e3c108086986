#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// A district's tile on the map of the player's reputation.
// STAND-IN: there is no such map
class MapDistrict : public Component {
 public:
  Event<> DistrictLost;

  std::string nameScene;
  bool isButtonsVisible = false;

  const std::string& distName() const { return nameScene; }
  bool losted() const { return false; }
};

#pragma once

#include "engine/core/Component.h"

/// Shows how the zone of a battle royale closes in on the player.
// STAND-IN: it shows nothing
class ZoneIndicatorController : public Component {
 public:
  void StartWatchZoneIndicator();
  void StopWatchZoneIndicator();
};

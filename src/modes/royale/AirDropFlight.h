#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Vector.h"

/// A supply flight, as the master has planned it for all.
struct AirDropFlightDetails {
  float departureTime = 0;  // seconds after the start of the match
  Vector3 startPlanePos, endPlanePos;
  Vector3 pointWhereToDrop;  // in the air, on the way
  Vector3 groundDropPoint;   // where the crate then stands
  std::string itemsInChest;  // as items are sent
};

/// What the room holds of them.
struct AirDropJson {
  std::vector<AirDropFlightDetails> listAirDrops;

  std::string ToText() const;
  /// Without flights that are none. None where the text is no plan at all.
  static std::optional<AirDropJson> Read(const std::string& text);
};

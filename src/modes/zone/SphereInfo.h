#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Vector.h"

/// A stage of the zone: a circle, and what happens until it has become the next one.
struct SphereInfo {
  Vector3 position;
  int diameter = 0;
  float waitTime = 0;       // seconds that it rests,
  float startMoveTime = 0;  // and that it moves
  int damagePlayer = 0;     // a second, outside
  float miniMapZoom = 0;
};

/// What the master tells all about the zone, as JSON with the names of these fields.
struct SpheresSettings {
  double startTime = 0;                  // by the shared clock
  std::vector<SphereInfo> pointSpheres;  // the last and smallest circle first

  std::string ToText() const;
  /// None unless it holds that many stages, with which a zone can go its way.
  static std::optional<SpheresSettings> FromText(std::string_view text, std::size_t stages);
};

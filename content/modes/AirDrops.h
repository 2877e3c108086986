#pragma once

#include <vector>

#include "modes/royale/AirDropController.h"

/// Supply flights over a battle royale. Crates land in parts of the map that lie within the circle, and where none
/// does, at one of the other places.
AirDropController& AddAirDrops(SceneObject& level, std::vector<MapZone> zones, std::vector<Vector3> others);

#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class KillSphere;
class MapLine;
class MapView;

/// Draws the zone on a map: where its wall stands, where it will stop, and the way there for who is outside. There is
/// one for each map of a battle royale.
class MapNavigation : public Component {
 public:
  Ref<MapView> map;
  Ref<MapLine> _raysForSafeZone, _raysForUnsafeZone, _rayForLine;  // beside the icons of the map

  void LateUpdate() override;

 private:
  void DrawCircle(MapLine& line, Vector3 middle, float radius) const;
};

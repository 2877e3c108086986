#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class MapLine;
class PreloadingLevel;

/// In the scene "Woods" it does what a battle royale would: it parks the cars, lets the local player fall once he has
/// left his platform in the sky, sends him an air drop, and draws a zone on his maps.
class WoodsTryout : public Component {
 public:
  Ref<PreloadingLevel> parking;
  float dropHeight = 260;  // of that platform
  Vector3 placeOfCrate;
  float zoneRadius = 50;
  std::vector<Ref<MapLine>> zoneLines;  // each beside the icons of a MapView

  void Start() override;
  void LateUpdate() override;

 private:
  Routine Park();
  Routine Drop();
  void PlanCrate();
  Routine DropCrate();
};

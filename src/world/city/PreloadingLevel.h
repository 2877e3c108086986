#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

struct PositionCars {
  Vector3 pos;
  Quaternion rot;
  std::string nameCars;  // a template below "Cars/"
};

/// Parks cars while the level runs, one in a frame.
class PreloadingLevel : public Component {
 public:
  std::vector<PositionCars> listCarsOnScene;
  Ref<SceneObject> parentForCars;

  Routine PutAllCars();
};

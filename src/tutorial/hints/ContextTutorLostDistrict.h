#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class InGameTutorBlockPanel;
class MapDistrict;
class SceneObject;

/// Explains, and points out, the first district that the player loses while the map is shown. A touch ends it.
class ContextTutorLostDistrict : public Component {
 public:
  std::string term;
  float time = 10;
  std::string nameChildForPointer = "Stats";  // of the district, beside which the pointer stands
  Vector3 pointerLocalPosition;
  Ref<SceneObject> panelPrefab, pointerPrefab;
  std::vector<Ref<MapDistrict>> districts;  // else all below

  void DisableText();

  void OnEnable() override;
  void Update() override;

 private:
  void OnDistrictLost();
  void PointTo(const MapDistrict& district);

  Ref<InGameTutorBlockPanel> panel;
  Ref<SceneObject> pointer;
  bool init = false;
};

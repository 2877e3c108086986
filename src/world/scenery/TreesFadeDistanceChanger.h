#pragma once

#include <vector>

#include "engine/core/Component.h"

class Material;

/// Shows trees and grass farther away, for those who look through a scope.
class TreesFadeDistanceChanger : public Component {
 public:
  /// None in most levels.
  static thread_local Ref<TreesFadeDistanceChanger> instance;

  std::vector<Ref<Material>> listMaterials;

  void SwitchFadeDistance(bool isFar);

  void Wake() override { instance = this; }
  void Start() override;
  void OnDestroy() override { SwitchFadeDistance(false); }  // materials outlast the level

 private:
  struct MaterialUnit {
    Ref<Material> material;
    float fadeDistance;
  };
  std::vector<MaterialUnit> materialSettings;
};

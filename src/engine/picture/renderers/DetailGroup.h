#pragma once

#include <vector>

#include "engine/picture/renderers/Renderer.h"

class Camera;

/// Shows one of several models of a thing, by how large it looks to the main camera. Switched off it shows none.
class DetailGroup : public Component {
 public:
  struct Level {
    float height = 0;                      // share of the screen's height from which on it is shown
    std::vector<Ref<Renderer>> renderers;  // not static ones
  };
  std::vector<Level> levels;  // the finest first

  /// After a change of the levels: of all their renderers, as they are now.
  void RecalculateBounds();

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Visibility;
  /// Chooses for every group.
  static void StepAll();
  void Show(int level);
  int LevelFor(const Camera& camera) const;

  Vector3 _center;  // in the object's own space
  float _size = 0;
};

#pragma once

#include <vector>

#include "engine/picture/Frustum.h"

class Camera;

/// What a camera sees of the world: all that touches its view and does not stand wholly behind walls. It looks at them
/// through a coarse grid, so that gaps of a few pixels count as closed.
class Sight {
 public:
  explicit Sight(const Camera& camera);

  bool Sees(const Bounds& bounds) const { return _view.Touches(bounds) && !IsHidden(bounds); }

 private:
  static constexpr int columns = 160, rows = 90;
  /// The cells that a box touches, and how far away it begins.
  struct Area {
    int left = 0, right = columns - 1, lowest = 0, highest = rows - 1;
    float distance = 0;
  };

  Area AreaOf(const Bounds& bounds) const;
  void LookAt(const Bounds& wall, const Camera& camera);
  bool IsHidden(const Bounds& bounds) const;

  Matrix _worldToClip;
  Frustum _view;
  std::vector<float> _free;  // for each cell, how far away the nearest wall is; none where walls hide nothing
};

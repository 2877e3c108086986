#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "engine/widgets/Widget.h"

/// A line through points on a map, cut off at the frame of its panel. Put it beside the icons.
class MapLine : public Widget {
 public:
  std::vector<Vector2> points;  // as MapView::WorldToMap gives them
  float thickness = 2;

  /// The part of a segment within the frame, if any.
  static std::optional<std::pair<Vector2, Vector2>> Clipped(Vector2 from, Vector2 to, const Rect& frame);

 protected:
  void Describe(Fingerprint& print) const override;
  void Draw(WidgetShape& shape) override;
};

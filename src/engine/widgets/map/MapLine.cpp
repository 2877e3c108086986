/*
 * Cuts each segment at the panel's region and turns what remains into one quad of four corners.
 */
#include "engine/widgets/map/MapLine.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Panel.h"

DESCRIBE(MapLine, Widget) {
  FIELD(points);
  FIELD(thickness);
}

// Narrows the share of the way that lies inside, first by x, then by y. From x 0 to 10 in a frame
// from 2 to 6, enters is 0.2 and leaves 0.6. Merely touching the frame gives nothing.
std::optional<std::pair<Vector2, Vector2>> MapLine::Clipped(Vector2 from, Vector2 to, const Rect& frame) {
  const Vector2 way = to - from;
  float enters = 0, leaves = 1;
  const auto crosses = [&](float start, float step, float low, float high) {
    // A segment parallel to this pair of edges is wholly between them or wholly outside; dividing
    // by its step would fail.
    if (step == 0) return low <= start && start <= high;
    const float a = (low - start) / step, b = (high - start) / step;
    enters = std::max(enters, std::min(a, b));
    leaves = std::min(leaves, std::max(a, b));
    return enters < leaves;
  };
  if (!crosses(from.x, way.x, frame.x, frame.x + frame.width) ||
      !crosses(from.y, way.y, frame.y, frame.y + frame.height))
    return std::nullopt;
  return std::pair(from + way * enters, from + way * leaves);
}

void MapLine::Describe(Fingerprint& print) const {
  Widget::Describe(print);
  // The region counts as well, because Draw cuts the line by it.
  print.Add(thickness).Add(GetPanel()->Region());
  for (const Vector2 point : points) print.Add(point);
}

void MapLine::Draw(WidgetShape& shape) {
  const Rect region = GetPanel()->Region();
  // Smaller by half the thickness on each side, since the quads reach that far beyond the line
  // itself.
  const Rect frame{region.x + thickness / 2, region.y + thickness / 2, region.width - thickness,
                   region.height - thickness};
  for (std::size_t i = 1; i < points.size(); ++i) {
    const auto segment = Clipped(points[i - 1], points[i], frame);
    if (!segment) continue;
    const auto [from, to] = *segment;
    const Vector2 side = Vector2{from.y - to.y, to.x - from.x}.Normalized() * (thickness / 2);
    for (const Vector2 corner : {from - side, from + side, to + side, to - side})
      shape.corners.push_back({corner, {}, color});
  }
}

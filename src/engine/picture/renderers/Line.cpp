/*
 * Turns a row of points into a ribbon mesh and adds it once for each material. Collect places the
 * points in the world and blends width and colour between the two ends. Draw then fills the mesh
 * its caller hands over, anew at each call because the ribbon's sides depend on where it is seen
 * from.
 */
#include "engine/picture/renderers/Line.h"

DESCRIBE(Line, Renderer) {
  FIELD(points);
  FIELD(isInWorld);
  FIELD(width);
  FIELD(endWidth);
  FIELD(color);
  FIELD(endColor);
}

Bounds Line::WorldBounds() const {
  if (points.empty()) return {object.Position(), {}};
  Bounds bounds{InWorld(points[0]), {}};
  for (const Vector3 point : points) bounds.Include({InWorld(point), Vector3::One * std::max(width, endWidth)});
  return bounds;
}

void Line::Collect(DrawList& list) const {
  const float scale = isInWorld ? 1 : std::abs(object.WorldScale().x);
  std::vector<Point> placed;
  for (std::size_t i = 0; i < points.size(); ++i) {
    // By index, not by length: the middle one of three points gets 0.5 however near it lies to an
    // end. The lower limit of 1 keeps a single point from dividing by zero.
    const float share = static_cast<float>(i) / std::max<std::size_t>(points.size() - 1, 1);
    placed.push_back({InWorld(points[i]), Lerp(width, endWidth, share) * scale, Lerp(color, endColor, share)});
  }
  Draw(placed, _ribbon, materials, list);
}

void Line::Draw(const std::vector<Point>& points, Mesh& ribbon, const std::vector<Ref<Material>>& materials,
                DrawList& list) {
  if (points.size() < 2) return;
  ribbon.Clear();
  float length = 0;
  for (std::size_t i = 1; i < points.size(); ++i) length += Distance(points[i].place, points[i - 1].place);
  float way = 0;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const Point& before = points[i > 0 ? i - 1 : 0];
    const Point& point = points[i];
    const Point& after = points[std::min(i + 1, points.size() - 1)];
    // At right angles to both the line's course and the view. The first and last point stand in
    // for the neighbour they lack.
    const Vector3 side = Cross(after.place - before.place, list.WayTo(point.place)).Normalized() * (point.width / 2);
    way += Distance(point.place, before.place);
    const float share = length > 0 ? way / length : 0;
    ribbon.vertices.insert(ribbon.vertices.end(), {point.place - side, point.place + side});
    ribbon.colors.insert(ribbon.colors.end(), 2, point.color);
    ribbon.uv.insert(ribbon.uv.end(), {{share, 0}, {share, 1}});
    if (i == 0) continue;
    const auto last = static_cast<int32_t>(ribbon.vertices.size());
    // Joins the last two pairs: with four vertices these are the triangles 0, 1, 3 and 0, 3, 2.
    ribbon.triangles.insert(ribbon.triangles.end(), {last - 4, last - 3, last - 1, last - 4, last - 1, last - 2});
  }
  ribbon.RecalculateBounds();
  ribbon.Changed();
  for (const Ref<Material>& material : materials)
    if (material) list.Add(ribbon, *material, {});
}

/*
 * Divides a rectangle whose y grows upwards. The cuts return a piece and shrink the area they are
 * called on, so their order decides what lies outermost; the rest leave it as it is.
 */
#include "content/ui/Area.h"

Area Area::CutTop(float height, float gap) {
  // Shrunk first, the area gives the piece its place: of a height of 100, CutTop(30) leaves the
  // lower 58 and returns 70 to 100.
  rect.height -= height + gap;
  return {*parent, Rect{rect.x, rect.y + rect.height + gap, rect.width, height}};
}

Area Area::CutBottom(float height, float gap) {
  // Taken before the area moves up, since the piece keeps the old corner.
  const Area cut(*parent, Rect{rect.x, rect.y, rect.width, height});
  rect.y += height + gap;
  rect.height -= height + gap;
  return cut;
}

Area Area::CutLeft(float width, float gap) {
  const Area cut(*parent, Rect{rect.x, rect.y, width, rect.height});
  rect.x += width + gap;
  rect.width -= width + gap;
  return cut;
}

Area Area::CutRight(float width, float gap) {
  rect.width -= width + gap;
  return {*parent, Rect{rect.x + rect.width + gap, rect.y, width, rect.height}};
}

std::vector<Area> Area::Columns(int count, float gap) const {
  std::vector<Area> columns;
  // Gaps lie between columns, not outside them: 300 in three with gaps of 12 gives 92 each, at 0,
  // 104 and 208.
  const float width = (rect.width - gap * (count - 1)) / count;
  for (int i = 0; i < count; ++i)
    columns.push_back({*parent, Rect{rect.x + i * (width + gap), rect.y, width, rect.height}});
  return columns;
}

std::vector<Area> Area::Rows(int count, float gap) const {
  std::vector<Area> rows;
  const float height = (rect.height - gap * (count - 1)) / count;
  // Counted down because the upper row has the greatest y.
  for (int i = count - 1; i >= 0; --i)
    rows.push_back({*parent, Rect{rect.x, rect.y + i * (height + gap), rect.width, height}});
  return rows;
}

Area Area::Inset(float x, float y) const {
  return {*parent, Rect{rect.x + x, rect.y + y, rect.width - 2 * x, rect.height - 2 * y}};
}

Area Area::Middle(Vector2 size) const {
  const Vector2 center = rect.Center();
  return {*parent, Rect{center.x - size.x / 2, center.y - size.y / 2, size.x, size.y}};
}

Area Area::Square() const {
  const float size = std::min(rect.width, rect.height);
  return Middle({size, size});
}

SceneObject& Area::Add(std::string name) const {
  SceneObject& object = SceneObject::Create(std::move(name), parent);
  object.SetLocalPosition({rect.Center().x, rect.Center().y, 0});
  return object;
}

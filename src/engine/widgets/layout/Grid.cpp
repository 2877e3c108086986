/*
 * Places active children cell by cell, at once by LayOut or once in the next Update. The pivot
 * shifts the whole block around the origin, and onLayout runs after the last child has its target.
 */
#include "engine/widgets/layout/Grid.h"

#include "engine/widgets/layout/SpringMover.h"

DESCRIBE(Grid, Component) {
  FIELD(cellWidth);
  FIELD(cellHeight);
  FIELD(cellsPerLine);
  FIELD(isVertical);
  FIELD(sortsByName);
  FIELD(pivot);
}

void Grid::Update() {
  // Off first, so that a handler of onLayout can ask for another layout.
  SetEnabled(false);
  LayOut();
}

void Grid::LayOut() {
  std::vector<Ref<SceneObject>> items = object.Children();
  std::erase_if(items, [](const auto& item) { return !item->IsActiveSelf(); });
  if (sortsByName) std::ranges::stable_sort(items, {}, [](const auto& item) { return item->name; });

  const int count = static_cast<int>(items.size());
  // At least 1, as an empty grid would otherwise divide by zero below.
  const int perLine = std::max(1, cellsPerLine > 0 ? std::min(cellsPerLine, count) : count);
  // Rounded up: 7 items, 3 per line, make 3 lines.
  const int lines = (count + perLine - 1) / perLine;
  const int columns = isVertical ? lines : perLine, rows = isVertical ? perLine : lines;
  // Three columns of 200 with pivot.x 0.5 start at -200.
  const Vector2 first{-cellWidth * (columns - 1) * pivot.x, cellHeight * (rows - 1) * (1 - pivot.y)};

  for (int i = 0; i < count; ++i) {
    const int column = isVertical ? i / perLine : i % perLine, row = isVertical ? i % perLine : i / perLine;
    SceneObject& item = *items[i];
    const Vector3 place{first.x + column * cellWidth, first.y - row * cellHeight, item.LocalPosition().z};
    if (const auto mover = item.Find<SpringMover>(); mover && mover->IsActive()) mover->MoveTo(place);
    else item.SetLocalPosition(place);
  }
  onLayout();
}

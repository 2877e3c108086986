/*
 * Builds still grids, scrolled lists and the rows and tiles that go in them. A list first cuts a
 * strip for its scroll bar, then makes a clipping scroll view in what is left, and last a grid
 * below that view. Items are made in the room that NextCell or TemplateCell answers, and carry a
 * DragForwarder so that a finger on them can still move the list.
 */
#include "content/ui/Ui.h"
#include "engine/widgets/layout/DragForwarder.h"

namespace {

constexpr float scrollBarWidth = 10;

Grid& AddCells(const Area& area, Vector2 cell, int cellsPerLine) {
  const Rect& room = area.rect;
  // The grid's object takes the upper left cell, and y points up: in a room from y 0 to 300, cells
  // 64 high start at y 236.
  const Area first(*area.parent, Rect{room.x, room.y + room.height - cell.y, cell.x, cell.y});
  Grid& grid = first.Add("items").Add<Grid>();
  grid.cellWidth = cell.x;
  grid.cellHeight = cell.y;
  grid.cellsPerLine = cellsPerLine;
  return grid;
}

ScrollView& AddScrollView(const Area& area) {
  SceneObject& view = area.Add("list");
  const auto above = area.parent->FindAbove<Panel>();
  Panel& panel = view.Add<Panel>();
  // One deeper than the nearest panel above, so that a list within a window gets a depth of its
  // own over that window's.
  panel.depth = above ? above->depth + 1 : 1;
  panel.clips = true;
  panel.clipSize = area.Size();
  ScrollView& scroll = view.Add<ScrollView>();
  scroll.needsOverflow = true;

  // Fingers can also drag the list between its items.
  AddTouchable(area, "list background").object.Add<DragForwarder>().view = scroll;
  return scroll;
}

ScrollBar& AddScrollBar(const Area& area) {
  Sprite& track = AddFrame(area, "pill", Palette::Card);
  track.object.name = "scroll bar";
  track.FitCollider();
  ScrollBar& bar = track.object.Add<ScrollBar>();
  bar.isVertical = area.rect.height > area.rect.width;
  bar.handle = AddFrame(Inside(track), "pill", Palette::QuietText).object;
  return bar;
}

Sprite& AddItemBack(const Area& area, const std::string& name, const std::string& frame, const Color& color) {
  Sprite& back = AddFrame(area, frame, color);
  back.object.name = name;
  back.FitCollider();
  back.object.Add<DragForwarder>();
  return back;
}

}  // namespace

List AddList(const Area& area, float cellHeight, int cellsPerLine) {
  Area room = area;
  // Cutting shrinks `room`, so this has to come before the view and its clip size are taken from
  // it.
  const Area side = room.CutRight(scrollBarWidth, 8);
  ScrollView& view = AddScrollView(room);
  view.verticalBar = AddScrollBar(side);
  return {view, AddGrid({view.object, room.Size()}, cellHeight, cellsPerLine), *view.verticalBar};
}

List AddSideList(const Area& area, float cellWidth, int cellsPerColumn) {
  Area room = area;
  const Area foot = room.CutBottom(scrollBarWidth, 8);
  ScrollView& view = AddScrollView(room);
  view.movesX = true;
  view.movesY = false;
  view.horizontalBar = AddScrollBar(foot);
  // The cells share the height left above the scroll bar: 300 with three to a column makes them
  // 100 high.
  Grid& grid = AddCells({view.object, room.Size()}, {cellWidth, room.rect.height / cellsPerColumn}, cellsPerColumn);
  grid.isVertical = true;
  return {view, grid, *view.horizontalBar};
}

Grid& AddGrid(const Area& area, float cellHeight, int cellsPerLine) {
  return AddCells(area, {area.rect.width / cellsPerLine, cellHeight}, cellsPerLine);
}

// Counts no items: it answers the same room at each call, one cell less 4 on each side.
Area NextCell(Grid& grid) { return Area(grid.object, Vector2{grid.cellWidth, grid.cellHeight}).Inset(4); }

// The holder stands beside the grid's object and not below it, so the template does not become one
// of the grid's items.
Area TemplateCell(Grid& grid) {
  // The holder hides it, so that copies need not be switched on.
  return {Off(SceneObject::Create("template", grid.object.Parent())), NextCell(grid).rect};
}

ListRow AddRow(const Area& area, const Color& color) {
  Sprite& back = AddItemBack(area, "row", "card", color);
  return {back.object, back, Inside(back).Inset(10, 6)};
}

PictureTile AddTile(const Area& area, const Caption& name, const Color& color, const std::string& texturePath,
                    float footHeight) {
  Sprite& back = AddItemBack(area, "tile", "tile", color);
  Area room = Inside(back).Inset(10);
  room.CutBottom(3, 0);
  // The foot is cut first and the caption above it; the picture gets what remains, so a higher
  // foot makes it smaller.
  const Area foot = room.CutBottom(footHeight, 2), caption = room.CutBottom(28, 0);
  AddIcon(room.Inset(-6), "glow", Palette::White.WithAlpha(0.45f));
  Image& picture = AddImage(room.Inset(4), texturePath);
  picture.keepsAspect = true;
  Label& label = AddLabel(caption, name);
  label.maxLines = 1;
  label.effect = TextEffect::Shadow;
  Sprite& selected = AddFrame(Inside(back).Inset(-2), "outline", Palette::Yellow);
  return {back.object, MakeButton(back), back, picture, label, Off(selected).object, foot};
}

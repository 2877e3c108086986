#pragma once

#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/maths/Shapes.h"

/// Room on a panel that is still free. Cut pieces off and fill each; what is left stays in the area.
///
///   Area head = content.CutTop(60);
///   AddButton(content.CutBottom(56).Middle({200, 56}), "Close");
///   for (const Area& column : content.Columns(3)) AddCard(column);
class Area {
 public:
  static constexpr float gap = 12;  // between neighbours

  Area(SceneObject& parent, const Rect& rect) : parent(&parent), rect(rect) {}
  /// All of a widget of that size around its middle.
  Area(SceneObject& parent, Vector2 size) : Area(parent, Rect{-size.x / 2, -size.y / 2, size.x, size.y}) {}

  SceneObject* parent;
  Rect rect;  // in the units of the parent

  Area CutTop(float height, float gap = Area::gap);
  Area CutBottom(float height, float gap = Area::gap);
  Area CutLeft(float width, float gap = Area::gap);
  Area CutRight(float width, float gap = Area::gap);

  std::vector<Area> Columns(int count, float gap = Area::gap) const;
  std::vector<Area> Rows(int count, float gap = Area::gap) const;  // the upper one first
  Area Inset(float margin) const { return Inset(margin, margin); }
  Area Inset(float x, float y) const;
  Area Middle(Vector2 size) const;
  /// The largest square in the middle.
  Area Square() const;

  Vector2 Size() const { return {rect.width, rect.height}; }
  /// A new object in the middle of the area.
  SceneObject& Add(std::string name) const;
};

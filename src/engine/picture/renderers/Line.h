#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

/// A ribbon through its points that faces the camera. Fewer than two points draw nothing.
class Line : public Renderer {
 public:
  std::vector<Vector3> points;
  bool isInWorld = true;  // else the points are in the object's own units
  float width = 0.1f;
  float endWidth = 0.1f;
  Color color;
  Color endColor;

  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;

  /// What trails are made of too: places in the world from head to tail, one picture along the whole length.
  struct Point {
    Vector3 place;
    float width;
    Color color;
  };
  static void Draw(const std::vector<Point>& points, Mesh& ribbon, const std::vector<Ref<Material>>& materials,
                   DrawList& list);

 private:
  Vector3 InWorld(Vector3 point) const { return isInWorld ? point : object.PointToWorld(point); }

  mutable Mesh _ribbon;
};

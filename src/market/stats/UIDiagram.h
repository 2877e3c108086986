#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class Label;
class ProductWeapon;
class SceneObject;
class Sprite;

/// A dashed line from an axis to a point, with the point's value at the axis.
class DiagramDottedLine : public Component {
 public:
  Ref<Label> label;
  Ref<SceneObject> labelHolder;
  Ref<Sprite> line;

  /// It grows at that rate; 0 draws it at once.
  void Set(Vector2 start, Vector2 end, const std::string& labelText, float lerpParametr);
  void Update() override;

 private:
  Vector2 _start, _end, finalEndPoint;
  float lerpParametr = 0;
};

/// A line through points, which rises from its base. Their x is measured upwards and their y to the right, each so that
/// the largest reaches the end of its axis. All places are in its own units.
class UIDiagram : public Component {
 public:
  Ref<SceneObject> zeroPoint, xAxisPoint, yAxisPoint;
  float lerpParametr = 6;
  Ref<SceneObject> dottedLinesHolder;
  // What is copied
  Ref<Sprite> segment;
  Ref<DiagramDottedLine> xDottedLine, yDottedLine;

  std::vector<Vector2> diagramPoints;  // where the line is going

  void ShowDiagram(const std::vector<Vector2>& points);
  void Clear();
  void Update() override;

 private:
  struct Mark {
    Ref<DiagramDottedLine> across, up;
    Ref<Sprite> segment;  // from the point before
    Vector2 place;
  };
  Mark& MarkAt(std::size_t index);

  std::vector<Mark> _marks;  // those beyond the points are idle
};

/// Shows a weapon's settings with the distance upwards.
class EffectiveDistanceDiagram : public Component {
 public:
  Ref<UIDiagram> uiDiagram;

  void ShowDiagram(const Ref<ProductWeapon>& weapon);
};

#pragma once

#include <deque>

#include "engine/maths/Color.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

/// A ribbon along the way that its object has come. Switched off it draws nothing and forgets the way.
class Trail : public Renderer {
 public:
  float duration = 1;  // in seconds; may change at any time
  float width = 0.2f;
  float endWidth = 0;
  Color color;
  Color endColor{1, 1, 1, 0};
  float step = 0.1f;  // between two points of the way

  void OnDisable() override;
  void LateUpdate() override;
  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;

 private:
  struct Passed {
    Vector3 place;
    double time;
  };
  std::deque<Passed> _way;  // the newest first
  mutable Mesh _ribbon;
};

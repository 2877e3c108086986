#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

/// Puts the active children of its object into lines of cells. Children with a SpringMover glide there.
/// Enabling it asks for one layout in the next frame, after which it is disabled again.
class Grid : public Component {
 public:
  float cellWidth = 200;
  float cellHeight = 200;
  int cellsPerLine = 0;      // 0 for any number
  bool isVertical = false;   // lines run down, the next one to the right; else to the right, the next one below
  bool sortsByName = false;  // as plain text: "110" before "12"; else in the order of the tree
  Vector2 pivot{0, 1};       // which of the cells lies at the origin: the left upper one, {0.5f, 0.5f} the middle …
  Event<> onLayout;

  /// At once.
  void LayOut();
  void Update() override;
};

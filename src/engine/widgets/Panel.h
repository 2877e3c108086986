#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/maths/Shapes.h"
#include "engine/picture/Renderer.h"

class Widget;

/// Draws the widgets below it, down to the next panel, in as few draw calls as their order allows.
/// A disabled one shows nothing and takes no touch.
class Panel : public Renderer {
 public:
  float alpha = 1;
  int depth = 0;  // above the depths of widgets
  /// What lies outside the clip region is neither drawn nor touched. It lies around the centre plus the offset, which
  /// scroll views set against their own movement.
  bool clips = false;
  Vector2 clipCenter;
  Vector2 clipSize{400, 300};
  Vector2 clipOffset;

  /// The clip region, or for a panel that does not clip the whole screen, in its own units.
  Rect Region() const;
  /// Bottom left, top left, top right, bottom right of the region.
  std::array<Vector3, 4> WorldCorners() const;
  float ShownAlpha() const;
  /// Highest depth in use by its widgets, plus one.
  int NextDepth() const;

  Panel();
  ~Panel() override;
  void OnEnable() override;
  void OnDisable() override;
  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;
};

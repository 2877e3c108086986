#pragma once

#include <array>
#include <memory>

#include "engine/maths/Shapes.h"
#include "engine/picture/renderers/Renderer.h"

class PanelLayout;

/// Draws the widgets below it, down to the next panel, in as few draw calls as their order allows.
/// A disabled one shows nothing and takes no touch.
class Panel : public Renderer {
 public:
  float alpha = 1;
  int depth = 0;  // counts before the depths of widgets
  /// Whether what lies outside of the clip region is neither drawn nor touched. The region lies around the centre plus
  /// the offset, which scroll views set against their own movement.
  bool clips = false;
  Vector2 clipCenter;
  Vector2 clipSize{400, 300};
  Vector2 clipOffset;

  /// The clip region, or the whole screen for a panel that does not clip, in its own units.
  Rect Region() const;
  /// Bottom left, top left, top right, bottom right of the region.
  std::array<Vector3, 4> WorldCorners() const;
  /// Its own alpha times that of every widget and panel above.
  float ShownAlpha() const;
  /// One more than the highest depth among its widgets.
  int NextDepth() const;

  Panel();
  ~Panel() override;
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;
  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;

  PanelLayout& Layout() const { return *_layout; }

 private:
  std::unique_ptr<PanelLayout> _layout;
};

std::array<Vector3, 4> CornersInWorld(const SceneObject& object, const Rect& rect);
/// The alphas of all widgets and panels from an object upwards, multiplied.
float AlphaFrom(const SceneObject* object);

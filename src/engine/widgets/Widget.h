#pragma once

#include <array>
#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Shapes.h"
#include "engine/widgets/WidgetShape.h"

class Panel;

/// A rectangle of the interface: the base of labels, sprites and images, and by itself a frame for others to refer to.
/// Its fields may be written at any time: what changed is laid out and drawn anew before the next picture.
/// It belongs to the nearest panel on its object or above, and shows nothing without one.
class Widget : public Component {
 public:
  Color color;  // its alpha fades all widgets below, too
  int width = 100;
  int height = 100;
  Vector2 pivot{0.5f, 0.5f};  // where in the rectangle the object's origin lies
  int depth = 0;              // within the panel, higher is nearer; equal ones follow the order of the tree
  /// It came into view or went out of it, by clipping too.
  Event<bool> onVisible;

  Ref<Panel> GetPanel() const;
  /// In its own units.
  Rect LocalRect() const;
  /// Bottom left, top left, top right, bottom right.
  std::array<Vector3, 4> WorldCorners() const;
  /// Its own alpha times that of every widget and panel above.
  float ShownAlpha() const;
  /// As of the last layout: on an enabled panel, not faded out, not clipped away.
  bool IsVisible() const { return _isVisible; }
  /// The order number of the draw call that the widget is in; none before its first layout and while it is not drawn.
  std::optional<int> DrawOrder() const;
  /// That of its panel, then its own within the panel: higher is nearer.
  std::pair<int, int> DrawPlace() const;

  /// Gives the object a box collider of this size, or fits the one that is there.
  void FitCollider();

  /// In the world, or in the space of another object, around all enabled widgets on the object and below.
  static Bounds BoundsBelow(const SceneObject& top, const SceneObject* space = nullptr);

  /// A derived class that overrides these calls them, too.
  void OnEnable() override;
  void OnDisable() override;

 protected:
  friend class PanelLayout;
  /// Adds all that the shape depends on. Called each frame, so that it must be quick.
  virtual void Describe(Fingerprint& print) const;
  /// Adds the quads that it consists of.
  virtual void Draw(WidgetShape& shape);
  /// Width and height, also where a text decides on them.
  virtual Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }

 private:
  void Hide();

  // --- What the last layout made of it ---
  struct PlacedCorner {
    Vector3 place;  // in the panel's space, within its clip region
    Vector2 uv;
    Vector2 uv2;
    Color color;
  };
  Ref<Panel> _panel;
  WidgetShape _shape;
  std::vector<PlacedCorner> _placed;
  Rect _drawn;  // around those
  Matrix _toPanel;
  uint64_t _print = 0;
  float _alpha = 0;  // its own times those above, within the panel
  int _place = 0;    // in the panel's drawing order
  int _batch = -1;
  bool _hasMoved = true;
  bool _isVisible = false;
};

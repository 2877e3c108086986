/*
 * Ties a widget to its panel's layout and answers questions about its place, alpha and order.
 * Enabling and disabling make the panel list its widgets anew. Draw order and place are read from
 * what the last layout left in the widget, while corners and alpha are worked out on each call.
 */
#include "engine/widgets/Widget.h"

#include "engine/physics/Collider.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PanelLayout.h"

DESCRIBE(Widget, Component) {
  FIELD(color);
  FIELD(width);
  FIELD(height);
  FIELD(pivot);
  FIELD(depth);
}

void Widget::OnEnable() {
  object.Follow(Follower::Widgets);
  object.Follow(Follower::WidgetOrder);
  _hasMoved = true;
  if (const auto panel = GetPanel()) panel->Layout().ListAnew();
}

void Widget::OnDisable() {
  Hide();
  // The panel is the one kept in the widget, not one looked up anew.
  if (_panel) _panel->Layout().ListAnew();
}

void Widget::Hide() {
  _isVisible = false;
  _batch = -1;
  _alpha = -1;  // so that the next layout sees a change
}

void Widget::Describe(Fingerprint& print) const { print.Add(color).Add(width).Add(height).Add(pivot); }
void Widget::Draw(WidgetShape&) {}

Ref<Panel> Widget::GetPanel() const { return object.FindAbove<Panel>(); }

Rect Widget::LocalRect() const {
  const Vector2 size = Size();
  // A size of 100 by 100 with the pivot in the middle starts at -50, -50.
  return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

std::array<Vector3, 4> Widget::WorldCorners() const { return CornersInWorld(object, LocalRect()); }

float Widget::ShownAlpha() const {
  const auto panel = object.Find<Panel>();
  // A panel on the same object counts here; AlphaFrom goes on from the parent.
  return Clamp01(color.a) * (panel ? Clamp01(panel->alpha) : 1) * AlphaFrom(object.Parent());
}

std::optional<int> Widget::DrawOrder() const {
  if (_batch < 0 || !_panel) return std::nullopt;
  return _panel->Layout().Batches()[_batch].material->order;
}

std::pair<int, int> Widget::DrawPlace() const { return {_panel ? _panel->Layout().PlaceInOrder() : -1, _place}; }

void Widget::FitCollider() {
  const Rect rect = LocalRect();
  Ref<BoxCollider> collider = object.Find<BoxCollider>();
  if (!collider) collider = object.Add<BoxCollider>();
  collider->SetCenter({rect.Center().x, rect.Center().y, 0});
  collider->SetSize({rect.width, rect.height, 0});
}

Bounds Widget::BoundsBelow(const SceneObject& top, const SceneObject* space) {
  std::optional<Bounds> bounds;
  for (const auto& widget : top.FindAllBelow<Widget>())
    if (widget->IsEnabled())
      for (Vector3 corner : widget->WorldCorners()) {
        if (space) corner = space->PointToLocal(corner);
        if (bounds) bounds->Include(corner);
        else bounds = Bounds{corner, {}};
      }
  // With no enabled widget, it is an empty box at the object's own position.
  return bounds.value_or(Bounds{space ? space->PointToLocal(top.Position()) : top.Position(), {}});
}

/*
 * Keeps what a panel shows in step with its place in the tree. Its layout exists as long as the
 * panel does, but joins the shared list only between OnEnable and OnDisable. Region and ShownAlpha
 * are worked out on every call from the objects above, while Collect and WorldBounds use what the
 * last PanelLayout::Step left behind.
 */
#include "engine/widgets/Panel.h"

#include "engine/widgets/PanelLayout.h"
#include "engine/widgets/WidgetRoot.h"

DESCRIBE(Panel, Renderer) {
  FIELD(alpha);
  FIELD(depth);
  FIELD(clips);
  FIELD(clipCenter);
  FIELD(clipSize);
  FIELD(clipOffset);
}

Panel::Panel() : _layout(std::make_unique<PanelLayout>(*this)) {}
Panel::~Panel() = default;

namespace {

/// The widgets below a panel that comes or goes belong to another one from now on.
void TellPanelAround(const SceneObject& object) {
  // The search begins at the parent, so the panel itself can never be the result.
  if (!object.Parent()) return;
  if (const auto around = object.Parent()->FindAbove<Panel>()) around->Layout().ListAnew();
}

}  // namespace

void Panel::Wake() { TellPanelAround(object); }

void Panel::OnEnable() {
  Renderer::OnEnable();
  object.Follow(Follower::Widgets);
  object.Follow(Follower::WidgetOrder);
  PanelLayout::Add(*this);
}

void Panel::OnDisable() {
  PanelLayout::Remove(*this);
  Renderer::OnDisable();
}

void Panel::OnDestroy() { TellPanelAround(object); }

Rect Panel::Region() const {
  if (clips) {
    // With the centre and offset at 0 and a size of 400 by 300 the corner is (-200, -150).
    const Vector2 corner = clipCenter + clipOffset - clipSize / 2;
    return {corner.x, corner.y, clipSize.x, clipSize.y};
  }
  const auto root = object.FindAbove<WidgetRoot>();
  if (!root) return {};
  const Vector2 size = root->ScreenSize();
  const Vector3 center = object.PointToLocal(root->object.Position());
  return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
}

std::array<Vector3, 4> Panel::WorldCorners() const { return CornersInWorld(object, Region()); }

std::array<Vector3, 4> CornersInWorld(const SceneObject& object, const Rect& rect) {
  const float right = rect.x + rect.width, top = rect.y + rect.height;
  return {object.PointToWorld({rect.x, rect.y, 0}), object.PointToWorld({rect.x, top, 0}),
          object.PointToWorld({right, top, 0}), object.PointToWorld({right, rect.y, 0})};
}

float AlphaFrom(const SceneObject* top) {
  float alpha = 1;
  for (const SceneObject* o = top; o; o = o->Parent()) {
    if (const auto panel = o->Find<Panel>()) alpha *= Clamp01(panel->alpha);
    // A widget counts only while it is enabled; for a panel this is not asked.
    if (const auto widget = o->Find<Widget>(); widget && widget->IsEnabled()) alpha *= Clamp01(widget->color.a);
  }
  return alpha;
}

// Starts at the parent: the alpha of a widget on the panel's own object is already in the corner
// colours of the mesh.
float Panel::ShownAlpha() const { return Clamp01(alpha) * AlphaFrom(object.Parent()); }

int Panel::NextDepth() const {
  // Never below 0: a single widget at depth -3 gives 0, one at depth 5 gives 6.
  int next = 0;
  for (const auto& widget : object.FindAllBelow<Widget>(Among::All))
    if (widget->GetPanel().Get() == this) next = std::max(next, widget->depth + 1);
  return next;
}

Bounds Panel::WorldBounds() const { return _layout->DrawnBounds().Transformed(object.ToWorld()); }

void Panel::Collect(DrawList& list) const {
  const float shown = ShownAlpha();
  if (shown <= 0) return;
  for (const PanelLayout::Batch& batch : _layout->Batches())
    list.Add(*batch.mesh, *batch.material, object.ToWorld(), {1, 1, 1, shown});
}

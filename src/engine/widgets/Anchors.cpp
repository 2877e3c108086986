/*
 * Places an object, or the clip region of its panel, against another rectangle. Refresh brings the
 * target's rectangle into the space of the object's parent, works out each axis on its own with
 * Anchored, and writes the result back as size and position. Enabled anchors are listed in
 * following, which RefreshAll goes through for those that follow each frame.
 */
#include "engine/widgets/Anchors.h"

#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetRoot.h"

DESCRIBE_RECORD(AnchoredSide) {
  FIELD(place);
  FIELD(distance);
}

DESCRIBE(Anchors, Component) {
  FIELD(target);
  FIELD(left);
  FIELD(bottom);
  FIELD(right);
  FIELD(top);
  FIELD(followsEachFrame);
}

namespace {

thread_local std::vector<Ref<Anchors>> following;

/// Where a side lies between the low and the high end of the target.
float At(const AnchoredSide& side, float low, float length) { return low + length * side.place + side.distance; }

struct Span {
  float low, length;
};

// One axis: with no side set it stays, with one it moves, with both it also stretches. For a
// target from 100 to 300, a low side at place 0, distance 10 and a high one at place 1, distance
// -10 give 110 to 290, a length of 180. Sides that cross give length 0.
Span Anchored(Span now, Span target, const std::optional<AnchoredSide>& low, const std::optional<AnchoredSide>& high) {
  if (!low && !high) return now;
  const float end = high ? At(*high, target.low, target.length) : 0;
  if (!low) return {end - now.length, now.length};
  const float begin = At(*low, target.low, target.length);
  return {begin, high ? std::max(0.0f, end - begin) : now.length};
}

/// The target's rectangle in the space of the anchored object's parent.
std::optional<Rect> TargetRect(const Anchors& anchors) {
  std::array<Vector3, 4> corners;
  // A target with neither widget nor panel is a point, so only the distances count.
  if (anchors.target) {
    if (const auto widget = anchors.target->Find<Widget>()) corners = widget->WorldCorners();
    else if (const auto panel = anchors.target->Find<Panel>()) corners = panel->WorldCorners();
    else corners.fill(anchors.target->Position());
  } else if (const auto root = anchors.object.FindAbove<WidgetRoot>()) {
    const Vector2 size = root->ScreenSize();
    corners = CornersInWorld(root->object, {-size.x / 2, -size.y / 2, size.x, size.y});
  } else {
    return std::nullopt;
  }
  Vector3 low = corners[0], high = corners[2];
  if (const SceneObject* parent = anchors.object.Parent())
    low = parent->PointToLocal(low), high = parent->PointToLocal(high);
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

void Anchors::Refresh() {
  const std::optional<Rect> around = TargetRect(*this);
  if (!around) return;
  const auto widget = object.Find<Widget>();
  const auto panel = widget ? nullptr : object.Find<Panel>();
  const Rect own = widget ? widget->LocalRect() : panel ? panel->Region() : Rect();

  const Vector3 position = object.LocalPosition(), scale = object.LocalScale();
  // The sizes below are divided by the scale.
  if (scale.x == 0 || scale.y == 0) return;
  const Span x = Anchored({position.x + own.x * scale.x, own.width * scale.x}, {around->x, around->width}, left, right);
  const Span y =
      Anchored({position.y + own.y * scale.y, own.height * scale.y}, {around->y, around->height}, bottom, top);
  const Vector2 size{x.length / scale.x, y.length / scale.y};

  if (panel) {  // its object stays: a scroll view moves it
    panel->clipSize = size;
    // From the low corner to the middle, less the offset, so that centre and offset add up to the
    // middle.
    panel->clipCenter =
        Vector2{(x.low - position.x) / scale.x, (y.low - position.y) / scale.y} + size / 2 - panel->clipOffset;
    return;
  }
  Vector2 pivot;
  if (widget) {
    // Written only when both sides are set; otherwise the rounding would touch a size that is to
    // be kept.
    if (left && right) widget->width = Rounded(size.x);
    if (bottom && top) widget->height = Rounded(size.y);
    pivot = widget->pivot;
  }
  // The position is that of the pivot: with pivot 0.5, low 100 and length 50 it is 125.
  const Vector3 place{x.low + pivot.x * x.length, y.low + pivot.y * y.length, position.z};
  if (place != position) object.SetLocalPosition(place);
}

void Anchors::RefreshAll() {
  // Goes through a copy, as a refresh may enable or disable anchors and so change the list.
  for (const auto& anchors : std::vector(following))
    if (anchors && anchors->followsEachFrame) anchors->Refresh();
}

void Anchors::OnEnable() {
  following.push_back(*this);
  Refresh();
}
void Anchors::OnDisable() { std::erase(following, Ref<Anchors>(*this)); }

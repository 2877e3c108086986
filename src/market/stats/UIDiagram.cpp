/*
 * Draws a line graph out of sprites copied from templates. ShowDiagram scales the points to the
 * axes and gives each a mark, which holds two dotted lines and a segment. Update then moves the
 * marks to their places frame by frame and stretches the segments between neighbours. Marks are
 * kept from one graph to the next, so Clear only switches the copies off and ShowDiagram has to
 * call it before it fills them again.
 */
#include "market/stats/UIDiagram.h"

#include <algorithm>
#include <cmath>

#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/WeaponRecords.h"
#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(DiagramDottedLine, Component) {
  FIELD(label).Required();
  FIELD(labelHolder).Required();
  FIELD(line);
}

DESCRIBE(UIDiagram, Component) {
  FIELD(zeroPoint).Required();
  FIELD(xAxisPoint).Required();
  FIELD(yAxisPoint).Required();
  FIELD(lerpParametr);
  FIELD(dottedLinesHolder).Required();
  FIELD(segment).Required();
  FIELD(xDottedLine).Required();
  FIELD(yDottedLine).Required();
}

DESCRIBE(EffectiveDistanceDiagram, Component) { FIELD(uiDiagram).Required(); }

namespace {

/// Lays a sprite, whose origin is its left end, from one place to another.
void StretchBetween(Sprite& line, Vector2 from, Vector2 to) {
  const Vector2 way = to - from;
  line.object.SetLocalPosition({from.x, from.y, 0});
  // From {0, 0} to {30, 40} the angle is about 53 degrees and the width 50.
  line.object.SetLocalEulerAngles({0, 0, Degrees(std::atan2(way.y, way.x))});
  line.width = Rounded(std::hypot(way.x, way.y));
}

}  // namespace

void DiagramDottedLine::Set(Vector2 start, Vector2 end, const std::string& labelText, float rate) {
  label->text = labelText;
  labelHolder->SetLocalPosition({start.x, start.y, 0});
  _start = start;
  // At rate 0 the line is at its end already, and Update has no way left to go.
  _end = rate > 0 ? start : end;
  finalEndPoint = end;
  lerpParametr = rate;
  if (line) StretchBetween(*line, _start, _end);
  object.SetActive(true);
}

void DiagramDottedLine::Update() {
  // Covers a share of the way that is left, so it slows down near the end: at rate 6 and 60 frames
  // a second, a tenth each frame.
  _end = Lerp(_end, finalEndPoint, Clock::RealFrameTime() * lerpParametr);
  if (line) StretchBetween(*line, _start, _end);
}

void UIDiagram::ShowDiagram(const std::vector<Vector2>& points) {
  Clear();
  Vector2 largest;
  for (const Vector2 point : points) largest = {std::max(largest.x, point.x), std::max(largest.y, point.y)};
  const Vector3 zero = zeroPoint->LocalPosition();
  // Where no value is above 0 everything stays at the zero point, and nothing is divided by 0.
  const auto share = [](float value, float max) { return max > 0 ? value / max : 0; };
  for (const Vector2 point : points) {
    // The axes are crossed. With the zero point at {10, 10}, axis ends at x 210 and y 110, and
    // largest values {100, 80}, the point {50, 80} lands at {210, 60}.
    const Vector2 place{zero.x + (yAxisPoint->LocalPosition().x - zero.x) * share(point.y, largest.y),
                        zero.y + (xAxisPoint->LocalPosition().y - zero.y) * share(point.x, largest.x)};
    // The number of points placed so far is the index of this one, so its place may be added only
    // after this call.
    Mark& mark = MarkAt(diagramPoints.size());
    mark.place = {place.x, zero.y};
    mark.across->Set({zero.x, place.y}, place, ToText(point.x), 0);
    mark.up->Set(mark.place, place, ToText(point.y), lerpParametr);
    diagramPoints.push_back(place);
  }
}

UIDiagram::Mark& UIDiagram::MarkAt(std::size_t index) {
  const Placement below{.parent = &*dottedLinesHolder};
  if (index == _marks.size())
    _marks.push_back({Copy(*xDottedLine, below), Copy(*yDottedLine, below), Copy(*segment, below), {}});
  // A new copy has not been stretched yet; Update switches it on together with its first stretch.
  _marks[index].segment->object.SetActive(false);
  return _marks[index];
}

void UIDiagram::Clear() {
  diagramPoints.clear();
  for (const Ref<SceneObject>& part : dottedLinesHolder->Children()) part->SetActive(false);
}

void UIDiagram::Update() {
  for (std::size_t i = 0; i < diagramPoints.size(); ++i) {
    Mark& mark = _marks[i];
    mark.place = Lerp(mark.place, diagramPoints[i], Clock::RealFrameTime() * lerpParametr);
    if (i == 0) continue;
    mark.segment->object.SetActive(true);
    // The mark before has already moved in this frame, so the segments stay joined.
    StretchBetween(*mark.segment, _marks[i - 1].place, mark.place);
  }
}

void EffectiveDistanceDiagram::ShowDiagram(const Ref<ProductWeapon>& weapon) {
  // Also guards the look at the first band below.
  if (!weapon || weapon->effectiveDistanceSettings.empty()) return uiDiagram->Clear();
  std::vector<Vector2> points;
  if (weapon->effectiveDistanceSettings[0].distance > 0) points.push_back({100, 0});
  for (const EffectiveDistanceSettings& band : weapon->effectiveDistanceSettings)
    points.push_back({band.distance, band.damegePercent});
  uiDiagram->ShowDiagram(points);
}

/*
 * Small components that adjust scroll views and grids to what is on view. One scales and fades by
 * the distance to a marker, one resets a scroll view, and one sets a grid's cells per line from
 * the screen's shape at the moments its flags name. The last two enable a grid whenever they are
 * switched on or off themselves.
 */
#include "foundation/widgets/ScrollHelpers.h"

#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/ZAVUtils.h"

DESCRIBE(ScaleOnCenter, Component) {
  FIELD(center).Required();
  FIELD(alphaOnScaleWidget);
  FIELD(min);
  FIELD(max);
  FIELD(mod);
}
DESCRIBE(ScrollOnStartPosition, Component) {
  FIELD(RepositionOnEnable);
  FIELD(scrollView);
  FIELD(x);
}
DESCRIBE(GridAspectRatioChange, Component) {
  FIELD(grid).Required();
  FIELD(executeOn);
  FIELD(collumsCount_4x3);
  FIELD(collumsCount_16x10);
  FIELD(collumsCount_16x9);
  FIELD(collumsCount_18x9);
}
DESCRIBE(GridElement, Component) {}
DESCRIBE(ToggleGrid, Component) { FIELD(grid).Required(); }

void ScaleOnCenter::Update() {
  const float distance = Distance(object.Position(), center->Position());
  // The stored distance starts at -1, which no real distance equals, so the first frame sets the
  // scale.
  if (distance == std::exchange(_oldDistanceFromCenter, distance)) return;
  // With the defaults, a distance of 0.8 gives 1.05 - 0.1 = 0.95 and an alpha of 0.5; beyond 1.6
  // the scale stays at 0.85 and the widget is off.
  const float scale = std::clamp(max - distance / mod, min, max);
  object.SetLocalScale({scale, scale, 1});
  if (!alphaOnScaleWidget) return;
  alphaOnScaleWidget->object.SetActive(scale > min);
  alphaOnScaleWidget->color.a = (scale - min) / (max - min);
}

void ScrollOnStartPosition::Wake() {
  if (!scrollView) scrollView = object.Find<ScrollView>();
}
void ScrollOnStartPosition::OnEnable() {
  if (RepositionOnEnable && scrollView) Reset();
}
void ScrollOnStartPosition::OnDisable() {
  if (RepositionOnEnable && scrollView) Reset();
}
void ScrollOnStartPosition::SetDrag() { scrollView->SetDragAmount(x, 0, false); }
void ScrollOnStartPosition::Reset() { scrollView->ResetPosition(); }

Routine ScrollOnStartPosition::WaitForRealSecond(float time) { return ZAVUtils::WaitForRealSeconds(time); }

int GridAspectRatioChange::currentCollumsCount() const { return grid->cellsPerLine; }

void GridAspectRatioChange::CheckAndApply() {
  const float aspect = static_cast<float>(Screen::Width()) / Screen::Height();
  // 1920x1080 gives about 1.78 and takes the 16x9 count; 1280x800 gives 1.6, just over its limit.
  // Portrait screens fall through to the last count.
  grid->cellsPerLine = aspect > 1.9f     ? collumsCount_18x9
                       : aspect >= 1.7f  ? collumsCount_16x9
                       : aspect >= 1.59f ? collumsCount_16x10
                                         : collumsCount_4x3;
}

void GridAspectRatioChange::Wake() {
  if (Any(executeOn & ExecuteOn::Awake)) CheckAndApply();
}
void GridAspectRatioChange::OnEnable() {
  if (Any(executeOn & ExecuteOn::Enable)) CheckAndApply();
}
void GridAspectRatioChange::Start() {
  if (Any(executeOn & ExecuteOn::Start)) CheckAndApply();
}
void GridAspectRatioChange::Update() {
  if (Any(executeOn & ExecuteOn::Update)) CheckAndApply();
}

void GridElement::OnEnable() { Reposition(); }
void GridElement::OnDisable() { Reposition(); }
void GridElement::Reposition() {
  // Without a grid above, nothing happens and the next switch searches again.
  if (!_grid) _grid = object.FindAbove<Grid>();
  if (_grid) _grid->SetEnabled(true);
}

void ToggleGrid::OnEnable() { grid->SetEnabled(true); }
void ToggleGrid::OnDisable() {
  if (grid) grid->SetEnabled(true);
}

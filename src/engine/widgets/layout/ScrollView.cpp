/*
 * Moves an object's content behind a panel's clip region, by finger, wheel, bars or code. Press,
 * Drag and Release serve one finger at a time; a drag builds up momentum, which Glide spends
 * afterwards. LateUpdate runs both each frame and then brings the bars in line. What remains of a
 * glide is momentum times momentumAmount / 10, a formula that Left, Turn and CenterOnChild share.
 * A glide gives way to a SpringMover: a moving one ends it, so a drag or a wheel turn stops the
 * mover first.
 */
#include "engine/widgets/layout/ScrollView.h"

#include "engine/core/Clock.h"
#include "engine/device/Screen.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/SpringMover.h"
#include "engine/widgets/touch/Finger.h"

DESCRIBE(ScrollView, Component) {
  FIELD(movesX);
  FIELD(movesY);
  FIELD(needsOverflow);
  FIELD(staysWithinContent);
  FIELD(momentumAmount);
  FIELD(horizontalBar);
  FIELD(verticalBar);
}

namespace {

/// What a finger may move before it drags, as a share of the screen's height.
constexpr float slip = 0.015f;
constexpr float returnStrength = 13;

struct Span {
  float low, high;
  float Length() const { return high - low; }
};

// The way that closes the gap, or 0. Content from 0 to 500 in a view from 100 to 400 needs none;
// from 150 to 650 it gives 100 - 150 = -50. Content no longer than the view is aligned to one end,
// the high one if startsHigh, as for the top of a list.
float GapOf(Span content, Span view, bool startsHigh) {
  if (content.Length() <= view.Length()) return startsHigh ? view.high - content.high : view.low - content.low;
  if (content.low > view.low) return view.low - content.low;
  if (content.high < view.high) return view.high - content.high;
  return 0;
}

Rect ContentBelow(const SceneObject& object) {
  const Bounds bounds = Widget::BoundsBelow(object, &object);
  return {bounds.Min().x, bounds.Min().y, bounds.Size().x, bounds.Size().y};
}

}  // namespace

void ScrollView::Start() {
  for (const auto& bar : {horizontalBar, verticalBar})
    if (bar) bar->onChange.Add(this, &ScrollView::FollowBars);
}

// --- Moving ---

void ScrollView::MoveBy(Vector3 way) {
  object.SetLocalPosition(object.LocalPosition() + way);
  // The clip region moves the other way by the same amount, so it stays put while the content
  // slides.
  if (const auto panel = object.Find<Panel>()) panel->clipOffset -= {way.x, way.y};
}

void ScrollView::ResetPosition() { SetDragAmount(0, 0); }

void ScrollView::SetDragAmount(float x, float y, bool updatesBars) {
  const auto panel = object.Find<Panel>();
  if (!panel) return;
  const Rect content = ContentBelow(object), view = panel->Region();
  const Vector2 overflow = Overflow();
  // 0 aligns the left and top ends, 1 the right and bottom ones. With content 1000 wide in a view
  // of 400, x = 0.5 puts the content's left end 300 before the view's.
  MoveBy(AlongAxes(
      {view.x - overflow.x * x - content.x, view.y + view.height + overflow.y * y - (content.y + content.height), 0}));
  momentum = {};
  _isGliding = false;
  if (const auto mover = object.Find<SpringMover>()) mover->Stop();
  if (updatesBars) UpdateBars();
}

Vector3 ScrollView::WorldCenter() const {
  const auto panel = object.Find<Panel>();
  const Vector2 center = panel ? panel->Region().Center() : Vector2{};
  return object.PointToWorld({center.x, center.y, 0});
}

SpringMover& ScrollView::Center(Vector3 worldPoint, float strength) {
  const Vector3 way = object.PointToLocal(WorldCenter()) - object.PointToLocal(worldPoint);
  momentum = {};
  return SpringMover::Move(object, object.LocalPosition() + AlongAxes(way), strength);
}

// --- Fingers ---

void ScrollView::Press(Finger& finger) {
  const Vector2 overflow = Overflow();
  const bool fits = (!movesX || overflow.x <= 0) && (!movesY || overflow.y <= 0);
  if (!IsActive() || _finger || (needsOverflow && fits)) return;
  _finger = finger;
  if (_isGliding) BeginDrag();  // it stops a flick and taps nothing
}

void ScrollView::Drag(Finger& finger) {
  if (_finger.Get() != &finger) return;
  if (!_isDragging) {
    const Vector3 moved = AlongAxes({finger.totalMovement.x, finger.totalMovement.y, 0});
    // On a screen 1000 high, 15 must be exceeded. The content does not jump by it, since BeginDrag
    // takes the grip anew.
    if (moved.Length() > slip * Screen::Height()) BeginDrag();
    return;
  }
  const Vector2 place = finger.PlaceIn(object);
  Vector3 way = AlongAxes({place.x - _grip.x, place.y - _grip.y, 0});
  if (HasGap()) way *= 0.5f;
  _draggedWay += object.PointToWorld(way) - object.Position();
  MoveBy(way);
  // Measured again, because the object has moved under the finger.
  _grip = finger.PlaceIn(object);
}

void ScrollView::Release(Finger& finger) {
  if (_finger.Get() == &finger) EndDrag();
}

void ScrollView::BeginDrag() {
  _isDragging = true;
  _isGliding = false;
  _grip = _finger->PlaceIn(object);
  _finger->CancelClick();
  _draggedWay = momentum = {};
  if (const auto mover = object.Find<SpringMover>()) mover->Stop();
  onDragStarted();
}

void ScrollView::EndDrag() {
  _finger = nullptr;
  if (!std::exchange(_isDragging, false)) return;
  // Set even without momentum: Glide then ends at once and returns the content if it is out.
  _isGliding = true;
  onDragFinished();
}

void ScrollView::Turn(int notches) {
  const auto panel = object.Find<Panel>();
  if (!panel || !IsActive() || _finger) return;
  constexpr float share = 1 / 3.0f, longest = 400;  // of what is seen; regions may reach beyond the screen
  const Rect view = panel->Region();
  const float step = std::min(share * (movesY ? view.height : view.width), longest) * static_cast<float>(notches);
  // What is left of a running glide is added, so quick notches sum up.
  Vector3 way = Left() + (movesY ? Vector3{0, -step, 0} : Vector3{step, 0, 0});
  if (staysWithinContent) way += Gap(way);
  // The glide formula turned round, so that the glide covers just this way.
  momentum = (object.PointToWorld(way) - object.Position()) / (momentumAmount / 10);
  if (const auto mover = object.Find<SpringMover>()) mover->Stop();
  _isGliding = true;
  onDragFinished();
}

void ScrollView::OnDisable() {
  _finger = nullptr;
  _isDragging = _isGliding = false;
  momentum = {};
}

// --- Each frame ---

void ScrollView::LateUpdate() {
  const float seconds = Clock::RealFrameTime();
  if (_finger && !_finger->pressed) EndDrag();  // what it held is gone
  if (_isDragging) MeasureMomentum(seconds);
  else if (_isGliding) Glide(seconds);
  UpdateBars();
}

void ScrollView::MeasureMomentum(float seconds) {
  // The way per tenth of a second, averaged with the last: 10 units in 0.02 seconds count as 50,
  // and from rest give 25. A finger that rests halves the momentum each frame, so letting go then
  // flicks little.
  if (seconds > 0) momentum = Lerp(momentum, _draggedWay * (0.1f / seconds), 0.5f);
  _draggedWay = {};
}

void ScrollView::Glide(float seconds) {
  const auto mover = object.Find<SpringMover>();
  if (mover && mover->IsMoving()) return void(_isGliding = false);  // someone else has decided where it goes

  const Vector3 left = Left();
  const bool isOut = HasGap();
  if (left.Length() > 1) {
    // Within the content, way and momentum shrink by the same factor, so the total does not depend
    // on the frame rate. Beyond it the momentum fades faster than the way, and the glide falls
    // short.
    const float slowdown = std::exp(-seconds * 100 / momentumAmount);
    MoveBy(AlongAxes(left * (1 - slowdown)));
    momentum *= isOut ? slowdown * std::exp(-20 * seconds) : slowdown;
    return;
  }
  _isGliding = false;
  momentum = {};
  if (isOut) ReturnToContent();
}

void ScrollView::ReturnToContent() { SpringMover::Move(object, object.LocalPosition() + Gap(), returnStrength); }

// --- Sizes ---

Vector3 ScrollView::Left() const { return object.PointToLocal(object.Position() + momentum * (momentumAmount / 10)); }

// `moved` asks about a place the content has not reached yet, as Turn does with the end of its
// glide.
Vector3 ScrollView::Gap(Vector3 moved) const {
  const auto panel = object.Find<Panel>();
  if (!panel) return {};
  const Rect view = panel->Region();
  Rect content = ContentBelow(object);
  content.x += moved.x;
  content.y += moved.y;
  return AlongAxes({GapOf({content.x, content.x + content.width}, {view.x, view.x + view.width}, false),
                    GapOf({content.y, content.y + content.height}, {view.y, view.y + view.height}, true), 0});
}

bool ScrollView::HasGap() const { return staysWithinContent && Gap().Length() > 0.1f; }

Vector2 ScrollView::Overflow() const {
  const auto panel = object.Find<Panel>();
  if (!panel) return {};
  const Rect content = ContentBelow(object), view = panel->Region();
  return {std::max(content.width - view.width, 0.0f), std::max(content.height - view.height, 0.0f)};
}

/// What has become shorter may have left him at an empty end.
void ScrollView::FollowEnd(Vector2 contentSize) {
  // The last real size is kept, so a list refilled with less still counts as shorter.
  if (contentSize == Vector2{}) return;  // it is about to be filled anew
  const Vector2 before = std::exchange(_contentSize, contentSize);
  const bool isShorter = (movesX && contentSize.x < before.x) || (movesY && contentSize.y < before.y);
  if (isShorter && !_isDragging && !_isGliding && HasGap()) ReturnToContent();
}

// --- Bars ---

void ScrollView::FollowBars() {
  // UpdateBars sets the bars too, and following that would stop a glide through SetDragAmount.
  if (_isUpdatingBars) return;
  SetDragAmount(horizontalBar ? horizontalBar->Value() : 0, verticalBar ? verticalBar->Value() : 0, false);
}

void ScrollView::UpdateBars() {
  const auto panel = object.Find<Panel>();
  if (!panel || (!horizontalBar && !verticalBar)) return;
  const Rect content = ContentBelow(object), view = panel->Region();
  const Vector2 overflow = Overflow();
  FollowEnd({content.width, content.height});
  _isUpdatingBars = true;
  if (horizontalBar) {
    horizontalBar->SetSize(content.width > 0 ? view.width / content.width : 1);
    horizontalBar->SetValue(overflow.x > 0 ? (view.x - content.x) / overflow.x : 0);
  }
  if (verticalBar) {
    verticalBar->SetSize(content.height > 0 ? view.height / content.height : 1);
    // 0 at the top: the share of the overflow that lies above the view.
    verticalBar->SetValue(overflow.y > 0 ? (content.y + content.height - view.y - view.height) / overflow.y : 0);
  }
  _isUpdatingBars = false;
}

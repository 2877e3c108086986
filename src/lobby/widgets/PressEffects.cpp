/*
 * Answers presses on buttons with tweens of scale or colour, and tests whether a screen point lies
 * in a widget. The three components get OnPress with true for down and false for up;
 * PressScaleButton plays its whole spring on the way down, while the other two go one way on each
 * call.
 */
#include "lobby/widgets/PressEffects.h"

#include <algorithm>
#include <array>
#include <functional>

#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetRoot.h"

DESCRIBE(PressScaleButton, Component) { OPERATION(OnPress); }

DESCRIBE(AnimBut, Component) {
  FIELD(objImage);
  OPERATION(OnPress);
}

DESCRIBE(ButtonColorSetter, Component) {
  FIELD(transitionTime);
  FIELD(normalColor);
  FIELD(pressedColor);
  OPERATION(OnPress);
}

void PressScaleButton::OnPress(bool isDown) {
  if (!isDown) return;
  // Each step starts when the one before completes: down to 0.97, a little beyond full size, then
  // to 1, in 0.55 s altogether.
  ScaleButton(0.97f, 0.1f, [this] { ScaleButton(1.007f, 0.17f, [this] { ScaleButton(1, 0.28f, [] {}); }); });
}

void PressScaleButton::ScaleButton(float scale, float seconds, std::function<void()> then) {
  Tweens::Scale(object, Vector3::One * scale, seconds).OnComplete(this, std::move(then));
}

void AnimBut::Wake() {
  if (objImage) scaleStart = objImage->LocalScale();
}

void AnimBut::OnPress(bool isDown) {
  if (!objImage) return;
  // A quick release comes while the shrinking still runs; without this both tweens would work on
  // the same scale.
  Tweens::KillAllOf(*objImage);
  Tweens::Scale(*objImage, isDown ? Vector3::One * 0.5f : scaleStart, 0.2f);
}

void ButtonColorSetter::OnEnable() { object.Find<Sprite>()->color = normalColor; }

void ButtonColorSetter::OnPress(bool isDown) {
  Tweens::Value(*object.Find<Sprite>(), &Widget::color, isDown ? pressedColor : normalColor, transitionTime);
}

/// Bottom left, top left, top right, bottom right.
std::array<Vector3, 4> CheckClickInRect::CornersOnScreen(const Widget& rectangle) {
  // The camera is looked up at the first test and then kept, unless the caller has set one.
  if (!camera) camera = WidgetRoot::CurrentCamera();
  std::array<Vector3, 4> corners = rectangle.WorldCorners();
  for (Vector3& corner : corners) corner = camera->WorldToScreen(corner);
  return corners;
}

bool CheckClickInRect::InRangeHorizontal(const Widget& rectangle, Vector2 position) {
  const auto c = CornersOnScreen(rectangle);
  // A tilted widget counts by its inner edges: with left corners at x 10 and 14 and right ones at
  // 90 and 94, a point must lie between 14 and 90.
  return std::max(c[0].x, c[1].x) < position.x && position.x < std::min(c[2].x, c[3].x);
}

bool CheckClickInRect::InRange(const Widget& rectangle, Vector2 position) {
  const auto c = CornersOnScreen(rectangle);
  return InRangeHorizontal(rectangle, position) && std::max(c[0].y, c[3].y) < position.y &&
         position.y < std::min(c[1].y, c[2].y);
}

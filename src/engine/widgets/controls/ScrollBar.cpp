#include "engine/widgets/controls/ScrollBar.h"

DESCRIBE(ScrollBar, Slider) { FIELD(size); }

namespace {
constexpr float shortestHandle = 32;  // or no finger would find it
}

float ScrollBar::HandleShare() const {
  const Rect way = track->LocalRect();
  const float length = isVertical ? way.height : way.width;
  return length > 0 ? std::min(1.0f, std::max(size, shortestHandle / length)) : 1;
}

void ScrollBar::Show() {
  const auto widget = handle ? handle->Find<Widget>() : nullptr;
  if (!widget || !track) return;
  const Rect way = track->LocalRect();
  const float share = HandleShare();
  track->color.a = share < 1 ? 1 : 0;                                  // there is nothing to scroll to
  const float start = (1 - share) * (isVertical ? 1 - value : value);  // of the handle's lower or left end
  (isVertical ? widget->height : widget->width) = Rounded(share * (isVertical ? way.height : way.width));
  PutHandle(start + share / 2);
}

/// The finger holds the handle in its middle.
float ScrollBar::ValueAt(float share) const {
  const float handleShare = HandleShare();
  if (handleShare >= 1) return value;
  const float moved = (share - handleShare / 2) / (1 - handleShare);
  return isVertical ? 1 - moved : moved;
}

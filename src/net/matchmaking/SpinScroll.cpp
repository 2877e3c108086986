/*
 * Slides a strip of cards sideways until the wanted one is in the middle. Spin turns the request
 * into a goal on the strip's local x, Update brings the strip nearer in every frame through
 * MoveStrip, and on arrival it clears the goal and calls the callback. An empty goal means
 * standing still, so disabling the component ends a spin without a call.
 */
#include "net/matchmaking/SpinScroll.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/layout/ScrollView.h"
#include "engine/widgets/layout/WrapLayout.h"

DESCRIBE(SpinScroll, Component) {
  FIELD(scrollView).Required();
  FIELD(wrapContent).Required();
  FIELD(iterationsCount);
  FIELD(rewardUIwidth);
  FIELD(lerpMiltiplayer);
  FIELD(clampMin);
  FIELD(lerpActive);
  FIELD(maxLerpMultipler);
}

void SpinScroll::Wake() {
  wrapContent->itemSize = static_cast<float>(rewardUIwidth);
  wrapContent->cullsOutside = false;
  scrollView->SetEnabled(true);
}

float SpinScroll::StripPlace() const { return scrollView->object.LocalPosition().x; }

// The clip offset runs opposite to the strip, so the visible window stays in place while the cards
// pass through it.
void SpinScroll::MoveStrip(float x) {
  SceneObject& strip = scrollView->object;
  strip.SetLocalPosition({x, strip.LocalPosition().y, 0});
  strip.Find<Panel>()->clipOffset = {-x, 0};
}

void SpinScroll::Spin(int cardCount, const SceneObject& target, std::function<void()> callback) {
  scrollView->SetEnabled(false);
  // Always a multiple of cardCount, which must not be 0, so the strip ends on the same card it
  // would show without the turns. With 50 iterations and 8 cards: 50 - 2 + 8 + 400 = 456 cards, or
  // 57 turns.
  const int cards = iterationsCount - iterationsCount % cardCount + cardCount + cardCount * iterationsCount;
  // The target's place is in world units; dividing by the root's scale gives the strip's own.
  const float offCenter = target.Position().x / object.FindAbove<WidgetRoot>()->object.LocalScale().x;
  distanceMaxPosition = static_cast<float>(cards * rewardUIwidth) - offCenter;
  newScrollPosition = StripPlace() + distanceMaxPosition;
  speedLerpMultipler = 0;
  if (callback) _callback = std::move(callback);
}

void SpinScroll::Update() {
  if (!newScrollPosition) return;
  const float x = StripPlace(), rest = *newScrollPosition - x, seconds = Clock::FrameTime();
  // Closer than about 7 units it jumps to the goal, since a Lerp alone would only creep towards
  // it.
  if (rest * rest < 50) {
    MoveStrip(*std::exchange(newScrollPosition, std::nullopt));
    if (lerpActive) lerpMiltiplayer = 0;
    // Goal and callback are both emptied before the call, so the callback may start the next spin.
    if (_callback) std::exchange(_callback, nullptr)();
  } else if (lerpActive) {
    MoveStrip(Lerp(x, *newScrollPosition, seconds * lerpMiltiplayer));
    lerpMiltiplayer = Lerp(lerpMiltiplayer, maxLerpMultipler, seconds * speedLerpMultipler);
    // Two stages of easing: this value climbs towards 3 and sets how fast lerpMiltiplayer climbs
    // towards its maximum, so the start is soft.
    speedLerpMultipler = Lerp(speedLerpMultipler, 3, seconds * 0.75f);
  } else {
    // Speed follows the part of the way still left: half way it is 0.5 of lerpMiltiplayer, and
    // with clampMin 0.1 the last tenth passes at a steady pace.
    const float share = std::clamp(rest / distanceMaxPosition, clampMin, 1.0f);
    MoveStrip(MoveToward(x, *newScrollPosition, seconds * share * lerpMiltiplayer));
  }
}

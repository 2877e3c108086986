/*
 * SetBar moves the main bar at once and notes where it stood, and AddToBarDecreaseQueue lets the
 * bar behind shrink from there, one hit after another. Update fades both bars back to rest and
 * chooses between the plain colours and the red pulse.
 */
#include "hud/status/HealthBarAnim.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "hud/Showing.h"

DESCRIBE(HealthBarAnim, Component) {
  FIELD(mainBer).Required();
  FIELD(bgBar).Required();
  FIELD(labelPercent);
  FIELD(colorAtRest);
  FIELD(colorBelowHalf);
  FIELD(mainBarAlpha);
  FIELD(lerpTime);
  FIELD(lowHpAnimTime);
  FIELD(lowHpAnimEase);
  FIELD(animTime);
  FIELD(animType);
}

void HealthBarAnim::Wake() {
  mainBer->color.a = mainBarAlpha;
  bgBar->color.a = 0;
}

void HealthBarAnim::SetBar(float value) {
  // The same value again must not replace the noted share with the current one, nor light the bar
  // up.
  if (mainBer->FillAmount() == value) return;
  _lastMainBarFillAmount = mainBer->FillAmount();
  mainBer->color.a = 1;
  mainBer->SetFillAmount(value);
  if (labelPercent) labelPercent->text = Join(Truncated(value * 100), "%");
}

void HealthBarAnim::AddToBarDecreaseQueue(float damage, float maximum) {
  barDecreaseQueue.push_back(Share(damage, maximum));
  TrailNext();
}

void HealthBarAnim::TrailNext() {
  // One trail at a time. Its OnKill clears _trail before it calls back here, or this check would
  // hold up the rest of the queue.
  if (_trail || barDecreaseQueue.empty()) return;
  const float decrease = barDecreaseQueue.front();
  barDecreaseQueue.pop_front();
  bgBar->color.a = 1;
  bgBar->SetFillAmount(_lastMainBarFillAmount);
  _trail = TweenFill(*bgBar, _lastMainBarFillAmount - decrease, animTime).Ease(animType).OnKill(this, [this] {
    _lastMainBarFillAmount = bgBar->FillAmount();
    _trail = nullptr;
    TrailNext();
  });
}

void HealthBarAnim::Update() {
  const float step = Clock::FrameTime() * lerpTime;
  const auto settle = [&](float& alpha, float rest) {
    // It has to arrive, or the panel is laid out anew for ever.
    alpha = _trail ? 1 : std::abs(alpha - rest) < 0.004f ? rest : Lerp(alpha, rest, step);
  };
  settle(mainBer->color.a, mainBarAlpha);
  settle(bgBar->color.a, 0);
  const float share = mainBer->FillAmount();
  // Returns before the colour is set below, which would overwrite the pulse in each frame.
  if (share < 0.25f) return PlayLowHpAnim();
  // Comes before the colour is set, because the pulse resets it to the default when killed.
  StopLowHpAnim();
  mainBer->color = (share < 0.5f ? colorBelowHalf : colorAtRest).WithAlpha(mainBer->color.a);
}

void HealthBarAnim::PlayLowHpAnim() {
  if (_lowHpAnim) return;
  _lowHpAnim = Tweens::Value(*mainBer, &Widget::color, Color::Hex(0xff0000), lowHpAnimTime)
                   .Ease(lowHpAnimEase)
                   .Loop(Tween::Endless, LoopType::Yoyo)
                   .OnKill(mainBer, [bar = mainBer] { bar->color = {}; });
}

// Emptying the reference lets PlayLowHpAnim start a new pulse later.
void HealthBarAnim::StopLowHpAnim() { Tweens::Kill(std::exchange(_lowHpAnim, nullptr)); }

#pragma once

#include <deque>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/tweens/Ease.h"

class Label;
class Sprite;
class Tween;

/// A health bar that lights up when it changes, trails behind each hit, and pulses red below a quarter.
class HealthBarAnim : public Component {
 public:
  Ref<Sprite> mainBer;
  Ref<Sprite> bgBar;  // behind it: what was just lost
  Ref<Label> labelPercent;
  Color colorAtRest, colorBelowHalf;
  float mainBarAlpha = 0.5f;  // at rest
  float lerpTime = 1.5f;      // how fast it comes to rest
  float lowHpAnimTime = 1;
  Ease lowHpAnimEase = Ease::Linear;
  float animTime = 1;  // of each hit
  Ease animType = Ease::Unset;

  std::deque<float> barDecreaseQueue;  // shares of the bar

  /// From 0 to 1.
  void SetBar(float value);
  void AddToBarDecreaseQueue(float damage, float maximum);
  void PlayLowHpAnim();
  void StopLowHpAnim();

  void Wake() override;
  void Update() override;

 private:
  void TrailNext();

  float _lastMainBarFillAmount = 1;
  Ref<Tween> _trail, _lowHpAnim;
};

/*
 * Runs small animations on lobby objects: a swelling button, a bobbing arrow, a chain of fading
 * sprites, texts typed on a label, and a colour copied from another widget. The first four start
 * when their object is switched on and stop when it is switched off. Routines keep the time, while
 * the movement is left to tweens, except for the button, whose scale is set frame by frame. Tweens
 * are not ended by stopping a routine, so they are killed separately.
 */
#include "lobby/widgets/AnimatedWidgets.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE(ButtonFlicker, Component) { FIELD(flickerTime); }

DESCRIBE(AnimationArrow, Component) {
  FIELD(disable);
  FIELD(disableTime);
  FIELD(direction);
  FIELD(duration);
  FIELD(useTimeScaleIndependentUpdate);
}

DESCRIBE(LoadingAnimation, Component) {
  FIELD(sprites);
  FIELD(animationTime);
  FIELD(endAlpha);
  FIELD(ease);
}

DESCRIBE(TextViewer, Component) {
  FIELD(localizationKeys).Required().Term();
  FIELD(random);
  FIELD(withAnimation);
  FIELD(timeForChar);
  FIELD(animationTime);
  FIELD(timeBetwenText);
}

DESCRIBE(DublicateColorSprite, Component) { FIELD(dublicateColorWidget); }

// --- ButtonFlicker ---

void ButtonFlicker::Wake() { scale = object.LocalScale(); }

void ButtonFlicker::OnDisable() {
  StopAllRoutines();
  object.SetLocalScale(scale);
}

Routine ButtonFlicker::Flicker() {
  while (true) {
    co_await Resize(1, 1.5f);
    co_await Seconds(0.2);
    co_await Resize(1.5f, 1);
    co_await Seconds(1);
  }
}

// The loop ends before time reaches flickerTime, so the last size falls just short of the target.
// A flickerTime of 0 skips the loop, and with it the division.
Routine ButtonFlicker::Resize(float from, float to) {
  for (float time = 0; time < flickerTime; time += Clock::FrameTime()) {
    object.SetLocalScale(scale * Lerp(from, to, time / flickerTime));
    co_await NextFrame();
  }
}

// --- AnimationArrow ---

void AnimationArrow::Wake() { _startPosition = object.LocalPosition(); }

void AnimationArrow::OnEnable() {
  if (disable) StartRoutine(WaitAnimation());
  object.SetLocalPosition(_startPosition);
  Bob(-direction);
}

void AnimationArrow::OnDisable() {
  StopAllRoutines();
  Tweens::KillAllOf(object);
}

// Each leg starts where the last one ended, and its completion starts the way back. From y 50 with
// a direction of y 10 the arrow goes to 40, then to 50 again, until OnDisable kills the tween.
void AnimationArrow::Bob(Vector3 way) {
  Tween& tween = Tweens::LocalPosition(object, object.LocalPosition() + way, duration).OnComplete(this, [this, way] {
    Bob(-way);
  });
  if (useTimeScaleIndependentUpdate) tween.RealTime();
}

Routine AnimationArrow::WaitAnimation() {
  co_await Seconds(disableTime);
  object.SetActive(false);
}

// --- LoadingAnimation ---

void LoadingAnimation::StartAnimation() {
  if (!animation.IsRunning() && !sprites.empty()) animation = StartRoutine(Animate());
}

void LoadingAnimation::StopAnimation() {
  animation.Stop();
  for (const Ref<Sprite>& sprite : sprites)
    if (sprite) Tweens::KillId(*sprite);
}

Routine LoadingAnimation::Animate() {
  for (const Ref<Sprite>& sprite : sprites) sprite->color.a = 0;
  // With 4 sprites and an animationTime of 1 s another one lights up every 0.25 s, and each comes
  // round again after 1 s, about when its fade ends. A fade still left over is killed, or it would
  // pull down the new alpha.
  for (std::size_t i = 0;; i = (i + 1) % sprites.size()) {
    Sprite& sprite = *sprites[i];
    Tweens::KillId(sprite);
    sprite.color.a = 1;
    Tweens::Alpha(sprite, endAlpha, animationTime).Ease(ease).Id(sprite);
    co_await Seconds(animationTime / static_cast<float>(sprites.size()));
  }
}

// --- TextViewer ---

void TextViewer::Reset() {
  Tweens::Kill(_tween);
  object.Find<Label>()->text.clear();
}

void TextViewer::OnDisable() {
  StopAllRoutines();
  Tweens::Kill(_tween);
}

Routine TextViewer::ShowText() {
  co_await Seconds(2);
  if (!random) {
    for (const std::string& key : localizationKeys) co_await Show(key);
    co_return;
  }
  for (std::string shown;;) {
    // Leaving out the text just shown keeps it from coming twice in a row. With one key there is
    // nothing left to pick after the first round, and the routine ends.
    std::vector<std::string> others = localizationKeys;
    std::erase(others, shown);
    if (others.empty()) co_return;
    shown = Random::Shared().Pick(others);
    co_await Show(shown);
  }
}

Routine TextViewer::Show(std::string key) {
  Reset();
  const std::string text = ScriptLocalization::Get(key);
  // With timeForChar a text of 20 units at 0.1 s types for 2 s, and timeBetwenText is added to
  // that. Otherwise animationTime covers the whole text and runs within timeBetwenText.
  const float seconds = animationTime * (timeForChar ? static_cast<float>(UnitCount(text)) : 1);
  Label& label = *object.Find<Label>();
  if (withAnimation) _tween = Tweens::Value(label, &Label::text, text, seconds).Ease(Ease::Linear);
  else label.text = text;
  co_await Seconds(timeBetwenText + (withAnimation && timeForChar ? seconds : 0));
}

// --- DublicateColorSprite ---

void DublicateColorSprite::LateUpdate() {
  if (dublicateColorWidget) object.Find<Widget>()->color = dublicateColorWidget->color;
}
